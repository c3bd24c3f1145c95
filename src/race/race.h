// The current race: its bikes, its level, its result and its events. There is only one object of
// this class. Each race resets it.
//
//   _race.Crashed.Add(this, &RaceCounters::Crashed);
//   if (bike == _race.player) …
//
// The code in flow/ prepares the race and updates its state. The code in finish/ ends it. A
// RaceReporter on each bike reports the events of this bike. Other code listens to these events, to
// show, count or pay something. Only the states of the level decide what happens next.
#pragma once
#include <vector>

#include "engine/async/event.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class GameService;
class TimerService;

enum class RaceResult {
  None,         // the race is still running
  Won,          // the player reached the finish before a rival could win
  LostByANose,  // a rival was first, and the player reached the finish later
  Lost          // the player did not reach the finish
};

/// Lessons for the player during a race.
enum class RaceLesson { None, Swipe, Overtake, Nitro };

/// The rules of a kind of level. flow/load_conductor_service.cpp has a table of all kinds.
struct RaceKind {
  bool hasDuel = true;
  bool hasOpponents = true;
  bool hasNitro = true;
  bool isRecorded = true;  // if true, the result changes trophies and the skill of later rivals
  RaceLesson lesson = RaceLesson::None;
};

/// How well the player has started: the zone of the needle on the tachometer at GO.
enum class ZoneType { ExcellentZone, GoodZone, Empty };

struct RaceState {
  using Object = engine::Ref<engine::SceneObject>;

  int level = 0;  // number of this race's level; not always the level that the player has reached
  RaceKind kind;
  Object player;
  std::vector<Object> rivals;
  // Objects of the race. Each is empty if the race has no such object.
  Object gate, hud, traffic, startMarks;
  Object duelHud;                    // shows the start: the duel, or only the word GO
  ZoneType start = ZoneType::Empty;  // set at the end of the duel
  RaceResult result = RaceResult::None;
  int place = 0;      // the player's place at the finish
  Object firstRival;  // the rival who reached the finish before the others; empty until then
};

class Race : public RaceState {
 public:
  Race(GameService& game, TimerService& clock) : _game(game), _clock(clock) {}

  /// Resets the result and the clock. Call it before the bikes are put on the start line.
  void Begin(int level);
  /// Ends the race, at the finish or when the player can no longer win. Only the first call has an
  /// effect.
  void End(RaceResult result, int place);
  /// Deletes all objects of the race. Called when the player leaves or restarts the level.
  void Clear();
  bool IsOver() const { return result != RaceResult::None; }
  /// True if the result changes the player's trophies.
  bool HasTrophies() const { return kind.isRecorded && !rivals.empty(); }

  // --- events; most of them pass the bike, which is the player's or a rival's
  engine::Event<> Began;
  // Reported when the bikes may ride. Passes true after an excellent start in the duel.
  engine::Event<bool> Started;
  engine::Event<Object, Object> Overtaken;  // passes the bike, and the car that it overtook
  engine::Event<Object> NearMissed;         // an oncoming car has passed close by
  engine::Event<Object> TouchedDown;        // the bike has landed after a jump
  engine::Event<Object> NitroLit, Bumped;
  engine::Event<Object> Crashed, Revived;
  engine::Event<Object> FellOffRoad;  // the bike fell off a bridge, and is put back at this moment
  engine::Event<Object> KnockedOut;  // passes the rival that the player has knocked out
  engine::Event<Object> RivalArrived;
  engine::Event<> Ended;
  engine::Event<> Abandoned;  // the player left or restarted the level before the race was over

 private:
  bool _isRunning = false;
  GameService& _game;
  TimerService& _clock;
};

}  // namespace game
