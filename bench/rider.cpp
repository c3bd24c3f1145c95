// Shows riders without a race. They sit on one bike of each family, side by side on a road, drawn
// as in the game.
//
//   bench_rider --out out/sit.png                              all seven bikes, from the side
//   bench_rider --view back --play Arm_Left --at 0.18 …       a punch
//   bench_rider --only SportMoto --throw 40 --at 0.7 …        thrown off at 40 m/s
//   bench_rider --only SportMoto --ride 40 --to -2 …          at 40 m/s, changing lanes
//   bench_rider --measure 1000                                 time per rider, over 1000 frames
#include <fmt/core.h>

#include <chrono>

#include "../tests/riders/stage.h"
#include "bike/steer_target_setter.h"
#include "data/item_static_data.h"
#include "engine/animation/animator.h"
#include "engine/device/window.h"
#include "engine/render/gl.h"
#include "engine/render/graphics.h"
#include "options.h"
#include "riders/combined_skin_viewer.h"
#include "riders/damage_effect_view.h"
#include "riders/personage_ik_visualizer.h"

using namespace engine;

namespace {

// An eye point and the point it looks at, both in world space, with the field of view in degrees.
// The camera's rotation comes from to - from, so the two points must differ.
struct Look {
  Vector3 from, to;
  float fieldOfView;
};
// Picks the camera for a view name. Only back, front and the fallback move away as width grows;
// race, quarter and crash ignore it. An unknown name gives the side view without a message.
Look LookAt(const std::string& view, Vector3 middle, float width) {
  if (view == "race")
    return {middle + Vector3(0.45f, 2.1f, -4.1f), middle + Vector3(0.75f, 1.25f, 16), 66};
  if (view == "back") return {middle + Vector3(0, 1.3f, -3.2f - width), middle + Up * 0.85f, 36};
  if (view == "front") return {middle + Vector3(0, 1.3f, 3.2f + width), middle + Up * 0.85f, 36};
  if (view == "quarter") return {middle + Vector3(2.2f, 1.6f, -2.8f), middle + Up * 0.85f, 40};
  if (view == "crash") return {middle + Vector3(2, 1, -3), middle + Forward, 60};
  // Subtracting -1 raises the eye by 1. Seven bikes from the side give width 5.6, so the eye
  // stands 3 + 0.85 * 5.6 = 7.76 to the left of the middle.
  return {middle - Vector3(3 + 0.85f * width, -1, 0), middle + Up * 0.85f, 36};
}

/// Measures how much time seven riders need: on their bikes, switched off, and thrown off.
void Measure(int frames) {
  game::Stage stage;
  stage.scene.Create("Road", [](SceneObject& road) {
    road.layer = game::Layer::Level;
    road.Add<PlaneCollider>();
  });
  std::vector<Ref<game::PersonageControl>> all;
  for (const game::Family& family : game::Families) {
    SceneObject& bike = stage.MakeBike(family, Right * (float(all.size()) * 5));
    bike.Get<game::CarControl>()->SetEnabled(false);
    all.push_back(stage.Seat(bike));
  }
  // The result is the mean over count frames, so runs of different lengths can be compared.
  const auto time = [&](int count) {  // returns how long a frame takes, µs
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < count; ++i) stage.scene.Frame(false);
    return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start)
               .count() /
           count;
  };
  // The result is dropped on purpose: these frames keep start-up costs out of the first
  // measurement.
  time(100);
  const double sitting = time(frames);
  // The bikes and riders stay in the scene, so this run is the baseline: what it lacks compared
  // with sitting is the cost of the poses.
  for (const auto& rider : all) rider->PersonageIK->SetEnabled(false);
  const double off = time(frames);
  for (const auto& rider : all) rider->Die(40);
  // Fixed, whatever frames is: in a long run, riders who have come to rest would pull the mean
  // down.
  constexpr int FlightFrames = 120;  // number of frames in which the riders fly or slide
  const double thrown = time(FlightFrames);
  const double count = double(all.size());
  // The flight was timed per frame, but the result is per physics step, hence the ratio. If a step
  // took 0.02 s and a frame 0.0167 s, the cost per frame would be multiplied by about 1.2.
  fmt::print("{:.1f} µs a pose, {:.0f} µs a physics step of a thrown rider\n",
             (sitting - off) / count,
             (thrown - off) / count * Time::PhysicsStep / Time::RealDelta());
}

