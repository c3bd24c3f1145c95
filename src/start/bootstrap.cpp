/*
 * Runs the first two states of the start as coroutines, each of which enters the next state as its
 * last step. Remote values are merged into the static data before LoadProgress begins, so saved
 * progress is converted with the changed data.
 */
#include "start/bootstrap.h"

#include "content/i_loading_curtain.h"
#include "content/scene_loader.h"
#include "core/game_state_machine.h"
#include "data/firebase_parameters.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "engine/async/wait.h"
#include "engine/device/facts.h"
#include "engine/log.h"
#include "engine/scene/time.h"
#include "engine/sdk/publisher_sdk.h"
#include "engine/sdk/texts.h"
#include "start/load_progress.h"
#include "start/remote_config.h"
#include "start/remote_import.h"

namespace game::GameStates {

namespace {
constexpr bool IsEditor = engine::ThisPlatform == engine::Platform::Editor;
}

engine::Task<> Bootstrap::Start() {
  _curtain.ShowFirst();
  _curtain.ShowProgress(0.05f);
  const GameStaticData& options = _staticData.GameConfig();
  if (options.NeedOverrideLanguage) _texts.SetLanguage(engine::NameOf(options.EditorLanguage));
  co_await _sceneLoader.Load(options.InitialScene);
  _machine.Enter<LoadRemoteConfig>();
}

bool LoadRemoteConfig::CanUseRemoteConfig() const {
  using enum RemoteConfigActivityStatus;
  switch (_staticData.GameConfig().RemoteConifig) {
    case Enabled:
    case EnabledWithoutAutoGeneration_Debug:
      return true;
    case BuildOnly:
      // Keeps the shipped data in the editor, while builds for devices use the remote values.
      return !IsEditor;
    default:
      return false;
  }
}

engine::Task<> LoadRemoteConfig::Start() {
  _curtain.ShowFirst();
  _curtain.ShowProgress(0.1f);
  if (CanUseRemoteConfig()) {
    const double start = engine::Time::Now();
    engine::RemoteValues values = _sdk.ReadRemoteValues();
    // The values were already read once above, so no frame is lost if they are there. The time is
    // checked once per frame, so the wait can exceed the limit by a frame.
    while (!values.isLoaded && engine::Time::Now() - start <= LongestWait) {
      co_await engine::NextFrame();
      values = _sdk.ReadRemoteValues();
    }
    if (!values.isLoaded)
      engine::log::Error("Config loaded slower then {}s. It was skip", LongestWait);
    RemoteConfig config;
    config.Read(values.json, values.source);
    ImportRemoteValues(_staticData.Tables(), _resources, config);
    // Replaced only if a readable level order was received; otherwise the present one stays.
    if (config.levelOrders) _older.LevelOrder = std::move(*config.levelOrders);
    engine::log::Info("Remote Config Loaded! It takes {:.1f}s", engine::Time::Now() - start);
  }
  _machine.Enter<LoadProgress>();
}

}  // namespace game::GameStates
