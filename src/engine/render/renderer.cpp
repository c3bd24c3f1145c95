#include "engine/render/renderer.h"

#include <fmt/format.h>

#include <chrono>

#include "engine/render/cards.h"
#include "engine/render/clear_view.h"
#include "engine/render/distant_meshes.h"
#include "engine/render/finish.h"
#include "engine/render/gl.h"
#include "engine/render/gpu_meshes.h"
#include "engine/render/grain.h"
#include "engine/render/lettering.h"
#include "engine/render/shaders.h"
#include "engine/render/sky.h"

namespace engine {

// --- pictures to draw into

struct DrawnImage::Parts {
  gl::Canvas canvas;
};

DrawnImage::DrawnImage(int width, int height) : _width(width), _height(height) {}
DrawnImage::~DrawnImage() = default;

unsigned DrawnImage::Framebuffer() {
  if (!_parts) _parts = std::make_unique<Parts>(gl::Canvas(_width, _height, {}));
  return _parts->canvas.Id();
}
unsigned DrawnImage::Texture() {
  Framebuffer();
  return _parts->canvas.Picture().Id();
}

// --- the work behind

namespace {

constexpr int ShadowWidth = 1024, ShadowHeight = 512;
/// Most places have no caster near: groups of so many pixels each way tell where to look closer.
constexpr int CasterGroup = 8;
constexpr float CasterReach = 4;  // pixels, in a race; see Sunlit in the shaders
constexpr float ShadowBoxWidth = 32, ShadowBoxHeight = 19, ShadowBoxDepth = 160;  // m
/// While the eye stands it sees the shadows of a few bikes from near, and every step in them.
constexpr float StandingBoxWidth = 12, StandingReach = 6, StandingHeight = 2.4f;  // m
constexpr float ShadowLength = 80;                   // m of road ahead of the eye
constexpr float ShadowFade = 40, ShadowFading = 20;  // m; see Sunlit in the shaders
constexpr float CasterDistance = 45;  // m; far bridges and trucks would cut the sun's path off
constexpr float PlainCaster = 3;      // m; from here on a shadow is that of an outline
/// What is smaller leaves no trace in a soft shadow: m, and from far away a share of the distance.
constexpr float LeastCaster = 0.45f, LeastCasterShare = 1 / 12.f;
constexpr int MirrorWidth = 180, MirrorHeight = 320;
constexpr float LampReach = 190;  // m, from where lights shine and mirror on the road
constexpr float LampFade = 70;    // m over which they come up
/// The lamps of vehicles are seen long before the vehicle, and never smaller than a spark.
constexpr float VehicleLampReach = 420, LeastHalo = 0.005f, HaloGrows = 1 / 80.f;  // m, of the way
constexpr float NearHalo = 0.35f;  // share of its strength beside the eye
constexpr int MostPaints = 512;
/// Vehicles ride along: they keep this much of the blur, and stay readable. Marked in the stencil.
constexpr float VehicleBlur = 0.35f;
enum Mark : int { Standing, Riding };

/// How much of a light the wet road shows.
float MirroredStrength(PaintSlot slot) {
  switch (slot) {
    case PaintSlot::TailLight:
      return 0.45f;
    case PaintSlot::BrakeLight:
      return 0.8f;
    case PaintSlot::HeadLamp:
      return 1.1f;
    default:
      return 0.4f;
  }
}
constexpr float StreetLampMirrored = 0.03f;
constexpr float CarsMirrored =
    2.5f;  // times as much: their lamps carry the lower half of a picture
constexpr float StreetLampHeight = 4;  // m; no vehicle has its lamps up there

enum Variant : unsigned {
  Bones = 1,
  Mirrored = 2,
  SeeThrough = 4,
  Added = 8,
  Road = 16,
  Water = 32,
  DepthOnly = 64,
  Windows = 128,
  AtSpeed = 256,
  Moving = 512,
  Unshaded = 1024,
};

bool IsInsideOut(const Matrix4& pose) {
  return glm::determinant(glm::mat3(pose)) < 0;
}

/// m; for mirrors too. A figure reaches far, but a garment covers no more than its resting mesh,
/// and nobody misses gloves, boots and start numbers there.
float SizeInShadows(const DrawnMesh& thing, const Bounds& bounds) {
  if (thing.bones.empty()) return Length(bounds.Size());
  constexpr float LeastGarment = 0.7f;
  const float garment = Length(thing.mesh->GetBounds().Size());
  return garment < LeastGarment ? 0 : garment;
}

Material::Kind KindOf(const DrawnMesh& thing) {
  return thing.material ? thing.material->kind : Material::Kind::Solid;
}

}  // namespace

class Renderer::Work {
 public:
  explicit Work(const Quality& quality);

  void Draw(const Shot& shot, DrawTarget target);

  const Quality quality;
  DrawStatistics statistics;
  bool isMeasuring = false;

 private:
  /// Equal meshes that one call draws.
  struct Batch {
    bool isInsideOut;  // mirrored by its pose: its faces turn the other way
    bool hasWindows;
    GpuMesh* mesh;
    int first, count;
    const DrawnMesh* thing;
    float distance;
    bool isUnshaded;
  };
  struct Entry {
    const DrawnMesh* thing;
    const Mesh* mesh;
    float distance;
    float share = 1;          // of it that is drawn, see ClearView
    bool isUnshaded = false;  // no shadow can fall there: nobody needs to look
  };
  /// What is drawn into, for one size of target.
  struct Canvases {
    int width, height;
    bool isCutOut;
    gl::Canvas world, resolved, sharp, mirror, smeared;
    bool isSharpUsed = false;  // the picture ended there and not in `world`
    int64_t lastUsed = 0;

    const gl::Texture& Picture() const {
      return resolved ? resolved.Picture() : isSharpUsed ? sharp.Picture() : world.Picture();
    }
  };

