// Reports the events of a run to the missions. Most events come from `Race`, the others from the
// player's bike.
#pragma once
#include "classic/missions/completion_condition.h"
#include "classic/run/i_run_part.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"

namespace engine {
struct Collision;
}

namespace game {
class CarControl;
class DoubleTap;
class Nitro;
class Race;
class TimerService;
}  // namespace game

namespace classic {

class ConditionsProgress;
class MissionManager;
class PlayedLevel;
class Run;
class WinConditions;

class MissionEvents : public engine::Component, public IRunPart {
 public:
  float nitroStep = 0.05f;  // time between two reports while nitro burns, s
  float lowHealth = 0.3f;   // health counts as low below this share of full health

  void Constructor(ConditionsProgress& conditions, MissionManager& missions, game::Race& race,
                   Run& run, PlayedLevel& played, WinConditions& level, game::TimerService& timer);

  void Begin() override;
  void End(GameResult result) override;

 protected:
  void OnUpdate() override;

 private:
  using Object = engine::Ref<engine::SceneObject>;

  void Tell(MissionEventKind kind, float value = 1);
  bool CanBeHurt() const;
  void Started(bool isExcellent);
  void Overtook(Object bike, Object car);
  void Missed(Object bike);
  void Fell(Object bike);
  void Hurt(float health);
  void Hit(const engine::Collision& collision);

  void WatchOppositeLane();
  void WatchThrottle();
  void JudgePress(bool isAlone);
  engine::Routine Paused();
  void WatchNitro();
  /// Reports how long the last burst of nitro was.
  void EndBurst();

  ConditionsProgress* _conditions = nullptr;
  MissionManager* _missions = nullptr;
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  WinConditions* _level = nullptr;
  game::TimerService* _timer = nullptr;

  engine::Ref<game::CarControl> _bike;
  engine::Ref<game::DoubleTap> _doubleTap;
  engine::Ref<game::Nitro> _nitro;
  bool _isThrottleHeld = false;
  bool _isPressed = false;  // true after a press, while a second tap can still make it a double tap
  double _pressedAt = 0;    // real time of the last press, s
  int _overtakesSince = 0;  // overtakes since the last press that are not reported yet
  float _oppositeDistance = 0;  // distance on the opposite lane that is not reported yet, m
  bool _isBurning = false;      // true while nitro burns
  float _burnTime = 0;          // time with nitro that is not reported yet, s
  float _burnWay = 0;           // distance with nitro that is not reported yet, m
  float _sinceStep = 0;         // time with nitro since the last event, s
};

}  // namespace classic
