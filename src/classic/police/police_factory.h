// Creates police bikes that wait beside the road ahead of the player.
#pragma once
#include "classic/police/police_settings.h"
#include "engine/async/task.h"
#include "engine/content/resources.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
}

namespace game {
class GameFactory;
class BikeFactory;
class Race;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class PlayedLevel;
class Run;

class PoliceFactory {
 public:
  PoliceFactory(game::BikeFactory& bikes, game::GameFactory& factory, PlayedLevel& played,
                game::legacy::FirebaseParameters& parameters, engine::Resources& resources,
                game::Race& race, Run& run);

  /// Creates police bikes with the strength of the run's police level. Each waits farther ahead
  /// than the one before.
  engine::Task<> CreatePoliceCars(int amount);
  const PoliceSettings& Settings() const;

  /// Ends the chase for all police bikes.
  void ReleasePlayer();

 private:
  using Object = engine::Ref<engine::SceneObject>;
  engine::Task<> CreatePoliceCar(int index);

  game::BikeFactory& _bikes;
  game::GameFactory& _factory;
  PlayedLevel& _played;
  game::legacy::FirebaseParameters& _parameters;
  game::Race& _race;
  Run& _run;
  const PoliceSettingsList& _settings;
};

}  // namespace classic
