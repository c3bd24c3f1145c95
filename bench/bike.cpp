// What one bike costs, and how it looks.
//
//   bench_bike                                     ms a frame on one core, physics and logic
//   bench_bike --out bike.png [--type Cross] [--speed 60] [--to -2] [--view side|back|race|front]
#include <fmt/core.h>
#include <time.h>

#include <cstring>
#include <map>

#include "../tests/ride/race_stage.h"
#include "bike/steer_target_setter.h"
#include "engine/device/window.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"

using namespace engine;

namespace {

using Options = std::map<std::string, std::string>;

double ProcessorSeconds() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

/// Frames with bikes less frames without, so that what every frame costs is left out.
void Measure() {
  constexpr int Frames = 6000, Bikes = 8;
  const auto perFrame = [](ride::RaceStage& stage) {
    stage.Pass(2);
    const double start = ProcessorSeconds();
    stage.Pass(Frames / 60.);
    return (ProcessorSeconds() - start) / Frames * 1000;
  };
  ride::RaceStage empty, full;
  const double without = perFrame(empty);
  full.input.Press(Vector2{720, 600});
  for (int i = 0; i < Bikes; ++i) full.Put();
  const double with = perFrame(full);
  fmt::print("one bike: {:.4f} ms a frame (empty road {:.4f}, {} bikes {:.4f})\n",
             (with - without) / Bikes, without, Bikes, with);
  fmt::print("at {:.6f} {:.6f}\n", full.X(),
             full.bike->body->Position().z);  // changes with the ride
}

void Draw(Options& options) {
  Window window({.title = "bike", .mode = WindowMode::Offscreen, .width = 1000, .height = 700});
  ride::RaceStage stage;
  auto& graphics = stage.game.services.Get<Graphics>();
  graphics.SetTarget({.width = 1000, .height = 700});
  stage.game.services.Get<core::IGameFactory>().Create("coast_sunset", nullptr, {}).Forget();
  const auto type = TableOf<core::MotoTypeId>().ValueOf(options["type"]);
  stage.Put({15, 11, 15}, 105, static_cast<core::MotoTypeId>(type.value_or(1)));
  stage.Seat();
  const float speed = options.contains("speed") ? std::stof(options["speed"]) : 0;
  if (speed > 0) stage.RideUpTo(speed);
  if (options.contains("to"))
    stage.moto->Get<bike::SteerTargetSetter>()->Set(std::stof(options["to"]));
  stage.Pass(options.contains("after") ? std::stof(options["after"]) : 0.3);

  const std::map<std::string, Vector3> eyes{{"side", {-3.4f, 1, 0}},
                                            {"right", {3.4f, 1, 0}},
                                            {"back", {0.3f, 1.5f, -3.4f}},
                                            {"front", {-1.6f, 1.1f, 3}},
                                            {"race", {0.45f, 2.1f, -4.1f}}};
  const Vector3 place = stage.bike->body->Position() + stage.bike->body->velocity * (1 / 60.f);
  const Vector3 from = place + eyes.at(options["view"].empty() ? "side" : options["view"]);
  const Vector3 to = place + (options["view"] == "race" ? Vector3(0.75f, 1.25f, 16) : Up * 0.7f);
  auto& eye = stage.scene.Create("Camera", [&](SceneObject& object) {
    auto& camera = object.Add<Camera>();
    camera.fieldOfView = options["view"] == "race" ? 66 : 40;
    camera.order = 10;
  });
  eye.transform.SetPose({from, LookRotation(to - from)});
  graphics.hero = stage.moto;
  stage.scene.Frame(true);
  window.ReadPicture().SavePng(options["out"]);
}

}  // namespace

int main(int count, char** words) {
  Options options;
  for (int i = 1; i + 1 < count; i += 2) options[words[i] + 2] = words[i + 1];
  if (options.contains("out"))
    Draw(options);
  else
    Measure();
}
