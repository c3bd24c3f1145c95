/*
 * Draws the sky as a dome around the camera, with the sun or moon and the stars, and measures how
 * much of the sun objects hide. Clouds, hills and the glow of the air take many texture reads, so
 * `Follow` draws them in advance into a texture, a few strips at a time, and `Draw` only lays this
 * texture over the dome. `Follow` must run before `Draw`, because it also keeps the noise texture
 * that the moon needs. `LookForSun` compares with the depth buffer, so the objects must be drawn
 * before it. The methods set OpenGL states back to fixed values, not to those they found.
 */
#include "engine/render/sky.h"

#include <cmath>
#include <utility>

#include "engine/render/shaders.h"
#include "engine/scene/time.h"

namespace engine {
namespace {

// Draws the whole sky into a texture, once for each Atmosphere. The texture's x is the compass
// direction, with the sun in the middle. So the texture can be turned to move the sun. Its y is the
// square root of the angle above the horizon, which gives the horizon more detail.
const std::string SkyBake = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D grain;
uniform vec4 clouds;    // rgb: colour, a: amount
uniform vec4 hills;     // rgb: colour, a: height
uniform vec2 cloudsAt;  // position in the noise texture
uniform vec3 disc;

void main() {
  float round_ = (uv.x - 0.5) * 6.2831853 + atan(sun.x, sun.z), height = uv.y * uv.y * 1.5707963;
  vec3 way = vec3(cos(height) * sin(round_), sin(height), cos(height) * cos(round_));
  vec3 c = SkyAt(way) * 1.2;  // an evening sky is brighter than the objects below
  float degrees_ = degrees(height);
  float toSun = max(dot(way, sun.xyz), 0.0);

  // The air glows around the sun, more to the sides than up and down.
  vec2 off = vec2(atan(dot(way.xz, vec2(sun.z, -sun.x)), dot(way.xz, sun.xz)), height - asin(sun.y));
  float near = length(off * vec2(0.75, 1.35));
  c += disc * 0.04 * exp(-near * 9.0) + disc * 0.10 * exp(-near * 28.0);

  // Long flat clouds: noise stretched sideways, thinner toward the top.
  float low = smoothstep(1.5, 7.0, degrees_) * (1.0 - smoothstep(20.0, 36.0, degrees_));
  // The clouds are slightly slanted. Each is wider than the part of the sky that a phone shows.
  vec2 at = vec2(uv.x * 2.6, (degrees_ - 22.0 * (uv.x - 0.5)) / 15.0) + cloudsAt;
  vec2 bend_ = texture(grain, at * vec2(1.7, 0.5) + 0.31).rb - 0.5;
  float mass = texture(grain, at + vec2(0.0, bend_.x * 0.16)).r * 0.58 +
               texture(grain, at * vec2(3.1, 2.3) + vec2(0.13, bend_.y * 0.12)).r * 0.27 +
               texture(grain, at * vec2(9.0, 5.0) + bend_ * 0.1).r * 0.15;
  float cover = smoothstep(0.535, 0.76, mass + 0.06 * (1.0 - smoothstep(5.0, 14.0, degrees_))) * low * clouds.a;
  float lit = exp(-near * 1.6);
  vec3 cloud = mix(c * 0.72 + vec3(0.035, 0.02, 0.05), clouds.rgb * (0.55 + 0.9 * lit), 0.15 + 0.75 * lit);
  c = mix(c, cloud, cover * mix(0.85, 0.16, smoothstep(7.0, 22.0, degrees_)));

  // Draws two rows of hills on the horizon. The hills are lower near the sun. Haze almost hides the
  // farther row.
  float open = smoothstep(0.04, 0.26, abs(off.x));
  for (int range = 0; range < 2; ++range) {
    float from = float(range);
    vec2 slow = texture(grain, vec2(uv.x * (3.0 + from * 2.0) + 0.36, 0.37 + from * 0.31)).rb;
    float peaks = 1.0 - abs(texture(grain, vec2(uv.x * 13.0, 0.71 - from * 0.4)).r * 2.0 - 1.0);
    float ridge = hills.a * open * (slow.x * 5.0 + peaks * (1.4 - from * 0.4) - 1.4 - from * 1.4);
    float isHill = (1.0 - smoothstep(-0.05, 0.05, degrees_ - ridge)) * step(0.01, ridge);
    vec3 hill = mix(hills.rgb, c, (0.55 - from * 0.25) + 0.2 * exp(-near * 4.0));
    c = mix(c, hill, isHill);
  }
  result = vec4(sqrt(clamp(Filmic(c * air.y), 0.0, 1.0)), 1.0);
}
)";

/// Places sky, sun and moon behind everything else.
const std::string FarAway = R"(
uniform float side;  // -1 draws the sky upside down, for reflections; otherwise 1
out vec3 way;
vec4 Seen(vec3 way) {
  return (projection * vec4(way * vec3(100.0, 100.0 * side, 100.0 * seenSun.w), 1.0)).xyww;
}
)";

