#include "app/installer.h"

#include "ads_analytics/install.h"
#include "app/bike_factory.h"
#include "bike/install.h"
#include "core/install.h"
#include "economy/install.h"
#include "engine/container/container.h"
#include "flow/install.h"
#include "modes/install.h"
#include "presentation/install.h"
#include "riders/install.h"
#include "social/install.h"
#include "traffic/install.h"
#include "ui/install.h"
#include "world/install.h"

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
