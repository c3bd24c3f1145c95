#include "rivals/rival_in_picture.h"

#include "bike/car_steer.h"
#include "race/game_service.h"
#include "race/race.h"
#include "riders/fight_animation.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"

namespace game {

using engine::Vector3;

namespace {

MotoBikerSitPosition& SeatOf(const engine::SceneObject& bike) {
  return *bike.Get<PersonageOnGameMotoSpawner>()->motoBikerSitPosition;
}

}  // namespace

void RivalInPicture::PlaceInPicture() {
  constexpr float MostAlong = 0.4f;   // a rival in a fight is at most this far ahead or back, m
  constexpr float FullStrike = 0.5f;  // the rival is there as soon as the arm is half out
  constexpr float TipAngle = 16, TipTime = 0.04f;  // a rival who was hit tips away, degrees and s
  constexpr float StartTime = 1.2f;  // the start's places last for this long after GO, s
  if (!_race->player || _race->IsOver() || control->IsDead()) return;
  const float seconds = engine::Time::Delta();
  const auto blow = FindBlow();
  Vector3 shift{BesideOthers(blow), 0, 0};
  if (blow) {
    const Vector3 way = WayFrom(*_race->player);
    const float aside = engine::Sign(blow->strike) * blow->reach - way.x;
    const Vector3 closer{engine::Clamp(aside, -blow->mostAside, blow->mostAside), 0,
                         engine::Clamp(way.z, -MostAlong, MostAlong) - way.z};
    const float share = std::min(std::abs(blow->strike) / FullStrike, 1.f);
    shift = engine::Lerp(shift, closer, engine::SmoothStep(0, 1, share));
  }
  const float tip = blow && control->steer->IsWeaving() ? -TipAngle * blow->strike : 0;
  _tip = engine::SmoothDamp(_tip, tip, _tipSpeed, TipTime, seconds);
  Vector3 turn{0, 0, _tip};

  _waits = _game->StabilizationAllowed ? engine::MoveTowards(_waits, 0, seconds / StartTime) : 1;
  if (_waits > 0) {
    const engine::Shift start = AtStart();
    const float share = engine::SmoothStep(0, 1, _waits);
    shift = engine::Lerp(shift, start.position, share);
    turn += start.turn * share;
  }
  const engine::Quaternion bike = seat->object.Parent()->transform.Rotation();
  world.System<engine::AnimationSystem>().MoveInPicture(
      seat->object, {.position = glm::conjugate(bike) * shift, .turn = turn});
}

std::optional<RivalInPicture::Blow> RivalInPicture::FindBlow() const {
  // The player's blows always hit. A rival's can miss, and players must see that.
  constexpr float RivalsMostAside = 1.2f;  // m
  const MotoBikerSitPosition& players = SeatOf(*_race->player);
  const auto own = control->Get<FightAnimation>(), others = _race->player->Get<FightAnimation>();
  if (others && others->target == seat) return Blow{players.Strike(), others->reach, INFINITY};
  if (own && own->target.Get() == &players)
    return Blow{-seat->Strike(), own->reach, RivalsMostAside};
  return {};
}

/// Returns the way from another rider's chest to this one's. Bikes that lean bring their riders
/// closer together, or take them farther apart.
Vector3 RivalInPicture::WayFrom(const engine::SceneObject& other) const {
  constexpr Vector3 Chest{0, 0.7f, 0};  // m
  return seat->transform.PointToWorld(Chest) - SeatOf(other).transform.PointToWorld(Chest);
}

/// Returns how far to move this rival aside, so that no other rider is in the same place, m. Of two
/// rivals, the later one in the race's list makes room. Its picture is also placed later.
float RivalInPicture::BesideOthers(const std::optional<Blow>& blow) {
  float aside = 0;
  const auto makeRoom = [&](const engine::SceneObject& other, float way, float& side) {
    constexpr float ClearSide = 0.15f;  // riders who are closer than this keep their sides, m
    constexpr float ChangeTime = 0.3f;  // a rival gets to the other side within this time, s
    const float goal = engine::Sign(std::abs(way) > ClearSide ? way : side);
    side = engine::MoveTowards(side, goal, 2 * engine::Time::Delta() / ChangeTime);
    aside += Missing(WayFrom(other) + engine::Right * aside, side);
  };
  const auto wayFrom = [&](const engine::SceneObject& other) {
    return transform.Position().x - other.transform.Position().x;
  };
  const auto& rivals = _race->rivals;
  _sides.resize(rivals.size() + 1);
  for (size_t i = 0; i < rivals.size() && rivals[i].Get() != &object; ++i)
    if (rivals[i] && !rivals[i]->Get<CarControl>()->IsDead())
      makeRoom(*rivals[i], wayFrom(*rivals[i]), _sides[i]);
  // During a blow, the rival keeps the side on which the two fight.
  const engine::SceneObject& player = *_race->player;
  makeRoom(player, blow ? blow->strike : wayFrom(player), _sides.back());
  return aside;
}

/// Returns how far a rival has to move to the side to be far enough from another rider, m. `way` is
/// the way from that rider. `side` is -1 on the left of that rider, and 1 on the right.
float RivalInPicture::Missing(Vector3 way, float side) {
  constexpr float Room = 1.1f;            // m
  constexpr float SameRoadHeight = 1.5f;  // with more between them, they ride on two roads, m
  // Up to `near` metres ahead or back, riders need all of this room. Beyond `far`, they need none.
  // A rival behind makes room earlier, because the camera looks at the player from there.
  const auto [near, far] = way.z < 0 ? std::pair(4.f, 7.f) : std::pair(1.f, 2.4f);
  if (std::abs(way.y) > SameRoadHeight) return 0;
  const float toLeft = std::min(-Room - way.x, 0.f), toRight = std::max(Room - way.x, 0.f);
  return engine::SmoothStep(0, 1, engine::InverseLerp(far, near, std::abs(way.z))) *
         engine::Lerp(toLeft, toRight, engine::SmoothStep(0, 1, (side + 1) / 2));
}

/// Returns how to move a rival who waits at the start.
engine::Shift RivalInPicture::AtStart() const {
  // Places of the two rivals who are nearest to the player, measured from the player's bike, m.
  struct Place {
    float aside, behind;
    float turn;  // how far the bike turns toward the player, degrees
  };
  constexpr Place Places[]{{1.45f, 0.5f, 14}, {3.8f, 1.6f, 22}};
  const float player = _race->player->transform.Position().x;
  const float way = transform.Position().x - player;
  const auto nearer = std::ranges::count_if(_race->rivals, [&](const auto& rival) {
    return rival && std::abs(rival->transform.Position().x - player) < std::abs(way);
  });
  if (nearer >= std::ssize(Places)) return {engine::Zero, engine::Zero};
  const Place& place = Places[nearer];
  const float side = engine::Sign(way);
  return {.position = {side * place.aside - way, 0, -place.behind},
          .turn = engine::Up * (-side * place.turn)};
}

}  // namespace game
