// While an opponent is searched for, the lobby's camera makes room for a second bike beside the
// player's: the one that the first rival of the next race rides.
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
  engine::Vector3 away{1.75f, 0, 0.5f};  // m from the player's bike
  float turned = 25;                     // degrees: both bikes look more at whoever sees them
  float distance = 12;                   // m of the camera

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
