#include "engine/render/shadow_map.h"

namespace engine {
namespace {

constexpr int Width = 1024, Height = 512;
/// Most places have no caster near: groups of so many pixels each way tell where to look closer.
constexpr int Group = 8;
constexpr float Reach = 4;                                     // pixels, in a race; see Sunlit
constexpr float RaceWidth = 32, RaceHeight = 19, Depth = 160;  // m
/// While the eye stands it sees the shadows of a few bikes from near, and every step in them.
constexpr float StandingWidth = 12, StandingReach = 6, StandingHeight = 2.4f;  // m
constexpr float RoadLength = 80;                                               // m ahead of the eye
constexpr float FadesFrom = 40, Fading = 20;                                   // m; see Sunlit
constexpr float CasterDistance = 45;  // m; far bridges and trucks would cut the sun's path off
/// What is smaller leaves no trace in a soft shadow: m, and from far away a share of the distance.
constexpr float LeastCaster = 0.45f, LeastCasterShare = 1 / 12.f;

/// The least depth among some pixels: of groups of the shadow map, then of neighbouring groups.
const std::string CastersFragment = R"(
uniform sampler2D source;
uniform vec4 looks;  // pixels from one place to the next, the first look from there, how many each way, how far apart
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

ShadowMap::ShadowMap(bool isWanted) {
  if (!isWanted) return;
  const gl::Texture::Look depth{.format = GL_DEPTH_COMPONENT16, .isSmooth = false};
  _depths = gl::Canvas(Width, Height, depth);
  for (gl::Canvas* groups : {&_groups, &_nearest})
    *groups = gl::Canvas(Width / Group, Height / Group, depth);
  _findNearest = gl::Program("casters", gl::FullScreen, CastersFragment);
}

/// In a race the box lies along the road ahead: seen from the sun, 80 m of road are 10 m high.
void ShadowMap::Fit(const Shot& shot) {
  constexpr float Stands = 0.01f;  // m of travel
  const View& view = shot.view;
  _eye = view.eye.position;
  const float ground = view.groundHeight - _eye.y;
  const Vector3 light = shot.air.LightDirection();
  const Vector3 ahead = Normalized(Vector3(light.x, 0, light.z));
  const Vector3 side = Normalized(glm::cross(Up, light)), up = glm::cross(light, side);
  Vector3 middle = ahead * (RoadLength / 2 - 8);
  middle.y = ground + 2;
  _box = {RaceWidth, RaceHeight};
  if (shot.hero && Length(view.travel) < Stands) {
    _box = {StandingWidth, StandingHeight + 2 * StandingReach * light.y};
    middle = *shot.hero - _eye;
    middle.y = ground + StandingHeight / 2;
  }
  _place = Matrix4(1);
  for (int i = 0; i < 3; ++i) {
    _place[i][0] = side[i] / (_box.x / 2);
    _place[i][1] = up[i] / (_box.y / 2);
    _place[i][2] = -light[i] / (Depth / 2);
  }
  _place[3] = Vector4(-Vector3(_place * Vector4(middle, 0)), 1);
}

/// Edges stay as soft as they were, in metres.
Vector2 ShadowMap::Finer() const {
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
  constexpr float InRace = 3;
  return _box.x < RaceWidth ? CasterDistance : InRace;
}

bool ShadowMap::IsSurelyLit(const Bounds& bounds) const {
  return _depths && !(Holds(bounds) && bounds.min.z - _eye.z < FadesFrom + Fading);
}

float ShadowMap::Faded(float distance) {
  return Clamp01((distance - FadesFrom) / Fading);
}

/// What stands behind the eye throws its shadow out of the picture.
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
  constexpr int Apart = 2;  // pixels: nothing that casts a shadow is thinner
  _findNearest.Use();
  find(_depths, _groups, {Group, 0, Group / Apart, Apart});
  const float reach = std::ceil(Reach * std::max(Finer().x, Finer().y) / Group);
  find(_groups, _nearest, {1, -reach, 2 * reach + 1, 1});
}

}  // namespace engine
