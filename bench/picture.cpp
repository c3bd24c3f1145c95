// Draws a frame of a race without running the game: a wet coast road at dusk. Saves the picture,
// and prints how long each step of the drawing takes.
//
//   bench_picture --out out/picture.png            at full quality
//   bench_picture --lightest --frames 200          how long each of many frames takes
//   bench_picture --samples 4 --size 1440x2560 …   for posters
//   bench_picture --bike brasslet --size 800x600 … one bike as in the garage
#include <fmt/core.h>

#include <time.h>

#include <chrono>
#include <cstring>
#include <glm/ext/matrix_transform.hpp>

#include "engine/animation/limb.h"
#include "engine/device/window.h"
#include "engine/render/gl.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/model.h"
#include "engine/render/renderer.h"
#include "road/road_scenery.h"

using namespace engine;

namespace {

// Places of the road's left edge, right edge and middle, m.
constexpr float RoadLeft = -12, RoadRight = 4, RoadMiddle = -4;

/// Puts the rider into the same riding position as on the model sheets. The game calculates such a
/// pose, but here a fixed one is enough.
class TuckedRider {
 public:
  /// Returns a matrix for each bone. They move a garment from its resting pose to the riding pose.
  std::vector<Matrix4> Bones(const Model& garment) const {
    // The matrices come in the order of skin.bones, not in the order of the garment's parts. A
    // garment without a skin makes at(0) throw.
    std::vector<Matrix4> result;
    const Skin& skin = garment.skins.at(0);
    for (size_t i = 0; i < skin.bones.size(); ++i) {
      const std::string& name = garment.parts[skin.bones[i]].name;
      // Reads the resting place of the bone out of the matrix that leads from the mesh to the
      // bone. Negating the last column is enough only if that matrix does not turn or scale. A
      // column of (0, -1, 0) means a bone 1 m up, or 0.93 m after scaling.
      const Vector3 rest = -Vector3(skin.fromMesh[i][3]) * Scale;
      // Works from right to left: into the space of the bone, then smaller, then to its place in
      // the riding pose. Scaling must happen around the bone, so it cannot come first or last.
      result.push_back(Place(name, rest) * glm::scale(Matrix4(1), Vector3(Scale)) *
                       skin.fromMesh[i]);
    }
    return result;
  }

 private:
  static constexpr float Scale = 0.93f;  // the game shows riders a little smaller than their models
  // Joints of the riding pose in the space of the bike, m: y is up and z is ahead. The neck is
  // 0.49 m ahead of the hip, so the rider leans far forward.
  static constexpr Vector3 Hip{0, 0.95f, -0.34f}, Neck{0, 1.19f, 0.15f}, Head{0, 1.28f, 0.32f};

  // Builds three axes at right angles: the first is `along`, the second is the part of `hint` that
  // is perpendicular to it, and the third is their cross product. The transposed matrix is
  // therefore also the inverse, and Axes(new) * transpose(Axes(old)) turns the old direction into
  // the new one. `hint` must not be parallel to `along`, or the second axis has no length.
  static glm::mat3 Axes(Vector3 along, Vector3 hint) {
    along = Normalized(along);
    const Vector3 bend = Normalized(hint - along * glm::dot(along, hint));
    return {along, bend, glm::cross(along, bend)};
  }
  // glm stores matrices by columns, so index 3 is the column that moves.
  static Matrix4 At(const glm::mat3& turn, Vector3 place) {
    Matrix4 result(turn);
    result[3] = Vector4(place, 1);
    return result;
  }

