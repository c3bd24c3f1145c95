// Offers a bike to try for one run. The offer appears on the loading screen every few levels of the
// campaign, with a bike that the player does not own. The level waits some seconds for the answer.
#pragma once
#include "engine/async/routine.h"
#include "engine/async/task.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class GameFactory;
class StaticDataService;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class Archive;
class CarStorage;
class JobManager;
class PlayedLevel;
struct CarProps;

class TryNewCarRenderer final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> carIco;
  engine::Ref<engine::Text> carName;
  engine::Ref<engine::Button> tryButton, skipButton;
  engine::Ref<engine::Rectangle> timeLeft;
  engine::Animation<"TryNewCar_Show"> animator;
  float patience = 6;  // how long the player can answer the offer, s

  void Constructor(PlayedLevel& played, JobManager& jobs, CarStorage& storage, Archive& archive,
                   game::GameFactory& factory, game::StaticDataService& staticData,
                   game::legacy::FirebaseParameters& parameters);

  /// Called when a loading screen appears. Shows an offer every few levels.
  void Startup();
  bool IsOffering() const { return _offering.IsRunning(); }

 protected:
  void OnCreated() override;

 private:
  /// Returns a bike to offer. Returns none if the player must first ride more levels, or owns all
  /// bikes. Call this once for each level, because it counts the levels.
  const CarProps* ChooseBike();
  void StartTryNewCarRenderer(const CarProps& car);
  engine::Task<> ShowPicture(std::string address);
  engine::Routine WaitForAnswer();
  void Answer(bool wantsIt);

  PlayedLevel* _played = nullptr;
  JobManager* _jobs = nullptr;
  CarStorage* _storage = nullptr;
  Archive* _archive = nullptr;
  game::GameFactory* _factory = nullptr;
  game::StaticDataService* _staticData = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  const CarProps* _car = nullptr;          // the offered bike
  engine::Ref<engine::SceneObject> _icon;  // draws the picture of the offered bike
  engine::Routine _offering;
};

}  // namespace classic
