// Adds all templates to the content catalogue, where data files and the game factory find them by
// their addresses.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void Install(engine::ContentCatalogue& catalogue);

}  // namespace templates
