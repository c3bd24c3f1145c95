#include "engine/render/road_mirror.h"

#include <algorithm>

#include "engine/render/batches.h"
#include "engine/render/shaders.h"
#include "engine/render/sky.h"

namespace engine {
namespace {

/// Blurs the reflection vertically.
const std::string SmearFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform vec4 horizon;  // xy: a point on the horizon, zw: the direction up from there
uniform float aspect;
uniform float reach;
void main() {
  vec2 at = uv;
#ifdef TURNED_OVER
  float above = dot((uv - horizon.xy) * vec2(aspect, 1.0), horizon.zw);
  at = uv - 2.0 * above * horizon.zw / vec2(aspect, 1.0);
#endif
  vec4 sum = vec4(0.0);
  float all = 0.0;
  vec2 near = vec2(0.0);  // like sum.a and all, but only for the closest samples
  // Number of samples above and below each point. They must be close together. Otherwise letters on
  // signs would appear several times.
#ifdef TURNED_OVER
  const int Looks = 10;
#else
  const int Looks = 5;  // a small image needs fewer samples
#endif
  // The higher an object is, the lower on the screen is its reflection, and the softer. Speed draws
  // reflections out toward the camera.
  float rides = min(air.w * 2.5, 1.0);
  float softness = reach * mix(0.35, 1.0, rides) * (0.7 + 1.6 * (1.0 - uv.y) * (1.0 - uv.y));
  for (int i = -Looks; i <= Looks; ++i) {
    float share = 1.0 - abs(float(i)) / float(Looks + 1);
    // Also blurs a little to both sides. Otherwise thin posts would become wavy lines on the road.
    vec2 off = vec2((fract(float(i) * 0.618) - 0.5) * mix(0.006, 0.016, rides),
                    (float(i) + 0.6 * rides * float(Looks)) * softness / float(Looks));
    // Limits bright lights, because their reflections are drawn separately (see Cards).
    vec4 seen = texture(source, at + off);
    sum += vec4(min(Read(vec4(seen.rgb, 0.0)), vec3(0.8)), step(0.5, seen.a)) * share;
    all += share;
    if (i < -1) near += vec2(step(0.5, seen.a), 1.0) * share;
  }
#ifdef TURNED_OVER
  // Fades out reflections of what is near the top of the frame. Otherwise the reflection of a sign
  // would vanish suddenly when the sign leaves the frame.
  sum *= 1.0 - smoothstep(0.75, 0.95, at.y);
  sum.a = near.x = 0.0;  // the last frame does not tell where its vehicles are
#endif
  // A vehicle hides the sun's reflection from its wheels on, and softly ever farther toward the
  // camera. At speed, sunlight in the gap below its body would make a car seem to float.
  float cover = max(near.x / near.y, sum.a / all);
#ifndef TURNED_OVER
  const float Gap = 0.2;  // height of the gap, as a share of the camera's height
  float below = texture(source, uv - vec2(0.0, Gap * rides * max(horizon.y - uv.y, 0.0))).a;
  cover = max(cover, smoothstep(0.5, 0.9, below));  // the sun itself has less than 0.5
#endif
  result = vec4(sqrt(min(sum.rgb / all / 4.0, 1.0)), cover);
}
)";

/// Returns the direction to the horizon in the middle of the screen.
Vector3 HorizonAhead(const View& view) {
  const Vector3 forward = view.eye.rotation * Forward;
  return Normalized(Vector3(forward.x, 0, forward.z));
}

/// Covers only the lower part of a canvas, because no road is farther up on the screen.
void DrawBelowHorizon(const gl::Canvas& canvas, const Frame& frame, const View& view) {
  // How far above the horizon a rising road or a leaning camera can bring the road, as a share of
  // the screen's height.
  constexpr float Margin = 0.15f;
  const float top = Clamp01(frame.OnScreen(HorizonAhead(view)).y + Margin);
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, 0, canvas.Width(), int(std::ceil(float(canvas.Height()) * top)));
  gl::DrawFullScreen();
  glDisable(GL_SCISSOR_TEST);
}

}  // namespace

RoadMirror::Canvases::Canvases(Quality::Mirror kind, int width, int height) {
  constexpr int WorldWidth = 180, WorldHeight = 320;
  using Depth = gl::Canvas::Depth;
  if (kind == Quality::Mirror::World) {
    world = gl::Canvas(WorldWidth, WorldHeight, {}, Depth::Own);
    smeared = gl::Canvas(WorldWidth, WorldHeight, {});
  } else if (kind == Quality::Mirror::LastPicture) {
    smeared = gl::Canvas(std::max(width / 4, 1), std::max(height / 8, 1), {}, Depth::Own);
    smeared.Begin();
    glClear(GL_COLOR_BUFFER_BIT);  // black, because there is no last frame yet
  }
}

