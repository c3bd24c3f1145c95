#include "camera/victory_camera.h"

#include "engine/physics/rigid_body.h"

namespace game {

void VictoryCamera::Follow(engine::Ref<engine::SceneObject> bike) {
  _bike = bike ? bike->Get<engine::RigidBody>() : nullptr;
  if (!_bike) return;
  const float lane = _bike->Position().x - word;
  const float right = asideByLane * lane + aside;
  const bool isOverRoad = _bike->Position().x + right < mostRight;
  _aside = lane > seenFromTheRight && isOverRoad ? right : right - 2 * aside;
  _isNew = true;
}

void VictoryCamera::FixedCalculate() {
  if (!_bike) return;
  IsCut = std::exchange(_isNew, false);
  // Where the bike will be when this step is drawn.
  const engine::Vector3 bike = _bike->Position() + _bike->velocity * engine::Time::PhysicsStep;
  Position = bike + engine::Vector3(_aside, above, ahead);
  Rotation = engine::LookRotation(bike + engine::Up * lookHeight - Position) *
             engine::AngleAxis(std::copysign(roll, _aside), engine::Forward);
  FieldOfView = fieldOfView;
}

}  // namespace game
