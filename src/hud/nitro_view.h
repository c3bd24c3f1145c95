// The player's nitro tank beside the road, and the tokens that fly into it when a trick pays.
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
  engine::Ref<engine::Dashes> coming;  // behind it: what has arrived and is not yet counted up
  engine::Ref<engine::Rectangle> startMark;  // inside the charge, at its foot: it shows how much is
                                             // needed for a start
  engine::Ref<engine::Rectangle> fillTipMarker;  // inside the charge: where it ends
  engine::Ref<engine::Text> fullLabel;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Rectangle> target;  // where tokens fly to
  engine::Ref<engine::Rectangle> sky;     // they fly in here, above all that is in it
  engine::Animation<"Hidden", "Add"> animator;
  engine::Animation<"Full", "Used"> iconAnimator;

  /// Only where the player may use nitro.
  void Initialize(engine::Ref<Nitro> nitro);
  /// What the tank holds, at once: for hints.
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
  double _shownSince = 0;  // game time
};

/// A token with the points of a trick. It hangs where the trick is told, then flies into the bar
/// and fills the tank.
class NitroRewardFlyObject : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> token;
  engine::Ref<engine::Text> text;
  engine::Animation<"End"> animator;
  float speed = 450;     // units/s, up to a half more by chance
  float gain = 3000;     // units/s2
  float swing = 40;      // units to the right half way, up to a half more: money stands on the left
  float endsNear = 200;  // units before the bar its end begins

  void Init(engine::Ref<NitroView> view, float nitroValue);
  void StartFly(double delay) { Fly(delay); }

 private:
  engine::Routine Fly(double delay);

  engine::Ref<NitroView> _view;
  float _nitroValue = 0;  // points
};

}  // namespace game
