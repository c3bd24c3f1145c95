#include "engine/render/shaders.h"

namespace engine::shaders {

// The picture needs no float targets: a colour is stored as the root of its filmic curve, and how
// much brighter than white it is goes into alpha, which feeds the bloom.
const std::string Frame_ = R"(
layout(std140) uniform Frame {
  mat4 projection;
  mat4 shadowPlace;
  vec4 eye;
  vec4 screen;
  vec4 bend;
  vec4 sun;
  vec4 light;
  vec4 lightColor;
  vec4 ambient[5];
  vec4 rimWarm;
  vec4 rimCold;
  vec4 hero;
  vec4 heroColor;
  vec4 lamps[2];
  vec4 lampColor;
  vec4 fog;
  vec4 fogSun;
  vec4 air;
};

vec3 Linear(vec3 c) { return c * (c * (c * 0.305306 + 0.682171) + 0.012523); }
vec3 Filmic(vec3 x) { return x * (2.51 * x + 0.03) / (x * (2.43 * x + 0.59) + 0.14); }
vec4 Store(vec3 c) {
  c *= air.y;
  float over = max(max(c.r, c.g), c.b) - 1.0;
  return vec4(sqrt(clamp(Filmic(c), 0.0, 1.0)), sqrt(clamp(over / 25.0, 0.0, 1.0)));
}
/// The light behind a stored colour, as far as it can be told.
vec3 Read(vec4 s) {
  vec3 f = min(s.rgb * s.rgb, 0.97);
  vec3 b = 0.59 * f - 0.03, a = 2.51 - 2.43 * f;
  vec3 c = (b + sqrt(b * b + 0.56 * a * f)) / (2.0 * a);
  return c * (1.0 + 12.0 * s.a * s.a);
}
/// Light that is added; blended by source x (1 - target) + target.
vec4 StoreAdded(vec3 c) {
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
/// What the air looks like in a direction: it takes the colour of the sun.
vec3 FogAt(vec3 way) {
  float t = max(dot(way, sun.xyz), 0.0);
  float t2 = t * t, t4 = t2 * t2, t8 = t4 * t4;
  return mix(fog.rgb, fogSun.rgb, t8 * t4 * t2);
}
/// Looks round a place lie a golden angle apart. Turned step by step: a table costs more.
const vec2 Golden = vec2(-0.73737, 0.67549);
vec2 Turned(vec2 way, vec2 by) { return vec2(way.x * by.x - way.y * by.y, way.x * by.y + way.y * by.x); }
/// Up to a radian and a half, without sine and cosine.
vec2 Turn(float angle) {
  float t = angle * 0.55;
  return vec2(1.0 - t * t, 2.0 * t) / (1.0 + t * t);
}
float Dither(vec2 pixel) { return fract(52.9829189 * fract(dot(pixel, vec2(0.06711056, 0.00583715)))); }
)";

const std::string Light = R"(
uniform sampler2D skyRamp;

/// The clear sky: one row for each way round from the sun.
vec3 SkyAt(vec3 way) {
  float height = sqrt(clamp(way.y, 0.0, 1.0));
  float toward = dot(way.xz, sun.xz) * inversesqrt(max(dot(way.xz, way.xz) * dot(sun.xz, sun.xz), 1e-6));
  vec3 c = textureLod(skyRamp, vec2(height, toward * 0.5 + 0.5), 0.0).rgb;
  return c * c;
}
vec3 Fogged(vec3 c, vec3 place, float share) {
  float far = length(place);
  vec3 way = place / max(far, 0.001);
  float thick = air.x * (1.0 - exp(-max(far - fog.w, 0.0) * fogSun.w));
  thick *= mix(1.0, 0.25, clamp((place.y + eye.y) / 60.0, 0.0, 1.0));
  return mix(c, FogAt(way), thick * share);
}
vec3 Ambient(vec3 n) {
  vec3 q = n * n;
  return q.y * (n.y > 0.0 ? ambient[0] : ambient[4]).rgb + q.x * ambient[2].rgb +
         q.z * (n.z > 0.0 ? ambient[1] : ambient[3]).rgb;
}
/// The nearest lamp of each row, and `ridingAlong` of the light that accompanies the rider: it is
/// there for the figure, cars get half and the road little.
vec3 Lamps(vec3 place, vec3 n, float ridingAlong) {
  vec3 p = Unbend(place);
  float sum = 0.0;
  for (int i = 0; i < 2; ++i) {
    vec4 row = lamps[i];
    vec3 l = vec3(row.x, row.y, row.z + row.w * floor((p.z - row.z) / row.w + 0.5)) - p;
    float r = inversesqrt(dot(l, l) + 0.5);
    l *= r;
    float down = max(l.y, 0.0);
    sum += max(dot(n, l), 0.0) * down * down * down * r * r;
  }
  vec3 h = hero.xyz - place;
  float r = inversesqrt(dot(h, h));
  return lampColor.rgb * sum + heroColor.rgb * (max(dot(n, h) * r, 0.0) * r * r * ridingAlong);
}

/// `surface`: how smooth, how much of a metal. `open`: how much of the sky a place sees. `lit`: how much of the sun.
vec3 Lit(vec3 place, vec3 n, vec3 color, float open, vec2 surface, float rim, float lit) {
  vec3 view = normalize(-place);
  float facing = max(dot(n, view), 0.0), edge = 1.0 - facing;
  float edge2 = edge * edge, edge5 = edge2 * edge2 * edge;
  float smoothness = surface.x, metal = surface.y;
  float toSun = max(dot(n, light.xyz), 0.0) * lit;
  vec3 c = color * (1.0 - 0.6 * metal) *
           (Ambient(n) * open + Lamps(place, n, min(0.25 + rim, 1.0)) * (0.4 + 0.6 * open) + lightColor.rgb * toSun);
  float bright = max(max(color.r, color.g), color.b);
  // Whoever rides into the sun has a burning outline.
  float before = max(-dot(view, sun.xyz), 0.0);
  before *= before; before *= before * min(light.w, 1.0);
  vec3 edgeColor = mix(rimCold.rgb, rimWarm.rgb, clamp(max(n.y, dot(n, sun.xyz) * 1.5) + before, 0.0, 1.0));
  // Bright paint keeps its hue under a burning sky: the rider's green is how one finds him.
  vec3 hue = mix(vec3(1.0), color / max(bright, 0.02), clamp(bright * 3.0, 0.0, 1.0) * 0.85);
  c += edgeColor * hue * (edge5 * rim * mix(0.16, 1.3, min(bright * 2.0, 1.0)) * (1.0 + 2.5 * before) * open);
  vec3 back = reflect(-view, n);
  // Below the horizon lies the dark ground: that line is what makes chrome look like chrome.
  float aboveGround = smoothstep(-0.30, 0.04, back.y);
  vec3 gloss = SkyAt(back) * (0.2 + 0.8 * aboveGround) *
               ((0.04 + 0.6 * edge5 + 0.45 * metal) * smoothness * smoothness);
  float shine = max(dot(back, light.xyz), 0.0);
  shine *= shine; shine *= shine; shine *= shine; shine *= shine;
  gloss += lightColor.rgb * (shine * (0.2 + 1.4 * metal) * smoothness * lit);
  c += gloss * hue * mix(vec3(1.0), color * 2.0 + 0.2, metal) * open;
  // Pure colours stay themselves under coloured light: a green in the evening sun would be yellow.
  float pure = 1.0 - min(min(color.r, color.g), color.b) / max(bright, 0.02);
  return mix(c, color / max(bright, 0.02) * max(max(c.r, c.g), c.b), 0.5 * pure * pure * clamp(bright * 2.0 - 0.5, 0.0, 1.0));
}
)";

