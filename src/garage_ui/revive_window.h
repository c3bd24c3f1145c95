// After a crash: ride on for a video, as long as the ring lasts. When it is over, or the player
// gives up, the window closes itself and the lose window opens, once.
#pragma once
#include "garage_ui/race_exits.h"
#include "ui/info_popup_window.h"

namespace ads_analytics {
class IAdsService;
}
namespace ui {
class IWindowService;
}

namespace garage_ui {

class ReviveWindow : public WindowWithExits {
 public:
  // --- set by the template
  engine::Ref<engine::Ring> filler;
  engine::Ref<engine::Button> reviveButton, skipButton;
  float timeToLoose = 5;  // s

  void Constructor(ads_analytics::IAdsService& ads, ui::IWindowService& windows, RaceExits& exits);

 protected:
  void Initialize() override;

 private:
  engine::Routine Countdown();
  void ReviveForRewardedVideo();
  void Revive();
  void ShowLooseWindow();
  engine::Task<> ShowInfoPopup(ui::InfoPopupWindow::InfoType type);

  ads_analytics::IAdsService* _ads = nullptr;
  ui::IWindowService* _windows = nullptr;
  RaceExits* _exits = nullptr;
  engine::Routine _countdown;
  engine::Ref<ui::InfoPopupWindow> _popup;
  bool _isOver = false;
};

}  // namespace garage_ui
