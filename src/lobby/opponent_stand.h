// While an opponent is searched for, the lobby's camera makes room for a second bike beside the
// player's: the one that the first rival of the next race rides.
#pragma once
#include "engine/async/task.h"
#include "engine/scene/scene.h"

namespace game {

class IGameFactory;
class IPersistenceProgressService;
class IStaticDataService;

class OpponentStand : public engine::Component {
 public:
  // --- set by the template
  engine::Vector3 away{1.75f, 0, 0.5f};  // m from the player's bike
  float turned = 25;                     // degrees: both bikes look more at whoever sees them
  float distance = 12;                   // m of the camera

  void Constructor(IGameFactory& factory, IPersistenceProgressService& progress,
                   IStaticDataService& staticData);

 protected:
  void OnStart() override { Show().Forget(); }

 private:
  engine::Task<> Show();
  engine::Task<> PutRiderOn(engine::Ref<engine::SceneObject> moto);

  IGameFactory* _factory = nullptr;
  IPersistenceProgressService* _progress = nullptr;
  IStaticDataService* _staticData = nullptr;
};

}  // namespace game
