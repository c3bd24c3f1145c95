// Builds the camera of a level: an object named "Camera" that has all views of the game.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

/// Address of the arm that turns the camera round the bike in the lobby. See game::CameraOrbit.
inline constexpr const char* CameraOrbitAddress = "CameraOrbit";
void DrawCameraOrbit(engine::SceneObject& orbit);

/// Turns an empty object into the camera of the level. game::CameraFollower switches its views.
void DrawCamera(engine::SceneObject& camera);

}  // namespace templates
