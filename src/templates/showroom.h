// What stands between two races: the stand with its effects, the bikes that are only looked at, and
// the rider beside them. See shop/shop_view.h.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// "Shop", "GarageMotoSpawner", and "GarageMoto/…" for each type of bike.
void AddShowroom(engine::ContentCatalogue& catalogue);

}  // namespace templates