  // Returns where a bone goes in the riding pose, for points that are given relative to the bone.
  // Torso, neck and head are handled first; whatever name is left counts as part of an arm or a
  // leg.
  static Matrix4 Place(std::string_view name, Vector3 rest) {
    const Vector3 restHip{0, 1, 0}, restNeck{0, 1.51f, 0.03f}, restHead{0, 1.66f, 0.04f};
    // Both directions have no sideways part, so with `Right` as the hint this is a pure tilt, by
    // about 60 degrees forward.
    const glm::mat3 spine =
        Axes(Neck - Hip, Right) * glm::transpose(Axes(restNeck - restHip, Right));
    // These three bones move as one stiff piece: each keeps its distance to the hip, and the
    // offset turns with the spine.
    if (name == "Hips" || name == "Waist" || name == "Chest")
      return At(spine, Hip + spine * (rest - restHip));
    if (name == "Neck")
      return At(Axes(Head - Neck, Right) * glm::transpose(Axes(restHead - restNeck, Right)), Neck);
    // The head does not turn with the spine, so the rider looks ahead and not at the ground.
    if (name == "Head") return At(glm::mat3(1), Head);

    // A name without "Left" at its end counts as right. `at` mirrors x, so one set of numbers
    // serves both sides: 0.2 becomes -0.2 on the left.
    const float side = name.ends_with("Left") ? -1.f : 1.f;
    const auto at = [&](float x, float up, float ahead) { return Vector3(x * side, up, ahead); };
    const bool isArm =
        name.starts_with("UpperArm") || name.starts_with("Forearm") || name.starts_with("Hand");
    // The leg starts at a point that turns with the spine, so it stays joined to the hips if the
    // pose changes. The start of the arm is a fixed place and must be adjusted by hand.
    const Vector3 start =
        isArm ? at(0.2f, 1.14f, 0.1f) : Hip + spine * (at(0.1f, 0.99f, 0) - restHip);
    const Vector3 end = isArm ? at(0.29f, 0.95f, 0.37f) : at(0.2f, 0.51f, -0.32f);
    // The directions in which the joint bends: the elbow outwards, down and back, the knee mostly
    // ahead. In the resting pose the limbs are nearly straight, so they need hints of their own.
    const Vector3 hint = isArm ? at(0.8f, -0.6f, -0.3f) : at(0.35f, 0.25f, 0.9f);
    const Vector3 restHint = isArm ? at(0.3f, 0, -1) : at(0.1f, 0, 1);
    const Vector3 restStart = isArm ? at(0.2f, 1.45f, 0.02f) : at(0.1f, 0.99f, 0);
    const Vector3 restEnd = isArm ? at(0.305f, 0.985f, 0.04f) : at(0.13f, 0.1f, -0.01f);
    // The start and the end must not be farther apart than both lengths together. The resting leg
    // spans about 0.89 of 0.895 m. The riding leg spans only about 0.45 m, which folds the knee to
    // about 60 degrees.
    const float upper = isArm ? 0.255f : 0.445f, lower = isArm ? 0.225f : 0.45f;
    const Vector3 middle = SolveLimb(start, end, upper, lower, hint).joint;
    // Uses the same lengths as the riding pose, so the bones of a limb only turn and do not
    // stretch.
    const Vector3 restMiddle = SolveLimb(restStart, restEnd, upper, lower, restHint).joint;
    // Turns a bone from its resting direction to the new one. The two hints also fix the twist
    // around the bone; with the directions alone it would be open.
    const auto turn = [&](Vector3 restWay, Vector3 way) {
      return Axes(way, hint) * glm::transpose(Axes(restWay, restHint));
    };
    if (name.starts_with("UpperArm") || name.starts_with("Thigh"))
      return At(turn(restMiddle - restStart, middle - start), start);
    // The lower half of the limb. A hand takes this turn too but sits at the end, while a foot
    // keeps its resting direction, so the sole stays level.
    const glm::mat3 last = turn(restEnd - restMiddle, end - middle);
    if (name.starts_with("Foot")) return At(glm::mat3(1), end);
    return At(last, name.starts_with("Hand") ? end : middle);
  }
};

// A still scene that is built once, in the constructor. `At` then only copies the list of things
// into a shot. The list holds plain pointers to the meshes and to the materials in this object, so
// a Coast must outlive its shots and must not be moved.
class Coast {
 public:
  Coast() {
    _ground.kind = Material::Kind::Road;
    _water.kind = Material::Kind::Water;
    _bike.rim = 1;
    _bike.Set(PaintSlot::Body, Color::Hex(0xAAFA14));
    _taxi.Set(PaintSlot::Body, Color::Hex(0xC08A45));
    AddRoad();
    AddKit();
    AddTraffic();
    AddBike();
  }

