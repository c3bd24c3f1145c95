// Builds the item shop. A figure in the shop wears the selected items.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds the template "Window/Shop".
void AddShop(engine::ContentCatalogue& catalogue);

}  // namespace templates
