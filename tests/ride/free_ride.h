// Measures how far a bike gets in 25 s on an empty road, after a good start and with two full tanks
// of nitro. The result is always the same, so bikes and upgrades can be compared.
#pragma once
#include "bike/upgrades.h"
#include "data/item_static_data.h"
#include "garage/garage_service.h"
#include "race_stage.h"

namespace ride {

/// Returns the distance, m. `steps` are all upgrades of the bike, including those that it has when
/// it is bought.
inline float FreeWay(game::MotoTypeId moto, game::items::Upgrades steps = {}) {
  constexpr float GoodStart = 1.3f;         // factor on the engine's power after a good start
  constexpr double Push = 3, Watched = 25;  // s that the good start lasts, s of the whole ride
  RaceStage stage;
  auto& garage = stage.game.services.Get<game::GarageService>();
  garage.TakeMotoForFree(moto, true);
  garage.GetBoughtCar(moto).Upgrades = steps;
  stage.PutAsItIs(moto);
  const auto nitro = stage.moto->Get<game::Nitro>();
  nitro->CanUseNitro = true;
  stage.input.Press(engine::Vector2{720, 600});
  stage.bike->StartSpeedBoost(GoodStart + stage.bike->upgrades->start_push, Push);
  const float start = stage.bike->body->Position().z;
  double time = 0;
  for (const double lit : {8., 17., Watched}) {
    stage.Pass(lit - time);
    time = lit;
    nitro->FillMax();
    nitro->Begin();
  }
  return stage.bike->body->Position().z - start;
}

}  // namespace ride
