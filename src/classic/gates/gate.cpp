#include "classic/gates/gate.h"

#include "classic/levels/played_level.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "road/level_road_service.h"

namespace classic {

void Gate::Constructor(Run& run, game::Race& race, PlayedLevel& played, game::GameFactory& factory,
                       game::LevelRoadService& road) {
  _run = &run;
  _race = &race;
  _played = &played;
  _factory = &factory;
  _road = &road;
}

void Gate::Begin() {
  _finishZ = _race->player->transform.Position().z + _played->CurrentJob.LevelLength;
  PutUp().Forget();
}

engine::Task<> Gate::PutUp() {
  const auto gate = co_await _factory->Create("Classic/Gate", object);
  _road->Place(gate->transform, {0, _played->CurrentJob.FinishLift, _finishZ});
}

bool Gate::HasPassed(const engine::SceneObject& bike) const {
  return bike.transform.Position().z >= _finishZ && _run->CountsAtGate(bike);
}

/// Ends the run when a bike reaches the finish. Checks the player first: if a rival arrives in the
/// same frame, the player wins.
void Gate::OnUpdate() {
  if (_run->IsOver() || !_race->player) return;
  if (HasPassed(*_race->player)) return _run->End(GameResult::Win);
  for (const auto& rival : _race->rivals) {
    if (!rival || !HasPassed(*rival)) continue;
    _run->winner = rival;
    _race->RivalArrived(rival);
    return _run->End(GameResult::RivalWin, 2);
  }
}

}  // namespace classic
