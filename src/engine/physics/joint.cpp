/*
 * Ties a scene component to its PhysicsJoint, which gets both bodies and the settings anew on each
 * Connect.
 */
#include "engine/physics/joint.h"

#include "engine/physics/rigid_body.h"
#include "engine/scene/scene_object.h"

namespace engine {

void Joint::OnEnabled() {
  // Until the first Connect this does nothing, since OnStart makes that connection.
  if (_hasStarted) Connect();
}

void Joint::Connect() {
  _hasStarted = true;
  const Ref<RigidBody> body = Get<RigidBody>();
  if (!body) throw std::runtime_error("a joint needs a RigidBody on its own object");
  _joint.Connect(*body, connectedBody.Get(), settings);
}

}  // namespace engine
