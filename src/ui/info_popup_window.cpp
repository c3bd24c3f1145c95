#include "ui/info_popup_window.h"

#include <stdexcept>

namespace ui {

void InfoPopupWindow::Initialize() {
  const auto info = std::ranges::find(infos, infoType, &PopupInfo::type);
  if (info == infos.end())
    throw std::invalid_argument("Cant find " + std::to_string(static_cast<int>(infoType)));
  text->text = info->text;
  icon->sprite = info->icon;
  Shown();
  CloseLater(info->showTime);
}

engine::Routine InfoPopupWindow::CloseLater(float seconds) {
  co_await engine::RealSeconds(seconds);
  CloseWindow();
}

}  // namespace ui
