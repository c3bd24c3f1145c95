// What lies on the road to be collected.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// "Pickable/Coins" and the others.
void AddPickables(engine::ContentCatalogue& catalogue);

}  // namespace templates
