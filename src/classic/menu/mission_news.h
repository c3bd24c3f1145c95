// Shows the progress of missions in the menu after a run. The display disappears when another page
// opens.
#pragma once
#include "classic/menu/menu_news.h"
#include "classic/menu/menu_pages.h"
#include "classic/missions/mission_displays.h"

namespace classic {

class MissionNews final : public engine::Component, public IMenuNews {
 public:
  engine::Ref<MissionProgressShower> shower;  // shows the progress; set by the template

  void Constructor(const MenuReturn& wayBack) { _page = wayBack.page; }

  /// Shows the progress and returns at once, because this display closes by itself. Shows nothing
  /// if the player has already gone to another page.
  engine::Task<> Tell() override {
    const auto pages = Get<MenuPages>();
    if (pages->Current() != _page) co_return;
    pages->Opened.Add(this, &MissionNews::PageOpened);
    shower->Show();
    co_return;
  }

 private:
  void PageOpened(MenuPage) { shower->object.SetActive(false); }

  MenuPage _page = MenuPage::Main;  // the page that opened first
};

}  // namespace classic