  Canvases& CanvasesFor(DrawTarget target, bool isCutOut);
  void FillFrame(const Shot& shot, const Canvases& canvases);
  /// As Sort, with models as simple as the budget asks.
  void SortWithinBudget(const Shot& shot, const Canvases& canvases);
  int TrianglesInSight() const;
  /// Sorts out what is seen, mirrored and casts shadows.
  void Sort(const Shot& shot, const Canvases& canvases);
  const Mesh* MeshFor(const DrawnMesh& thing, const Bounds& bounds, float distance);
  /// What stands behind the eye throws its shadow out of the picture.
  bool IsOnShadowMap(const Bounds& bounds) const;
  void FitShadows(const Shot& shot);
  void GatherCards(const Shot& shot);
  void DrawWorld(const Shot& shot, const Canvases& canvases);
  void DrawSharp(const Shot& shot, Canvases& canvases);
  void DrawFading();
  void DrawCutOut(const Shot& shot, const Canvases& canvases, DrawTarget target);
  int PaintRow(const Material& material);
  std::vector<Batch> Gather(std::vector<Entry>& entries);
  /// One by one, as they are given.
  std::vector<Batch> GatherInOrder(const std::vector<Entry>& entries);
  int AddInstance(const DrawnMesh& thing, float share);
  void Upload();
  gl::Program& ProgramFor(unsigned variant);
  void DrawBatches(const std::vector<Batch>& batches, unsigned variant);
  void DrawShadows(const std::vector<Batch>& casters);
  void FindCasters();
  void DrawMirror(const Shot& shot, Canvases& canvases, const std::vector<Batch>& batches);
  void TurnPictureOver(const View& view, Canvases& canvases);
  void AddToMirror(Canvases& canvases, const std::vector<Batch>& standing);
  /// Where something far away in this direction is seen, 0 to 1.
  Vector2 OnScreen(Vector3 way) const;
  std::optional<Vector2> SunOnScreen(const Atmosphere& air) const;
  /// The world's up on the screen, for a picture this much wider than high.
  Vector2 UpOnScreen(Vector3 at, float aspect) const;
  void Begin(DrawTarget target);
  /// A processor begins to draw what there is while more comes. Chips would lose time by that.
  void HandOver() const {
    if (_isDrawnByProcessor) glFlush();
  }
  void EndPass(const char* name);
  void CountCards(int triangles) {
    statistics.triangles += triangles;
    statistics.allTriangles += triangles;
    statistics.calls += triangles > 0;
  }