  // Read at each call of `At`, so it can be changed between frames.
  bool hasSparks = false;

  // Nothing in the scene moves from frame to frame. `time` and `speed` only go into the shot: a
  // speed of 2 gives a travel of 1.1 forward.
  Shot At(float time, float speed) {
    Shot shot;
    shot.time = time;
    shot.hero = _bikePlace;
    shot.meshes = _things;
    // The camera is behind the bike, as in a race: 2.1 m high, 4.2 m back. It looks at a point 16 m
    // ahead of the bike.
    const Vector3 eye = _bikePlace + Vector3(0.55f, 2.1f, -4.2f);
    const Vector3 target = _bikePlace + Vector3(0.30f, 1.25f, 16);
    // The roll is multiplied on the right, so the camera tilts around its own line of sight, not
    // around an axis of the world.
    shot.view.eye = {eye, LookRotation(target - eye) * AngleAxis(-2.5f, Forward)};
    shot.view.roadBend = game::RoadScenery::Bend;
    shot.view.travel = Forward * (0.55f * speed);
    AddFlames(shot);
    if (hasSparks) AddSparks(shot);
    return shot;
  }

 private:
  // Stores a plain pointer for drawing and the shared pointer that keeps the mesh alive. The plain
  // pointer has to be taken before the shared one is moved away.
  void Add(std::shared_ptr<const Mesh> mesh, const Matrix4& pose,
           const Material* material = nullptr, Shade shade = Shade::None, bool isSharp = false) {
    _things.push_back({.mesh = mesh.get(),
                       .material = material,
                       .pose = pose,
                       .shade = shade,
                       .isSharp = isSharp});
    _meshes.push_back(std::move(mesh));
  }

  // Adds one thing for each part that has a mesh. The model for far distances is optional; its
  // parts are matched by name, and a part without a partner gets no simple mesh.
  void AddModel(const std::string& address, const Matrix4& pose, const Material* material = nullptr,
                Shade shade = Shade::None, bool isSharp = false) {
    const auto model = _library.Get(address);
    const auto simple = _library.GetFar(address);
    for (const ModelPart& part : model->parts) {
      if (!part.mesh) continue;
      // The wished shade goes only to the part "Body"; other parts get CastOnly. If the wish is
      // None, it holds for each part.
      const Shade own = part.name == "Body" || shade == Shade::None ? shade : Shade::CastOnly;
      Add(part.mesh, pose * model->Place(part), material, own, isSharp);
      const ModelPart* other = simple ? simple->Find(part.name) : nullptr;
      if (!other || !other->mesh) continue;
      // Belongs to the thing that `Add` has just appended, so no other `Add` may come in between.
      _things.back().simple = other->mesh.get();
      _meshes.push_back(other->mesh);
    }
  }

  // Mind the order of the arguments: the height y comes after both angles. Angles are in degrees.
  static Matrix4 Place(float x, float z, float yaw = 0, float roll = 0, float y = 0,
                       float scale = 1) {
    return ToMatrix({{x, y, z}, FromEuler(0, yaw, roll)}, Vector3(scale));
  }

