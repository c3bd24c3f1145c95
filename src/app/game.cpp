/*
 * Puts the whole program together. The constructor makes the device, save and content objects,
 * registers them as services, fills the catalogue and applies the choices in the setup, such as a
 * first scene or a trial level. Nothing runs until Start, which enters the first game state. The
 * asset check relies on this split: it creates a Game to read the data and never starts it.
 */
#include "app/game.h"

#include <algorithm>

#include "app/installer.h"
#include "classic/install.h"
#include "content/loading_curtain.h"
#include "core/game_state_machine.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/content/content_error.h"
#include "engine/device/haptics.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/scene/scene.h"
#include "engine/ui/interface.h"
#include "road/layers.h"
#include "sound/music_service.h"
#include "sound/sound_effect_service.h"
#include "sound/ui_sound.h"
#include "start/bootstrap.h"
#include "templates/install.h"
#include "templates/loading_curtain.h"
#include "templates/save_notice.h"
#include "templates/sounds.h"

namespace app {

namespace {

/// Returns a component that stays when the scene changes. Creates it when it is first requested.
template <class T, void (*Template)(engine::SceneObject&)>
T& MakeLasting(engine::Container& services) {
  // The world must already be registered when this runs. The template has to put a T on the object
  // itself, because the result of Get is used without a check.
  auto& world = services.Get<engine::World>();
  engine::SceneObject& object = world.Create(engine::ShortTypeName<T>(), Template);
  world.KeepAcrossScenes(object);
  return *object.Get<T>();
}

}  // namespace

// Some members are built from others: settings and olderFiles from saves, sdk from settings,
// models and texts from resources. C++ initializes members in the order of their declaration in
// the class, so that order must fit. A trial opens the save folder only for reading.
Game::Game(const GameSetup& setup)
    : saves(setup.data,
            setup.trial.empty() ? engine::SaveFolder::Use::Keep : engine::SaveFolder::Use::OnlyRead,
            setup.wait),
      settings(saves),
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
      olderFiles(saves),
      askedRace{setup.level},
      world(&services) {
  const auto add = [&](auto&... parts) { (services.AddInstance(parts), ...); };
  add(saves, settings, resources, catalogue, models, device, app, network, texts, sdk, ads,
      olderFiles, askedRace, world);
  services.Add<engine::Physics>();
  services.Add<engine::Graphics>();
  services.Add<engine::Haptics>();  // does nothing until main.cpp adds a gamepad
  services.AddFrom(MakeLasting<game::LoadingCurtain, templates::LoadingCurtain>)
      .As<game::ILoadingCurtain>();
  services.AddFrom(MakeLasting<game::SoundEffectService, templates::SoundEffects>);
  services.AddFrom(MakeLasting<game::MusicService, templates::Music>);
  services.AddFrom(MakeLasting<game::legacy::UISound, templates::OlderInterfaceSounds>);
  world.System<engine::Interface>().SetLanguage(texts);
  // The catalogue must be filled before BeginIn, which looks up the scene in it.
  templates::Install(catalogue);
  InstallRooms(services);
  if (!setup.scene.empty()) BeginIn(setup.scene);
  if (!setup.trial.empty()) AskForTrial(setup.trial);
  // Returns early if no file of remote values is given, so steps that every game needs belong
  // above this line.
  if (setup.remoteValues.empty()) return;
  sdk.remoteValuesFile = setup.remoteValues;
  services.Get<game::StaticDataService>().Tables().gameConfig->RemoteConifig =
      game::RemoteConfigActivityStatus::Enabled;
}

/// Sets the scene that is opened first. For the classic game, `scene` can also name the mode to
/// play, such as "ClassicSplash/Heist".
void Game::BeginIn(const std::string& scene) {
  // "ClassicSplash/Heist" has its slash at 13: the name is the part before it, and the mode starts
  // at 14. Without a slash, both cuts with std::min keep the positions within the string, so the
  // mode is empty instead of substr throwing.
  const size_t slash = std::min(scene.find('/'), scene.size());
  const std::string name = scene.substr(0, slash);
  services.Get<game::StaticDataService>().Tables().gameConfig->InitialScene = name;
  if (name.starts_with("Classic"))
    classic::Install(services, scene.substr(std::min(slash + 1, scene.size())));
  if (!catalogue.Has(name))
    throw engine::ContentError(
        fmt::format("there is no scene '{}'; ClassicSplash is the classic game", name));
}

// Replaces the level asked for in the setup, so a trial wins if both are given. An unknown name
// throws before anything is changed.
void Game::AskForTrial(const std::string& name) {
  const auto* level = game::FindTrial(name, resources);
  if (!level) throw engine::ContentError("there is no levels/trials/" + name + ".json");
  services.Get<game::LevelDescriptionService>().SetGuest(*level);
  askedRace.level = game::GuestLevel;
}

void Game::Start() {
  game::SetUpLayers(services.Get<engine::Physics>().GetLayers());
  services.Start();
  // Made before the first state is entered and kept across scenes, so the notice is there from the
  // first scene on.
  world.KeepAcrossScenes(world.Create("SaveNotice", templates::SaveNotice));
  services.Get<game::GameStateMachine>().Enter<game::GameStates::Bootstrap>();
}

}  // namespace app
