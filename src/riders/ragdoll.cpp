#include "riders/ragdoll.h"

#include "bike/car_control.h"
#include "engine/physics/spin.h"
#include "road/layers.h"

namespace game {

using namespace engine;

namespace {

constexpr size_t ChestIndex = 1;  // index of the chest; the hip comes first
constexpr size_t TorsoBones = 3;  // the first three bones: hip, chest and head
// Sine of the joint's angle; a straighter limb has no clear axis.
constexpr float StraightLimb = 0.05f;

Pose Relative(const Pose& from, const Pose& to) {
  return {from.PointToLocal(to.position), glm::conjugate(from.rotation) * to.rotation};
}
Pose Along(const Pose& from, const Pose& way) {
  return {from.PointToWorld(way.position), from.rotation * way.rotation};
}

Vector3 Level(Vector3 velocity) {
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
  // Starts at the bike's position in the physics. The visible bike can be up to two metres behind
  // it.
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
  const RagdollBone& bone = ragDollBones[index];
  const RagdollBone& above = ragDollBones[bone.above];
  const Pose& pose = bone.body->GetPose();
  JointSettings joint = bone.settings;
  joint.anchor =
      Relative(bone.body->transform.WorldPose(), bone.joint->transform.WorldPose()).position;
  if (joint.kind == JointSettings::Kind::Hinge) {
    // The present bend becomes the joint's axis, and its angle counts as zero.
    const Vector3 upper = above.body->Rotation() * above.along, lower = pose.rotation * bone.along;
    const Vector3 axis = glm::cross(upper, lower);
    const float bend = Angle(upper, lower);
    if (Length(axis) > StraightLimb) joint.axis = glm::conjugate(pose.rotation) * Normalized(axis);
    joint.lowest = std::min(joint.lowest - bend, 0.f);
    joint.highest = std::max(joint.highest - bend, 0.f);
  }
  _figure->Add(*bone.body, *above.body, joint);
}

void Ragdoll::Push(Vector3 direction, float power) {
  if (!_figure) return;
  direction = Normalized(direction);
  for (const Ref<RigidBody>& bone : pushedBones)
    bone->velocity += direction * (settings.pushPower * (power + settings.leastPower));
  // Spreads the push over the whole figure. A push on the hip alone would tear the joints apart.
  Vector3 common = _figure->Velocity();
  if (IsNearBike()) common.y = std::max(common.y, settings.leastUp);
  _figure->SetVelocity(common);
  // The rider flies to the side to which the bike turns.
  if (_carControl) _side = Sign(_carControl->body->angularVelocity.y);
  ChooseFlight();
  StayNearBike();
  if (pushedBones.empty()) return;
  // Also rolls the rider to the side, because a flat body is hard to see from behind.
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
  _spread = static_cast<size_t>(random::Range(0, spreads));
}

// --- each physics step

void Ragdoll::OnPhysicsStep() {
  if (!_figure || _isFrozen) return;
  _flyTime += Time::Delta();
  StayNearBike();
  const Vector3 common = _figure->Velocity();
  const bool isInAir = _touchedRoadAt < 0;
  if (IsNearBike() && _flyTime < SeenTogether && isInAir) TurnForFilm();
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
  float up = apart.y;
  if (const float left = settings.staysUntil - _flyTime; left > 0) {
    up = (settings.overBike - way.y) / std::max(settings.risesFor - _flyTime, Time::PhysicsStep);
    if (left < Time::PhysicsStep) up = std::max(up, settings.leastUp);
  }
  const float lift = _flyTime > settings.risesFor ? LiftOffBike() : 0;
  constexpr float Leaves = 1;  // least speed upward while the rider leaves the bike, m/s
  if (lift > 0) up = std::max(up, Leaves);
  // Also moves the rider to the side, so that the rider does not land on the bike.
  const Vector3 wanted{_side * settings.aside, up, Clamp(apart.z, 0, settings.mostAhead)};
  // Follows the bike when a car stops it. This can move the bike by metres in one step.
  constexpr Vector3 Least{-2.4f, -100, -1.2f}, Most{2.4f, 100, 0.5f};  // m
  Vector3 along = glm::clamp(way, Least, Most) - way;
  along.y += lift;
  for (const RagdollBone& bone : ragDollBones) {
    bone.body->velocity += wanted - apart;
    if (along != Zero) bone.body->SetPosition(bone.body->Position() + along);
  }
}

/// Returns how far to lift the rider in this step, m. Afterwards no hand, foot or head is inside
/// the bike.
float Ragdoll::LiftOffBike() const {
  constexpr float Most = 0.4f;
  constexpr Vector3 Bike{0.6f, 1.5f, 1.2f};  // m: half width, height, half length
  const Pose bike = _carControl->body->GetPose();
  float deepest = 0;
  for (const RagdollBone& bone : ragDollBones) {
    const Vector3 middle = bone.collider->WorldBounds().Center();
    const Vector3 end = bike.PointToLocal(middle + (middle - bone.body->Position()));
    if (std::abs(end.x) < Bike.x && std::abs(end.z) < Bike.z)
      deepest = std::max(deepest, Bike.y - end.y);
  }
  return std::min(deepest, Most);
}

void Ragdoll::TurnForFilm() {
  constexpr float Nearing = 0.06f;  // time in which the rider reaches the wanted rotation, s
  const RigidBody& chest = *ragDollBones[ChestIndex].body;
  const bool isLate = _flyTime > settings.tumblesUntil;
  const Quaternion wanted = isLate ? Steep(chest) : Tumbling();
  Vector3 spin = ClampLength(SpinToward(chest.Rotation(), wanted, Nearing),
                             isLate ? settings.mostTumble : settings.turnSpeed);
  if (!isLate && _flyTime > settings.tumblesFrom) spin += _tumble;
  const Vector3 more = spin - chest.angularVelocity, middle = RootHip()->WorldCenterOfMass();
  const Vector3 common = _figure->Velocity();
  for (const RagdollBone& bone : ragDollBones) {
    bone.body->velocity += glm::cross(more, bone.body->WorldCenterOfMass() - middle);
    bone.body->angularVelocity += more;
  }
  // Keeps the speed of the whole figure, because the rotation must not push the rider up or down.
  const Vector3 moved = _figure->Velocity() - common;
  for (const RagdollBone& bone : ragDollBones) bone.body->velocity -= moved;
}

Quaternion Ragdoll::Tumbling() const {
  const float early = settings.halfway - std::max(_flyTime, settings.tumblesFrom);  // s
  return AngleAxis(-early * Length(_tumble) * RadiansToDegrees, Normalized(_tumble)) * _halfway;
}

/// Returns a rotation with the rider's head or feet first, whichever is nearer. A flat body is hard
/// to see from behind.
Quaternion Ragdoll::Steep(const RigidBody& chest) const {
  constexpr float Soon = 0.1f;  // how far ahead the rotation is predicted, s
  const Vector3 head = chest.Rotation() * Up;
  const Vector3 next = head + glm::cross(chest.angularVelocity, head) * Soon;
  return LookRotation({0, 0.1f, 1}, {0.6f * Sign(next.x), Sign(next.y), 0.2f});
}

/// Spreads arms and legs. Otherwise the rider would fly in the seated pose.
void Ragdoll::Spread() {
  // Uses more strength while the rider tumbles, because tumbling pulls the limbs outward.
  const bool isTumbling = IsNearBike();
  // Share of the missing rotation that is added each step.
  const float strength = isTumbling ? 0.7f : 0.25f;
  const float nearing = isTumbling ? 0.07f : 0.15f;  // s; the movement slows down near the end
  const RigidBody& chest = *ragDollBones[ChestIndex].body;
  for (const RagdollBone& bone : ragDollBones) {
    if (bone.spreads.empty()) continue;
    const Vector3 now = bone.body->Rotation() * bone.along;
    const Vector3 wanted = chest.Rotation() * Normalized(bone.spreads[_spread]);
    const float speed =
        std::min(Angle(now, wanted) * DegreesToRadians / nearing, settings.spreadSpeed);
    const Vector3 spin = chest.angularVelocity + Normalized(glm::cross(now, wanted)) * speed;
    bone.body->angularVelocity = Lerp(bone.body->angularVelocity, spin, strength);
  }
}

void Ragdoll::HoldTogether(Vector3 common) {
  // Allows faster limbs while the rider rises above the bike.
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
                              Length(Level(common)) / settings.slidingSpeed);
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
  // `Farthest`: longest movement in a physics step, m; `Slow`: shorter movements are ignored, m.
  constexpr float Farthest = 3, Slow = 0.1f;
  Bounds torso = Bounds::Empty();
  for (size_t i = 0; i < TorsoBones; ++i) torso.Add(ragDollBones[i].collider->WorldBounds());
  const Vector3 common = _figure->Velocity();
  for (const Ref<Collider>& car :
       _physics->OverlapBox(torso.Center(), torso.Size() + 2 * Farthest, NoRotation, Cars)) {
    const Ref<RigidBody> body = car->Body();
    const Vector3 way = body ? (common - body->velocity) * Time::PhysicsStep : Zero;
    const Bounds box = car->WorldBounds();
    Bounds swept = torso;
    swept.Add({torso.min + way, torso.max + way});
    if (IsNearBike()) {
      // Near the bike, only lifts the rider over cars, so that the rider does not leave the bike.
      constexpr float Most = 0.4f;  // greatest lift in one physics step, m
      if (!torso.Touches(box) || box.max.y - torso.min.y > settings.fliesOver) continue;
      for (const RagdollBone& bone : ragDollBones)
        bone.body->SetPosition(bone.body->Position() +
                               Up * std::min(box.max.y - torso.min.y, Most));
      continue;
    }
    if (std::abs(way.z) < Slow || !swept.Touches(box)) continue;
    const float lift = std::max(0.f, box.max.y - torso.min.y);
    if (lift < settings.fliesOver) {
      for (const RagdollBone& bone : ragDollBones)
        bone.body->SetPosition(bone.body->Position() + Up * lift);
      continue;
    }
    // Moves the rider out of the car at the nearer end, and gives the rider the car's speed.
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
  if (car->last == _flyTime) return;  // another bone has already touched this car in this step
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