// --- things

const std::string ObjectVertex = R"(
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec4 inNormal;
layout(location = 2) in vec4 inColor;
layout(location = 3) in uvec2 inKind;
layout(location = 6) in vec4 row0;
layout(location = 7) in vec4 row1;
layout(location = 8) in vec4 row2;
layout(location = 9) in vec4 inLook;  // row of paints, rim, glow
layout(location = 10) in vec4 inTint;
#ifdef BONES
layout(location = 4) in uvec4 inBones;
layout(location = 5) in vec4 inShares;
uniform vec4 bones[BONES];
#endif
uniform sampler2D paints;

out vec3 place;
#ifdef DEPTH
#elif defined(PER_VERTEX)
out vec3 lit;
out float opacity;
#else
out vec3 normal;
out vec4 color;   // a: open to the sky
flat out vec4 look;  // surface, rim, opacity
flat out float shining;
#endif

#ifdef WINDOWS
out vec2 wall;         // along and up, counted in windows
flat out float house;  // its number; 0 where there are no windows
out vec3 lamplight;
#ifdef PER_VERTEX
out vec3 panes;  // the sky in dark windows
#endif
#endif

/// How smooth, how much of a metal.
const vec2 Surfaces[9] = vec2[9](vec2(0.65, 0.0), vec2(0.2, 0.0), vec2(0.7, 0.8), vec2(0.9, 1.0), vec2(0.95, 0.3),
                                 vec2(0.5, 0.0), vec2(0.1, 0.0), vec2(0.3, 0.0), vec2(0.3, 0.0));
/// By slot. What nobody switches is slot 0 (reflectors) or 2 (windows, lit signs); then tail, brake,
/// head, indicators, beacons, lines.
const float Glow[16] = float[16](3.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5,
                                 6.0, 12.0, 40.0, 8.0, 8.0, 5.0, 6.0, 1.6);

void main() {
  vec4 p = vec4(inPlace, 1.0);
  vec3 n = inNormal.xyz;
#ifdef BONES
  vec4 r0 = vec4(0.0), r1 = vec4(0.0), r2 = vec4(0.0);
  for (int i = 0; i < 4; ++i) {
    int bone = int(inBones[i]) * 3;
    r0 += bones[bone] * inShares[i];
    r1 += bones[bone + 1] * inShares[i];
    r2 += bones[bone + 2] * inShares[i];
  }
#else
  vec4 r0 = row0, r1 = row1, r2 = row2;
#endif
  vec3 world = vec3(dot(r0, p), dot(r1, p), dot(r2, p));
#ifdef DEPTH
  place = world;
  gl_Position = shadowPlace * vec4(world, 1.0);
#else
  n = normalize(vec3(dot(r0.xyz, n), dot(r1.xyz, n), dot(r2.xyz, n)));
  place = Bend(world);
  vec3 drawn = place;
#ifdef MIRRORED
  drawn.y = 2.0 * (bend.w * drawn.z - eye.y) - drawn.y;
#endif
  gl_Position = projection * vec4(drawn, 1.0);

  int slot = int(inKind.x), surface = int(inKind.y);
  vec4 paint = texelFetch(paints, ivec2(slot, int(inLook.x)), 0);
  bool isSet = paint.a > 0.0;
  vec3 c = Linear((isSet ? paint.rgb : inColor.rgb) * inTint.rgb);
  float glow = 0.0;
  if (surface == 5) {
    glow = Glow[slot] * inLook.z * (isSet ? (paint.a * 255.0 - 1.0) / 127.0 : 1.0);
    c = mix(c * 0.3, c, min(glow, 1.0));
#ifdef MIRRORED
    glow = min(glow, 0.7);  // lights have cards of their own on the ground
#endif
  }
#ifdef WINDOWS
  bool looksAside = abs(inNormal.x) > 0.5;
  wall = vec2((looksAside ? inPlace.z : inPlace.x) / 3.2, inPlace.y / 3.6);
  house = surface == 8 ? 1.0 + fract(dot(vec4(row0.xz, inNormal.xz), vec4(3.1, 7.7, 0.37, 0.61))) : 0.0;
  lamplight = vec3(1.0, 0.50, 0.17) * inLook.z;
#ifdef PER_VERTEX
  lamplight = Fogged(lamplight, place, 0.6);
  vec3 view = normalize(place), back = reflect(view, n);
  float edge = 1.0 - abs(dot(view, n));
  panes = Fogged(SkyAt(vec3(back.x, abs(back.y) + 0.03, back.z)) * (0.22 + 0.9 * edge * edge), place, 1.0);
#endif
#endif
#ifdef PER_VERTEX
  lit = glow > 0.0 ? c * glow : Lit(place, n, c, inColor.a, Surfaces[surface], inLook.y, 1.0);
  lit = Fogged(lit, place, glow > 0.0 ? 0.6 : 1.0);
#ifdef MIRRORED
  lit = min(lit, vec3(1.2));  // the cards on the ground show lights better
#endif
  opacity = inTint.a;
#else
  normal = n;
  color = vec4(c, inColor.a);
  look = vec4(Surfaces[surface], inLook.y, inTint.a);
  shining = glow;
#endif
#endif
}
)";

