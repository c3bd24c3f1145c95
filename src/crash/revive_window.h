// After a crash: ride on for a video, as long as the ring lasts. When it is over, or the player
// gives up, the window closes itself and the lose window opens, once.
#pragma once
#include "ui/window_base.h"

namespace ads_analytics {
class IAdsService;
}
namespace core {
class IDeviceDataService;
class LevelStateMachine;
}  // namespace core
namespace ui {
class IWindowService;
class InfoPopups;
}  // namespace ui

namespace garage_ui {

class ReviveWindow : public ui::WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Ring> filler;
  engine::Ref<engine::Button> reviveButton;
  engine::Ref<engine::Button> skipButton;  // hidden at first
  float timeToLoose = 5;                   // s

  void Constructor(core::LevelStateMachine& machine, ads_analytics::IAdsService& ads,
                   ui::IWindowService& windows, ui::InfoPopups& popups,
                   core::IDeviceDataService& device);

 protected:
  void Initialize() override;

 private:
  /// The window opens under a thumb that still steers: its last taps are not meant for a video.
  engine::Routine WaitForThumb();
  engine::Routine Countdown();
  bool IsVideoReady() const;
  void ReviveForRewardedVideo();
  void Revive();
  void ShowLooseWindow();

  core::LevelStateMachine* _stateMachine = nullptr;
  ads_analytics::IAdsService* _adsService = nullptr;
  ui::IWindowService* _windowService = nullptr;
  ui::InfoPopups* _infoPopups = nullptr;
  core::IDeviceDataService* _device = nullptr;
  engine::Routine _countdown;
  bool _isOver = false;
};

}  // namespace garage_ui
