#include "classic/gates/race_startup_minigame.h"

#include "bike/car_control.h"
#include "classic/bikes/car_storage.h"
#include "classic/purse/archive.h"
#include "classic/widgets/night_windows.h"
#include "content/game_factory.h"
#include "data/firebase_parameters.h"
#include "duel/drag_race.h"
#include "duel/drag_race_hint.h"
#include "race/race.h"
#include "sound/ui_sound.h"

namespace classic {

void RaceStartupMinigame::Constructor(game::GameFactory& factory, game::Race& race,
                                      game::legacy::FirebaseParameters& parameters,
                                      game::legacy::UISound& sound, CarStorage& storage,
                                      Archive& archive) {
  _factory = &factory;
  _race = &race;
  _parameters = &parameters;
  _sound = &sound;
  _storage = &storage;
  _archive = &archive;
}

float RaceStartupMinigame::NeedleSpeed(float mass) {
  constexpr int MassOfSlowest = 2500;  // for bikes above this mass, the needle is slowest, kg
  const int times = mass >= 1 ? MassOfSlowest / static_cast<int>(mass) : 0;
  return std::clamp(static_cast<float>(times) * 0.5f, 0.2f, 1.5f);
}

/// Returns the needle's next position. The needle rises while the finger is on the screen, but more
/// and more slowly. So the player must hold for long to reach the last zone.
float RaceStartupMinigame::MoveNeedle(float rpm, bool isHeld, float speed, float seconds) {
  // At the bottom of the dial, the needle rises this many times as fast as it falls.
  constexpr float RiseSpeed = 3;
  const float step = isHeld ? engine::Clamp01(1 - rpm) * RiseSpeed : -1;
  return engine::Clamp01(rpm + step * speed * seconds);
}

void RaceStartupMinigame::Ring(game::ZoneType zone) const {
  // The rocket is quiet, because the sound for GO plays at the same moment.
  constexpr float RocketVolume = 0.35f;
  if (zone == game::ZoneType::Empty) return _sound->GasStationBell();
  _sound->GetReward();
  if (zone == game::ZoneType::ExcellentZone) _sound->Salut(0, RocketVolume);
}

void RaceStartupMinigame::BeginDuel(game::DragRace& duel) {
  constexpr const char* DialKnownKey = "StartDialKnown";
  if (_archive->GetInt(DialKnownKey) > 0) return duel.Initialize();
  duel.InitializeTutor();
  duel.GetInChildren<game::DragRaceHint>()->Show();
  duel.DragRaceStopped.Add(this, [this](game::ZoneType) { _archive->SetInt(DialKnownKey, 1); });
}

engine::Task<> RaceStartupMinigame::BeforeStart() {
  const auto hud = _factory->CreateDragRaceHud();
  RecolourForNight(*hud);
  const auto duel = hud->Get<game::DragRace>();
  duel->excellentNitroBoost = 1 + _parameters->RaceBoosterAmount;
  duel->goodNitroBoost = 1;
  duel->badNitroBoost = 1 - _parameters->RaceBoosterAmount;
  duel->boostTime = static_cast<float>(_parameters->RaceBoosterDuration);
  // Each SPEED upgrade makes the green zone wider.
  const int level = _storage->Level(_storage->Ridden(), CarParametr::Speed);
  const float rating = 20 + 8 * static_cast<float>(level);
  duel->Zones.settings.otherwise.ExcellentZone = engine::Clamp01(0.01f * (rating + 20));
  duel->Zones.settings.hasWholeCells = false;
  const float speed = NeedleSpeed(_race->player->Get<engine::RigidBody>()->mass);
  duel->playerEngine->needle = [speed](float rpm, bool isHeld) {
    return MoveNeedle(rpm, isHeld, speed, engine::Time::Delta());
  };
  engine::TaskSource<> go;
  duel->DragRaceStopped.Add(this, [&, duel](game::ZoneType zone) {
    Ring(zone);
    Judged(zone, duel->BoostFactor(zone), duel->boostTime);
    go.Finish();
  });
  BeginDuel(*duel);
  _sound->Whoosh();
  co_await go.GetTask();
}

}  // namespace classic
