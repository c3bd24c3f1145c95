// What wakes beside the road as a race comes by. Whoever decorates a level uses them as any model:
// "Decor/leaping_whale".
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddSights(engine::ContentCatalogue& catalogue);

}  // namespace templates
