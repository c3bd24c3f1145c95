#include "app/game.h"

#include "app/installer.h"
#include "core/content/loading_curtain.h"
#include "core/persistence/i_persistence_progress_service.h"
#include "core/persistence/player_data.h"
#include "core/startup/bootstrap.h"
#include "core/state_machine/game_state_machine.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "templates/install.h"
#include "templates/loading_curtain.h"
#include "world/layers.h"

namespace app {

namespace {

core::LoadingCurtain& MakeCurtain(engine::Container& services) {
  auto& world = services.Get<engine::World>();
  auto& object = world.Create(templates::LoadingCurtainAddress, templates::LoadingCurtain);
  return *object.Get<core::LoadingCurtain>();
}

}  // namespace

Game::Game(const GameSetup& setup)
    : _level(setup.level),
      settings(setup.data.empty() ? engine::SettingsStore() : engine::SettingsStore(setup.data)),
      resources(engine::Resources::FindFolder(setup.assets)),
      models(resources.Folder() / "models"),
      device(engine::DeviceFacts::Read()),
      app{.name = "Corvanta 3D",
          .id = "com.corvanta.game",
          .version = Version,
          .engineVersion = Version},
      network(setup.hasNetwork),
      texts(resources.Folder() / "texts", device.language),
      sdk(settings),
      olderFiles(setup.data),
      world(&services) {
  services.AddInstance(settings);
  services.AddInstance(resources);
  services.AddInstance(catalogue);
  services.AddInstance(models);
  services.AddInstance(device);
  services.AddInstance(app);
  services.AddInstance(network);
  services.AddInstance(texts);
  services.AddInstance(sdk);
  services.AddInstance(ads);
  services.AddInstance(analytics);
  services.AddInstance(olderFiles);
  services.AddInstance(world);
  services.Add<engine::Physics>();
  services.Add<engine::Graphics>();
  services.AddFrom<core::LoadingCurtain>(MakeCurtain).As<core::ILoadingCurtain>();
  templates::Install(catalogue);
  InstallRooms(services);
}

void Game::Start() {
  world::SetUpLayers(services.Get<engine::Physics>().GetLayers());
  services.Start();
  if (_level) services.Get<core::IPersistenceProgressService>().Loaded.Add(this, &Game::GoToLevel);
  services.Get<core::GameStateMachine>().Enter<core::GameStates::Bootstrap>();
}

void Game::GoToLevel() {
  services.Get<core::IPersistenceProgressService>().Player().Progress.Level = *_level;
}

}  // namespace app
