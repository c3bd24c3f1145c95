// Adds what happens to the player in races to the report about a run of the program (see report.h).
#pragma once
#include "app/report.h"
#include "engine/scene/scene.h"
#include "race/race.h"

namespace game {

class CarControl;
class Odometr;
class PersistenceProgressService;

}  // namespace game

namespace app {

class RaceWatch : public engine::Component {
 public:
  void Constructor(game::Race& race, game::PersistenceProgressService& progress, RunReport& report);

 protected:
  void OnUpdate() override;

 private:
  void Meet(engine::SceneObject& player);
  using Bike = game::RaceState::Object;
  /// Adds 1 to `count` each time the event happens to the player.
  template <class... Others>
  void Count(engine::Event<Bike, Others...>& happened, int& count);
  void Ended();

  game::Race* _race = nullptr;
  game::PersistenceProgressService* _progress = nullptr;
  Report* _report = nullptr;

  engine::Ref<engine::SceneObject> _player;
  engine::Ref<game::CarControl> _control;
  engine::Ref<game::Odometr> _odometer;
  float _passed = 0;  // distance that the bike had ridden until the last frame, m
};

}  // namespace app
