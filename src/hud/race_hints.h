// Lessons with a hand over the race: hold to ride, swipe to change lane, swipe past a car and back,
// tap twice for nitro, swipe at a rival to hit him. Each waits until the player has done it, also
// when he falls in between: it is there again with the rest of the HUD.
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

/// Its object stays switched on; what is seen of it starts hidden.
class RaceHint : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;

  /// Gone for good.
  void Hide() { object.Destroy(); }

 protected:
  void FollowLifeOf(Race& race);
  bool IsRiding() const;
  /// Time does not stretch while he reads, but it does when he falls.
  void AllowSlowMotion(bool isAllowed);
  void OnDisabled() override { AllowSlowMotion(true); }

 private:
  void FallsOrRises();

  engine::Ref<SlowMotion> _slowMotion;
  engine::Ref<MotoDeath> _death;
  bool _holdsTime = false;
};

/// The throttle, then the lanes: when a car is ahead in his, and again with the next one until he
/// has changed over. The bike stands until it is asked to ride.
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

/// When to pass a car and when to come back, each twice, as the traffic asks for it.
class TapHint : public RaceHint {
 public:
  // --- set by the template
  engine::Animation<"Left", "Right", "Hide"> hand;
  int tutorsCount = 2;  // how often each is told

  void Constructor(Race& race, RHDFlipper& mirror);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  engine::Routine Tell(bool toPass);
  /// A car is ahead in his lane, and the one beside it is free.
  bool ShouldSwipe(bool isInOwnLane) const;

  RHDFlipper* _mirror = nullptr;
  engine::Ref<CarControl> _control;
  engine::Ref<CarSteer> _steer;
  bool _hasSwiped = false;  // when he was told to
};

/// Nitro, once there is enough of it.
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

/// How to hit a rival, whenever one rides beside him, until a blow has landed.
class BlowHint : public RaceHint {
 public:
  engine::Animation<"Left", "Right", "Hide"> hand;  // set by the template

  void Constructor(Race& race, RHDFlipper& mirror);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  /// Metres to the right of the player; 0: nobody is near enough.
  float RivalAside() const;

  Race* _race = nullptr;
  RHDFlipper* _mirror = nullptr;
  engine::Ref<PlayerFightingBehaviour> _fighting;
  engine::Ref<CarSteer> _steer;
  bool _hasHit = false;
};

}  // namespace game
