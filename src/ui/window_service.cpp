/*
 * Loads window templates, creates windows from them and keeps references for CleanUp(). Both
 * public ways to open a window go through Open(), which can be suspended while loading; a counter
 * tells it whether CleanUp() ran in the meantime.
 */
#include "ui/window_service.h"

#include <algorithm>

#include "content/asset_provider.h"
#include "data/static_data_service.h"
#include "data/window_static_data.h"
#include "engine/scene/scene.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "ui/info_popup_window.h"

namespace game {

WindowService::WindowService(engine::World& world, StaticDataService& staticData,
                             AssetProviderService& assets, PersistenceProgressService& progress,
                             ISaveLoadService& saves)
    : _world(world), _staticData(staticData), _assets(assets), _progress(progress), _saves(saves) {}

WindowService::Opening WindowService::OpenWindow(WindowTypeId type) {
  return Open(_staticData.ForWindow(type).AssetReference);
}

// The address is taken by value, so the coroutine keeps its own copy while it is suspended.
WindowService::Opening WindowService::Open(std::string address) {
  // Remembered before the wait. If it is 3 here and CleanUp() makes it 4 during loading, the
  // window is not created.
  const int cleanUps = _cleanUps;
  engine::Template* window = co_await _assets.Load<engine::Template>(address);
  if (!window) throw engine::ContentError(address + " should be a template");
  // Gives up if the scene has changed while the window was loading.
  if (cleanUps != _cleanUps) throw engine::Gone();
  // Drops empty references, so the list does not keep growing between cleanups.
  std::erase(_windows, nullptr);
  // Closes short messages that are still open, because messages are drawn in front of windows and
  // would hide the new window.
  for (const auto& message : _world.FindAll<InfoPopupWindow>()) message->CloseWindow();
  engine::Ref<engine::SceneObject> opened = window->Create(_world);
  _windows.push_back(opened);
  co_return opened;
}

WindowService::Opening WindowService::OpenOnceShowedWindow(OnceShowedWindowTypeId type) {
  const auto window = co_await Open(_staticData.ForWindow(type).AssetReference);
  // Reached only when the window has opened, because an exception from Open() skips the record and
  // the save. The check avoids a second entry for the same type.
  if (CanOpenOnceShowedWindow(type)) _progress.Player().OnceShowedWindowsData.push_back(type);
  _saves.SaveProgress();
  co_return window;
}

bool WindowService::CanOpenOnceShowedWindow(OnceShowedWindowTypeId type) const {
  return std::ranges::count(_progress.Player().OnceShowedWindowsData, type) == 0;
}

void WindowService::CleanUp() {
  ++_cleanUps;
  // The member is emptied first, so the loop runs over its own list and is not disturbed if
  // _windows changes during Destroy().
  for (const auto& window : std::exchange(_windows, {}))
    if (window) window->Destroy();
}

}  // namespace game
