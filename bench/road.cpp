// Draws a road and its sky without the rest of the game. Use it to see changes in
// assets/levels/roads quickly.
//
//   bench_road coast_sunset --at 1200 --out out/coast.png
//   bench_road coast_sunset --at 0 --to 12000 --count 12 --out out/coast.png
//                                                    twelve pictures: out/coast-00.png and so on
//   bench_road city_dusk --frames 100 --lightest     how long each step of the drawing takes
#include <fmt/core.h>

#include <algorithm>
#include <ctime>

#include "engine/content/resources.h"
#include "engine/device/window.h"
#include "engine/log.h"
#include "engine/render/gl.h"
#include "engine/render/model.h"
#include "engine/render/renderer.h"
#include "options.h"
#include "road/road_ground.h"
#include "road/road_scenery.h"
#include "road/weather_view.h"

using namespace engine;

namespace {

constexpr float Sight = 900;  // the road is drawn up to this distance, m

class RoadView {
 public:
  // Everything that is read from the resources is checked at once, so a misspelt name ends in a
  // ContentError that main prints, not in a null pointer later.
  RoadView(Resources& resources, const std::string& scene) {
    const auto* level = resources.Load<game::LevelScene>("levels/roads/" + scene);
    if (!level) throw ContentError("there is no scene " + scene);
    const auto* plan = resources.Load<game::RoadPlan>("levels/roads/" + level->Road);
    if (!plan) throw ContentError(scene + ": there is no road " + level->Road);
    // Air and weather come from the level itself, unless its Sky names another scene. In that case
    // both are taken from there, and the road stays the level's own.
    const auto* sky = level;
    if (!level->Sky.empty()) sky = resources.Load<game::LevelScene>("levels/roads/" + level->Sky);
    if (!sky) throw ContentError(scene + ": there is no scene " + level->Sky);
    _air = sky->Air;
    // This must follow the copy of the air, because the copy brings the lamps of the scene that
    // lends its sky. The lamps belong to the road that is drawn.
    _air.Lamps = plan->LampLight();
    _weather = sky->Weather;
    _road.emplace(*plan, level->Road);
    _sea = game::BuildSea(*_road);
    _road_.kind = Material::Kind::Road;
    _water.kind = Material::Kind::Water;
    _road_.rim = _water.rim = _land.rim = 0;
  }

  float time = 0;  // time that has passed, s; weather and water depend on it

  // The shot points to the ground meshes, the sea and the materials of this view. Each call
  // replaces `_ground`, so draw a shot before asking for the next one, and keep the view alive
  // until then.
  Shot At(float distance, float speed, float side, float eyeHeight) {
    Shot shot;
    shot.time = time;
    // The ground begins 40 m behind the bike, because the camera stands behind it, but not before
    // the start of the road. At 1200 m it covers 1160 to 2100 m, and at 20 m it covers 0 to 920 m.
    _ground = game::BuildGround(*_road, -4, {}, std::max(0.f, distance - 40), distance + Sight);
    shot.meshes.push_back({.mesh = _ground.asphalt.get(), .material = &_road_});
    shot.meshes.push_back({.mesh = _ground.land.get(), .material = &_land});
    if (_sea) shot.meshes.push_back({.mesh = _sea.get(), .material = &_water});
    for (const game::RoadThing& thing : _road->Things(distance - 160, distance + Sight))
      AddModel(thing.model, ToMatrix(thing.pose) * glm::scale(Matrix4(1), Vector3(thing.size)),
               shot);
    // The list holds the pickables of the road without regard to distance, so it is cut here. At
    // 1200 m only those between 1200 and 1450 m are added.
    for (const game::PickablePlace& item : _road->Pickables())
      if (item.position.z > distance && item.position.z < distance + 250)
        AddModel("pickables/coin", ToMatrix({item.position, NoRotation}), shot);
    AddTraffic(distance, shot);
    const float height = _road->Height(distance);
    // The camera is 4.1 m behind the bike and looks at a point 16 m in front of it. That point
    // follows the height of the road there, so the view tips with a slope. On a flat road it looks
    // down by 0.85 m over 20.1 m, about 2.4 degrees.
    const Vector3 eye{side + 0.25f, height + eyeHeight, distance - 4.1f};
    const Vector3 target{side + 0.35f, _road->Height(distance + 16) + eyeHeight - 0.85f,
                         distance + 16};
    AddModel("bikes/quickglass", ToMatrix({{side, height, distance}, FromEuler(0, 0, -8)}), shot,
             true);
    shot.air = _air;
    shot.hero = Vector3{side, height, distance};
    shot.view.eye = {eye, LookRotation(target - eye)};
    // Height and rise are taken below the camera, not below the bike, since they belong to the
    // view.
    const auto [ground, rise] = _road->InclineAt(eye.z);
    shot.view.groundHeight = ground;
    shot.view.groundRise = rise;
    shot.view.roadBend = game::RoadScenery::Bend * _road->Bend(distance + 120);
    shot.view.travel = Forward * (0.55f * speed);
    // Weather is added last, when the meshes, the air and the view of the shot are already filled
    // in.
    game::WeatherView::Add(_weather, &*_road, shot);
    return shot;
  }

