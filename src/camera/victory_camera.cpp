#include "camera/victory_camera.h"

#include "camera/free_part.h"
#include "engine/physics/rigid_body.h"

namespace game {

using engine::DegreesToRadians, engine::RadiansToDegrees;
using engine::Vector3;

void VictoryCamera::Follow(engine::Ref<engine::SceneObject> bike) {
  _bike = bike ? bike->Get<engine::RigidBody>() : nullptr;
  if (!_bike) return;
  const float x = _bike->Position().x;
  _gate = _bike->Position().z;
  _side = x > word ? 1 : -1;
  const float eye = x + Aside(x, LeastPastFinish);
  if (eye > mostRight || eye < mostLeft) _side = -_side;
  // The sunlight is weaker, because the camera looks into it.
  Sun = {.side = -_side * sunBesideMiddle, .light = 0.6f, .onRider = 0.6f};
}

/// Returns how far to the right of the rider the camera must be, so that players see the word
/// "FINISH" beside the rider. Repeats the calculation, because each shift of the camera also shifts
/// the word on the screen.
float VictoryCamera::Aside(float x, float pastFinish) const {
  constexpr int Steps = 6;
  const float between = (_side > 0 ? toWord : toWordPastHisLeft) * DegreesToRadians;
  const float toGate = ahead + std::max(pastFinish, LeastPastFinish);
  float aside = 0;
  for (int i = 0; i < Steps; ++i)
    aside = ahead * std::tan(std::atan((x + aside - word) / toGate) + _side * between);
  return aside;
}

Vector3 VictoryCamera::PlaceOfSecond(float behind) const {
  if (!_bike) return {0, 0, -behind};
  const Vector3 bike = _bike->Position();
  const float aside = Aside(bike.x, bike.z - _gate);
  const float toSecondFromRoad = std::atan(aside / ahead) - _side * toSecond * DegreesToRadians;
  return {aside - std::tan(toSecondFromRoad) * (ahead + behind), 0, -behind};
}

void VictoryCamera::FixedCalculate() {
  if (!_bike) return;
  Speed = _bike->velocity;
  // Where the bike will be when this step is on the screen.
  const Vector3 bike = _bike->Position() + _bike->velocity * engine::Time::PhysicsStep;
  // The bike may still be changing lanes. The camera must not follow it through the rail.
  const float aside =
      engine::Clamp(bike.x + Aside(bike.x, bike.z - _gate), mostLeft, mostRight) - bike.x;
  Position = bike + Vector3(aside, above, ahead);
  const float toHim = 180 + std::atan(aside / ahead) * RadiansToDegrees;
  Rotation = engine::AngleAxis(toHim - _side * besideMiddle, engine::Up) *
             engine::AngleAxis(-raised, engine::Right) *
             engine::AngleAxis(-_side * roll, engine::Forward);
  FieldOfView = FitToWidth(fieldOfView, world);
}

}  // namespace game