const std::string ShadowLookup = R"(
#ifdef SHADOWS
uniform sampler2D shadowMap;
uniform sampler2D casters;  // the nearest one around each place
/// Soft at its edge, and softer the farther the caster. `isNeeded`: else the answer makes no difference.
/// Processors work on both sides of an "if", and at least once through a loop; a look at the nearest
/// pixel costs them a tenth of one between pixels.
float Sunlit(vec3 place, bool isNeeded) {
  vec3 at = (shadowPlace * vec4(Unbend(place), 1.0)).xyz * 0.5 + 0.5;
  vec3 off = abs(at - 0.5);
  float faded = clamp((place.z - 40.0) / 20.0, 0.0, 1.0);
  bool isOnMap = max(max(off.x, off.y), off.z) <= 0.5 && faded < 1.0;
  // Blurred by chance, or softness would change in steps.
  float chance = Dither(gl_FragCoord.xy);
  vec2 shaken = (vec2(chance, fract(chance * 8.0)) - 0.5) / vec2(textureSize(casters, 0));
  float caster = textureLod(casters, at.xy + shaken, 0.0).r, depth = at.z - 0.0012;
  bool mayBeShaded = isOnMap && isNeeded && caster < depth;
  float soft = clamp((at.z - caster) * 0.05, 0.0010, 0.006);
  // Looks on a spiral: few leave a grid of dots where nothing moves.
  float share = air.w > 0.3 ? 1.0 / 4.0 : 1.0 / 24.0, open = 1.0;
  vec2 finer = vec2(rimWarm.w, rimCold.w);  // than in a race
  vec2 way = Turn(chance * 1.2) * (soft * 1.3);
  for (float i = 0.5 * share; i < (mayBeShaded ? 1.0 : 0.0); i += share) {
    vec2 look = way * vec2(0.5, 1.0) * finer * sqrt(i);
    open -= textureLod(shadowMap, at.xy + look, 0.0).r < depth ? share : 0.0;
    way = Turned(way, Golden);
  }
  return mix(1.0, mix(open, 1.0, faded), sun.w);
}
#else
float Sunlit(vec3 place, bool isNeeded) { return 1.0; }
#endif
)";

const std::string ObjectFragment = ShadowLookup + R"(
in vec3 place;
#ifdef PER_VERTEX
in vec3 lit;
in float opacity;
#else
in vec3 normal;
in vec4 color;
flat in vec4 look;
flat in float shining;
#endif
out vec4 result;

#ifdef WINDOWS
in vec2 wall;
flat in float house;
in vec3 lamplight;
#ifdef PER_VERTEX
in vec3 panes;
#else
const vec3 panes = vec3(0.0);
#endif
/// `sky`: what dark panes mirror. Far away they melt into their average, or they would flicker.
vec3 WithWindows(vec3 c, vec3 sky) {
  if (house < 0.5) return c;
  vec2 soft = clamp(fwidth(wall), 0.01, 1.0);
  vec2 at = fract(wall) - vec2(0.5, 0.52);
  float isShop = step(wall.y, 1.0);  // on the ground floor
  vec2 off = abs(at) - mix(vec2(0.34, 0.28), vec2(0.45, 0.34), isShop);
  vec2 in_ = clamp(0.5 - off / soft, 0.0, 1.0);
  // From near, a bar divides each pane, and every floor has its edge.
  float near = 1.0 - smoothstep(0.04, 0.12, soft.x);
  in_.x *= 1.0 - near * clamp(0.5 - (abs(at.x) - 0.022) / soft.x, 0.0, 1.0);
  c *= 1.0 + 0.35 * near * clamp(0.5 - (abs(at.y + 0.44) - 0.035) / soft.y, 0.0, 1.0);
  float pane = mix(in_.x * in_.y, 0.38, smoothstep(0.5, 1.0, max(soft.x, soft.y)));
  vec2 cell = floor(wall);
  float chance = fract(sin(dot(cell, vec2(12.9898, 78.233)) + house * 91.7) * 437.585);
  float pair = fract(sin(dot(floor(cell * vec2(0.5, 1.0)), vec2(39.346, 11.135)) + house * 53.1) * 263.145);
  float isLit = max(step(chance, 0.2), step(pair, 0.16));
  isLit = mix(isLit, 0.32, smoothstep(0.4, 0.9, max(soft.x, soft.y)));
  isLit = mix(isLit, step(0.25, pair), isShop);
  vec3 light_ = lamplight * mix(vec3(0.45, 0.38, 0.35), vec3(1.1, 1.25, 1.5), fract(chance * 17.0 + pair * 5.0));
  light_ *= 1.0 + near * at.y * 1.1;  // lamps hang from the ceiling
  float sign_ = fract(house * 37.3);
  vec3 neon = sign_ < 0.4 ? vec3(1.0, 0.8, 0.6) : sign_ < 0.7 ? vec3(0.45, 1.3, 3.2) : vec3(1.1, 0.55, 1.9);
  light_ *= mix(vec3(1.0), neon * 1.2, isShop);
  return mix(c, mix(c * 0.4 + sky, light_, isLit), pane);
}
#else
const vec3 panes = vec3(0.0);
vec3 WithWindows(vec3 c, vec3 sky) { return c; }
#endif

