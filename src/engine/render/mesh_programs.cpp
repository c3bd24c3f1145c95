#include "engine/render/mesh_programs.h"

#include <fmt/format.h>

#include "engine/render/shaders.h"
#include "engine/render/shadow_map.h"

namespace engine {
namespace {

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
  // In shops, every third part is a door: narrower than the windows, but down to the ground.
  float isDoor = isShop * step(fract((cell.x + 0.5) * 0.3333), 0.3);
  vec2 off = abs(at + vec2(0.0, 0.08 * isShop + 0.06 * isDoor)) - mix(size, vec2(0.46 - 0.2 * isDoor, 0.30 + 0.06 * isDoor), isShop);
  vec2 in_ = clamp(0.5 - off / soft, 0.0, 1.0);
  // Near the camera, draws a bar in the middle of each window, and an edge between the floors.
  float near = 1.0 - smoothstep(0.04, 0.12, soft.x);
  in_.x *= 1.0 - near * clamp(0.5 - (abs(at.x) - 0.022) / soft.x, 0.0, 1.0);
  c *= 1.0 + 0.35 * near * clamp(0.5 - (abs(at.y + 0.44) - 0.035) / soft.y, 0.0, 1.0);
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
  light_ *= 1.0 + near * at.y * 1.1;  // brighter at the top, because lamps hang from the ceiling
  float sign_ = fract(house * 37.3 + floor(cell.x * 0.3333) * 0.41);
  vec3 neon = sign_ < 0.4 ? vec3(1.0, 0.8, 0.6) : sign_ < 0.7 ? vec3(0.45, 1.3, 3.2) : vec3(1.1, 0.55, 1.9);
  light_ *= mix(vec3(1.0), neon * 1.2, isShop);
  // A striped awning hangs above each shop.
  float awning = isShop * clamp(0.5 - (abs(at.y - 0.33) - 0.09) / soft.y, 0.0, 1.0);
  c = mix(c, lamplight * neon * (0.25 + 0.45 * near * step(0.5, fract(wall.x * 3.0))), awning);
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
#ifdef LEAVES
    if (!gl_FrontFacing) n = -n;
#endif
    // Looks for shadows only on faces that are turned to the sun or reflect it.
    float turned = max(dot(n, light.xyz) + look.z * heroColor.w * (0.4 * n.y - 0.12),
                       dot(reflect(normalize(place), n), light.xyz) - 0.75);
    float lit = Sunlit(place + n * screen.w, turned > 0.0);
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

const std::string DepthFragment = R"(
in vec3 place;
void main() {}
)";

const std::string RoadFragment = R"(
in vec3 place;
in vec3 normal;
in vec4 color;
flat in vec4 look;
out vec4 result;
uniform sampler2D grain;   // r: puddles, g: grit, b: worn lanes, a: fine grit
// The reflection, stored as sqrt(light / 4). Alpha: 1 where it shows a vehicle or a rider.
uniform sampler2D mirror;

// Streak: width and length of the grit pattern on the road, in metres.
// Spots: how much thin streaks (x) and patches (y) brighten the sun's reflection on the road.
// Ink: colours the reflected sky while riding. Without it, a red sky would make the road purple.
#ifdef BLURRED  // the pattern is shorter here, because the speed blur stretches it
const vec2 Streak = vec2(1.1, 14.0), Spots = vec2(0.5, 0.3);
const vec3 Ink = vec3(0.40, 0.48, 0.54);
#else
const vec2 Streak = vec2(2.4, 40.0), Spots = vec2(0.6, 0.0);
const vec3 Ink = vec3(0.51, 0.61, 0.68);
#endif
// rides: how much the camera moves, 0 to 1.
#ifdef AT_SPEED
const float rides = 1.0;
#else
#define rides min(air.w * 2.5, 1.0)
#endif
// Fall: 1 while the camera shows a fall, which it does in slow motion (see Frame). Otherwise 0.
#if defined(AT_SPEED) || defined(MOVING)
const float Fall = 0.0;
#else
#define Fall hero.w
#endif

#ifdef SHADOWS
/// Returns how much sunlight the posts of the street lamps take away. They cast long thin shadows
/// across the road.
float BehindPosts(vec3 p) {
  const float Arm = 2.95, Tall = 9.0, Thin = 0.09;  // m
  float aside = (lamps[0].x + Arm - p.x) / max(light.x, 0.01 * light.y), up = aside * light.y;
  float off = (p.z + aside * light.z - lamps[0].z) / lamps[0].w;
  off = abs(off - floor(off + 0.5)) * lamps[0].w * light.x;
  float dark = clamp((Thin - off) * (16.0 - 1.3 * up) + 1.0, 0.0, 1.0) * (0.95 - 0.04 * up);
  // Draws no shadows where the road reflects the sun. Otherwise each post would make the reflection
  // flash.
  dark *= min(abs(p.x * light.z - p.z * light.x), 1.0);
  // Draws no shadows where there are no street lamps, as in tunnels and in the desert. Also draws
  // none where the lamps stand close together, because so many shadows would flicker.
  bool isShaded = up > 0.0 && lampColor.r > 0.0 && lamps[0].w > 20.0 && color.a > 0.9;
  return isShaded ? dark * clamp(Tall - up, 0.0, 1.0) * sun.w : 0.0;
}
#endif

void main() {
  vec3 n = vec3(0.0, 1.0, 0.0);
  float far = length(place);
  vec3 view = -place / far;
  vec2 ground = Unbend(place).xz + eye.xz;
  // While riding, wet patches are longer. Short ones would flicker at high speed.
  vec4 wide = mix(texture(grain, ground / vec2(10.0, 60.0)), texture(grain, ground / vec2(10.0, 400.0)), rides);
  // Speed stretches the grit along the road. This is cheap motion blur.
  vec2 fine = texture(grain, ground / (Streak * vec2(1.0, 1.0 + 2.0 * Fall))).gb;
#ifndef AT_SPEED
  fine = mix(texture(grain, ground / 4.0).gb, fine, max(max(screen.z, Fall), 0.8 * air.w + 0.2 * smoothstep(0.7, 0.95, air.w)));
#endif
  // Wheels have worn two smooth tracks into each lane, where the rain stays.
  float worn = max(1.0 - abs(abs(fract(ground.x * 0.25) - 0.5) - 0.2) * 8.0, 0.0);
  float puddle = smoothstep(0.36, 0.70, wide.r - 0.14 + 0.40 * worn) * air.z;
  float grit = smoothstep(0.55, 0.95, fine.x);
  vec3 c = color.rgb;
  float open = color.a, sand = 0.0;
  if (look.x > 0.15) {  // Surface::Matt: sand, which thins out where alpha is low
    const vec3 Asphalt = vec3(0.042, 0.033, 0.065);  // as in road_ground.cpp
    // Patches of sand end before the border of the mesh, where alpha is 0.
    float patches = (0.7 * wide.g + 0.9 * fine.y - 0.8) * min(4.0 * open, 1.0);
    sand = smoothstep(0.15, 0.85, open + (1.0 - open) * patches);
    c = mix(Asphalt, c * (1.7 - 0.7 * sand), sand);  // thin sand is lighter
    open = 1.0;
  }
#ifdef FADING_LINES
  // Fades lines thinner than a pixel, which would break up into dots.
  c = mix(min(c, vec3(0.03, 0.035, 0.05)), c, clamp(0.12 / fwidth(ground.x), 0.0, 1.0));
#endif
  float paint = clamp(6.7 * c.r - 0.67, 0.0, 1.0);
  float rough = mix(0.42, 0.20, puddle) + 0.10 * grit * (1.0 - puddle * 0.6);
  c *= mix(1.0, mix(0.45, 0.8, paint), puddle * 0.6 + air.z * 0.4);
  // Adds dust to a dry road.
  c *= mix(vec3(1.0), mix(vec3(1.55, 1.9, 1.2), vec3(1.0), air.z), 1.0 - paint);
  // Grit makes speed visible. At low speed it is weaker, because it would look like stains.
  c = mix(c, max(vec3(0.073, 0.085, 0.144), c * 1.9), grit * mix(0.07, 0.18, air.w) * (1.0 - paint));
  // How much light the wet surface reflects here, and how far it shifts the reflection.
  float gleam = 1.0 + clamp(2.0 * wide.b - 1.0, -0.5, 0.5) * clamp(1.6 - 0.1 * far, 0.0, 0.5), ripple = 0.0;
#if !defined(AT_SPEED) && !defined(MOVING)
  if (air.w < 0.3) {
    float slow = (1.0 - air.w / 0.3) * (1.0 - 0.4 * Fall);
    vec4 close = texture(grain, ground / vec2(1.3 - 0.3 * Fall, 1.3 + 40.0 * Fall));
    // The paint of the lines is darker than in a race, because the camera sees it from close by.
    c *= 1.0 + slow * ((0.4 - 0.25 * paint) * (close.a - 0.5) - 0.35 * paint);
    float wet = smoothstep(0.35, 0.65, 0.3 * close.r + 0.4 * fine.y + 0.3 * wide.b);
    gleam = mix(gleam, mix(0.35, 1.25, wet) + 0.5 * (close.a - 0.5), slow);
    ripple = slow * (0.6 * close.b + 0.4 * close.a - 0.5) * 0.03;
  }
#endif

  float sunlit = Sunlit(place, true);
  // The sun's reflection has full shadows, even if clouds make those on the dry road faint.
  float shade = (1.0 - sunlit) / max(sun.w, 0.2);
  sunlit *= open * open;
#ifdef SHADOWS
  float post = BehindPosts(Unbend(place));
  sunlit *= 1.0 - post;
#endif
  // While riding, the light below each lamp is warm, and the road between two lamps is dark.
  vec3 lamplight = Lamps(place, n, 0.2 - 0.2 * rides);
  lamplight *= mix(vec3(1.0), vec3(1.4, 0.80, 0.38) * (0.8 + 10.0 * min(lamplight.r, 0.4)), rides * rides);
  vec3 lit = c * (ambient[0].rgb * open + lamplight + lightColor.rgb * light.y * sunlit);

  // --- reflections on the wet ground
  float edge = 1.0 - max(view.y, 0.0), edge2 = edge * edge, edge5 = edge2 * edge2 * edge;
  float shine = 0.04 + (0.70 - rough) * edge5;
  float strength = (1.1 * shine + 0.04 * (1.0 - rough)) * mix(0.35, 0.9 + 0.9 * puddle, air.z);
  strength *= (1.0 - 0.9 * sand) * gleam;
  vec2 pixel = gl_FragCoord.xy * screen.xy;
  vec2 shaken = vec2(((fine.y - 0.5) * 0.014 + (wide.b - 0.5) * 0.01) * clamp(14.0 / far, 0.25, 1.0) * mix(0.35, 1.0, rides), ripple);
#ifdef MIRROR
  vec4 reflected = texture(mirror, pixel + shaken);
  vec3 seen = reflected.rgb * reflected.rgb * 4.0;
  float cover = reflected.a;
#else
  vec3 seen = SkyAt(reflect(-view, n));
  float cover = 0.0;
#endif
  float patches = mix(0.5, smoothstep(0.3, 0.7, wide.b), clamp(8.0 / far - 0.2, 0.0, 1.0));
  // Lights and bright walls stand out from the reflected sky.
  float bright = clamp(dot(seen, vec3(1.0)) - 0.9, 0.0, 1.0);
  vec3 sheen = seen * mix(mix(vec3(0.8, 0.9, 1.1), Ink, rides), vec3(1.3), bright);
  // Near the camera, the mirror shows only the dark sky high up. But the rough asphalt also scatters
  // light of the bright sky ahead.
  sheen += ambient[1].rgb * vec3(3.3, 3.5, 1.9) * (rides * view.y * (1.0 - cover) * open);
  lit += sheen * (mix(0.7, 0.8, rides) * strength * (0.55 + 0.5 * patches + 0.2 * fine.x));

  // In tunnels, where little daylight reaches the road, reflects both rows of lamps on the ceiling.
  float row = abs(abs(ground.x + 4.0 - place.x / place.y * 6.2) - 4.4);
  lit += vec3(1.0, 0.62, 0.36) * (max(0.8 - open, 0.0) * (0.15 + puddle) / (0.4 + row * row));

  // --- reflection of the sun: a long streak toward the camera
  vec3 h = (view + seenSun.xyz) * seenSun.w + vec3(0.0, 0.06, 0.0);
  h.z *= seenSun.w;
  vec2 toSun = seenSun.xz;  // almost 1 long, because the sun is low
  vec3 pure = sunPath.rgb / max(sunPath.r, sunPath.b);
  const float Width = 0.18;
  // While riding, the path of light is about as wide far away as it is near the camera.
  float along = dot(h.xz, toSun) / h.y, across = dot(h.xz, vec2(toSun.y, -toSun.x)) / mix(h.y, 0.5, rides);
  along *= along / (Width * Width);
  // While the camera stands still, the reflection reaches the lower edge of the screen.
  float q = 1.0 + across * across / (Width * Width) + along * mix(0.1, 0.5 * along, rides);
  // Wet and dry patches make its edges uneven, most of all under the moon.
  q *= 1.0 + (0.1 + 0.6 * pure.b) * (0.5 - wide.b);
  float up = 1.0 - h.y * 0.5, up2 = up * up;
  float most = sunPath.w * gleam * (0.75 + 0.5 * patches) * (0.8 * up2 * up2 * up + mix(0.2, 1.0, rides)) *
               (1.15 - rough) * (1.0 + dot(Spots, vec2(fine.x, wide.g) - 0.5));
  // Reflected vehicles hide the sun's reflection, and their shadows weaken it. While the camera
  // stands still, enough of it remains to make one unbroken path of light between the bikes.
  float free = open * open * (1.0 - (0.5 + 0.4 * rides) * shade) *
               (1.0 - min((0.35 + rides) * (1.0 - 0.6 * Fall) * cover, 0.95)) * (1.7 - 0.7 * rides);
  // Limits the brightness, and makes the colour stronger. Otherwise the brightest part would look
  // white, not gold.
  lit += sunPath.rgb * mix(pure, 0.5 + 0.5 * pure, 1.0 / q) *
         (most / (q * q * (0.5 + 0.5 * q) + 0.2 * most) * free * (1.0 - 0.85 * sand) * (1.0 - 0.5 * paint));
#ifdef SHADOWS
  lit *= 1.0 - 0.45 * post;
#endif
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

gl::Program& MeshPrograms::Find(unsigned variant) {
  for (auto& [known, program] : _programs)
    if (known == variant) return program;
  std::string defines;
  const auto add = [&](bool isWanted, const std::string& define) {
    if (isWanted) defines += " " + define;
  };
  const bool isGround = variant & (Road | Water);
  const bool hasMirror = _quality.mirror != Quality::Mirror::None;
  add(variant & Bones, "BONES=" + std::to_string(MostBones * 3));
  add(variant & Mirrored, "MIRRORED");
  add((variant & Mirrored) && _quality.mirror == Quality::Mirror::LastPicture, "SEEN_AT_ONCE");
  add(variant & SeeThrough, "SEE_THROUGH");
  add(variant & Added, "ADDED");
  add(variant & Windows, "WINDOWS");
  add(variant & (Windows | Still), "STILL");
  add(variant & AtSpeed, "AT_SPEED");
  add(variant & Moving, "MOVING");
  add(variant & DepthOnly, "DEPTH");
  add(!isGround && (!_quality.hasLightPerPixel || (variant & Mirrored)), "PER_VERTEX");
  add(_quality.hasShadowMap && !(variant & (Mirrored | DepthOnly | Unshaded)), "SHADOWS");
  add((variant & Road) && hasMirror, "MIRROR");
  add((variant & Road) && _quality.blurSamples > 0, "BLURRED");
  add((variant & Road) && _quality.samples == 1, "FADING_LINES");
  // Without a graphics chip, each pixel takes long to read the values of the frame. So the vertex
  // shader reads them and passes them on.
  const bool passesValues = _isDrawnByProcessor && !(variant & (Mirrored | DepthOnly)) &&
                            (_quality.hasLightPerPixel || isGround || (variant & Windows));
  add(passesValues, "PASSES_VALUES");
  const std::string fragment =
      variant & DepthOnly ? DepthFragment
      : variant & Water   ? WaterFragment
                          : ShadowMap::Lookup + (variant & Road ? RoadFragment : ObjectFragment);
  const std::string shared = shaders::Common + shaders::Lighting;
  return _programs
      .emplace_back(variant, gl::Program(fmt::format("object {}", defines), shared + ObjectVertex,
                                         (passesValues ? "#define VALUES_FROM_VERTEX\n" : "") +
                                             shared + fragment,
                                         defines))
      .second;
}

}  // namespace engine
