// What is allowed in the current race: steering, nitro, moving at all. Bikes, traffic, camera and
// HUD read it all the time. The states of a race switch it. Each race begins with fresh values, and
// nothing here is saved.
#pragma once
#include "engine/async/event.h"

namespace game {

/// The values with which each race begins.
struct RaceFlags {
  /// The player may steer and throttle; nitro can start; overtakes count.
  bool ControllAllowed = true;
  /// False during the start duel: every bike stands still.
  bool StabilizationAllowed = true;
  /// True after the start: each bike keeps its lane for a while.
  bool IsKeepLine = false;
  /// False during a pause, so that slow motion leaves the time scale alone.
  bool CanManageTimeScale = true;
};

class GameService : public RaceFlags {
 public:
  static constexpr float RoadWidth = 3.9f;  // metres to either side of the middle line

  /// Shows what developers need on the pause screen.
  bool IsDebug = false;

  /// Reports the new value of ControllAllowed.
  engine::Event<bool> ControlAllowChanged;

  /// Gives all flags their first values for a new race.
  void Reset() { static_cast<RaceFlags&>(*this) = {}; }
  /// Allows control when the race is set up, and again after a revive.
  void StartGame();
  /// Called after a crash and at the finish.
  void EndGame();
  /// Sets ControllAllowed and always reports it, even if it was the same before.
  void ChangeControlState(bool newState);
};

}  // namespace game
