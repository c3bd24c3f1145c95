/*
 * Divides the level into equal stretches and lets the clock decide whether the ride goes on.
 * `Begin` starts the clock and puts up the gates, then `OnUpdate` counts down and calls `PassGate`
 * when the ridden metres reach the next one. Passing depends on distance and on the clock's count
 * of gates, not on the gate objects, so a gate that is still loading counts too.
 */
#include "classic/gates/game_mode_rally_gate.h"

#include "classic/gates/run_clock.h"
#include "classic/levels/level_progression.h"
#include "classic/levels/played_level.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "race/game_service.h"
#include "road/level_road_service.h"
#include "sound/ui_sound.h"
#include "traffic/traffic_streams.h"

namespace classic {

void GameModeRallyGate::Constructor(RunClock& clock, Run& run, game::Race& race,
                                    PlayedLevel& played, game::GameFactory& factory,
                                    game::GameService& game, game::LevelRoadService& road,
                                    game::TrafficFactory& traffic, game::legacy::UISound& sound,
                                    game::legacy::FirebaseParameters& parameters) {
  _clock = &clock;
  _run = &run;
  _race = &race;
  _played = &played;
  _factory = &factory;
  _game = &game;
  _road = &road;
  _traffic = &traffic;
  _sound = &sound;
  _parameters = &parameters;
}

void GameModeRallyGate::Begin() {
  const Accident& level = _played->CurrentJob;
  const int seconds = SecondsAtStart(level, *_parameters);
  // One stretch more than there are gates, as the last one leads to the finish: 3000 m with 2
  // gates gives stretches of 1000 m. A level without seconds gets an unlimited clock.
  _clock->Begin(seconds > 0 ? static_cast<float>(seconds) : RunClock::Unlimited,
                level.LevelLength / static_cast<float>(level.GatesCount + 1));
  // The player must exist by now, since the gates are measured from its z.
  const float start = _race->player->transform.Position().z;
  _gates = level.GatesCount;
  for (int i = 1; i <= _gates; ++i)
    PutUp(start + static_cast<float>(i) * _clock->CHECKPOINT_LENGTH).Forget();
}

engine::Task<> GameModeRallyGate::PutUp(float at) {
  const auto gate = co_await _factory->Create("Classic/TimeGate", object);
  _road->Place(gate->transform, {0, 0, at});
}

void GameModeRallyGate::OnUpdate() {
  if (_run->IsOver() || !_race->player) return;
  // Time stands still while the player has no control, and it stops at 0.
  if (_clock->IsLimited() && _game->ControllAllowed)
    _clock->Timer = std::max(0.f, _clock->Timer - engine::Time::Delta());
  const float ridden = _run->MetresFromStart();
  const float next =
      static_cast<float>(_clock->checkpoints_checked + 1) * _clock->CHECKPOINT_LENGTH;
  // After the last gate this is the distance to the end of the level, because `next` is then one
  // stretch further.
  _clock->distance_to_goal = std::max(0.f, next - ridden);
  // The limit keeps the end of the last stretch from counting as a gate.
  if (ridden >= next && _clock->checkpoints_checked < _gates) PassGate();
  // Comes after `PassGate`, so time gained in this update already counts and can call off the
  // timeout.
  if (_clock->Timer <= 0)
    _run->PreGameOver(GameResult::Timeout);
  else
    _run->PreGameOverCancel(GameResult::Timeout);
}

void GameModeRallyGate::PassGate() {
  ++_clock->checkpoints_checked;
  _clock->AddTime(_played->CurrentJob.GateTimeBonus);
  _sound->GetReward();
  GameModeTrafficControl();
}

/// Changes the traffic after a gate. First leaves out some oncoming cars. Up to the next gate,
/// there are then either a few more cars than usual or only half as many.
void GameModeRallyGate::GameModeTrafficControl() {
  constexpr int SkippedCars = 6;  // number of oncoming cars to leave out
  constexpr float ChanceOfHighDensity = 0.7f, HighDensity = 1.3f, LowDensity = 0.5f;
  // Drawn anew at each gate: a draw of 0.4 gives 1.3, one of 0.8 gives 0.5.
  const float density = engine::random::Value() < ChanceOfHighDensity ? HighDensity : LowDensity;
  _traffic->Toggle({.left = false, .cars = SkippedCars, .density = density});
}

}  // namespace classic
