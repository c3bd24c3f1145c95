#include "ui/info_popup_window.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "presentation/sound_effect_service.h"

namespace ui {

void InfoPopupWindow::Initialize() {
  const auto info = std::ranges::find(infos, infoType, &PopupInfo::type);
  if (info == infos.end())
    throw std::invalid_argument(fmt::format("Cant find {}", engine::NameOf(infoType)));
  _soundService->Negative();
  text->text = info->text;
  icon->object.SetActive(static_cast<bool>(info->icon));
  icon->sprite = info->icon;
  CloseLater(info->showTime);
}

engine::Routine InfoPopupWindow::CloseLater(float seconds) {
  co_await engine::RealSeconds(seconds);
  CloseWindow();
}

}  // namespace ui
