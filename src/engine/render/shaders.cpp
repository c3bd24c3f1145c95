/*
 * Builds two pieces of GLSL text that shader sources are put together from. A table of names and
 * types is turned into the declaration of the shared uniform block, and the helper functions for
 * colour, road bend and fog are appended to it. The lighting text calls these helpers and reads
 * the block's values, so it has to come after the common text in a shader. The common text is
 * assembled at run time, before main starts. Code in other files should therefore read it inside
 * functions, as RoadMirror's constructor does, and not while initialising its own globals.
 */
#include "engine/render/shaders.h"

#include <fmt/format.h>

namespace engine::shaders {
namespace {

// One row yields the block member and, except for `projection`, also the output, input, macro and
// copy that carry the value from vertex to fragment shader. Row order decides the byte offsets in
// the block. The rows before `air` fill 480 bytes, so one more vec4 among them would move `air` to
// offset 496, and the C++ side has to move with it.
struct FrameValue {
  // Only mat4 and vec4 occur. Under std140 both start on multiples of 16 bytes and fill them
  // completely, so the block has no gaps. A float or vec3 could bring padding that the C++ data
  // would have to copy.
  const char* type;
  // Has to be a valid GLSL name without an underscore at its end. The passed copy appends one, and
  // GLSL reserves names with two underscores in a row.
  const char* name;
  // The default lets most rows of the table leave the count out.
  int count = 1;  // above 1 for arrays
};

/// The values of Frame, in its order.
constexpr FrameValue FrameValues[] = {
    {"mat4", "projection"}, {"mat4", "shadowPlace"}, {"vec4", "eye"},        {"vec4", "screen"},
    {"vec4", "bend"},       {"vec4", "sun"},         {"vec4", "seenSun"},    {"vec4", "light"},
    {"vec4", "lightColor"}, {"vec4", "sunPath"},     {"vec4", "ambient", 5}, {"vec4", "rimWarm"},
    {"vec4", "rimCold"},    {"vec4", "hero"},        {"vec4", "heroColor"},  {"vec4", "lamps", 2},
    {"vec4", "lampColor"},  {"vec4", "fog"},         {"vec4", "fogSun"},     {"vec4", "air"}};

/// Returns the code that declares the values of the frame. MeshPrograms can let a vertex shader
/// pass them on (PASSES_VALUES). In its fragment shader (VALUES_FROM_VERTEX), the same names then
/// stand for the passed values.
std::string DeclareFrame() {
  // One pass over the table fills all four texts, so they cannot disagree about names, types or
  // array sizes.
  std::string uniforms, outputs, copies, inputs;
  // The names are bound by position, so they must stay in the order in which FrameValue declares
  // its members.
  for (const auto& [type, name, count] : FrameValues) {
    // Empty for single values, so that they can be used without an index. `ambient` with its count
    // of 5 gets "[5]" and becomes "vec4 ambient[5];".
    const std::string size = count > 1 ? fmt::format("[{}]", count) : "";
    // Comes before the check for `projection`, because that matrix must stay in the block. Without
    // it, all later members would move forward by 64 bytes.
    uniforms += fmt::format("  {} {}{};\n", type, name, size);
    // The string_view makes this compare the characters. Two plain char pointers would be compared
    // by address. Skipping the matrix saves four vec4 of data passed between the shaders.
    if (name == std::string_view("projection")) continue;  // only vertex shaders need it
    // The underscore keeps the passed value apart from the block member, which is declared in the
    // same shader. For `lamps` this gives " vec4 lamps_[2];", with a leading space because "flat
    // out" or "flat in" goes before it.
    const std::string passed = fmt::format(" {} {}_{};\n", type, name, size);
    // With flat, a triangle takes the value of a single vertex. Nothing is lost, because a uniform
    // is the same at every vertex, and no interpolation is needed.
    outputs += "flat out" + passed;
    // The macro lets the same shader code work with both sources: `ambient[0]` turns into
    // `ambient_[0]`. It replaces whole words only, so the macro for `fog` leaves `fogSun` alone.
    inputs += "flat in" + passed + fmt::format("#define {0} {0}_\n", name);
    // Arrays are copied whole, which GLSL allows for arrays of equal size.
    copies += fmt::format("  {0}_ = {0};\n", name);
  }
  // The block must come before the macros, or they would rename its members. It has no instance
  // name, so shaders write `air.y` directly. If neither symbol is defined, they read the block
  // itself. A vertex shader with PASSES_VALUES must also call PassValues(), or its outputs stay
  // undefined.
  return "layout(std140) uniform Frame {\n" + uniforms + "};\n#ifdef VALUES_FROM_VERTEX\n" +
         inputs + "#elif defined(PASSES_VALUES)\n" + outputs + "void PassValues() {\n" + copies +
         "}\n#endif\n";
}

}  // namespace

// Values and functions for all shaders. Light is stored in ordinary textures with 8 bits per
// channel: as the square root of the tone-mapped colour. Alpha stores how much brighter than white
// the light is. The bloom needs this value.
const std::string Common = DeclareFrame() + R"(
vec3 Linear(vec3 c) { return c * (c * (c * 0.305306 + 0.682171) + 0.012523); }
vec3 Filmic(vec3 x) { return x * (2.51 * x + 0.03) / (x * (2.43 * x + 0.59) + 0.14); }
vec4 Store(vec3 c) {
  c *= air.y;
  float over = max(max(c.r, c.g), c.b) - 1.0;
  return vec4(sqrt(clamp(Filmic(c), 0.0, 1.0)), sqrt(clamp(over / 25.0, 0.0, 1.0)));
}
/// Turns a stored colour back into light. Undoes Store.
vec3 Read(vec4 s) {
  vec3 f = min(s.rgb * s.rgb, 0.97);
  vec3 b = 0.59 * f - 0.03, a = 2.51 - 2.43 * f;
  vec3 c = (b + sqrt(b * b + 0.56 * a * f)) / (2.0 * a);
  return c * (1.0 + 12.0 * s.a * s.a);
}
/// Encodes light that is added to the frame instead of replacing it. The brighter the frame already
/// is, the less is added.
vec4 StoreAdded(vec3 c) {
  c = max(c, 0.0);  // at the edge of a card, light can be a little below 0
  float over = max(max(c.r, c.g), c.b) - 1.0;
  return vec4(c / (sqrt(c) + 0.35), sqrt(clamp(over / 25.0, 0.0, 1.0)));
}
vec3 Bend(vec3 p) {
  float d = clamp(p.z - bend.y, 0.0, bend.z);
  return vec3(p.x - bend.x * d * d, p.y, p.z);
}
vec3 Unbend(vec3 p) {
  float d = clamp(p.z - bend.y, 0.0, bend.z);
  return vec3(p.x + bend.x * d * d, p.y, p.z);
}
/// Returns how much fog covers things on the ground at a distance, 0 to 1.
float FogShare(float far) { return air.x * (1.0 - exp(-max(far - fog.w, 0.0) * fogSun.w)); }
/// Returns the colour of the fog in a direction. Toward the sun, the fog takes on the sun's colour.
vec3 FogAt(vec3 way) {
  float t = max(dot(way, sun.xyz), 0.0);
  float t2 = t * t, t4 = t2 * t2, t8 = t4 * t4;
  return mix(fog.rgb, fogSun.rgb, t8 * t4 * t2);
}
/// The golden angle, as a direction. If each sample is turned by this angle, the samples spread
/// evenly around a point. This is faster than a table.
const vec2 Golden = vec2(-0.73737, 0.67549);
vec2 Turned(vec2 way, vec2 by) { return vec2(way.x * by.x - way.y * by.y, way.x * by.y + way.y * by.x); }
/// Returns a direction for angles up to 1.5 radians, without the slower sin and cos.
vec2 Turn(float angle) {
  float square = angle * angle;
  return vec2(1.0 - square * (0.497 - 0.037 * square), angle * (1.0 - square * (0.166 - 0.0076 * square)));
}
float Dither(vec2 pixel) { return fract(52.9829189 * fract(dot(pixel, vec2(0.06711056, 0.00583715)))); }
)";

