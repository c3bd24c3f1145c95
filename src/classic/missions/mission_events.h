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
class ITimerService;
class Nitro;
class Race;
}  // namespace game

namespace classic {

class ConditionsProgress;
class MissionManager;
class PlayedLevel;
class Run;
class WinConditions;

class MissionEvents : public engine::Component, public IRunPart {
 public:
  float nitroStep = 0.05f;     // s of nitro that count as one event
  float doubleTapTime = 0.3f;  // s of real time in which a second tap must follow
  float lowHealth = 0.3f;      // share of full health below which health is low

  void Constructor(ConditionsProgress& conditions, MissionManager& missions, game::Race& race,
                   Run& run, PlayedLevel& played, WinConditions& level, game::ITimerService& timer);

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
  game::ITimerService* _timer = nullptr;

  engine::Ref<game::CarControl> _bike;
  engine::Ref<game::Nitro> _nitro;
  // `_isPressed`: the press may still become a double tap. Overtakes are not reported until that is
  // clear.
  bool _isThrottleHeld = false, _isPressed = false;
  double _pressedAt = 0;  // real time of the last press, s
  int _overtakesSince = 0;
  float _way = 0;  // m on the opposite lane that are not reported yet
  // True while nitro burns.
  bool _isBurning = false;
  float _burnTime = 0, _burnWay = 0;  // s and m with nitro that are not reported yet
  float _sinceStep = 0;               // s of nitro since the last event
};

}  // namespace classic
