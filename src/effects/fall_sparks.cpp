#include "effects/fall_sparks.h"

#include "bike/moto_death.h"
#include "bike/rolling_parts.h"
#include "effects/screen.h"
#include "effects/skid_mark.h"

namespace game {

void FallSparks::OnStart() {
  if (HasScreen(world)) death->Died.Add(this, &FallSparks::Fall);
  SetEnabled(false);
}

void FallSparks::Fall() {
  if (!control->IsPlayer()) return;
  _left = lasts;
  SetEnabled(true);
  TakeOverLight();
  Aim();
  sparks->Play();
}

/// Puts the source of the sparks under the front wheel. Most sparks fly to the side, past the car
/// that was hit.
void FallSparks::Aim() {
  constexpr engine::Vector3 FrontWheel = RollingParts::FrontWheel;
  const engine::Transform& bike = control->transform;
  const float side = engine::Sign((bike.Rotation() * engine::Forward).x);
  sparks->transform.SetPose({bike.PointToWorld(FrontWheel) - engine::Up * FrontWheel.y,
                             engine::LookRotation({side, rises, -back})});
}

/// Lets the sparks light the bike. Also hides its shadow and its skid mark: seen by the low camera
/// after a crash, they look like dark rings and sticks.
void FallSparks::TakeOverLight() {
  GiveLightBack();
  world.Services()->Get<engine::Graphics>().sparks = sparks->object;
  for (const auto& part : control->object.GetAllInChildren<engine::MeshRenderer>())
    if (part->shade != engine::Shade::None)
      _shades.emplace_back(part, std::exchange(part->shade, engine::Shade::None));
  if (mark) mark->SetEnabled(false);
}

void FallSparks::GiveLightBack() {
  world.Services()->Get<engine::Graphics>().sparks = nullptr;
  for (const auto& [part, shade] : _shades)
    if (part) part->shade = shade;
  _shades.clear();
  if (mark) mark->SetEnabled(true);
}

void FallSparks::OnUpdate() {
  _left -= engine::Time::Delta();
  if (_left <= 0 || !death->IsDied()) {
    GiveLightBack();
    sparks->Stop();
    return SetEnabled(false);
  }
  Aim();
}

}  // namespace game
