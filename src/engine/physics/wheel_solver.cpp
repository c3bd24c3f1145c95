#include "engine/physics/wheel_solver.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float StepTime = PhysicsWorld::StepTime;
// Steepest surface on which wheels can stand, in degrees relative to the bike. On steeper ones,
// such as a car's bumper, the bike would be thrown back.
constexpr float SteepestGround = 60;
// The normal of the ground must have at least this y. Otherwise a leaning bike could ride up walls.
constexpr float LeastRise = 0.35f;
// The forces on the wheels of a body depend on each other, so they are corrected this many times.
constexpr int Rounds = 8;
// Below this speed, in m/s, a tyre does not slip.
constexpr float HoldingSpeed = 1;

}  // namespace

float WheelFrictionCurve::At(float slip) const {
  slip = std::abs(slip);
  const float value = slip < extremumSlip ? extremumValue * slip / extremumSlip
                                          : Lerp(extremumValue, asymptoteValue,
                                                 InverseLerp(extremumSlip, asymptoteSlip, slip));
  return value * stiffness;
}

void PhysicsWheel::AttachTo(PhysicsBody& body) {
  Detach();
  _body = &body;
  body.GetParts().wheels.push_back(this);
}

void PhysicsWheel::Detach() {
  if (_body) std::erase(_body->GetParts().wheels, this);
  _body = nullptr;
  _isGrounded = false;
}

bool PhysicsWheel::GetGroundHit(WheelHit& hit) const {
  if (_isGrounded) hit = _hit;
  return _isGrounded;
}

void WheelSolver::Solve(const PhysicsWorld::Parts& world, PhysicsBody::Parts& body,
                        Vector3& velocity, Vector3& spin) {
  WheelSolver solver(body, velocity, spin);
  solver._grounds.reserve(body.wheels.size());
  for (PhysicsWheel* wheel : body.wheels) solver.Touch(world, *wheel);
  for (int round = 0; round < Rounds; ++round) {
    for (Ground& ground : solver._grounds) {
      solver.Hold(ground.stop, ground.velocity, -ground.closingLimit);
      solver.Hold(ground.side, ground.velocity, 0);
      solver.Hold(ground.roll, ground.velocity, 0);
    }
  }
}

void WheelSolver::Touch(const PhysicsWorld::Parts& world, PhysicsWheel& wheel) {
  wheel._isGrounded = false;
  wheel._compression = 0;
  if (!wheel.enabled || wheel.radius <= 0) return;

  // The ray starts at the top of the tyre. So it also finds the ground if the wheel has sunk into
  // it. The ray ends at the lowest point that the wheel can reach in this step.
  const Vector3 up = _body.pose.rotation * Up;
  const Vector3 hub = _body.pose.PointToWorld(wheel.position);
  const float fall = std::max(0.f, -glm::dot(_velocity, up)) * StepTime;
  const float reach = 2 * wheel.radius + wheel.suspensionDistance;
  const SurfaceFilter isGround{up, std::cos(SteepestGround * DegreesToRadians), LeastRise};
  const auto hit = WheelRay(world, _body.body, hub + up * wheel.radius, -up, reach + fall,
                            wheel.layer, isGround);
  if (!hit) return;

  Ground ground{.wheel = &wheel};
  if (hit->body) ground.velocity = hit->body->VelocityAt(hit->point);
  // How far the spring is pressed in, m; below 0 in the air.
  const float pressed = reach - hit->distance;
  ground.closingLimit = std::max(0.f, wheel.suspensionDistance - pressed) / StepTime;
  ground.stop = MakePush(hit->normal, hit->point);
  ground.stop.most = INFINITY;
  if (pressed >= 0) {
    wheel._isGrounded = true;
    wheel._compression =
        wheel.suspensionDistance > 0 ? Clamp01(pressed / wheel.suspensionDistance) : 1;
    wheel._hit = {.collider = hit->collider, .point = hit->point, .normal = hit->normal};
    Spring(wheel, ground);
    Tyre(wheel, ground);
  }
  _grounds.push_back(ground);
}

