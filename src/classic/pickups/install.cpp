#include "classic/pickups/install.h"

#include "classic/pickups/coin_counter.h"
#include "classic/pickups/overtake_counter.h"
#include "classic/pickups/road_gems.h"
#include "classic/rules/near_miss.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "data/template_static_data.h"
#include "engine/container/container.h"

namespace classic {

void InstallPickups(engine::Container& services) {
  services.Add<CoinCounter>();
  services.Add<OvertakeCounter>();
  services.Add<FB_NearMissRewar>();
  // Replaces the main game's coins on the road by gems, and its stars by tickets.
  auto& items = services.Get<game::StaticDataService>().Tables().pickableItems;
  using enum game::PickableTypeId;
  items.Get(Coins).Prefab = RoadGems::GemAddress;
  items.Get(CoinsGroup).Prefab = RoadGems::HeapAddress;
  items.Get(Prestige).Prefab = RoadGems::TicketAddress;
}

}  // namespace classic
