#include "templates/rider_rig.h"

#include <fmt/format.h>

#include "bike/car_control.h"
#include "engine/animation/animator.h"
#include "engine/content/content_error.h"
#include "riders/fight_animation.h"
#include "riders/fight_animation_events.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"
#include "templates/bike_effects.h"

namespace templates {

using namespace engine;
using namespace game;

namespace {

// --- how the rider sits on each family of bikes

struct FamilySeat {
  std::string_view family;
  Seating seating;
  // How far the rider leans out in turns, as a multiple of the usual distance. Less than 1 on bikes
  // with wide handlebars.
  float hangsOff = 1;
  // Moves the rider's hips toward the footpegs, m. Used if the pegs are too far from the seat.
  Vector3 shift{0, 0, 0};
};
constexpr FamilySeat Seats[] = {
    {"Cross", {.armStretch = 0.93f, .spineBend = 14, .tuckedLean = 50}},
    {"Cafe", {.armStretch = 0.90f, .spineBend = 20, .tuckedLean = 54}},
    {"Choper", {.armStretch = 0.93f, .spineBend = 14, .tuckedLean = 24}, 0.6f},
    {"SportMoto", {.armStretch = 0.80f, .spineBend = 29, .tuckedLean = 60}, 1.2f},
    {"CustomChoper", {0.93f, 20}, 0.3f, {0, -0.024f, 0.065f}},
    {"PoliceChoper", {.armStretch = 0.93f, .spineBend = 14, .tuckedLean = 34}, 0.8f},
    {"SiFiMoto", {.armStretch = 0.85f, .spineBend = 23, .tuckedLean = 56}},
};
constexpr Vector3 HipOnSeat{0, 0.10f, -0.03f};
constexpr Vector3 AnkleOnPeg{0.01f, 0.115f, -0.07f};
// Least distance from an ankle to the middle of the bike, m. With less, the foot would be inside
// the bike.
constexpr float NearestAnkle = 0.19f;

const FamilySeat& SeatOf(std::string_view family) {
  for (const FamilySeat& seat : Seats)
    if (seat.family == family) return seat;
  throw ContentError(fmt::format("nobody knows how to sit on a '{}'", family));
}

SceneObject& FindPlace(SceneObject& moto, std::string_view name) {
  for (SceneObject* child : moto.Children()) {
    if (child->name == name) return *child;
    if (child->Children().empty()) continue;
    try {
      return FindPlace(*child, name);
    } catch (const ContentError&) {
    }
  }
  throw ContentError(fmt::format("'{}' has no place '{}' for its rider", moto.Path(), name));
}

/// Adds a point that moves with a part of the bike but does not turn with it.
SceneObject& DrawPoint(SceneObject& moto, SceneObject& part, const char* name, Vector3 shift) {
  SceneObject& point = part.Child(name);
  const Pose bike = moto.transform.WorldPose();
  point.transform.SetPose({part.transform.Position() + bike.rotation * shift, bike.rotation});
  return point;
}

SceneObject& DrawFootPoint(SceneObject& moto, const char* pegName, const char* name, float side) {
  SceneObject& peg = FindPlace(moto, pegName);
  const float out = std::abs(moto.transform.PointToLocal(peg.transform.Position()).x);
  const float more = std::max(AnkleOnPeg.x, NearestAnkle - out);
  return DrawPoint(moto, peg, name, {more * side, AnkleOnPeg.y, AnkleOnPeg.z});
}

// --- how the rider moves: see FightAnimation

// Where blows hit a rider straight aside. BodySolver turns them toward the real target.
// Where the fist hits, measured from the right shoulder, m.
constexpr Vector3 Punch{0.56f, 0, 0};
// Where the ankle is in a kick, measured from the right hip joint, m.
constexpr Vector3 Kick{0.89f, -0.10f, 0};
constexpr Vector3 BatRaised{0.28f, 0.42f, -0.12f}, BatDown{0.52f, -0.16f, 0};

Vector3 Mirrored(Vector3 right, float side) {
  return {right.x * side, right.y, right.z};
}

struct Side {
  const char *arm, *leg, *bat;  // names of the animations for punch, kick and bat
  float side;                   // 1 is the right side, -1 is the left side
  int hand;                     // the hand that strikes: FightAnimationEvents::Left or Right
  float MotoBikerSitPosition::*armFree, MotoBikerSitPosition::*legFree;
  Vector3 MotoBikerSitPosition::*armStrike, MotoBikerSitPosition::*legStrike;
};
constexpr Side Sides[] = {
    {"Arm_Left", "Leg_Left", "Bita_Left", -1, FightAnimationEvents::Left,
     &MotoBikerSitPosition::leftArmFree, &MotoBikerSitPosition::leftLegFree,
     &MotoBikerSitPosition::leftArmStrike, &MotoBikerSitPosition::leftLegStrike},
    {"Arm_Right", "Leg_Right", "Bita_Right", 1, FightAnimationEvents::Right,
     &MotoBikerSitPosition::rightArmFree, &MotoBikerSitPosition::rightLegFree,
     &MotoBikerSitPosition::rightArmStrike, &MotoBikerSitPosition::rightLegStrike},
};

/// Adds a punch, a kick and a blow with a bat to one side. Each lands after one second, which
/// FightAnimation plays as fast as the balance data wants. The animations reach their target a
/// little earlier, because the rider's arms and legs follow them with a short delay.
void DrawBlows(Animator& motion, MotoBikerSitPosition& seat, FightAnimationEvents& events,
               const Side& s, float hangsOff) {
  SceneObject& pelvis = *seat.Points.Pelvis;
  // A positive z angle leans the rider to the left. Riders lean toward the side they punch, but
  // away from the side they kick.
  const float away = s.side * hangsOff;
  seat.*s.armStrike = Mirrored(Punch, s.side);
  seat.*s.legStrike = Mirrored(Kick, s.side);
  motion.State(s.arm)
      .Call(events, &FightAnimationEvents::HideAll)
      .Call(events, &FightAnimationEvents::ShowBoxHand, s.hand)
      .To(seat, s.armFree, 1, 0.8f, Ease::In)
      .To(pelvis, {.turn = {3, 0, -4 * away}}, 0.8f)
      .At(1.04f)
      .To(seat, s.armFree, 0, 0.28f, Ease::InOut)
      .To(pelvis, {.turn = {0, 0, 0}}, 0.28f)
      .At(1.35f)
      .Call(events, &FightAnimationEvents::HideBoxHand, s.hand);
  motion.State(s.leg)
      .Call(events, &FightAnimationEvents::HideAll)
      .To(seat, s.legFree, 1, 0.87f, Ease::In)
      .To(pelvis, {.position = {-0.06f * away, 0.01f, 0}, .turn = {0, 0, 10 * away}}, 0.73f)
      .At(1.06f)
      .To(seat, s.legFree, 0, 0.34f, Ease::InOut)
      .To(pelvis, {.position = {0, 0, 0}, .turn = {0, 0, 0}}, 0.34f);
  motion.State(s.bat)
      .Call(events, &FightAnimationEvents::HideAll)
      .Call(events, &FightAnimationEvents::ShowBita, s.hand)
      .To(seat, s.armStrike, Mirrored(BatRaised, s.side), 0)
      .To(seat, s.armFree, 1, 0.5f, Ease::InOut)
      .To(pelvis, {.turn = {0, 0, 8 * away}}, 0.57f)
      .At(0.70f)
      .To(seat, s.armStrike, Mirrored(BatDown, s.side), 0.23f, Ease::In)
      .To(pelvis, {.turn = {4, 0, -8 * away}}, 0.27f)
      .At(1.14f)
      .To(seat, s.armFree, 0, 0.34f, Ease::InOut)
      .To(pelvis, {.turn = {0, 0, 0}}, 0.34f)
      .At(1.50f)
      .Call(events, &FightAnimationEvents::HideBita, s.hand);
}

/// Adds how a blow throws a rider to the other side, and how the rider sways back. The state "Seat"
/// ends all blows.
void DrawHits(Animator& motion, SceneObject& pelvis, FightAnimationEvents& events) {
  for (const auto& [name, side] : {std::pair{"Damage_Left", -1.f}, {"Damage_Right", 1.f}})
    motion.State(name)
        .Call(events, &FightAnimationEvents::HideAll)
        .To(pelvis, {.position = {-0.14f * side, 0, 0}, .turn = {8, 0, 30 * side}}, 0.08f)
        .At(0.22f)
        .To(pelvis, {.position = {0.05f * side, 0, 0}, .turn = {4, 0, -12 * side}}, 0.3f,
            Ease::InOut)
        .At(0.54f)
        .To(pelvis, {.position = {0, 0, 0}, .turn = {0, 0, 0}}, 0.3f, Ease::InOut);
  motion.State("Seat")
      .When("ForceStop")
      .Call(events, &FightAnimationEvents::HideAll)
      .Call(events, &FightAnimationEvents::DisableForceStop);
}

/// Adds the pose of the winner, who sits upright with one fist in the air.
void DrawCheer(Animator& motion, MotoBikerSitPosition& seat) {
  // Where the fist is, measured from the right shoulder, m.
  constexpr Vector3 Fist{0.10f, 0.61f, 0.04f};
  motion.State("Cheer")
      .When("Cheers")
      .To(seat, &MotoBikerSitPosition::rightArmStrike, Fist, 0)
      .To(seat, &MotoBikerSitPosition::rightArmFree, 1, 0.16f, Ease::Out)
      .To(*seat.Points.Pelvis, {.turn = {-12, 0, -3}}, 0.2f, Ease::Out);
}

/// Adds the gestures that RiderGestures plays. The value "Look" turns the head: 0 is left, 0.5
/// straight ahead, 1 right. The right hand stays on the throttle.
void DrawGestures(Animator& motion, MotoBikerSitPosition& seat) {
  // The rider looks at a point 12 m ahead. To turn the head, that point moves by this distance, m.
  constexpr Vector3 LookAside{9, -1.5f, 0};
  // Where the raised fist and the lowered fist are, measured from the right shoulder, m.
  constexpr Vector3 Fist{-0.16f, 0.58f, 0.06f}, FistLowered{-0.16f, 0.40f, 0.06f};
  SceneObject &look = *seat.Points.Head, &pelvis = *seat.Points.Pelvis;
  motion.State("Look")
      .By("Look")
      .From(look, {.position = {-LookAside.x, LookAside.y, 0}}, 0.5f, Ease::Linear)
      .At(0.5f)
      .To(look, {.position = LookAside}, 0.5f, Ease::Linear);
  motion.Set("Look", 0.5f);
  motion.State("Fist")
      .To(seat, &MotoBikerSitPosition::leftArmStrike, Fist, 0)
      .To(seat, &MotoBikerSitPosition::leftArmFree, 1, 0.18f, Ease::Out)
      .To(pelvis, {.turn = {-9, 0, 3}}, 0.2f, Ease::Out)
      .At(0.34f)
      .To(seat, &MotoBikerSitPosition::leftArmStrike, FistLowered, 0.12f, Ease::InOut)
      .At(0.48f)
      .To(seat, &MotoBikerSitPosition::leftArmStrike, Fist, 0.12f, Ease::InOut)
      .At(0.80f)
      .To(seat, &MotoBikerSitPosition::leftArmFree, 0, 0.28f, Ease::InOut)
      .To(pelvis, {.turn = {0, 0, 0}}, 0.28f);
}

/// Lets bike and rider lean into turns. Only the visible bike leans, not the one in the physics.
/// The rider leans a little farther, moves the inner knee out and looks into the turn. The value
/// "Turn" is 0.5 straight ahead, and between 0.15 and 0.85 in turns.
///
/// The player leans out farther than rivals, because the camera is close. Rivals must stay close to
/// the saddle: where they sit changes how they fall, and so how a race ends.
void DrawLean(Animator& motion, SceneObject& model, MotoBikerSitPosition& seat, float hangsOff,
              bool isPlayers) {
  constexpr float LeftmostTurn = 0.15f;  // value of "Turn" when the bike leans fully to the left
  // The value "Turn" changes by this from the upright bike to the farthest lean on either side.
  constexpr float TurnToUpright = 0.35f;
  constexpr float BikeLean = 28;  // largest lean of the bike, degrees
  const Vector3 hip = isPlayers ? Vector3{0.10f, -0.02f, 0} : Vector3{0.07f, -0.015f, 0};
  const Vector3 turn = isPlayers ? Vector3{0, 9, -7} : Vector3{0, 0, -6};
  const Shift right{.position = {hip.x * hangsOff, hip.y, 0}, .turn = turn * hangsOff};
  const Shift left{.position = {-hip.x * hangsOff, hip.y, 0}, .turn = -turn * hangsOff};
  constexpr Vector3 KneeOut{0.35f, 0, 0}, Look{3, 0, 0};
  SceneObject &pelvis = *seat.Points.Pelvis, &look = *seat.Points.Head;
  motion.State("Lean")
      .By("Turn")
      .At(LeftmostTurn)
      .From(model, {.turn = {0, 0, BikeLean}}, TurnToUpright, Ease::Linear)
      .From(pelvis, left, TurnToUpright, Ease::Linear)
      .From(look, {.position = -Look}, TurnToUpright, Ease::Linear)
      .From(seat, &MotoBikerSitPosition::leftKnee, -KneeOut, TurnToUpright, Ease::Linear)
      .At(0.5f)
      .To(model, {.turn = {0, 0, -BikeLean}}, TurnToUpright, Ease::Linear)
      .To(pelvis, right, TurnToUpright, Ease::Linear)
      .To(look, {.position = Look}, TurnToUpright, Ease::Linear)
      .To(seat, &MotoBikerSitPosition::rightKnee, KneeOut, TurnToUpright, Ease::Linear);
}

}  // namespace

MotoBikerSitPosition& DrawSitPosition(SceneObject& moto, std::string_view family) {
  const FamilySeat& seat = SeatOf(family);
  auto& position = moto.Add<MotoBikerSitPosition>();
  MotoRigTransforms& points = position.Points;
  points.Seating = seat.seating;
  points.Pelvis = DrawPoint(moto, FindPlace(moto, "Seat"), "RiderPelvis", HipOnSeat + seat.shift);
  points.LeftArm = DrawPoint(moto, FindPlace(moto, "GripLeft"), "RiderHandLeft", Zero);
  points.RightArm = DrawPoint(moto, FindPlace(moto, "GripRight"), "RiderHandRight", Zero);
  points.LeftLeg = DrawFootPoint(moto, "PegLeft", "RiderFootLeft", -1);
  points.RightLeg = DrawFootPoint(moto, "PegRight", "RiderFootRight", 1);
  constexpr float EyeHeight = 1.25f, LookAhead = 12;
  SceneObject& head = moto.Child("RiderLook");
  head.transform.SetLocalPosition({0, EyeHeight, LookAhead});
  points.Head = head;
  points.RightArmAccelerateOffsets = {{-28, 0, 0}, {0.04f, 0.10f, -0.02f}};
  return position;
}

void DrawWait(Animator& motion, SceneObject& model, MotoBikerSitPosition& seat, float bikeLean) {
  constexpr float AnkleHeight = 0.13f, AnkleAside = -0.34f, AheadOfHip = 0.10f;
  SceneObject& foot = *seat.Points.LeftLeg;
  const Vector3 hip = model.transform.PointToLocal(seat.Points.Pelvis->transform.Position());
  const Vector3 ground =
      model.transform.PointToWorld({AnkleAside, AnkleHeight, hip.z + AheadOfHip});
  const Vector3 way =
      foot.Parent()->transform.PointToLocal(ground) - foot.transform.LocalPosition();
  motion.State("Wait")
      .By("Wait")
      .To(model, {.turn = {0, 0, bikeLean}}, 1, Ease::Linear)
      .To(foot, {.position = way}, 1, Ease::Linear)
      .To(*seat.Points.Pelvis, {.position = {-0.05f, -0.02f, 0.02f}}, 1, Ease::Linear)
      .To(seat, &MotoBikerSitPosition::leftLegStands, 1, 1, Ease::Linear);
}

PersonageOnGameMotoSpawner& DrawRiderRig(SceneObject& bike, SceneObject& model,
                                         std::string_view family, bool isPlayers) {
  MotoBikerSitPosition& seat = DrawSitPosition(model, family);
  auto& spawner = bike.Add<PersonageOnGameMotoSpawner>();
  spawner.spawnTransform = model.Child("RiderSpawn");
  spawner.motoBikerSitPosition = seat;
  spawner.carControl = bike.Get<game::CarControl>();

  auto& motion = bike.Add<Animator>();
  auto& events = bike.Add<FightAnimationEvents>();
  const float hangsOff = SeatOf(family).hangsOff;
  for (const Side& side : Sides) DrawBlows(motion, seat, events, side, hangsOff);
  DrawHits(motion, *seat.Points.Pelvis, events);
  DrawLean(motion, model, seat, hangsOff, isPlayers);
  DrawCheer(motion, seat);
  if (isPlayers) DrawGestures(motion, seat);
  constexpr float BikeLean = 2.5f;  // how far the bike leans while it waits at the start, degrees
  DrawWait(motion, model, seat, BikeLean);
  events.animator = motion;
  events.spawner = spawner;
  auto& animation = bike.Add<FightAnimation>();
  animation.animator = motion;
  animation.animationEvents = events;
  // From the hips to the place that a blow hits, m. Closer to the camera, so that no body hides it.
  constexpr Vector3 FromHips{0, 0.26f, -0.1f};
  animation.flash = DrawHitFlash(
      model, model.transform.PointToLocal(seat.Points.Pelvis->transform.Position() + FromHips));
  return spawner;
}

}  // namespace templates
