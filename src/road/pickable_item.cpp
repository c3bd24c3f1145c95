#include "road/pickable_item.h"

#include "engine/render/particle_system.h"
#include "race/race.h"
#include "sound/sound_effect_service.h"

namespace game {

using engine::Time;

void PickableItemGet::Play(engine::SceneObject& collectorCar) {
  using engine::looks;
  if (randomizeFly) {
    offsetPoser = {looks::Range(-1.f, 1.1f), looks::Range(-0.2f, 0.4f), looks::Range(-1.f, 1.1f)};
    flyTime = looks::Range(0.25f, 0.65f);
  }
  object.SetParent(&collectorCar);
  object.SetActive(true);
  Fly();
  if (getEffect) getEffect->Play();
}

engine::Routine PickableItemGet::Fly() {
  constexpr engine::Vector3 Start{0, 0.5f, 1};  // where a collected item flies off, m from the bike
  for (float time = 0; time < flyTime; time += Time::Delta()) {
    const float share = time / flyTime;
    const engine::Vector3 away{xFlyCurve.Evaluate(share), yFlyCurve.Evaluate(share),
                               zFlyCurve.Evaluate(share)};
    transform.SetLocalPose({Start + away * offsetPoser});
    transform.SetLocalScale(engine::One * scaleCurve.Evaluate(share));
    co_await engine::NextFrame();
  }
  object.Destroy();
}

bool PickableItem::IsCurrency() const {
  return type != PickableTypeId::Nitro && type != PickableTypeId::Shield;
}

bool PickableItem::Collect(engine::SceneObject& collectorCar) {
  if (_isCollected) return false;
  _isCollected = true;
  if (IsCurrency()) _sounds->GetCoin();
  PickableCollected(collectorCar);
  for (const auto& part : getParts) part->Play(collectorCar);
  object.Destroy();
  return true;
}

void PickableItem::OnUpdate() {
  // Items on the road stand still if they are farther behind or ahead of the player than this, m.
  constexpr float Behind = -50, Ahead = 500;
  const auto& player = _race->player;
  const float distance = player ? transform.Position().z - player->transform.Position().z : 0;
  if (distance > Behind && distance < Ahead) Show(distance);
}

void PickableItem::Show(float distance) {
  // Largest angle of a swinging coin, degrees. Coins don't turn all the way round, because a coin
  // seen from its edge looks like a plank.
  constexpr float SwingAngle = 50;
  // Far from the player, items lie low in the road. An item begins to rise when the player is
  // `LyingDistance` m away, and has risen when the player is `RisenDistance` m away.
  constexpr float RisenDistance = 30, LyingDistance = 80;
  constexpr float LyingDepth = 0.45f;  // how much lower far items lie than near ones, m
  constexpr float FadeSpeed = 6;       // with 6, an item appears or disappears within 1/6 s
  _shown = engine::MoveTowards(_shown, _isInTheWay ? 0.f : 1.f, FadeSpeed * Time::Delta());
  model->SetActive(_shown > 0);
  if (_shown == 0) return;
  // All items turn together, so that a line of them glitters.
  const float turn = turnSpeed * static_cast<float>(std::fmod(Time::Now(), 360 / turnSpeed));
  const float angle = IsCurrency() ? SwingAngle * std::sin(turn * engine::DegreesToRadians) : turn;
  const float sunk =
      LyingDepth * engine::Clamp01((distance - RisenDistance) / (LyingDistance - RisenDistance));
  model->transform.SetLocalPose({{0, -sunk, 0}, engine::FromEuler(0, angle, 0)});
  model->transform.SetLocalScale(engine::One * _shown);
}

}  // namespace game
