// The race picture without the game: a wet coast road at dusk with the shipped models, seen by the
// race camera. Writes what it draws and tells what each pass costs.
//
//   bench_picture --out out/picture.png            the full step
//   bench_picture --lightest --frames 200          how long frames take while they flow
//   bench_picture --samples 4 --size 1440x2560 …   for posters
#include <fmt/core.h>

#include <chrono>
#include <cstring>

#include "engine/device/window.h"
#include "engine/log.h"
#include "engine/render/gl.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/model.h"
#include "engine/render/renderer.h"

using namespace engine;

namespace {

constexpr float RoadLeft = -12, RoadRight = 4, RoadLength = 1200;

class Coast {
 public:
  Coast() {
    _ground.kind = Material::Kind::Road;
    _ground.rim = 0;
    _water.kind = Material::Kind::Water;
    _bike.rim = 1;
    _flame.kind = Material::Kind::Light;
    AddRoad();
    AddKit();
    AddTraffic();
    AddBike();
  }

  Shot At(float time, float speed) {
    Shot shot;
    shot.time = time;
    shot.hero = Vector3(_bikePlace);
    shot.meshes = _things;
    // 2.1 high, 4.1 behind the bike, looking 16 m ahead, rolled a little against the lean.
    const Vector3 eye{_bikePlace.x + 0.25f, 2.1f, _bikePlace.z - 4.1f};
    const Vector3 target{_bikePlace.x + 0.35f, 1.25f, _bikePlace.z + 16};
    shot.view.eye = {eye, LookRotation(target - eye) * AngleAxis(-2.5f, Forward)};
    shot.view.roadBend = 0.00055f;
    shot.view.travel = Forward * (0.55f * speed);
    return shot;
  }

  void Move(float way) {
    for (DrawnMesh& thing : _things)
      if (thing.shade == Shade::Cast && !thing.isSharp) thing.pose[3].z += way;
  }

 private:
  Mesh* Keep(std::shared_ptr<const Mesh> mesh) {
    _meshes.push_back(std::const_pointer_cast<Mesh>(mesh));
    return _meshes.back().get();
  }

  void AddRoad() {
    MeshBuilder b;
    b.surface = Surface::Ground;
    b.color = Color::Hex(0x2A2E3D);
    constexpr float Piece = 20;
    for (float z = -20; z < RoadLength; z += Piece)
      for (float x = RoadLeft - 1.9f; x < RoadRight + 1.9f; x += 4.95f)
        b.Quad({x, 0, z}, {x, 0, z + Piece}, {x + 4.95f, 0, z + Piece}, {x + 4.95f, 0, z});
    const auto line = [&](float x, float from, float to, float width, uint32_t color) {
      b.color = Color::Hex(color);
      for (float z = from; z < to; z += Piece) {
        const float end = std::min(z + Piece, to);
        b.Quad({x - width, 0.012f, z}, {x - width, 0.012f, end}, {x + width, 0.012f, end},
               {x + width, 0.012f, z});
      }
    };
    for (float z = -16; z < 500; z += 12)
      for (const float x : {0.f, -8.f}) line(x, z, z + 4, 0.08f, 0xD8D4C8);
    for (const float x : {-3.85f, -4.15f}) line(x, -20, 700, 0.06f, 0xE8A94E);
    for (const float x : {RoadLeft - 0.4f, RoadRight + 0.4f}) line(x, -20, 700, 0.08f, 0xD8D4C8);
    Add(b.Build(), Matrix4(1), &_ground);

    b.surface = Surface::Ground;
    b.color = Color::Hex(0x15304A);
    for (float z = -100; z < 3800; z += 100) {
      b.Quad({6.5f, -3, z}, {6.5f, -3, z + 100}, {300, -3, z + 100}, {300, -3, z});
      b.Quad({300, -3, z}, {300, -3, z + 100}, {3000, -3, z + 100}, {3000, -3, z});
    }
    Add(b.Build(), Matrix4(1), &_water);

    b.color = Color::Hex(0x3E4358);
    for (float z = -20; z < RoadLength; z += 40) {
      b.Quad({-60, -0.1f, z}, {-60, -0.1f, z + 40}, {-13.9f, -0.1f, z + 40}, {-13.9f, -0.1f, z});
      b.Quad({5.9f, 0, z}, {5.9f, 0, z + 40}, {6.6f, 0, z + 40}, {6.6f, 0, z});
    }
    Add(b.Build(), Matrix4(1));
  }

