#include "engine/container/container.h"
#include "traffic/road_traffic_service.h"
#include "traffic/traffic_stream.h"

namespace game {

void InstallTraffic(engine::Container& services) {
  services.Add<RoadTrafficService>().As<IRoadTraffic>();
  services.Add<TrafficFactory>();
}

}  // namespace game
