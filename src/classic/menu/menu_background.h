// A neon frame around the buttons of the menu. Each time another page opens, the frame lights up,
// moves to the buttons of this page, and fades out.
#pragma once
#include "classic/menu/menu_pages.h"

namespace classic {

class UIBackground final : public engine::Rectangle {
 public:
  engine::Color neon;  // colour of the frame; set by the template

  void Activate(MenuPage page);

 protected:
  void Refresh(float realSeconds) override;
  void Paint(engine::Brush& brush) const override;

 private:
  engine::Box _shown{0, 0, 0, 0}, _target{0, 0, 0, 0};
  float _shine = 0;  // brightness of the frame: 1 when a page opens, then falling to 0
};

/// Moves the frame to the buttons of the open page.
class BackgroundGuide final : public engine::Component {
 public:
  engine::Ref<UIBackground> background;  // the neon frame around the buttons; set by the template

 protected:
  void OnStart() override {
    Get<MenuPages>()->Opened.Add(this, [this](MenuPage page) { background->Activate(page); });
  }
};

}  // namespace classic
