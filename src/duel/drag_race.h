// The duel that opens a race. The bikes stand on the line, the player holds the screen to rev, and
// at GO the needle's place on the dial decides how he gets away.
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
  int secToStart = 4;  // the countdown shows one less
  float excellentNitroBoost = 1.3f, goodNitroBoost = 1, badNitroBoost = 0.7f;
  float boostTime = 3;  // s

  void Constructor(Race& race) { _race = &race; }

  /// Holds the bikes and counts down. The player and his rivals must be there. A second call
  /// changes nothing.
  void Initialize();
  /// Without a countdown: it begins when the hint says so.
  void InitializeTutor();
  /// No more countdown: somebody else will start it, or stop the duel.
  void StopWaiter();
  void StartWaiter() { _countdown = Countdown(); }
  /// Lets the bikes go, with what the needle earned.
  void StopDragRace();
  bool IsFinished() const { return _isFinished; }

  TachometerZones Zones;
  ZoneType CurrentZone() const { return Zones.CheckCurrentZone(playerEngine->Rpm()); }
  /// On the push of whoever starts so.
  float BoostFactor(ZoneType zone) const;

  /// Seconds left; 0 is GO, -1 hides the countdown, -2 says that there is none.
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
