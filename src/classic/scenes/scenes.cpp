#include "classic/scenes/scenes.h"

#include "classic/boosters/booster_shop.h"
#include "classic/endless/endless_objects.h"
#include "classic/endless/opponent_visualizer.h"
#include "classic/pickups/crystals.h"
#include "classic/pickups/road_gems.h"
#include "classic/run/set_up_run.h"
#include "classic/scenery/accident_exposition.h"
#include "engine/content/content_catalogue.h"

namespace classic {

void AddScenes(engine::ContentCatalogue& catalogue) {
  catalogue.Add(SetUpRun::Address, DrawRun);
  catalogue.Add("Classic/Gate", DrawGate);
  catalogue.Add(RoadGems::GemAddress, DrawGem);
  catalogue.Add(RoadGems::HeapAddress, DrawGemHeap);
  catalogue.Add(RoadGems::TicketAddress, DrawTicket);
  for (const char* kind : {"1", "2", "3"})
    catalogue.Add(std::string(CrystalItem::Address) + kind, DrawCrystal);
  catalogue.Add(BoosterShopOpener::Address, DrawBoosterShop);
  catalogue.Add("Classic/Siren", DrawSiren);
  catalogue.Add("Classic/Boss", DrawBoss);
  catalogue.Add(EndlessObjectCreator::GateAddress, DrawEndlessGate);
  catalogue.Add(EndlessObjectCreator::BoosterAddress, DrawBooster);
  for (const auto& [type, name] : engine::TableOf<game::MotoTypeId>().Entries())
    catalogue.Add(OpponentVisualizer::Address + std::string(name), DrawGhost);
  catalogue.Add("Classic/Safe", DrawSafe);
  for (const char* poster : {"trams", "tea", "tyres"})
    catalogue.Add(std::string("Classic/Poster/") + poster, DrawBillboard);
  catalogue.Add("Classic/TimeGate", DrawTimeGate);
  catalogue.Add(AccidentSite::Address, DrawAccident);
  catalogue.Add("Classic/KnockoutGate", DrawKnockoutGate);
}

}  // namespace classic