  GpuMeshes _meshes;
  DistantMeshes _distant;
  Cards _cards;
  ClearView _clearView;
  Lettering _lettering;
  Sky _sky;
  SkyRamp _cutOutRamp;  // the garage has a light of its own
  GLuint _rampTexture = 0;
  Finish _finish;
  gl::Texture _grain;
  gl::Canvas _shadow, _casterGroups, _nearCasters;
  gl::Buffer _frameBuffer;
  gl::Texture _paints;
  std::vector<uint8_t> _paintPixels, _lastPaintPixels;
  std::vector<std::pair<const Material*, int>> _paintRows;
  std::vector<Instance> _instances;
  std::vector<Vector4> _boneRows;
  std::vector<std::pair<unsigned, gl::Program>> _programs;
  gl::Program _smear, _turnOver, _copy, _findCasters;
  std::vector<std::unique_ptr<Canvases>> _canvases;
  std::string _baseDefines;
  shaders::Frame _frame;
  std::vector<Entry> _solid, _ground, _sharp, _seeThrough, _fading, _mirrored, _casters;
  std::vector<Batch> _solidBatches, _groundBatches, _sharpBatches, _seeThroughBatches;
  std::vector<Batch> _fadingBatches;
  GLuint _mirrorTexture = 0;
  Vector3 _eye;
  Vector2 _shadowBox{ShadowBoxWidth, ShadowBoxHeight};  // m
  Matrix4 _turnedProjection;
  const bool _isDrawnByProcessor = IsDrawnByProcessor();
  bool _isViewMirrored = false;  // by a projection that exchanges left and right
  int _lastCalls = 0;            // of the last picture
  float _detail = 1;             // of the distances from which simple models do
  int64_t _frameNumber = 0;
  std::chrono::steady_clock::time_point _passStart;
};

Renderer::Work::Canvases& Renderer::Work::CanvasesFor(DrawTarget target, bool isCutOut) {
  // Cut-out pictures are small and have no speed; drawn at twice the size their edges are smooth.
  const float scale = isCutOut ? 2 : quality.scale;
  const int width = std::max(int(std::lround(target.width * scale)), 1);
  const int height = std::max(int(std::lround(target.height * scale)), 1);
  constexpr int64_t Kept = 300;  // frames
  std::erase_if(_canvases, [&](const auto& c) { return c->lastUsed < _frameNumber - Kept; });
  for (auto& canvases : _canvases)
    if (canvases->width == width && canvases->height == height && canvases->isCutOut == isCutOut) {
      canvases->lastUsed = _frameNumber;
      return *canvases;
    }
  auto& canvases = *_canvases.emplace_back(std::make_unique<Canvases>());
  canvases.width = width;
  canvases.height = height;
  canvases.isCutOut = isCutOut;
  canvases.lastUsed = _frameNumber;
  using Depth = gl::Canvas::Depth;
  if (isCutOut) {
    canvases.world = gl::Canvas(width, height, {}, Depth::Readable);
    return canvases;
  }
  canvases.world = gl::Canvas(width, height, {}, Depth::Own, quality.samples);
  if (quality.samples > 1) canvases.resolved = gl::Canvas(width, height, {});
  if (quality.blurSamples > 0 && quality.samples == 1)
    canvases.sharp = gl::Canvas(canvases.world, {});
  if (quality.mirror == Quality::Mirror::World) {
    canvases.mirror = gl::Canvas(MirrorWidth, MirrorHeight, {}, Depth::Own);
    canvases.smeared = gl::Canvas(MirrorWidth, MirrorHeight, {});
  } else if (quality.mirror == Quality::Mirror::LastPicture) {
    canvases.smeared = gl::Canvas(std::max(width / 4, 1), std::max(height / 8, 1), {}, Depth::Own);
    canvases.smeared.Begin();
    glClear(GL_COLOR_BUFFER_BIT);  // there is no last picture yet
  }
  return canvases;
}

/// The light beside the rider, on the side from which he is seen.
struct HeroLight {
  Vector3 place;  // m from him
  float strength;
};
HeroLight LightOnHero(const Shot& shot) {
  struct Hanging {
    float aside, above, towardEye, strength;
  };
  // In a race it is there for his back; where he stands it falls on him from the left front.
  constexpr Hanging Race{3, 8.5f, 3.5f, 80}, Portrait{-3, 4.5f, 4, 60};
  constexpr float Rides = 0.1f;  // m of travel
  const float t = shot.isCutOut ? 1 : Clamp01(Length(shot.view.travel) / Rides);
  const auto mix = [t](float standing, float riding) { return Lerp(standing, riding, t); };
  Vector3 toEye = shot.isCutOut ? -Forward : shot.view.eye.position - *shot.hero;
  toEye.y = 0;
  toEye = Length(toEye) > 0.1f ? Normalized(toEye) : -Forward;
  return {toEye * mix(Portrait.towardEye, Race.towardEye) +
              Vector3(-toEye.z, 0, toEye.x) * mix(Portrait.aside, Race.aside) +
              Up * mix(Portrait.above, Race.above),
          mix(Portrait.strength, Race.strength)};
}

void Renderer::Work::FillFrame(const Shot& shot, const Canvases& canvases) {
  const View& view = shot.view;
  const Atmosphere& air = shot.air;
  _eye = view.eye.position;
  const Matrix4 turn = glm::mat4_cast(glm::conjugate(view.eye.rotation));
  const Matrix4 projection = view.Projection(float(canvases.width) / canvases.height);
  _isViewMirrored = projection[0][0] * projection[1][1] < 0;
  _turnedProjection = projection * turn;

  shaders::Frame& f = _frame;
  f.projection = _turnedProjection;
  const auto wrapped = [](float x) { return Repeat(x, shaders::GroundPeriod); };
  f.eye = {wrapped(_eye.x), _eye.y - view.groundHeight, wrapped(_eye.z),
           float(std::fmod(shot.time, 1000))};
  constexpr float FullTravel = 0.55f;  // m, at full speed
  const float speed = Clamp01(Length(view.travel) / FullTravel);
  f.screen = {1.f / canvases.width, 1.f / canvases.height, quality.blurSamples > 0 ? 0 : speed, 0};
  f.bend = {view.roadBend, BendFrom, BendLength, view.groundRise};
  const Vector3 sun = air.SunDirection(), light = air.LightDirection();
  constexpr float SunPathStrength = 5, DrySunPath = 0.12f;
  f.sun = Vector4(sun, quality.hasShadowMap ? air.ShadowStrength : 0);
  f.light = Vector4(light, SunPathStrength * Lerp(DrySunPath, 1, air.Wetness) * air.SunStrength *
                               (air.SunRadius > 0));
  f.lightColor = Vector4(ToLinear(air.SunLight) * air.SunStrength, 0);
  const Color ambient[] = {air.AmbientUp, air.AmbientAhead, air.AmbientSideways, air.AmbientBack,
                           air.AmbientDown};
  for (int i = 0; i < 5; ++i) f.ambient[i] = Vector4(ToLinear(ambient[i]) * air.AmbientStrength, 0);
  f.rimWarm = Vector4(ToLinear(air.RimWarm), 0);
  f.rimCold = Vector4(ToLinear(air.RimCold), 0);

  const HeroLight beside = shot.hero ? LightOnHero(shot) : HeroLight{{0, 1000, 0}, 0};
  f.hero = Vector4((shot.hero ? *shot.hero - _eye : Zero) + beside.place, 0);
  f.heroColor = Vector4(ToLinear(air.RiderLight) * (beside.strength * air.RiderLightStrength), 0);
  const StreetLamps& lamps = air.Lamps;
  const float spacing = std::max(lamps.Spacing, 1.f);
  const float rows[2][2] = {{lamps.RightX, lamps.RightStart}, {lamps.LeftX, lamps.LeftStart}};
  for (int i = 0; i < 2; ++i)
    f.lamps[i] = {rows[i][0] - _eye.x, lamps.Height + view.groundHeight - _eye.y,
                  Repeat(rows[i][1] - _eye.z, spacing), spacing};
  f.lampColor = Vector4(ToLinear(lamps.Tint) * lamps.Strength, 0);
  f.fog = Vector4(ToLinear(air.Fog), air.FogStart);
  f.fogSun = Vector4(ToLinear(air.FogTowardSun), 1 / std::max(air.FogLength, 1.f));
  f.air = {air.FogMost, air.Exposure, air.Wetness, speed};

  FitShadows(shot);
  _frameBuffer.Upload(GL_UNIFORM_BUFFER, &f, sizeof(f), GL_STREAM_DRAW);
  glBindBufferBase(GL_UNIFORM_BUFFER, 0, _frameBuffer.Id());
}

/// In a race the box lies along the road ahead: seen from the sun, 80 m of road are 10 m high.
void Renderer::Work::FitShadows(const Shot& shot) {
  constexpr float Stands = 0.01f;  // m of travel
  const Vector3 light = shot.air.LightDirection();
  const Vector3 ahead = Normalized(Vector3(light.x, 0, light.z));
  const Vector3 side = Normalized(glm::cross(Up, light)), up = glm::cross(light, side);
  Vector3 middle = ahead * (ShadowLength / 2 - 8);
  middle.y = -_frame.eye.y + 2;
  _shadowBox = {ShadowBoxWidth, ShadowBoxHeight};
  if (shot.hero && Length(shot.view.travel) < Stands) {
    const float high = StandingHeight + 2 * StandingReach * light.y;
    _shadowBox = {StandingBoxWidth, high};
    middle = *shot.hero - _eye;
    middle.y = -_frame.eye.y + StandingHeight / 2;
  }
  Matrix4 shadow(1);
  for (int i = 0; i < 3; ++i) {
    shadow[i][0] = side[i] / (_shadowBox.x / 2);
    shadow[i][1] = up[i] / (_shadowBox.y / 2);
    shadow[i][2] = -light[i] / (ShadowBoxDepth / 2);
  }
  const Vector3 shift = Vector3(shadow * Vector4(middle, 0));
  shadow[3] = Vector4(-shift, 1);
  _frame.shadow = shadow;
  // Edges stay as soft as they were, in metres.
  _frame.rimWarm.w = ShadowBoxWidth / _shadowBox.x;
  _frame.rimCold.w = ShadowBoxHeight / _shadowBox.y;
}

Vector2 Renderer::Work::OnScreen(Vector3 way) const {
  const Vector4 seen = _turnedProjection * Vector4(way, 0);
  return Vector2(seen) / (std::abs(seen.w) > 1e-4f ? seen.w : 1e-4f) * 0.5f + 0.5f;
}

std::optional<Vector2> Renderer::Work::SunOnScreen(const Atmosphere& air) const {
  const Vector3 sun = air.SunDirection();
  if (air.SunRadius <= 0 || (_turnedProjection * Vector4(sun, 0)).w <= 0) return std::nullopt;
  const Vector2 at = OnScreen(sun);
  constexpr float Beside = 0.1f;  // of the picture: from there it still shines in
  const Vector2 off = glm::abs(at - 0.5f);
  return std::max(off.x, off.y) < 0.5f + Beside ? std::optional(at) : std::nullopt;
}

Vector2 Renderer::Work::UpOnScreen(Vector3 at, float aspect) const {
  const Vector2 way = (OnScreen(at + Vector3(0, 0.05f, 0)) - OnScreen(at)) * Vector2(aspect, 1);
  const float length = glm::length(way);
  return length > 1e-5f ? way / length : Vector2(0, 1);
}

/// Row 0 is for materials that set nothing.
int Renderer::Work::PaintRow(const Material& material) {
  for (auto i = _paintRows.rbegin(); i != _paintRows.rend() && i < _paintRows.rbegin() + 4; ++i)
    if (i->first == &material) return i->second;
  const auto& paints = material.Paints();
  const bool isPlain = std::all_of(paints.begin(), paints.end(), [](auto& p) { return p[3] == 0; });
  const int row = isPlain ? 0 : int(_paintPixels.size() / (PaintSlots * 4));
  if (row >= MostPaints) return 0;
  if (!isPlain)
    for (const Material::Paint& paint : paints)
      _paintPixels.insert(_paintPixels.end(), paint.begin(), paint.end());
  _paintRows.emplace_back(&material, row);
  return row;
}

int Renderer::Work::AddInstance(const DrawnMesh& thing, float share) {
  static const Material plain;
  const Material& material = thing.material ? *thing.material : plain;
  Instance& instance = _instances.emplace_back();
  Matrix4 pose = thing.pose;
  pose[3] -= Vector4(_eye, 0);
  for (int row = 0; row < 3; ++row)
    instance.rows[row] = {pose[0][row], pose[1][row], pose[2][row], pose[3][row]};
  instance.paintRow = float(PaintRow(material));
  instance.rim = material.rim;
  instance.glow = material.glow;
  const float tint[] = {material.tint.r, material.tint.g, material.tint.b, material.tint.a * share};
  for (int i = 0; i < 4; ++i) instance.tint[i] = uint8_t(std::lround(Clamp01(tint[i]) * 255));
  return int(_instances.size()) - 1;
}

/// Equal meshes side by side, the nearest groups first.
std::vector<Renderer::Work::Batch> Renderer::Work::Gather(std::vector<Entry>& entries) {
  std::sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) {
    if (a.mesh != b.mesh) return a.mesh->Version() < b.mesh->Version();
    return a.isUnshaded != b.isUnshaded ? b.isUnshaded : a.distance < b.distance;
  });
  std::vector<Batch> batches = GatherInOrder(entries);
  std::sort(batches.begin(), batches.end(),
            [](const Batch& a, const Batch& b) { return a.distance < b.distance; });
  return batches;
}

