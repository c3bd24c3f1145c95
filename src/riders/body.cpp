#include "riders/body.h"

#include <algorithm>

#include "engine/animation/limb.h"

namespace game {

using namespace engine;

namespace {

// Direction from the wrist to the middle of the fist while the hand holds the handlebar.
constexpr Vector3 GripDirection{0, -0.34f, 0.94f};
// The sides to which elbows and knees bend. Elbows bend outward and down, knees outward and ahead.
constexpr Vector3 ElbowDirection{0.8f, -0.6f, -0.3f}, KneeDirection{0.55f, 0.25f, 0.9f};
// An arm can stretch to this share of its length. To reach farther, the chest turns, too.
constexpr float ArmStretchLimit = 0.97f;
// A punch or kick slows down when the arm or leg is stretched to this share of its length.
constexpr float BlowSlowdownStretch = 0.92f;
// A kicking leg stops at this share of its length, so that its knee stays bent.
constexpr float KickStretchLimit = 0.93f;
constexpr float SoleBelowAnkle = 0.09f;  // m
// In a punch or kick, the arm or leg is stretched to at least this share of its length.
constexpr float LeastBlowStretch = 0.35f;
// A leg that stands on the ground can stretch to this share of its length.
constexpr float LegStretchLimit = 0.985f;
// A rider who stands up gets slower after this share of the way up.
constexpr float SlowRiseShare = 0.6f;
constexpr float MostRise = 0.5f;  // farthest that the rider can stand up from the seat, m
// The trunk leans forward by at most this many degrees.
constexpr float FlattestTrunk = 80;
// How upright the head stays when the bike leans: 0 leans like the bike, 1 stays upright.
constexpr float HeadUprightness = 0.6f;
constexpr float NeckShare = 0.35f;  // share of the head's rotation that the neck takes over

// Farthest that the chest turns to bring a hand to its target: pitch, yaw and roll in degrees.
constexpr Vector3 MostTurnForBlow{15, 35, 28}, MostTurnForBars{34, 51, 29};
constexpr int RoundsForBlow = 3, RoundsForBars = 4;
// Keeps the chest from turning far if that hardly brings the hand closer, m²/rad². With a higher
// value, the chest turns less.
constexpr float TurnDamping = 0.005f;

Quaternion Pitch(float degrees) {
  return AngleAxis(degrees, Right);
}

bool IsLeft(int limb) {
  return limb == LeftArm || limb == LeftLeg;
}

float Lean(Vector3 way) {
  return std::atan2(way.z, way.y) * RadiansToDegrees;
}

/// Returns where a punch or kick goes, measured from the shoulder or hip joint, which is at `root`.
/// Turns the blow toward the rider whom it should hit, and makes it as long as it has to be.
Vector3 AimedStrike(const LimbTarget& target, Vector3 root) {
  constexpr float BodyRadius = 0.2f;   // from the middle of a body to where the blow hits it, m
  constexpr float LeastAside = 0.35f;  // a blow goes at least this far aside for each metre ahead
  constexpr float Shortest = 0.5f,
                  Longest = 2;  // shortest and longest blow, as a multiple of `strike`
  if (!target.victim) return target.strike;
  Vector3 way = *target.victim - root;
  const float side = Sign(target.strike.x);
  way.x = side * std::max(way.x * side, LeastAside * std::abs(way.z));
  const float length = (Length(way) - BodyRadius) / Length(target.strike);
  return FromToRotation(Right * side, Normalized(way)) * target.strike *
         Clamp(length, Shortest, Longest);
}

}  // namespace

BodySolver::BodySolver(const Body& body) : _body(body) {
  for (int side = 0; side < 2; ++side) {
    const float x = side == 0 ? -1.f : 1.f;
    const auto bone = [side](Bone left) { return Bone(left + side); };
    _limbs[LeftArm + side] =
        Measure(bone(UpperArmLeft), bone(ForearmLeft), bone(HandLeft), Chest, {0.3f * x, 0, -1});
    _limbs[LeftLeg + side] =
        Measure(bone(ThighLeft), bone(ShinLeft), bone(FootLeft), Hips, {0.1f * x, 0, 1});
  }
}

BodySolver::LimbData BodySolver::Measure(Bone upper, Bone lower, Bone end, Bone parent,
                                         Vector3 bend) const {
  const Vector3 root = _body.places[upper], joint = _body.places[lower], tip = _body.places[end];
  LimbData limb{upper, lower, end, parent, Distance(root, joint), Distance(joint, tip), {}, {}};
  const LimbPose rest = SolveLimb(root, tip, limb.upperLength, limb.lowerLength, root + bend);
  limb.restUpper = glm::conjugate(rest.upper);
  limb.restLower = glm::conjugate(rest.lower);
  return limb;
}

// --- the trunk

/// Places the trunk. The y axis of `frame` points from the hip to the middle of the shoulders.
BodySolver::Trunk BodySolver::BendTrunk(Vector3 hip, const Quaternion& frame) const {
  Trunk trunk;
  trunk.hip = hip;
  trunk.hips = frame * Pitch(_uprightTilt - _seating.spineBend / 2);
  trunk.middle = frame * Pitch(_uprightTilt);
  trunk.upper = frame * Pitch(_uprightTilt + _seating.spineBend / 2);
  trunk.waist = hip + trunk.hips * _body.From(Hips, Waist);
  trunk.chest = trunk.waist + trunk.middle * _body.From(Waist, Chest);
  return trunk;
}

Vector3 BodySolver::Root(const Trunk& trunk, int limb) const {
  const LimbData& data = _limbs[limb];
  const bool isArm = data.parent == Chest;
  return (isArm ? trunk.chest : trunk.hip) +
         (isArm ? trunk.upper : trunk.hips) * _body.From(data.parent, data.upper);
}

Vector3 BodySolver::Wrist(const LimbTarget& target, int arm) const {
  return target.place.position - target.place.rotation * (_limbs[arm].grip * Fist(arm));
}

Vector3 BodySolver::Shoulders(const Trunk& trunk) const {
  return (Root(trunk, LeftArm) + Root(trunk, RightArm)) * 0.5f;
}

// --- sitting down on this bike

void BodySolver::Sit(const BodyTargets& targets, const Seating& seating) {
  _seating = seating;
  _uprightTilt = 0;
  _uprightTilt = -Lean(Shoulders(BendTrunk(Zero, NoRotation)));
  for (int arm : {LeftArm, RightArm}) _limbs[arm].grip = FromToRotation(Fist(arm), GripDirection);

  const Vector3 hip = targets.pelvis.position;
  const Vector3 right = Wrist(targets.limbs[RightArm], RightArm);
  const Vector3 hands = (right + Wrist(targets.limbs[LeftArm], LeftArm)) * 0.5f;
  const float lean = SeatedLean(hip, right);
  const Trunk trunk = BendTrunk(hip, Pitch(lean));
  _toShoulders = Distance(hip, Shoulders(trunk));
  _toHands = Distance(hands, Shoulders(trunk));
  const Trunk tucked = BendTrunk(hip, Pitch(std::max(lean, seating.tuckedLean)));
  _toHandsTucked = Distance(hands, Shoulders(tucked));
  _highestRise = HighestRise(hip, hands);
  for (int limb = 0; limb < LimbCount; ++limb) SeatLimb(targets, trunk, limb);
}

/// Returns how far the seated rider leans forward, so that the arms are as straight as `armStretch`
/// says. Leaning farther forward bends the arms more.
float BodySolver::SeatedLean(Vector3 hip, Vector3 rightWrist) const {
  const float wanted = _seating.armStretch * _limbs[RightArm].Length();
  float low = -10, high = FlattestTrunk;
  for (int i = 0; i < 20; ++i) {
    const float lean = (low + high) / 2;
    const Vector3 shoulder = Root(BendTrunk(hip, Pitch(lean)), RightArm);
    (Distance(shoulder, rightWrist) > wanted ? low : high) = lean;
  }
  return high;
}

/// Returns how far the rider can stand up, m. Both hands must reach the handlebar, and the rider
/// must not lean too far forward.
float BodySolver::HighestRise(Vector3 hip, Vector3 hands) const {
  constexpr float Step = 0.01f;  // tries a height every 0.01 m
  for (float rise = 0; rise < MostRise; rise += Step) {
    const Vector3 risen = hip + Up * rise;
    const Vector3 corner = SolveCorner(risen, hands, _toShoulders, _toHands, Up);
    const bool isUpright = Lean(corner - risen) < FlattestTrunk;
    const bool reaches = Distance(risen, hands) < _toShoulders + _toHands;
    if (!isUpright || !reaches) return rise;
  }
  return MostRise;
}

void BodySolver::SeatLimb(const BodyTargets& targets, const Trunk& trunk, int number) {
  LimbData& limb = _limbs[number];
  const LimbTarget& target = targets.limbs[number];
  const bool isArm = number <= RightArm;
  limb.seatedRoot = Root(trunk, number);
  const Vector3 end = isArm ? Wrist(target, number) : target.place.position;
  const Vector3 way = Normalized(end - limb.seatedRoot);
  const Vector3 out = isArm ? ElbowDirection : KneeDirection;
  limb.hint = (isArm ? limb.seatedRoot : trunk.hip) +
              Vector3(IsLeft(number) ? -out.x : out.x, out.y, out.z);
  const Quaternion parent = glm::conjugate(isArm ? trunk.upper : trunk.hips);
  limb.way = parent * way;
  limb.bend = parent * Normalized(ProjectOnPlane(limb.hint - limb.seatedRoot, way));
  if (isArm) {
    // Turns the hand on the handlebar so that the wrist bends least.
    const LimbPose pose =
        SolveLimb(limb.seatedRoot, end, limb.upperLength, limb.lowerLength, limb.hint);
    const Quaternion forearm = pose.lower * limb.restLower;
    const Quaternion held = target.place.rotation;
    limb.grip = glm::conjugate(held) *
                (FromToRotation(forearm * Fist(number), held * GripDirection) * forearm);
  } else {
    const float seated = Distance(end, limb.seatedRoot) / limb.Length();
    _legLimits[number - LeftLeg] =
        limb.Length() * std::max(_seating.legStretch, seated / ArmStretchLimit);
  }
}

// --- every frame

BodyPose BodySolver::Solve(const BodyTargets& targets) const {
  BodyPose pose;
  Trunk trunk = LeanTrunk(targets, PlaceHip(targets));
  TurnChest(trunk, targets);
  pose.hip = trunk.hip;
  pose.turns[Hips] = trunk.hips;
  pose.turns[Waist] = trunk.middle;
  pose.turns[Chest] = trunk.upper;
  for (int limb = 0; limb < LimbCount; ++limb) PoseLimb(targets, trunk, limb, pose);
  PoseHead(targets, trunk, pose);
  return pose;
}

Vector3 BodySolver::PlaceHip(const BodyTargets& targets) const {
  const Pose& pelvis = targets.pelvis;
  const Vector3 wanted =
      pelvis.position + Up * SoftReach(std::max(targets.rise, 0.f), SlowRiseShare, _highestRise);
  std::array<Anchor, 2> anchors;
  size_t count = 0;
  for (int leg : {LeftLeg, RightLeg}) {
    const LimbTarget& target = targets.limbs[leg];
    if (target.free > 0.5f) continue;
    const float longest =
        Lerp(_legLimits[leg - LeftLeg], _limbs[leg].Length() * LegStretchLimit, target.stands);
    anchors[count++] = {pelvis.rotation * _body.From(Hips, _limbs[leg].upper),
                        target.place.position, longest};
  }
  return SolvePelvis(wanted, {anchors.data(), count});
}

BodySolver::Trunk BodySolver::LeanTrunk(const BodyTargets& targets, Vector3 hip) const {
  // The middle between both hands on the handlebar. A striking hand counts as if it still held the
  // handlebar.
  const Vector3 hands =
      (Wrist(targets.limbs[LeftArm], LeftArm) + Wrist(targets.limbs[RightArm], RightArm)) * 0.5f;
  const Vector3 up = targets.pelvis.rotation * Up;
  const float toHands = _toHands + (_toHandsTucked - _toHands) * targets.tuck;
  const Vector3 corner = SolveCorner(hip, hands, _toShoulders, toHands, up);
  const Vector3 right = targets.pelvis.rotation * Right;
  const Vector3 along = Normalized(corner - hip);
  return BendTrunk(hip, LookRotation(glm::cross(right, along), along));
}

/// Turns the chest if a hand cannot reach its target. First turns it for hands that strike, then
/// for hands on the handlebar. To reach the handlebar, the chest may turn farther.
void BodySolver::TurnChest(Trunk& trunk, const BodyTargets& targets) const {
  const Quaternion middle = trunk.middle, upper = glm::conjugate(middle) * trunk.upper;
  Vector3 turn = Zero;
  const auto turnBy = [&](Vector3 more, Vector3 most) {
    turn = glm::clamp(turn + more, -most, most);
    trunk.middle = middle * FromEuler(turn);
    trunk.upper = trunk.middle * upper;
    trunk.chest = trunk.waist + trunk.middle * _body.From(Waist, Chest);
  };
  for (int arm : {LeftArm, RightArm}) {
    const LimbTarget& target = targets.limbs[arm];
    if (target.free <= 0) continue;
    const Vector3 blow = Root(trunk, arm) + AimedStrike(target, Root(trunk, arm));
    for (int round = 0; round < RoundsForBlow; ++round)
      turnBy(ChestTurnToward(trunk, arm, blow) * target.free, MostTurnForBlow);
  }
  for (int round = 0; round < RoundsForBars; ++round) {
    Vector3 more = Zero;
    for (int arm : {LeftArm, RightArm}) {
      const LimbTarget& target = targets.limbs[arm];
      if (target.free < 1)
        more += ChestTurnToward(trunk, arm, Wrist(target, arm)) * (1 - target.free);
    }
    if (more == Zero) break;
    turnBy(more, MostTurnForBars);
  }
}

Vector3 BodySolver::ChestTurnToward(const Trunk& trunk, int arm, Vector3 place) const {
  const Vector3 shoulder = Root(trunk, arm), way = place - shoulder;
  const float distance = Length(way);
  const float missing = distance - ArmStretchLimit * _limbs[arm].Length();
  if (missing <= 0) return Zero;
  // Returns how many metres closer to `place` the shoulder gets if the chest turns by 1 radian.
  const auto gain = [&](Vector3 axis) {
    const Vector3 moves = glm::cross(trunk.middle * axis, shoulder - trunk.waist);
    return glm::dot(moves, way / distance);
  };
  const Vector3 gains{gain(Right), gain(Up), gain(Forward)};
  return gains * (missing * RadiansToDegrees / std::max(glm::dot(gains, gains), TurnDamping));
}

void BodySolver::PoseLimb(const BodyTargets& targets, const Trunk& trunk, int index,
                          BodyPose& pose) const {
  const LimbData& limb = _limbs[index];
  const LimbTarget& target = targets.limbs[index];
  const bool isArm = index <= RightArm;
  const Vector3 root = Root(trunk, index);
  const Quaternion parent = isArm ? trunk.upper : trunk.hips;
  const float free = target.free;

  Vector3 end = isArm ? Wrist(target, index) : target.place.position;
  Vector3 bend = limb.hint + target.bend - root;
  if (free > 0) {
    const Vector3 strike = AimedStrike(target, root);
    const Vector3 blow =
        strike - Normalized(strike) * (isArm ? Length(_body.fist) : SoleBelowAnkle);
    Vector3 way = Lerp(end - root, blow, free);
    const float distance = std::max(Length(way), 1e-3f);
    const float longest = limb.Length() * (isArm ? 1 : KickStretchLimit);
    const float reach = std::max(SoftReach(distance, BlowSlowdownStretch, longest),
                                 LeastBlowStretch * limb.Length());
    way *= Lerp(1, reach / distance, free);
    end = root + way;
    // Bends a striking arm or leg to the same side as in the seated pose. Toward `hint`, it would
    // flip over.
    const Vector3 seen = glm::conjugate(parent) * Normalized(way);
    Vector3 carried = parent * (FromToRotation(limb.way, seen) * limb.bend);
    // Lifts the knee of a kicking leg. From behind, a knee that points ahead would look straight.
    if (!isArm) carried = Normalized(carried + Up);
    bend = Lerp(Normalized(ProjectOnPlane(bend, way)), carried, std::min(free * 4, 1.f));
  }
  const LimbPose solved = SolveLimb(root, end, limb.upperLength, limb.lowerLength, root + bend);
  pose.turns[limb.upper] = solved.upper * limb.restUpper;
  const Quaternion lower = pose.turns[limb.lower] = solved.lower * limb.restLower;
  const Quaternion held = isArm ? target.place.rotation * limb.grip : target.place.rotation;
  pose.turns[limb.end] = Slerp(held, lower, free);
}

void BodySolver::PoseHead(const BodyTargets& targets, const Trunk& trunk, BodyPose& pose) const {
  const Vector3 neck = trunk.chest + trunk.upper * _body.From(Chest, Neck);
  const Vector3 up = Lerp(targets.pelvis.rotation * Up, targets.horizon, HeadUprightness);
  pose.turns[Head] = LookRotation(targets.look - neck, up);
  pose.turns[Neck] = Slerp(trunk.upper, pose.turns[Head], NeckShare);
}

}  // namespace game
