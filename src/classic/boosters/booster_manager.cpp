#include "classic/boosters/booster_manager.h"

#include <algorithm>

#include "bike/car_control.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/upgrades.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/played_level.h"
#include "classic/purse/archive.h"
#include "engine/content/resources.h"
#include "engine/log.h"
#include "race/race.h"
#include "sound/vibration_service.h"

namespace classic {

namespace {

constexpr const char* SavedUses = "GameBoosters";

/// What a booster changes on the bike while it lasts.
struct Effect {
  BoosterType type;
  game::Boosts boosts;
};
const Effect Effects[]{
    {BoosterType::FastAcceleration, {.power = 1.5f, .sound = 1.1f}},
    {BoosterType::DriftMaster, {.power = 1.5f, .grip = 0.7f, .brakes = 0.7f, .sound = 1.1f}},
    {BoosterType::StuddedTires, {.grip = 1.3f, .brakes = 1.5f}},
    {BoosterType::Armored, {.power = 0.7f, .armour = 1.5f, .sound = 0.95f}},
};

// --- SpeedBoost: more power and top speed, which fade slowly
constexpr float AddedPowerShare = 1;      // SpeedBoost adds this share of the bike's power at first
constexpr float AddedSpeedShare = 0.25f;  // SpeedBoost adds this share of the top speed at first
constexpr float SpeedBoostTime = 50;      // time until SpeedBoost has faded completely, s
// --- Repairs: gives back some health again and again
constexpr float RepairInterval = 2;   // the booster Repairs repairs the bike this often, s
constexpr float RepairShare = 0.05f;  // share of full health that each repair gives back
// --- RiskTaker: costs health at the start, but raises the pay for overtakes
constexpr float RiskHealthCost = 0.5f;  // RiskTaker costs this share of full health at the start
constexpr float RiskPayFactor = 3;      // RiskTaker multiplies the pay for an overtake by this
// --- LastChance: protects a badly damaged bike, or one that is about to crash
constexpr float LastChanceHealth = 0.5f;  // LastChance helps below this share of full health
constexpr float CrashSpeed = 20;          // LastChance helps from this speed of a blow on, m/s
constexpr float LastChanceTime = 5;       // how long LastChance protects the bike, s
constexpr float MostDamage = 50;          // most health that a hit costs while LastChance protects
// --- other boosters
constexpr float TimeInEndlessRide = 30;  // duration of Armored and StuddedTires in endless rides, s
constexpr float HardHitSpeed = 6;        // Shield absorbs hits from this speed on, m/s
constexpr float OneCrashTime = 0.5f;     // hits within this time count as one crash, s

/// True for boosters that only help at certain moments, for example during a hit. All others help
/// all the time.
bool WaitsForItsMoment(BoosterType type) {
  return type == BoosterType::Shield || type == BoosterType::Repairs ||
         type == BoosterType::LastChance || type == BoosterType::RiskTaker;
}

}  // namespace

const GameBoosters& LoadBoosters(engine::Resources& resources) {
  return resources.Get<GameBoosters>("GameBoosters");
}

BoosterManager::BoosterManager(engine::Resources& resources, Archive& archive, JobManager& jobs,
                               PlayedLevel& played, game::Race& race,
                               game::VibrationService& vibration)
    : _archive(archive),
      _jobs(jobs),
      _played(played),
      _race(race),
      _vibration(vibration),
      _shipped(&LoadBoosters(resources)) {
  for (const BoosterType type : _shipped->SortingList) {
    const auto found = std::ranges::find(_shipped->BoostersInfo, type, &BoosterInfo::BoosterType);
    if (found == _shipped->BoostersInfo.end())
      throw engine::ContentError(
          fmt::format("GameBoosters.json does not describe {}", engine::NameOf(type)));
    _all.push_back(&*found);
  }
  UseBooster.Add(this, [this] { _hasWorked |= _isOwn; });
  const std::string saved = _archive.GetText(SavedUses);
  if (saved.empty()) return;
  try {
    engine::ReadJson(_used, std::string_view(saved), SavedUses);
  } catch (const engine::ContentError& error) {
    engine::log::Warning("{}; each booster is free once again", error.what());
  }
}

// --- all boosters

int BoosterManager::IndexOf(BoosterType type) const {
  const auto found = std::ranges::find(_all, type, &BoosterInfo::BoosterType);
  if (found == _all.end())
    throw std::out_of_range(fmt::format("no booster to have: {}", engine::NameOf(type)));
  return static_cast<int>(found - _all.begin());
}

int BoosterManager::BoosterActivateLevel(BoosterType type) const {
  return _shipped->FirstLevel + _shipped->LevelsBetween * IndexOf(type);
}

bool BoosterManager::BoosterIsActive(BoosterType type) const {
  return _jobs.Progress() + 1 >= BoosterActivateLevel(type);
}

bool BoosterManager::CanHelp(BoosterType type) const {
  const Accident& level = _played.CurrentJob;
  if (level.NewTrafficSettings.Options.empty()) return false;
  if (type == BoosterType::RiskTaker) return level.TrafficType != game::TrafficType::Backward;
  const bool needsLongRide = type == BoosterType::Repairs || type == BoosterType::Armored;
  return !needsLongRide || _played.IsEndless();
}

BoosterData& BoosterManager::UsesOf(BoosterType type) {
  const auto found = std::ranges::find(_used.BoostersData, type, &BoosterData::BoosterType);
  return found != _used.BoostersData.end()
             ? *found
             : _used.BoostersData.emplace_back(BoosterData{.BoosterType = type});
}

bool BoosterManager::BoosterForFree(BoosterType type) const {
  const auto found = std::ranges::find(_used.BoostersData, type, &BoosterData::BoosterType);
  return BoosterIsActive(type) && (found == _used.BoostersData.end() || found->UsedTimes == 0);
}

void BoosterManager::CountUse(BoosterType type) {
  ++UsesOf(type).UsedTimes;
  _archive.SetText(SavedUses, engine::ToJson(_used));
}

// --- the booster of this run

void BoosterManager::SetBoosterToGame(BoosterType type) {
  if (type != BoosterType::Nothing) CountUse(type);
  _own = type;
  _hasWorked = false;
  GiveBack();
}

void BoosterManager::GiveBack() {
  if (_played.IsEndless() && _hasWorked) _own = BoosterType::Nothing;
  Activate(_own);
  _isOwn = true;
}

void BoosterManager::Activate(BoosterType type) {
  _isOwn = false;
  _active = type == BoosterType::Nothing ? nullptr : _all[static_cast<size_t>(IndexOf(type))];
  _isSpent = false;
  _sinceRepair = RepairInterval;
  const bool wearsOut =
      _played.IsEndless() && (type == BoosterType::Armored || type == BoosterType::StuddedTires);
  _duration = _timeLeft = type == BoosterType::SpeedBoost   ? SpeedBoostTime
                          : type == BoosterType::LastChance ? LastChanceTime
                          : wearsOut                        ? TimeInEndlessRide
                                                            : 0;
  Apply();
  if (type == BoosterType::RiskTaker && _race.player)
    _race.player->Get<game::Health>()->GiveAway(RiskHealthCost);
  StartBooster();
  BoosterUpdate();
}

float BoosterManager::Left() const {
  if (!_active || _isSpent) return 0;
  return _duration > 0 ? _timeLeft / _duration : 1;
}

float BoosterManager::OvertakeBonus() const {
  return Is(BoosterType::RiskTaker) ? RiskPayFactor : 1;
}

game::Boosts* BoosterManager::PlayerBoosts() const {
  return _race.player ? &_race.player->Get<game::Upgrades>()->boosts : nullptr;
}

/// Applies the active booster to the player's bike.
void BoosterManager::Apply() {
  game::Boosts* boosts = PlayerBoosts();
  if (!boosts) return;
  game::Boosts help;
  for (const Effect& effect : Effects)
    if (Is(effect.type)) help = effect.boosts;
  if (Is(BoosterType::SpeedBoost)) {
    help.power = 1 + AddedPowerShare * Left();
    help.topSpeed = 1 + AddedSpeedShare * Left();
  }
  if (_active) help.counts = [this](float blow) { return Counts(blow); };
  help.mostDamage = boosts->mostDamage;  // keeps the limit that PoliceChase has set
  help.worn = boosts->worn;              // keeps the wear that CarDamage has set
  const auto health = _race.player->Get<game::Health>();
  const float before = health->Max();
  *boosts = std::move(help);
  health->MaxChanged(before);
}

/// True if the hit does damage. False if the booster absorbs it.
bool BoosterManager::Counts(float blow) {
  const double now = engine::Time::Now();
  if (now - _absorbed < OneCrashTime) return false;
  if (Is(BoosterType::LastChance) && _timeLeft == _duration)
    SaveFromTheWorst(engine::Time::PhysicsStep, blow);
  const bool isSaved = Is(BoosterType::LastChance) && _timeLeft < _duration;
  if (_isSpent || !(isSaved || (Is(BoosterType::Shield) && blow >= HardHitSpeed))) return true;
  _absorbed = now;
  _isSpent = !isSaved;
  UseBooster();
  BoosterUpdate();
  return false;
}

void BoosterManager::Work(float seconds) {
  if (!_active || _isSpent || !_race.player || _race.player->Get<game::MotoDeath>()->IsDied())
    return;
  _hasWorked |= _isOwn && !WaitsForItsMoment(_active->BoosterType);
  if (Is(BoosterType::Repairs)) return Repair(seconds);
  if (Is(BoosterType::LastChance)) return SaveFromTheWorst(seconds);
  if (_duration == 0) return;
  _timeLeft = std::max(0.f, _timeLeft - seconds);
  if (_timeLeft == 0 && !Is(BoosterType::SpeedBoost)) return Activate(BoosterType::Nothing);
  _isSpent = _timeLeft == 0;
  Apply();
  BoosterUpdate();
}

void BoosterManager::Repair(float seconds) {
  const auto health = _race.player->Get<game::Health>();
  if (health->Value() >= 1) return;
  _sinceRepair += seconds;
  if (_sinceRepair < RepairInterval) return;
  _sinceRepair = 0;
  health->Heal(RepairShare);
  UseBooster();
}

/// Protects the bike for a few seconds. Begins when the bike is badly damaged, or just before a
/// blow that would damage it so badly or throw the rider off. The protection lasts its full time,
/// even if the bike is repaired.
void BoosterManager::SaveFromTheWorst(float seconds, float blow) {
  const bool hasBegun = _timeLeft < _duration;
  const auto health = _race.player->Get<game::Health>();
  const float damage = std::min(blow, MostDamage) / health->Max();
  if (!hasBegun && blow < CrashSpeed && health->Value() - damage >= LastChanceHealth) return;
  if (!hasBegun) {
    UseBooster();
    _vibration.Light();
  }
  _timeLeft = std::max(0.f, _timeLeft - seconds);
  _isSpent = _timeLeft == 0;
  BoosterUpdate();
}

}  // namespace classic
