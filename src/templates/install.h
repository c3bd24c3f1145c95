// Puts every template into the content catalogue, under the address by which static data and the
// game factory ask for it.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void Install(engine::ContentCatalogue& catalogue);

}  // namespace templates
