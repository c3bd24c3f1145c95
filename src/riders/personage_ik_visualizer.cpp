#include "riders/personage_ik_visualizer.h"

#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "race/game_service.h"
#include "race/race.h"
#include "riders/fight_animation.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "road/level_road_service.h"

namespace game {

using namespace engine;

namespace {

// The rider leans fully if the bike steers to a point at least this many metres to the side.
constexpr float FullLeanDistance = 3;
constexpr float LeastTurn = 0.15f, MostTurn = 0.85f;
// Bikes that lean this much in a turn need no added motion. Measured like `_turn`, from upright.
constexpr float LivelyLean = 0.1f;

/// Returns how high the road's bumps are after `distance` metres, from -1 to 1. Adds up two waves,
/// so that the bumps are irregular.
float Unevenness(float distance) {
  return 0.6f * std::sin(distance * 0.23f) + 0.4f * std::sin(distance * 0.71f);
}

/// Returns how fast the bike is: 0 for a slow one, 1 at racing speed.
float SpeedShare(float speed) {
  constexpr float Slow = 12, Fast = 40;  // the result grows from 0 to 1 between these speeds, m/s
  return engine::InverseLerp(Slow, Fast, speed);
}

/// Returns the side to which a rider shifts the weight on a straight road: -1 is left, 1 is right.
/// Riders with another `rhythm` do so at other times.
float SideOfSway(double rhythm = 0) {
  constexpr float SwayRate = 0.9f;           // how quickly the rider goes from side to side, rad/s
  constexpr float RhythmChangeRate = 0.37f;  // how quickly the rhythm of the swaying changes, rad/s
  constexpr float StayFactor = 1.8f;         // above 1, the rider stays on each side for longer
  const double time = Time::Now();
  const auto side =
      static_cast<float>(std::sin(time * SwayRate + std::sin(time * RhythmChangeRate) + rhythm));
  return Clamp(side * StayFactor, -1, 1);
}

/// Returns a value that rises and falls every 4 s, from -1 to 1. While it is high, a rider looks
/// aside. Riders with another `rhythm` do so at other times.
double GlanceWave(float rhythm) {
  constexpr double Rate = 1.5;  // rad/s
  return std::sin(Time::Now() * Rate + rhythm);
}

/// Makes small leans larger, because a bike that hardly leans looks stiff. `turn` is 0.5 for an
/// upright bike, less for a lean to one side, and more for a lean to the other.
float WithExtraLean(float turn, float speed) {
  constexpr float MostExtraLean = 0.06f;  // largest change of `turn`
  constexpr float HalfwayLean = 0.03f;    // lean at which half of `MostExtraLean` is added
  const float side = turn - 0.5f;
  const float more = MostExtraLean * SpeedShare(speed) * side / (std::abs(side) + HalfwayLean);
  return Clamp(turn + more, LeastTurn, MostTurn);
}

Vector3 Towards(Vector3 from, Vector3 to, float share) {
  return from + (to - from) * share;
}

}  // namespace

void PersonageIKVisualizer::PutBikerToMoto(Ref<MotoBikerSitPosition> seat,
                                           Ref<CarControl> carControl) {
  _seat = seat;
  _carControl = carControl;
  _animation = carControl ? carControl->Get<FightAnimation>() : nullptr;
  if (_animation) _animation->animator.SetFloat("Turn", _turn);
  transform.SetLocalRotation(NoRotation);
  if (object.Parent()) object.Parent()->transform.SetLocalRotation(NoRotation);

  _solver.emplace(MeasureBody());
  _targets = ReadPoints();
  _solver->Sit(_targets, seat->Points.Seating);
  ShowPose(_targets);
  // Each rival starts in another lane or row, so each gets another rhythm.
  const Vector3 place = transform.Position();
  _rhythm = place.x + place.z;
}

/// Returns the position of each bone at rest, m. No bone is rotated at rest, so adding the
/// positions relative to the parents is enough.
Body PersonageIKVisualizer::MeasureBody() const {
  const float scale = transform.WorldScale().x;
  Body body;
  for (int bone = 0; bone < BoneCount; ++bone) {
    const int parent = BoneParents[bone];
    body.places[bone] = bones[bone]->transform.LocalPosition() * scale;
    if (parent >= 0) body.places[bone] += body.places[parent];
  }
  return body;
}

// --- every frame

void PersonageIKVisualizer::SolvePose() {
  if (!_seat || !_solver || Time::Delta() == 0) return;  // the pose stays the same in a pause
  if (_carControl) FollowRide();
  if (movesLimbs) MoveTargets(Clamp01(settings.moveSpeed * Time::Delta()));
}

void PersonageIKVisualizer::AddMotion() {
  if (!_seat || !_solver) return;
  BodyTargets shown = _targets;
  if (_carControl && _carControl->steer) ComeAlive(shown);
  if (movesLimbs) ShowPose(shown);
  if (!_carControl) Breathe();
}

/// Moves the chest of a rider who only sits on a bike, as in the garage.
void PersonageIKVisualizer::Breathe() {
  constexpr double Period = 3;   // of a breath, s
  constexpr float MostTurn = 1;  // degrees
  engine::Transform& chest = bones[Chest]->transform;
  const double wave = std::sin(2 * engine::Pi * Time::Now() / Period);
  chest.SetLocalRotation(chest.LocalRotation() *
                         AngleAxis(MostTurn * static_cast<float>(wave), Right));
}

/// Makes riders look alive: they sway, hang off the saddle, duck and look around. The bike leans
/// around its tyres. Only players see this: it changes neither the ride nor the falls.
void PersonageIKVisualizer::ComeAlive(BodyTargets& shown) {
  FollowMood();
  const float bikeLean = LeanBesideOthers(settings.liveLean * _live);
  world.System<AnimationSystem>().MoveInPicture(_seat->object, {.turn = {0, 0, -bikeLean}});
  const float hang =
      _carControl->IsPlayer() ? _hang : Clamp(_live + (_turn - 0.5f) / LivelyLean, -1, 1);
  shown.pelvis.position.x += settings.liveHang * hang;
  shown.pelvis.rotation = shown.pelvis.rotation * FromEuler(0, settings.liveTwist * hang, 0);
  shown.limbs[hang < 0 ? LeftLeg : RightLeg].bend.x += settings.liveKnee * hang;
  shown.look.x += settings.liveLook * hang + settings.gazeAside * _gaze;
  shown.horizon = AngleAxis(bikeLean, Forward) * shown.horizon;
  shown.tuck += _ducks;
  AimAtVictim(shown);
}

/// Riders side by side lean no farther than to the middle between them, so that nobody leans into
/// another. While one strikes the other, both lean no farther away than the blow reaches. Returns
/// `lean`, or as much as there is room for, in degrees to the right.
float PersonageIKVisualizer::LeanBesideOthers(float lean) const {
  constexpr float HalfBody = 0.4f, ChestHeight = 1.3f;  // m
  constexpr float MostAway = 5;                         // lean away from a blow, degrees
  // Riders up to `Near` metres ahead or behind are beside this one. Those farther away than `Far`
  // are not.
  constexpr float Near = 1.6f, Far = 3;
  const float leans = std::asin((_seat->transform.Rotation() * Up).x) * RadiansToDegrees;
  const auto makeRoom = [&](const Ref<SceneObject>& bike) {
    if (!bike || bike.Get() == &_carControl->object) return;
    const Vector3 way = bike->transform.Position() - _carControl->transform.Position();
    const float beside = InverseLerp(Far, Near, std::abs(way.z));
    if (beside == 0) return;
    const auto seat = bike->Get<PersonageOnGameMotoSpawner>()->motoBikerSitPosition;
    const float strike = _animation->target == seat                     ? _seat->Strike()
                         : bike->Get<FightAnimation>()->target == _seat ? seat->Strike()
                                                                        : 0;
    const float room = Clamp((std::abs(way.x) / 2 - HalfBody) / ChestHeight, -1, 1);
    const float toward = Lerp(90, std::asin(room) * RadiansToDegrees, beside);
    const float away = std::min(toward, Lerp(-90, -MostAway, std::abs(strike)));
    const float side = Sign(way.x);
    lean = side * Clamp(side * (leans + lean), away, toward) - leans;
  };
  makeRoom(_race->player);
  std::ranges::for_each(_race->rivals, makeRoom);
  return lean;
}

/// Turns a blow toward the middle of the rider whom it should hit. Riders duck.
void PersonageIKVisualizer::AimAtVictim(BodyTargets& targets) const {
  if (!_animation || !_animation->target) return;
  constexpr Vector3 FromHips{0, 0.3f, 0.2f};  // from the hips to the place that a blow hits, m
  const MotoBikerSitPosition& seat = *_animation->target;
  const Vector3 middle =
      seat.Points.Pelvis->transform.Position() + seat.transform.Rotation() * FromHips;
  const Vector3 victim = transform.WorldPose().PointToLocal(middle);
  for (LimbTarget& limb : targets.limbs) limb.victim = victim;
}

/// Decides how the rider sways, ducks and looks around.
void PersonageIKVisualizer::FollowMood() {
  constexpr float SwayRate = 2.5f, GazeRate = 6;  // how fast body and head follow, 1/s
  const float seconds = Time::Delta();
  const float pace = _carControl->wheelGrounded ? SpeedShare(_carControl->speed) : 0;
  const float neighbour = SideOfNeighbour();

  // The player's bike already sways, see FollowStraight. Rivals lean toward the player to strike,
  // and otherwise away, so that the two do not seem to touch.
  constexpr float FromPlayer = 0.5f;
  const float strikes = _animation && _animation->target ? 1 : -1;
  const float side = _carControl->IsPlayer() ? 0
                     : neighbour != 0        ? strikes * FromPlayer * neighbour
                                             : SideOfSway(_rhythm);
  const float upright = 1 - Clamp01(std::abs(_turn - 0.5f) / LivelyLean);
  _live = Lerp(_live, side * upright * pace, seconds * SwayRate);

  // The rider looks where the bike will ride, and now and then at somebody beside.
  constexpr float GlanceFrom = 0.6f;   // with a higher value, these looks are shorter
  constexpr float GlanceAside = 2.2f;  // the head turns this much farther than for a lane
  const bool glances = neighbour != 0 && GlanceWave(_rhythm) > GlanceFrom;
  const float way = _carControl->steer->MotoSteerTarget().x - _carControl->transform.Position().x;
  const float gaze = glances ? GlanceAside * neighbour : Clamp(way / FullLeanDistance, -1, 1);
  _gaze = Lerp(_gaze, gaze * pace, seconds * GazeRate);

  const bool ducks = !_carControl->IsPlayer() && _carControl->accelerate;
  const float burns = _carControl->HasNitroBoosting() ? settings.nitroTuck : 0;
  _ducks =
      Lerp(_ducks, (burns + (ducks ? settings.rivalsTuck : 0)) * pace, seconds * settings.tuckRate);
}

/// Returns the side on which somebody rides beside this rider: -1 is left, 1 is right, 0 if there
/// is nobody. For rivals, only the player counts.
float PersonageIKVisualizer::SideOfNeighbour() const {
  constexpr float Aside = 4, Ahead = 5, Behind = 3;  // how far away a neighbour can be, m
  constexpr float LeastAside = 0.8f;  // nobody is beside a rider who is right behind, m
  const Vector3 own = _carControl->transform.Position();
  const auto side = [&](const Ref<SceneObject>& bike) {
    if (!bike) return 0.f;
    const Vector3 way = bike->transform.Position() - own;
    const bool isBeside = std::abs(way.x) > LeastAside && std::abs(way.x) < Aside;
    return isBeside && way.z < Ahead && way.z > -Behind ? Sign(way.x) : 0.f;
  };
  if (!_carControl->IsPlayer()) return side(_race->player);
  for (const Ref<SceneObject>& rival : _race->rivals)
    if (const float found = side(rival)) return found;
  return 0;
}

void PersonageIKVisualizer::FollowRide() {
  _ready =
      _game->StabilizationAllowed ? MoveTowards(_ready, 0, Time::Delta() / settings.readyTime) : 1;
  FollowJump();
  FollowTuck();
  FollowRoad();
  ReleaseThrottle();
  FollowStraight();
  if (_animation) {
    FollowTurn();
    FollowFoot();
    FollowLean();
  }
}

void PersonageIKVisualizer::FollowJump() {
  const bool isFlying = !_carControl->wheelGrounded;
  _jumpHeight = Lerp(_jumpHeight, isFlying ? settings.jumpHeight : 0,
                     Time::Delta() * (isFlying ? settings.jumpRise : settings.jumpFall));
}

void PersonageIKVisualizer::FollowTuck() {
  const bool ducks = _carControl->IsPlayer() && _carControl->accelerate &&
                     _carControl->wheelGrounded && _carControl->speed > settings.tuckFrom;
  _tuck =
      Lerp(_tuck, ducks ? 1 : 0, Time::Delta() * (ducks ? settings.tuckRate : settings.sitUpRate));
}

void PersonageIKVisualizer::FollowRoad() {
  if (!_carControl->IsPlayer()) return;
  constexpr float NoBumpsSpeed = 8;     // up to this speed, bumps do not move the rider, m/s
  constexpr float FullBumpsSpeed = 45;  // from this speed on, bumps have their full strength, m/s
  constexpr float ElbowDelay = 2.5f;    // a bump reaches the elbows this many metres after the hips
  // `_riddenDistance` starts again at 0 after this many metres, because floats lose precision when
  // they are large.
  constexpr float RestartDistance = 1000;
  _riddenDistance =
      std::fmod(_riddenDistance + _carControl->speed * Time::Delta(), RestartDistance);
  const float strength = _carControl->wheelGrounded
                             ? engine::InverseLerp(NoBumpsSpeed, FullBumpsSpeed, _carControl->speed)
                             : 0;
  _hipLift = strength * Unevenness(_riddenDistance);
  _elbowLift = strength * Unevenness(_riddenDistance - ElbowDelay);
}

/// On a straight road, shifts the rider's weight from side to side. The bike's model leans with the
/// rider, but the bike rides straight on.
void PersonageIKVisualizer::FollowStraight() {
  if (!_carControl->IsPlayer()) return;
  // A rider who leans this much because of steering does not sway.
  constexpr float NoSwayLean = 0.2f;
  const float straight = 1 - Clamp01(std::abs(_turn - _roadLean) / NoSwayLean);
  _sway = SideOfSway() * straight * SpeedShare(_carControl->speed);
}

/// Leans the rider toward the point to which the bike steers. If this point is far to the side, the
/// rider leans faster. The player's rider also leans into bends. Rivals do not, because their lean
/// changes how they fall.
void PersonageIKVisualizer::FollowTurn() {
  if (!_carControl->steer) return;
  constexpr float SharpestBendLean = 0.185f;  // lean in the sharpest bend; 0.5 is the greatest lean
  constexpr float NoSwayBend = 0.4f;  // in sharper bends the rider does not sway; 1 is the sharpest
  // The rider sways most if nitro makes the engine stronger by this share or more.
  constexpr float FullSwayBoost = 0.2f;
  if (_carControl->IsPlayer()) {
    const float bend = _road->Bend(_carControl->transform.Position());
    const float burns = Clamp01((_carControl->nitro_boost - 1) / FullSwayBoost);
    const float leans = Lerp(settings.swayTurn, settings.swayTurnByNitro, burns);
    // The square root lets riders lean clearly in soft bends, too.
    const float bendLean = SharpestBendLean * engine::Sign(bend) * std::sqrt(std::abs(bend));
    _roadLean = 0.5f - bendLean * SpeedShare(_carControl->speed) +
                leans * _sway * (1 - Clamp01(std::abs(bend) / NoSwayBend));
  }
  // A rider whose bike moves to the side leans farther: as if the bike's target were farther away
  // by the distance that the bike moves in this many seconds.
  constexpr float SecondsAhead = 0.15f;
  const float way = _carControl->steer->MotoSteerTarget().x - _carControl->transform.Position().x +
                    _carControl->body->velocity.x * SecondsAhead;
  const float side = Clamp(way / FullLeanDistance, -1, 1);
  // If the player steers against a bend of the road, the rider leans less into the bend. Otherwise
  // the two leans would cancel out, and the bike would stay upright for too long.
  const bool isAgainst = _carControl->IsPlayer() && side * (_roadLean - 0.5f) < 0;
  const float ahead = isAgainst ? Lerp(_roadLean, 0.5f, std::abs(side) * 2) : _roadLean;
  const float goal = Clamp(side * 0.5f + ahead, LeastTurn, MostTurn);
  const float haste = std::abs(goal - 0.5f) * 1.5f + std::abs(_turn - 0.5f) * 0.25f + 1;
  _turn = Lerp(_turn, goal, Time::Delta() * haste * settings.turnRate);
  const float shown = _carControl->IsPlayer() ? WithExtraLean(_turn, _carControl->speed) : _turn;
  _animation->animator.SetFloat("Turn", shown);
}

/// Moves the rider's hips to the inside of a turn, a little later than the bike leans.
void PersonageIKVisualizer::FollowLean() {
  if (!_carControl->IsPlayer()) return;
  // Lean from which the hips are fully on the inside of the turn: 0 is upright, 0.5 the greatest.
  constexpr float FullHangLean = 0.03f;
  constexpr float Rate = 5;  // how fast the hips follow the lean of the bike, 1/s
  const float side = Clamp((_turn - 0.5f) / FullHangLean, -1, 1) * SpeedShare(_carControl->speed);
  _hang = Lerp(_hang, side, Time::Delta() * Rate);
}

void PersonageIKVisualizer::FollowFoot() {
  const bool waits = _carControl->wheelGrounded && _carControl->speed < settings.waitBelow;
  _footDown = MoveTowards(_footDown, waits ? 1 : 0, Time::Delta() / settings.footTime);
  _animation->animator.SetFloat("Wait", SmoothStep(0, 1, _footDown));
}

void PersonageIKVisualizer::ReleaseThrottle() {
  if (_game->ControllAllowed)
    _accelerateValue = Lerp(_accelerateValue, 0, settings.throttleFade * Time::Delta());
}

void PersonageIKVisualizer::DragRaceAccelerate(bool accelerate) {
  _accelerateValue =
      Lerp(_accelerateValue, accelerate ? 1 : 0, settings.accelerateReactionSpeed * Time::Delta());
}

/// Lets a rider on the start line look at the next rider now and then. Returns how far to the side
/// the rider looks, m.
float PersonageIKVisualizer::Glance() const {
  constexpr float FarthestAside = 9;  // 12 m ahead, so the head turns by 37 degrees
  if (!_carControl || _footDown == 0) return 0;
  const float x = _carControl->transform.Position().x;
  const auto wave = static_cast<float>(GlanceWave(x));
  return -Sign(x) * FarthestAside * SmoothStep(0, 1, InverseLerp(0, 0.6f, wave)) * _footDown;
}

BodyTargets PersonageIKVisualizer::ReadPoints() const {
  const MotoRigTransforms& points = _seat->Points;
  const Pose own = transform.WorldPose();
  const Quaternion back = glm::conjugate(own.rotation);
  const auto place = [&](const Ref<SceneObject>& point) {
    return own.PointToLocal(point->transform.Position());
  };
  const auto pose = [&](const Ref<SceneObject>& point) {
    return Pose{place(point), back * point->transform.Rotation()};
  };
  BodyTargets targets;
  targets.pelvis = pose(points.Pelvis);
  targets.pelvis.position.z -= settings.throttleSlide * _accelerateValue;
  targets.limbs = {
      {{pose(points.LeftArm), Zero, _seat->leftArmFree, _seat->leftArmStrike},
       {pose(points.RightArm), Zero, _seat->rightArmFree, _seat->rightArmStrike},
       {pose(points.LeftLeg), _seat->leftKnee, _seat->leftLegFree, _seat->leftLegStrike,
        _seat->leftLegStands},
       {pose(points.RightLeg), _seat->rightKnee, _seat->rightLegFree, _seat->rightLegStrike}}};
  targets.look = place(points.Head) + Right * Glance();
  targets.horizon = back * Up;
  AimAtVictim(targets);
  FollowRide(targets);
  return targets;
}

/// Lets the hand turn the throttle, and the rider duck and hang off in turns.
void PersonageIKVisualizer::FollowRide(BodyTargets& targets) const {
  LimbTarget& throttle = targets.limbs[RightArm];
  const ArmPositionOffset& offset = _seat->Points.RightArmAccelerateOffsets;
  throttle.place.rotation =
      throttle.place.rotation * FromEuler(offset.ArmTargetEuler * _accelerateValue);
  throttle.bend += offset.ArmElbowOffset * _accelerateValue;

  targets.rise = _jumpHeight;
  const float speed = _carControl ? _carControl->speed : 0;
  // A bump that lifts the elbows also makes the rider duck. For each metre, the rider ducks this
  // much more; 1 is fully ducked.
  constexpr float DuckPerMetre = 8;
  targets.tuck =
      _tuck * (1 + settings.flatMore * InverseLerp(settings.flatFrom, settings.flatAt, speed)) +
      DuckPerMetre * settings.roadGive * _elbowLift;
  Vector3 elbow = settings.readyElbow * _ready;
  if (_carControl && _carControl->IsPlayer()) {
    // Lets the rider duck when the front wheel rises, because an upright rider would seem to fall
    // back.
    targets.tuck += settings.overRaisedWheel * std::max(0.f, transform.Forward().y);
    elbow += settings.elbowIn * SpeedShare(speed);
  }
  targets.tuck = std::max(targets.tuck, settings.readyTuck * _ready);
  targets.limbs[LeftArm].bend += elbow * Vector3(-1, 1, 1);
  throttle.bend += elbow;
  targets.pelvis.position.y += settings.roadGive * _hipLift;
  targets.pelvis.position.x += settings.hangAside * _hang;
  targets.pelvis.rotation = targets.pelvis.rotation * AngleAxis(settings.hangLean * _hang, Forward);
  LimbTarget& inner = targets.limbs[_hang < 0 ? LeftLeg : RightLeg];
  inner.bend.x += settings.hangKnee * _hang;
}

/// Moves hands, feet and seat a little closer to where they should be. Rotations, blows and the
/// point that the rider looks at change at once.
void PersonageIKVisualizer::MoveTargets(float share) {
  BodyTargets goal = ReadPoints();
  goal.pelvis.position = Towards(_targets.pelvis.position, goal.pelvis.position, share);
  for (int limb = 0; limb < LimbCount; ++limb) {
    Vector3& place = goal.limbs[limb].place.position;
    place = Towards(_targets.limbs[limb].place.position, place, share);
  }
  _targets = goal;
}

void PersonageIKVisualizer::ShowPose(const BodyTargets& targets) {
  const BodyPose pose = _solver->Solve(targets);
  bones[Hips]->transform.SetLocalPosition(pose.hip / transform.WorldScale());
  for (int bone = 0; bone < BoneCount; ++bone) {
    const int parent = BoneParents[bone];
    bones[bone]->transform.SetLocalRotation(
        parent < 0 ? pose.turns[bone] : glm::conjugate(pose.turns[parent]) * pose.turns[bone]);
  }
}

}  // namespace game
