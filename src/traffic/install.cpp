/*
 * Registers the traffic service and the traffic factory in the container it is given.
 */
#include "engine/container/container.h"
#include "traffic/road_traffic.h"
#include "traffic/traffic_stream.h"

namespace game {

void InstallTraffic(engine::Container& services) {
  services.Add<RoadTrafficService>();
  services.Add<TrafficFactory>();
}

}  // namespace game
