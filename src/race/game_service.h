// What holds in the race that runs now: who may steer, whether bikes stand still. Bikes, traffic,
// camera and HUD read it all the time; the states of a race switch it. Each race begins with fresh
// values. It is never saved.
#pragma once
#include "engine/async/event.h"

namespace game {

/// What a race begins with.
struct RaceFlags {
  /// The player may steer and throttle; nitro can start; overtakes count.
  bool ControllAllowed = true;
  /// False while the start duel runs: every bike is held where it stands.
  bool StabilizationAllowed = true;
  /// The start holds each bike in its lane.
  bool IsKeepLine = false;
  /// False in a pause: slow motion leaves the time scale alone then.
  bool CanManageTimeScale = true;
};

class GameService : public RaceFlags {
 public:
  static constexpr float RoadWidth = 3.9f;  // m to either side of the middle line

  /// Its pause offers what developers need.
  bool IsDebug = false;

  /// Tells the new value of ControllAllowed.
  engine::Event<bool> ControlAllowChanged;

  /// Another race begins.
  void Reset() { static_cast<RaceFlags&>(*this) = {}; }
  /// The race is set up, or goes on after a revive.
  void StartGame();
  /// A crash, or the finish.
  void EndGame();
  /// Sets ControllAllowed and tells of it, also if it was so before.
  void ChangeControlState(bool newState);
};

}  // namespace game
