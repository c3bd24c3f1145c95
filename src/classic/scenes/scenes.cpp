/*
 * Registers the functions that build a run and its objects with the content catalogue, each under
 * the address by which it is requested. A table holds the scenes with a single address, and three
 * loops compose the addresses of families that share one function.
 */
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
  constexpr std::pair<const char*, engine::Template::Build> Scenes[]{
      {SetUpRun::Address, DrawRun},
      {"Classic/Gate", DrawGate},
      {"Classic/TimeGate", DrawTimeGate},
      {"Classic/KnockoutGate", DrawKnockoutGate},
      {EndlessObjectCreator::GateAddress, DrawEndlessGate},
      {EndlessObjectCreator::BoosterAddress, DrawBooster},
      {BoosterShopOpener::Address, DrawBoosterShop},
      {RoadGems::GemAddress, DrawGem},
      {RoadGems::HeapAddress, DrawGemHeap},
      {RoadGems::TicketAddress, DrawTicket},
      {"Classic/Siren", DrawSiren},
      {"Classic/Boss", DrawBoss},
      {"Classic/Safe", DrawSafe},
      {AccidentSite::Address, DrawAccident},
  };
  for (const auto& [address, draw] : Scenes) catalogue.Add(address, draw);
  // Appends the kind to the base address, so three addresses lead to the same function.
  for (const char* kind : {"1", "2", "3"})
    catalogue.Add(std::string(CrystalItem::Address) + kind, DrawCrystal);
  // For example, "Classic/Poster/tea" is drawn by DrawBillboard.
  for (const char* poster : {"trams", "tea", "tyres"})
    catalogue.Add(std::string("Classic/Poster/") + poster, DrawBillboard);
  // Takes the names from the table of bike types, so a type added there gets its ghost without a
  // change here.
  for (const auto& [type, name] : engine::TableOf<game::MotoTypeId>().Entries())
    catalogue.Add(OpponentVisualizer::Address + std::string(name), DrawGhost);
}

}  // namespace classic
