// Builds the garage window with the clubs, their bikes, and a large picture of one bike.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds the templates "Window/GarageWindow", "Window/Upgrades" and "MotoPreview".
void AddGarage(engine::ContentCatalogue& catalogue);

}  // namespace templates
