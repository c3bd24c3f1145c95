#include "road/pickable_item.h"

#include "engine/render/particle_system.h"
#include "sound/sound_effect_service.h"

namespace game {

using engine::Time;

void PickableItemGet::Play(engine::SceneObject& collectorCar) {
  using engine::random::Range;
  if (randomizeFly) {
    offsetPoser = {Range(-1.f, 1.1f), Range(-0.2f, 0.4f), Range(-1.f, 1.1f)};
    flyTime = Range(0.25f, 0.65f);
  }
  object.SetParent(&collectorCar);
  object.SetActive(true);
  Fly();
  if (getEffect) getEffect->Play();
}

engine::Routine PickableItemGet::Fly() {
  constexpr engine::Vector3 Start{0, 0.5f, 1};  // m from the bike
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
  constexpr float Sway = 50;  // degrees; seen from the side a coin would be a plank in the air
  // All turn alike, so that a line of them glitters.
  const float turn = turnSpeed * static_cast<float>(std::fmod(Time::Now(), 360 / turnSpeed));
  const float angle = IsCurrency() ? Sway * std::sin(turn * engine::DegreesToRadians) : turn;
  model->transform.SetLocalEuler({0, angle, 0});
}

}  // namespace game
