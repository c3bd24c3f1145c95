// Builds the rider's model, the clothes and the helmets.
#pragma once

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine

namespace templates {

/// Adds a rider that can be posed, dressed and thrown off a bike.
void DrawRider(engine::SceneObject& rider);

/// Adds a standing rider without a bike. See riders/item_shop_personage.h.
void DrawStandingRider(engine::SceneObject& figure);

/// Adds the templates "Personage/…", "Cloth/…" and "Helmet/…", which the static data use.
void AddRiders(engine::ContentCatalogue& catalogue);

}  // namespace templates
