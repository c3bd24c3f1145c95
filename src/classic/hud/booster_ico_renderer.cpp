#include "classic/hud/booster_ico_renderer.h"

#include "classic/boosters/booster_manager.h"
#include "race/race.h"

namespace classic {

void BoosterIcoRenderer::Constructor(BoosterManager& boosters, game::Race& race) {
  _boosters = &boosters;
  _race = &race;
  race.Overtaken.Add(this, &BoosterIcoRenderer::Overtaken);
  boosters.BoosterUpdate.Add(this, &BoosterIcoRenderer::UpdateBoosterIco);
  boosters.UseBooster.Add(this, &BoosterIcoRenderer::UseAnim);
}

void BoosterIcoRenderer::Overtaken(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player && _boosters->OvertakeBonus() > 1) UseAnim();
}

void BoosterIcoRenderer::UpdateBoosterIco() {
  const BoosterInfo* active = _boosters->ActiveBooster();
  if (active) icon->sprite = engine::Sprite::Named(active->Image);
  filler->fill = _boosters->Left();
  animator.SetBool("Hidden", !active || _boosters->Left() == 0);
}

}  // namespace classic