// Reverses the layout of the sky texture: at.x = 0.5 points toward the sun, and at.y = 0.5 becomes
// 0.25 * 90 = 22.5 degrees above the horizon. Squaring loses the sign, so `sign` puts it back for
// the vertices below the horizon. The shift during a fall moves only the vertices, not `at`, so it
// stretches the picture.
const std::string SkyVertex = R"(
layout(location = 0) in vec2 inAt;  // position in the sky texture
out vec2 at;
void main() {
  at = inAt;
  float round_ = (at.x - 0.5) * 6.2831853 + atan(sun.x, sun.z), height = sign(at.y) * at.y * at.y * 1.5707963;
  // During a fall, the glow of the evening reaches higher, so that the rider stands out from it.
  height += 0.12 * hero.w * smoothstep(0.0, 0.25, height) * (1.0 - smoothstep(0.25, 0.65, height));
  way = vec3(cos(height) * sin(round_), sin(height), cos(height) * cos(round_));
  gl_Position = Seen(way);
}
)";

// With BELOW, at.y is negative and lies outside the texture. The sea therefore reads one fixed
// height, 0.25, which is 0.0625 * 90 = 5.6 degrees above the horizon. The dither of half a colour
// step hides bands in the smooth gradient. Alpha is 0 here, because only the disc stores a glow in
// it.
const std::string SkyFragment = R"(
in vec2 at;
in vec3 way;
out vec4 result;
uniform sampler2D sky;

void main() {
#ifdef BELOW  // below the horizon: a sea that reflects the sky
  vec3 c = texture(sky, vec2(at.x, 0.25)).rgb;
  c = mix(c, Store(FogAt(normalize(way))).rgb, 0.2) * 0.9;
#else
  vec3 c = texture(sky, at).rgb;
#endif
  result = vec4(c + (Dither(gl_FragCoord.xy) - 0.5) / 255.0, 0.0);
}
)";

/// Places a square in the sky, on which DiscFragment draws the sun or the moon. The square is a
/// little larger than the disc, because the disc has a soft edge.
const std::string DiscVertex = R"(
uniform vec4 disc;  // rgb: brightness, a: radius
void main() {
  vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0 - 1.0;
  vec3 right = normalize(vec3(sun.z, 0.0, -sun.x));
  way = sun.xyz + (right * corner.x + cross(sun.xyz, right) * corner.y) * (disc.w * 1.1);
  gl_Position = Seen(way);
}
)";

const std::string DiscFragment = R"(
in vec3 way;
out vec4 result;
uniform sampler2D grain;
uniform vec4 disc;

void main() {
  vec3 w = normalize(way), off = w - sun.xyz;
  float out_ = dot(off, off) / (disc.w * disc.w);  // 0 in the middle, 1 at the edge
  float edge = (1.0 - smoothstep(0.92, 1.08, out_)) * step(0.0, w.y);
  vec3 face = disc.rgb;
#ifdef MOON  // dark patches
  vec4 dark = texture(grain, vec2(0.62, 0.30) + off.xy * 0.17 / disc.w);
  face *= 1.0 - 0.62 * smoothstep(0.45, 0.75, dark.r) - 0.14 * dark.b;
#else  // a low sun is golden at its edge, and most of all below
  face.gb *= clamp(1.0 - 0.8 * out_ + 0.4 * off.y / disc.w, 0.0, 1.0);
#endif
  // A sun that is large on the screen glows no more than a small one. Otherwise it would be white.
  float size = disc.w * screen.y / max(length(dFdy(way)), 1e-6);
  float over = max(edge * face.r - 1.0, 0.0) * min(0.03 / size, 1.0);
  result = vec4(edge * clamp(face * 0.5, 0.0, 1.0), sqrt(over / 25.0));
}
)";