/// Equal meshes that follow one another are drawn together.
std::vector<Renderer::Work::Batch> Renderer::Work::GatherInOrder(
    const std::vector<Entry>& entries) {
  std::vector<Batch> batches;
  const Mesh* last = nullptr;
  for (const Entry& entry : entries) {
    const int instance = AddInstance(*entry.thing, entry.share);
    const bool isInsideOut = IsInsideOut(entry.thing->pose);
    const bool isSame = entry.mesh == last && entry.thing->bones.empty() &&
                        isInsideOut == batches.back().isInsideOut &&
                        entry.isUnshaded == batches.back().isUnshaded &&
                        KindOf(*entry.thing) == KindOf(*batches.back().thing);
    if (isSame)
      ++batches.back().count;
    else
      batches.push_back({isInsideOut, entry.mesh->HasWindows(), &_meshes.Get(*entry.mesh), instance,
                         1, entry.thing, entry.distance, entry.isUnshaded});
    last = entry.mesh;
  }
  return batches;
}

void Renderer::Work::Upload() {
  if (_paintPixels == _lastPaintPixels) return;
  _lastPaintPixels = _paintPixels;
  _paintPixels.resize(size_t(MostPaints) * PaintSlots * 4);
  // A new one each time: frames under way still read the old one.
  _paints = gl::Texture(PaintSlots, MostPaints, {.isSmooth = false}, _paintPixels.data());
}

gl::Program& Renderer::Work::ProgramFor(unsigned variant) {
  for (auto& [known, program] : _programs)
    if (known == variant) return program;
  using namespace shaders;
  std::string defines;
  const auto add = [&](bool isWanted, const std::string& define) {
    if (isWanted) defines += " " + define;
  };
  const bool isGround = variant & (Road | Water);
  const bool hasMirror = quality.mirror != Quality::Mirror::None;
  add(variant & Bones, "BONES=" + std::to_string(MostBones * 3));
  add(variant & Mirrored, "MIRRORED");
  add((variant & Mirrored) && quality.mirror == Quality::Mirror::LastPicture, "SEEN_AT_ONCE");
  add(variant & SeeThrough, "SEE_THROUGH");
  add(variant & Added, "ADDED");
  add(variant & Windows, "WINDOWS");
  add(variant & AtSpeed, "AT_SPEED");
  add(variant & Moving, "MOVING");
  add(variant & DepthOnly, "DEPTH");
  add(!isGround && (!quality.hasLightPerPixel || (variant & Mirrored)), "PER_VERTEX");
  add(quality.hasShadowMap && !(variant & (Mirrored | DepthOnly | Unshaded)), "SHADOWS");
  add((variant & Road) && hasMirror, "MIRROR");
  add((variant & Road) && quality.samples == 1, "FADING_LINES");
  // The last picture holds filmic colours; stronger than this the road turns purple.
  add(variant & Road, quality.mirror == Quality::Mirror::World
                          ? "MIRROR_STRENGTH=1.2 MIRROR_LOOKS=2"
                          : "MIRROR_STRENGTH=1.0 MIRROR_LOOKS=0");
  const std::string& fragment = variant & DepthOnly ? DepthFragment
                                : variant & Road    ? RoadFragment
                                : variant & Water   ? WaterFragment
                                                    : ObjectFragment;
  return _programs
      .emplace_back(variant,
                    gl::Program(fmt::format("object {}", defines), Frame_ + Light + ObjectVertex,
                                Frame_ + Light + fragment, defines))
      .second;
}

