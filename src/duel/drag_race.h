// The duel at the start of a race. The bikes wait on the start line, and the player revs the engine
// by holding a finger on the screen. At GO, the needle on the dial decides how fast the player
// starts.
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
  int secToStart = 3;  // the first number of the countdown
  float excellentNitroBoost = 1.3f, goodNitroBoost = 1, badNitroBoost = 0.7f;
  float boostTime = 3;  // seconds for which the player is faster after the start

  void Constructor(Race& race) { _race = &race; }

  /// Holds the bikes on the start line and starts the countdown. All bikes of the race must exist
  /// already. Only the first call has an effect.
  void Initialize();
  /// Holds the bikes without a countdown. The lesson calls StartWaiter() when the player has learnt
  /// to rev.
  void InitializeTutor();
  /// Stops the countdown. Continue with StartWaiter() or StopDragRace().
  void StopWaiter();
  void StartWaiter() { _countdown = Countdown(); }
  /// Lets the bikes go. The player's boost depends on the zone in which the needle is.
  void StopDragRace();
  bool IsFinished() const { return _isFinished; }

  TachometerZones Zones;
  ZoneType CurrentZone() const { return Zones.CheckCurrentZone(playerEngine->Rpm()); }
  /// Returns the factor of the player's engine power after a start with the needle in this zone.
  float BoostFactor(ZoneType zone) const;

  /// Reports the seconds until GO, and 0 at GO. A value below 0 hides the countdown.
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
