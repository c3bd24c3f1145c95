// Measures how far a bike gets in 25 s on an empty road. It has a good start and two full tanks of
// nitro. The result is always the same, so that bikes and upgrades can be compared.
#pragma once
#include "bike/upgrades.h"
#include "data/item_static_data.h"
#include "garage/garage_service.h"
#include "race_stage.h"

namespace ride {

/// Rides at full throttle on an empty road, with nitro. Returns the distance, m. `steps` replaces
/// the upgrades that a new bike has.
inline float FreeWay(game::MotoTypeId moto, game::items::Upgrades steps = {}) {
  constexpr float GoodStart = 1.3f;  // factor by which a good start makes the engine stronger
  constexpr double PushTime = 3;     // how long the good start helps, s
  constexpr double RideTime = 25;    // duration of the whole ride, s
  RaceStage stage;
  auto& garage = stage.game.services.Get<game::GarageService>();
  garage.TakeMotoForFree(moto, true);
  garage.GetBoughtCar(moto).Upgrades = steps;
  stage.PutAsItIs(moto);
  const auto nitro = stage.moto->Get<game::Nitro>();
  nitro->CanUseNitro = true;
  stage.input.Press(engine::Vector2{720, 600});
  stage.bike->StartSpeedBoost(GoodStart + stage.bike->upgrades->start_push, PushTime);
  const float start = stage.bike->body->Position().z;
  double time = 0;
  for (const double lit : {8., 17., RideTime}) {
    stage.Pass(lit - time);
    time = lit;
    nitro->FillMax();
    nitro->Begin();
  }
  return stage.bike->body->Position().z - start;
}

}  // namespace ride