  void AddRoad() {
    MeshBuilder b;
    constexpr float Piece = 20, Length = 700, Shoulder = 1.9f;
    // Cuts a strip into quads of at most 20 m; the last one may be shorter. From -20 to 700 this
    // makes 36 quads.
    const auto strip = [&](float left, float right, float y, float from, float to) {
      for (float z = from; z < to; z += Piece) {
        const float end = std::min(z + Piece, to);
        b.Quad({left, y, z}, {left, y, end}, {right, y, end}, {right, y, z});
      }
    };
    b.surface = Surface::Ground;
    b.color = Color::Hex(0x2A2E3D);
    strip(RoadLeft - Shoulder, RoadRight + Shoulder, 0, -20, Length);
    b.color = Color::Hex(0xD8D4C8);
    // Dashes of 4 m with gaps of 8 m. Together with the double line at -4 they divide the road
    // into four lanes of 4 m. The paint lies 12 mm above the road, because surfaces at the same
    // height would flicker through each other.
    for (float z = -16; z < 400; z += 12)
      for (const float x : {0.f, -8.f}) strip(x - 0.08f, x + 0.08f, 0.012f, z, z + 4);
    for (const float x : {RoadLeft - 0.4f, RoadRight + 0.4f})
      strip(x - 0.08f, x + 0.08f, 0.012f, -20, Length);
    b.color = Color::Hex(0xE8A94E);
    for (const float x : {-3.85f, -4.15f}) strip(x - 0.06f, x + 0.06f, 0.012f, -20, Length);
    Add(b.Build(), Matrix4(1), &_ground);

    // The sea lies 3 m below the road, in two parts: right of x = 6 and left of x = -20. Both
    // edges are hidden under the land that is added next.
    b.color = Color::Hex(0x15304A);
    for (float z = -100; z < 3900; z += 200) {
      b.Quad({6, -3, z}, {6, -3, z + 200}, {300, -3, z + 200}, {300, -3, z});
      b.Quad({300, -3, z}, {300, -3, z + 200}, {3900, -3, z + 200}, {3900, -3, z});
      b.Quad({-3900, -3, z}, {-3900, -3, z + 200}, {-20, -3, z + 200}, {-20, -3, z});
    }
    Add(b.Build(), Matrix4(1), &_water);

    b.color = Color::Hex(0x3E4358);
    strip(-90, RoadLeft - Shoulder, -0.05f, -20, Length);
    strip(RoadRight + Shoulder, 8.5f, -0.05f, -20, Length);
    // The bank on the right falls from the edge of the land at x = 8.5 to the height of the sea at
    // x = 14, so no gap shows between them.
    for (float z = -20; z < Length; z += 40)
      b.Quad({8.5f, -0.05f, z}, {8.5f, -0.05f, z + 40}, {14, -3, z + 40}, {14, -3, z});
    Add(b.Build(), Matrix4(1));
  }

  void AddKit() {
    // The two rows are shifted by 15 m against each other: lamps stand at 16, 46, … on the right
    // and at 1, 31, … on the left. Those on the left are turned around to face the road.
    for (float z = 0; z < 420; z += 30) {
      AddModel("road/lamp", Place(6.7f, z + 16));
      AddModel("road/lamp", Place(-14.7f, z + 1, 180));
    }
    // The rails follow the outer edges of the asphalt, at x = 5.9 and -13.9, where the shoulders
    // end.
    for (float z = -6; z < 420; z += 12)
      for (const float x : {RoadRight + 1.9f, RoadLeft - 1.9f})
        AddModel("road/rail", Place(x, z, x < 0 ? 180 : 0));
    struct Piece {
      const char* name;
      float x, z, yaw = 0, y = 0, scale = 1;
    };
    // Values that are left out keep their defaults from `Piece`. The headland, the ridges and the
    // ship have y = -3, the height of the sea.
    static constexpr Piece All[] = {{"palm_a", 9.2f, 37, 20},
                                    {"palm_b", 9.8f, 66, 200},
                                    {"palm_c", 9, 92, 80},
                                    {"palm_a", 9.5f, 130, 140},
                                    {"palm_b", 9.3f, 170, 20},
                                    {"palm_b", -18, 42, 60},
                                    {"palm_a", -17, 60, 0},
                                    {"palm_c", -18.5f, 84, 150},
                                    {"palm_a", -17, 112, 260},
                                    {"palm_b", -19, 150, 0},
                                    {"sign_bridge_coast", RoadMiddle, 62},
                                    {"overpass", RoadMiddle, 98},
                                    {"tower_stair", -72, 260, 90},
                                    {"tower_crown", -100, 300},
                                    {"tower_slant", -75, 330},
                                    {"tower_stair", -105, 300, 180, 0, 1.2f},
                                    {"tower_slant", -84, 360, 90},
                                    {"town_block", -34, 120, 0},
                                    {"town_block", -36, 168, 180},
                                    {"town_block", -34, 215, 0},
                                    {"headland", 420, 900, 0, -3, 1.5f},
                                    {"ridge", 640, 1300, 20, -3, 2.5f},
                                    {"ridge", 1000, 1500, 60, -3, 3},
                                    {"ship", 260, 700, 60, -3}};
    for (const Piece& p : All)
      AddModel(std::string("road/") + p.name, Place(p.x, p.z, p.yaw, 0, p.y, p.scale));
  }

