/*
 * Loads the next scene in a routine, keeps the splash screen up for its shortest time and for the
 * services, and then goes to the first ride or the menu. OnStart decides between the two before
 * the routine starts. Load reports its progress through ShowProgress, which only sets a target;
 * OnUpdate moves the bars there. OnUpdate also checks that the load has begun, and takes over if
 * it has not.
 */
#include "classic/menu/main_menu_loader.h"

#include "classic/levels/level_settings_loader.h"
#include "classic/loading/level_loader.h"
#include "classic/menu/zelq_initializer.h"
#include "classic/rules/game_type.h"
#include "classic/rules/scene_list.h"
#include "core/game_state_machine.h"
#include "core/states.h"
#include "data/level_description_service.h"
#include "engine/device/network.h"
#include "engine/device/settings_store.h"
#include "engine/log.h"
#include "engine/render/graphics.h"

namespace classic {

using engine::Time;

void MainMenuLoader::Constructor(ZelqState& start, AskedMode& asked, engine::SettingsStore& store,
                                 engine::Network& network, engine::ContentCatalogue& catalogue,
                                 game::GameStateMachine& machine, LevelSettingsLoader& firstRide,
                                 LevelLoader& levelLoader, engine::Graphics& graphics) {
  _start = &start;
  _asked = &asked;
  _store = &store;
  _network = &network;
  _catalogue = &catalogue;
  _machine = &machine;
  _firstRide = &firstRide;
  _levelLoader = &levelLoader;
  _graphics = &graphics;
}

/// Loads the next scene. Skips the first ride if the program was started for a certain mode.
void MainMenuLoader::OnStart() {
  motion.Play("Open");
  ShowProgress(0);
  _graphics->MakeReady(shortest);  // prepares the graphics while the game's name covers the screen
  // This call also counts the start, so it must not move behind the check of the asked mode, where
  // && could skip it.
  const bool isFirstLaunch = IsFirstLaunch();
  _isFirstRide = isFirstLaunch && _asked->type == GameType::Unknown;
  _loading = Load();
}

bool MainMenuLoader::IsFirstLaunch() {
  constexpr const char* Key = "LaunchCount";
  const int launches = _store->GetInt(Key);
  _store->SetInt(Key, launches + 1);
  return launches == 0;
}

engine::Routine MainMenuLoader::Load() {
  const double since = Time::RealNow();
  co_await engine::NextFrame();
  _scene =
      _catalogue->Load(SceneList::NameOf(_isFirstRide ? SceneList::FirstRide : SceneList::Menu));
  while (!_scene.IsDone()) {
    ShowProgress(_scene.Progress());
    co_await engine::NextFrame();
  }
  ShowProgress(1);
  // The closing animation is part of the shortest time: with 1.4 s and 0.2 s, this loop ends after
  // 1.2 s at the earliest.
  while (WaitsForStart(since) || Time::RealNow() - since < shortest - CloseTime)
    co_await engine::NextFrame();
  motion.Play("Close");
  co_await engine::RealSeconds(CloseTime);
  Open();
}

// Ends the wait at once if the services are ready or have failed, or if there is no network.
bool MainMenuLoader::WaitsForStart(double since) const {
  return !_start->IsInitialized && !_start->IsError && Time::RealNow() - since < LongestWait &&
         _network->IsReachable();
}

void MainMenuLoader::Open() {
  // Keeps OnUpdate from opening the scene a second time.
  _isOpen = true;
  if (_isFirstRide) {
    _firstRide->Publish();
    _levelLoader->Load();
  } else {
    _machine->Enter<game::GameStates::LoadGarage>(game::GuestLevel);
  }
}

void MainMenuLoader::ShowProgress(float progress) {
  _progress = engine::Clamp01(progress);
}

void MainMenuLoader::OnUpdate() {
  constexpr int FramesToBegin = 3;
  constexpr float Speed = 1.1f;  // how fast the bar fills at most, bars per second
  // A bar needs at least 1 / 1.1 = 0.9 s to fill, even if the scene loads at once.
  for (const auto& bar : progresses)
    bar->fill = engine::MoveTowards(bar->fill, _progress, Speed * Time::Delta());
  // Load waits a frame before it sets `_scene`, so the handle is first checked in the fourth
  // update.
  if (++_frames <= FramesToBegin || _scene.IsValid() || _isOpen) return;
  engine::log::Error("The next scene did not start to load, so it opens directly");
  // Without this, the routine could go on and call Open again.
  _loading.Stop();
  Open();
}

}  // namespace classic
