// Builds the objects for sounds that have no place in the scene: the interface, effects of the race,
// and the music. The classic game has its own interface sounds, which are built here, too.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

void SoundEffects(engine::SceneObject& object);
void Music(engine::SceneObject& object);
void OlderInterfaceSounds(engine::SceneObject& object);

}  // namespace templates