// Positions are relative to the camera, so Lit takes the direction to the viewer from -place and
// adds eye.y to get a height. Lit returns light without fog; Fogged is a separate step. Lamps
// repeats each row every `apart` metres, which must not be 0, and rounds to the nearest lamp: with
// row.z = 10, apart = 30 and p.z = 52, floor(1.4 + 0.5) = 1 picks the lamp at 40. It measures from
// the unbent position, because the rows are straight. Five squarings in a row raise a highlight to
// the 32nd power without pow.
const std::string Lighting = R"(
uniform sampler2D skyRamp;

/// Returns the colour of the clear sky in a direction.
vec3 SkyAt(vec3 way) {
  float height = sqrt(clamp(way.y, 0.0, 1.0));
  float toward = dot(way.xz, sun.xz) * inversesqrt(max(dot(way.xz, way.xz) * dot(sun.xz, sun.xz), 1e-6));
  vec3 c = textureLod(skyRamp, vec2(height, toward * 0.5 + 0.5), 0.0).rgb;
  return c * c;
}
vec3 Fogged(vec3 c, vec3 place, float share) {
  float far = length(place);
  vec3 way = place / max(far, 0.001);
  float thick = FogShare(far) * mix(1.0, 0.25, clamp((place.y + eye.y) / 60.0, 0.0, 1.0));
  return mix(c, FogAt(way), thick * share);
}
vec3 Ambient(vec3 n) {
  vec3 q = n * n;
  return q.y * (n.y > 0.0 ? ambient[0] : ambient[4]).rgb + q.x * ambient[2].rgb +
         q.z * (n.z > 0.0 ? ambient[1] : ambient[3]).rgb;
}
/// Returns the light of the nearest street lamp in each row, and of the light that follows the
/// player. `ridingAlong` is how much of the player's light a surface gets: all of it on the rider,
/// half on cars, little on the road.
vec3 Lamps(vec3 place, vec3 n, float ridingAlong) {
  vec3 p = Unbend(place);
  float sum = 0.0;
  float apart = lamps[0].w, lampsPerMetre = 1.0 / apart;  // the same in both rows
  for (int i = 0; i < 2; ++i) {
    vec4 row = lamps[i];
    vec3 l = vec3(row.x, row.y, row.z + apart * floor((p.z - row.z) * lampsPerMetre + 0.5)) - p;
    float r = inversesqrt(dot(l, l) + 0.5);
    l *= r;
    float down = max(l.y, 0.0);
    sum += max(dot(n, l), 0.0) * down * down * down * r * r;
  }
  vec3 h = hero.xyz - place;
  float r = inversesqrt(dot(h, h));
  return lampColor.rgb * sum + heroColor.rgb * (max(dot(n, h) * r * 0.8 + 0.2, 0.0) * r * r * ridingAlong);
}

