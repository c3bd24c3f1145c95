#include "app/installer.h"

#include "app/bike_factory.h"
#include "app/install/ads_analytics.h"
#include "app/install/core.h"
#include "app/install/economy.h"
#include "app/install/modes.h"
#include "app/install/presentation.h"
#include "bike/install.h"
#include "engine/container/container.h"
#include "flow/install.h"
#include "riders/install.h"
#include "road/install.h"
#include "social/install.h"
#include "traffic/install.h"
#include "ui/install.h"

namespace app {

void InstallRooms(engine::Container& services) {
  game::InstallCore(services);
  game::InstallEconomy(services);
  game::InstallAdsAnalytics(services);
  game::InstallSocial(services);
  game::InstallPresentation(services);
  game::InstallUi(services);
  game::InstallRoad(services);
  game::InstallTraffic(services);
  game::InstallBike(services);
  game::InstallRiders(services);
  game::InstallModes(services);
  services.Add<BikeFactory>().As<game::IBikeFactory>();
  game::InstallFlow(services);
}

}  // namespace app