void main() {
#ifdef MIRRORED
  if (place.y + eye.y < bend.w * place.z) discard;
#endif
#ifdef PER_VERTEX
  result = Store(WithWindows(lit, panes));
#ifdef SEEN_AT_ONCE
  result = vec4(sqrt(min(lit / 4.0, 1.0)), 1.0);  // as the road reads it
#endif
#else
  vec3 c;
  if (shining > 0.0) {
    c = color.rgb * shining;
  } else {
    vec3 n = normalize(normal);
#ifdef LEAVES
    if (!gl_FrontFacing) n = -n;
#endif
    // What turns away from the light has no shadow to show, unless the light mirrors in it.
    float turned = max(dot(n, light.xyz), dot(reflect(normalize(place), n), light.xyz) - 0.75);
    // A little off the face, or it would speckle itself.
    float lit = Sunlit(place + n * 0.12, turned > 0.0);
    c = Lit(place, n, color.rgb, color.a, look.xy, look.z, lit);
#ifdef WINDOWS
    vec3 view = normalize(place), back = reflect(view, n);
    float edge = 1.0 - abs(dot(view, n));
    c = WithWindows(c, SkyAt(vec3(back.x, abs(back.y) + 0.03, back.z)) * (0.22 + 0.9 * edge * edge));
#endif
  }
  c = Fogged(c, place, shining > 0.0 ? 0.6 : 1.0);
  result = Store(c);
  float opacity = look.w;
#endif
#ifdef ADDED
  result = StoreAdded(Read(vec4(result.rgb, 0.0)) * opacity);
#elif defined(SEE_THROUGH)
  result.a = opacity;
#endif
}
)";

const std::string DepthFragment = R"(
in vec3 place;
void main() {}
)";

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

// --- ground

const std::string RoadFragment = ShadowLookup + R"(
in vec3 place;
in vec3 normal;
in vec4 color;
flat in vec4 look;
out vec4 result;
uniform sampler2D grain;   // r: puddles, g: grit, b: worn lanes
uniform sampler2D mirror;  // root of a quarter of the light

void main() {
  vec3 n = vec3(0.0, 1.0, 0.0);
  float far = length(place);
  vec3 view = -place / far;
  vec2 ground = Unbend(place).xz + eye.xz;
  vec4 wide = texture(grain, ground / vec2(16.0, 32.0));
  // Speed draws the grit out along the road: seen so, it costs nothing.
  vec2 fine = texture(grain, ground / vec2(1.7, 60.0)).gb;
#ifndef AT_SPEED
  fine = mix(texture(grain, ground / 4.0).gb, fine, max(screen.z, 0.8 * air.w + 0.2 * smoothstep(0.7, 0.95, air.w)));
#endif
  float puddle = smoothstep(0.36, 0.70, wide.r) * air.z;
  float grit = smoothstep(0.55, 0.95, fine.x);
  vec3 c = color.rgb;
#ifdef FADING_LINES
  // Lines thinner than a pixel would break into dots.
  c = mix(min(c, vec3(0.03, 0.035, 0.05)), c, clamp(0.12 / fwidth(ground.x), 0.0, 1.0));
#endif
  float paint = smoothstep(0.10, 0.25, c.r);
  float rough = mix(0.42, 0.20, puddle) + 0.20 * grit * (1.0 - puddle * 0.6);
  c *= mix(1.0, mix(0.45, 0.8, paint), puddle * 0.6 + air.z * 0.4);
  c *= mix(vec3(1.0), mix(vec3(2.6, 2.35, 1.9), vec3(1.0), air.z), 1.0 - paint);  // dust on a dry road
  // Grit makes speed visible; on a road that stands still it would be stains.
  c = mix(c, max(vec3(0.073, 0.085, 0.144), c * 1.9), grit * mix(0.07, 0.75, air.w) * (1.0 - paint));
#if !defined(AT_SPEED) && !defined(MOVING)
  if (air.w < 0.3) c *= 1.0 + (0.4 - 0.3 * paint) * (1.0 - air.w / 0.3) * (texture(grain, ground / 1.3).a - 0.5);
#endif

  float sunlit = Sunlit(place, true) * color.a * color.a;
  vec3 lit = c * (ambient[0].rgb * color.a + Lamps(place, n, 0.2) + lightColor.rgb * light.y * sunlit);

  // What the wet ground mirrors.
  float edge = 1.0 - max(view.y, 0.0), edge2 = edge * edge, edge5 = edge2 * edge2 * edge;
  float shine = 0.04 + (0.70 - rough) * edge5;
  float strength = (1.1 * shine + 0.04 * (1.0 - rough)) * mix(0.35, 1.0, air.z);
  vec2 pixel = gl_FragCoord.xy * screen.xy;
  vec2 shaken = vec2(((fine.y - 0.5) * 0.014 + (wide.b - 0.5) * 0.01) * clamp(14.0 / far, 0.25, 1.0), 0.0);
#ifdef MIRROR
#if MIRROR_LOOKS == 0
  vec3 seen = texture(mirror, pixel + shaken).rgb;
  seen *= 4.0 * seen;
#else
  float reach = 0.010 + 0.05 * rough;
  vec3 low = texture(mirror, pixel + shaken - vec2(0.0, 0.7 * reach)).rgb;
  vec3 high = texture(mirror, pixel + shaken + vec2(0.0, 0.7 * reach)).rgb;
  vec3 seen = (low * low + high * high) * 2.0;
#endif
#else
  vec3 seen = SkyAt(reflect(-view, n));
#endif
  lit += seen * strength * MIRROR_STRENGTH;

  // The sun's path: a long streak toward the eye.
  vec3 h = view + sun.xyz + vec3(0.0, 0.06, 0.0);
  vec2 toSun = normalize(sun.xz);
  float along = dot(h.xz, toSun) / h.y, across = dot(h.xz, vec2(toSun.y, -toSun.x)) / h.y;
  float w = 0.17 * (0.55 + 1.5 * rough);
  float q = 1.0 + (across * across + 0.45 * along * along) / (w * w);
  float up = 1.0 - h.y * 0.5, up2 = up * up;
  vec3 path = lightColor.rgb / max(max(lightColor.r, max(lightColor.g, lightColor.b)), 0.001);
  lit += path * (light.w * (0.15 + 0.85 * up2 * up2 * up) * (1.15 - rough) * (0.25 + 2.3 * fine.y) / (q * q) * sunlit);
  result = Store(Fogged(lit, place, 1.0));
}
)";

