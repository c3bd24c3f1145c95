// Builds the shop for helmets and clothes. A figure wears what the player selects.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds the template "Window/Shop".
void AddShop(engine::ContentCatalogue& catalogue);

}  // namespace templates
