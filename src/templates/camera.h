// Builds the camera of a level: one object named "Camera" that can show all views of the game.
#pragma once

namespace engine {
class SceneObject;
}

namespace templates {

/// Address of the camera that circles around the bike in the lobby. See game::CameraOrbit.
inline constexpr const char* CameraOrbitAddress = "CameraOrbit";
void DrawCameraOrbit(engine::SceneObject& orbit);

/// Turns an empty object into the level's camera. Choose its view with game::CameraFollower.
void DrawCamera(engine::SceneObject& camera);

}  // namespace templates
