#include "templates/camera.h"

#include "camera/camera_director.h"
#include "camera/camera_intersect.h"
#include "camera/camera_orbit.h"
#include "camera/camera_script.h"
#include "camera/camera_shaker.h"
#include "camera/crash_cameras.h"
#include "camera/first_person_camera.h"
#include "camera/showroom_cameras.h"
#include "camera/turning_sun.h"
#include "camera/victory_camera.h"

namespace templates {

void DrawCamera(engine::SceneObject& camera) {
  using namespace game;
  auto& host = camera.Add<CameraFollower>();
  auto& eye = camera.Add<engine::Camera>();
  camera.Add<engine::BloomEffect>();
  auto& edges = camera.Add<engine::VignetteEffect>();
  camera.Add<engine::ColorCurvesEffect>();
  auto& chase = camera.Add<CameraScript>();
  chase.vignetteEffect = edges;
  chase.cameraIntersect = camera.Add<CameraIntersect>();
  auto& shaker = camera.Add<CameraShaker>();
  shaker.audioSpectrum = camera.Add<AudioSpectrum>();
  chase.shaker = shaker;

  host.camera = eye;
  host.vignetteEffect = edges;
  host.cameraViews = {chase, camera.Add<FirstPersonCamera>()};
  auto& showroom = camera.Add<GarageCameraCalculator>();
  showroom.fieldOfView = 50;
  // What the interface covers: the row of levels at the top, and the upgrade cards at the bottom.
  showroom.covered = {.above = 520, .below = 988};
  host.garageView = showroom;
  auto& duel = camera.Add<DragRaceCameraCalculator>();
  duel.covered = {.above = 900};  // covered by the dial of the duel
  host.dragRaceView = duel;
  host.deathView = camera.Add<MotoDeathCamera>();
  host.flightView = camera.Add<ThrownRiderCamera>();
  host.victoryView = camera.Add<VictoryCamera>();
  camera.Add<CameraDirector>().follower = host;
  camera.Add<TurningSun>().follower = host;
}

/// Puts the camera low and close to the bike, which stands sideways. The camera looks along the
/// road into the sun.
void DrawCameraOrbit(engine::SceneObject& orbit) {
  // Distance from the camera to the bike, m. When the lobby opens, the camera comes closer: from
  // `FirstDistance` to `Distance`.
  constexpr float Distance = 6.2f, FirstDistance = 7.7f;
  auto& rig = orbit.Add<game::CameraOrbit>();
  rig.preset = {.SputnikOffset = -Distance, .PositionOffset = {0, 0.17f, 0}, .Euler = {3.4f, 0, 0}};
  engine::SceneObject& eye = orbit.Child("Sputnik");
  eye.transform.SetLocalPosition({0, 0, -FirstDistance});
  rig.sputnik = eye;
  orbit.Add<game::OrbitRotator>().orbit = rig;
}

}  // namespace templates