/// Draws a small part of the sun, only to find out if it is visible.
const std::string SpotVertex = R"(
uniform vec3 spot;  // xy: position relative to the middle of the sun, z: half the width
void main() {
  vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0 - 1.0;
  vec2 off = spot.xy + corner * spot.z;
  vec3 right = normalize(vec3(sun.z, 0.0, -sun.x));
  way = sun.xyz + right * off.x + cross(sun.xyz, right) * off.y;
  gl_Position = Seen(way);
}
)";

// The colour has no effect, because TestSunSpots turns off colour writes. Only the number of
// pixels that pass the depth test matters.
const std::string SpotFragment = R"(
out vec4 result;
void main() { result = vec4(0.0); }
)";

// Writing w as the depth puts the stars on the far plane, behind all objects. They pass the depth
// test against a cleared buffer only with GL_LEQUAL. Speed and phase of the flicker differ from
// star to star, so they don't twinkle together. Stars at a height of 0.20 are invisible, and they
// reach full strength at 0.45.
const std::string StarVertex = R"(
layout(location = 0) in vec4 inStar;  // xyz: direction, w: brightness
uniform float stars;
uniform float size;
out float strength;
void main() {
  gl_Position = (projection * vec4(inStar.xyz * vec3(100.0, 100.0, 100.0 * seenSun.w), 1.0)).xyww;
  gl_PointSize = size * (0.7 + inStar.w);
  float flicker = 0.85 + 0.15 * sin(eye.w * (2.0 + inStar.w * 3.0) + inStar.x * 90.0);
  strength = inStar.w * stars * flicker * smoothstep(0.20, 0.45, inStar.y);
}
)";

// Makes a round spot out of the square point. The corners are black, not transparent, so they
// disappear only if the stars are added to the picture.
const std::string StarFragment = R"(
in float strength;
out vec4 result;
void main() {
  vec2 off = gl_PointCoord * 2.0 - 1.0;
  result = vec4(vec3(0.85, 0.92, 1.0) * strength * max(1.0 - dot(off, off), 0.0), 0.0);
}
)";

constexpr int Width = 2048, Height = 512;
// Size of the colour table in SkyRamp: height above the horizon along x, closeness to the sun
// along y.
constexpr int RampWidth = 64, RampHeight = 16;
// The sky texture is redrawn in this many upright strips, each 2048 / 8 = 256 pixels or 45 degrees
// wide. `Width` must be divisible by it, or gaps would remain between the strips.
constexpr int Strips = 8;
constexpr int StarCount = 260;

/// Returns all values that the sky texture depends on.
std::vector<float> Numbers(const Atmosphere& air) {
  // Follow compares these lists to decide whether to draw again, so a new setting that changes the
  // picture must be added here. The sun's compass direction is left out on purpose: the texture is
  // laid out relative to the sun, and the dome turns instead.
  std::vector<float> all;
  const auto add = [&](Color c) { all.insert(all.end(), {c.r, c.g, c.b}); };
  for (const SkyStop& stop : air.Sky) {
    all.push_back(stop.Height);
    add(stop.Tint);
  }
  add(air.AwayFromSun);
  add(air.CloudLight);
  add(air.HillTint);
  all.insert(all.end(),
             {air.AwayShare, air.Clouds, air.Hills, air.SunHeight, air.SunDisc.x, air.SunDisc.y,
              air.SunDisc.z, air.Exposure, air.CloudsAt.x, air.CloudsAt.y});
  return all;
}

}  // namespace

Sky::Sky() {
  using namespace shaders;
  _bake = gl::Program("sky picture", gl::FullScreen, Common + Lighting + SkyBake);
  const std::string dome = Common + FarAway + SkyVertex, disc = Common + FarAway + DiscVertex;
  _below = gl::Program("sky below the horizon", dome, Common + SkyFragment, "BELOW");
  _above = gl::Program("sky", dome, Common + SkyFragment);
  _sun = gl::Program("sun", disc, Common + DiscFragment);
  _moon = gl::Program("moon", disc, Common + DiscFragment, "MOON");
  _spot = gl::Program("part of the sun", Common + FarAway + SpotVertex, SpotFragment);
  _drawStars = gl::Program("stars", Common + StarVertex, StarFragment);
  // Ten bits for each colour give 1024 steps instead of 256, which keeps the wide, slow gradients
  // of the sky smooth.
  _picture = gl::Canvas(Width, Height, {.format = GL_RGB10_A2});
  // Joins the left and right edges of the texture, because it covers the whole horizon.
  glBindTexture(GL_TEXTURE_2D, _picture.Picture().Id());
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_REPEAT);
  MakeDome();
  MakeStars();
}

