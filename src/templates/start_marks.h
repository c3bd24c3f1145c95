// Builds the marks on the first metres of a race with a duel. Behind the last mark, bikes may
// change lanes.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddStartMarks(engine::ContentCatalogue& catalogue);

}  // namespace templates
