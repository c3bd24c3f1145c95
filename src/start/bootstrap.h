// The first states of the game, in this order:
//
//   Bootstrap -> LoadRemoteConfig -> LoadProgress -> BootstrapAnalytic -> the player's level
//
// If remote values or saved games are damaged or missing, this is logged, and the game starts
// anyway.
#pragma once
#include "core/state_machine.h"

namespace engine {
class PublisherSdk;
class Resources;
class Texts;
}  // namespace engine

namespace game {

class GameStateMachine;
class ILoadingCurtain;
class SceneLoader;
class StaticDataService;
namespace legacy {
struct FirebaseParameters;
}

namespace GameStates {

/// The first state. It shows the loading screen and opens the first scene.
class Bootstrap final : public IState {
 public:
  Bootstrap(GameStateMachine& machine, SceneLoader& sceneLoader, StaticDataService& staticData,
            ILoadingCurtain& curtain, engine::Texts& texts)
      : _machine(machine),
        _sceneLoader(sceneLoader),
        _staticData(staticData),
        _curtain(curtain),
        _texts(texts) {}

  void Enter() override { Start().Forget(); }

 private:
  engine::Task<> Start();

  GameStateMachine& _machine;
  SceneLoader& _sceneLoader;
  StaticDataService& _staticData;
  ILoadingCurtain& _curtain;
  engine::Texts& _texts;
};

/// Loads the publisher's remote values and applies them to the game's data, if the build options
/// allow this. Waits for five seconds at most.
class LoadRemoteConfig final : public IState {
 public:
  static constexpr double LongestWait = 5;  // s

  LoadRemoteConfig(GameStateMachine& machine, StaticDataService& staticData,
                   ILoadingCurtain& curtain, engine::PublisherSdk& sdk,
                   engine::Resources& resources, legacy::FirebaseParameters& older)
      : _machine(machine),
        _staticData(staticData),
        _curtain(curtain),
        _sdk(sdk),
        _resources(resources),
        _older(older) {}

  void Enter() override { Start().Forget(); }

 private:
  engine::Task<> Start();
  bool CanUseRemoteConfig() const;

  GameStateMachine& _machine;
  StaticDataService& _staticData;
  ILoadingCurtain& _curtain;
  engine::PublisherSdk& _sdk;
  engine::Resources& _resources;
  legacy::FirebaseParameters& _older;
};

}  // namespace GameStates
}  // namespace game
