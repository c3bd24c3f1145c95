#include "classic/gates/gate.h"

#include "bike/moto_death.h"
#include "classic/levels/played_level.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "road/level_road_service.h"

namespace classic {

void Gate::Constructor(Run& run, game::Race& race, PlayedLevel& played, game::IGameFactory& factory,
                       game::ILevelRoadService& road) {
  _run = &run;
  _race = &race;
  _played = &played;
  _factory = &factory;
  _road = &road;
}

void Gate::Begin() {
  _at = _race->player->transform.Position().z + _played->CurrentJob.LevelLength;
  PutUp().Forget();
}

engine::Task<> Gate::PutUp() {
  const auto gate = co_await _factory->Create("Classic/Gate", object);
  _road->Place(gate->transform, {0, _played->CurrentJob.FinishLift, _at});
}

/// An empty bike that slides through wins nothing.
void Gate::OnUpdate() {
  if (_at == 0 || _run->IsOver() || !_race->player) return;
  const auto& bike = *_race->player;
  if (bike.transform.Position().z >= _at && !bike.Get<game::MotoDeath>()->IsDied())
    _run->End(GameResult::Win);
}

}  // namespace classic
