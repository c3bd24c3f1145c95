#include "classic/hud/booster_ico_renderer.h"

#include "classic/boosters/booster_manager.h"

namespace classic {

void BoosterIcoRenderer::Constructor(BoosterManager& boosters) {
  _boosters = &boosters;
  boosters.BoosterUpdate.Add(this, &BoosterIcoRenderer::UpdateBoosterIco);
  boosters.UseBooster.Add(this, &BoosterIcoRenderer::UseAnim);
}

void BoosterIcoRenderer::UpdateBoosterIco() {
  const BoosterInfo* active = _boosters->ActiveBooster();
  if (active) icon->sprite = engine::Sprite::Named(active->Image);
  filler->fill = _boosters->Left();
  animator.SetBool("Hidden", !active || _boosters->Left() == 0);
}

}  // namespace classic
