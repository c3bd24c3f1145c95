#include "classic/gates/race_startup_minigame.h"

#include "bike/car_control.h"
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
  // The faster the bike, the wider the green.
  constexpr float SlowestBike = 60;  // m/s
  const float rating = _race->player->Get<game::CarControl>()->DefaultMaxSpeed - SlowestBike;
  duel->Zones.settings.otherwise.ExcellentZone = engine::Clamp01(0.01f * (rating + 20));
  engine::TaskSource<> go;
  duel->DragRaceStopped.Add(this, [&go](game::ZoneType) { go.Finish(); });
  duel->Initialize();
  co_await go.GetTask();
}

}  // namespace classic