  void AddTraffic() {
    struct Vehicle {
      const char* name;
      float x, z, yaw = 0;
    };
    // The middle of the road is at x = -4. Vehicles to the right of it drive in the direction of
    // the bike, and those to the left are turned by 180 degrees. Keep to this when you add one.
    static constexpr Vehicle All[] = {
        {"peleus", 1.7f, 13.5f},   {"luna", -1.7f, 28},      {"flora", 2, 41},
        {"minotaurus", -1.7f, 66}, {"chandra", -6, 27, 180}, {"ichor", -10, 48, 180},
        {"peleus", -6, 58, 180},   {"luna", -10, 80, 180},   {"peleus", 2.2f, 84},
        {"flora", -6, 110, 180},   {"ichor", 2, 120},        {"chandra", -2, 105},
        {"luna", -10, 140, 180},   {"peleus", -2, 150},      {"flora", -6, 170, 180}};
    for (const Vehicle& v : All)
      AddModel(std::string("traffic/") + v.name, Place(v.x, v.z, v.yaw), nullptr, Shade::Cast);
    AddModel("traffic/peleus", Place(-5.0f, 6.6f), &_taxi, Shade::Cast);
    // The sign is a model of its own, so it must be moved together with the car above: it sits 0.3
    // m behind the car's origin, 1.42 m up.
    AddModel("road/taxi_sign", Place(-5.0f, 6.3f, 0, 0, 1.42f));
  }

  void AddBike() {
    // Tilts around the point on the ground below the bike, so the wheels stay on the road. The
    // rider and the exhausts use the same matrix.
    const Matrix4 lean = ToMatrix({_bikePlace, FromEuler(0, 0, 11)});
    AddModel("bikes/quickglass", lean, &_bike, Shade::Cast, true);
    const TuckedRider rider;
    for (const char* garment : {"helmet", "jacket", "trousers", "gloves", "boots"}) {
      const auto model = _library.Get(std::string("rider/") + garment);
      for (const ModelPart& part : model->parts) {
        if (!part.mesh) continue;
        // Each vector is allocated on its own, so its address stays valid while `_bones` grows.
        auto& bones =
            *_bones.emplace_back(std::make_unique<std::vector<Matrix4>>(rider.Bones(*model)));
        // The pose was calculated for an upright bike at the origin. This takes it to the place
        // and the lean of the real one.
        for (Matrix4& bone : bones) bone = lean * bone;
        Add(part.mesh, lean, &_bike, Shade::CastOnly, true);
        _things.back().bones = bones;
      }
    }
    for (const float x : {-0.11f, 0.11f})
      _exhausts.push_back(Vector3(lean * Vector4(x, 0.84f, -0.96f, 1)));
  }

  /// Adds sparks and smoke on the road ahead, like those of a crash.
  static void AddSparks(Shot& shot) {
    // Starts the random numbers anew for each shot, so the sparks are the same in each frame. Any
    // added or moved random call changes the ones after it, and so the picture.
    random::Seed(5);
    const Vector3 place{0.4f, 0.15f, 6};
    for (int i = 0; i < 160; ++i) {
      // The added vector pushes the directions to the right, up and slightly back, so the sparks
      // form a spray and not a ball.
      const Vector3 way = Normalized(random::InsideUnitSphere() + Vector3(0.5f, 0.7f, -0.2f));
      const float far = random::Range(0.1f, 3.2f);
      shot.specks.push_back(
          {place + way * far, way * random::Range(0.08f, 0.35f), 0.012f, Color::Hex(0xFFC070), 8});
    }
    // The smoke: large, almost transparent puffs without glow, in a flattened cloud half a metre
    // above the source of the sparks.
    for (int i = 0; i < 25; ++i)
      shot.specks.push_back(
          {.place = place + random::InsideUnitSphere() * Vector3(1.6f, 0.7f, 1) + Up * 0.5f,
           .size = random::Range(0.3f, 0.9f),
           .color = Color{1, 1, 1, 0.16f},
           .glow = 0});
  }

