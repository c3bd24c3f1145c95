#include "engine/render/shadow_map.h"

#include <algorithm>

#include "engine/render/batches.h"

namespace engine {
namespace {

/// Width of the squares into which the shadow map is divided, in pixels. A second map has one pixel
/// for each square. This pixel tells the shader whether the square can contain shadows. The shader
/// saves time by skipping all other squares.
constexpr int GroupWidth = 8;
// In a race, the shader reads the shadow map up to this many pixels around each point.
constexpr float SearchReach = 4;
// Width and height of what the map shows during a race, as seen from the sun, in metres. The sun is
// low. Seen from there, even a long road has little height.
constexpr float RaceWidth = 32, RaceHeight = 19;
constexpr float RaceDepth = 160;  // depth of the map along the light, in metres
// While the camera stands still, it sees the shadows of a few bikes from close by. The map then
// shows only the space around the player, in finer detail:
constexpr float StandingWidth = 12;     // width of the map while the camera stands still, m
constexpr float StandingReach = 6;      // half the map's length while the camera stands still, m
constexpr float StandingHeight = 2.4f;  // height above the ground that the map covers, m
constexpr float RoadLength = 80;        // m of road that the map covers during a race
// In images of a single rider or bike, the map shows only this object. It is fine enough for the
// shadow of a helmet on the chest.
constexpr float CutOutSize = 2.8f, CutOutDepth = 8;  // m
constexpr float CutOutMiddle = 0.95f;                // height above the ground, m
// Shadows fade out from `FadesFrom` on, over the length `Fading`. Both are in metres.
constexpr float FadesFrom = 40, Fading = 20;
// Distance in metres up to which objects cast shadows. The shadows of far bridges and trucks would
// cut off the sun's reflection.
constexpr float CasterDistance = 45;
// Objects below either of these sizes cast no shadow, because it would be too soft to see.
constexpr float LeastCaster = 0.45f;          // m
constexpr float LeastCasterShare = 1 / 12.f;  // least size, as a share of the camera's distance

/// Finds the shadow caster nearest to the light in each group of pixels. A second run also includes
/// the neighbouring groups.
const std::string CastersFragment = R"(
uniform sampler2D source;
// x: distance from one group to the next, in pixels.
// y: where a group starts, in pixels. Below 0, the group includes its neighbours.
// z: number of samples along each side of a group.
// w: distance from one sample to the next, in pixels.
uniform vec4 looks;
void main() {
  ivec2 from = ivec2(gl_FragCoord.xy) * int(looks.x) + int(looks.y), last = textureSize(source, 0) - 1;
  float nearest = 1.0;
  for (int y = 0; y < int(looks.z); ++y)
    for (int x = 0; x < int(looks.z); ++x)
      nearest = min(nearest, texelFetch(source, clamp(from + ivec2(x, y) * int(looks.w), ivec2(0), last), 0).r);
  gl_FragDepth = nearest;
}
)";

}  // namespace

const char* const ShadowMap::Lookup = R"(
#ifdef SHADOWS
uniform sampler2D shadowMap;
uniform sampler2D casters;  // depth of the object nearest to the sun, for each group of pixels
/// Returns how much sunlight reaches a point, 0 to 1. Shadows get softer with the distance to their
/// caster. Pass false for `isNeeded` if the result makes no difference. This saves time.
float Sunlit(vec3 place, bool isNeeded) {
  vec3 at = (shadowPlace * vec4(Unbend(place), 1.0)).xyz * 0.5 + 0.5;
  vec3 off = abs(at - 0.5);
  // Shadows fade far away and at the edges of the map, where they would end in a line.
  float faded = clamp(max((place.z - 40.0) / 20.0, max(off.x, off.y) * 16.0 - 7.0), 0.0, 1.0);
  bool isOnMap = max(max(off.x, off.y), off.z) <= 0.5 && faded < 1.0;
  // Adds some noise. Otherwise the softness would change in visible steps.
  float chance = Dither(gl_FragCoord.xy);
  vec2 shaken = (vec2(chance, fract(chance * 8.0)) - 0.5) / vec2(128.0, 64.0);  // size of `casters`
  float caster = textureLod(casters, at.xy + shaken, 0.0).r, depth = at.z - 0.0012;
  bool mayBeShaded = isOnMap && isNeeded && caster < depth;
  float soft = clamp((at.z - caster) * 0.05, 0.0010, 0.006);
  // The samples lie on a spiral, from its outer end inward. While the camera stands still, more
  // samples are needed, because their pattern would be visible.
  float most = air.w > 0.3 ? 4.0 : 40.0, looks = 0.0, free = 0.0;
  vec2 finer = vec2(rimWarm.w, rimCold.w);  // how many times finer the map is than in a race
  vec2 way = Turn(chance * 1.2) * (soft * 1.3);
  // Skips the loop if the point cannot be in shadow, and ends it early if the outer samples are all
  // alike. The loop itself checks this, because an "if" around it would save no time: software
  // renderers always run the code inside an "if".
  float end = mayBeShaded ? min(most, 8.0) : 0.0;
  while (looks < end) {
    vec2 look = way * vec2(0.5, 1.0) * finer * sqrt(1.0 - (looks + 0.5) / most);
    free += step(depth, textureLod(shadowMap, at.xy + look, 0.0).r);
    way = Turned(way, Golden);
    looks += 1.0;
    if (free * (looks - free) > 0.0) end = most;
  }
  float open = looks > 0.0 ? free / looks : 1.0;
  return mix(1.0, mix(open, 1.0, faded), sun.w);
}
#else
float Sunlit(vec3 place, bool isNeeded) { return 1.0; }
#endif
)";

