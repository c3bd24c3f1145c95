// Lessons in which a hand shows what to do: hold to ride, swipe to change lanes, swipe past a car
// and back, double tap for nitro, swipe at a rival to hit. Each lesson stays until the player has
// done it. It hides with the HUD after a crash.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/nitro_view.h"

namespace game {

class CarControl;
class CarSteer;
class GameService;
class MotoDeath;
class PlayerFightingBehaviour;
class RHDFlipper;
class Race;
class SlowMotion;

/// The base class of all lessons. The object is always active. Only its hand and its text appear
/// and disappear.
class RaceHint : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;

  /// Ends the lesson for good.
  void Hide() { object.Destroy(); }

 protected:
  void FollowLifeOf(Race& race);
  bool IsRiding() const;
  /// Allows or forbids slow motion after a hit. Some lessons forbid it.
  void AllowSlowMotion(bool isAllowed);
  void OnDisabled() override { AllowSlowMotion(true); }

 private:
  engine::Ref<SlowMotion> _slowMotion;
  engine::Ref<MotoDeath> _death;
  bool _holdsTime = false;
};

/// Teaches the throttle and then lane changes. The bike waits until the player holds a finger on
/// the screen. The hint to change lanes appears before each car until the player has changed lanes.
class SwipeHint : public RaceHint {
 public:
  // The hand that shows the player what to do. The template sets it.
  engine::Animation<"Hold", "Swipe", "End"> hand;

  void Constructor(Race& race);
  void Show() { Teach(); }

 protected:
  void OnDisabled() override;

 private:
  engine::Routine Teach();
  engine::Routine TeachLanes();
  bool IsCarAhead() const;
  engine::Ref<CarControl> _control;
};

/// Teaches when to pass a car and when to return to the lane. The player has to do each twice.
class TapHint : public RaceHint {
 public:
  // --- set by the template
  engine::Animation<"Left", "Right", "Hide"> hand;
  int tutorsCount = 2;  // how often the player must pass a car and return to the lane

  void Constructor(Race& race, RHDFlipper& mirror);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  engine::Routine Tell(bool toPass);
  /// True if there is a car ahead, and the lane beside it is free.
  bool ShouldSwipe(bool isInOwnLane) const;

  RHDFlipper* _mirror = nullptr;
  engine::Ref<CarControl> _control;
  engine::Ref<CarSteer> _steer;
  bool _hasSwiped = false;  // true if the player did what the last hint showed
};

/// Teaches nitro as soon as there is enough in the tank.
class NitroHint : public RaceHint {
 public:
  // --- set by the template
  engine::Ref<NitroView> nitroView;
  engine::Animation<"Tap", "Hide"> hand;

  void Constructor(Race& race, GameService& game);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  bool IsCharged() const;

  GameService* _game = nullptr;
};

/// Teaches how to hit a rival who is beside the player. Ends when the player has hit a rival.
class BlowHint : public RaceHint {
 public:
  engine::Animation<"Left", "Right", "Hide"> hand;  // set by the template

  void Constructor(Race& race, RHDFlipper& mirror);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  /// Returns how far to the right of the player a rival is, m. Returns 0 if no rival is in reach.
  float RivalAside(bool isShown) const;

  Race* _race = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<PlayerFightingBehaviour> _fighting;
  engine::Ref<CarSteer> _steer;
  bool _hasHit = false;
};

}  // namespace game
