#include "classic/endless/booster_bonus.h"

#include <algorithm>

#include "bike/health.h"
#include "classic/boosters/booster_manager.h"
#include "classic/gates/run_clock.h"
#include "data/firebase_parameters.h"
#include "engine/physics/physics.h"
#include "race/race.h"
#include "road/layers.h"
#include "road/level_road_service.h"
#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"
#include "ui/kit/icons.h"

namespace classic {

namespace {

struct Chance {
  float below;
  BoosterType type;
};
constexpr Chance Chances[]{{0.175f, BoosterType::Armored},        {0.3f, BoosterType::Hp},
                           {0.5f, BoosterType::FastAcceleration}, {0.67f, BoosterType::Repairs},
                           {0.73f, BoosterType::SpeedBoost},      {0.88f, BoosterType::Shield},
                           {2, BoosterType::StuddedTires}};

/// Returns the chance that a new booster adds time.
float ChanceOfTime(float secondsLeft) {
  return secondsLeft < 11 ? 0.8f : secondsLeft < 26 ? 0.5f : secondsLeft < 50 ? 0.2f : 0.05f;
}

}  // namespace

BoosterType DrawBooster(float secondsLeft, BoosterType active) {
  if (secondsLeft < 100 && engine::random::Value() < ChanceOfTime(secondsLeft))
    return BoosterType::AddTime;
  for (;;) {
    const float drawn = engine::random::Value();
    const auto type = std::ranges::find_if(Chances, [&](const Chance& chance) {
                        return drawn < chance.below;
                      })->type;
    if (type != active) return type;
  }
}

void BoosterBonus::Constructor(BoosterManager& boosters, RunClock& clock, game::Race& race,
                               game::SoundEffectService& sounds, game::VibrationService& vibration,
                               game::legacy::FirebaseParameters& parameters,
                               engine::Physics& physics, game::LevelRoadService& road) {
  _boosters = &boosters;
  _clock = &clock;
  _race = &race;
  _sounds = &sounds;
  _vibration = &vibration;
  _parameters = &parameters;
  _physics = &physics;
  _road = &road;
}

void BoosterBonus::OnStart() {
  const BoosterInfo* active = _boosters->ActiveBooster();
  _type = DrawBooster(_clock->Timer, active ? active->BoosterType : BoosterType::Nothing);
  // Repairs the bike instead of taking away the booster that the player has paid for.
  if (_type != BoosterType::AddTime && _boosters->HasOwn()) _type = BoosterType::Hp;
  icon->sprite = IconOf(_type);
}

engine::Sprite BoosterBonus::IconOf(BoosterType type) const {
  if (type == BoosterType::AddTime) return game::Icon::Clock;
  for (const BoosterInfo* info : _boosters->AllBoosters())
    if (info->BoosterType == type) return engine::Sprite::Named(info->Image);
  return game::Icon::Patient;
}

/// Looks for a car below the booster, and for one that will soon drive below it. Returns the height
/// of the car's roof above the road in metres, or 0 without a car.
float BoosterBonus::RoofBelow() const {
  constexpr engine::LayerMask Cars =
      engine::LayerBit(game::Layer::Traffic) | engine::LayerBit(game::Layer::FarTraffic);
  constexpr float SearchHeight = 6;  // looks for cars from this height above the road, m
  // Also looks for cars this far ahead of the booster, so that it rises before they arrive, m.
  constexpr float SearchAhead = 7.5f;
  const engine::Vector3 foot = transform.Position() - engine::Up * _raised;
  const float comesFrom = foot.x < _road->middleLine ? SearchAhead : -SearchAhead;
  float roof = 0;
  for (const float z : {comesFrom, 0.f}) {
    const auto car = _physics->Raycast(foot + engine::Vector3(0, SearchHeight, z), -engine::Up,
                                       SearchHeight, Cars);
    if (car) roof = std::max(roof, car->point.y - foot.y);
  }
  return roof;
}

void BoosterBonus::Rise() {
  constexpr float StartSpeed = 1.5f;   // speed at which the booster starts to rise or sink, m/s
  constexpr float TopSpeed = 12;       // highest speed of rising or sinking, m/s
  constexpr float SpeedUpRate = 7.5f;  // how quickly the booster reaches its highest speed, 1/s
  constexpr double SinkDelay = 0.45;   // after a car has passed, the booster stays up this long, s
  const float before = _raised, roof = RoofBelow();
  if (roof > 0) _sinksAt = engine::Time::Now() + SinkDelay;
  _roof = engine::Time::Now() < _sinksAt ? std::max(_roof, roof) : 0;
  const bool isThere = std::abs(_roof - before) < 0.05f;
  _speed =
      isThere ? StartSpeed : engine::Lerp(_speed, TopSpeed, engine::Time::Delta() * SpeedUpRate);
  _raised = engine::MoveTowards(before, _roof, _speed * engine::Time::Delta());
  transform.SetPosition(transform.Position() + engine::Up * (_raised - before));
}

void BoosterBonus::OnUpdate() {
  Rise();
  constexpr float Height = 1.3f;   // height of the icon above the booster's foot, m
  constexpr float Swing = 0.15f;   // how far the icon swings up and down, m
  constexpr float SwingSpeed = 3;  // rad/s
  icon->transform.SetLocalPosition(
      {0, Height + Swing * std::sin(static_cast<float>(engine::Time::Now()) * SwingSpeed), 0});
}

void BoosterBonus::OnTriggerEnter(engine::Collider& other) {
  const auto body = other.Body();
  if (_type == BoosterType::Nothing || !body || engine::Ref(body->object) != _race->player) return;
  Grant();
  _type = BoosterType::Nothing;
  _sounds->GetCoin();
  _vibration->TransientHaptic(1);
  get->Play(*_race->player);
  object.Destroy();
}

void BoosterBonus::Grant() {
  if (_type == BoosterType::Hp)
    _race->player->Get<game::Health>()->Heal(0.5f);
  else if (_type == BoosterType::AddTime)
    _clock->AddTime(_parameters->EndlessTimeBoosterSeconds);
  else
    _boosters->Activate(_type);
}

}  // namespace classic
