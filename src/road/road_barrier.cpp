#include "road/road_barrier.h"

#include "engine/async/wait.h"
#include "race/race.h"
#include "road/lanes.h"
#include "road/layers.h"

namespace game {

using engine::Color;
using engine::PaintSlot;
using engine::random;
using engine::Vector3;

void RoadBarrier::Constructor(RoadHazards& hazards, Race& race) {
  RoadHazard::Constructor(hazards);
  _race = &race;
}

void RoadBarrier::Startup(const BarrierPlan& plan) {
  _plan = plan;
  _side = plan.Side == RoadSide::Right ? 1.f : -1.f;
  const auto lanes = static_cast<size_t>(plan.Lanes);
  for (size_t i = 0; i < lines.size(); ++i) lines[i]->SetActive(i + 1 == lanes);
  _arm = lines.at(lanes - 1);
  for (size_t i = 0; i < beams.size(); ++i) beams[i]->SetActive(i < lanes);
  // The barrier's model is made for the left side of the road, so the right side mirrors it.
  if (_side > 0) transform.SetLocalScale({-1, 1, 1});
  _isOpened = plan.StartsOpen;
  SetAngle(_isOpened ? settings.openAngle : 0);
  ShowSignal(_isOpened);
  _work = Work();
}

float RoadBarrier::DistanceFromPlayer() const {
  return transform.Position().z - _race->player->transform.Position().z;
}

engine::Routine RoadBarrier::Work() {
  constexpr float StopDistance = 50;  // the barrier stops once it is this far behind the player, m
  co_await engine::Until([this] {
    return _race->player && std::abs(DistanceFromPlayer()) < _plan.DistanceToActivate;
  });
  while (_race->player && DistanceFromPlayer() > -StopDistance) {
    _isShutting = _isOpened;
    co_await Flash();
    co_await Swing(!_isOpened);
    co_await engine::Seconds(_isOpened ? _plan.OpenFor : _plan.ShutFor);
  }
}

engine::Routine RoadBarrier::Flash() {
  for (int i = 0; i < _plan.FlashingTimes; ++i) {
    ShowSignal(_isOpened, false);
    co_await engine::Seconds(settings.flashTime);
    ShowSignal(_isOpened);
    co_await engine::Seconds(settings.flashTime);
  }
}

engine::Routine RoadBarrier::Swing(bool opens) {
  const float start = _angle, target = opens ? settings.openAngle : 0;
  const float speed = settings.degreesPerSecond * _plan.MoveSpeed;
  while (_angle != target) {
    co_await engine::NextFrame();
    SetAngle(engine::MoveTowards(_angle, target, speed * engine::Time::Delta()));
    if (std::abs(_angle - start) > settings.turnsLampAfter) ShowSignal(opens);
  }
  _isOpened = opens;
  _isShutting = false;
}

void RoadBarrier::SetAngle(float angle) {
  _angle = angle;
  _arm->transform.SetLocalEuler({0, 0, -_side * angle});
}

void RoadBarrier::ShowSignal(bool isOpen, bool isLit) {
  constexpr Color Green = Color::Hex(0x18D890), Red = Color::Hex(0xFF1808);
  const float strength = isLit ? 0.45f : 0;  // brighter lamps would look yellow and white
  signal->Set(PaintSlot::LeftIndicator, isOpen ? Green : Red, strength);
  armLamps->Set(PaintSlot::RightIndicator, Red, isOpen ? 0 : strength);
  for (const auto& sign : openSigns) sign->SetActive(isOpen && isLit);
  for (const auto& sign : shutSigns) sign->SetActive(!isOpen && isLit);
}

/// Returns the lanes that the barrier closes. They count as blocked from the first warning flash
/// on, so that drivers stop in time.
std::optional<RoadHazards::Blocked> RoadBarrier::WhereBlocked() const {
  constexpr float Height = 1.5f;         // height of the closed arm, m
  constexpr float BlockedLength = 0.5f;  // length of blocked road on each side of the arm, m
  const bool isUp = _angle > settings.passableFrom && !_isShutting;
  if (_isDead || isUp) return {};
  const Vector3 foot = transform.Position();
  const float end = foot.x - _side * LaneWidth * static_cast<float>(_plan.Lanes);
  return RoadHazards::Blocked{{{std::min(foot.x, end), foot.y, foot.z - BlockedLength},
                               {std::max(foot.x, end), foot.y + Height, foot.z + BlockedLength}}};
}

void RoadBarrier::Die() {
  _isDead = true;
  _work.Stop();
  ShowSignal(false, false);
}

// --- the arm

void RoadBarrierLine::OnTriggerEnter(engine::Collider& other) {
  if (barrier->IsBroken() || !other.Body() || other.Body()->object.layer != Layer::Vehicle) return;
  const Vector3 speed = other.Body()->velocity;
  other.Body()->velocity *= barrier->settings.speedKept;
  barrier->Die();
  Break(speed);
}

void RoadBarrierLine::Break(Vector3 speed) {
  // Speed of the broken arm's pieces, as a factor of the bike's speed. Above 1, so that the pieces
  // fly ahead.
  constexpr float PieceSpeedFactor = 1.05f;
  constexpr float Mass = 4;  // mass of each piece of the broken arm, kg
  trigger->SetEnabled(false);
  for (const auto& segment : segments) {
    segment->SetParent(&barrier->object);
    segment->layer = Layer::HitProps;
    auto& box = segment->Add<engine::BoxCollider>();
    box.center = {0.5f, 0, 0};
    box.size = {1, 0.26f, 0.07f};
    auto& body = segment->Add<engine::RigidBody>();
    body.mass = Mass;
    body.velocity = speed * PieceSpeedFactor * random::Range(0.8f, 1.f) +
                    Vector3(random::Range(-5.f, 5.f), random::Range(3.f, 8.f), 0);
    body.angularVelocity = {random::Range(-9.f, 9.f), random::Range(-9.f, 9.f),
                            random::Range(-9.f, 9.f)};
  }
}

}  // namespace game
