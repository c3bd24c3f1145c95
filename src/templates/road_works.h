// Closes a lane on either side of the road: "RoadWorks/Left" and "RoadWorks/Right".
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadWorks(engine::ContentCatalogue& catalogue);

}  // namespace templates
