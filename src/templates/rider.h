// The rider figure, and everything it can wear.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace templates {

/// A skeleton that can be posed, dressed and thrown off.
void DrawRider(engine::SceneObject& rider);

/// Off his bike: see riders/item_shop_personage.h.
void DrawStandingRider(engine::SceneObject& figure);

/// Addresses "Personage/…", "Cloth/…" and "Helmet/…" of the static data.
void AddRiders(engine::ContentCatalogue& catalogue);

}  // namespace templates
