// Shows or plays a ride without the rest of the game: a bike with all its effects, the camera of a
// race, and a few cars.
//
//   bench_ride --speed 100 --out out/fast.png
//   bench_ride --speed 70 --turn 1 --at 0.25 …         in a lane change
//   bench_ride --speed 100 --nitro 1 --at 0.8 …
//   bench_ride --speed 60 --crash 1 --at 0.5 …         into the back of a car
//   bench_ride --start 1 …                             the view of the start duel
//   bench_ride --speed 90 --views 2 …                  the second view that the key C shows
//   bench_ride --bike 0 …                              the number of a MotoTypeId
//   bench_ride --quality lightest …                    as on machines without a graphics chip
//   bench_ride --strip 8 --speed 100 …                 eight frames in a row, side by side
//   bench_ride --steady 20                             how steady the bike stays on the screen
//   bench_ride --wav out/ride.wav --seconds 60         records a minute of throttle and brakes
#include <fmt/core.h>

#include <cmath>

#include "../tests/support/ride_stage.h"
#include "bike/moto_death.h"
#include "bike/nitro.h"
#include "bike/steer_target_setter.h"
#include "camera/camera_orbit.h"
#include "effects/bike_sound.h"
#include "engine/audio/sound_file.h"
#include "engine/device/window.h"
#include "engine/render/graphics.h"
#include "engine/render/mesh_renderer.h"
#include "options.h"

using namespace engine;

namespace {

/// A car that drives along its lane. Bikes can crash into it.
class Car : public Component {
 public:
  float speed = 25;

 protected:
  void OnStart() override { Get<RigidBody>()->velocity = transform.Forward() * speed; }
};

void AddCar(game::RideStage& stage, const char* model, Vector3 place, bool isOncoming = false) {
  stage.scene.Create(
      model,
      [&](SceneObject& car) {
        car.layer = game::Layer::Traffic;
        auto& body = car.Add<RigidBody>();
        body.mass = 1500;
        body.useGravity = false;
        body.constraints = FreezeRotation | FreezePositionY;
        auto& box = car.Add<BoxCollider>();
        box.size = {1.8f, 1.3f, 4.5f};
        box.center = {0, 0.85f, 0};
        box.material = {.friction = 0.05f};
        AddModel(car, *stage.game.models.Get(std::string("traffic/") + model),
                 {.shade = Shade::Cast});
        car.Add<Car>();
      },
      nullptr, Pose{place, FromEuler(0, isOncoming ? 180 : 0, 0)});
}

void AddTraffic(game::RideStage& stage, float y, float z) {
  AddCar(stage, "peleus", {2.4f, y, z + 13});
  AddCar(stage, "luna", {-2.0f, y, z + 30});
  AddCar(stage, "minotaurus", {2.2f, y, z + 130});
  AddCar(stage, "peleus", {-6, y, z + 7});
  AddCar(stage, "chandra", {-10, y, z + 27}, true);
  AddCar(stage, "ichor", {-10, y, z + 60}, true);
  AddCar(stage, "flora", {-2, y, z + 95});
}

/// Returns how far the bike is from the middle of the picture, in pixels. The picture is 1280
/// pixels high.
Vector2 PlaceInPicture(const View& view, Vector3 bike) {
  const Vector3 seen = view.eye.PointToLocal(bike + Up * 0.8f);
  return Vector2(seen) * (640 / (seen.z * std::tan(view.fieldOfView / 2 * DegreesToRadians)));
}

/// Measures how calm the bike looks on the screen while it rides over the hills of a real road.
int MeasureSteadiness(game::RideStage& stage, Ref<game::CarControl> bike, float seconds) {
  const auto camera = stage.scene.Find<game::CameraFollower>()->camera;
  Vector2 last{0, 0}, least{1e9f, 1e9f}, most{-1e9f, -1e9f};
  float change = 0, shake = 0;
  Vector2 lastStep{0, 0};
  for (int frame = 0; frame < int(seconds * 60); ++frame) {
    stage.Frames(1);
    const Vector2 now = PlaceInPicture(camera->GetView(), bike->transform.Position());
    if (frame > 1) {
      change = std::max(change, glm::length(now - last));
      shake = std::max(shake, glm::length(now - last - lastStep));
    }
    lastStep = now - last;
    last = now;
    least = glm::min(least, now);
    most = glm::max(most, now);
  }
  fmt::print("x {:.0f} to {:.0f}, y {:.0f} to {:.0f}; at most {:.2f} a frame, changing by {:.2f}\n",
             least.x, most.x, least.y, most.y, change, shake);
  return 0;
}

/// Records the sound of a ride: long throttle, short pauses, and sometimes nitro.
int Listen(game::RideStage& stage, Ref<game::CarControl> bike, const Options& options) {
  audio::Open(audio::Output::Memory);
  const auto sound = bike->GetInChildren<game::BikeSound>();
  const auto engine = bike->GetInChildren<EngineSound>();
  const int frames = int(options.Number("seconds", 60) * 60);
  std::vector<float> samples;
  for (int frame = 0; frame < frames; ++frame) {
    const float second = float(frame) / 60;
    const bool isLifted = std::fmod(second, 15.f) > 12 && second < 50;
    if (isLifted) stage.input.Release();
    if (!isLifted && !stage.input.IsHeld(Key::Tap)) stage.input.Press(Vector2{720, 600});
    if (frame == 33 * 60) {
      bike->nitro->Enable();
      bike->nitro->FillMax();
      bike->nitro->Begin();
    }
    stage.Frames(1);
    const auto heard = audio::TakeRecording();
    samples.insert(samples.end(), heard.begin(), heard.end());
    if (frame % 60 == 0)
      fmt::print("{:3.0f} s  {:5.1f} m/s  gear {}  {:6.0f} revs\n", second, bike->speed,
                 sound->Gear(), engine->currentRpm);
  }
  WriteWav(options.Text("wav"), samples, 2, 48000);
  return 0;
}

}  // namespace

