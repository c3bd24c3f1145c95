// Marks on the first metres of a race with a duel. They end where bikes may leave their lanes.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddStartMarks(engine::ContentCatalogue& catalogue);

}  // namespace templates
