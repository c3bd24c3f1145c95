#include "camera/turning_sun.h"

#include "engine/render/graphics.h"

namespace game {

void TurningSun::OnStart() {
  engine::Container& services = *world.Services();
  if (!services.Has<engine::Graphics>()) return;
  _graphics = &services.Get<engine::Graphics>();
  follower->camera->BeforeCulling.Add(this, &TurningSun::Turn);
}

/// Called before each picture, after the camera has taken its final place.
void TurningSun::Turn() {
  engine::Camera& camera = *follower->camera;
  camera.air.reset();
  const ICameraViewCalculator* view = follower->CurrentView();
  const bool isMoving = follower->IsTransition();
  if (!view || (!view->Sun && !isMoving && size == 1)) return;
  engine::Atmosphere air = _graphics->air;
  const WantedSun wanted = view->Sun.value_or(WantedSun{.side = air.SunSide});
  const float radius = wanted.radius.value_or(air.SunRadius);
  // While the camera swings to another view, the sun stays in the picture, and moves and shrinks
  // slowly.
  constexpr float Speed = 30, Shrinks = 5;  // degrees/s
  const float time = isMoving ? engine::Time::Delta() : INFINITY;
  _side = engine::MoveTowards(_side, wanted.side, Speed * time);
  _radius = engine::MoveTowards(_radius, radius, Shrinks * time);
  const bool isTurned = view->Sun || isMoving;
  const engine::Vector3 ahead = camera.GetView().eye.rotation * engine::Forward;
  air.SunSide = _side + (isTurned ? Heading(ahead) : 0);
  air.SunHeight = wanted.height.value_or(air.SunHeight);
  // At size 0 the sun would give no light.
  constexpr float SmallestSize = 0.003f;
  air.SunRadius = _radius * std::max(size, SmallestSize);
  if (!air.HasMoon()) air.SunDisc *= wanted.disc;
  air.SunStrength *= wanted.light;
  air.RiderLightStrength *= wanted.onRider;
  camera.air = air;
}

}  // namespace game
