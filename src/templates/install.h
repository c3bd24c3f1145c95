// Adds all templates to the content catalogue. Static data and the game factory use the addresses
// of the templates.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void Install(engine::ContentCatalogue& catalogue);

}  // namespace templates
