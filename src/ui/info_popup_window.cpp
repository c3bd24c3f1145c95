/*
 * Fills a message window from the entry in `infos` that matches its type and closes it after that
 * entry's time. InfoPopups opens the window and hands it the type, which must be set before
 * Initialize looks it up.
 */
#include "ui/info_popup_window.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "core/device_data_service.h"
#include "data/window_static_data.h"
#include "sound/sound_effect_service.h"
#include "ui/window_service.h"

namespace game {

void InfoPopupWindow::Initialize() {
  // If a type is listed twice, the first entry wins.
  const auto info = std::ranges::find(infos, infoType, &PopupInfo::type);
  if (info == infos.end())
    throw std::invalid_argument(fmt::format("Cant find {}", engine::NameOf(infoType)));
  if (info->isTrouble) _soundService->Negative();
  text->Say(info->text);
  // Hides the image when the entry has no icon.
  icon->object.SetActive(static_cast<bool>(info->icon));
  icon->sprite = info->icon;
  CloseLater(info->showTime);
}

engine::Routine InfoPopupWindow::CloseLater(float seconds) {
  co_await engine::RealSeconds(seconds);
  CloseWindow();
}

void InfoPopups::ExplainMissingVideo() {
  Show(_device.IsInternetEnabled() ? InfoType::RewardedVideoNotLoaded
                                   : InfoType::NoInternetConnection);
}

engine::Task<> InfoPopups::Open(InfoType type) {
  const auto window = co_await _windows.OpenWindow(WindowTypeId::PopupInfo);
  window->Get<InfoPopupWindow>()->infoType = type;
}

}  // namespace game
