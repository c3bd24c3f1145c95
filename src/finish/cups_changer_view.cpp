#include "finish/cups_changer_view.h"

#include <fmt/format.h>

#include "garage/player_cup_service.h"
#include "race/race.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/kit/style.h"
#include "ui/text_count_renderer.h"

namespace game {

void CupsChangerView::Constructor(Race& race, PlayerCupService& cups,
                                  PersistenceProgressService& progress) {
  _race = &race;
  _playerCupService = &cups;
  _progressService = &progress;
}

/// Hides this view if the race changes no trophies, for example because there are no rivals.
void CupsChangerView::OnStart() {
  if (_race->HasTrophies())
    ShowChange();
  else
    object.SetActive(false);
}

engine::Routine CupsChangerView::ShowChange() {
  constexpr float CountTime = 0.5f;  // seconds in which the number counts to its new value
  const int old = _playerCupService->OldValue(), now = _progressService->Player().Profile.Cup;
  cupsCountBar->ForceChangeCount(old);
  changedValueText->text = "";
  co_await engine::RealSeconds(1);
  if (now == old) co_return;
  changedValueText->text = fmt::format("{:+}", now - old);
  changedValueText->color = now > old ? Accent : Second;
  animator.Play("Change");
  co_await engine::RealSeconds(0.25);
  cupsCountBar->OnValueChanged(now, CountTime);
}

}  // namespace game
