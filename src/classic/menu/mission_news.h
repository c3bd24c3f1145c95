// Shows the progress of missions after a run, when the menu opens. It disappears if the player goes
// to another page.
#pragma once
#include "classic/menu/menu_news.h"
#include "classic/menu/menu_pages.h"
#include "classic/missions/mission_displays.h"

namespace classic {

class MissionNews final : public engine::Component, public IMenuNews {
 public:
  engine::Ref<MissionProgressShower> shower;  // set by the template

  /// Returns at once, because nobody has to close this display.
  engine::Task<> Tell() override {
    Get<MenuPages>()->Opened.Add(this, &MissionNews::PageOpened);
    shower->Show();
    co_return;
  }

 private:
  void PageOpened(MenuPage) { shower->object.SetActive(false); }
};

}  // namespace classic
