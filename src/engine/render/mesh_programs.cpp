/*
 * Holds the GLSL code that draws objects, road, sea and shadow depth, and builds a program from it
 * for each variant at the first request. Find turns the bits of the variant and the quality
 * settings into a list of defines. Both shaders get the same list, because it decides which values
 * ObjectVertex passes on and which ones the fragment shader expects. All fragment shaders here
 * share that one vertex shader. What they use without declaring it comes from the shared text that
 * is put in front of them.
 */
#include "engine/render/mesh_programs.h"

#include <fmt/format.h>

#include "engine/render/shaders.h"
#include "engine/render/shadow_map.h"

namespace engine {
namespace {

// Places the vertices for all fragment shaders below. The rows form a 3x4 matrix: the dot product
// with p moves a point, while the normal uses only xyz and so ignores the shift. Where alpha is 0
// in the colour table, the mesh keeps its own colour. Otherwise alpha holds the strength: 128
// gives 127 / 127 = 1, so a brake light shines with 12 times inLook.z. A lamp that is off has glow
// 0 and is lit like other faces. The surface numbers 5, 6 and 8 and the order of Surfaces and Glow
// must match the enums Surface and PaintSlot.
const std::string ObjectVertex = R"(
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec4 inNormal;
layout(location = 2) in vec4 inColor;
layout(location = 3) in uvec2 inKind;
layout(location = 6) in vec4 row0;
layout(location = 7) in vec4 row1;
layout(location = 8) in vec4 row2;
layout(location = 9) in vec4 inLook;  // x: row in the colour table, y: edge light, z: glow, w: fog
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
out vec4 color;      // alpha: how much sky the point sees
flat out vec4 look;  // x: smoothness, y: metal, z: edge light, w: opacity
// For a lamp: its brightness, above 0. For other surfaces: how much fog covers them, from -1 (none)
// to 0 (as much as usual).
flat out float shining;
#endif

#ifdef WINDOWS
out vec2 wall;         // position on the wall, counted in windows
flat out float house;  // a number for each wall; 0 if it has no windows
out vec3 lamplight;
#ifdef PER_VERTEX
out vec3 panes;  // reflection of the sky in dark windows
#endif
#endif

/// How smooth and how metallic each Surface is.
const vec2 Surfaces[9] = vec2[9](vec2(0.65, 0.0), vec2(0.2, 0.0), vec2(0.7, 0.8), vec2(0.9, 1.0), vec2(0.95, 0.3),
                                 vec2(0.5, 0.0), vec2(0.1, 0.0), vec2(0.3, 0.0), vec2(0.3, 0.0));
/// Brightness of glowing faces, by paint slot. Slot 0: reflectors. Slot 2: windows and lit signs.
/// From slot 8 on: tail light, brake light, headlight, two indicators, two beacons, light lines.
const float Glow[16] = float[16](3.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5,
                                 6.0, 12.0, 40.0, 8.0, 8.0, 5.0, 6.0, 1.6);

void main() {
#ifdef PASSES_VALUES
  PassValues();
#endif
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
  // Lights the flat panels of vehicles as if they were slightly curved. Otherwise each panel would
  // have a single colour. Not for Surface::Ground: tracks and rocks would show each of their pieces.
  if (inKind.y != 6u) n.xz += clamp(inPlace.xz * vec2(0.35, 0.04), -0.35, 0.35) * inLook.y;
#endif
  vec3 world = vec3(dot(r0, p), dot(r1, p), dot(r2, p));
#ifdef DEPTH
  place = world;
  gl_Position = shadowPlace * vec4(world, 1.0);
#else
  n = vec3(dot(r0.xyz, n), dot(r1.xyz, n), dot(r2.xyz, n));
  // The same from bottom to top: upper parts face up a little, lower parts down.
  n.y += clamp(0.8 * (world.y + eye.y - bend.w * world.z) - 0.6, -0.35, 0.35) * inLook.y;
  n = normalize(n);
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
    if (slot == 8 || slot == 9) c.gb *= 0.3;  // very bright red would turn pink
#ifdef MIRRORED
    // Limits the brightness of lamps, because their reflections are drawn separately (see Cards).
    glow = min(glow, 0.7);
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
  // 0.4 of the wall's colour, which has fog already, is added to this (see WithWindows).
  panes = 0.6 * Fogged(SkyAt(vec3(back.x, abs(back.y) + 0.03, back.z)) * (0.33 + 0.67 * edge * edge), place, 1.0);
#endif
#endif
#ifdef PER_VERTEX
  // Cars have large flat faces. With light per vertex, the sun would gild all of a face.
  float bending = 0.02 * step(0.95, inLook.y);
  lit = glow > 0.0 ? c * glow : Lit(place, n, c, inColor.a, Surfaces[surface], inLook.y, 1.0, bending);
#ifndef ADDED
  lit = Fogged(lit, place, glow > 0.0 ? 0.6 : inLook.w);
#endif
#ifdef MIRRORED
  // Limits the brightness, because the reflections of lights are drawn separately (see Cards).
  lit = min(lit, vec3(1.2));
#endif
  opacity = inTint.a;
#else
  normal = n;
  color = vec4(c, inColor.a);
  look = vec4(Surfaces[surface], inLook.y, inTint.a);
  shining = glow > 0.0 ? glow : inLook.w - 1.0;
#endif
#endif
}
)";

// Lights each pixel, or takes the finished light from the vertex shader with PER_VERTEX, then adds
// windows. Per pixel, fog comes after the windows. Per vertex, `lit`, `lamplight` and `panes`
// already contain it, so it must not be added again. `shining` carries two things: above 0 it is
// the brightness of a lamp, otherwise 1 + shining is the share of fog, such as 0.4 for -0.6. In
// WithWindows, `soft` is the size of a pixel, counted in windows. Once it reaches 1, single
// windows cannot be seen, and `pane` is a steady 0.30.
const std::string ObjectFragment = R"(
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
/// Draws windows on a wall. `sky` is what dark windows reflect. Far away, all windows blend into
/// one average colour to avoid flickering.
vec3 WithWindows(vec3 c, vec3 sky) {
  if (house < 0.5) return c;
  vec2 soft = clamp(fwidth(wall), 0.01, 1.0);
  vec2 cell = floor(wall), at = fract(wall) - vec2(0.5, 0.52);
  float isShop = step(wall.y, 1.0);  // 1 on the ground floor, 0 above
  // Each wall has its own windows: normal ones, long rows or narrow and tall ones. Pillars without
  // windows divide most walls.
  float style = fract(house * 17.3);
  vec2 size = style < 0.45 ? vec2(0.34, 0.28) : style < 0.75 ? vec2(0.56, 0.23) : vec2(0.22, 0.38);
  float bay = fract((cell.x + 0.5) * (style < 0.6 ? 0.25 : 0.3333));
  size *= mix(step(0.26, bay), 1.0, isShop);
  vec2 off = abs(at + vec2(0.0, 0.08 * isShop)) - mix(size, vec2(0.46, 0.30), isShop);
  vec2 in_ = clamp(0.5 - off / soft, 0.0, 1.0);
  float pane = mix(in_.x * in_.y, 0.30, smoothstep(0.5, 1.0, max(soft.x, soft.y)));
  float chance = fract(sin(dot(cell, vec2(12.9898, 78.233)) + house * 91.7) * 437.585);
  // People are at home or at work in groups of rooms. Windows of a group shine in similar colours.
  // Some walls have many such groups, others are nearly dark.
  float group = fract(sin(dot(floor(cell * vec2(0.34, 0.5)), vec2(39.346, 11.135)) + house * 53.1) * 263.145);
  float busy = fract(house * 29.7);
  busy *= 0.85 * busy;
  float isLit = step(chance, group < busy ? 0.85 : 0.05);
  float far = smoothstep(0.4, 0.9, max(soft.x, soft.y));
  isLit = mix(isLit, 0.05 + 0.8 * busy, far);
  // By day, lights inside are weak, and each pane reflects a different part of the sky.
  isLit = mix(isLit, step(0.25, group), isShop) * mix(0.45, 1.0, lampColor.a);
  sky *= mix(1.2 + 2.0 * mix(chance, 0.5, far), 1.0, lampColor.a);
  vec3 light_ = lamplight * mix(vec3(0.55, 0.46, 0.4), vec3(1.5, 1.5, 1.5), fract(chance * 17.0 + group * 5.0));
  // Offices have cold light. Homes, whose windows are square, never do.
  if (style >= 0.45 && fract(group * 23.0) < 0.4) light_ *= vec3(0.6, 1.1, 2.4);
  float sign_ = fract(house * 37.3 + floor(cell.x * 0.3333) * 0.41);
  vec3 neon = sign_ < 0.4 ? vec3(1.0, 0.8, 0.6) : sign_ < 0.7 ? vec3(0.45, 1.3, 3.2) : vec3(1.1, 0.55, 1.9);
  light_ *= mix(vec3(1.0), neon * 1.2, isShop);
  // An awning hangs above each shop.
  float awning = isShop * clamp(0.5 - (abs(at.y - 0.33) - 0.09) / soft.y, 0.0, 1.0);
  c = mix(c, lamplight * neon * 0.4, awning);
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
  result = vec4(sqrt(min(lit / 4.0, 1.0)), 1.0);  // the format that the road shader reads
#elif defined(MIRRORED)
  // Marks what is as low as a vehicle. Its reflection hides that of the sun.
  result.a = step(place.y + eye.y - bend.w * place.z, 2.6);
#endif
#else
  vec3 c;
  if (shining > 0.0) {
    c = color.rgb * shining;
  } else {
    vec3 n = normalize(normal);
    // Looks for shadows only on faces that are turned to the sun or reflect it.
    float turned = max(dot(n, light.xyz), dot(reflect(normalize(place), n), light.xyz) - 0.75);
    float lit = Sunlit(place + n * screen.z, turned > 0.0);
    float facing = dot(normalize(place), n), bending = fwidth(facing);
    // Riders are round everywhere. There, the real value changes from triangle to triangle, which
    // would show as jagged patches of light.
    if (look.z > 1.0) bending = screen.y * min(4.5 * length(place), 25.0) / max(abs(facing), 0.1);
    c = Lit(place, n, color.rgb, color.a, look.xy, look.z, lit, bending);
#ifdef WINDOWS
    vec3 view = normalize(place), back = reflect(view, n);
    float edge = 1.0 - abs(dot(view, n));
    c = WithWindows(c, SkyAt(vec3(back.x, abs(back.y) + 0.03, back.z)) * (0.20 + 0.40 * edge * edge));
#endif
  }
#ifndef ADDED
  c = Fogged(c, place, shining > 0.0 ? 0.6 : 1.0 + shining);
#endif
  result = Store(c);
  float opacity = look.w;
#endif
#ifdef ADDED
  // Fog weakens far light. Its own colour is already in the frame. Light near the camera fades out,
  // because the edge of the picture would cut it.
  float far = length(place);
  float clear = clamp((far - 9.0) / 9.0, 0.0, 1.0);
  clear *= 1.0 - 0.7 * FogShare(far);
  result = StoreAdded(Read(vec4(result.rgb, 0.0)) * (opacity * clear));
#elif defined(SEE_THROUGH)
  result.a = opacity;
#endif
}
)";

