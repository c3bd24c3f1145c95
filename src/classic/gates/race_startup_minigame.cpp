#include "classic/gates/race_startup_minigame.h"

#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "duel/drag_race.h"

namespace classic {

void RaceStartupMinigame::Constructor(game::IGameFactory& factory, game::Race& race,
                                      game::legacy::FirebaseParameters& parameters) {
  _factory = &factory;
  _race = &race;
  _parameters = &parameters;
}

engine::Task<> RaceStartupMinigame::BeforeStart() {
  const auto duel = _factory->CreateDragRaceHud()->Get<game::DragRace>();
  duel->excellentNitroBoost = 1 + _parameters->RaceBoosterAmount;
  duel->goodNitroBoost = 1;
  duel->badNitroBoost = 1 - _parameters->RaceBoosterAmount;
  duel->boostTime = static_cast<float>(_parameters->RaceBoosterDuration);
  engine::TaskSource<> go;
  duel->DragRaceStopped.Add(this, [&go](game::ZoneType) { go.Finish(); });
  duel->Initialize();
  co_await go.GetTask();
}

}  // namespace classic