void Renderer::Work::DrawBatches(const std::vector<Batch>& batches, unsigned variant) {
  gl::Program* used = nullptr;
  for (const Batch& batch : batches) {
    unsigned wanted = variant;
    if (!batch.thing->bones.empty()) wanted |= Bones;
    const Material::Kind kind = KindOf(*batch.thing);
    if (!(variant & (Mirrored | DepthOnly))) {
      constexpr float StainsUntil = 0.3f, DrawnOutFrom = 0.95f;  // of full speed
      if (kind == Material::Kind::Road)
        wanted |= Road | (_frame.screen.z >= 1 || _frame.air.w >= DrawnOutFrom ? AtSpeed
                          : _frame.air.w >= StainsUntil                        ? Moving
                                                                               : 0);
      if (kind == Material::Kind::Water) wanted |= Water;
      if (kind == Material::Kind::SeeThrough) wanted |= SeeThrough;
      if (kind == Material::Kind::Light) wanted |= Added;
    }
    if (batch.hasWindows && !(variant & DepthOnly)) wanted |= Windows;
    if (batch.isUnshaded) wanted |= Unshaded;
    gl::Program& program = ProgramFor(wanted);
    if (used != &program) {
      used = &program;
      program.Use();
      program.SetTexture("paints", 0, _paints.Id());
      program.SetTexture("skyRamp", 1, _rampTexture);
      program.SetTexture("grain", 2, _grain.Id());
      if (_shadow) {
        program.SetTexture("shadowMap", 3, _shadow.DepthPicture().Id());
        program.SetTexture("casters", 5, _nearCasters.DepthPicture().Id());
      }
      if (_mirrorTexture) program.SetTexture("mirror", 4, _mirrorTexture);
    }
    if (!batch.thing->bones.empty()) {
      _boneRows.clear();
      for (Matrix4 bone : batch.thing->bones.first(
               std::min<size_t>(batch.thing->bones.size(), shaders::MostBones))) {
        bone[3] -= Vector4(_eye, 0);
        for (int row = 0; row < 3; ++row)
          _boneRows.push_back({bone[0][row], bone[1][row], bone[2][row], bone[3][row]});
      }
      program.Set("bones", _boneRows.data(), int(_boneRows.size()));
    }
    const bool isMirrored = bool(variant & Mirrored) != _isViewMirrored;
    glFrontFace(isMirrored != batch.isInsideOut ? GL_CCW : GL_CW);
    glStencilFunc(GL_ALWAYS, batch.thing->shade >= Shade::Cast ? Riding : Standing, 0xFF);
    GpuMeshes::Draw(*batch.mesh, std::span(_instances).subspan(batch.first, batch.count));
    ++statistics.calls;
    const int triangles = batch.mesh->indexCount / 3 * batch.count;
    statistics.allTriangles += triangles;
    if (!(variant & (Mirrored | DepthOnly))) statistics.triangles += triangles;
  }
}

void Renderer::Work::DrawShadows(const std::vector<Batch>& casters) {
  _shadow.Begin();
  glClear(GL_DEPTH_BUFFER_BIT);
  glDisable(GL_CULL_FACE);
  DrawBatches(casters, DepthOnly);
  glDepthFunc(GL_ALWAYS);
  FindCasters();
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_CULL_FACE);
  EndPass("shadows");
}

void Renderer::Work::FindCasters() {
  const auto find = [&](const gl::Canvas& from, const gl::Canvas& to, Vector4 looks) {
    to.Begin();
    _findCasters.SetTexture("source", 0, from.DepthPicture().Id());
    _findCasters.Set("looks", looks);
    gl::DrawFullScreen();
  };
  constexpr int Apart = 2;  // pixels: nothing that casts a shadow is thinner
  _findCasters.Use();
  find(_shadow, _casterGroups, {CasterGroup, 0, CasterGroup / Apart, Apart});
  const float finer = std::max(_frame.rimWarm.w, _frame.rimCold.w);
  const float reach = std::ceil(CasterReach * finer / CasterGroup);
  find(_casterGroups, _nearCasters, {1, -reach, 2 * reach + 1, 1});
}

void Renderer::Work::DrawMirror(const Shot& shot, Canvases& canvases,
                                const std::vector<Batch>& batches) {
  canvases.mirror.Begin();
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  DrawBatches(batches, Mirrored);
  _sky.Draw(shot.air, true);
  EndPass("mirrored world");
  canvases.smeared.Begin();
  glDisable(GL_DEPTH_TEST);
  _smear.Use();
  _smear.SetTexture("source", 0, canvases.mirror.Picture().Id());
  _smear.Set("reach", 0.024f);
  gl::DrawFullScreen();
  glEnable(GL_DEPTH_TEST);
  EndPass("smear");
}

/// What the road of the next picture will show: this one, mirrored at the horizon. Sky, lamps,
/// palms and bridges are right.
void Renderer::Work::TurnPictureOver(const View& view, Canvases& canvases) {
  const Vector3 forward = view.eye.rotation * Forward;
  const Vector3 ahead = Normalized(Vector3(forward.x, 0, forward.z));
  const float aspect = float(canvases.width) / canvases.height;
  canvases.smeared.Begin();
  _turnOver.Use();
  _turnOver.SetTexture("source", 0, canvases.Picture().Id());
  _turnOver.Set("horizon", Vector4(OnScreen(ahead), UpOnScreen(ahead, aspect)));
  _turnOver.Set("aspect", aspect);
  _turnOver.Set("reach", 0.05f);
  gl::DrawFullScreen();
  EndPass("picture turned over");
}

/// Bikes that stand close by are not right in a picture turned over: they get upside-down copies,
/// or their wheels would hover.
void Renderer::Work::AddToMirror(Canvases& canvases, const std::vector<Batch>& standing) {
  if (standing.empty()) return;
  canvases.smeared.Begin();
  glClear(GL_DEPTH_BUFFER_BIT);
  DrawBatches(standing, Mirrored);
  EndPass("bikes in the mirror");
}

// --- one picture

Renderer::Work::Work(const Quality& quality)
    : quality(quality), _finish(quality), _grain(MakeGrain()) {
  using namespace shaders;
  if (quality.hasShadowMap) {
    const gl::Texture::Look depth{.format = GL_DEPTH_COMPONENT16, .isSmooth = false};
    _shadow = gl::Canvas(ShadowWidth, ShadowHeight, depth);
    for (gl::Canvas* groups : {&_casterGroups, &_nearCasters})
      *groups = gl::Canvas(ShadowWidth / CasterGroup, ShadowHeight / CasterGroup, depth);
    _findCasters = gl::Program("casters", gl::FullScreen, CastersFragment);
  }
  _smear = gl::Program("smear", gl::FullScreen, Frame_ + SmearFragment);
  _turnOver = gl::Program("turned over", gl::FullScreen, Frame_ + SmearFragment, "TURNED_OVER");
  _copy = gl::Program("copy", gl::FullScreen, CopyFragment);
  if (!quality.hasLightPerPixel || _isDrawnByProcessor) _grain.PickOneSize();
}

void Renderer::Work::EndPass(const char* name) {
  if (!isMeasuring) return;
  glFinish();
  const auto now = std::chrono::steady_clock::now();
  statistics.passes.push_back(
      {name, std::chrono::duration<float, std::milli>(now - _passStart).count()});
  _passStart = now;
}

