// The seven kinds of traffic cars, and the spawner that creates them.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddTraffic(engine::ContentCatalogue& catalogue);

}  // namespace templates
