// Shows the icon of the active booster in a ring. The ring empties as the booster is used up. The
// icon pulses each time the booster helps.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class BoosterManager;

class BoosterIcoRenderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Ring> filler;
  engine::Animation<"Hidden", "BoosterICO_Use"> animator;

  void Constructor(BoosterManager& boosters);

 protected:
  void OnEnabled() override { UpdateBoosterIco(); }

 private:
  void UpdateBoosterIco();
  void UseAnim() { animator.Play("BoosterICO_Use"); }

  BoosterManager* _boosters = nullptr;
};

}  // namespace classic
