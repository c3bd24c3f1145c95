// Builds riders, their clothes and their helmets.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace templates {

/// Builds a rider who can sit on a bike, wear clothes, and be thrown off.
void DrawRider(engine::SceneObject& rider);

/// Builds a rider who stands, for the shop. See riders/item_shop_personage.h.
void DrawStandingRider(engine::SceneObject& figure);

/// Adds the templates "Personage/…", "Cloth/…" and "Helmet/…". Data files use these addresses.
void AddRiders(engine::ContentCatalogue& catalogue);

}  // namespace templates
