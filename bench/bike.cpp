// Measures how much processor time a bike needs, and takes pictures of it.
//
//   bench_bike                                     ms a frame on one core: physics, logic, rider
//   bench_bike --out bike.png [--type Cross] [--speed 60] [--to -2] [--view side|back|race|front]
//       … --z 0.35 --y 1.1 --angle 12            closer, at the bars
#include <fmt/core.h>
#include <time.h>

#include <map>

#include "../tests/ride/race_stage.h"
#include "bike/steer_target_setter.h"
#include "engine/device/window.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "options.h"

using namespace engine;

namespace {

double ProcessorSeconds() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

/// Measures frames with and without bikes. Prints the difference, which is the cost of the bikes.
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
  for (int i = 0; i < Bikes; ++i) {
    full.Put();
    full.Seat();
  }
  const double with = perFrame(full);
  fmt::print("one bike: {:.4f} ms a frame (empty road {:.4f}, {} bikes {:.4f})\n",
             (with - without) / Bikes, without, Bikes, with);
  fmt::print("at {:.6f} {:.6f}\n", full.X(),
             // Prints the position. Otherwise the compiler could leave out the whole ride.
             full.bike->body->Position().z);
}

void Draw(const Options& options) {
  // The picture is as wide as the game's window can be at this height.
  constexpr int Width = 1050, Height = 1400;
  Window window({.title = "bike", .mode = WindowMode::Offscreen, .width = Width, .height = Height});
  ride::RaceStage stage;
  auto& graphics = stage.game.services.Get<Graphics>();
  graphics.SetTarget({.width = Width, .height = Height});
  stage.game.services.Get<game::GameFactory>().Create("coast_sunset", nullptr, {}).Forget();
  const auto type = TableOf<game::MotoTypeId>().ValueOf(options.Text("type"));
  stage.Put({15, 11, 15}, 105, static_cast<game::MotoTypeId>(type.value_or(1)));
  stage.Seat();
  if (const float speed = options.Number("speed"); speed > 0) stage.RideUpTo(speed);
  if (!options.Text("to").empty())
    stage.moto->Get<game::SteerTargetSetter>()->Set(options.Number("to"));
  stage.Pass(options.Number("after", 0.3f));

  const std::map<std::string, Vector3> eyes{
      {"side", {-3.4f, 1, 0}},     {"right", {3.4f, 1, 0}},       {"back", {0.3f, 1.5f, -3.4f}},
      {"front", {-1.6f, 1.1f, 3}}, {"quarter", {2, 1.5f, -2.6f}}, {"race", {0.45f, 2.1f, -4.1f}}};
  const std::string view = options.Text("view", "side");
  const bool isRace = view == "race";
  const Vector3 from = eyes.at(view);
  const Vector3 to =
      isRace ? Vector3(0.75f, 1.25f, 16)
             : Vector3(options.Number("x"), options.Number("y", 0.7f), options.Number("z"));
  SceneObject& eye = stage.moto->Child("Camera");  // this camera moves together with the bike
  eye.transform.SetLocalPose({from, LookRotation(to - from)});
  auto& camera = eye.Add<Camera>();
  camera.fieldOfView = options.Number("angle", isRace ? 66 : 50);
  camera.order = 10;
  graphics.hero = stage.moto;
  stage.scene.Frame(true);
  window.ReadPicture().SavePng(options.Text("out"));
}

}  // namespace

int main(int count, char** words) {
  const Options options(count, words);
  if (options.Text("out").empty())
    Measure();
  else
    Draw(options);
}
