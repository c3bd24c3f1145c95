// Tells what is allowed in the current race, such as steering, nitro, or moving at all. Bikes,
// traffic, camera and HUD use these values. The states of a race change them. Each race starts with
// the default values, and nothing is saved.
#pragma once
#include "engine/async/event.h"

namespace game {

/// The values with which each race begins.
struct RaceFlags {
  /// True if the player may steer and use the throttle. While this is false, nitro cannot start,
  /// and overtakes do not count.
  bool ControllAllowed = true;
  /// False during the start duel, when all bikes stand still.
  bool StabilizationAllowed = true;
  /// True for a while after the start, when each bike keeps its lane.
  bool IsKeepLine = false;
  /// True if slow motion may change how fast time passes. False during a pause.
  bool CanManageTimeScale = true;
};

class GameService : public RaceFlags {
 public:
  static constexpr float RoadWidth = 3.9f;  // m from the middle line to either edge of the road

  /// True if the pause screen shows tools for developers.
  bool IsDebug = false;

  /// Reports the new value of ControllAllowed.
  engine::Event<bool> ControlAllowChanged;

  /// Resets all values for a new race.
  void Reset() { static_cast<RaceFlags&>(*this) = {}; }
  /// Lets the player control the bike. Called when the race is ready, and again after a revive.
  void StartGame();
  /// Takes control of the bike away from the player. Called after a crash and at the finish.
  void EndGame();
  /// Sets ControllAllowed. Always reports it, even if the value has not changed.
  void ChangeControlState(bool newState);
};

}  // namespace game
