/*
 * Turns a rendered picture into the final image: smooths jagged edges, grades the colours and adds
 * the bloom. When the picture will be enlarged, `Smooth` runs a pass of its own at the size of the
 * source and `Draw` then scales up its result; otherwise `Draw` smooths and grades in one pass.
 * `_isGraded` carries the choice from `Smooth` to `Draw`, so `Smooth` must run first for each
 * picture, even when it returns its source untouched. `DrawCutOut` stands apart and reads no state
 * from `Smooth`. Neither `Draw` nor `DrawCutOut` selects a target, so the caller does.
 */
#include "engine/render/finish.h"

#include "engine/render/shaders.h"

namespace engine {
namespace {

/// Covers the frame, and passes on `grading` as `look`. This is faster than reading a uniform for
/// each pixel.
const std::string FinishVertex = R"(
uniform vec4 grading;  // x: darker edges, y: colour shift at the edges, z: saturation, w: square root of the bloom
flat out vec4 look;
out vec2 uv;
void main() {
  uv = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
  gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
  look = grading;
}
)";

/// Computes the final colours: adds the glow, adjusts the colours and darkens the edges of the
/// image.
const std::string Graded = R"(
uniform sampler2D source;
uniform sampler2D bloom;
uniform sampler2D curves;
flat in vec4 look;
vec3 Graded(vec3 c, vec2 uv) {
  vec3 b = texture(bloom, uv).rgb * look.w;
  c += b * b / (b + 0.35) * (1.0 - c);
  c = mix(vec3(dot(c, vec3(0.3, 0.59, 0.11))), c, look.z);
#ifdef CURVES
  ivec3 at = ivec3(clamp(c, 0.0, 1.0) * float(textureSize(curves, 0).x - 1) + 0.5);
  c = vec3(texelFetch(curves, ivec2(at.r, 0), 0).r, texelFetch(curves, ivec2(at.g, 0), 0).g, texelFetch(curves, ivec2(at.b, 0), 0).b);
#endif
#ifndef CUT_OUT
  vec2 off = uv - 0.5;
  c *= 1.0 - look.x * dot(off, off) * 3.2;
#endif
  return c;
}
/// Returns how far red and blue are shifted apart at this point of the image.
vec2 Fringe(vec2 uv) {
  vec2 off = uv - 0.5;
  return off * (look.y * dot(off, off) * 2.0) * 0.02;
}
)";

/// Smooths jagged edges. If the brightness changes at a pixel, mixes the pixel with its neighbours
/// along the edge.
const std::string SmoothFragment = R"(
in vec2 uv;
out vec4 result;
void main() {
  const vec3 Light = vec3(0.3, 0.59, 0.11);
  // Reading nine exact pixels is cheaper than five samples between pixels.
  ivec2 size = textureSize(source, 0), at = ivec2(uv * vec2(size));
  ivec2 before = max(at - 1, 0), after = min(at + 1, size - 1);
  vec3 c = texelFetch(source, at, 0).rgb, own = c;
  vec3 left_ = texelFetch(source, ivec2(before.x, at.y), 0).rgb;
  vec3 right_ = texelFetch(source, ivec2(after.x, at.y), 0).rgb;
  vec3 below_ = texelFetch(source, ivec2(at.x, before.y), 0).rgb;
  vec3 above_ = texelFetch(source, ivec2(at.x, after.y), 0).rgb;
  vec3 corners[4] = vec3[4](texelFetch(source, ivec2(before.x, after.y), 0).rgb, texelFetch(source, after, 0).rgb,
                            texelFetch(source, before, 0).rgb, texelFetch(source, ivec2(after.x, before.y), 0).rgb);
  vec3 upper = c + above_, lower = c + below_;
  float m = dot(c, Light);
  float a = dot(upper + left_ + corners[0], Light * 0.25), b = dot(upper + right_ + corners[1], Light * 0.25);
  float d = dot(lower + left_ + corners[2], Light * 0.25), e = dot(lower + right_ + corners[3], Light * 0.25);
  float low = min(m, min(min(a, b), min(d, e))), high = max(m, max(max(a, b), max(d, e)));
  vec2 way = vec2(d + e - a - b, a + d - b - e);  // direction of the edge
  float least = max((a + b + d + e) * 0.03, 0.008);
  way = clamp(way / (min(abs(way.x), abs(way.y)) + least), -6.0, 6.0) / vec2(size);
  bool isEdge = high - low >= max(0.04, high * 0.12);
  vec3 near = vec3(0.0), far = vec3(0.0);
  // A loop that runs zero times replaces an "if", because software renderers compute both sides of
  // an "if".
  for (int i = 0; i < (isEdge ? 4 : 0); ++i) {
    float isFar = float(i >> 1);
    vec2 to = way * (float(i & 1) - 0.5) * mix(0.3333, 1.0, isFar);
    vec3 seen = 0.5 * textureLod(source, uv + to, 0.0).rgb;
    near += seen * (1.0 - isFar);
    far += seen * isFar;
  }
  vec3 wide = (near + far) * 0.5;
  float w = dot(wide, Light);
  if (isEdge) c = w < low || w > high ? near : wide;
#ifdef FRINGE
  // Whole pixels are exact enough, and samples between pixels take longer.
  ivec2 fringe = ivec2(round(Fringe(uv) * vec2(size)));
  c.rb += vec2(texelFetch(source, clamp(at + fringe, ivec2(0), size - 1), 0).r,
               texelFetch(source, clamp(at - fringe, ivec2(0), size - 1), 0).b) - own.rb;
#endif
#ifdef GRADED
  c = Graded(c, uv);
#endif
#ifdef LAST
  c += (Dither(gl_FragCoord.xy) - 0.5) / 255.0;
#endif
  result = vec4(c, 1.0);
}
)";