int main(int count, char** words) {
  const Options options(count, words);
  int width = 720, height = 1280;
  std::sscanf(options.Text("size", "720x1280").c_str(), "%dx%d", &width, &height);
  Window window({.title = "ride", .mode = WindowMode::Offscreen, .width = width, .height = height});
  game::RideStage stage;
  auto& graphics = stage.game.services.Get<Graphics>();
  graphics.quality = options.Text("quality") == "lightest" ? Quality::Lightest()
                     : options.Text("quality") == "full"   ? Quality::Full()
                                                           : Quality::FullAndSmooth();
  graphics.SetTarget({.width = width, .height = height});
  // Removes the flat road, because the level brings its own.
  stage.scene.FindByName("Road")->Destroy();
  stage.game.services.Get<game::GameFactory>()
      .Create(options.Text("scene", "coast_sunset"), nullptr, {})
      .Result();
  auto camera = stage.scene.Find<game::CameraFollower>();

  const float speed = options.Number("speed");
  const auto type = game::MotoTypeId(int(options.Number("bike", float(game::MotoTypeId::Cross))));
  auto bike =
      stage.MakeRider({options.Number("x", 0.9f), 0.1f, options.Number("from", 200)}, true, type);
  if (!options.Text("start").empty()) {
    auto rival = stage.MakeRider({-2, 0.1f, bike->transform.Position().z}, false);
    for (const auto& held : {bike, rival})
      held->body->constraints = FreezePositionX | FreezePositionZ;
    SceneObject& target = stage.scene.Create("DragRaceCameraTarget");
    stage.Frames(30);
    const Vector3 at = bike->transform.Position();
    target.transform.SetPosition({0, at.y, at.z + 0.5f});
    camera->DragRaceView(target);
  } else if (!options.Text("lobby").empty()) {
    const auto orbit = stage.game.services.Get<game::GameFactory>().CreateCameraOrbit().Result();
    bike->body->constraints = FreezePositionX | FreezePositionZ;
    stage.Frames(30);
    orbit->transform.SetPosition(bike->transform.Position() + Up * 0.35f);
    camera->GarageView(orbit);
    orbit->Get<game::CameraOrbit>()->Init();
  } else {
    camera->RaceView(bike->object);
  }
  if (!options.Text("wav").empty()) return Listen(stage, bike, options);

  if (speed > 0) stage.input.Press(Vector2{720, 600});
  for (int i = 0; i < 60 * 40 && bike->speed < speed; ++i) stage.Frames(1);
  stage.Frames(int(options.Number("settle", speed > 0 ? 1.5f : 1) * 60));
  if (options.Number("steady") > 0) return MeasureSteadiness(stage, bike, options.Number("steady"));
  const Vector3 at = bike->transform.Position();
  if (options.Text("traffic", "1") != "0" && options.Text("start").empty())
    AddTraffic(stage, at.y, at.z);
  if (options.Number("nitro") > 0) {
    bike->nitro->Enable();
    bike->nitro->FillMax();
    bike->nitro->Begin();
  }
  if (options.Number("turn") != 0)
    bike->Get<game::SteerTargetSetter>()->Set(at.x - 3.5f * options.Number("turn"));
  if (options.Number("release") > 0) stage.input.Release();
  for (int i = int(options.Number("views")); i > 0; --i) camera->NextCamera();
  if (options.Number("crash") > 0) {
    AddCar(stage, "peleus", {at.x, at.y, at.z + 14});
    const auto death = bike->Get<game::MotoDeath>();
    for (int i = 0; i < 90 && !death->IsDied(); ++i) stage.Frames(1);
  }
  const int strip = int(options.Number("strip", 1));
  stage.Frames(int(std::lround(options.Number("at", 0.1f) * 60)));
  const std::string out = options.Text("out", "ride.png");
  for (int i = 0; i < strip; ++i) {
    stage.Frames(strip > 1 ? int(options.Number("every", 1)) : 2, true);
    const std::string file =
        strip > 1 ? out.substr(0, out.size() - 4) + "-" + std::to_string(i) + ".png" : out;
    window.ReadPicture().SavePng(file);
  }
  const Vector3 now = bike->transform.Position();
  const DrawStatistics& drawn = graphics.Statistics();
  fmt::print(
      "{:.1f} m/s at {:.1f} {:.1f} {:.1f}, {:.1f} degrees, {} triangles ({} in all passes), {} "
      "calls\n",
      bike->speed, now.x, now.y, now.z, camera->camera->fieldOfView, drawn.triangles,
      drawn.allTriangles, drawn.calls);
}