// Puts the chosen helmet and clothes on every rider. The helmet needs its exact name, whereas set
// is a prefix, so one value can put on several pieces. A name that matches nothing changes
// nothing.
void Dress(game::Stage& stage, const std::vector<Ref<game::PersonageControl>>& riders,
           const Options& options) {
  const auto& data = stage.game.services.Get<game::StaticDataService>();
  if (!options.Text("helmet").empty()) {
    for (const game::HelmetStaticData* helmet : data.AllHelmsStaticData())
      if (engine::NameOf(helmet->HelmetTypeId) == options.Text("helmet"))
        for (const auto& rider : riders) {
          const auto skin = rider->GetInChildren<game::CombinedSkinViewer>();
          skin->EnableHair(true);
          skin->ShowHelmet(*helmet).Forget();
        }
  }
  if (!options.Text("set").empty()) {
    for (const game::ClothStaticData* cloth : data.AllClothStaticData())
      if (engine::NameOf(cloth->ClothTypeID).starts_with(options.Text("set")))
        for (const auto& rider : riders)
          rider->GetInChildren<game::CombinedSkinViewer>()->ShowClothElement(*cloth).Forget();
  }
}

/// Plays the animation or effect from the command line, or throws the rider off the bike.
void Act(SceneObject& bike, game::PersonageControl& rider, const Options& options, float speed) {
  if (const std::string play = options.Text("play"); !play.empty())
    bike.Get<Animator>()->Play(play);
  if (options.Text("effect") == "angry") rider.AngryEffect->SetActive(true);
  if (options.Text("effect") == "hit") {
    rider.DamageEffect->SetPower(game::balance::DamagePower::Hard);
    rider.DamageEffect->Show();
  }
  // Tests the text and not the number, so --throw 0 still throws the rider, at speed 0.
  if (options.Text("throw").empty()) return;
  bike.Get<RigidBody>()->velocity = Forward * speed;
  rider.Die(speed);
}

}  // namespace

