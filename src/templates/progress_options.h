// Builds the page on which testers can change options and progress.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddProgressOptions(engine::ContentCatalogue& catalogue);

}  // namespace templates
