#include "classic/menu/passed_news.h"

#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/widgets/menu_notice.h"

namespace classic {

/// Shows a notice if the player has just finished a Cyber map or the campaign. Returns false if no
/// notice was shown.
bool PassedNews::ShowNews() {
  if (_jobs->TakePassedCampaign()) {
    ShowNotice(*this, "Campaign won! It starts over, harder this time");
    return true;
  }
  const CyberManager::Map* map = _cyber->TakePassedMap();
  if (!map) return false;
  const std::string name = world.System<engine::Interface>().Language().Get(map->name);
  switch (map->winBonus.Type) {
    case BonusType::Gem:
      ShowNotice(*this, "{0} cleared: {1} gems", name, map->winBonus.Count);
      return true;
    case BonusType::Ticket:
      ShowNotice(*this, "{0} cleared: {1} tickets", name, map->winBonus.Count);
      return true;
    case BonusType::Skin:
      ShowNotice(*this, "{0} cleared: there's a new colour in the garage", name);
      return true;
    case BonusType::Nothing:
      return false;
  }
  return false;
}

/// Shows the notice, if there is one, and waits until the player has had time to read it.
engine::Task<> PassedNews::Tell() {
  const auto notice = world.Find<MenuNotice>();
  if (ShowNews() && notice) co_await engine::RealSeconds(notice->time);
}

}  // namespace classic
