#include "classic/bikes/car_damage.h"

#include <algorithm>

#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/touch_observers.h"
#include "classic/bikes/part_upgrades.h"
#include "classic/run/run.h"
#include "engine/render/particle_system.h"

namespace classic {

namespace {

/// m/s; each that is exceeded is a stage. Harder ones throw the rider off.
constexpr float EngineKnocks[]{15, 25, 50, 75}, WheelKnocks[]{5, 20, 49, 100};

}  // namespace

std::optional<BikePart> Wear::Knock(engine::Vector3 from, float speed) {
  constexpr float Ahead = 0.5f;  // how far aside a knock from ahead may come, as a share
  const engine::Vector3 way = engine::Normalized({from.x, 0, from.z});
  const BikePart part = way.z > 0 && std::abs(way.x) < Ahead ? BikePart::Engine
                        : way.z > 0                          ? BikePart::FrontWheel
                                                             : BikePart::RearWheel;
  const auto& knocks = part == BikePart::Engine ? EngineKnocks : WheelKnocks;
  const auto worn = std::ranges::count_if(knocks, [&](float it) { return speed > it * armor; });
  if (worn == 0) return std::nullopt;
  const bool isEngine = part == BikePart::Engine;
  Sides& sides = _sides[static_cast<size_t>(part)];
  int& stage = isEngine || way.x < 0 ? sides.left : sides.right;
  stage = std::min(stage + static_cast<int>(worn), isEngine ? Wrecked : MostOfASide);
  return part;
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
  if (const auto upgrades = object.Get<PartUpgrades>()) _wear.armor = upgrades->Armor();
  bike.Get<game::CollisionObserver>()->ColliderEnter.Add(this, &CarDamage::Touch);
  bike.Get<game::Health>()->Damaged.Add(this, &CarDamage::Hurt);
  _race->Revived.Add(this, &CarDamage::Revived);
  _smoke = bike.Child("Smoke", drawSmoke).Get<engine::ParticleSystem>();
}

/// Whether it has hurt the bike is told right after this.
void CarDamage::Touch(const engine::Collision& collision) {
  // Who pushes in a chase leaves no trace: it would be over before it is felt.
  if (collision.contacts.empty() || std::ranges::count(_run->police, engine::Ref(collision.object)))
    return;
  const auto& point = collision.contacts.front();
  _from = _race->player->transform.PointToLocal(point.position);
  _speed = std::abs(glm::dot(point.normal, collision.relativeVelocity));
}

void CarDamage::Hurt(float) {
  const auto part = _wear.Knock(_from, std::exchange(_speed, 0.f));
  if (!part) return;
  DamageRecived(*part, _wear.StageOf(*part));
  if (_wear.StageOf(BikePart::Engine) >= SmokesFrom) _smoke->Play();
  Wobble();
}

/// Whoever rides on a bent wheel has to hold it.
void CarDamage::Wobble() {
  constexpr int BentFrom = 2;
  constexpr float EachStage = 0.08f, Frequency = 11;  // m, rad/s
  const int bent =
      std::max(_wear.StageOf(BikePart::FrontWheel), _wear.StageOf(BikePart::RearWheel));
  const float amplitude = bent < BentFrom ? 0 : EachStage * static_cast<float>(bent);
  _race->player->Get<game::CarSteer>()->Weave(*this, amplitude, Frequency);
}

void CarDamage::Revived(engine::Ref<engine::SceneObject> bike) {
  if (bike == _race->player) Repair();
}

void CarDamage::Repair() {
  _race->player->Get<game::Health>()->Heal(1);
  _wear.Repair();
  _smoke->Stop();
  Wobble();
  Repaired();
}

/// While he lies on the road, his falls decide.
void CarDamage::OnUpdate() {
  if (_run->IsOver() || !_race->player) return;
  const auto& bike = *_race->player;
  const bool isOut = _wear.IsWrecked() || bike.Get<game::Health>()->Value() <= 0;
  if (!isOut || bike.Get<game::MotoDeath>()->IsDied()) return;
  constexpr float Standing = 1;  // m/s
  _run->PreGameOver();
  if (bike.Get<game::CarControl>()->speed < Standing) _run->End(GameResult::CarTrashed);
}

}  // namespace classic