void WheelSolver::Spring(PhysicsWheel& wheel, Ground& ground) {
  const Vector3 point = wheel._hit.point;
  // Speed at which the wheel approaches the ground. It is measured at a right angle to the ground,
  // not along the bike's up axis. Otherwise riding ahead with a low front would count as sinking.
  // Uses the velocity from before this step, because the new velocity already includes gravity.
  // Gravity would press the damper even while the bike stands.
  const float closing =
      -glm::dot(_body.body.VelocityAt(point) - ground.velocity, ground.stop.direction);
  const WheelSpring& spring = wheel.suspensionSpring;
  const float pressed = (wheel._compression - spring.targetPosition) * wheel.suspensionDistance;
  wheel._hit.force = std::max(0.f, spring.spring * pressed + spring.damper * closing);
  Apply(ground.stop, wheel._hit.force * StepTime);
}

void WheelSolver::Tyre(PhysicsWheel& wheel, Ground& ground) {
  const Vector3 normal = wheel._hit.normal;
  const Vector3 point = wheel._hit.point;
  const Vector3 heading = _body.pose.rotation * (AngleAxis(wheel.steerAngle, Up) * Forward);
  const Vector3 forward = Normalized(ProjectOnPlane(heading, normal));
  const Vector3 side = glm::cross(normal, forward);

  const Vector3 velocity = _body.body.VelocityAt(point) - ground.velocity;
  const float forwardSpeed = glm::dot(velocity, forward);
  const float sideSpeed = glm::dot(velocity, side);
  const float rolling = std::max(std::abs(forwardSpeed), HoldingSpeed);
  wheel._hit.sidewaysSlip = sideSpeed / rolling;
  const float load = wheel._hit.force * StepTime;  // impulse of the spring in this step, N·s

  // Pushes at the height of the centre of mass. A force at the height of the road would tip the
  // body over in every turn.
  const Vector3 center = _body.body.WorldCenterOfMass();
  ground.side = MakePush(side, point + normal * glm::dot(center - point, normal));
  const WheelFrictionCurve& sideways = wheel.sidewaysFriction;
  const float holding = Clamp01(1 - glm::length(velocity) / HoldingSpeed);
  ground.side.most = load * std::max(sideways.At(wheel._hit.sidewaysSlip),
                                     sideways.At(sideways.extremumSlip) * holding);
  ground.side.least = -ground.side.most;

  const WheelFrictionCurve& along = wheel.forwardFriction;
  const float grip = load * along.At(along.extremumSlip);
  ground.roll = MakePush(forward, point);
  const float drive = Clamp(wheel.motorTorque / wheel.radius * StepTime, -grip, grip);
  const float drag =
      wheel.wheelDampingRate * std::abs(forwardSpeed) / (wheel.radius * wheel.radius);
  const float brake = (wheel.brakeTorque / wheel.radius + drag) * StepTime;
  ground.roll.most = brake > grip ? load * along.At(along.asymptoteSlip) : brake;
  ground.roll.least = -ground.roll.most;
  Apply(ground.roll, drive);
}

WheelSolver::Push WheelSolver::MakePush(Vector3 direction, Vector3 point) const {
  Push push{.direction = direction, .arm = point - _body.body.WorldCenterOfMass()};
  push.turn = _body.InverseInertiaTimes(glm::cross(push.arm, direction));
  push.weight = 1 / (1 / _body.body.mass + glm::dot(glm::cross(push.turn, push.arm), direction));
  return push;
}

float WheelSolver::SpeedAlong(const Push& push, Vector3 groundVelocity) const {
  return glm::dot(_velocity + glm::cross(_spin, push.arm) - groundVelocity, push.direction);
}

void WheelSolver::Apply(const Push& push, float impulse) {
  _velocity += push.direction * (impulse / _body.body.mass);
  _spin += push.turn * impulse;
}

void WheelSolver::Hold(Push& push, Vector3 groundVelocity, float wantedSpeed) {
  if (push.most <= 0) return;
  const float missing = (wantedSpeed - SpeedAlong(push, groundVelocity)) * push.weight;
  const float done = Clamp(push.done + missing, push.least, push.most);
  Apply(push, done - push.done);
  push.done = done;
}

}  // namespace engine
