#include "classic/pickups/install.h"

#include "classic/pickups/coin_counter.h"
#include "classic/pickups/overtake_counter.h"
#include "classic/pickups/road_gems.h"
#include "classic/rules/near_miss.h"
#include "data/static_data_service.h"
#include "data/window_static_data.h"
#include "engine/container/container.h"

namespace classic {

void InstallPickups(engine::Container& services) {
  services.Add<CoinCounter>();
  services.Add<OvertakeCounter>();
  services.Add<FB_NearMissRewar>();
  // Where the roads have their coins, gems lie now.
  auto& items = services.Get<game::StaticDataService>().Tables().pickableItems;
  items.Get(game::PickableTypeId::Coins).Prefab = RoadGems::GemAddress;
}

}  // namespace classic