/// As much of a thing as one can see from there: all, its simple model, an outline, or nothing.
const Mesh* Renderer::Work::MeshFor(const DrawnMesh& thing, const Bounds& bounds, float distance) {
  constexpr float FullSize = 4,
                  LeastShare = 0.1f;    // m, about a car: smaller things are simple sooner
  constexpr float LeastSharp = 2;       // m, of what rides with the camera, all parts together
  constexpr float TooThin = 1 / 330.f;  // of its distance; more where there is too much to draw
  const float size = Length(bounds.Size());
  const float share = Clamp(size * size / (FullSize * FullSize), LeastShare, 1);
  const float simpleFrom = thing.isSharp ? quality.sharpSimpleFrom : quality.simpleFrom * share;
  if (distance < simpleFrom * _detail) return thing.mesh;
  const Mesh* simple = thing.simple ? thing.simple : thing.mesh;
  const Material::Kind kind = KindOf(thing);
  const bool isGround = kind == Material::Kind::Road || kind == Material::Kind::Water;
  // A small part of what one looks at closely: outlined alone, a wheel or a sleeve falls apart.
  const float whole = thing.isSharp ? std::max(size, LeastSharp) : size;
  if (isGround || distance < quality.outlineFrom * _detail * whole) return simple;
  const Vector3 sides = bounds.Size();
  const float middle =
      std::max(std::min(sides.x, sides.y), std::min(std::max(sides.x, sides.y), sides.z));
  return middle < distance * TooThin / _detail ? nullptr : &_distant.Get(*simple);
}

bool Renderer::Work::IsOnShadowMap(const Bounds& bounds) const {
  const Matrix4& shadow = _frame.shadow;
  const Vector2 at = Vector2(shadow * Vector4(bounds.Center() - _eye, 1));
  Vector2 reach(1);
  for (int i = 0; i < 3; ++i) reach += glm::abs(Vector2(shadow[i])) * bounds.Size()[i] * 0.5f;
  return std::abs(at.x) < reach.x && std::abs(at.y) < reach.y;
}

int Renderer::Work::TrianglesInSight() const {
  size_t indices = 0;
  for (const auto* entries : {&_solid, &_ground, &_sharp, &_seeThrough, &_fading})
    for (const Entry& entry : *entries) indices += entry.mesh->indices.size();
  return int(indices / 3);
}

/// Detail goes at once and comes back little by little, so that nothing flickers between two
/// models.
void Renderer::Work::SortWithinBudget(const Shot& shot, const Canvases& canvases) {
  constexpr float Step = 0.9f, Back = 1.002f, Least = 0.3f;
  constexpr float LeastForCalls = 0.6f;  // what is near makes most of them
  constexpr float Room = 0.93f;          // of the budget: below this detail may come back
  if (_lastCalls > quality.mostCalls && _detail > LeastForCalls) _detail *= Step;
  Sort(shot, canvases);
  if (TrianglesInSight() < Room * float(quality.mostTriangles) &&
      float(_lastCalls) < Room * float(quality.mostCalls))
    _detail = std::min(_detail * Back, 1.f);
  while (TrianglesInSight() > quality.mostTriangles && _detail > Least) {
    _detail *= Step;
    Sort(shot, canvases);
  }
}

void Renderer::Work::Sort(const Shot& shot, const Canvases& canvases) {
  for (auto* entries : {&_solid, &_ground, &_sharp, &_seeThrough, &_fading, &_mirrored, &_casters})
    entries->clear();
  const Frustum frustum(shot.view, float(canvases.width) / canvases.height);
  const float plainCaster = _shadowBox.x < ShadowBoxWidth ? CasterDistance : PlainCaster;
  for (const DrawnMesh& thing : shot.meshes) {
    if (!thing.mesh || thing.mesh->indices.empty()) continue;
    Bounds bounds = thing.reach.IsEmpty() ? thing.mesh->GetBounds().Moved(thing.pose) : thing.reach;
    const float distance =
        Length(glm::max(glm::abs(bounds.Center() - _eye) - bounds.Size() * 0.5f, 0.f));
    const Mesh* simple = thing.simple ? thing.simple : thing.mesh;
    const Material::Kind kind = KindOf(thing);
    const float size = SizeInShadows(thing, bounds);
    if (quality.hasShadowMap && thing.shade >= Shade::Cast && kind == Material::Kind::Solid &&
        distance < CasterDistance &&
        size > std::max(LeastCaster, distance * LeastCasterShare / _detail) &&
        IsOnShadowMap(bounds))
      _casters.push_back(
          {&thing, distance > plainCaster ? &_distant.Get(*simple) : simple, distance});
    const bool isSeen = frustum.MaySee(bounds);
    Entry entry{&thing, isSeen ? MeshFor(thing, bounds, distance) : nullptr, distance,
                _clearView.Share(thing, bounds)};
    const bool maySeeShadow =
        IsOnShadowMap(bounds) && bounds.min.z - _eye.z < ShadowFade + ShadowFading;
    entry.isUnshaded = quality.hasShadowMap && kind == Material::Kind::Solid && !thing.isSharp &&
                       thing.bones.empty() && entry.share >= 1 && !maySeeShadow;
    if (entry.mesh && entry.share > 0) {
      if (kind == Material::Kind::SeeThrough || kind == Material::Kind::Light)
        _seeThrough.push_back(entry);
      else if (kind != Material::Kind::Solid)
        _ground.push_back(entry);
      else if (entry.share < 1)
        _fading.push_back(entry);
      else
        (thing.isSharp ? _sharp : _solid).push_back(entry);
    }
    const float ground = shot.view.GroundAt(bounds.Center().z);
    constexpr float Flat = 0.1f;  // m; the land beside the road mirrors nowhere
    constexpr float BikesNearby = 12, Stands = 0.05f;  // m
    const bool isMirrored = quality.mirror == Quality::Mirror::World ||
                            (quality.mirror == Quality::Mirror::LastPicture && thing.isSharp &&
                             distance < BikesNearby && Length(shot.view.travel) < Stands);
    if (!isMirrored) continue;
    if (kind != Material::Kind::Solid || bounds.max.y <= ground + Flat) continue;
    // The mirrored picture is small and smeared: a few of its pixels are nothing.
    constexpr float LeastMirrored = 1 / 12.f;  // of the distance
    if (size < distance * LeastMirrored / _detail) continue;
    // What is too high to be seen may still be seen in the road.
    std::swap(bounds.min.y, bounds.max.y);
    bounds.min.y = 2 * ground - bounds.min.y;
    bounds.max.y = 2 * ground - bounds.max.y;
    if (frustum.MaySee(bounds)) _mirrored.push_back({&thing, &_distant.Get(*simple), distance});
  }
  // See-through things: as their materials ask, then from far to near.
  std::sort(_seeThrough.begin(), _seeThrough.end(), [](const Entry& a, const Entry& b) {
    const int first = a.thing->material->order, second = b.thing->material->order;
    return first != second ? first < second : a.distance > b.distance;
  });
}

