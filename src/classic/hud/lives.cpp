#include "classic/hud/lives.h"

#include <algorithm>

#include "bike/moto_death.h"
#include "data/balance_static_data.h"
#include "data/static_data_service.h"
#include "race/race.h"
#include "ui/kit/style.h"

namespace classic {

void LivesView::Constructor(game::Race& race, game::StaticDataService& staticData) {
  _race = &race;
  _staticData = &staticData;
  race.Revived.Add(this, &LivesView::Revived);
}

int LivesView::Left() const {
  const int falls = _race->player ? _race->player->Get<game::MotoDeath>()->DeathCount() : 0;
  return std::max(0, _staticData->Balance().Gameplay.FastReviveCount + 1 - falls);
}

void LivesView::Show() {
  const int left = Left();
  for (size_t i = 0; i < helmets.size(); ++i) {
    const bool isLeft = static_cast<int>(i) < left;
    helmets[i]->color = !isLeft     ? game::Inactive.WithAlpha(0.4f)
                        : left == 1 ? game::Danger
                                    : game::White;
  }
}

/// Shows the lost life when the player rides on after a fall. During the fall, nobody would notice.
void LivesView::Revived(engine::Ref<engine::SceneObject> bike) {
  if (bike != _race->player) return;
  Show();
  if (const int left = Left(); left == 1)
    words->Say("LAST LIFE");
  else
    words->Say("{0} LIVES LEFT", left);
  animator.Play("Lost");
}

}  // namespace classic
