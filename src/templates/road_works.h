// Builds the road works that close a lane: "RoadWorks/Left" or "RoadWorks/Right".
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadWorks(engine::ContentCatalogue& catalogue);

}  // namespace templates