void Sky::MakeDome() {
  constexpr int Columns = 32, Rows = 17;
  constexpr int RowsBelow = 2;  // rows of vertices below the horizon
  constexpr int RowIndices = Columns * 6;
  std::vector<Vector2> vertices;
  std::vector<uint16_t> indices;
  // Both loops include their last value. The column at x = 1 repeats the place of x = 0, so that
  // the texture runs on to its right edge instead of back across the whole picture. The rows start
  // at y = -0.4, which is 0.16 * 90 = 14.4 degrees below the horizon.
  for (int row = 0; row <= Rows; ++row)
    for (int i = 0; i <= Columns; ++i)
      vertices.push_back({float(i) / Columns, row < RowsBelow
                                                  ? (row - RowsBelow) * 0.2f
                                                  : float(row - RowsBelow) / (Rows - RowsBelow)});
  for (int row = 0; row < Rows; ++row)
    for (int i = 0; i < Columns; ++i) {
      // `b` is the vertex above `a`, one row of 33 vertices later. The 18 * 33 = 594 vertices fit
      // into 16-bit indices.
      const uint16_t a = uint16_t(row * (Columns + 1) + i), b = uint16_t(a + Columns + 1);
      for (const int index : {a + 0, a + 1, b + 1, a + 0, b + 1, b + 0})
        indices.push_back(uint16_t(index));
    }
  // The vertex array must be bound first, because it records the index buffer and the vertex
  // layout set below.
  _dome.Bind();
  _domeVertices.Upload(GL_ARRAY_BUFFER, vertices);
  gl::VertexArray::Floats(0, 2, sizeof(Vector2), 0);
  _domeIndices.Upload(GL_ELEMENT_ARRAY_BUFFER, indices);
  // The indices run from the lowest row upward, so the part below the horizon is one block at the
  // start: 2 * 192 = 384 indices. The other 2880 follow. Draw relies on this order.
  _belowCount = RowsBelow * RowIndices;
  _aboveCount = (Rows - RowsBelow) * RowIndices;
}

void Sky::MakeStars() {
  std::vector<Vector4> stars;
  // The fixed start value gives the same stars each time.
  uint32_t state = 12345;
  const auto chance = [&] {
    state = state * 1664525 + 1013904223;
    // Drops the lowest 8 bits, which are the least random in this kind of generator. The other 24
    // fit exactly into a float, so the result stays below 1.
    return float(state >> 8) / float(1 << 24);
  };
  // Spreads the stars evenly over the upper sky. Most of them are faint. The camera sees only a
  // part of the sky at a time, so the whole sky has four times `StarCount`.
  for (int i = 0; i < StarCount * 4; ++i) {
    // Equal steps in height cover equal areas of a sphere. Picking `up` evenly therefore spreads
    // the stars evenly, while picking the angle evenly would crowd them overhead.
    const float up = 0.2f + 0.8f * chance(), turn = chance() * 2 * Pi,
                flat = std::sqrt(1 - up * up);
    const float brightness = 0.35f + 0.65f * std::pow(chance(), 2.f);
    stars.push_back({flat * std::sin(turn), up, flat * std::cos(turn), brightness});
  }
  _stars.Bind();
  _starVertices.Upload(GL_ARRAY_BUFFER, stars);
  gl::VertexArray::Floats(0, 4, sizeof(Vector4), 0);
}

