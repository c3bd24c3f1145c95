// Every few levels of the campaign the loading screen offers a bike that the player does not have,
// for this one ride. The level waits for his answer, but not for long.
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
  float patience = 6;  // s

  void Constructor(PlayedLevel& played, JobManager& jobs, CarStorage& storage, Archive& archive,
                   game::GameFactory& factory, game::StaticDataService& staticData,
                   game::legacy::FirebaseParameters& parameters);

  /// A loading screen opens. Most of them have nothing to offer.
  void Startup();
  bool IsOffering() const { return _offering.IsRunning(); }

 protected:
  void OnCreated() override;

 private:
  /// Counts this level. None: it is not yet time, or he has them all.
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
  const CarProps* _car = nullptr;  // that is offered
  engine::Routine _offering;
};

}  // namespace classic
