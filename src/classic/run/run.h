// The run that is ridden now: what `Race` does not know of it. There is one such service; each run
// begins it anew. What happens on the road is told by `Race`.
//
//   _run.End(GameResult::Win);         // the one way out of a run; only the first call counts
//   _run.Ended.Add(this, &…);          // it is paid and saved: windows may open
#pragma once
#include <optional>
#include <vector>

#include "classic/rules/game_type.h"
#include "engine/async/event.h"
#include "race/race.h"

namespace game {
class ITimerService;
class LevelStateMachine;
class WorldLoop;
}  // namespace game

namespace classic {

class Archive;
class GameMoney;
class PlayedLevel;
class RunReward;

struct RunState {
  using Object = engine::Ref<engine::SceneObject>;

  Object object;  // "Classic/Run", with all its parts
  std::vector<Object> police;
  int PoliceLevel = 0;
  int wreckedCars = 0;               // by the player
  int damageDealt = 0;               // $, to cars and whatever else he has smashed
  int damageTaken = 0;               // knocks that hurt his bike, and falls
  int rescued = 0;                   // patients who lived to see the gate
  Object winner;                     // the rival who was first; none: nobody was
  bool isRidden = false;             // a finger has touched the ride; else it earns nothing
  std::optional<GameResult> result;  // none while it goes on
  std::vector<GameResult> pending;   // what will end it as soon as the bike stands
  float start = 0;                   // m along the road
  std::optional<float> stoppedAt;    // m from there, while nobody rides a sound bike
};

class Run : public RunState {
 public:
  Run(game::Race& race, game::ITimerService& clock, PlayedLevel& played,
      game::LevelStateMachine& machine, RunReward& reward, Archive& archive, GameMoney& money,
      game::WorldLoop& loop)
      : _race(race),
        _clock(clock),
        _played(played),
        _machine(machine),
        _reward(reward),
        _archive(archive),
        _money(money),
        _loop(loop) {
    race.Crashed.Add(this, &Run::CountFall);
    race.Revived.Add(this, &Run::RidesAgain);
  }

  /// The bikes come to the line next.
  void Begin();
  /// `place` is the player's, where there are rivals.
  void End(GameResult how, int place = 1);
  /// The player goes elsewhere in the middle of it: it pays what a lost run pays. False if there
  /// was nothing to leave.
  bool Leave();
  /// The bike has no drive any more and brakes: it rolls out, and as soon as it stands the run ends
  /// like this (see RollingOut). Until then it can be taken back; the brakes go off with the last
  /// reason for them.
  void PreGameOver(GameResult how);
  void PreGameOverCancel(GameResult how);
  bool IsPreGameOver() const { return !pending.empty(); }
  /// No gate counts an empty bike, nor the player's when it is a wreck. Who only has no time left
  /// may roll through.
  bool Counts(const engine::SceneObject& bike) const;
  void DamageDealtAdd(int dollars) { damageDealt += dollars; }

  /// Left or begun anew: its parts go.
  void Clear();

  bool IsOver() const { return result.has_value(); }
  bool IsWon() const { return result == GameResult::Win; }
  /// m toward the gate, as it counts: a bike that slides on without its rider gets him no farther.
  float Ridden() const { return stoppedAt.value_or(Way()); }
  /// m along the road from the start to where the bike is now.
  float Way() const;
  /// The player, his rivals and the police.
  std::vector<Object> AllCars() const;

  engine::Event<> Paused;
  engine::Event<GameResult> Ended;

 private:
  void Pay();
  void CountDamage(float) { ++damageTaken; }
  void CountFall(Object bike);
  void RidesAgain(Object bike);

  game::Race& _race;
  game::ITimerService& _clock;
  PlayedLevel& _played;
  game::LevelStateMachine& _machine;
  RunReward& _reward;
  Archive& _archive;
  GameMoney& _money;
  game::WorldLoop& _loop;
};

}  // namespace classic
