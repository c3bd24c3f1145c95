// Builds what riders can collect on the road.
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

/// Lets a part of an item flash and fly to the bike that has collected it.
game::PickableItemGet& DrawGet(engine::SceneObject& part, engine::Color flash);

/// Adds the model of an item, and the trigger that notices bikes. Returns the part that flies to
/// the bike.
game::PickableItemGet& DrawPickableBody(engine::SceneObject& object, const char* model,
                                        engine::Color flash);

}  // namespace templates
