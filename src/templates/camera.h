// The camera of every level: one object "Camera" with all views of the game.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

/// What circles around the bike in lobby and garage; see game::CameraOrbit.
inline constexpr const char* CameraOrbitAddress = "CameraOrbit";
void DrawCameraOrbit(engine::SceneObject& orbit);

/// Turns an empty object into it. Its views are asked for through game::CameraFollower.
void DrawCamera(engine::SceneObject& camera);

}  // namespace templates
