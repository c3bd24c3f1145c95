// Builds the marks on the road after the start line. In a race with a duel, bikes must keep their
// lane up to the last mark.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddStartMarks(engine::ContentCatalogue& catalogue);

}  // namespace templates