// Writes no colour, because the shadow map only needs the depth, which OpenGL takes from
// gl_Position. `place` is the one output that ObjectVertex has with DEPTH.
const std::string DepthFragment = R"(
in vec3 place;
void main() {}
)";

// Adds up lit ground, mirrored surroundings, tunnel lamps and the sun's streak, then fog. GroundAt
// runs first, since the other parts need its `open`, `bare` and `gleam`. AddSand knows
// Surface::Matt by its smoothness, 0.2 against 0.1 for Ground, and reads alpha as the amount of
// sand, not as open sky. Paint is recognised by its red: none up to 0.1, full from about 0.25.
// This must happen before wetness darkens the colour, or wet lines would count as asphalt. The
// worn tracks lie 1.2 m and 2.8 m into each 4 m lane.
const std::string RoadFragment = R"(
in vec3 place;
in vec4 color;
flat in vec4 look;
out vec4 result;
uniform sampler2D grain;   // r: large patches, g: grit, b: small patches, a: fine grit
// The reflection, stored as sqrt(light / 4). Alpha: 1 where it shows a vehicle or a rider.
uniform sampler2D mirror;

// rides: 0 while the camera stands, 1 while it rides.
// rushes: how far speed draws out the patterns on the road, 0 to 1. Also 1 during a fall, which the
// camera shows in slow motion.
#ifdef AT_SPEED
const float rides = 1.0, rushes = 1.0;
#else
#define rides min(air.w * 2.5, 1.0)
#define rushes max(rides, hero.w)
#endif

