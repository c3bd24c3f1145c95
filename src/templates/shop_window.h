// The item shop, with the figure that tries items on.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds "Window/Shop".
void AddShop(engine::ContentCatalogue& catalogue);

}  // namespace templates
