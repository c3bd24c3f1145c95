// How far the missions have come in the last run, told when the menu opens after it. Whoever goes
// on to another page has seen enough: it stays behind with the one on which it began.
#pragma once
#include "classic/menu/menu_news.h"
#include "classic/menu/menu_pages.h"
#include "classic/missions/mission_displays.h"

namespace classic {

class MissionNews final : public engine::Component, public IMenuNews {
 public:
  engine::Ref<MissionProgressShower> shower;  // set by the template

  /// Nobody has to close it, so nobody waits for its end.
  engine::Task<> Tell() override {
    Get<MenuPages>()->Opened.Add(this, &MissionNews::PageOpened);
    shower->Show();
    co_return;
  }

 private:
  void PageOpened(MenuPage) { shower->object.SetActive(false); }
};

}  // namespace classic
