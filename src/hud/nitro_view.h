// Shows the player's nitro tank. After a trick, a token with the trick's nitro flies into the tank.
#pragma once
#include "bike/nitro.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class NitroView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> all;
  engine::Ref<engine::Dashes> charge;
  // Behind `charge`. Shows nitro that has arrived but is not counted up yet.
  engine::Ref<engine::Dashes> coming;
  engine::Ref<engine::Rectangle> startMark;      // marks the charge that is needed to start nitro
  engine::Ref<engine::Rectangle> fillTipMarker;  // the top of the charge
  engine::Ref<engine::Text> fullLabel;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Rectangle> target;  // place to which the tokens fly
  // Parent of the flying tokens, in front of the rest of the HUD.
  engine::Ref<engine::Rectangle> sky;
  engine::Animation<"Hidden", "Add"> animator;
  engine::Animation<"Full", "Used"> iconAnimator;

  /// Shows this tank. Call it only if the player may use nitro.
  void Initialize(engine::Ref<Nitro> nitro);
  /// Shows the current charge at once, without counting up.
  void DrawInstant();
  void ShowNitroBar();

  engine::Ref<Nitro> PlayerNitro;

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void Pulse();
  void ShowUse() { iconAnimator.SetBool("Used", PlayerNitro->IsActive()); }
  void ShowFull(bool isFull);
  void SetShown(bool isShown);

  float _shownFill = 0;
  bool _isShown = false;
  bool _isFull = false;
  double _shownSince = 0;  // game time at which the bar appeared
};

/// A token with the nitro points of a trick. It waits beside the trick's text. Then it flies into
/// the bar and fills the tank.
class NitroRewardFlyObject : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> token;
  engine::Ref<engine::Text> text;
  engine::Animation<"End"> animator;
  float speed = 450;  // least speed, units/s; random, up to 1.5 times as fast
  float gain = 3000;  // units/s2, acceleration
  // Units by which the path bends to the right. Random, up to 1.5 times as much. Keeps the token
  // away from the money on the left.
  float swing = 40;
  float endsNear = 200;  // units before the bar; the "End" animation starts at this distance

  void Init(engine::Ref<NitroView> view, float nitroValue);
  void StartFly(double delay) { Fly(delay); }

 private:
  engine::Routine Fly(double delay);

  engine::Ref<NitroView> _view;
  float _nitroValue = 0;  // points
};

}  // namespace game
