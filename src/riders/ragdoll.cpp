#include "riders/ragdoll.h"

#include "bike/car_control.h"
#include "engine/physics/spin.h"
#include "road/layers.h"

namespace game {

using namespace engine;

namespace {

constexpr size_t ChestIndex = 1;  // the chest is the second bone, after the hip
constexpr size_t HeadIndex = 2;
constexpr size_t TorsoBones = 3;  // the first three bones are the body: hip, chest and head
// If an elbow or knee is bent by less than this (sine of the angle), the axis around which it bends
// cannot be calculated.
constexpr float StraightLimb = 0.05f;

Pose Relative(const Pose& from, const Pose& to) {
  return {from.PointToLocal(to.position), glm::conjugate(from.rotation) * to.rotation};
}
Pose Along(const Pose& from, const Pose& way) {
  return {from.PointToWorld(way.position), from.rotation * way.rotation};
}

Vector3 Horizontal(Vector3 velocity) {
  return {velocity.x, 0, velocity.z};
}

}  // namespace

void Ragdoll::Constructor(Physics& physics) {
  _physics = &physics;
}

void Ragdoll::Init(Ref<CarControl> carControl) {
  _carControl = carControl;
}

Ref<RigidBody> Ragdoll::RootHip() const {
  return ragDollBones.empty() ? nullptr : ragDollBones.front().body;
}

// --- the throw

void Ragdoll::Enable() {
  if (_figure || ragDollBones.empty()) return;
  // Starts the fall at the bike's position in the physics. The bike that players see can be up to
  // two metres farther back.
  const Ref<RigidBody> bike = _carControl ? _carControl->body : nullptr;
  std::vector<Pose> places;
  for (const RagdollBone& bone : ragDollBones)
    places.push_back(bike ? Relative(bike->transform.WorldPose(), bone.body->transform.WorldPose())
                          : bone.body->transform.WorldPose());
  for (size_t i = 0; i < ragDollBones.size(); ++i) {
    const RagdollBone& bone = ragDollBones[i];
    bone.body->object.layer = Layer::FlyingRider;
    bone.collider->object.layer = Layer::FlyingRider;
    bone.body->SetEnabled(true);
    bone.collider->SetEnabled(true);
    bone.body->Teleport(bike ? Along(bike->GetPose(), places[i]) : places[i]);
    if (bike) bone.body->SetPreviousPose(Along(bike->PreviousPose(), places[i]));
    bone.body->velocity = bike ? bike->velocity * settings.shareOfBike : Zero;
    bone.body->angularVelocity = Zero;
    bone.body->isKinematic = false;
    JointedFigure::CalmInertia(*bone.body);
  }
  _figure.emplace(_physics->Plain(), *ragDollBones.front().body, LayerBit(Layer::Level));
  for (size_t i = 1; i < ragDollBones.size(); ++i) Join(i);
  _flyTime = _stillTime = 0;
  _touchedRoadAt = -1;
  _isFrozen = false;
}

void Ragdoll::Join(size_t index) {
  RagdollBone& bone = ragDollBones[index];
  RagdollBone& above = ragDollBones[bone.above];
  const Pose& pose = bone.body->GetPose();
  JointSettings joint = bone.settings;
  joint.anchor =
      Relative(bone.body->transform.WorldPose(), bone.joint->transform.WorldPose()).position;
  if (joint.kind == JointSettings::Kind::Hinge) {
    // The joint between two bones keeps its present axis. Its present angle counts as 0.
    const Vector3 upper = above.body->Rotation() * above.along, lower = pose.rotation * bone.along;
    const Vector3 axis = glm::cross(upper, lower);
    const float bend = Angle(upper, lower);
    if (Length(axis) > StraightLimb) joint.axis = glm::conjugate(pose.rotation) * Normalized(axis);
    joint.lowest = std::min(joint.lowest - bend, 0.f);
    joint.highest = std::max(joint.highest - bend, 0.f);
    bone.bendAxis = joint.axis;
    above.bendAxis = glm::conjugate(above.body->Rotation()) * pose.rotation * joint.axis;
  }
  _figure->Add(*bone.body, *above.body, joint);
}

void Ragdoll::Push(Vector3 direction, float power) {
  if (!_figure) return;
  direction = Normalized(direction);
  for (const Ref<RigidBody>& bone : pushedBones)
    bone->velocity += direction * (settings.pushPower * (power + settings.leastPower));
  // Gives all bones the same speed. A push on the hip alone would tear the joints apart.
  Vector3 common = _figure->Velocity();
  if (IsNearBike()) common.y = std::max(common.y, settings.leastUp);
  _figure->SetVelocity(common);
  // Throws the rider to the side to which the bike turns.
  if (_carControl) _side = Sign(_carControl->body->angularVelocity.y);
  ChooseFlight();
  StayNearBike();
  if (pushedBones.empty()) return;
  // Turns the rider head over heels and a little to the side, because a flat body is hard to see
  // from behind.
  const float side = -Sign((ragDollBones[ChestIndex].body->Rotation() * Up).x);
  const Vector3 roll = Right * random::Range(settings.leastRoll, settings.mostRoll) +
                       Forward * (side * settings.banks);
  const Pose hip = RootHip()->GetPose();
  for (const RagdollBone& bone : ragDollBones) {
    bone.body->velocity += glm::cross(roll, bone.body->WorldCenterOfMass() - hip.position);
    bone.body->angularVelocity = roll + random::InsideUnitSphere() * settings.limbSwing;
  }
}

void Ragdoll::ChooseFlight() {
  const float dives = random::Range(settings.leastDive, settings.mostDive) * DegreesToRadians;
  const Vector3 headTo{_side * std::cos(dives), -std::sin(dives), 0.2f};
  const float averted = random::Range(-settings.mostAverted, settings.mostAverted);
  _halfway = LookRotation({averted, 0.1f, 1}, headTo);
  const float way = random::Value() < 0.5f ? 1.f : -1.f;
  const Vector3 axis = Forward * way + random::InsideUnitSphere() * settings.axisAside;
  _tumble = Normalized(axis) * random::Range(settings.leastTumble, settings.mostTumble);
  const auto spreads = static_cast<int>(ragDollBones.back().spreads.size());
  _spreadIndex = static_cast<size_t>(random::Range(0, spreads));
}

// --- each physics step

void Ragdoll::OnPhysicsStep() {
  if (!_figure || _isFrozen) return;
  _flyTime += Time::Delta();
  StayNearBike();
  const Vector3 common = _figure->Velocity();
  const bool isInAir = _touchedRoadAt < 0;
  if (IsNearBike() && _flyTime < SeenTogether && isInAir) TurnTowardCamera();
  if (_flyTime < settings.spreadTime && isInAir) Spread();
  HoldTogether(common);
  Slow(common);
  MeetCars();
  ComeToRest();
}

bool Ragdoll::IsNearBike() const {
  return _carControl && _carControl->IsPlayer() && _flyTime < settings.nearBike;
}

void Ragdoll::StayNearBike() {
  if (!IsNearBike()) return;
  const Vector3 apart = _figure->Velocity() - _carControl->body->velocity;
  const Vector3 way = RootHip()->Position() - _carControl->body->Position();
  float up = apart.y, ahead = Clamp(apart.z, 0, settings.mostAhead);
  if (const float left = settings.staysUntil - _flyTime; left > 0) {
    up = (settings.overBike - way.y) / std::max(settings.risesFor - _flyTime, Time::PhysicsStep);
    ahead = -(settings.behindBike + way.z) / std::max(left, Time::PhysicsStep);
    if (left < Time::PhysicsStep) up = std::max(up, settings.leastUp);
  }
  const float lift = _flyTime > settings.risesFor ? LiftOffBike() : 0;
  constexpr float LeastRiseSpeed = 1;  // the rider rises at least this fast from the bike, m/s
  if (lift > 0) up = std::max(up, LeastRiseSpeed);
  // Moves the rider to the side as well, so that the rider does not land on the bike.
  const Vector3 wanted{_side * settings.aside, up, ahead};
  // Keeps the rider between these two positions relative to the bike, m. Otherwise the rider would
  // fly far ahead when a car stops the bike.
  constexpr Vector3 Least{-2.4f, -100, -1.2f}, Most{2.4f, 100, 0.5f};
  Vector3 along = glm::clamp(way, Least, Most) - way;
  along.y += lift;
  for (const RagdollBone& bone : ragDollBones) {
    bone.body->velocity += wanted - apart;
    if (along != Zero) bone.body->SetPosition(bone.body->Position() + along);
  }
}

/// Returns how far to lift the rider in this step, so that no hand, foot or head is inside the
/// bike, m.
float Ragdoll::LiftOffBike() const {
  constexpr float HighestLift = 0.4f;
  // How far the bike reaches from its middle: to each side, up, and to the front and rear, m.
  constexpr Vector3 Bike{0.6f, 1.6f, 1.2f};
  const Pose bike = _carControl->body->GetPose();
  float deepest = 0;
  for (const RagdollBone& bone : ragDollBones) {
    const Vector3 middle = bone.collider->WorldBounds().Center();
    const Vector3 end = bike.PointToLocal(middle + (middle - bone.body->Position()));
    if (std::abs(end.x) < Bike.x && std::abs(end.z) < Bike.z)
      deepest = std::max(deepest, Bike.y - end.y);
  }
  return std::min(deepest, HighestLift);
}

void Ragdoll::TurnTowardCamera() {
  // A thrown rider gets close to the wanted direction in this many seconds.
  constexpr float TurnTime = 0.06f;
  const RigidBody& chest = *ragDollBones[ChestIndex].body;
  const bool isLate = _flyTime > settings.tumblesUntil;
  const Quaternion wanted = isLate ? Steep(chest) : Tumbling();
  Vector3 spin = ClampLength(SpinToward(chest.Rotation(), wanted, TurnTime),
                             isLate ? settings.mostTumble : settings.turnSpeed);
  if (!isLate && _flyTime > settings.tumblesFrom) spin += _tumble;
  const Vector3 more = spin - chest.angularVelocity, middle = RootHip()->WorldCenterOfMass();
  const Vector3 common = _figure->Velocity();
  for (const RagdollBone& bone : ragDollBones) {
    bone.body->velocity += glm::cross(more, bone.body->WorldCenterOfMass() - middle);
    bone.body->angularVelocity += more;
  }
  // Turning the rider has also changed the speed of the whole body. Undoes this change, so that the
  // rider does not fly higher or lower.
  const Vector3 moved = _figure->Velocity() - common;
  for (const RagdollBone& bone : ragDollBones) bone.body->velocity -= moved;
}

/// Returns the rotation that the tumbling rider should have now.
Quaternion Ragdoll::Tumbling() const {
  // Time until the middle of the tumble, s. Below 0 in the second half of the tumble.
  const float early = settings.halfway - std::max(_flyTime, settings.tumblesFrom);
  return AngleAxis(-early * Length(_tumble) * RadiansToDegrees, Normalized(_tumble)) * _halfway;
}

/// Returns an upright or upside-down pose for the flying rider, whichever is closer. A rider who
/// lies flat in the air is hard to see from behind.
Quaternion Ragdoll::Steep(const RigidBody& chest) const {
  // Chooses the pose that is closer to the rider's rotation after this time, s.
  constexpr float SecondsAhead = 0.1f;
  const Vector3 head = chest.Rotation() * Up;
  const Vector3 next = head + glm::cross(chest.angularVelocity, head) * SecondsAhead;
  return LookRotation({0, 0.1f, 1}, {0.6f * Sign(next.x), Sign(next.y), 0.2f});
}

/// Spreads arms and legs. Without this, the rider would fly as if still sitting.
void Ragdoll::Spread() {
  // Near the bike, the rider tumbles. This pulls the limbs outward, so more strength is needed to
  // turn them.
  const bool isTumbling = IsNearBike();
  // How much each physics step corrects the speed at which a limb turns, 0 to 1.
  const float strength = isTumbling ? 0.9f : 0.25f;
  // Time in which an arm or leg should reach the direction in which it spreads, s.
  const float nearing = isTumbling ? 0.05f : 0.15f;
  const RigidBody& chest = *ragDollBones[ChestIndex].body;
  for (size_t i = 0; i < ragDollBones.size(); ++i) {
    const RagdollBone& bone = ragDollBones[i];
    if (bone.spreads.empty()) continue;
    const Vector3 spin =
        chest.angularVelocity + ClampLength(SpinToSpread(i, nearing), settings.spreadSpeed);
    bone.body->angularVelocity = Lerp(bone.body->angularVelocity, spin, strength);
  }
}

/// Returns the spin that brings a bone into the pose of this fall within `seconds`, rad/s.
Vector3 Ragdoll::SpinToSpread(size_t index, float seconds) const {
  const RagdollBone& bone = ragDollBones[index];
  const Quaternion chest = ragDollBones[ChestIndex].body->Rotation(), now = bone.body->Rotation();
  const auto wanted = [&](const RagdollBone& part) { return chest * part.spreads[_spreadIndex]; };
  // Near the bike, the rider looks over the shoulder to the road. So the camera sees the helmet and
  // its visor from the side.
  if (index == HeadIndex && IsNearBike())
    return SpinToward(now, chest * LookRotation({_side, 0, -0.05f}, bone.spreads[_spreadIndex]),
                      seconds);
  if (bone.bendAxis == Zero)
    return SpinToward(now, FromToRotation(now * bone.along, wanted(bone)) * now, seconds);
  // Also twists the limb, so that its elbow or knee can bend in the wanted direction. Otherwise the
  // limb would stay almost straight.
  const bool isUpper = bone.settings.kind == JointSettings::Kind::Cone;
  const RagdollBone& upper = isUpper ? bone : ragDollBones[bone.above];
  const RagdollBone& lower = isUpper ? ragDollBones[index + 1] : bone;
  return SpinToward(now,
                    LookRotation(wanted(bone), glm::cross(wanted(upper), wanted(lower))) *
                        glm::conjugate(LookRotation(bone.along, bone.bendAxis)),
                    seconds);
}

void Ragdoll::HoldTogether(Vector3 common) {
  // While the rider rises from the bike, the limbs may fly up faster than `mostUp`.
  const bool isRising = IsNearBike() && _flyTime < settings.risesFor;
  for (const RagdollBone& bone : ragDollBones) {
    RigidBody& body = *bone.body;
    body.velocity = common + ClampLength(body.velocity - common, settings.mostApart);
    if (!isRising) body.velocity.y = std::min(body.velocity.y, settings.mostUp);
    body.angularVelocity = ClampLength(body.angularVelocity, settings.mostSpin);
  }
}

void Ragdoll::Slow(Vector3 common) {
  const bool isOnRoad = _touchedRoadAt >= 0 && Time::Now() - _touchedRoadAt < settings.afterTouch;
  const float drag = isOnRoad ? settings.roadDrag : settings.airDrag;
  const float keptLevel = std::exp(-drag * Time::Delta());
  const float tired = Clamp01(_flyTime - settings.tiredAfter) * settings.tiredDrag;
  const float kept = std::exp(-tired * Time::Delta());
  const float friction = Lerp(settings.friction, settings.slidingFriction,
                              Length(Horizontal(common)) / settings.slidingSpeed);
  for (const RagdollBone& bone : ragDollBones) {
    Vector3& velocity = bone.body->velocity;
    velocity = Vector3(velocity.x * keptLevel, velocity.y, velocity.z * keptLevel) * kept;
    bone.body->angularVelocity *= kept;
    bone.collider->material.friction = friction;
  }
}

/// Keeps a fast rider from getting stuck inside a car. The rider flies over a low car and stops at
/// a high one.
void Ragdoll::MeetCars() {
  constexpr LayerMask Cars = LayerBit(Layer::Traffic) | LayerBit(Layer::KnockedOutCars);
  constexpr float LongestStep = 3;  // no rider moves farther than this in a physics step, m
  // Ignores a car if the rider moves less than this in a physics step, compared with the car, m.
  constexpr float HarmlessStep = 0.1f;
  Bounds torso = Bounds::Empty();
  for (size_t i = 0; i < TorsoBones; ++i) torso.Add(ragDollBones[i].collider->WorldBounds());
  const Vector3 common = _figure->Velocity();
  for (const Ref<Collider>& car :
       _physics->OverlapBox(torso.Center(), torso.Size() + 2 * LongestStep, NoRotation, Cars)) {
    const Ref<RigidBody> body = car->Body();
    const Vector3 way = body ? (common - body->velocity) * Time::PhysicsStep : Zero;
    const Bounds box = car->WorldBounds();
    Bounds swept = torso;
    swept.Add({torso.min + way, torso.max + way});
    if (IsNearBike()) {
      // The thrown rider is lifted over the car, but not slowed down, so that rider and bike stay
      // together at first.
      constexpr float HighestLift = 0.4f;  // highest lift in one physics step, m
      if (!torso.Touches(box) || box.max.y - torso.min.y > settings.fliesOver) continue;
      for (const RagdollBone& bone : ragDollBones)
        bone.body->SetPosition(bone.body->Position() +
                               Up * std::min(box.max.y - torso.min.y, HighestLift));
      continue;
    }
    if (std::abs(way.z) < HarmlessStep || !swept.Touches(box)) continue;
    const float lift = std::max(0.f, box.max.y - torso.min.y);
    if (lift < settings.fliesOver) {
      for (const RagdollBone& bone : ragDollBones)
        bone.body->SetPosition(bone.body->Position() + Up * lift);
      continue;
    }
    // Moves the thrown rider out of the nearer end of the car. From now on, the rider is as fast as
    // the car.
    const float toRear = box.min.z - torso.max.z, toFront = box.max.z - torso.min.z;
    const bool isBehind = torso.Touches(box) ? -toRear < toFront : way.z > 0;
    for (const RagdollBone& bone : ragDollBones) {
      bone.body->SetPosition(bone.body->Position() + Forward * (isBehind ? toRear : toFront));
      bone.body->velocity.z = body->velocity.z;
    }
  }
}

void Ragdoll::ComeToRest() {
  float fastest = 0;
  for (const RagdollBone& bone : ragDollBones)
    fastest = std::max(fastest, Length(bone.body->velocity));
  _stillTime = fastest < settings.restSpeed ? _stillTime + Time::Delta() : 0;
  if (_stillTime >= settings.restTime || _flyTime >= settings.longest) Freeze();
}

void Ragdoll::Freeze() {
  _isFrozen = true;
  for (const RagdollBone& bone : ragDollBones) {
    bone.body->velocity = bone.body->angularVelocity = Zero;
    bone.body->isKinematic = true;
    bone.collider->SetEnabled(false);
  }
}

void Ragdoll::Touched(const Collision& collision) {
  if (!_figure || _isFrozen) return;
  if (!collision.rigidbody) {
    if (collision.object.layer == Layer::Level) _touchedRoadAt = Time::Now();
    return;
  }
  auto car = std::ranges::find_if(
      _metCars, [&](const MetCar& met) { return met.body == collision.rigidbody; });
  if (car == _metCars.end()) car = _metCars.insert(car, MetCar{collision.rigidbody});
  if (car->last == _flyTime) return;  // another bone has touched this car in the same step
  car->last = _flyTime;
  car->time += Time::Delta();
  if (car->time > settings.slidesOffAfter) SlideOff(*car->body);
  if (car->time < settings.carTime) return;
  for (const Ref<Collider>& part : car->body->object.GetAllInChildren<Collider>())
    for (const RagdollBone& bone : ragDollBones) bone.collider->Ignore(*part);
}

void Ragdoll::SlideOff(const RigidBody& car) {
  const float side = Sign(RootHip()->Position().x - car.Position().x);
  for (const RagdollBone& bone : ragDollBones)
    bone.body->velocity.x += side * settings.slideOff * Time::Delta();
}

void Ragdoll::OnDisabled() {
  _figure.reset();
}

}  // namespace game
