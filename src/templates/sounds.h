// Builds the objects that play sounds outside any scene: interface, race effects, music, and the
// older interface's sounds.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void SoundEffects(engine::SceneObject& object);
void Music(engine::SceneObject& object);
void OlderInterfaceSounds(engine::SceneObject& object);

}  // namespace templates