  void AddFlames(Shot& shot) const {
    // Three streaks for each exhaust: two blue ones and a short, brighter, nearly white core. Each
    // is moved back by a little more than half its vector (0.62 for 1.2, 0.26 for 0.5, 0.12 for
    // 0.22). Change both numbers together.
    for (const Vector3 exhaust : _exhausts) {
      constexpr Vector3 Way{-0.04f, -0.16f, -1};
      shot.specks.push_back({exhaust + Way * 0.62f, Way * 1.2f, 0.05f, Color::Hex(0x3FA8FF), 1.6f});
      shot.specks.push_back({exhaust + Way * 0.26f, Way * 0.5f, 0.05f, Color::Hex(0x3FA8FF), 2.6f});
      shot.specks.push_back({exhaust + Way * 0.12f, Way * 0.22f, 0.035f, Color::Hex(0xE8F6FF), 5});
    }
  }

  ModelLibrary _library;
  // Owns the meshes that `_things` points to. A mesh may be in here several times.
  std::vector<std::shared_ptr<const Mesh>> _meshes;
  std::vector<std::unique_ptr<std::vector<Matrix4>>> _bones;
  std::vector<DrawnMesh> _things;
  std::vector<Vector3> _exhausts;
  Material _ground, _water, _bike, _taxi;
  // The camera, the bike and its exhausts are placed from this point. It has its value before the
  // constructor runs, which `AddBike` relies on.
  Vector3 _bikePlace{-1.15f, 0, 0};
};

/// Draws a bike alone, without a background, as the garage shows it.
Picture DrawBike(Renderer& renderer, const std::string& name, int width, int height) {
  // The shot holds plain pointers to the meshes and the material, so the model and the material
  // must live until the last drawing is done.
  ModelLibrary library;
  const auto model = library.Get("bikes/" + name);
  Material material;
  material.rim = 1;
  Shot shot;
  shot.isCutOut = true;
  shot.air = Atmosphere::Showroom();
  shot.hero = Zero;
  for (const ModelPart& part : model->parts)
    if (part.mesh)
      shot.meshes.push_back({.mesh = part.mesh.get(),
                             .material = &material,
                             .pose = model->Place(part),
                             .isSharp = true});
  const Vector3 eye{2.6f, 1.1f, 2.9f}, target{0, 0.55f, 0};
  shot.view.eye = {eye, LookRotation(target - eye)};
  shot.view.fieldOfView = 32;
  DrawnImage image(width, height);
  for (int i = 0; i < 2; ++i) renderer.Draw(shot, image.Target());
  return gl::ReadPicture(width, height);
}

double Milliseconds(std::chrono::steady_clock::time_point since) {
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - since)
      .count();
}

/// Returns how much processor time was used so far, ms. `clock` selects this thread or the whole
/// program.
double Worked(clockid_t clock) {
  timespec time;
  clock_gettime(clock, &time);
  // 2 s and 500,000,000 ns give 2000 + 500 = 2500 ms.
  return time.tv_sec * 1e3 + time.tv_nsec * 1e-6;
}

}  // namespace

