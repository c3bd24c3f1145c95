// What stands, rolls and drives on the road besides cars: gates, a train, stones, crates, and the
// signs that announce them. RoadThings sets them up.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddRoadThings(engine::ContentCatalogue& catalogue);

}  // namespace templates
