#include "app/game.h"

#include "ads_analytics/ad_panel.h"
#include "ads_analytics/rating_question.h"
#include "ads_analytics/support_page.h"
#include "app/installer.h"
#include "content/loading_curtain.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "start/bootstrap.h"
#include "core/game_state_machine.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "sound/ui_sound.h"
#include "sound/music_service.h"
#include "sound/sound_effect_service.h"
#include "templates/install.h"
#include "templates/loading_curtain.h"
#include "templates/publisher_panels.h"
#include "templates/sounds.h"
#include "road/layers.h"

namespace app {

namespace {

/// A component that no closing scene takes along, made when somebody first asks for it.
template <class T, void (*Template)(engine::SceneObject&)>
T& MakeLasting(engine::Container& services) {
  auto& world = services.Get<engine::World>();
  auto& object = world.Create(std::string(engine::ShortTypeName<T>()), Template);
  world.KeepAcrossScenes(object);
  return *object.Get<T>();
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
  services.AddFrom(MakeLasting<core::LoadingCurtain, templates::LoadingCurtain>)
      .As<core::ILoadingCurtain>();
  services.AddFrom(MakeLasting<presentation::SoundEffectService, templates::SoundEffects>)
      .As<presentation::ISoundEffectService>();
  services.AddFrom(MakeLasting<presentation::MusicService, templates::Music>)
      .As<presentation::IMusicService>();
  services.AddFrom(MakeLasting<presentation::legacy::UISound, templates::OlderInterfaceSounds>);
  services.AddFrom(MakeLasting<ads_analytics::AdPanel, templates::AdPanel>).Eager();
  services.AddFrom(MakeLasting<ads_analytics::RatingQuestion, templates::RatingQuestion>).Eager();
  services.AddFrom(MakeLasting<ads_analytics::SupportPage, templates::SupportPage>).Eager();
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