void Renderer::Work::GatherCards(const Shot& shot) {
  const Atmosphere& air = shot.air;
  _cards.Begin(shot.view);
  const Vector3 sun = air.LightDirection();
  const float mist = Clamp(400 / std::max(air.FogLength, 1.f), 1, 2.5f);  // widens each glow
  for (const DrawnMesh& thing : shot.meshes) {
    if (!thing.mesh) continue;
    const Vector3 place = Vector3(thing.pose[3]);
    const float distance = Distance(place, _eye);
    const bool isVehicle = thing.shade == Shade::Cast;
    const float reach = isVehicle ? VehicleLampReach : LampReach;
    if (distance > reach) continue;
    if (distance < LampReach && (thing.shade == Shade::Soft || isVehicle)) {
      // Also far ahead a car is known by its shadow to be in one's own lane.
      const float longShare = !isVehicle ? 0
                              : quality.hasShadowMap
                                  ? Clamp01((distance - ShadowFade) / ShadowFading)
                                  : 1;
      _cards.AddShade(thing, sun, air.ShadowStrength, longShare);
    }
    if (thing.shade == Shade::CastOnly && thing.isSharp) _cards.AddContact(thing);
    if (thing.mesh->Lamps().empty()) continue;
    const float clear = _clearView.Share(thing, {place, place});
    for (const Lamp& lamp : thing.mesh->Lamps()) {
      const Vector3 at = Vector3(thing.pose * Vector4(lamp.place, 1));
      const Vector3 facing = Vector3(thing.pose * Vector4(lamp.facing, 0));
      const bool isStreetLamp = lamp.slot == PaintSlot::HeadLamp && lamp.place.y > StreetLampHeight;
      const float toEye = isStreetLamp ? 1 : glm::dot(facing, Normalized(_eye - at));
      if (toEye <= 0) continue;
      // Round lamps look to all sides, but nobody sees a beam from behind.
      const bool isAhead = glm::dot(Vector3(thing.pose[2]), _eye - at) > 0;
      if (lamp.slot == PaintSlot::HeadLamp && !isStreetLamp && !isAhead) continue;
      const float mirrored = isStreetLamp ? StreetLampMirrored : MirroredStrength(lamp.slot);
      const Material* material = thing.material;
      const float strength = (material ? material->Strength(lamp.slot) * material->glow : 1) *
                             Clamp01((reach - distance) / LampFade) * clear;
      const float spark = isVehicle ? distance * LeastHalo : 0;
      const float far = isVehicle ? 1 + distance * HaloGrows : 1;
      const Color color = material ? material->Get(lamp.slot, lamp.color) : lamp.color;
      // Close by one sees the lamp itself, and little air between. The road would cut a wide glow.
      const float near = Lerp(NearHalo, 1, InverseLerp(5, 45, distance));
      const float room = std::max(at.y - shot.view.GroundAt(at.z), 0.2f);
      const bool isCar = isVehicle && !thing.isSharp;
      _cards.AddMirroredLight(at, ToLinear(color),
                              (isCar ? CarsMirrored : 1) * mirrored * strength * toEye, air.Wetness,
                              isCar);
      if (isStreetLamp)
        _cards.AddHalo(at, ToLinear(air.Lamps.Tint), 0.4f * strength, 1.7f * mist,
                       air.Lamps.Height);
      else if (lamp.slot == PaintSlot::HeadLamp)
        _cards.AddHalo(at, ToLinear(color), 1.2f * far * near * strength * toEye * toEye,
                       std::max(std::min(0.45f * mist, room), spark));
      else if (!thing.isSharp) {
        const bool blinks =
            lamp.slot == PaintSlot::LeftIndicator || lamp.slot == PaintSlot::RightIndicator;
        // It is there for a moment only, and must be read from afar.
        const float halo = blinks ? 1.6f : 0.4f * far * near;
        const float size =
            blinks ? 0.25f + 0.004f * distance : std::max((0.3f + lamp.size * 0.6f) * near, spark);
        _cards.AddHalo(at, ToLinear(color), halo * strength * toEye, size);
      }
    }
  }
  for (const GroundLight& light : shot.lights)
    _cards.AddMirroredLight(light.place, ToLinear(light.color), light.strength, air.Wetness);
  for (const Speck& speck : shot.specks) _cards.AddSpeck(speck);
  for (const Ribbon& ribbon : shot.ribbons) _cards.AddRibbon(ribbon);
}

