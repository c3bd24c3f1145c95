#include "rivals/rival_in_picture.h"

#include "bike/car_steer.h"
#include "race/race.h"
#include "riders/fight_animation.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"

namespace game {

using engine::Vector3;

namespace {

// Two riders who are closer than this keep the sides on which the picture shows them, m.
constexpr float ClearSide = 0.15f;
// The picture shows two riders at least this far apart, measured to the side, m.
constexpr float Room = 1.1f;

/// Returns how much room two riders need who are `way` from each other, 0 to 1. They need all of it
/// up to `near` metres ahead or back, and none beyond `far`.
float NeedForRoom(Vector3 way, float near, float far) {
  constexpr float SameRoadHeight = 1.5f;  // with more between them, they ride on two roads, m
  if (std::abs(way.y) > SameRoadHeight) return 0;
  return engine::SmoothStep(0, 1, engine::InverseLerp(far, near, std::abs(way.z)));
}

MotoBikerSitPosition& SeatOf(const CarControl& bike) {
  return *bike.Get<PersonageOnGameMotoSpawner>()->motoBikerSitPosition;
}

}  // namespace

void RivalInPicture::AddMotion() {
  const auto player = _race->player ? _race->player->Get<CarControl>() : nullptr;
  if (!player) return;
  const float seconds = engine::Time::Delta();
  const Vector3 way = control->transform.Position() - player->transform.Position();
  Vector3& shift = seat->shownShift;
  float tip = 0;
  if (!_race->IsOver() && !control->IsDead() && !player->IsDead()) {
    // How fast the picture moves the rival from the real place, s and m/s.
    constexpr float ShiftTime = 0.04f, HighestSpeed = 12;
    const Vector3 shown = InFight(*player, way + engine::Right * Aside(*player, way), tip);
    shift = engine::SmoothDamp(shift, shown - way, _shiftSpeed, ShiftTime, seconds, HighestSpeed);
  } else {
    // How fast the rival returns to the real place, m/s. A rider who falls is there at once.
    const float speed = control->IsDead() ? 20.f : 2.f;
    shift = engine::MoveTowards(shift, engine::Zero, speed * seconds);
    _shiftSpeed = engine::Zero;
  }
  constexpr float TipTime = 0.04f;  // s
  _tip = engine::SmoothDamp(_tip, tip, _tipSpeed, TipTime, seconds);
  seat->shownTip = -std::sin(_tip * engine::DegreesToRadians);
  const engine::Quaternion bike = seat->object.Parent()->transform.Rotation();
  world.System<engine::AnimationSystem>().MoveInPicture(
      seat->object, {.position = glm::conjugate(bike) * shift, .turn = {0, 0, _tip}});
}

/// Returns where to show the rival, measured from the player. In a fight, this is right at the end
/// of the arm or leg that strikes, otherwise `shown`. Sets how far a rival who was hit tips.
Vector3 RivalInPicture::InFight(const CarControl& player, Vector3 shown, float& tip) const {
  constexpr float MostAlong = 0.4f;  // the rival is at most this far ahead or back, m
  constexpr float TipAngle = 16;     // degrees
  const MotoBikerSitPosition& players = SeatOf(player);
  // Bikes that lean bring their riders' chests closer together, or take them farther apart, m.
  const float lean = (seat->transform.Up() - players.transform.Up()).x;
  // A rival who was hit tips away. The bike comes closer by this share of that way, and the arm or
  // leg that strikes reaches farther for the rest.
  constexpr float CloserShare = 0.4f;
  const float away = lean + CloserShare * seat->shownTip;
  const auto fight = [&](const CarControl& attacker, const MotoBikerSitPosition& victim,
                         float strike) {
    const auto blow = attacker.Get<FightAnimation>();
    if (!blow || blow->target.Get() != &victim) return;
    const Vector3 place{engine::Sign(strike) * blow->reach - away, shown.y,
                        engine::Clamp(shown.z, -MostAlong, MostAlong)};
    // Only a rival on the side of the blow comes to the fist, and none from far away. Any other
    // would cross the player's bike, or jump back if the blow is broken off.
    constexpr float FullShareFrom = 0.5f, FullShareTo = 3, FarthestAside = 4.5f;  // m
    constexpr float FullShareAlong = 3.5f, FarthestAlong = 6;                     // m
    constexpr float FullShareStrike = 0.3f;  // the rival comes before the arm is fully out
    const float aside = engine::Sign(strike) * shown.x;
    const float share = engine::InverseLerp(0, FullShareFrom, aside) *
                        engine::InverseLerp(FarthestAside, FullShareTo, aside) *
                        engine::InverseLerp(FarthestAlong, FullShareAlong, std::abs(shown.z)) *
                        engine::InverseLerp(0, FullShareStrike, std::abs(strike));
    shown = engine::Lerp(shown, place, share);
    if (&victim == seat.Get() && control->steer->IsWeaving()) tip = -TipAngle * strike;
  };
  fight(player, *seat, players.Strike());
  fight(*control, players, -seat->Strike());
  return shown;
}

/// Returns how far aside to show the rival, who is `way` from the player, m.
float RivalInPicture::Aside(const CarControl& player, Vector3 way) {
  constexpr float SlowSpeed = 8, FullSpeed = 25;  // rivals who wait stay in their places, m/s
  constexpr float MoveTime = 0.15f;               // s
  const float pace = engine::InverseLerp(SlowSpeed, FullSpeed, control->speed);
  _aside = engine::SmoothDamp(_aside, AwayFromRivals() * pace, _asideSpeed, MoveTime,
                              engine::Time::Delta());
  way.x += _aside;
  return _aside + AwayFromPlayer(way, -SeatOf(player).transform.Up().x) * pace;
}

/// Returns how far to move the rival aside, so that the picture does not show another rival in the
/// same place, m.
float RivalInPicture::AwayFromRivals() const {
  constexpr float Near = 2.2f, Far = 5;  // see NeedForRoom, m
  float aside = 0;
  for (const auto& rival : _race->rivals) {
    if (!rival || rival.Get() == &object) continue;
    const auto other = rival->Get<RivalInPicture>();
    if (!other || other->control->IsDead()) continue;
    const Vector3 way = control->transform.Position() - rival->transform.Position();
    const Vector3 shown = way - other->seat->shownShift;
    const float side = engine::Sign(std::abs(way.x) > ClearSide ? way.x : shown.x + _aside);
    aside += side * std::max(Room - side * shown.x, 0.f) * NeedForRoom(shown, Near, Far);
  }
  return aside;
}

/// Returns how far to move the rival aside, so that the picture does not show the player in the
/// same place, m. `lean` is how far the player leans to the left, m.
float RivalInPicture::AwayFromPlayer(Vector3 way, float lean) {
  constexpr float ChangeTime = 0.3f;  // the picture moves a rival to the other side in this time, s
  const bool isRight = std::abs(way.x) > ClearSide ? way.x > 0 : _right > 0.5f;
  _right = engine::MoveTowards(_right, isRight ? 1.f : 0.f, engine::Time::Delta() / ChangeTime);
  // A rival behind the player needs more room, because the camera is closer there.
  constexpr float RoomBehind = 1.5f;  // from 1 m behind the player on, m
  const float room = engine::Lerp(Room, RoomBehind, -way.z);
  const float need = way.z < 0 ? NeedForRoom(way, 5, 8) : NeedForRoom(way, 1, 2.4f);
  const float toLeft = std::min(-room - way.x - std::max(lean, 0.f), 0.f);
  const float toRight = std::max(room - way.x - std::min(lean, 0.f), 0.f);
  return need * engine::Lerp(toLeft, toRight, engine::SmoothStep(0, 1, _right));
}

}  // namespace game
