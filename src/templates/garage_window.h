// The garage: clubs and their bikes, the large picture, and the stage it is taken on.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// "Window/GarageWindow" and its tour, "Window/Upgrades", and "MotoPreview".
void AddGarage(engine::ContentCatalogue& catalogue);

}  // namespace templates
