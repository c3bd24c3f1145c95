#include "classic/bikes/car_damage.h"

#include <algorithm>

#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/rolling_parts.h"
#include "bike/touch_observers.h"
#include "bike/upgrades.h"
#include "classic/run/run.h"
#include "effects/wheel_visual.h"
#include "engine/render/particle_system.h"

namespace classic {

namespace {

/// Speeds of hits, m/s. A hit above the first speed adds one stage of damage, a hit above the
/// second speed adds two stages, and so on.
constexpr float EngineKnocks[]{10, 25, 50, 75}, WheelKnocks[]{5, 20, 49, 100};

}  // namespace

bool Wear::WearDown(BikePart part, int Sides::*side, float speed) {
  const bool isEngine = part == BikePart::Engine;
  const auto& knocks = isEngine ? EngineKnocks : WheelKnocks;
  const auto worn = std::ranges::count_if(knocks, [&](float it) { return speed > it; });
  int& stage = _sides[static_cast<size_t>(part)].*side;
  stage = std::min(stage + static_cast<int>(worn), isEngine ? Wrecked : MostOfASide);
  return worn > 0;
}

std::vector<BikePart> Wear::Knock(engine::Vector3 from, float speed) {
  // A hit damages the engine if its direction points at least `LeastForward` ahead and at most
  // `MostAside` to the side. The direction `way` has a length of 1.
  constexpr float LeastForward = 0.4f, MostAside = 0.5f;
  // A hit damages the nearer wheel if its direction points at least this far to the side.
  constexpr float LeastAside = 0.05f;
  const engine::Vector3 way = engine::Normalized({from.x, 0, from.z});
  std::vector<BikePart> worn;
  if (way.z > LeastForward && std::abs(way.x) < MostAside &&
      WearDown(BikePart::Engine, &Sides::left, speed))
    worn.push_back(BikePart::Engine);
  const BikePart wheel = way.z > 0 ? BikePart::FrontWheel : BikePart::RearWheel;
  if (std::abs(way.x) > LeastAside &&
      WearDown(wheel, way.x < 0 ? &Sides::left : &Sides::right, speed))
    worn.push_back(wheel);
  return worn;
}

std::vector<BikePart> Wear::Mend() {
  std::vector<BikePart> mended;
  for (size_t part = 0; part < _sides.size(); ++part) {
    auto& [left, right] = _sides[part];
    if (left + right > 0) mended.push_back(static_cast<BikePart>(part));
    left = std::max(0, left - 1);
    right = std::max(0, right - 1);
  }
  return mended;
}

int Wear::StageOf(BikePart part) const {
  const auto [left, right] = _sides[static_cast<size_t>(part)];
  return std::min(left, right) == MostOfASide ? Wrecked : std::max(left, right);
}

bool Wear::IsWrecked() const {
  using enum BikePart;
  return std::ranges::any_of(std::array{FrontWheel, Engine, RearWheel},
                             [this](BikePart part) { return StageOf(part) == Wrecked; });
}

void CarDamage::Constructor(Run& run, game::Race& race) {
  _run = &run;
  _race = &race;
}

void CarDamage::Begin() {
  auto& bike = *_race->player;
  bike.Get<game::CollisionObserver>()->ColliderEnter.Add(this, &CarDamage::Touch);
  const auto health = bike.Get<game::Health>();
  health->Damaged.Add(this, &CarDamage::Hurt);
  health->Healed.Add(this, &CarDamage::Mend);
  _race->Revived.Add(this, &CarDamage::Revived);
  _smoke = bike.Child("Smoke", drawSmoke).Get<engine::ParticleSystem>();
}

/// Remembers the speed and direction of a hit, because `Hurt` needs both if the hit does damage.
/// Takes the direction to the middle of the other object: a fast bike is already past the point of
/// contact.
void CarDamage::Touch(const engine::Collision& collision) {
  _speed = 0;  // forgets a hit that did no damage, because a booster absorbed it
  // Hits by the police do not damage parts. There are so many hits that the chase would end
  // too soon.
  if (collision.contacts.empty() || std::ranges::count(_run->police, engine::Ref(collision.object)))
    return;
  _from = _race->player->transform.PointToLocal(collision.object.transform.Position());
  _speed = std::abs(glm::dot(collision.contacts.front().normal, collision.relativeVelocity));
}

void CarDamage::Hurt(float) {
  const auto upgrades = _race->player->Get<game::Upgrades>();
  const auto worn = _wear.Knock(_from, upgrades->Soften(std::exchange(_speed, 0.f)));
  for (const BikePart part : worn) DamageRecived(part, _wear.StageOf(part));
  if (!worn.empty()) Ride();
}

/// Mends each damaged part by one stage whenever the bike gets some health back.
void CarDamage::Mend(float) {
  const std::vector<BikePart> mended = _wear.Mend();
  for (const BikePart part : mended) DamageRecived(part, _wear.StageOf(part));
  if (!mended.empty()) Ride();
}

void CarDamage::Ride() {
  constexpr int FirstBentStage = 2, FirstSlipStage = 3, FirstWeakStage = 3;
  // For each stage of damage, a bike with a bent wheel weaves this much farther to each side, m.
  constexpr float WeavePerStage = 0.08f;
  constexpr float Frequency = 11;            // how fast the bike weaves, rad/s
  constexpr float GripLossPerStage = 0.15f;  // share of grip lost for each damage stage of a wheel
  // Share of power lost for each damage stage of the engine.
  constexpr float PowerLossPerStage = 0.1f;
  auto& bike = *_race->player;
  const auto control = bike.Get<game::CarControl>();
  const int engine = _wear.StageOf(BikePart::Engine);
  control->health =
      1 - PowerLossPerStage * static_cast<float>(std::max(0, engine + 1 - FirstWeakStage));
  if (engine >= SmokesFrom)
    _smoke->Play();
  else
    _smoke->Stop();
  const int bent =
      std::max(_wear.StageOf(BikePart::FrontWheel), _wear.StageOf(BikePart::RearWheel));
  const float amplitude = bent < FirstBentStage ? 0 : WeavePerStage * static_cast<float>(bent);
  bike.Get<game::CarSteer>()->Weave(*this, amplitude, Frequency);
  control->upgrades->boosts.worn =
      1 - GripLossPerStage * static_cast<float>(std::max(0, bent + 1 - FirstSlipStage));
  BendWheel(BikePart::FrontWheel);
  BendWheel(BikePart::RearWheel);
}

/// Weakens the springs of a damaged wheel and makes it grind. Hides a lost wheel.
void CarDamage::BendWheel(BikePart part) {
  // How stiff the wheel's springs are at each stage of damage. 1 is undamaged.
  constexpr float StiffnessByStage[]{1, 1, 0.8f, 0.55f, 0.55f, 0.55f};
  constexpr int FirstGrindingStage = 3;
  const int stage = _wear.StageOf(part);
  const bool isFront = part == BikePart::FrontWheel;
  auto& bike = *_race->player;
  const auto control = bike.Get<game::CarControl>();
  for (size_t i = isFront ? 2 : 0, end = i + 2; i < end; ++i) {
    float& spring = control->wheels[i]->suspensionSpring.spring;
    if (_springs[i] == 0) _springs[i] = spring;
    spring = _springs[i] * StiffnessByStage[stage];
  }
  if (const auto seen = bike.Get<game::RollingParts>())
    (isFront ? seen->frontWheel : seen->rearWheel)->SetActive(stage < Wear::Wrecked);
  for (const auto& wheel : bike.GetAllInChildren<game::WheelVisual>()) {
    if (wheel->isRear == isFront) continue;
    auto& grinding = _grinding[static_cast<size_t>(part)];
    grinding.Stop();
    wheel->grinds = false;
    if (stage >= FirstGrindingStage) grinding = Grind(wheel, static_cast<float>(stage));
  }
}

/// Makes a damaged wheel grind from time to time. A more damaged wheel grinds longer.
engine::Routine CarDamage::Grind(engine::Ref<game::WheelVisual> wheel, float stage) {
  while (wheel) {
    wheel->grinds = true;
    co_await engine::Seconds(engine::looks::Range(0.1f, 0.27f) * stage);
    if (!wheel) co_return;
    wheel->grinds = false;
    co_await engine::Seconds(engine::looks::Range(0.4f, 1.5f) / stage);
  }
}

void CarDamage::Revived(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player) Repair();
}

void CarDamage::Repair() {
  _wear.Repair();
  _race->player->Get<game::Health>()->Heal(1);
  // Lets the repaired bike ride on. A wrecked bike brakes, and the run ends when it stands still.
  _run->PreGameOverCancel(GameResult::CarTrashed);
  Ride();
  Repaired();
}

/// Ends the run if the bike is wrecked. Does nothing while the player lies on the road: after a
/// fall, the number of falls decides whether the run goes on.
void CarDamage::OnUpdate() {
  if (_run->IsOver() || !_race->player) return;
  const auto& bike = *_race->player;
  if (bike.Get<game::MotoDeath>()->IsDied()) return;
  if (_wear.IsWrecked() || bike.Get<game::Health>()->Value() <= 0)
    _run->PreGameOver(GameResult::CarTrashed);
  else
    _run->PreGameOverCancel(GameResult::CarTrashed);
}

}  // namespace classic
