// Builds the page with options for testers.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddProgressOptions(engine::ContentCatalogue& catalogue);

}  // namespace templates