  void Add(std::shared_ptr<const Mesh> mesh, const Matrix4& pose,
           const Material* material = nullptr, Shade shade = Shade::None, bool isSharp = false) {
    _things.push_back({.mesh = Keep(mesh),
                       .material = material,
                       .pose = pose,
                       .shade = shade,
                       .isSharp = isSharp});
  }

  bool AddModel(const std::string& address, const Matrix4& pose, const Material* material = nullptr,
                Shade shade = Shade::None, bool isSharp = false) {
    try {
      const auto model = _library.Get(address);
      const auto simple = _library.GetFar(address);
      for (const ModelPart& part : model->parts) {
        if (!part.mesh) continue;
        Add(part.mesh, pose * model->Place(part), material,
            part.name == "Body" ? shade : Shade::None, isSharp);
        const ModelPart* other = simple ? simple->Find(part.name) : nullptr;
        if (other && other->mesh) _things.back().simple = Keep(other->mesh);
      }
      return true;
    } catch (const ContentError& error) {
      log::Warning("{}", error.what());
      return false;
    }
  }

  static Matrix4 Place(float x, float z, float yaw = 0, float roll = 0) {
    return ToMatrix({{x, 0, z}, FromEuler(0, yaw, roll)});
  }

  void AddKit() {
    MeshBuilder b;
    b.surface = Surface::Metal;
    b.color = Color::Hex(0x565B70);
    b.Bar({0, 0, 0}, {0, 7.7f, 0}, 0.115f, 0.07f, 6);
    b.Bar({0, 7.7f, 0}, {-0.8f, 8.8f, 0}, 0.07f, 0.055f, 6);
    b.Bar({-0.8f, 8.8f, 0}, {-2.95f, 9.12f, 0}, 0.055f, 0.046f, 6);
    b.surface = Surface::Glowing;
    b.color = Color::Hex(0xFFF3DC);
    b.paint = PaintSlot::LightLines;
    b.Box({-2.95f, 9.06f, 0}, {0.95f, 0.08f, 0.26f});
    const auto lamp = b.Build();
    b.paint = PaintSlot::Fixed;
    b.surface = Surface::Metal;
    b.color = Color::Hex(0x565B70);
    b.Box({0, 0.62f, 10}, {0.05f, 0.28f, 20});
    for (int i = 0; i < 5; ++i) b.Box({0.1f, 0.35f, 4.f * i}, {0.09f, 0.7f, 0.09f});
    const auto rail = b.Build();
    for (float z = -10; z < 400; z += 30) {
      if (!AddModel("road/lamp", Place(6.95f, z))) Add(lamp, Place(6.95f, z));
      if (!AddModel("road/lamp", Place(-14.95f, z + 15, 180)))
        Add(lamp, Place(-14.95f, z + 15, 180));
    }
    for (float z = -20; z < 400; z += 20) {
      Add(rail, Place(5.9f, z));
      Add(rail, Place(-13.9f, z));
    }
  }

