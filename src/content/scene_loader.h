// Changes the scene. Each scene is a template, and its address is the name of the scene. A scene
// without a template is empty.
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

  /// Opens a scene and closes the current ones. Does nothing if the scene is already open.
  engine::Task<> Load(std::string name, ILoadingCurtain* curtain = nullptr);
  /// Opens a scene, even if it is already open. If necessary, downloads it first. If the download
  /// fails, the loading screen offers to try again. Without a loading screen, throws.
  engine::Task<> LoadForce(std::string name, ILoadingCurtain* curtain);
  /// Downloads other content that the scene needs. Handles failures like LoadForce.
  engine::Task<> Fetch(std::string address, ILoadingCurtain* curtain);

 private:
  engine::Routine FakeLoadingBar(ILoadingCurtain* curtain);

  engine::World& _world;
  engine::ContentCatalogue& _catalogue;
  AssetPreloaderService& _preloader;
  SendAnalyticService& _analytics;
};

}  // namespace game
