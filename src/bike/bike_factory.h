// The way to a bike that is ready to race: built from its type's template, wired for its role, with
// the speed, grip and tank that its static data say.
//
//   const auto bike = co_await _bikes->CreatePlayer({.type = selected, .position = start, …});
//   _race->rivals.push_back(co_await _bikes->CreateOpponent({.type = rival, …}));
//
// The player's comes first; Race::player holds it. Nobody sits on them yet: see
// riders/personage_on_game_moto_spawner.h.
#pragma once
#include "data/traffic_settings.h"
#include "engine/async/task.h"
#include "engine/math.h"
#include "engine/scene/ref.h"
#include "save/player_data.h"

namespace engine {
class SceneObject;
}

namespace game {

struct BikeOrder {
  MotoTypeId type = MotoTypeId::Cross;
  engine::Vector3 position{0, 0, 0};
  RacerProfile profile;  // for the name tag
  bool withLight = true;
  LineCount lineCount = LineCount::Two;
};

class IBikeFactory {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Making = engine::Task<Object>;

  virtual ~IBikeFactory() = default;

  virtual Making CreatePlayer(BikeOrder order) = 0;
  /// Needs the player's bike, and knows its number from those in Race::rivals: add each
  /// before the next is made.
  virtual Making CreateOpponent(BikeOrder order) = 0;
  /// Without mind, name and rewards, and no part of the race.
  virtual Making CreateBare(BikeOrder order) = 0;
};

}  // namespace game
