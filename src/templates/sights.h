// Builds decorations that move when the player comes near, such as a leaping whale. Levels use them
// like any other model, for example "Decor/leaping_whale".
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

void AddSights(engine::ContentCatalogue& catalogue);

}  // namespace templates
