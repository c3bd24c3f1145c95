// Builds the seven kinds of traffic cars, and the spawner that creates them during a race.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddTraffic(engine::ContentCatalogue& catalogue);

}  // namespace templates
