// The booster of this run: its icon in a ring that shows how much of it is left. Gone when it has
// done its work. Each time that it works it pulses.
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
