// The current run: how far the player has ridden, what happened, and how it ended. The bikes and
// the events on the road are in `Race`. There is one `Run` service, and each run resets it.
//
//   _run.End(GameResult::Win);         // ends the run; later calls do nothing
//   _run.Ended.Add(this, &…);          // called when the run is paid and saved
#pragma once
#include <optional>
#include <vector>

#include "classic/purse/run_reward.h"
#include "classic/rules/game_type.h"
#include "engine/async/event.h"
#include "race/race.h"

namespace game {
class LevelStateMachine;
class TimerService;
class WorldLoop;
}  // namespace game

namespace classic {

class Archive;
class GameMoney;
class PlayedLevel;

struct RunState {
  using Object = engine::Ref<engine::SceneObject>;

  Object object;  // object with all parts of the run
  std::vector<Object> police;
  int PoliceLevel = 0;
  int wreckedCars = 0;               // number of cars wrecked by the player
  int damageDealt = 0;               // damage done by the player, in dollars
  int damageTaken = 0;               // number of falls and of hits that damaged the bike
  int rescued = 0;                   // number of patients who reached the finish alive
  Object winner;                     // the rival who finished first, if any
  bool isRidden = false;             // true once the player has touched the screen
  std::optional<GameResult> result;  // none until the run ends
  std::vector<GameResult> pending;   // results that end the run when the bike stands still
  float start = 0;                   // z at which the run starts, m
  std::optional<float> stoppedAt;    // distance ridden when the bike fell or was wrecked, m
};

class Run : public RunState {
 public:
  Run(game::Race& race, game::TimerService& clock, PlayedLevel& played,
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
    reward.Paid.Add(this, &Run::CountOnMap);
  }

  /// Resets the state of the run. Called before the bikes appear at the start.
  void Begin();
  /// Ends the run. `place` is the player's place in a race with rivals.
  void End(GameResult how, int place = 1);
  /// Ends the run because the player left it. It pays as much as a lost run. Returns false if no
  /// run was going on, or if the player never touched the screen.
  bool Leave();
  /// Brakes the bike and switches its power off. When the bike stands still, the run ends with this
  /// result (see RollingOut).
  void PreGameOver(GameResult how);
  /// Cancels PreGameOver for this result while the bike still rolls. The player can then ride on,
  /// unless another result is waiting.
  void PreGameOverCancel(GameResult how);
  bool IsPreGameOver() const { return !pending.empty(); }
  /// True if gates count this bike. A bike without its rider does not count, nor does the player's
  /// wrecked bike. A bike that is only out of time still counts.
  bool CountsAtGate(const engine::SceneObject& bike) const;
  void DamageDealtAdd(int dollars) { damageDealt += dollars; }

  /// Removes the parts of the run. Called before the menu or another run begins.
  void Clear();

  bool IsOver() const { return result.has_value(); }
  bool IsWon() const { return result == GameResult::Win; }
  /// Returns the metres that the player has ridden. Does not count metres that the bike slides
  /// without its rider.
  float Ridden() const { return stoppedAt.value_or(MetresFromStart()); }
  /// Returns the metres along the road from the start to the bike.
  float MetresFromStart() const;

  engine::Event<> Paused;
  engine::Event<GameResult> Ended;

 private:
  void Pay();
  void CountOnMap(int gems);
  void CountDamage(float) { ++damageTaken; }
  void CountFall(Object bike);
  void RidesAgain(Object bike);

  game::Race& _race;
  game::TimerService& _clock;
  PlayedLevel& _played;
  game::LevelStateMachine& _machine;
  RunReward& _reward;
  Archive& _archive;
  GameMoney& _money;
  game::WorldLoop& _loop;
};

}  // namespace classic
