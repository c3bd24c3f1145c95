// After a crash, offers to revive the player for watching a video. A ring counts down. If the time
// runs out or the player gives up, the window for a lost race opens instead.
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
  float timeToLoose = 5;                   // seconds that the player has to decide

  void Constructor(LevelStateMachine& machine, IAdsService& ads, IWindowService& windows,
                   InfoPopups& popups, DeviceDataService& device);

 protected:
  void Initialize() override;

 private:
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