/// Returns the light that a surface reflects. `surface` says how smooth (x) and how metallic (y)
/// it is. `open` is how much of the sky lights the point, and `lit` how much of the sun. `rim` is
/// the strength of the sheen on its edges. `bending` is how much dot(view, n) changes from this
/// pixel to its neighbours.
vec3 Lit(vec3 place, vec3 n, vec3 color, float open, vec2 surface, float rim, float lit, float bending) {
  vec3 view = normalize(-place);
  float facing = abs(dot(n, view));  // cloth is seen from both sides
  float smoothness = surface.x, metal = surface.y;
  float stands = min(rim * 3.0, 1.0);  // 1 on vehicles and scenery, 0 on the ground
#ifdef STILL  // saves time on scenery
  const float isRiding = 0.0, backlit = 0.0;
#else
  float isRiding = step(0.95, rim);                         // 1 on riders and bikes
  float backlit = heroColor.w * max(rim * 1.4 - 0.4, 0.0);  // 1 on riders and bikes before the sun
#endif
  float bright = max(max(color.r, color.g), color.b);
  float pure = 1.0 - min(min(color.r, color.g), color.b) / max(bright, 0.004);

  // --- light that falls on the surface
  // Darkens sides close to the road. Otherwise objects would seem to float.
  float height = place.y + eye.y - bend.w * place.z;  // m above the road
  open *= 1.0 - stands * clamp(0.6 - 1.2 * height, 0.0, 0.6) * min(1.0 - n.y, 1.0);
  // Riders, bikes and cars look round: softly lit on top and on the side where the sun stands on
  // the screen, with cool shade on the other side.
  float along = -dot(view, sun.xyz);  // 1 if the object is right in front of the sun
  float toSun = clamp(0.4 + 0.25 * n.y + 0.6 * (dot(n, sun.xyz) + dot(n, view) * along) * inversesqrt(1.005 - along * along), 0.0, 1.0);
  vec3 turned = mix(vec3(1.0), mix(vec3(0.5, 0.58, 0.95), vec3(1.4, 1.25, 1.1), toSun), rim);
  vec3 around = Ambient(n) * (1.0 + stands * (0.6 * n.y - 0.3)) + Lamps(place, n, min(0.25 + rim, 0.4) + 0.6 * isRiding);
  vec3 falling = around * turned * open + lightColor.rgb * (max(dot(n, light.xyz), 0.0) * lit);
  // Coloured paint and cloth keep their colour in coloured light. Otherwise navy would look brown
  // in the evening sun, and green yellow.
  falling = mix(falling, vec3(dot(falling, vec3(0.333))), 0.85 * pure * stands);
  // Dark coloured cloth is a little brighter before the sun. Otherwise navy would look black.
  float dyed = smoothstep(0.6, 0.8, pure) * (1.0 - bright) * (1.0 - smoothness);
  vec3 c = color * falling * ((1.0 + 3.0 * backlit * dyed) * (1.0 - 0.6 * metal));

  // --- sheen on the edges: warm toward the sun, cold on the other side
  float before = max(along, 0.0);
  before *= before; before *= before * min(light.w, 1.0);
  float across = 1.0 - facing * facing, sheen = across * across * across;
  vec3 hue = (color + 0.1) / (bright + 0.1);  // white on dark surfaces
  vec3 warm = mix(vec3(0.6), color, rim) * rimWarm.rgb * ((0.3 + 2.2 * before) * (1.0 - 0.8 * metal));
  c += mix(rimCold.rgb * hue * 0.2, warm * (1.0 - 0.7 * backlit), toSun * toSun) * (sheen * rim * open);

  // --- reflections
  vec3 back = reflect(-view, n);
  float edge = 1.0 - facing, edge2 = edge * edge;
  // Also reflects the dark ground. The visible horizon makes chrome look like chrome.
  vec3 gloss = SkyAt(back) * mix(vec3(0.08, 0.12, 0.25), vec3(1.0), smoothstep(-0.30, 0.04, back.y)) *
               ((0.12 + 0.35 * edge2 * edge2 * edge + 0.45 * metal) * smoothness * smoothness);
  float shine = max(dot(back, light.xyz), 0.0);
  shine *= shine; shine *= shine; shine *= shine; shine *= shine; shine *= shine;
  gloss += lightColor.rgb * (shine * (0.2 + 1.4 * metal) * smoothness * lit);
  c += gloss * mix(vec3(1.0), color * 3.0 + 0.08, metal) * open;
  // Adds a white highlight of the light that follows the player, but not on cloth and rubber, and
  // only on riders and bikes. On a dented car, it would be a white patch. On flat faces, it would
  // hide the number.
  vec3 h = hero.xyz - place;
  float r = inversesqrt(dot(h, h)), spot = max(dot(back, h) * r, 0.0);
  spot *= spot; spot *= spot; spot *= spot; spot *= spot; spot *= spot;
  c += heroColor.rgb * (11.0 * isRiding * spot * min(0.08 * bending / screen.y, 1.0) * min(r * r, 0.025) * max(smoothness - 0.2, 0.0));

  // --- gold outline
  // The sun behind riders, bikes and cars gilds their outline, a few pixels wide, and less far away.
  // `facing` grows by `bending` with each pixel away from the outline. Bright colours only become
  // brighter. Cars get less gold, because every crease of theirs would be a line.
  float toOutline = facing * screen.y * max(0.1 * dot(place, -view), 1.0) / max(bending, 0.001);
  float outline = clamp(1.8 - 125.0 * toOutline, 0.0, 1.0) * toSun * toSun;
  vec3 gold = mix(rimWarm.rgb * min(0.45 + 2.0 * bright, 1.0), hue * 1.6, pure * min(2.0 * bright * bright, 0.85));
  float gilded = min((0.9 + 1.6 * isRiding) * backlit * open * outline * across, 1.0);
  return mix(c, gold, gilded * gilded);
}
)";

}  // namespace engine::shaders
