/*
 * Builds police bikes one at a time and adds each to the run's list. The strength comes from the
 * settings row for the run's police level, the top speed from the player's bike. A `Police`
 * component holds the rules, and a `PoliceMind` steers by them and parks the bike beside the road
 * until the player comes. The siren and the rider follow last. The race must already have a
 * player, because positions and speed are read from it.
 */
#include "classic/police/police_factory.h"

#include "bike/car_control.h"
#include "bike/health.h"
#include "bike/moto_painter.h"
#include "bike/upgrades.h"
#include "classic/levels/played_level.h"
#include "classic/police/police.h"
#include "classic/police/police_mind.h"
#include "classic/police/siren.h"
#include "classic/run/run.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "flow/bike_factory.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace classic {

namespace {

// Outside heists, police bikes have only this share of the usual air resistance. This makes them
// faster.
constexpr float ElsewhereAirResistance = 0.7f;
// The top speed of a police bike is this much higher than that of the player's bike, m/s. With the
// same top speed, the police would stay behind in dense traffic.
constexpr float FasterThanPlayer = 12;

game::ClotheSet Uniform() {
  using enum game::ClothTypeID;
  game::ClotheSet uniform;
  uniform.Top = RivalTopBlackJacket;
  uniform.Legs = RivalLegsBlackJeans;
  uniform.Boots = RivalBotsBlackLongBoots;
  return uniform;
}

}  // namespace

PoliceFactory::PoliceFactory(game::BikeFactory& bikes, game::GameFactory& factory,
                             PlayedLevel& played, game::legacy::FirebaseParameters& parameters,
                             engine::Resources& resources, game::Race& race, Run& run)
    : _bikes(bikes),
      _factory(factory),
      _played(played),
      _parameters(parameters),
      _race(race),
      _run(run),
      _settings(LoadPoliceSettings(resources)) {}

const PoliceSettings& PoliceFactory::Settings() const {
  return _settings.ForLevel(_run.PoliceLevel);
}

engine::Task<> PoliceFactory::CreatePoliceCars(int amount) {
  // Empty references go first, so the list does not keep bikes that are gone. Indexes start again
  // at 0 in each call, even if earlier bikes are still listed.
  std::erase(_run.police, nullptr);
  for (int i = 0; i < amount; ++i) co_await CreatePoliceCar(i);
}

engine::Task<> PoliceFactory::CreatePoliceCar(int index) {
  const PoliceSettings settings = Settings();
  const float ahead = _parameters.Endless.PoliceSpawnDistanceFromPlayer +
                      _parameters.PoliceMultiSpawnStep * static_cast<float>(index);
  // This position is provisional: `WaitAhead` places the bike again, measured from where the
  // player is once the bike exists.
  const Object bike = co_await _bikes.CreateBare(
      {.type = settings.Bike,
       .position = _race.player->transform.Position() + engine::Forward * ahead,
       .lineCount = _played.CurrentJob.LineCount});
  bike->name = "Car_Police_" + std::to_string(index);
  auto& control = *bike->Get<game::CarControl>();
  control.body->mass = settings.Mass;
  control.settings.friction_startup_drift_mul = 0.55f;
  control.settings.air_resistance *=
      _played.IsHeist() ? _parameters.HeistPoliceAirResistance : ElsewhereAirResistance;

  auto& police = bike->Add<Police>();
  police.player = _race.player->Get<game::CarControl>();
  police.aiIndex = index;
  // The player's top speed is read once, here: 50 m/s gives 62.
  control.SetMaxSpeed(police.player->MaxSpeed + FasterThanPlayer);
  // Version 2 makes every rider advanced. Otherwise both the switch and a difficulty of 2 are
  // needed.
  police.isAdvanced = _parameters.PoliceVersion == 2 ||
                      (_parameters.AdvancedPoliceEnabled && settings.AIDifficulty == 2);
  auto& mind = bike->Add<PoliceMind>();
  // `WaitAhead` reads the player and the index through `police`, so these must be set before it
  // runs.
  mind.police = police;
  mind.Initialize(settings);
  mind.TakeOver(control);
  mind.WaitAhead(ahead);
  // The bike is listed before its siren and rider load, so `ReleasePlayer` can reach it during
  // those waits.
  _run.police.push_back(bike);

  const Object siren = co_await _factory.Create("Classic/Siren", bike);
  siren->Get<Siren>()->SetHowls(true);
  constexpr int Blue = 0;
  const auto rider = bike->Get<game::PersonageOnGameMotoSpawner>();
  rider->PersonageSeed = Blue;
  bike->Get<game::MotoPainter>()->InitializeRival(Blue);
  co_await rider->CreatePersonage(Uniform(), game::HelmetTypeId::Retro_Base, false);
}

void PoliceFactory::ReleasePlayer() {
  for (const Object& bike : _run.police) {
    if (!bike) continue;
    const auto mind = bike->Get<PoliceMind>();
    if (mind) mind->LeavePlayer();
  }
}

}  // namespace classic
