// Shows the player's nitro tank. Each trick sends a token with its nitro into the tank.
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
  // Drawn behind `charge`. Shows nitro that is already in the tank while `charge` still counts up.
  engine::Ref<engine::Dashes> coming;
  engine::Ref<engine::Rectangle> startMark;      // marks how full the tank must be to start nitro
  engine::Ref<engine::Rectangle> fillTipMarker;  // marks the upper end of the charge
  engine::Ref<engine::Text> fullLabel;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Rectangle> target;  // the place to which nitro tokens fly
  // Parent of the flying tokens. This is the whole HUD, so the tokens are in front of everything.
  engine::Ref<engine::Rectangle> sky;
  engine::Animation<"Hidden", "Add"> animator;
  engine::Animation<"Full", "Used"> iconAnimator;

  /// Sets the nitro tank to show. Call this only if the player may use nitro.
  void Initialize(engine::Ref<Nitro> nitro);
  /// Shows the charge at once, without counting up.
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
  double _shownSince = 0;  // game time when the bar appeared, s
};

/// A token that shows how much nitro the player gets for a trick. It waits beside the trick's line
/// and flies into the nitro bar. It is there when the nitro is in the tank.
class NitroRewardFlyObject : public engine::Component {
 public:
  static constexpr float FlightTime = 0.23f;  // s

  // --- set by the template
  engine::Ref<engine::Rectangle> token;
  engine::Ref<engine::Text> text;
  engine::Animation<"End"> animator;
  // How far the path bends to the right, units. Multiplied by a random factor from 1 to 1.5. The
  // bend keeps the token away from the money on the left.
  float swing = 40;

  engine::Routine Fly(engine::Ref<NitroView> view);
};

}  // namespace game
