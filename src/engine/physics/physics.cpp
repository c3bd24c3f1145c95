/*
 * Carries data between the scene and the plain physics world. BeforePhysics takes in transforms
 * that were written since the last update, and PhysicsStep passes on changed components, steps,
 * shows the new poses and then tells the listeners about touches. AfterPhysics shows poses blended
 * between two steps for drawing. Queries take in pending writes first and turn plain results into
 * references to components.
 */
#include "engine/physics/physics.h"

#include "engine/log.h"

namespace engine {

namespace {

// The collider or rigidbody of the result stays empty if Of finds no component for it.
Hit MakeHit(const RayHit& hit) {
  Hit result{.point = hit.point, .normal = hit.normal, .distance = hit.distance};
  if (Collider* collider = Collider::Of(hit.collider)) result.collider = *collider;
  if (RigidBody* body = RigidBody::Of(hit.body)) result.rigidbody = *body;
  return result;
}

std::optional<Hit> MakeHit(const std::optional<RayHit>& hit) {
  if (!hit) return std::nullopt;
  return MakeHit(*hit);
}

// Skips colliders without a component, so the result can be shorter than the input.
std::vector<Ref<Collider>> References(const std::vector<PhysicsCollider*>& found) {
  std::vector<Ref<Collider>> result;
  for (PhysicsCollider* collider : found) {
    if (Collider* component = Collider::Of(collider)) result.push_back(*component);
  }
  return result;
}

bool CanHear(const SceneObject& object) {
  return object.IsActive() && !object.IsDying();
}

// Calls all listeners. If a listener throws, logs the error and continues with the next one.
template <class Call>
void TellListeners(SceneObject& object, Call call) {
  if (!CanHear(object)) return;
  for (const Ref<TouchListener>& listener : object.GetAll<TouchListener>()) {
    // Asked again before each listener, because the one before may have switched off or destroyed
    // the object.
    if (!CanHear(object)) return;
    try {
      // A Gone thrown in here is dropped without a log entry, and the loop goes on.
      call(*listener);
    } catch (const Gone&) {
    } catch (const std::exception& error) {
      log::Error("A touch told to '{}': {}", object.Path(), error.what());
    }
  }
}

}  // namespace

Physics::Physics(World& world) : _world(&world) {
  world.AddSystem(*this);
}

Physics::~Physics() {
  Dispose();
  // The components still listed here outlive this system, so their pointers back to it are
  // cleared.
  for (RigidBody* body : _bodies) body->_physics = nullptr;
  for (Collider* collider : _colliders) collider->_physics = nullptr;
  for (WheelCollider* wheel : _wheels) wheel->_physics = nullptr;
}

void Physics::Dispose() {
  if (_world) _world->RemoveSystem(*this);
  // The destructor calls Dispose too. The null pointer keeps a second call from removing the
  // system twice, and makes FindBodies return early.
  _world = nullptr;
}

// --- running in each frame

void Physics::BeforePhysics() {
  _isPictureMade = false;
  // Comes before the poses are shown below, because showing them would replace what the game wrote
  // to the transforms.
  TakeWrites();
  // AfterPhysics left the objects at blended poses. This returns them to the simulated ones before
  // the steps begin.
  for (RigidBody* body : _bodies) {
    if (!body->GoesAlong()) body->Show(body->GetPose());
  }
  _isStepping = true;
}

void Physics::PhysicsStep() {
  TakeChanges();
  _physics.Step();
  // Runs before the listeners are told, so that they find the objects where this step has put
  // them.
  for (RigidBody* body : _bodies) {
    if (!body->GoesAlong()) body->Show(body->GetPose());
  }
  TellCollisions();
  TellTriggers();
}

void Physics::AfterPhysics(float fraction) {
  _isPictureMade = false;
  // _isStepping is still true here, so the bodies take writes made during the steps as such. It is
  // cleared only afterwards.
  TakeWrites();
  _isStepping = false;
  for (RigidBody* body : _bodies) {
    if (!body->GoesAlong()) body->Show(body->DrawnPose(fraction));
  }
}

void Physics::TakeWrites() {
  if (_isPictureMade) return;
  FindBodies();
  // The counter covers all transforms, so a single comparison skips the loop when nothing has
  // moved.
  if (_moves == Transform::Moves()) return;
  for (RigidBody* body : _bodies) body->TakeWrites(_isStepping);
  // Read again after the loop, so that moves counted during the loop do not cause another pass.
  _moves = Transform::Moves();
}

void Physics::FindBodies() {
  if (!_world || _world->ParentChanges() == _parentChanges) return;
  _parentChanges = _world->ParentChanges();
  for (RigidBody* body : _bodies) body->FindBodyAbove();
  for (Collider* collider : _colliders) collider->FindBody();
  for (WheelCollider* wheel : _wheels) wheel->FindBody();
}

void Physics::TakeChanges() {
  TakeWrites();
  for (WheelCollider* wheel : _wheels) wheel->TakeChanges();
  for (size_t i = 0; i < _colliders.size(); ++i) {
    try {
      _colliders[i]->TakeChanges();
    } catch (const std::exception& error) {
      log::Error("The collider on '{}': {}", _colliders[i]->object.Path(), error.what());
      // Switching off the failing collider confines the error to it, and the loop goes on to the
      // others.
      _colliders[i]->SetEnabled(false);
    }
  }
}

void Physics::TellCollisions() {
  const std::vector<Contact> contacts =
      _physics.Contacts();  // a copy, because listeners may destroy objects
  for (const Contact& contact : contacts) {
    Collider* own = Collider::Of(contact.collider);
    Collider* other = Collider::Of(contact.other);
    // Only the other object is checked here, because TellListeners checks the one that listens.
    if (!own || !other || !CanHear(other->object)) continue;
    RigidBody* body = RigidBody::Of(contact.body);
    RigidBody* otherBody = RigidBody::Of(contact.otherBody);
    const Collision collision{.object = otherBody ? otherBody->object : other->object,
                              .collider = *other,
                              .rigidbody = otherBody ? Ref(*otherBody) : Ref<RigidBody>(),
                              .impulse = contact.impulse,
                              .relativeVelocity = contact.relativeVelocity,
                              .contacts = contact.Points()};
    // Listeners on the body's object hear the collision. The collider's own object hears it only
    // if there is no body. So a touch on a child collider of a car is told to the car.
    TellListeners(body ? body->object : own->object, [&](TouchListener& listener) {
      switch (contact.phase) {
        case TouchPhase::Begin:
          return listener.OnCollisionEnter(collision);
        case TouchPhase::Stay:
          return listener.OnCollisionStay(collision);
        case TouchPhase::End:
          return listener.OnCollisionExit(collision);
      }
    });
  }
}

void Physics::TellTriggers() {
  const std::vector<TriggerTouch> touches = _physics.TriggerTouches();
  for (const TriggerTouch& touch : touches) {
    if (touch.phase == TouchPhase::Stay) continue;  // listeners do not hear that a touch goes on
    Collider* own = Collider::Of(touch.collider);
    Collider* other = Collider::Of(touch.other);
    if (!own || !other || !CanHear(other->object)) continue;
    const auto tell = [&](TouchListener& listener) {
      if (touch.phase == TouchPhase::Begin)
        listener.OnTriggerEnter(*other);
      else
        listener.OnTriggerExit(*other);
    };
    TellListeners(own->object, tell);
    const Ref<RigidBody> body = own->Body();
    // Unlike a collision, a trigger touch is told to the collider's object and also to its body's
    // object. The comparison keeps listeners from hearing it twice when both are the same object.
    if (body && &body->object != &own->object) TellListeners(body->object, tell);
  }
}

// --- queries

std::optional<Hit> Physics::Raycast(Vector3 from, Vector3 direction, float length, LayerMask mask,
                                    Triggers triggers) {
  // Lets the ray meet objects where the game has just moved them. After Animate this does nothing
  // until the next frame begins. The other queries start in the same way.
  TakeWrites();
  return MakeHit(_physics.Raycast(from, direction, length, mask, triggers));
}

std::vector<Hit> Physics::RaycastAll(Vector3 from, Vector3 direction, float length, LayerMask mask,
                                     Triggers triggers) {
  TakeWrites();
  std::vector<Hit> hits;
  for (const RayHit& hit : _physics.RaycastAll(from, direction, length, mask, triggers)) {
    hits.push_back(MakeHit(hit));
  }
  return hits;
}

std::optional<Hit> Physics::Sweep(const ColliderShape& shape, const Pose& from, Vector3 way,
                                  LayerMask mask, Triggers triggers) {
  TakeWrites();
  return MakeHit(_physics.Sweep(shape, from, way, mask, triggers));
}

std::vector<Ref<Collider>> Physics::OverlapBox(Vector3 center, Vector3 size, Quaternion rotation,
                                               LayerMask mask, Triggers triggers) {
  TakeWrites();
  return References(_physics.OverlapBox(center, size, rotation, mask, triggers));
}

std::vector<Ref<Collider>> Physics::OverlapSphere(Vector3 center, float radius, LayerMask mask,
                                                  Triggers triggers) {
  TakeWrites();
  return References(_physics.OverlapSphere(center, radius, mask, triggers));
}

}  // namespace engine
