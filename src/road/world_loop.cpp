#include "road/world_loop.h"

#include "engine/physics/rigid_body.h"
#include "engine/render/camera.h"
#include "engine/render/particle_system.h"
#include "engine/render/trail_renderer.h"
#include "race/race.h"

namespace game {

using engine::SceneObject;
using engine::Vector3;

void WorldLoop::Initialize() {
  _race.Began.Add(this, [this] { StartOffsetValue = 0; });
}

void WorldLoop::Loop(float currentOffset) {
  const Vector3 shift{0, 0, -currentOffset};
  for (const auto& scene : _world.Scenes())
    for (SceneObject* root : scene->Roots()) MoveBack(*root, shift);
  StartOffsetValue += currentOffset;
  Moved(currentOffset);
}

void WorldLoop::MoveBack(SceneObject& object, Vector3 shift) {
  if (object.transform.Position().z == 0) {
    for (SceneObject* child : object.Children()) MoveBack(*child, shift);
    return;
  }
  object.transform.Translate(shift);
  for (const auto& body : object.GetAllInChildren<engine::RigidBody>()) body->Shift(shift);
  for (const auto& specks : object.GetAllInChildren<engine::ParticleSystem>()) specks->Shift(shift);
  for (const auto& trail : object.GetAllInChildren<engine::TrailRenderer>()) trail->Shift(shift);
  for (const auto& camera : object.GetAllInChildren<engine::Camera>()) camera->Shift(shift);
}

void EndlessLoop::Constructor(WorldLoop& loop, Race& race) {
  _loop = &loop;
  _race = &race;
  race.Began.Add(this, [this] { _isPlayerDown = false; });
  race.Crashed.Add(this, [this](auto bike) { _isPlayerDown |= bike == _race->player; });
  race.Revived.Add(this, [this](auto bike) { _isPlayerDown &= bike != _race->player; });
}

/// On a ring road, moves the world back by one lap when the player is far enough into the next lap.
/// Waits while a fallen player lies on the road, because the cameras of the crash remember that
/// place.
void EndlessLoop::OnPhysicsStep() {
  constexpr float IntoNextRound = 600;  // m that the player must have ridden in the next lap
  if (_isPlayerDown || !_race->player) return;
  if (_race->player->transform.Position().z >= road->Round() + IntoNextRound)
    _loop->Loop(road->Round());
}

}  // namespace game
