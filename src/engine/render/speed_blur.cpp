#include "engine/render/speed_blur.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/render/batches.h"
#include "engine/render/canvases.h"
#include "engine/render/shaders.h"

namespace engine {
namespace {

/// Covers the frame, and measures how far each pixel is from the vanishing point. Doing this here
/// instead of for each pixel saves time.
const std::string SpeedVertex = R"(
uniform vec4 vanishing;  // xy: vanishing point, zw: direction up on the screen
// x: metres that the camera moves while a frame is exposed, y: width / height of the frame
uniform vec2 travel;
out vec2 uv;
out vec2 toVanishing;
out vec2 moved;  // distance above the vanishing point and beside it, multiplied by the camera's way
void main() {
  uv = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
  gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
  toVanishing = vanishing.xy - uv;
  vec2 off = -toVanishing * vec2(travel.y, 1.0);
  moved = vec2(dot(off, vanishing.zw), dot(off, vec2(vanishing.w, -vanishing.z))) * travel.x;
}
)";

/// Blurs the frame as if the road were a tunnel. Then the blur of a pixel depends only on its
/// distance to the vanishing point, so the depth is not needed.
const std::string SpeedFragment = R"(
in vec2 uv;
in vec2 toVanishing;
in vec2 moved;
out vec4 result;
uniform sampler2D source;
uniform sampler2D blurred;  // the blurred frame at half the size
uniform float share;        // how far this part of the frame is blurred, 0 to 1
void main() {
  float k = min(max(max(-moved.x / 1.6, moved.x / 11.0), abs(moved.y) / 8.0), 0.1) * share;
  vec2 way = toVanishing * k;
#ifdef ENLARGED
  // Keeps distant objects sharp, because they hardly move on the screen.
  float pixels = length(way * vec2(textureSize(source, 0)));
  result = mix(texelFetch(source, ivec2(gl_FragCoord.xy), 0), texture(blurred, uv), smoothstep(2.0, 8.0, pixels));
#else
  // Reads whole pixels, because samples between pixels would cost ten times as much. The average of
  // many pixels is smooth enough.
  ivec2 last = textureSize(source, 0) - 1;
  vec2 step_ = way / float(SAMPLES) * vec2(last + 1);
  // Adds noise only if the samples are far apart. Otherwise it would only make edges rough.
  float gaps = clamp(length(step_) * 0.5 - 1.0, 0.0, 1.0);
  // Blurs to both sides of each pixel. Otherwise shadows would move away from their bikes.
  vec2 at = uv * vec2(last + 1) + step_ * (mix(0.5, Dither(gl_FragCoord.xy), gaps) - 0.5 * float(SAMPLES));
  // Moves the samples a little to both sides in turn. Otherwise lines along the road would keep the
  // steps of their edges.
  vec2 aside = vec2(-step_.y, step_.x) * (0.8 / max(length(step_), 0.8));
  vec4 sum = vec4(0.0);
  for (int i = 0; i < SAMPLES; ++i)
    sum += texelFetch(source, clamp(ivec2(at + step_ * float(i) + aside * (float(i * 3 % 4) - 1.5)), ivec2(0), last), 0);
  result = sum / float(SAMPLES);
#endif
}
)";

}  // namespace

SpeedBlur::SpeedBlur(int samples) : _samples(samples) {
  if (samples <= 0) return;
  const auto make = [](const char* name, int looks, const char* more) {
    return gl::Program(name, SpeedVertex, shaders::Common + SpeedFragment,
                       fmt::format("SAMPLES={}{}", looks, more));
  };
  // Creates the program for vehicles. They are blurred much less than the rest of the frame, so
  // half the samples are enough.
  _speed = make("speed", (samples + 1) / 2, "");
  // The frame is blurred at half its size. Enlarging it smooths it, so fewer samples are enough.
  _halfSpeed = make("speed at half the size", samples * 3 / 4, "");
  _enlarge = make("enlarged speed", samples, " ENLARGED");
}

bool SpeedBlur::IsSeen(const Frame& frame, const View& view) const {
  constexpr float LeastTravel = 0.01f, LeastStraightness = 0.35f;
  return _samples > 0 && Length(view.travel) > LeastTravel &&
         frame.Straightness(Normalized(view.travel)) > LeastStraightness;
}

void SpeedBlur::Draw(Canvases& canvases, const Frame& frame, const View& view) {
  const bool hasSamples = bool(canvases.resolved);
  if (hasSamples) canvases.world.ResolveTo(canvases.resolved);
  const gl::Texture& source = (hasSamples ? canvases.resolved : canvases.world).Picture();
  // Blurs the frame as if the camera had moved only this share of its real distance. Otherwise
  // everything beside the road would be too blurred.
  constexpr float BlurShare = 0.65f;
  const Vector3 way = Normalized(view.travel);
  const Speed speed{frame.OnScreen(way), frame.UpOnScreen(way), Length(view.travel) * BlurShare};
  glDisable(GL_DEPTH_TEST);
  glDepthMask(GL_FALSE);
  BlurHalf(source, speed);
  (hasSamples ? canvases.world : canvases.sharp).Begin();
  canvases.isSharpUsed = !hasSamples;
  _enlarge.Use();
  _enlarge.SetTexture("blurred", 1, _blurred.Picture().Id());
  DrawAway(_enlarge, source, speed);
  DrawVehicles(source, speed);
  glEnable(GL_DEPTH_TEST);
  glDepthMask(GL_TRUE);
}

void SpeedBlur::DrawAway(gl::Program& program, const gl::Texture& source, const Speed& speed) {
  program.Use();
  program.SetTexture("source", 0, source.Id());
  program.Set("vanishing", Vector4(speed.vanishing, speed.up));
  program.Set("share", speed.share);
  program.Set("travel", Vector2(speed.travel, float(source.Width()) / source.Height()));
  gl::DrawFullScreen();
}

/// Blurs a copy of the frame at half its size, which is four times as fast. Enlarging the copy
/// smooths it.
void SpeedBlur::BlurHalf(const gl::Texture& source, const Speed& speed) {
  const int width = std::max(source.Width() / 2, 1), height = std::max(source.Height() / 2, 1);
  if (_blurred.Width() != width || _blurred.Height() != height)
    _blurred = gl::Canvas(width, height, {});
  _blurred.Begin();
  DrawAway(_halfSpeed, source, speed);
}

/// Blurs vehicles much less, so that the player can still recognise them.
void SpeedBlur::DrawVehicles(const gl::Texture& source, Speed speed) {
  speed.share = 0.3f;
  glEnable(GL_STENCIL_TEST);
  glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
  glStencilFunc(GL_EQUAL, Batches::Riding, 0xFF);
  DrawAway(_speed, source, speed);
  glDisable(GL_STENCIL_TEST);
}

}  // namespace engine