ShadowMap::ShadowMap(bool isWanted) {
  if (!isWanted) return;
  constexpr int Width = 1024, Height = 512;
  // Turns smoothing off. With it, software renderers would need ten times as long to read the map.
  const gl::Texture::Look depth{.format = GL_DEPTH_COMPONENT16, .isSmooth = false};
  _depths = gl::Canvas(Width, Height, depth);
  for (gl::Canvas* groups : {&_groups, &_nearest})
    *groups = gl::Canvas(Width / GroupWidth, Height / GroupWidth, depth);
  _findNearest = gl::Program("casters", gl::FullScreen, CastersFragment);
}

/// Places the map over the road ahead, or around the player while the camera stands still.
void ShadowMap::Fit(const Shot& shot) {
  // The camera counts as standing still if `view.travel` is less than this, in metres. That is a
  // speed of 2 m/s.
  constexpr float StandingTravel = 0.01f;
  const View& view = shot.view;
  _eye = view.eye.position;
  const float ground = view.groundHeight - _eye.y;
  const Vector3 light = shot.air.LightDirection();
  const Vector3 ahead = Normalized(Vector3(light.x, 0, light.z));
  const Vector3 side = Normalized(glm::cross(Up, light)), up = glm::cross(light, side);
  Vector3 middle = ahead * (RoadLength / 2 - 8);
  middle.y = ground + 2;
  float depth = RaceDepth;
  _box = {RaceWidth, RaceHeight};
  if (shot.hero && shot.isCutOut) {
    _box = Vector2(CutOutSize);
    depth = CutOutDepth;
    middle = *shot.hero - _eye + Up * CutOutMiddle;
  } else if (shot.hero && Length(view.travel) < StandingTravel) {
    _box = {StandingWidth, StandingHeight + 2 * StandingReach * light.y};
    middle = *shot.hero - _eye;
    middle.y = ground + StandingHeight / 2;
  }
  _place = Matrix4(1);
  for (int i = 0; i < 3; ++i) {
    _place[i][0] = side[i] / (_box.x / 2);
    _place[i][1] = up[i] / (_box.y / 2);
    _place[i][2] = -light[i] / (depth / 2);
  }
  _place[3] = Vector4(-Vector3(_place * Vector4(middle, 0)), 1);
}

Vector2 ShadowMap::Finer() const {
  // In images of a single object, shadows are sharper, because they are seen from close by.
  constexpr float CutOutSoftness = 0.3f;
  if (_box.x == CutOutSize) return Vector2(RaceWidth, RaceHeight) / _box * CutOutSoftness;
  return {RaceWidth / _box.x, RaceHeight / _box.y};
}

bool ShadowMap::Takes(const Candidate& candidate) const {
  return _depths && candidate.thing.shade >= Shade::Cast &&
         candidate.kind == Material::Kind::Solid && candidate.distance < CasterDistance &&
         candidate.size >
             std::max(LeastCaster, candidate.distance * LeastCasterShare / candidate.detail) &&
         Holds(candidate.bounds);
}

float ShadowMap::OutlineFrom() const {
  constexpr float RaceOutlineDistance = 3;  // m
  return _box.x < RaceWidth ? CasterDistance : RaceOutlineDistance;
}

bool ShadowMap::IsSurelyLit(const Bounds& bounds) const {
  return _depths && !(Holds(bounds) && bounds.min.z - _eye.z < FadesFrom + Fading);
}

float ShadowMap::Faded(float distance) {
  return Clamp01((distance - FadesFrom) / Fading);
}

/// True if the object must be drawn into the map. Objects behind the camera are left out, because
/// their shadows are not visible.
bool ShadowMap::Holds(const Bounds& bounds) const {
  const Vector2 at = Vector2(_place * Vector4(bounds.Center() - _eye, 1));
  Vector2 reach(1);
  for (int i = 0; i < 3; ++i) reach += glm::abs(Vector2(_place[i])) * bounds.Size()[i] * 0.5f;
  return std::abs(at.x) < reach.x && std::abs(at.y) < reach.y;
}

void ShadowMap::Draw(const std::vector<Batch>& casters, Batches& batches) {
  _depths.Begin();
  glClear(GL_DEPTH_BUFFER_BIT);
  glDisable(GL_CULL_FACE);
  batches.Draw(casters, Batches::Pass::Shadow);
  glDepthFunc(GL_ALWAYS);
  FindNearest();
  glDepthFunc(GL_LEQUAL);
  glEnable(GL_CULL_FACE);
}

void ShadowMap::FindNearest() {
  const auto find = [&](const gl::Canvas& from, const gl::Canvas& to, Vector4 looks) {
    to.Begin();
    _findNearest.SetTexture("source", 0, from.DepthPicture().Id());
    _findNearest.Set("looks", looks);
    gl::DrawFullScreen();
  };
  // Only looks at every second pixel, because everything that casts a shadow is at least that wide.
  constexpr int SampleSpacing = 2;
  _findNearest.Use();
  find(_depths, _groups, {GroupWidth, 0, GroupWidth / SampleSpacing, SampleSpacing});
  const float reach = std::ceil(SearchReach * std::max(Finer().x, Finer().y) / GroupWidth);
  find(_groups, _nearest, {1, -reach, 2 * reach + 1, 1});
}

}  // namespace engine