/// A point of the road.
struct Ground {
  vec3 color;
  float open;   // how much of the sky lights it, 0 to 1
  float bare;   // 0 below sand or paint, 1 where nothing covers the asphalt
  float gleam;  // how much it reflects, compared to the road around it; about 1
  float grit;   // how much light its rough grains scatter: little in puddles; about 1
  vec2 ripple;  // how far it shifts reflections on the screen
};

/// Covers the asphalt with sand, which thins out where alpha is low. `pattern` is 0 to 1.
void AddSand(inout Ground ground, float pattern) {
  if (look.x < 0.15) return;  // not Surface::Matt
  const vec3 Asphalt = vec3(0.042, 0.033, 0.065);  // as in road_ground.cpp
  // Patches of sand end before the border of the mesh, where alpha is 0.
  float patches = (1.6 * pattern - 0.8) * min(4.0 * ground.open, 1.0);
  float sand = smoothstep(0.15, 0.85, ground.open + (1.0 - ground.open) * patches);
  ground.color = mix(Asphalt, ground.color * (1.7 - 0.7 * sand), sand);  // thin sand is lighter
  ground.open = 1.0;
  ground.bare = 1.0 - sand;
}

Ground GroundAt(vec2 at, float far) {
  // While riding, patches are longer. Short ones would flicker at high speed.
  vec4 wide = mix(texture(grain, at / vec2(10.0, 60.0)), texture(grain, at / vec2(10.0, 400.0)), rushes);
  // Speed stretches the grit along the road. This is cheap motion blur. The grit must be so long that
  // a frame moves it by less than its length. Otherwise it would flicker.
  vec4 fine = texture(grain, at / vec2(2.4, 160.0));
  float grains = 0.0;
#ifndef AT_SPEED
  fine = mix(texture(grain, at / 4.0), fine, rushes);
  grains = (texture(grain, at / 1.3).a - 0.5) * (1.0 - rushes);
#endif
  Ground ground = Ground(color.rgb, color.a, 1.0, 1.0, 1.0, vec2(0.0));
  AddSand(ground, 0.5 * (wide.g + fine.b));
  vec3 c = ground.color;
#ifdef FADING_LINES
  // Fades lines thinner than a pixel, which would break up into dots.
  c = mix(min(c, vec3(0.03, 0.035, 0.05)), c, clamp(0.12 / fwidth(at.x), 0.0, 1.0));
#endif
  float paint = clamp(6.7 * c.r - 0.67, 0.0, 1.0);
  float near = clamp(10.0 / far, 0.0, 1.0);  // small patches would flicker far away
  // Wheels have worn two smooth tracks into each lane, where the rain stays.
  float worn = max(1.0 - abs(abs(fract(at.x * 0.25) - 0.5) - 0.2) * 8.0, 0.0);
  float patches = mix(0.5 * (wide.r + wide.b), fine.b, (0.35 - 0.25 * rushes) * near);
  float wet = smoothstep(0.35, 0.7, patches + 0.15 * worn);
  ground.gleam = 0.25 + wet + 0.5 * fine.g + grains;
  ground.grit = (1.0 - 0.7 * wet) * 3.8 * fine.g * fine.b;
  c *= mix(1.0, 0.7 - 0.3 * wet, air.z * (1.0 - 0.6 * paint));
  // Grit makes speed visible.
  c *= 1.0 + (0.3 * smoothstep(0.55, 0.95, fine.g) + 0.4 * grains) * (1.0 - paint);
  ground.color = c;
  ground.bare *= 1.0 - 0.7 * paint;
  ground.ripple = vec2(0.016 * near * (fine.b - 0.5), 0.03 * grains);
  return ground;
}

