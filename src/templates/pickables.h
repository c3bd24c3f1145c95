// What lies on the road to be collected.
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

/// "Pickable/Coins" and the others.
void AddPickables(engine::ContentCatalogue& catalogue);

/// Who takes it sees this part of it flash and fly into his bike.
game::PickableItemGet& DrawGet(engine::SceneObject& part, engine::Color flash);

/// Model and trigger of one. Answers what flies into the bike that takes it.
game::PickableItemGet& DrawPickableBody(engine::SceneObject& object, const char* model,
                                        engine::Color flash);

}  // namespace templates
