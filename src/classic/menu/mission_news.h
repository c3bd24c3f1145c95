// How far the missions have come in the last run, told when the menu opens after it.
#pragma once
#include "classic/menu/menu_news.h"
#include "classic/missions/mission_displays.h"

namespace classic {

class MissionNews final : public engine::Component, public IMenuNews {
 public:
  engine::Ref<MissionProgressShower> shower;  // set by the template

  engine::Task<> Tell() override { co_await shower->Show(); }
};

}  // namespace classic
