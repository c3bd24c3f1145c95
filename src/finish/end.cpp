#include "finish/end.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "bike/steer_target_setter.h"
#include "effects/bike_sound.h"
#include "effects/ride_sounds.h"
#include "engine/physics/physics.h"
#include "race/game_service.h"
#include "race/race.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_spacing.h"
#include "road/layers.h"
#include "traffic/traffic_streams.h"

namespace game::LevelStates {

namespace {

/// Lets the bike roll to a stop. No crash can throw the rider off any more.
void Stop(engine::SceneObject& bike) {
  bike.Get<MotoDeath>()->SetEnabled(false);
  bike.Get<CarControl>()->DisableAccelerateSound();
}

}  // namespace

void SilenceEngines(const RaceState& race) {
  const auto silence = [](const RaceState::Object& bike) {
    if (!bike) return;
    bike->GetInChildren<BikeSound>()->DisableEngineVolume();
    bike->Get<RideSounds>()->passesWithin = 0;
  };
  silence(race.player);
  std::ranges::for_each(race.rivals, silence);
}

void End::Enter() {
  _game.EndGame();
  _traffic.KeepLanes();
  _race.player->Get<SteerTargetSetter>()->SetEnabled(false);
  Stop(*_race.player);
  for (const auto& rival : _race.rivals) {
    if (!rival) continue;
    Stop(*rival);
    // Lets rivals pass through the player's bike. Otherwise they would hit it from behind at full
    // speed.
    rival->Get<CarControl>()->SetLayer(Layer::KnockedOutCars);
    if (const auto behaviour = rival->Get<RivalBehaviour>()) behaviour->SetEnabled(false);
    if (const auto spacing = rival->Get<RivalSpacing>()) spacing->PassAtADistance();
  }
  if (_race.hud) _race.hud->Destroy();
}

}  // namespace game::LevelStates