/// Takes most of the colour out of light that falls on the road. Otherwise a violet haze would lie on
/// the asphalt, and white lines would look violet, too.
vec3 Greyed(vec3 c) { return mix(vec3(dot(c, vec3(0.3, 0.59, 0.11))), c, 0.4); }

/// Returns what the wet ground mirrors, without the sun, and what its grit scatters.
vec3 Sheen(Ground ground, vec3 view, vec3 seen, float cover) {
  float edge = 1.0 - max(view.y, 0.0), edge2 = edge * edge;
  // Takes some red out of the reflected sky. Otherwise the road would look purple.
  vec3 sheen = seen * vec3(0.6, 0.68, 0.78) *
               ((0.08 + 0.45 * edge2 * edge2 * edge) * mix(0.35, 1.1, air.z) * ground.gleam);
  // Near the camera, the mirror shows only the dark sky high up. But grit also catches light of the
  // bright sky ahead, which makes speed visible on the dark road.
  vec3 grit = Greyed(ambient[1].rgb) * (0.27 * rides * view.y * (1.0 - cover) * ground.open * ground.grit);
  return (sheen + grit) * ground.bare;
}

/// Returns the reflection of the sun: a long streak toward the camera.
vec3 SunPath(Ground ground, vec3 view, float shade, float cover) {
  vec3 h = (view + seenSun.xyz) * seenSun.w + vec3(0.0, 0.06, 0.0);
  h.z *= seenSun.w;
  vec2 toSun = seenSun.xz;  // almost 1 long, because the sun is low
  const float Width = 0.18;
  // While riding, the path of light is about as wide far away as it is near the camera. While the
  // camera stands still, it reaches the lower edge of the screen.
  float along = dot(h.xz, toSun) / (h.y * Width), across = dot(h.xz, vec2(toSun.y, -toSun.x)) / (mix(h.y, 0.5, rides) * Width);
  along *= along;
  float q = 1.0 + across * across + along * mix(0.1, 0.25 * along, rides);
  float up = 1.0 - h.y * 0.5, up2 = up * up;
  float most = sunPath.w * ground.gleam * (0.7 * up2 * up2 * up + 0.8);
  // Reflected vehicles and their shadows hide the sun's reflection. While the camera stands still,
  // enough of it remains to make one unbroken path of light between the bikes.
  float gaps = mix(0.4, 1.0, rides);
  float free = ground.open * ground.open * (1.0 - gaps * shade) * (1.0 - gaps * cover);
  // Limits the brightness, and makes the colour stronger. Otherwise the brightest part would look
  // white, not gold.
  vec3 pure = sunPath.rgb / max(sunPath.r, sunPath.b);
  return sunPath.rgb * mix(pure, 0.5 + 0.5 * pure, 1.0 / q) *
         (most / (q * q * (0.5 + 0.5 * q) + 0.35 * most) * free * ground.bare);
}

