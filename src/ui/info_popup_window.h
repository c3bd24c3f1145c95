// A short message that closes by itself. It explains why something does not work, such as a missing
// connection. It can also explain a counter that the player tapped.
//
//   if (!_ads.IsRewardedVideoReady(place)) return _popups.ExplainMissingVideo();
#pragma once
#include <string>

#include "engine/async/task.h"
#include "engine/enum_names.h"
#include "ui/button_actions.h"
#include "ui/window_base.h"

namespace game {

class DeviceDataService;
class IWindowService;
class SoundEffectService;

NAMED_ENUM(InfoType, Nothing, NoInternetConnection, RewardedVideoNotLoaded, Money, Stars, Cups);

class InfoPopupWindow : public WindowBase {
 public:
  struct PopupInfo {
    InfoType type;
    std::string text;
    engine::Sprite icon;    // optional
    float showTime = 2.5f;  // time until the message closes, s
    bool isTrouble = true;  // true for a problem, which has its own sound
  };

  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Image> icon;
  std::vector<PopupInfo> infos;

  // --- set by the caller that opens the window
  InfoType infoType = InfoType::Nothing;

  void Constructor(SoundEffectService& sounds) { _soundService = &sounds; }

 protected:
  void Initialize() override;

 private:
  engine::Routine CloseLater(float seconds);

  SoundEffectService* _soundService = nullptr;
};

/// Opens short messages. A message closes as soon as another one or a window opens.
class InfoPopups {
 public:
  InfoPopups(IWindowService& windows, DeviceDataService& device)
      : _windows(windows), _device(device) {}

  void Show(InfoType type) { Open(type).Forget(); }
  void ExplainMissingVideo();

 private:
  engine::Task<> Open(InfoType type);

  IWindowService& _windows;
  DeviceDataService& _device;
};

/// Shows a message when the button is clicked.
class ExplainButton final : public ButtonAction {
 public:
  InfoType info = InfoType::Nothing;  // set by the template

  void Constructor(InfoPopups& popups) { _popups = &popups; }
  void Act() override { _popups->Show(info); }

 private:
  InfoPopups* _popups = nullptr;
};

}  // namespace game
