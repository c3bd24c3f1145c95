// Says what does not work just now: no internet, no video ready. It comes and goes by itself.
#pragma once
#include <string>

#include "ui/window_base.h"

namespace ui {

class InfoPopupWindow : public WindowBase {
 public:
  enum class InfoType { Nothing, NoInternetConnection, RewardedVideoNotLoaded };

  struct PopupInfo {
    InfoType type;
    std::string text;
    engine::Sprite icon;
    float showTime = 2.5f;  // s
  };

  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Image> icon;
  std::vector<PopupInfo> infos;

  // --- set by whoever opened it
  InfoType infoType = InfoType::Nothing;

  engine::Event<> Shown;

 protected:
  void Initialize() override;

 private:
  engine::Routine CloseLater(float seconds);
};

}  // namespace ui
