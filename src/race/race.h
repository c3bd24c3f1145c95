// The current race: its bikes, its level, its result, and its events. There is only one such
// service. Each race starts it anew.
//
//   _race.Crashed.Add(this, &RaceCounters::Crashed);
//   if (bike == _race.player) …
//
// flow/ sets up the race and updates its state, finish/ ends it. A RaceReporter on each bike
// reports what happens to that bike. Listeners show, count or pay. Only the states of the level
// decide what comes next.
#pragma once
#include <vector>

#include "engine/async/event.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {

class GameService;
class ITimerService;

enum class RaceResult {
  None,         // still running
  Won,          // the player reached the finish before a rival could win
  LostByANose,  // a rival was first, and the player reached the finish later
  Lost          // the player did not reach the finish
};

/// Lessons that the player gets while riding.
enum class RaceLesson { None, Swipe, Overtake, Nitro };

/// Rules that differ between kinds of level. The table is in flow/install.cpp.
struct RaceKind {
  bool hasDuel = true;
  bool hasOpponents = true;
  bool hasNitro = true;
  bool isRecorded = true;  // the result changes trophies and how strong later rivals are
  RaceLesson lesson = RaceLesson::None;
};

struct RaceState {
  using Object = engine::Ref<engine::SceneObject>;

  int level = 0;  // the level being ridden; the save knows which level is next
  RaceKind kind;
  Object player;
  std::vector<Object> rivals;
  // Objects of the race. None if the race has none, and after they are destroyed.
  Object gate, hud, duelHud, traffic, startMarks;
  bool isExcellentStart = false;  // the player started excellently in the duel
  RaceResult result = RaceResult::None;
  int place = 0;  // the player's place at the finish
};

class Race : public RaceState {
 public:
  Race(GameService& game, ITimerService& clock) : _game(game), _clock(clock) {}

  /// Resets the result and the clock. The bikes are brought to the start line after this.
  void Begin(int level);
  /// Ends the race, at the finish or when the player has no chance left. Only the first call
  /// counts.
  void End(RaceResult result, int place);
  /// Removes all objects of the race, when the level is left or restarted.
  void Clear();
  bool IsOver() const { return result != RaceResult::None; }
  /// True if the result changes the player's trophies.
  bool HasTrophies() const { return kind.isRecorded && !rivals.empty(); }

  // --- events; each passes the bike concerned, the player's or a rival's
  engine::Event<> Began;
  engine::Event<bool> Started;  // the bikes may go; true after an excellent start in the duel
  engine::Event<Object, Object> Overtaken;  // the bike and the car that it overtook
  engine::Event<Object> NearMissed, TouchedDown, NitroLit, Bumped;
  engine::Event<Object> Crashed, Revived;
  engine::Event<Object> KnockedOut;  // a rival, knocked out by the player
  engine::Event<Object> RivalArrived;
  engine::Event<> Ended;
  engine::Event<> Abandoned;  // the level was left or restarted before the race was over

 private:
  bool _isRunning = false;
  GameService& _game;
  ITimerService& _clock;
};

}  // namespace game