  void AddTraffic() {
    struct Vehicle {
      const char* name;
      float x, z, yaw;
    };
    static constexpr Vehicle All[] = {
        {"peleus", 2.1f, 15, 0}, {"chandra", -4.6f, 8.2f, 0},  {"luna", -1.9f, 31, 0},
        {"flora", 2, 47, 0},     {"minotaurus", -1.5f, 75, 0}, {"chandra", -6, 36, 180},
        {"ichor", -10, 52, 180}, {"peleus", -6, 70, 180},      {"luna", -10, 88, 180},
        {"peleus", 2.2f, 95, 0}, {"flora", -6, 120, 180},      {"ichor", 2, 130, 0},
        {"chandra", -2, 115, 0}, {"luna", -10, 140, 180},      {"peleus", -2, 160, 0}};
    for (const Vehicle& v : All)
      AddModel(std::string("traffic/") + v.name, Place(v.x, v.z, v.yaw), &_traffic, Shade::Cast);
  }

  void AddBike() {
    const Matrix4 lean = Place(_bikePlace.x, _bikePlace.z, 0, -11);
    if (!AddModel("bikes/quickglass", lean, &_bike, Shade::Cast, true))
      AddModel("bikes/dunewick", lean, &_bike, Shade::Cast, true);
  }

  ModelLibrary _library;
  std::vector<std::shared_ptr<Mesh>> _meshes;
  std::vector<DrawnMesh> _things;
  Material _ground, _water, _traffic, _bike, _flame;
  Vector3 _bikePlace{-0.7f, 0, 0};
};

double Milliseconds(std::chrono::steady_clock::time_point since) {
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - since)
      .count();
}

}  // namespace

int main(int argc, char** argv) {
  Quality quality = Quality::Full();
  std::string out;
  int width = 720, height = 1280, frames = 0;
  float speed = 1;
  for (int i = 1; i < argc; ++i) {
    const auto is = [&](const char* name) { return !std::strcmp(argv[i], name); };
    const bool hasValue = i + 1 < argc;
    if (is("--lightest"))
      quality = Quality::Lightest();
    else if (is("--out") && hasValue)
      out = argv[++i];
    else if (is("--frames") && hasValue)
      frames = std::atoi(argv[++i]);
    else if (is("--samples") && hasValue)
      quality.samples = std::atoi(argv[++i]);
    else if (is("--speed") && hasValue)
      speed = float(std::atof(argv[++i]));
    else if (is("--size") && hasValue)
      std::sscanf(argv[++i], "%dx%d", &width, &height);
  }
  Window window(
      {.title = "picture", .mode = WindowMode::Offscreen, .width = width, .height = height});
  Renderer renderer(quality);
  Coast coast;
  const DrawTarget target{.width = width, .height = height};
  for (int i = 0; i < 3; ++i) renderer.Draw(coast.At(i / 60.f, speed), target);
  if (!out.empty()) window.ReadPicture().SavePng(out);
  const DrawStatistics& statistics = renderer.Statistics();
  fmt::print("{} triangles, {} draw calls, OpenGL says: '{}'\n", statistics.triangles,
             statistics.calls, gl::TakeErrors());
  if (frames <= 0) return 0;

  // While frames flow: nothing waits for the picture.
  glFinish();
  const auto start = std::chrono::steady_clock::now();
  for (int i = 0; i < frames; ++i) {
    renderer.Draw(coast.At(i / 60.f, speed), target);
    window.Swap();
  }
  glFinish();
  fmt::print("{:.1f} ms a frame, flowing\n", Milliseconds(start) / frames);

  // The least of each pass, waited for.
  renderer.SetMeasuring(true);
  std::vector<DrawStatistics::Pass> least;
  for (int i = 0; i < std::min(frames, 40); ++i) {
    renderer.Draw(coast.At(i / 60.f, speed), target);
    const auto& passes = renderer.Statistics().passes;
    if (least.size() != passes.size()) least = passes;
    for (size_t k = 0; k < passes.size(); ++k)
      least[k].milliseconds = std::min(least[k].milliseconds, passes[k].milliseconds);
  }
  float sum = 0;
  for (const auto& pass : least) {
    fmt::print("  {:<26}{:6.1f}\n", pass.name, pass.milliseconds);
    sum += pass.milliseconds;
  }
  fmt::print("  {:<26}{:6.1f}\n", "all", sum);
}