int main(int count, char** words) {
  const Options options(count, words);
  // Leaves before the window is created, as measuring needs no picture. The comma turns the void
  // call into exit code 0.
  if (const float frames = options.Number("measure"); frames > 0) return Measure(int(frames)), 0;
  int width = 1500, height = 400;
  options.Size(width, height);
  // Declared before the stage, so it is destroyed after it.
  Window window(
      {.title = "rider", .mode = WindowMode::Offscreen, .width = width, .height = height});
  game::Stage stage;
  World& world = stage.scene;
  auto& graphics = stage.game.services.Get<Graphics>();
  graphics.SetTarget({.width = width, .height = height});
  stage.game.services.Get<game::GameFactory>()
      .Create(options.Text("scene", "coast_overcast"), nullptr, {})
      .Forget();

  const std::string only = options.Text("only"), view = options.Text("view", "side");
  const bool isSide = view == "side";
  std::vector<Ref<SceneObject>> bikes;
  std::vector<Ref<game::PersonageControl>> riderOf;
  for (const game::Family& family : game::Families) {
    if (!only.empty() && only != family.name) continue;
    // The row runs along z for the side view and along x for the others, so that it lies across
    // the picture. From the side, the third bike stands at z = 40 - 5.2 = 34.8.
    const float along = float(bikes.size()) * (isSide ? 2.6f : 1.7f);
    const Vector3 place = isSide ? Vector3(2, 0, 40 - along) : Vector3(2 - along, 0, 40);
    bikes.push_back(stage.MakeBike(family, place));
    riderOf.push_back(stage.Seat(*bikes.back(), options.Text("rival").empty()));
  }
  // Everything below relies on at least one bike, because it uses bikes[0] and the middle one.
  if (bikes.empty()) return fmt::print("there is no family '{}'\n", only), 1;

  const float speed = options.Number("throw", options.Number("speed", 20));
  const bool rides = !options.Text("ride").empty();
  const auto frames = [&](float seconds) {
    // Rounding matters: 1 / 60.f must give exactly one frame, and cutting off could make it none.
    // 0.18 s is 10.8 and becomes 11 frames.
    for (int i = int(std::lround(seconds * 60)); i > 0; --i) {
      stage.input.NextFrame();
      for (const auto& bike : bikes) {  // lets riders on standing bikes move as if they rode
        auto control = bike->Get<game::CarControl>();
        if (!rides) control->speed = speed;
        if (!rides) control->wheelGrounded = options.Text("jump").empty();
      }
      world.Frame(false);
    }
  };
  // Must come before the first call of frames. Without --ride the bikes are held in place, and
  // their speed comes from the lambda above.
  for (const auto& bike : bikes) {
    bike->Get<game::CarControl>()->SetEnabled(rides);
    if (!rides) bike->Get<RigidBody>()->constraints = FreezeAll;
  }
  if (rides) {
    auto control = bikes[0]->Get<game::CarControl>();
    control->steer->TriggerPosition = 2;
    stage.input.Press(Vector2{720, 600});
    // Gives up after 600 frames, ten seconds, so a speed the bike can't reach doesn't hang the
    // program.
    for (int i = 0; i < 600 && control->speed < options.Number("ride"); ++i) frames(1 / 60.f);
    // The first bike starts at x = 2 in both layouts, so the default keeps its lane and --to -2
    // moves it 4 sideways. The time in --at counts from here.
    bikes[0]->Get<game::SteerTargetSetter>()->Set(options.Number("to", 2));
    frames(options.Number("at", 0.25f));
    const Vector3 place = bikes[0]->transform.Position(), turn = bikes[0]->transform.Euler();
    // DeltaAngle makes the lean signed: an Euler angle of 350 prints as -10.
    fmt::print("at {:.1f} {:.1f} {:.1f}, {:.1f} m/s, leaning {:.0f} degrees, Turn {:.2f}\n",
               place.x, place.y, place.z, control->speed, DeltaAngle(0, turn.z),
               bikes[0]->Get<Animator>()->Value("Turn"));
  }
  // Gives the bikes a second to settle, since the camera is placed by where they stand afterwards.
  if (!rides) frames(1);
  const Look look = LookAt(view, bikes[bikes.size() / 2]->transform.Position(),
                           isSide ? float(bikes.size()) * 0.8f : float(bikes.size()));
  graphics.hero = bikes[0];
  auto& eye = world.Create("Camera", [&](SceneObject& object) {
    auto& camera = object.Add<Camera>();
    camera.fieldOfView = options.Number("angle", look.fieldOfView);
    camera.order = 10;
  });
  eye.transform.SetPose({look.from, LookRotation(look.to - look.from)});

  Dress(stage, riderOf, options);
  for (size_t i = 0; i < bikes.size(); ++i) Act(*bikes[i], *riderOf[i], options, speed);
  // Here --at counts from the start of the animation, effect or throw. A ride has already used it
  // up above.
  if (!rides) frames(options.Number("at", 0.5f));
  // The thrown rider may be far from the bikes by now, so the camera moves to the hip of the first
  // one.
  if (!options.Text("throw").empty()) {
    const Vector3 hip = riderOf[0]->Root()->transform.Position();
    const Look after = LookAt("crash", hip, 0);
    eye.transform.SetPose({after.from, LookRotation(after.to - after.from)});
    fmt::print("hip at {:.1f} {:.1f} {:.1f}\n", hip.x, hip.y, hip.z);
  }
  for (int i = 0; i < 2; ++i) {
    if (rides) {
      // The bike moves on during the frame about to be drawn, so the camera aims where it will be.
      // At 40 m/s and 60 frames a second that is 0.67 m ahead.
      const Look now = LookAt(
          view,
          bikes[0]->transform.Position() + bikes[0]->Get<RigidBody>()->velocity * Time::RealDelta(),
          0);
      eye.transform.SetPose({now.from, LookRotation(now.to - now.from)});
    }
    world.Frame(true);
  }
  gl::ReadPicture(width, height).SavePng(options.Text("out", "rider.png"));
}