const std::string WaterFragment = R"(
in vec3 place;
in vec3 normal;
in vec4 color;
flat in vec4 look;
out vec4 result;
uniform sampler2D grain;

void main() {
  float far = length(place);
  vec3 view = -place / far;
  vec2 ground = place.xz + eye.xz;
  float t = eye.w;
  vec4 a = texture(grain, ground / vec2(60.0, 24.0) + vec2(t * 0.011, t * 0.006));
  vec4 b = texture(grain, ground / vec2(20.0, 8.0) - vec2(t * 0.017, t * 0.013));
  float calm = 1.0 / (1.0 + far * 0.004);
  vec2 slope = (a.rg - 0.5) * 0.30 * calm + (b.gr - 0.5) * 0.22 * calm;
  vec3 n = normalize(vec3(slope.x, 1.0, slope.y));
  float edge = 1.0 - max(dot(n, view), 0.0), edge2 = edge * edge;
  vec3 back = reflect(-view, n);
  back.y = abs(back.y) + 0.05;
  vec3 c = color.rgb * ambient[0].rgb * 1.2 + SkyAt(normalize(back)) * (0.03 + 0.75 * edge2 * edge2 * edge);
  vec3 h = normalize(view + sun.xyz);
  float glint = max(dot(n, h), 0.0);
  glint = pow(glint, 220.0);
  c += vec3(1.0, 0.5, 0.2) * (glint * light.w * 0.6);
  result = Store(Fogged(c, place, 0.8));
}
)";

// --- sky

// Drawn once into a picture of all directions: x goes round (the sun in the middle), y is the root
// of the height. So the whole sky can turn with its sun.
const std::string SkyBake = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D grain;
uniform vec4 clouds;  // colour, amount
uniform vec4 hills;   // colour, height
uniform vec2 cloudsAt;  // where in the grain they lie
uniform vec3 disc;

void main() {
  float round_ = (uv.x - 0.5) * 6.2831853 + atan(sun.x, sun.z), height = uv.y * uv.y * 1.5707963;
  vec3 way = vec3(cos(height) * sin(round_), sin(height), cos(height) * cos(round_));
  vec3 c = SkyAt(way) * 1.45;  // an evening sky outshines the things below it
  float degrees_ = degrees(height);
  float toSun = max(dot(way, sun.xyz), 0.0);

  // The air glows around the sun, wider than high.
  vec2 off = vec2(atan(dot(way.xz, vec2(sun.z, -sun.x)), dot(way.xz, sun.xz)), height - asin(sun.y));
  float near = length(off * vec2(0.75, 1.35));
  c += disc * 0.05 * exp(-near * 9.0) + disc * 0.16 * exp(-near * 28.0);

  // Long flat clouds: bands of grain, drawn out sideways, that thin out upward.
  float low = smoothstep(1.5, 7.0, degrees_) * (1.0 - smoothstep(20.0, 36.0, degrees_));
  // They rise a little to one side, and each spans more than a portrait view.
  vec2 at = vec2(uv.x * 2.6, (degrees_ - 22.0 * (uv.x - 0.5)) / 15.0) + cloudsAt;
  vec2 bend_ = texture(grain, at * vec2(1.7, 0.5) + 0.31).rb - 0.5;
  float mass = texture(grain, at + vec2(0.0, bend_.x * 0.16)).r * 0.58 +
               texture(grain, at * vec2(3.1, 2.3) + vec2(0.13, bend_.y * 0.12)).r * 0.27 +
               texture(grain, at * vec2(9.0, 5.0) + bend_ * 0.1).r * 0.15;
  float cover = smoothstep(0.535, 0.76, mass + 0.06 * (1.0 - smoothstep(5.0, 14.0, degrees_))) * low * clouds.a;
  float lit = exp(-near * 1.6);
  vec3 cloud = mix(c * 0.72 + vec3(0.035, 0.02, 0.05), clouds.rgb * (0.55 + 0.9 * lit), 0.15 + 0.75 * lit);
  c = mix(c, cloud, cover * mix(0.85, 0.16, smoothstep(7.0, 22.0, degrees_)));

  // A skyline of two ranges, lower toward the sun; the farther one is nearly air.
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

const std::string SkyVertex = R"(
layout(location = 0) in vec2 inAt;  // as in the baked picture
out vec2 at;
out vec3 way;
void main() {
  at = inAt;
  float round_ = (at.x - 0.5) * 6.2831853 + atan(sun.x, sun.z), height = sign(at.y) * at.y * at.y * 1.5707963;
  way = vec3(cos(height) * sin(round_), sin(height), cos(height) * cos(round_));
  vec3 drawn = way;
#ifdef MIRRORED
  drawn.y = -drawn.y;
#endif
  gl_Position = (projection * vec4(drawn * 100.0, 1.0)).xyww;
}
)";

