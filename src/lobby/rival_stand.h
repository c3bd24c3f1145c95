// Shows a rival's bike beside the player's bike while the game searches for an opponent. It is the
// bike of the first rival in the next race. The lobby's camera moves back to show both bikes.
#pragma once
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class GameFactory;
class PersistenceProgressService;
class StaticDataService;

class RivalStand : public engine::Component {
 public:
  // --- set by the template
  engine::Vector3 away{1.75f, 0, 0.5f};  // position of the rival's bike, m from the player's bike
  float turned = 25;    // angle by which both bikes turn toward the camera, degrees
  float distance = 12;  // distance of the camera from the bikes, m

  void Constructor(GameFactory& factory, PersistenceProgressService& progress,
                   StaticDataService& staticData);

 protected:
  void OnStart() override { Show().Forget(); }

 private:
  engine::Task<> Show();
  engine::Task<> PutRiderOn(engine::Ref<engine::SceneObject> moto);

  GameFactory* _factory = nullptr;
  PersistenceProgressService* _progress = nullptr;
  StaticDataService* _staticData = nullptr;
};

}  // namespace game