int main(int argc, char** argv) {
  Quality quality = Quality::Full();
  std::string out, bike;
  int width = 720, height = 1280, frames = 0;
  float speed = 1;
  bool hasSparks = false;
  // Options that need a value take the next word, whatever it is. Unknown words, and such an
  // option at the very end, are skipped without a message.
  for (int i = 1; i < argc; ++i) {
    const auto is = [&](const char* name) { return !std::strcmp(argv[i], name); };
    const bool hasValue = i + 1 < argc;
    // Replaces the whole quality, so `--samples` and `--scale` only have an effect if they come
    // after it.
    if (is("--lightest"))
      quality = Quality::Lightest();
    else if (is("--sparks"))
      hasSparks = true;
    else if (is("--bike") && hasValue)
      bike = argv[++i];
    else if (is("--out") && hasValue)
      out = argv[++i];
    else if (is("--frames") && hasValue)
      frames = std::atoi(argv[++i]);
    else if (is("--samples") && hasValue)
      quality.samples = std::atoi(argv[++i]);
    else if (is("--scale") && hasValue)
      quality.scale = float(std::atof(argv[++i]));
    else if (is("--speed") && hasValue)
      speed = float(std::atof(argv[++i]));
    else if (is("--size") && hasValue)
      std::sscanf(argv[++i], "%dx%d", &width, &height);
  }
  // The window comes first, because the renderer and the models need its OpenGL context.
  Window window(
      {.title = "picture", .mode = WindowMode::Offscreen, .width = width, .height = height});
  Renderer renderer(quality);
  // For a single bike the program ends here, and `--frames`, `--speed` and `--sparks` have no
  // effect. The exit code is 1 if the picture could not be saved.
  if (!bike.empty()) return DrawBike(renderer, bike, width, height).SavePng(out) ? 0 : 1;
  Coast coast;
  coast.hasSparks = hasSparks;
  const DrawTarget target{.width = width, .height = height};
  // Draws at 0, 1/60 and 2/60 s. The saved picture and the printed numbers belong to the third
  // frame.
  for (int i = 0; i < 3; ++i) renderer.Draw(coast.At(i / 60.f, speed), target);
  if (!out.empty()) window.ReadPicture().SavePng(out);
  const DrawStatistics& statistics = renderer.Statistics();
  fmt::print("{} triangles, {} in all passes, {} draw calls, OpenGL says: '{}'\n",
             statistics.triangles, statistics.allTriangles, statistics.calls, gl::TakeErrors());
  if (frames <= 0) return 0;

  // Draws frames without a pause. Prints the time by the clock, and the processor time of the main
  // thread and of all threads. If other programs are busy, the time by the clock is too long.
  glFinish();
  // The clocks start only after glFinish, so work left over from the pictures above is not
  // counted.
  const auto start = std::chrono::steady_clock::now();
  const double mainStart = Worked(CLOCK_THREAD_CPUTIME_ID),
               allStart = Worked(CLOCK_PROCESS_CPUTIME_ID);
  for (int i = 0; i < frames; ++i) {
    renderer.Draw(coast.At(i / 60.f, speed), target);
    window.Swap();
  }
  // OpenGL only queues its work. Without this wait, the time would leave out whatever is still
  // unfinished.
  glFinish();
  fmt::print(
      "{:.1f} ms a frame without waiting; the main thread worked {:.1f}, all threads {:.1f}\n",
      Milliseconds(start) / frames, (Worked(CLOCK_THREAD_CPUTIME_ID) - mainStart) / frames,
      (Worked(CLOCK_PROCESS_CPUTIME_ID) - allStart) / frames);

  // Measures each step of the drawing alone. Keeps the shortest time of each.
  renderer.SetMeasuring(true);
  std::vector<DrawStatistics::Pass> least;
  for (int i = 0; i < std::min(frames, 40); ++i) {
    renderer.Draw(coast.At(i / 60.f, speed), target);
    const auto& passes = renderer.Statistics().passes;
    // Takes over the whole list in the first round, and again if the number of steps changes.
    // After that, steps are compared by position: 3.1, 2.8 and 3.0 ms leave 2.8.
    if (least.size() != passes.size()) least = passes;
    for (size_t k = 0; k < passes.size(); ++k)
      least[k].milliseconds = std::min(least[k].milliseconds, passes[k].milliseconds);
  }
  float sum = 0;
  for (const auto& pass : least) {
    fmt::print("  {:<26}{:6.1f}\n", pass.name, pass.milliseconds);
    // The shortest times can come from different frames, so this sum can be less than any single
    // frame took.
    sum += pass.milliseconds;
  }
  fmt::print("  {:<26}{:6.1f}\n", "all", sum);
}