/// Returns the reflection of both rows of lamps on the ceiling of a tunnel, where little daylight
/// reaches the road.
vec3 TunnelLamps(Ground ground, float x) {
  float row = abs(abs(x + 4.0 - place.x / place.y * 6.2) - 4.4);
  return vec3(1.0, 0.62, 0.36) * (max(0.8 - ground.open, 0.0) * 0.4 * ground.gleam / (0.4 + row * row));
}

void main() {
  float far = length(place);
  vec3 view = -place / far, up = vec3(0.0, 1.0, 0.0);
  vec2 at = Unbend(place).xz + eye.xz;
  Ground ground = GroundAt(at, far);
  float sunlit = Sunlit(place, true);
  vec3 skyLight = mix(ambient[0].rgb, 1.15 * Greyed(ambient[0].rgb), rides);
  vec3 light_ = skyLight * ground.open + Lamps(place, up, 0.2 - 0.2 * rides) +
                lightColor.rgb * (light.y * sunlit * ground.open * ground.open);
#ifdef MIRROR
  vec4 mirrored = texture(mirror, gl_FragCoord.xy * screen.xy + ground.ripple);
  mirrored.rgb *= mirrored.rgb * 4.0;
#else
  vec4 mirrored = vec4(SkyAt(reflect(-view, up)), 0.0);
#endif
  // The sun's reflection has full shadows, even if clouds make those on the dry road faint.
  float shade = (1.0 - sunlit) / max(sun.w, 0.2);
  vec3 lit = ground.color * light_ + Sheen(ground, view, mirrored.rgb, mirrored.a) +
             TunnelLamps(ground, at.x) + SunPath(ground, view, shade, mirrored.a);
  result = Store(mix(lit, FogAt(-view), FogShare(far)));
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
  vec3 h = normalize(view + seenSun.xyz);
  float glint = max(dot(n, h), 0.0);
  glint = pow(glint, 220.0);
  // Adds glitter on the waves around the sun's reflection.
  float toSun = max(-dot(view, sun.xyz), 0.0);
  toSun *= toSun; toSun *= toSun;
  glint += toSun * toSun * 1.1 * smoothstep(0.50, 0.72, mix(a.a, b.b, 0.6));
  c += sunPath.rgb * (glint * light.w * 0.6);
  result = Store(Fogged(c, place, 0.45));
}
)";

}  // namespace