// Computes the colour table anew when the atmosphere has changed. This replaces the texture, so
// its `Id` must be read again afterwards.
void SkyRamp::Follow(const Atmosphere& air) {
  auto numbers = Numbers(air);
  if (numbers == _followed) return;
  std::vector<uint8_t> pixels;
  for (int y = 0; y < RampHeight; ++y)
    for (int x = 0; x < RampWidth; ++x) {
      // Squaring gives the horizon more columns: half of them lie below up = 0.25. The half pixel
      // keeps `up` below 1, so the root never gets a negative number.
      const float up = std::pow((x + 0.5f) / RampWidth, 2.f), flat = std::sqrt(1 - up * up);
      const float toward = 2 * (y + 0.5f) / RampHeight - 1;
      const Vector3 sun = air.SunDirection();
      // `toward` is the cosine of the angle to the sun's compass direction, from -0.94 to 0.94.
      // `acos` gives only one side of the sun, so the table holds a single half of the sky.
      const float turn = std::atan2(sun.x, sun.z) + std::acos(toward);
      const Vector3 c = air.SkyAt({flat * std::sin(turn), up, flat * std::cos(turn)});
      // Storing the root leaves more steps for dark colours: 0.04 becomes 51 instead of 10.
      for (int i = 0; i < 3; ++i)
        pixels.push_back(uint8_t(std::lround(std::sqrt(Clamp01(c[i])) * 255)));
      pixels.push_back(255);
    }
  _picture = gl::Texture(RampWidth, RampHeight, {}, pixels.data());
  _followed = std::move(numbers);
}

// Spreads the redrawing over several frames. The colour table is updated at once, before any strip
// that reads it. Drawing a strip leaves `_picture` as the target, so the frame's own target must
// be chosen after this call.
void Sky::Follow(const Atmosphere& air, GLuint grain, Vector3 ahead, bool isCut) {
  _grain = grain;
  _ramp.Follow(air);
  int now = 1;  // number of strips to draw in this frame
  if (auto numbers = Numbers(air); numbers != _followed) {
    if (isCut || _followed.empty()) {
      now = 3;  // as many as the camera sees
      const float toRight = std::atan2(ahead.x, ahead.z) * RadiansToDegrees - air.SunSide;
      // Starts one strip to the left of the view's middle. Looking straight at the sun gives 0.5 *
      // 8 = 4, then 4 + 8 - 1 = 11, which is strip 3, so strips 3, 4 and 5 are drawn. Adding
      // `Strips` keeps the number from becoming negative at the left edge.
      _strip = int(Repeat(toRight / 360 + 0.5f, 1) * Strips) + Strips - now / 2;
    }
    _followed = std::move(numbers);
    // Restarts the count but not the position. If the atmosphere changes in every frame, the
    // strips still take turns, and none is left out.
    _strips = Strips;
  }
  for (; now > 0 && _strips > 0; --now, --_strips) Bake(air, grain, _strip++ % Strips);
}

void Sky::Bake(const Atmosphere& air, GLuint grain, int strip) {
  _picture.Begin();
  glEnable(GL_SCISSOR_TEST);
  // Limits the full-screen drawing to one strip. The other strips keep their pixels.
  glScissor(strip * Width / Strips, 0, Width / Strips, Height);
  _bake.Use();
  _bake.SetTexture("skyRamp", 0, _ramp.Id());
  _bake.SetTexture("grain", 1, grain);
  _bake.Set("clouds", Vector4(ToLinear(air.CloudLight), air.Clouds));
  _bake.Set("cloudsAt", air.CloudsAt);
  _bake.Set("hills", Vector4(ToLinear(air.HillTint), air.Hills));
  // Without a sun or moon, the sky must not glow around its place either.
  _bake.Set("disc", air.SunRadius > 0 ? air.SunDisc : Zero);
  gl::DrawFullScreen();
  glDisable(GL_SCISSOR_TEST);
}

void Sky::Draw(const Atmosphere& air, bool isMirrored) {
  const float side = isMirrored ? -1.f : 1.f;
  // Mirroring reverses the winding of the triangles, so culling would remove the wrong ones.
  glDisable(GL_CULL_FACE);
  glDepthMask(GL_FALSE);
  _dome.Bind();
  const auto draw = [&](gl::Program& program, int from, int count) {
    program.Use();
    program.SetTexture("sky", 0, _picture.Picture().Id());
    program.Set("side", side);
    glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_SHORT,
                   reinterpret_cast<const void*>(from * sizeof(uint16_t)));
  };
  draw(_below, 0, _belowCount);
  // OpenGL expects the start in bytes, so the lambda multiplies the 384 indices by two.
  draw(_above, _belowCount, _aboveCount);
  // The disc comes last, because it is blended with the sky colours already drawn.
  if (air.SunRadius > 0) DrawDisc(air, side);
  glDepthMask(GL_TRUE);
  glEnable(GL_CULL_FACE);
}

