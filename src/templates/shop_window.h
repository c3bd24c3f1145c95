// The item shop, with the figure that tries things on.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// "Window/Shop".
void AddShop(engine::ContentCatalogue& catalogue);

}  // namespace templates
