// Builds the items on the road that riders can collect.
#pragma once
#include "engine/math.h"

namespace engine {
class ContentCatalogue;
class SceneObject;
}  // namespace engine
namespace game {
class PickableItemGet;
}

namespace templates {

/// Adds a template for each item, such as "Pickable/Coins".
void AddPickables(engine::ContentCatalogue& catalogue);

/// Makes a part of an item flash and fly to the bike that collects the item.
game::PickableItemGet& DrawGet(engine::SceneObject& part, engine::Color flash);

/// Adds an item's model and trigger. Returns the part that flies to the bike that collects the
/// item.
game::PickableItemGet& DrawPickableBody(engine::SceneObject& object, const char* model,
                                        engine::Color flash);

}  // namespace templates
