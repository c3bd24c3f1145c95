// Builds the stand in the lobby, and the bikes and riders on it. These bikes cannot race. See
// shop/shop_view.h.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// Adds the templates "Shop" and "GarageMotoSpawner", and "GarageMoto/…" for each type of bike.
void AddShowroom(engine::ContentCatalogue& catalogue);

}  // namespace templates