void Sky::DrawDisc(const Atmosphere& air, float side) {
  gl::Program& program = air.HasMoon() ? _moon : _sun;
  program.Use();
  program.SetTexture("grain", 0, _grain);
  program.Set("side", side);
  // The shader measures straight distances between unit vectors, not angles. For a radius of 2
  // degrees, the distance is 2 * sin(1°) = 0.0349.
  program.Set("disc", Vector4(air.SunDisc, 2 * std::sin(air.SunRadius * DegreesToRadians / 2)));
  glEnable(GL_BLEND);
  // Colours brighten without exceeding 1: 0.5 over 0.6 gives 0.5 * 0.4 + 0.6 = 0.8. Alpha is
  // replaced, not blended, because it carries the glow.
  glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ONE, GL_ZERO);
  glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
  glDisable(GL_BLEND);
}

void Sky::LookForSun(const Atmosphere& air, bool isOnScreen, bool isCut) {
  // The sun's light changes gradually. After this time, s, a third of the difference remains.
  constexpr float FollowTime = 0.33f;
  constexpr float FullLightShare = 0.25f;  // visible share of the sun that is enough for full light
  const auto findShare = [&] {
    float seen = 0;
    // One visible spot of the four gives 0.25, which is already enough for full light. Off the
    // screen, nothing is measured, and the sun counts as visible.
    for (gl::Query& spot : _sunSpots) seen += spot.WasVisible() / float(_sunSpots.size());
    return isOnScreen ? std::min(seen / FullLightShare, 1.f) : 1;
  };
  const auto passed = float(Time::RealNow() - std::exchange(_lookedAt, Time::RealNow()));
  if (!isCut) {
    // Uses the answers from earlier frames and then asks about one more spot, so each spot is
    // renewed every fourth frame while the sun is on the screen.
    _sunShare = Lerp(findShare(), _sunShare, std::exp(-passed / FollowTime));
    if (isOnScreen) TestSunSpots(air, 1);
    return;
  }
  for (gl::Query& spot : _sunSpots) spot.Wait();  // drops the answers for the old view
  // After a cut, old answers and a slow change would show the wrong light. All spots are tested
  // and awaited in this frame, which costs time but happens only on cuts.
  if (isOnScreen) TestSunSpots(air, _sunSpots.size());
  for (gl::Query& spot : _sunSpots) spot.Wait();
  _sunShare = findShare();
}

/// Draws the next `count` spots of the sun, invisibly, to test if objects hide them. The spots take
/// turns.
void Sky::TestSunSpots(const Atmosphere& air, size_t count) {
  // Positions and half the width of the four spots, as shares of the sun's radius. No spot is in
  // the lower half of the disc, because that half may be below the horizon.
  constexpr float SpotAside = 0.5f, SpotAbove = 0.6f, SpotHalfWidth = 0.12f;
  glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
  // The squares must leave no trace in the depth buffer, or they could affect what is drawn later.
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  _dome.Bind();  // OpenGL core needs some vertex array, even if the shader reads nothing from it
  _spot.Use();
  _spot.Set("side", 1.f);
  for (; count > 0; --count) {
    _sunSpot = (_sunSpot + 1) % _sunSpots.size();
    // Spots 0 and 1 lie left and right at the sun's middle, 2 and 3 above them. The outermost
    // corner, at 0.62 and 0.72, is 0.95 radii from the middle, so the spots stay inside the disc.
    const Vector2 place(_sunSpot % 2 ? SpotAside : -SpotAside, _sunSpot / 2 ? SpotAbove : 0);
    _spot.Set("spot", Vector3(place, SpotHalfWidth) * (air.SunRadius * DegreesToRadians));
    _sunSpots[_sunSpot].Ask([] { glDrawArrays(GL_TRIANGLE_STRIP, 0, 4); });
  }
  glEnable(GL_CULL_FACE);
  glDepthMask(GL_TRUE);
  glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
}

// Sets no blending itself, so the caller must have turned on adding.
void Sky::DrawStars(const Atmosphere& air, float size) {
  if (air.Stars <= 0) return;
  _drawStars.Use();
  _drawStars.Set("stars", air.Stars);
  _drawStars.Set("size", size);
  // Desktop OpenGL ignores gl_PointSize without this. OpenGL ES always uses it and doesn't know
  // the setting.
  if (epoxy_is_desktop_gl()) glEnable(GL_PROGRAM_POINT_SIZE);
  _stars.Bind();
  // The count must match the number of stars that MakeStars uploads.
  glDrawArrays(GL_POINTS, 0, StarCount * 4);
}

}  // namespace engine
