// What stands between two races: the stand with its effects, the bikes that are only looked at, and
// the rider beside them. See shop/shop_view.h.
#pragma once

namespace engine {
class ContentCatalogue;
}

namespace templates {

/// "Shop", "GarageMotoSpawner", "GarageMoto/…" for each type of bike, and "ItemShop_Personage".
void AddShowroom(engine::ContentCatalogue& catalogue);

}  // namespace templates
