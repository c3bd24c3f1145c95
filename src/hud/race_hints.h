// The first levels teach with a hand over the race: hold to ride, swipe to change lane, hold to
// overtake and release to fall back, tap twice for nitro. Each waits until the player has done it.
// A crash takes a hint away.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "hud/nitro_view.h"

namespace engine {
class Texts;
}

namespace game {

class CarControl;
class IGameFactory;
class IGameService;
class CarSteer;
class SlowMotion;

/// Its object stays switched on; what is seen of it starts hidden.
class RaceHint : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> text;

  /// Gone for good.
  void Hide() { object.Destroy(); }

 protected:
  void FollowLifeOf(IGameFactory& factory);
  /// Time does not stretch while he reads. Whoever ends early gives it back.
  void AllowSlowMotion(bool isAllowed);
  void OnDisabled() override { AllowSlowMotion(true); }

 private:
  engine::Ref<SlowMotion> _slowMotion;
};

/// The throttle, then the lanes.
class SwipeHint : public RaceHint {
 public:
  // Set by the template.
  engine::Animation<"Hold", "Swipe", "End"> hand;

  void Constructor(IGameFactory& factory);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  engine::Ref<CarControl> _control;
};

/// When to pass a car and when to come back, each twice, as the traffic asks for it.
class TapHint : public RaceHint {
 public:
  // --- set by the template
  engine::Animation<"Tap", "Release", "Hide"> hand;
  int tutorsCount = 2;  // how often each is told

  void Constructor(IGameFactory& factory);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  engine::Routine Tell(bool toHold);
  engine::Routine ShortPause();
  bool ShouldHold() const;
  bool ShouldRelease() const;

  engine::Ref<CarControl> _control;
  engine::Ref<CarSteer> _steer;
};

/// Nitro, once there is enough of it.
class NitroHint : public RaceHint {
 public:
  // --- set by the template
  engine::Ref<NitroView> nitroView;
  engine::Animation<"Tap", "Hide"> hand;

  void Constructor(IGameFactory& factory, IGameService& game, engine::Texts& texts);
  void Show() { Teach(); }

 private:
  engine::Routine Teach();
  engine::Routine DoubleTap();
  bool IsCharged() const;

  IGameService* _game = nullptr;
  engine::Texts* _texts = nullptr;
  bool _wasShown = false;
};

}  // namespace game