 private:
  void AddModel(const std::string& address, const Matrix4& pose, Shot& shot, bool isSharp = false) {
    const auto model = _library.Get(address);
    const auto simple = _library.GetFar(address);
    for (const ModelPart& part : model->parts) {
      if (!part.mesh) continue;
      // Near and far models are matched by the name of the part. Without a far model, or without a
      // part of that name in it, `simple` stays null.
      const ModelPart* other = simple ? simple->Find(part.name) : nullptr;
      shot.meshes.push_back({.mesh = part.mesh.get(),
                             .simple = other ? other->mesh.get() : nullptr,
                             .pose = pose * model->Place(part),
                             .isSharp = isSharp});
    }
  }

  // The cars stand at fixed places relative to the bike, so two pictures of the same distance can
  // be compared.
  void AddTraffic(float distance, Shot& shot) {
    static constexpr const char* Cars[] = {"luna",  "peleus",  "minotaurus",
                                           "flora", "chandra", "ichor"};
    for (int i = 0; i < 6; ++i) {
      // Cars alternate between two lines: the first is at x -2, 22 m ahead, and the last at x 2,
      // 192 m ahead.
      const float z = distance + 22 + 34.f * float(i), x = i % 2 ? 2.f : -2.f;
      AddModel(std::string("traffic/") + Cars[i], ToMatrix({{x, _road->Height(z), z}, NoRotation}),
               shot);
      // The oncoming car is 8 m to the side and turned round. Counting from the other end of the
      // list gives each pair two different models.
      AddModel(std::string("traffic/") + Cars[5 - i],
               ToMatrix({{x - 8, _road->Height(z), z}, FromEuler(0, 180, 0)}), shot);
    }
  }

  ModelLibrary _library;
  // Optional, because the layout can be built only after the constructor has loaded the plan.
  std::optional<game::RoadLayout> _road;
  game::GroundMeshes _ground;
  std::shared_ptr<Mesh> _sea;
  Atmosphere _air;
  game::Weather _weather;
  Material _road_, _water, _land;
};

/// Draws frames without a pause. Prints the processor time of a frame, and the shortest time of
/// each step.
void Measure(Renderer& renderer, const Shot& shot, const DrawTarget& target, int frames) {
  const auto draw = [&] {
    renderer.Draw(shot, target);
    // Waits until OpenGL has carried out the commands. Otherwise the work of one frame could run
    // into the next.
    glFinish();
  };
  const std::clock_t start = std::clock();
  for (int i = 0; i < frames; ++i) draw();
  fmt::print("{:.1f} ms of processor time a frame\n",
             1000. * double(std::clock() - start) / CLOCKS_PER_SEC / frames);

  // Passes are measured in a second round, so that the cost of measuring stays out of the frame
  // time above.
  renderer.SetMeasuring(true);
  std::vector<DrawStatistics::Pass> least;
  for (int i = 0; i < frames; ++i) {
    draw();
    const auto& passes = renderer.Statistics().passes;
    // Takes the first frame as it is, and starts again if the number of passes changes, so `least`
    // and `passes` can share an index.
    if (least.size() != passes.size()) least = passes;
    for (size_t k = 0; k < passes.size(); ++k)
      least[k].milliseconds = std::min(least[k].milliseconds, passes[k].milliseconds);
  }
  for (const auto& pass : least) fmt::print("  {:<26}{:6.1f}\n", pass.name, pass.milliseconds);
  renderer.SetMeasuring(false);
}

}  // namespace

int main(int argc, char** argv) try {
  const Options options(argc, argv);
  int width = 540, height = 960;
  options.Size(width, height);
  const int count = int(options.Number("count", 1)), frames = int(options.Number("frames"));
  const float from = options.Number("at"), to = options.Number("to", from);
  const std::string out = options.Text("out", "road.png");
  Quality quality = options.Has("lightest") ? Quality::Lightest() : Quality::FullAndSmooth();
  // Comes after the choice of quality, so --samples overrides either of the two.
  quality.samples = int(options.Number("samples", float(quality.samples)));

  Resources resources(Resources::FindFolder());
  Window window({.title = "road", .mode = WindowMode::Offscreen, .width = width, .height = height});
  Renderer renderer(quality);
  RoadView view(resources, options.first.empty() ? "coast_sunset" : options.first);
  view.time = options.Number("time");
  for (int i = 0; i < count; ++i) {
    // Both ends are included: 12 pictures from 0 to 12000 m are about 1091 m apart. A single
    // picture has no step, and count - 1 would be zero.
    const float distance = count > 1 ? Lerp(from, to, float(i) / float(count - 1)) : from;
    const Shot shot = view.At(distance, options.Number("speed", 1), options.Number("side", -0.7f),
                              options.Number("height", 2.1f));
    const DrawTarget target{.width = width, .height = height};
    for (int k = 0; k < 2; ++k) renderer.Draw(shot, target);
    const size_t dot = out.rfind('.');
    const std::string file =
        count > 1 ? fmt::format("{}-{:02}{}", out.substr(0, dot), i, out.substr(dot)) : out;
    window.ReadPicture().SavePng(file);
    const DrawStatistics& drawn = renderer.Statistics();
    fmt::print("{} at {:.0f} m: {} triangles, {} in all passes, {} draw calls\n", file, distance,
               drawn.triangles, drawn.allTriangles, drawn.calls);
    if (frames > 0) Measure(renderer, shot, target, frames);
  }
} catch (const std::exception& error) {
  fmt::print(stderr, "{}\n", error.what());
  return 1;
}
