// Builds road works that close a lane, on the left ("RoadWorks/Left") or on the right
// ("RoadWorks/Right").
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadWorks(engine::ContentCatalogue& catalogue);

}  // namespace templates
