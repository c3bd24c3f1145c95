// The way to a bike that is ready to race: built from its type's template, wired for its role, with
// the speed, grip and tank that its static data say.
//
//   const auto bike = co_await _bikes->CreatePlayer({.type = selected, .position = start, …});
//   _factory->Rivals.push_back(co_await _bikes->CreateOpponent({.type = rival, …}));
//
// The player's comes first; IGameFactory::Player holds it, and PlayerCreated tells of it. Nobody
// sits on them yet: see riders::PersonageOnGameMotoSpawner.
#pragma once
#include "save/player_data.h"
#include "engine/async/task.h"
#include "engine/math.h"
#include "engine/scene/ref.h"
#include "data/traffic_settings.h"

namespace engine {
class SceneObject;
}

namespace bike {

struct BikeOrder {
  core::MotoTypeId type = core::MotoTypeId::Cross;
  engine::Vector3 position{0, 0, 0};
  core::RacerProfile profile;  // for the name tag
  bool withLight = true;
  traffic::LineCount lineCount = traffic::LineCount::Two;
};

class IBikeFactory {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Making = engine::Task<Object>;

  virtual ~IBikeFactory() = default;

  virtual Making CreatePlayer(BikeOrder order) = 0;
  /// Needs the player's bike, and knows its number from those in IGameFactory::Rivals: add each
  /// before the next is made.
  virtual Making CreateOpponent(BikeOrder order) = 0;
};

}  // namespace bike