// For a cut-out, the colour is averaged over the covered samples alone, so the empty background
// does not bleed into the edges. If one sample of four is covered, `c` is that sample's full
// colour, `cover` is 0.25 and the result holds `c * 0.25`, that is, colour already multiplied by
// opacity. `max(sum.a, 1.0)` prevents a division by zero where nothing is covered.
const std::string FinishFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D depth;
uniform vec2 pixel;

void main() {
#ifdef CUT_OUT
  // The source has twice the width and height. Each pixel of the result is the average of four
  // pixels. Its opacity is the share of them that objects cover.
  vec4 sum = vec4(0.0);
  for (int i = 0; i < 4; ++i) {
    vec2 at = uv + (vec2(float(i & 1), float(i >> 1)) - 0.5) * pixel;
    float covered = step(texture(depth, at).r, 0.999999);
    sum += vec4(texture(source, at).rgb * covered, covered);
  }
  float cover = sum.a / 4.0;
  vec3 c = sum.rgb / max(sum.a, 1.0);
#else
  vec3 c = texture(source, uv).rgb;
#ifdef FRINGE
  vec2 fringe = Fringe(uv);
  c.rb = vec2(texture(source, uv + fringe).r, texture(source, uv - fringe).b);
#endif
#endif
#ifndef IS_GRADED
  c = Graded(c, uv);
#endif
#ifdef CUT_OUT
  result = vec4(c * cover, cover);
#else
  c += (Dither(gl_FragCoord.xy) - 0.5) / 255.0;
  result = vec4(c, 1.0);
#endif
}
)";

// Saturation does not count here, because `Graded` applies it even without `CURVES`.
bool HasCurves(const View& view) {
  return view.curves.red != ColorCurves::Straight || view.curves.green != ColorCurves::Straight ||
         view.curves.blue != ColorCurves::Straight;
}
bool HasFringe(const View& view) {
  return view.vignette.chromaticAberration > 0;
}

}  // namespace

const gl::Texture& Finish::Smooth(const gl::Texture& source, const gl::Texture& bloom,
                                  const Shot& shot) {
  // Reset before the early return, or `Draw` would skip the grading because of an earlier picture.
  _isGraded = false;
  // Returns the image unchanged if it will not be enlarged. Then the last pass smooths its edges.
  if (!IsSmoothing() || !IsEnlarging()) return source;
  if (_smoothed.Width() != source.Width() || _smoothed.Height() != source.Height())
    _smoothed = gl::Canvas(source.Width(), source.Height(), {});
  _smoothed.Begin();
  // `Draw` can shift red and blue only before grading. With a fringe, this pass therefore just
  // smooths, and `Draw` does the shift and then the grading.
  _isGraded = !HasFringe(shot.view);
  const std::string defines = !_isGraded ? "" : HasCurves(shot.view) ? "GRADED CURVES" : "GRADED";
  SetGrading(SmoothPass(defines), source, bloom, shot);
  gl::DrawFullScreen();
  return _smoothed.Picture();
}

