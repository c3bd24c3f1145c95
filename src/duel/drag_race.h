// The duel at the start of a race. The bikes wait on the start line. The player holds a finger on
// the screen to rev the engine. At GO, the position of the needle on the dial decides how fast the
// player starts.
#pragma once
#include "duel/drag_race_engines.h"
#include "duel/tachometer_zones.h"
#include "engine/scene/scene.h"

namespace game {

class Race;

class DragRace : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<DragRacePlayerEngine> playerEngine;
  engine::Ref<DragRaceRivalEngine> rivalEngine;
  int secToStart = 4;  // seconds until GO, plus one
  float excellentNitroBoost = 1.3f, goodNitroBoost = 1, badNitroBoost = 0.7f;
  float boostTime = 3;  // duration of the boost after the start, s

  void Constructor(Race& race) { _race = &race; }

  /// Holds the bikes and starts the countdown. The bikes of the player and the rivals must already
  /// exist. Only the first call has an effect.
  void Initialize();
  /// Holds the bikes without a countdown. The lesson calls StartWaiter() when the player is ready.
  void InitializeTutor();
  /// Stops the countdown. Call StartWaiter() or StopDragRace() later.
  void StopWaiter();
  void StartWaiter() { _countdown = Countdown(); }
  /// Releases the held bikes. The player gets the boost that the needle's position earned.
  void StopDragRace();
  bool IsFinished() const { return _isFinished; }

  TachometerZones Zones;
  ZoneType CurrentZone() const { return Zones.CheckCurrentZone(playerEngine->Rpm()); }
  /// Returns the factor of the player's engine power after a start in `zone`.
  float BoostFactor(ZoneType zone) const;

  /// Reports the seconds until GO. 0 means GO. -1 and -2 hide the countdown.
  engine::Event<int> TimeToStartChanged;
  engine::Event<ZoneType> DragRaceStopped;

 private:
  bool Begin();
  engine::Routine Countdown();

  Race* _race = nullptr;
  engine::Routine _countdown;
  bool _isInitialized = false;
  bool _isFinished = false;
};

}  // namespace game
