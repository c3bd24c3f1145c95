// After a crash: ride on for a video, as long as the ring lasts. When it is over, or the player
// gives up, the window closes itself and the lose window opens, once.
#pragma once
#include "ui/window_base.h"

namespace game {

class DeviceDataService;
class IAdsService;
class IWindowService;
class InfoPopups;
class LevelStateMachine;

class ReviveWindow : public WindowBase {
 public:
  // --- set by the template
  engine::Ref<engine::Ring> filler;
  engine::Ref<engine::Button> reviveButton;
  engine::Ref<engine::Button> skipButton;  // hidden at first
  float timeToLoose = 5;                   // s

  void Constructor(LevelStateMachine& machine, IAdsService& ads, IWindowService& windows,
                   InfoPopups& popups, DeviceDataService& device);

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

  LevelStateMachine* _stateMachine = nullptr;
  IAdsService* _adsService = nullptr;
  IWindowService* _windowService = nullptr;
  InfoPopups* _infoPopups = nullptr;
  DeviceDataService* _device = nullptr;
  engine::Routine _countdown;
  bool _isOver = false;
};

}  // namespace game