/// Everything that speed blurs.
void Renderer::Work::DrawWorld(const Shot& shot, const Canvases& canvases) {
  canvases.world.Begin();
  const Vector4 fog(glm::sqrt(ToLinear(shot.air.Fog)), 0);
  glClearColor(fog.r, fog.g, fog.b, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  if (quality.blurSamples > 0) {
    glEnable(GL_STENCIL_TEST);
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  }
  // The nearest things come first, and cover most.
  const auto farther = _solidBatches.begin() + std::ptrdiff_t(_solidBatches.size() / 3);
  DrawBatches({_solidBatches.begin(), farther}, 0);
  if (quality.hasLightPerPixel) HandOver();  // else they are soon drawn
  DrawBatches({farther, _solidBatches.end()}, 0);
  HandOver();
  EndPass("things");
  DrawBatches(_groundBatches, 0);
  glDisable(GL_STENCIL_TEST);
  EndPass("ground");
  _sky.Draw(shot.air, false);
  EndPass("sky");
  CountCards(_cards.Draw(Cards::Layer::GroundShade));
  CountCards(_cards.Draw(Cards::Layer::GroundLight));
  HandOver();
  EndPass("ground cards");
}

/// Vehicles that the eye comes close to: over all else, each with what is seen of its outside
/// alone.
void Renderer::Work::DrawFading() {
  if (_fadingBatches.empty()) return;
  glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
  DrawBatches(_fadingBatches, SeeThrough);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
  glEnable(GL_BLEND);
  glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
  DrawBatches(_fadingBatches, SeeThrough);
  glDisable(GL_BLEND);
  EndPass("what fades");
}

/// The player, flames and stars, over the blurred picture with the depth of the world.
void Renderer::Work::DrawSharp(const Shot& shot, Canvases& canvases) {
  const View& view = shot.view;
  const Vector3 way = Normalized(view.travel);
  const float toward = std::abs((_turnedProjection * Vector4(way, 0)).w);
  constexpr float LeastTravel = 0.01f, LeastToward = 0.35f;  // sideways there is no vanishing point
  canvases.isSharpUsed =
      quality.blurSamples > 0 && Length(view.travel) > LeastTravel && toward > LeastToward;
  if (canvases.isSharpUsed) {
    const gl::Texture* source = &canvases.world.Picture();
    if (quality.samples > 1) {
      canvases.world.ResolveTo(canvases.resolved);
      source = &canvases.resolved.Picture();
    }
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_FALSE);
    Finish::Speed speed{OnScreen(way), UpOnScreen(way, float(canvases.width) / canvases.height),
                        Length(view.travel)};
    _finish.BlurRoad(*source, speed);
    (quality.samples > 1 ? canvases.world : canvases.sharp).Begin();
    _finish.DrawRoadSpeed(*source, speed);
    _finish.DrawSkySpeed(*source, speed);
    glEnable(GL_STENCIL_TEST);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    glStencilFunc(GL_EQUAL, Riding, 0xFF);
    speed.travel *= VehicleBlur;
    _finish.DrawSpeed(*source, speed);
    glDisable(GL_STENCIL_TEST);
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    HandOver();
    EndPass("speed");
  }
  DrawBatches(_sharpBatches, 0);
  EndPass("player");

  glEnable(GL_BLEND);
  glDepthMask(GL_FALSE);
  glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ZERO, GL_ONE);
  _sky.DrawStars(shot.air, std::max(canvases.height / 480.f, 1.5f));
  for (const Batch& batch : _seeThroughBatches) {
    if (batch.thing->material->kind == Material::Kind::Light)
      glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ONE, GL_ONE);
    else
      glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
    DrawBatches({batch}, 0);
  }
  glDisable(GL_BLEND);
  glDepthMask(GL_TRUE);
  CountCards(_lettering.Draw(shot));
  CountCards(_cards.Draw(Cards::Layer::Covering));
  CountCards(_cards.Draw(Cards::Layer::Added));
  EndPass("lights and stars");
  DrawFading();
  if (quality.samples > 1) canvases.world.ResolveTo(canvases.resolved);
}

void Renderer::Work::Draw(const Shot& shot, DrawTarget target) {
  if (target.width <= 0 || target.height <= 0) return;
  ++_frameNumber;
  _meshes.NextFrame();
  _distant.NextFrame();
  _lastCalls = statistics.calls;
  statistics = {};
  _passStart = std::chrono::steady_clock::now();
  Canvases& canvases = CanvasesFor(target, shot.isCutOut);
  FillFrame(shot, canvases);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_BLEND);
  if (shot.isCutOut)
    _cutOutRamp.Follow(shot.air);
  else
    _sky.Follow(shot.air, _grain.Id());
  _rampTexture = shot.isCutOut ? _cutOutRamp.Id() : _sky.Ramp();

  _instances.clear();
  _paintRows.clear();
  _paintPixels.assign(PaintSlots * 4, 0);
  _clearView.Look(shot);
  SortWithinBudget(shot, canvases);
  GatherCards(shot);
  const bool hasMirror = !shot.isCutOut && quality.mirror != Quality::Mirror::None;
  _solidBatches = Gather(_solid);
  _groundBatches = Gather(_ground);
  _sharpBatches = Gather(_sharp);
  _seeThroughBatches = GatherInOrder(_seeThrough);
  _fadingBatches = Gather(_fading);
  const auto mirrored = hasMirror ? Gather(_mirrored) : std::vector<Batch>();
  const auto casters = quality.hasShadowMap ? Gather(_casters) : std::vector<Batch>();
  Upload();
  EndPass("gathering");

  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  glDepthMask(GL_TRUE);
  glEnable(GL_CULL_FACE);
  glCullFace(GL_BACK);
  if (quality.hasShadowMap) DrawShadows(casters);
  if (shot.isCutOut) {
    DrawCutOut(shot, canvases, target);
  } else {
    _mirrorTexture = canvases.smeared ? canvases.smeared.Picture().Id() : 0;
    if (quality.mirror == Quality::Mirror::World) DrawMirror(shot, canvases, mirrored);
    if (quality.mirror == Quality::Mirror::LastPicture) AddToMirror(canvases, mirrored);
    DrawWorld(shot, canvases);
    DrawSharp(shot, canvases);
    glDisable(GL_DEPTH_TEST);
    if (quality.mirror == Quality::Mirror::LastPicture) TurnPictureOver(shot.view, canvases);
    _finish.MakeBloom(canvases.Picture(), SunOnScreen(shot.air));
    EndPass("bloom");
    const gl::Texture& picture = _finish.Smooth(canvases.Picture(), shot);
    EndPass("soft edges");
    Begin(target);
    _finish.Draw(picture, shot);
    EndPass("last pass");
  }
  glDisable(GL_CULL_FACE);
  glBindVertexArray(0);
}

void Renderer::Work::DrawCutOut(const Shot& shot, const Canvases& canvases, DrawTarget target) {
  canvases.world.Begin();
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  DrawBatches(_solidBatches, 0);
  DrawBatches(_sharpBatches, 0);
  glDisable(GL_DEPTH_TEST);
  _finish.MakeBloom(canvases.world.Picture());
  Begin(target);
  _finish.DrawCutOut(canvases.world.Picture(), canvases.world.DepthPicture(), shot);
}

void Renderer::Work::Begin(DrawTarget target) {
  glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
  glViewport(target.x, target.y, target.width, target.height);
}

// --- the outside

bool IsDrawnByProcessor() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  const std::string_view driver = name ? name : "";
  for (const char* software : {"llvmpipe", "softpipe", "swrast", "SwiftShader", "Software"})
    if (driver.find(software) != std::string_view::npos) return true;
  return false;
}

Renderer::Renderer(Quality quality) : _work(std::make_unique<Work>(quality)) {}
Renderer::~Renderer() = default;

void Renderer::Begin() {
  BeginGrain();
}

void Renderer::SetQuality(const Quality& quality) {
  if (quality == _work->quality) return;
  const bool isMeasuring = _work->isMeasuring;
  _work = std::make_unique<Work>(quality);
  _work->isMeasuring = isMeasuring;
}
void Renderer::Draw(const Shot& shot, DrawTarget target) {
  _work->Draw(shot, target);
}
const DrawStatistics& Renderer::Statistics() const {
  return _work->statistics;
}
void Renderer::SetMeasuring(bool isMeasuring) {
  _work->isMeasuring = isMeasuring;
}

}  // namespace engine