// Returns the program for a set of variant bits, and compiles it if no earlier call asked for the
// same bits. The search compares only the variant, not the quality. A program in _programs
// therefore keeps the settings that were valid when it was built. The first request for a variant
// takes much longer than later ones.
gl::Program& MeshPrograms::Find(unsigned variant) {
  for (auto& [known, program] : _programs)
    if (known == variant) return program;
  // Each name follows a space. A road with shadow map, mirror and one sample per pixel, drawn by a
  // graphics chip, gives " SHADOWS MIRROR FADING_LINES".
  std::string defines;
  const auto add = [&](bool isWanted, const std::string& define) {
    if (isWanted) defines += " " + define;
  };
  const bool isGround = variant & (Road | Water);
  const bool hasMirror = _quality.mirror != Quality::Mirror::None;
  // The value is the length of the `bones` array in the shader. Each bone takes three rows, so
  // bone 2 reads rows 6, 7 and 8.
  add(variant & Bones, "BONES=" + std::to_string(MostBones * 3));
  // Flips the drawn height at the road, while `place` stays as it was for light and fog. With
  // eye.y 2 and bend.w 0, the road is at -2, and a point at 1 is drawn at -5. The flip also
  // reverses the winding of the triangles, which matters for face culling.
  add(variant & Mirrored, "MIRRORED");
  // Stores the square root of a quarter of the light: 1 becomes 0.5, which the road shader turns
  // back with 0.5 * 0.5 * 4. Windows are left out of this picture.
  add((variant & Mirrored) && _quality.mirror == Quality::Mirror::LastPicture, "SEEN_AT_ONCE");
  add(variant & SeeThrough, "SEE_THROUGH");
  // The shader tests ADDED before SEE_THROUGH, so it wins if both are set. Added light is
  // invisible up to a distance of 9, half faded in at 13.5 and complete at 18, apart from fog.
  add(variant & Added, "ADDED");
  // Other surfaces in the same mesh stay plain, because their `house` is 0. On walls it is at
  // least 1, and its fraction picks the style. If that is below 0.6, every fourth column above the
  // shops has window size 0, which makes a pillar, otherwise every third.
  add(variant & Windows, "WINDOWS");
  add(variant & (Windows | Still), "STILL");
  // Saves two texture lookups per pixel of the road. The picture stays the same as long as air.w
  // is at least 0.4, because `rides` is 1 from there on.
  add(variant & AtSpeed, "AT_SPEED");
  add(variant & DepthOnly, "DEPTH");
  // Road and water need the normal, colour and look of each pixel, which ObjectVertex does not
  // pass on with PER_VERTEX. Mirrored objects always use it, since the code for SEEN_AT_ONCE reads
  // `lit` from the vertex shader.
  add(!isGround && (!_quality.hasLightPerPixel || (variant & Mirrored)), "PER_VERTEX");
  // The depth pass draws the shadow map, so it cannot read it at the same time. Mirrored objects
  // are lit per vertex, where Lit gets full sun.
  add(_quality.hasShadowMap && !(variant & (Mirrored | DepthOnly | Unshaded)), "SHADOWS");
  // Without this, the road mirrors only the sky, and `cover` is 0, so vehicles dim the sun's
  // streak only by their shadows.
  add((variant & Road) && hasMirror, "MIRROR");
  // Lines are part of the mesh, so several samples per pixel already smooth them. With one sample,
  // a line keeps half its contrast where a pixel spans 0.24 m: 0.12 / 0.24 = 0.5.
  add((variant & Road) && _quality.samples == 1, "FADING_LINES");
  // Without a graphics chip, each pixel takes long to read the values of the frame. So the vertex
  // shader reads them and passes them on.
  const bool passesValues = _isDrawnByProcessor && !(variant & (Mirrored | DepthOnly)) &&
                            (_quality.hasLightPerPixel || isGround || (variant & Windows));
  // Plain objects with light per vertex go without this. With windows, their fragment shader reads
  // lampColor for each pixel, so there it pays off.
  add(passesValues, "PASSES_VALUES");
  // The order matters: DepthOnly wins over Water, and Water over Road. The lookup is added only
  // for road and objects, whose shaders call Sunlit. The sea shows no shadows.
  const std::string fragment =
      variant & DepthOnly ? DepthFragment
      : variant & Water   ? WaterFragment
                          : ShadowMap::Lookup + (variant & Road ? RoadFragment : ObjectFragment);
  // Comes before each shader's own code, because GLSL needs a function to be declared before its
  // first call. VALUES_FROM_VERTEX must stand even before this text to have an effect on it, and
  // only the fragment shader gets it.
  const std::string shared = shaders::Common + shaders::Lighting;
  return _programs
      .emplace_back(variant, gl::Program(fmt::format("object {}", defines), shared + ObjectVertex,
                                         (passesValues ? "#define VALUES_FROM_VERTEX\n" : "") +
                                             shared + fragment,
                                         defines))
      .second;
}

}  // namespace engine
