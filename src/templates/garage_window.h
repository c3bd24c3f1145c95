// The garage window: clubs and their bikes, and the stage for the large image of a bike.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds "Window/GarageWindow" with its tour, "Window/Upgrades" and "MotoPreview".
void AddGarage(engine::ContentCatalogue& catalogue);

}  // namespace templates
