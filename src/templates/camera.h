// The camera of every level: one object "Camera" with all views of the game.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

/// Turns an empty object into it. Its views are asked for through presentation::CameraFollower.
void DrawCamera(engine::SceneObject& camera);

}  // namespace templates