// Compiles a program the first time a set of defines is asked for, and reuses it afterwards. The
// text must match exactly, including order and spaces. The fragment is not part of the key, so
// each fragment shader needs its own list: both may be asked for with empty defines.
gl::Program& Finish::Find(Programs& programs, const char* name, const std::string& fragment,
                          const std::string& defines) {
  for (auto& [known, program] : programs)
    if (known == defines) return program;
  return programs
      .emplace_back(defines,
                    gl::Program(name, FinishVertex, shaders::Common + Graded + fragment, defines))
      .second;
}

gl::Program& Finish::SmoothPass(const std::string& defines) {
  return Find(_smooths, "soft edges", SmoothFragment, defines);
}

gl::Program& Finish::LastPass(const std::string& defines) {
  return Find(_lastPasses, "last pass", FinishFragment, defines);
}

// Bakes the three curves into a texture one pixel high, which `Graded` reads by colour value. Runs
// for each pass, but rebuilds the texture only when the curves differ from the last ones.
void Finish::FollowCurves(const ColorCurves& curves) {
  if (_curves && curves == _followed) return;
  // With this many steps, shaders need not mix two of them, which would take longer.
  constexpr int Steps = 1024;
  std::vector<uint8_t> pixels;
  for (int i = 0; i < Steps; ++i) {
    const float at = float(i) / (Steps - 1) * float(curves.red.size() - 1);
    // Stops at the second to last point, so that `before + 1` exists. With 5 points, the last step
    // gives `at` = 4 and `before` = 3, and mixes with weight 1, which is exactly point 4. The
    // curves need at least two points, and all are read with the length of the red one.
    const size_t before = std::min(size_t(at), curves.red.size() - 2);
    // The straight curve fills the fourth byte of each pixel, which the shader does not read.
    for (const auto* curve : {&curves.red, &curves.green, &curves.blue, &ColorCurves::Straight}) {
      const float value = Lerp((*curve)[before], (*curve)[before + 1], at - float(before));
      // Clamped first, because a value outside 0 to 1 would wrap around in a byte.
      pixels.push_back(uint8_t(std::lround(Clamp01(value) * 255)));
    }
  }
  _curves = gl::Texture(Steps, 1, {.isSmooth = false}, pixels.data());
  _followed = curves;
}

void Finish::SetGrading(gl::Program& program, const gl::Texture& source, const gl::Texture& bloom,
                        const Shot& shot) {
  const View& view = shot.view;
  FollowCurves(view.curves);
  constexpr float BloomStrength = 0.33f * 6;  // the textures store a sixth of the light
  program.Use();
  program.SetTexture("source", 0, source.Id());
  program.SetTexture("bloom", 1, bloom.Id());
  program.SetTexture("curves", 2, _curves.Id());
  program.Set("pixel", Vector2(1.f / source.Width(), 1.f / source.Height()));
  // The root is taken because `Graded` multiplies the bloom by it and then squares the product, so
  // faint bloom grows in proportion to the strength. If `Bloom` and `bloom` are both 1, the root
  // is about 1.41; a stored 0.2 becomes 0.28 and adds about 0.125 to a black pixel, but nothing to
  // a white one. The product must not be negative.
  program.Set("grading", Vector4(view.vignette.intensity, view.vignette.chromaticAberration,
                                 view.curves.saturation,
                                 std::sqrt(BloomStrength * shot.air.Bloom * view.bloom)));
}

void Finish::Draw(const gl::Texture& source, const gl::Texture& bloom, const Shot& shot) {
  const View& view = shot.view;
  std::string defines;
  const auto add = [&](bool isWanted, const char* define) {
    if (isWanted) defines += define;
  };
  // `_isGraded` is set only when the picture is enlarged, and this only when it is not. The first
  // two defines therefore exclude each other and need no space between them, while the later ones
  // bring their own.
  const bool isSmoothing = IsSmoothing() && !IsEnlarging();
  add(isSmoothing, "GRADED LAST");
  add(_isGraded, "IS_GRADED");
  add(!_isGraded && HasFringe(view), " FRINGE");
  add(!_isGraded && HasCurves(view), " CURVES");
  SetGrading(isSmoothing ? SmoothPass(defines) : LastPass(defines), source, bloom, shot);
  gl::DrawFullScreen();
}

void Finish::DrawCutOut(const gl::Texture& source, const gl::Texture& depth,
                        const gl::Texture& bloom, const Shot& shot) {
  gl::Program& program = LastPass("CUT_OUT");
  SetGrading(program, source, bloom, shot);
  // `SetGrading` has taken units 0 to 2 and put the program in use, so the depth follows on unit
  // 3.
  program.SetTexture("depth", 3, depth.Id());
  gl::DrawFullScreen();
}

}  // namespace engine
