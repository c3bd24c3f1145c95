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

class AssetPreloaderService;
class ILoadingCurtain;
class SendAnalyticService;

class SceneLoader {
 public:
  static constexpr float MinDisplayedProgress = 0.2f;

  SceneLoader(engine::World& world, engine::ContentCatalogue& catalogue,
              AssetPreloaderService& preloader, SendAnalyticService& analytics)
      : _world(world), _catalogue(catalogue), _preloader(preloader), _analytics(analytics) {}

  /// Replaces the open scenes, unless this one is open. Done when the scene stands.
  engine::Task<> Load(std::string name, ILoadingCurtain* curtain = nullptr);
  /// Also if it is open already. Content that is not on the device is fetched first; if it does not
  /// come, the curtain offers to try again. Without a curtain that is an error.
  engine::Task<> LoadForce(std::string name, ILoadingCurtain* curtain);
  /// The same for other content that the scene will need.
  engine::Task<> Fetch(std::string address, ILoadingCurtain* curtain);

 private:
  engine::Routine FakeLoadingBar(ILoadingCurtain* curtain);

  engine::World& _world;
  engine::ContentCatalogue& _catalogue;
  AssetPreloaderService& _preloader;
  SendAnalyticService& _analytics;
};

}  // namespace game
