// Builds the objects that play sounds outside any scene: the user interface, race effects, music,
// and the classic game.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void SoundEffects(engine::SceneObject& object);
void Music(engine::SceneObject& object);
void OlderInterfaceSounds(engine::SceneObject& object);

}  // namespace templates
