// Says what does not work just now: no internet, no video ready. It comes and goes by itself.
#pragma once
#include <string>

#include "engine/enum_names.h"
#include "ui/window_base.h"

namespace presentation {
class ISoundEffectService;
}

namespace ui {

NAMED_ENUM(InfoType, Nothing, NoInternetConnection, RewardedVideoNotLoaded);

class InfoPopupWindow : public WindowBase {
 public:
  struct PopupInfo {
    InfoType type;
    std::string text;
    engine::Sprite icon;    // may be none
    float showTime = 2.5f;  // s
  };

  // --- set by the template
  engine::Ref<engine::Text> text;
  engine::Ref<engine::Image> icon;
  std::vector<PopupInfo> infos;

  // --- set by whoever opened it
  InfoType infoType = InfoType::Nothing;

  void Constructor(presentation::ISoundEffectService& sounds) { _soundService = &sounds; }

 protected:
  void Initialize() override;

 private:
  engine::Routine CloseLater(float seconds);

  presentation::ISoundEffectService* _soundService = nullptr;
};

}  // namespace ui
