// Paint on the first metres of a race with a duel: as far as every bike keeps its lane.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddStartMarks(engine::ContentCatalogue& catalogue);

}  // namespace templates
