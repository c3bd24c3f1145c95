#include "templates/camera.h"

#include "camera/camera_director.h"
#include "camera/camera_intersect.h"
#include "camera/camera_script.h"
#include "camera/camera_shaker.h"
#include "camera/crash_cameras.h"
#include "camera/showroom_cameras.h"
#include "camera/turning_sun.h"
#include "garage/camera_orbit.h"

namespace templates {

void DrawCamera(engine::SceneObject& camera) {
  using namespace game;
  auto& host = camera.Add<CameraFollower>();
  auto& eye = camera.Add<engine::Camera>();
  auto& bloom = camera.Add<engine::BloomEffect>();
  auto& edges = camera.Add<engine::VignetteEffect>();
  camera.Add<engine::ColorCurvesEffect>();
  auto& chase = camera.Add<CameraScript>();
  chase.vignetteEffect = edges;
  chase.cameraIntersect = camera.Add<CameraIntersect>();
  auto& shaker = camera.Add<CameraShaker>();
  shaker.audioSpectrum = camera.Add<AudioSpectrum>();
  chase.shaker = shaker;

  host.camera = eye;
  host.bloomEffect = bloom;
  host.vignetteEffect = edges;
  host.cameraViews = {chase, camera.Add<FirstPersonCamera>()};
  auto& showroom = camera.Add<GarageCameraCalculator>();
  showroom.fieldOfView = 36;  // from afar: the sun is large behind the bike
  host.garageView = showroom;
  host.shopView = camera.Add<ShopCameraCalculator>();
  auto& duel = camera.Add<DragRaceCameraCalculator>();
  duel.offset.x = 5.3f;  // on this side of the rails and lamps
  duel.offset.y = 0.95f;
  host.dragRaceView = duel;
  host.deathView = camera.Add<MotoDeathCamera>();
  camera.Add<CameraDirector>().follower = host;
  camera.Add<TurningSun>().follower = host;
}

/// Along the road into the sun; the bike stands across it.
void DrawCameraOrbit(engine::SceneObject& orbit) {
  constexpr float Distance = 9, First = 10.5f;  // m
  auto& rig = orbit.Add<game::CameraOrbit>();
  rig.preset = {.SputnikOffset = -Distance, .PositionOffset = {0, 0.15f, 0}, .Euler = {4, 0, 0}};
  engine::SceneObject& eye = orbit.Child("Sputnik");
  eye.transform.SetLocalPosition({0, 0, -First});  // it comes closer as the lobby opens
  rig.sputnik = eye;
  orbit.Add<game::OrbitRotator>().orbit = rig;
}

}  // namespace templates
