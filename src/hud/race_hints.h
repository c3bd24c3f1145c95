// The first levels teach with a hand over the race: hold to ride, swipe to change lane, tap twice
// for nitro. Each waits until the player has done it. A crash takes a hint away.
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

/// Nitro, once there is enough of it. Time does not stretch meanwhile.
class NitroHint : public RaceHint {
 public:
  // --- set by the template
  engine::Ref<NitroView> nitroView;
  engine::Animation<"Tap", "Hide"> hand;

  void Constructor(IGameFactory& factory, IGameService& game, engine::Texts& texts);
  void Show() { Teach(); }

 protected:
  /// Whoever ends early gives it back.
  void OnDisabled() override { AllowSlowMotion(true); }

 private:
  engine::Routine Teach();
  engine::Routine DoubleTap();
  bool IsCharged() const;
  void AllowSlowMotion(bool isAllowed);

  IGameService* _game = nullptr;
  engine::Texts* _texts = nullptr;
  engine::Ref<SlowMotion> _slowMotion;
  bool _wasShown = false;
};

}  // namespace game
