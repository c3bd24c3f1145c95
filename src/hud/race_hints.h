// Lessons with a hand that shows the player what to do. Hold to ride, swipe to change lanes, swipe
// past a car and back, double tap for nitro, and swipe at a rival to hit. Each lesson stays until
// the player has done it. It is hidden during a crash, together with the HUD.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/nitro_view.h"

namespace engine {
class Texts;
}

namespace game {

class CarControl;
class CarSteer;
class GameService;
class MotoDeath;
class PlayerFightingBehaviour;
class RHDFlipper;
class Race;
class SlowMotion;

/// The base class of all lessons. The object stays active, but the hand and the text are hidden at
/// first.
class RaceHint : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;

  /// Ends the lesson and deletes it.
  void Hide() { object.Destroy(); }

 protected:
  void FollowLifeOf(Race& race);
  bool IsRiding() const;
  /// Switches slow motion off while the player reads the lesson. During a crash, slow motion always
  /// works.
  void AllowSlowMotion(bool isAllowed);
  void OnDisabled() override { AllowSlowMotion(true); }

 private:
  void CrashedOrRevived();

  engine::Ref<SlowMotion> _slowMotion;
  engine::Ref<MotoDeath> _death;
  bool _holdsTime = false;
};

/// Teaches the throttle, and then lane changes. The bike waits until the player holds the throttle.
/// The lane hint appears at each car ahead until the player has changed lanes.
class SwipeHint : public RaceHint {
 public:
  // Set by the template.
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

/// Teaches when to pass a car and when to return to the lane. The player practises each of them
/// twice.
class TapHint : public RaceHint {
 public:
  // --- set by the template
  engine::Animation<"Left", "Right", "Hide"> hand;
  int tutorsCount = 2;  // how often the player must do what each hint shows

  void Constructor(Race& race, RHDFlipper& mirror);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  engine::Routine Tell(bool toPass);
  /// True if a car is ahead in the player's lane and the lane beside it is free.
  bool ShouldSwipe(bool isInOwnLane) const;

  RHDFlipper* _mirror = nullptr;
  engine::Ref<CarControl> _control;
  engine::Ref<CarSteer> _steer;
  bool _hasSwiped = false;  // true if the player did what the last hint showed
};

/// Teaches nitro as soon as the tank is full enough.
class NitroHint : public RaceHint {
 public:
  // --- set by the template
  engine::Ref<NitroView> nitroView;
  engine::Animation<"Tap", "Hide"> hand;

  void Constructor(Race& race, GameService& game, engine::Texts& texts);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  bool IsCharged() const;

  GameService* _game = nullptr;
  engine::Texts* _texts = nullptr;
};

/// Teaches how to hit a rival beside the player. Ends when a blow has landed.
class BlowHint : public RaceHint {
 public:
  engine::Animation<"Left", "Right", "Hide"> hand;  // set by the template

  void Constructor(Race& race, RHDFlipper& mirror);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  /// Returns how far a near rival is to the right of the player, m. Returns 0 if no rival is near.
  float RivalAside() const;

  Race* _race = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<PlayerFightingBehaviour> _fighting;
  engine::Ref<CarSteer> _steer;
  bool _hasHit = false;
};

}  // namespace game
