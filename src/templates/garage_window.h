// Builds the garage window. It shows the clubs with their bikes, and a large image of one bike.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds the templates "Window/GarageWindow", "Window/Upgrades" and "MotoPreview".
void AddGarage(engine::ContentCatalogue& catalogue);

}  // namespace templates
