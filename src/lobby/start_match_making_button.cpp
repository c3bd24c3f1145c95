/*
 * Shows the button only on suitable levels and, on a press, swaps the lobby for the match making
 * window. OnStart decides once whether the button is visible. Open then checks the network, opens
 * the window, starts the search and removes the lobby last.
 */
#include "lobby/start_match_making_button.h"

#include "core/device_data_service.h"
#include "data/level_description_service.h"
#include "data/level_static_data.h"
#include "data/window_static_data.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "social/match_making_window.h"
#include "ui/info_popup_window.h"
#include "ui/window_service.h"

namespace game {

void StartMatchMakingButton::Constructor(IWindowService& windows,
                                         PersistenceProgressService& progress,
                                         LevelDescriptionService& levels, DeviceDataService& device,
                                         InfoPopups& popups) {
  _windowService = &windows;
  _progress = &progress;
  _levels = &levels;
  _device = &device;
  _popups = &popups;
}

void StartMatchMakingButton::OnStart() {
  const auto& level = _levels->ForLevel(_progress->Player().Progress.CurrentLevelId);
  object.SetActive(level.LevelTypeId == LevelTypeId::Standard && level.OpponentCount > 0);
}

engine::Task<> StartMatchMakingButton::Open() {
  if (!_device->IsInternetEnabled()) co_return _popups->Show(InfoType::NoInternetConnection);
  // Ignores further presses while the window loads. The flag is set after the network check, so a
  // press without a network does not block the next one.
  if (std::exchange(_isOpening, true)) co_return;
  const auto window = co_await _windowService->OpenWindow(WindowTypeId::MatchMaking);
  window->Get<MatchMakingWindow>()->StartMatchMaking();
  lobby->Destroy();
}

}  // namespace game
