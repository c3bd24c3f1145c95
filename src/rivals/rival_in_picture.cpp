#include "rivals/rival_in_picture.h"

#include "race/game_service.h"
#include "race/race.h"
#include "riders/rig_transforms.h"

namespace game {

void RivalInPicture::PlaceInPicture() {
  constexpr float GlideTime = 1.2f;  // after GO, rivals reach their real places in this time, s
  if (!_race->player || control->IsDead()) return;
  _waits = _game->StabilizationAllowed
               ? engine::MoveTowards(_waits, 0, engine::Time::Delta() / GlideTime)
               : 1;
  if (_waits == 0) return;
  const engine::Shift start = AtStart();
  const float share = engine::SmoothStep(0, 1, _waits);
  const engine::Quaternion bike = seat->object.Parent()->transform.Rotation();
  world.System<engine::AnimationSystem>().MoveInPicture(
      seat->object,
      {.position = glm::conjugate(bike) * start.position * share, .turn = start.turn * share});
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
