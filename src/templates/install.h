// Adds all templates to the content catalogue. Static data and the game factory find them there by
// address.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void Install(engine::ContentCatalogue& catalogue);

}  // namespace templates