const std::string SkyFragment = R"(
in vec2 at;
in vec3 way;
out vec4 result;
uniform sampler2D sky;
uniform sampler2D grain;
uniform vec4 disc;  // brightness, radius

void main() {
  vec3 w = normalize(way);
  // Between the end of the world and the horizon: a sea that mirrors the sky a little above it.
  vec3 c = texture(sky, vec2(at.x, w.y < 0.0 ? 0.25 : at.y)).rgb;
  if (w.y < 0.0) c = mix(c, Store(FogAt(w)).rgb, 0.2) * 0.9;
  vec3 off = w - sun.xyz;
  float edge = (1.0 - smoothstep(0.92, 1.08, dot(off, off) / (disc.w * disc.w))) * step(0.0, w.y);
  vec3 face = disc.rgb;
#ifdef MOON  // has seas
  vec4 dark = texture(grain, vec2(0.62, 0.30) + off.xy * 0.17 / disc.w);
  face *= 1.0 - 0.62 * smoothstep(0.45, 0.75, dark.r) - 0.14 * dark.b;
#else  // the air takes green from the foot of a low sun
  face.g *= clamp(0.75 + 0.5 * off.y / disc.w, 0.0, 1.0);
#endif
  float over = max(edge * face.r - 1.0, 0.0);
  result = vec4(c + (1.0 - c) * edge * clamp(face * 0.5, 0.0, 1.0), sqrt(over / 25.0));
  result.rgb += (Dither(gl_FragCoord.xy) - 0.5) / 255.0;
}
)";

const std::string StarVertex = R"(
layout(location = 0) in vec4 inStar;  // way, brightness
uniform float stars;
uniform float size;
out float strength;
void main() {
  gl_Position = (projection * vec4(inStar.xyz * 100.0, 1.0)).xyww;
  gl_PointSize = size * (0.7 + inStar.w);
  float flicker = 0.85 + 0.15 * sin(eye.w * (2.0 + inStar.w * 3.0) + inStar.x * 90.0);
  strength = inStar.w * stars * flicker * smoothstep(0.20, 0.45, inStar.y);
}
)";
const std::string StarFragment = R"(
in float strength;
out vec4 result;
void main() {
  vec2 off = gl_PointCoord * 2.0 - 1.0;
  result = vec4(vec3(0.85, 0.92, 1.0) * strength * max(1.0 - dot(off, off), 0.0), 0.0);
}
)";

// --- cards: soft spots on the ground and in the air, ribbons

const std::string CardVertex = R"(
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec2 inAt;     // -1 to 1 across and along
layout(location = 2) in vec4 inColor;  // a: opacity
layout(location = 3) in float inGlow;  // below 0: the size of smoke, or a cone of light
out vec2 at;
out vec4 color;
flat out float glow;
out float above;  // the ground, m
uniform float raised;  // m toward the eye: slopes are no planes, and would swallow what lies on them
void main() {
  vec3 p = Bend(inPlace);
  above = p.y + eye.y - bend.w * p.z;
  p *= 1.0 - min(raised / max(length(p), 0.1), 0.2);
  gl_Position = projection * vec4(p, 1.0);
  float far = length(p);
  float clear = 1.0 - air.x * (1.0 - exp(-max(far - fog.w, 0.0) * fogSun.w)) * 0.7;
  at = inAt;
  color = vec4(Linear(inColor.rgb), inColor.a * clear);
  glow = inGlow;
  // Smoke and spray take the light of the place: white smoke is no lamp.
  vec3 around = (ambient[0].rgb + ambient[2].rgb) * 0.7 + lightColor.rgb * 0.35;
  if (glow <= 0.0) color.rgb *= mix(vec3(dot(around, vec3(0.333))), around, 0.6);
}
)";
const std::string CardFragment = R"(
in vec2 at;
in vec4 color;
flat in float glow;
in float above;
out vec4 result;
void main() {
  vec2 q = at * at;
  float soft = max(1.0 - q.x - q.y, 0.0);
  // Smoke thins out toward the ground, or the ground would cut it.
  if (glow < 0.0) soft *= clamp(above / -glow * 1.4, 0.0, 1.0);
  #ifdef ADDED
  soft *= soft * soft;  // a wide faint rim: glows must not end in an edge
  if (glow < 0.0) {  // a cone hangs from its lamp and fades on its way down
    float side = at.x / max(at.y, 0.001);
    side = 1.0 - side * side;
    soft = side * side * (1.0 - at.y) * min(at.y * 12.0, 1.0);
  }
  result = StoreAdded(color.rgb * (abs(glow) * soft * color.a));
#else
  result = vec4(Store(color.rgb).rgb, soft * soft * color.a);
#endif
}
)";

