// Every change of scene. A scene is the template at the address of its name; a built-in one may
// have none and is empty then.
//
//   co_await _sceneLoader.LoadForce(level.SceneName, &_curtain);
#pragma once
#include <string>

#include "engine/async/routine.h"
#include "engine/async/task.h"

namespace engine {
class ContentCatalogue;
class World;
}  // namespace engine

namespace game {

class IAssetPreloader;
class ILoadingCurtain;
class ISendAnalyticService;

class ISceneLoader {
 public:
  virtual ~ISceneLoader() = default;
  /// Replaces the open scenes, unless this one is open. Done when the scene stands.
  virtual engine::Task<> Load(std::string name, ILoadingCurtain* curtain = nullptr) = 0;
  /// Also if it is open already. Content that is not on the device is fetched first; if it does not
  /// come, the curtain offers to try again. Without a curtain that is an error.
  virtual engine::Task<> LoadForce(std::string name, ILoadingCurtain* curtain) = 0;
};

class SceneLoader final : public ISceneLoader {
 public:
  static constexpr float MinDisplayedProgress = 0.2f;

  SceneLoader(engine::World& world, engine::ContentCatalogue& catalogue, IAssetPreloader& preloader,
              ISendAnalyticService& analytics)
      : _world(world), _catalogue(catalogue), _preloader(preloader), _analytics(analytics) {}

  engine::Task<> Load(std::string name, ILoadingCurtain* curtain) override;
  engine::Task<> LoadForce(std::string name, ILoadingCurtain* curtain) override;

 private:
  engine::Task<> Fetch(std::string name, ILoadingCurtain* curtain);
  engine::Routine FakeLoadingBar(ILoadingCurtain* curtain);

  engine::World& _world;
  engine::ContentCatalogue& _catalogue;
  IAssetPreloader& _preloader;
  ISendAnalyticService& _analytics;
};

}  // namespace game
