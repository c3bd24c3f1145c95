// The race that runs now: who rides, on which level, how it stands, and what happens. There is one
// such service; each race begins it anew.
//
//   _race.Crashed.Add(this, &RaceCounters::Crashed);
//   if (bike == _race.player) …
//
// flow/ builds the race and writes how it stands, finish/ ends it. Each bike has a RaceReporter
// that passes on what happens to it. Whoever listens shows, counts or pays; what comes next is
// decided by the level's states alone.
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
  None,         // it is not decided yet
  Won,          // the player was first at the gate, or nobody could take it from him
  LostByANose,  // a rival was first, and the player rode on to the gate
  Lost          // he never got there
};

/// What the player is taught on the way.
enum class RaceLesson { None, Swipe, Overtake, Nitro };

/// What is different from level to level; flow/install.cpp has the table.
struct RaceKind {
  bool hasDuel = true;
  bool hasOpponents = true;
  bool hasNitro = true;
  bool isRecorded = true;  // rivals of later races follow how it ends
  RaceLesson lesson = RaceLesson::None;
};

struct RaceState {
  using Object = engine::Ref<engine::SceneObject>;

  int level = 0;  // the one that is ridden; which is to be won next stands in the save
  RaceKind kind;
  Object player;
  std::vector<Object> rivals;
  // None where the race has none, and when they are gone.
  Object gate, hud, duelHud, traffic, startMarks;
  bool isExcellentStart = false;  // in the duel
  RaceResult result = RaceResult::None;
  int place = 0;  // the player's, at the gate
};

class Race : public RaceState {
 public:
  Race(GameService& game, ITimerService& clock) : _game(game), _clock(clock) {}

  /// Nothing has happened yet, and the clock stands at 0. The bikes come to the line next.
  void Begin(int level);
  /// At the gate, or when the player has no chance left. Only the first call counts.
  void End(RaceResult result, int place);
  /// The level is left or begun anew: whatever the race had on its road goes.
  void Clear();
  bool IsOver() const { return result != RaceResult::None; }
  /// How it ends moves the player's trophies.
  bool HasTrophies() const { return kind.isRecorded && !rivals.empty(); }

  // --- what happens; with the bike it happens to, the player's or a rival's
  engine::Event<> Began;
  engine::Event<bool> Started;  // the bikes are let go; true: after an excellent start in the duel
  engine::Event<Object, Object> Overtaken;  // the second is the car
  engine::Event<Object> NearMissed, TouchedDown, NitroLit, Bumped;
  engine::Event<Object> Crashed, Revived;
  engine::Event<Object> KnockedOut;  // a rival, by the player
  engine::Event<Object> RivalArrived;
  engine::Event<> Ended;
  engine::Event<> Abandoned;  // the level is left or begun anew before the race was over

 private:
  bool _isRunning = false;
  GameService& _game;
  ITimerService& _clock;
};

}  // namespace game