const std::string LetterVertex = R"(
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec2 inUv;
layout(location = 2) in vec4 inColor;
layout(location = 3) in float inEdge;
out vec2 uv;
out vec4 color;
flat out float edge;
void main() {
  gl_Position = projection * vec4(Bend(inPlace), 1.0);
  uv = inUv;
  color = inColor;
  edge = inEdge;
}
)";
const std::string LetterFragment = R"(
in vec2 uv;
in vec4 color;
flat in float edge;
out vec4 result;
uniform sampler2D atlas;
uniform sampler2D sprites;
void main() {
  float field = texture(atlas, uv).r;
  float soft = max(0.7 * fwidth(field), 0.01);
  vec4 letter = vec4(color.rgb, color.a * smoothstep(edge - soft, edge + soft, field));
  vec4 sprite = texture(sprites, uv);
  sprite.rgb /= max(sprite.a, 0.01);
  result = edge < 0.0 ? color * sprite : letter;
}
)";

// --- the whole picture

/// What the road will mirror, smeared up and down.
const std::string SmearFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform vec4 horizon;  // a point on it, and the way up from there
uniform float aspect;
uniform float reach;
void main() {
  vec2 at = uv;
#ifdef TURNED_OVER
  float above = dot((uv - horizon.xy) * vec2(aspect, 1.0), horizon.zw);
  at = uv - 2.0 * above * horizon.zw / vec2(aspect, 1.0);
#endif
  vec3 sum = vec3(0.0);
  float all = 0.0;
  // Close together, or the letters of signs leave a grid of ghosts.
#ifdef TURNED_OVER
  const int Looks = 10;
#else
  const int Looks = 4;  // of a small picture
#endif
  for (int i = -Looks; i <= Looks; ++i) {
    float share = 1.0 - abs(float(i)) / float(Looks + 1);
    // Lights have cards of their own on the ground: here they would leave speckled smears.
    vec2 off = vec2((float(i & 1) - 0.5) * 0.004, float(i) * reach / float(Looks));
    sum += min(Read(texture(source, at + off)), vec3(0.8)) * share;
    all += share;
  }
  result = vec4(sqrt(min(sum / all / 4.0, 1.0)), 1.0);
}
)";

/// The road is a tunnel: how far a pixel moves while the picture is taken follows from its distance
/// to the vanishing point, without depth.
const std::string SpeedFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform sampler2D blurred;  // the same at half the size
uniform vec4 vanishing;  // point; way up
uniform vec2 travel;     // m, width / height
void main() {
  vec2 off = (uv - vanishing.xy) * vec2(travel.y, 1.0);
  float up = dot(off, vanishing.zw), side = abs(dot(off, vec2(vanishing.w, -vanishing.z)));
  float k = min(travel.x * max(max(-up / 1.6, up / 6.9), side / 5.4), 0.1);
  vec2 way = (vanishing.xy - uv) * k;
#ifdef ENLARGED
  // Far away, where a pixel hardly moves, all stays fine.
  float moved = length(way * vec2(textureSize(source, 0)));
  result = mix(texelFetch(source, ivec2(gl_FragCoord.xy), 0), texture(blurred, uv), smoothstep(2.0, 8.0, moved));
#else
  // The nearest pixels will do: so many are mixed, and a look between pixels costs ten times as much.
  ivec2 last = textureSize(source, 0) - 1;
  vec2 step_ = way / float(SAMPLES) * vec2(last + 1);
  vec2 at = uv * vec2(last + 1) + step_ * Dither(gl_FragCoord.xy);
  vec4 sum = vec4(0.0);
  for (int i = 0; i < SAMPLES; ++i) sum += texelFetch(source, clamp(ivec2(at + step_ * float(i)), ivec2(0), last), 0);
  result = sum / float(SAMPLES);
#endif
}
)";

const std::string CopyFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
void main() { result = texture(source, uv); }
)";

/// The cube brings back the hue that the filmic curve washed out.
const std::string BrightFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform vec2 pixel;
void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 4; ++i) {
    vec4 s = texture(source, uv + (vec2(float(i & 1), float(i >> 1)) * 2.0 - 1.0) * pixel);
    sum += s.rgb * s.rgb * s.rgb * min(s.a * s.a * 25.0, 6.0);
  }
  result = vec4(sqrt(sum / 4.0 / 6.0), 1.0);
}
)";
const std::string ShrinkFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform vec2 pixel;
void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 4; ++i) {
    vec3 s = texture(source, uv + (vec2(float(i & 1), float(i >> 1)) * 2.0 - 1.0) * pixel).rgb;
    sum += s * s;
  }
  result = vec4(sqrt(sum / 4.0), 1.0);
}
)";
/// A smaller size comes back on top of a larger one.
const std::string GrowFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform sampler2D larger;
uniform sampler2D rays;
uniform vec2 pixel;
void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 4; ++i) {
    vec3 s = texture(source, uv + (vec2(float(i & 1), float(i >> 1)) * 2.0 - 1.0) * pixel).rgb;
    sum += s * s;
  }
  vec3 own = texture(larger, uv).rgb;
  sum = own * own + sum / 4.0 * 0.75;
#ifdef RAYS
  vec3 ray = texture(rays, uv).rgb;
  sum += ray * ray * 0.45;
#endif
  result = vec4(sqrt(min(sum, 1.0)), 1.0);
}
)";
/// Draws what shines out away from the sun. Three times over, each with a smaller reach, it is as
/// if there had been 216 looks.
const std::string RaysFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D source;
uniform vec3 sun;  // on the screen; how much of the way there is looked at
uniform float aspect;
void main() {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 6; ++i) {
    vec2 at = mix(uv, sun.xy, float(i) / 6.0 * sun.z);
    vec3 s = texture(source, at).rgb;
#ifdef FIRST
    vec2 off = (at - sun.xy) * vec2(aspect, 1.0);
    s *= clamp(2.0 - length(off) * 16.0, 0.0, 1.0);  // of the sun, not of lamps
#endif
    sum += s * s;
  }
  result = vec4(sqrt(sum / 6.0), 1.0);
}
)";