RoadMirror::RoadMirror(Quality::Mirror kind) : _kind(kind) {
  const std::string fragment = shaders::Common + SmearFragment;
  if (kind == Quality::Mirror::World) _smear = gl::Program("smear", gl::FullScreen, fragment);
  if (kind == Quality::Mirror::LastPicture)
    _turnOver = gl::Program("turned over", gl::FullScreen, fragment, "TURNED_OVER");
}

bool RoadMirror::Takes(const Candidate& candidate, const Shot& shot, const Frustum& frustum) const {
  constexpr float FlatLandHeight = 0.1f;  // m; lower land is not reflected
  // In the lightest quality, the road reflects the last frame. Only bikes closer to the camera than
  // this are drawn a second time, m, and only while the camera stands still.
  constexpr float NearBikeDistance = 12;
  // The camera counts as standing still if `view.travel` is less than this, in metres. That is a
  // speed of 9 m/s.
  constexpr float StandingTravel = 0.05f;
  // Size below which an object is not reflected, as a share of its distance. Such an object would
  // be invisible in the small, blurred reflection.
  constexpr float LeastMirroredSize = 1 / 12.f;
  // Things without a shadow are only reflected from this size on, m. The reflections of coins would
  // look like stains.
  constexpr float LeastUnshadedSize = 1.5f;
  const auto& [thing, kind, bounds, distance, size, detail] = candidate;
  const bool isStandingBike =
      thing.isSharp && distance < NearBikeDistance && Length(shot.view.travel) < StandingTravel;
  // After a crash, the mirrored wheels and limbs would look like rings and sticks in the road.
  if (_kind == Quality::Mirror::None || (shot.emptyBike && thing.isSharp)) return false;
  if (_kind == Quality::Mirror::LastPicture && !isStandingBike) return false;
  const float ground = shot.view.GroundAt(bounds.Center().z);
  if (kind != Material::Kind::Solid || bounds.max.y <= ground + FlatLandHeight) return false;
  if (size < distance * LeastMirroredSize / detail) return false;
  if (thing.shade == Shade::None && !thing.isSharp && size < LeastUnshadedSize) return false;
  // Checks the mirrored position, because the road may reflect objects that are above the screen.
  Bounds mirrored = bounds;
  mirrored.min.y = 2 * ground - bounds.max.y;
  mirrored.max.y = 2 * ground - bounds.min.y;
  return frustum.MaySee(mirrored);
}

void RoadMirror::DrawWorld(const Canvases& canvases, const std::vector<Batch>& things,
                           Batches& batches, Sky& sky, const Atmosphere& air) {
  canvases.world.Begin();
  glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
  batches.Draw(things, Batches::Pass::Mirror);
  sky.Draw(air, true);
}

void RoadMirror::Smear(const Canvases& canvases, const Frame& frame, const View& view) {
  canvases.smeared.Begin();
  glDisable(GL_DEPTH_TEST);
  _smear.Use();
  _smear.SetTexture("source", 0, canvases.world.Picture().Id());
  _smear.Set("reach", 0.024f);
  _smear.Set("horizon", Vector4(frame.OnScreen(HorizonAhead(view)), Vector2()));
  DrawBelowHorizon(canvases.smeared, frame, view);
  glEnable(GL_DEPTH_TEST);
}

void RoadMirror::DrawBikes(const Canvases& canvases, const std::vector<Batch>& bikes,
                           Batches& batches) {
  canvases.smeared.Begin();
  glClear(GL_DEPTH_BUFFER_BIT);
  batches.Draw(bikes, Batches::Pass::Mirror);
}

void RoadMirror::TurnOver(const gl::Texture& picture, const Canvases& canvases, const Frame& frame,
                          const View& view) {
  const Vector3 ahead = HorizonAhead(view);
  canvases.smeared.Begin();
  _turnOver.Use();
  _turnOver.SetTexture("source", 0, picture.Id());
  _turnOver.Set("horizon", Vector4(frame.OnScreen(ahead), frame.UpOnScreen(ahead)));
  _turnOver.Set("aspect", float(picture.Width()) / picture.Height());
  _turnOver.Set("reach", 0.05f);
  DrawBelowHorizon(canvases.smeared, frame, view);
}

}  // namespace engine
