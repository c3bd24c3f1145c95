#include "app/installer.h"

#include "app/install/ads_analytics.h"
#include "app/bike_factory.h"
#include "bike/install.h"
#include "app/install/core.h"
#include "app/install/economy.h"
#include "engine/container/container.h"
#include "flow/install.h"
#include "app/install/modes.h"
#include "app/install/presentation.h"
#include "riders/install.h"
#include "social/install.h"
#include "traffic/install.h"
#include "ui/install.h"
#include "road/install.h"

namespace app {

void InstallRooms(engine::Container& services) {
  core::Install(services);
  economy::Install(services);
  ads_analytics::Install(services);
  social::Install(services);
  presentation::Install(services);
  ui::Install(services);
  world::Install(services);
  traffic::Install(services);
  bike::Install(services);
  riders::Install(services);
  modes::Install(services);
  services.Add<BikeFactory>().As<bike::IBikeFactory>();
  flow::Install(services);
}

}  // namespace app