/// What makes the drawn picture the one that is shown: glow, colours, a darker rim.
const std::string Graded = R"(
uniform sampler2D source;
uniform sampler2D bloom;
uniform sampler2D curves;
uniform vec4 vignette;  // intensity, blur, spread, bloom
uniform vec4 apart;     // colours drawn apart at the edges, everywhere; saturation; width / height
vec3 Graded(vec3 c, vec2 uv) {
  vec3 b = texture(bloom, uv).rgb;
  b = b * b * vignette.w;
  b = b / (sqrt(b) + 0.35);
  c += b * (1.0 - c);
  c = mix(vec3(dot(c, vec3(0.3, 0.59, 0.11))), c, apart.z);
#ifdef CURVES
  c = clamp(c, 0.0, 1.0) * (8.0 / 9.0) + 0.5 / 9.0;
  c = vec3(texture(curves, vec2(c.r, 0.5)).r, texture(curves, vec2(c.g, 0.5)).g, texture(curves, vec2(c.b, 0.5)).b);
#endif
#ifndef CUT_OUT
  vec2 off = uv - 0.5;
  c *= 1.0 - vignette.x * dot(off, off) * 3.2;
#endif
  return c;
}
/// How far red and blue are drawn apart.
vec2 Fringe(vec2 uv) {
  vec2 off = uv - 0.5;
  return off * (apart.x * dot(off, off) * 2.0 + apart.y) * 0.02;
}
#ifdef SOFT_EDGES
/// The rim of the picture is out of focus.
float Softness(vec2 uv) {
  vec2 off = uv - 0.5;
  return vignette.y * smoothstep(0.0, 1.0, dot(off, off) * 2.0 * vignette.z);
}
vec3 Softened(vec3 c, vec2 uv, float soft) {
  vec3 sum = vec3(0.0);
  vec2 way = Turn(Dither(gl_FragCoord.xy)) * (0.005 * soft);
  for (int i = 0; i < (soft > 0.02 ? 4 : 0); ++i) {
    sum += textureLod(source, uv + way * vec2(1.0, apart.w) * sqrt(float(i) * 2.0 + 1.5), 0.0).rgb;
    way = Turned(way, Golden);
  }
  return soft > 0.02 ? mix(c, sum * 0.25, min(soft * 4.0, 1.0)) : c;
}
#endif
)";

/// Takes the stairs off edges: where the corners around a pixel differ, it is mixed along the edge.
const std::string SmoothFragment = R"(
in vec2 uv;
out vec4 result;
void main() {
  const vec3 Light = vec3(0.3, 0.59, 0.11);
  // Nine pixels as they are cost less than five looks between them.
  ivec2 size = textureSize(source, 0), at = ivec2(uv * vec2(size));
  ivec2 before = max(at - 1, 0), after = min(at + 1, size - 1);
  vec3 c = texelFetch(source, at, 0).rgb, own = c;
  vec3 left_ = texelFetch(source, ivec2(before.x, at.y), 0).rgb;
  vec3 right_ = texelFetch(source, ivec2(after.x, at.y), 0).rgb;
  vec3 below_ = texelFetch(source, ivec2(at.x, before.y), 0).rgb;
  vec3 above_ = texelFetch(source, ivec2(at.x, after.y), 0).rgb;
  vec3 corners[4] = vec3[4](texelFetch(source, ivec2(before.x, after.y), 0).rgb, texelFetch(source, after, 0).rgb,
                            texelFetch(source, before, 0).rgb, texelFetch(source, ivec2(after.x, before.y), 0).rgb);
  float m = dot(c, Light), left = dot(left_, Light), right = dot(right_, Light);
  float below = dot(below_, Light), above = dot(above_, Light);
  float a = (m + left + above + dot(corners[0], Light)) * 0.25;
  float b = (m + right + above + dot(corners[1], Light)) * 0.25;
  float d = (m + left + below + dot(corners[2], Light)) * 0.25;
  float e = (m + right + below + dot(corners[3], Light)) * 0.25;
  float low = min(m, min(min(a, b), min(d, e))), high = max(m, max(max(a, b), max(d, e)));
  vec2 way = vec2(d + e - a - b, a + d - b - e);  // along the edge
  float least = max((a + b + d + e) * 0.03, 0.008);
  way = clamp(way / (min(abs(way.x), abs(way.y)) + least), -6.0, 6.0) / vec2(size);
  // A processor works on both sides of an "if", but goes only once through a loop that nobody needs.
  bool isEdge = high - low >= max(0.04, high * 0.12);
  vec3 near = vec3(0.0), far = vec3(0.0);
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
  vec2 fringe = Fringe(uv);
  c.rb += vec2(texture(source, uv + fringe).r, texture(source, uv - fringe).b) - own.rb;
#endif
#ifdef SOFT_EDGES
  // The nine pixels are enough to put the rim out of focus.
  float soft = Softness(uv);
  vec3 all = own + left_ + right_ + below_ + above_ + corners[0] + corners[1] + corners[2] + corners[3];
  c = mix(c, all / 9.0, min(soft * 4.0, 1.0));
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

const std::string FinishFragment = R"(
in vec2 uv;
out vec4 result;
uniform sampler2D depth;
uniform vec2 pixel;

void main() {
#ifdef CUT_OUT
  // Drawn at twice the size: four pixels make one, and tell how much of it is covered.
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
#ifdef SOFT_EDGES
  c = Softened(c, uv, Softness(uv));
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

}  // namespace engine::shaders
