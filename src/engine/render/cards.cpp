#include "engine/render/cards.h"

#include <algorithm>
#include <cstddef>

#include "engine/render/shaders.h"
#include "engine/render/shadow_map.h"

namespace engine {
namespace {

const std::string CardVertex = R"(
layout(location = 0) in vec3 inPlace;
layout(location = 1) in vec2 inAt;     // position on the card, -1 to 1 across and along it
layout(location = 2) in vec4 inColor;  // alpha is the opacity
// How a card shines. Above 0: brightness of a light. Below 0: strength of a light cone, or size of
// smoke.
layout(location = 3) in float inGlow;
out vec2 at;
out vec4 color;
flat out float glow;
out float above;  // height above the ground, m
// Moves cards on the road toward the camera by this many metres. Otherwise slopes would hide them.
uniform float raised;
void main() {
  vec3 p = Bend(inPlace);
  above = p.y + eye.y - bend.w * p.z;
  p *= 1.0 - min(raised / max(length(p), 0.1), 0.2);
  gl_Position = projection * vec4(p, 1.0);
  float clear = 1.0 - 0.7 * FogShare(length(p));
  at = inAt;
  color = vec4(Linear(inColor.rgb), inColor.a * clear);
  glow = inGlow;
  // Smoke and spray take the colour of the light around them, because they do not shine.
  vec3 around = (ambient[0].rgb + ambient[2].rgb) * 0.7 + lightColor.rgb * 0.35;
  if (glow <= 0.0) color.rgb *= mix(vec3(dot(around, vec3(0.333))), around, 0.6);
#ifndef ADDED
  color.rgb = Store(color.rgb).rgb;
#endif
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
  // Smoke fades near the ground. Otherwise the ground would cut it off in a line.
  if (glow < 0.0) soft *= clamp(above / -glow * 1.4, 0.0, 1.0);
  #ifdef ADDED
  soft *= soft * soft;  // fades out slowly, so that no edge is visible
  if (glow < 0.0) {     // a light cone is brightest at the lamp and fades downward
    float side = at.x / max(at.y, 0.001);
    side = 1.0 - side * side;
    soft = side * side * (1.0 - at.y) * min(at.y * 12.0, 1.0);
  }
  result = StoreAdded(color.rgb * (abs(glow) * soft * color.a));
#else
  result = vec4(color.rgb, soft * soft * color.a);
#endif
}
)";

constexpr float SpotHeight = 0.03f;      // height of shadows and reflections above the road, m
constexpr float LampReach = 190;         // m up to which street lamps shine and are reflected
constexpr float LampFade = 70;           // m over which distant street lamps fade in
constexpr float VehicleLampReach = 420;  // m up to which the lamps of vehicles are drawn
// Smallest size of the glow around a vehicle's lamp, as a share of the lamp's distance. It makes
// distant lamps look like sparks.
constexpr float LeastHalo = 0.005f;
// How much brighter the glow gets with each metre between lamp and camera.
constexpr float HaloGrowth = 1 / 80.f;
// The glow gets brighter up to this distance, in metres, and weaker beyond it. Otherwise a row of
// far cars would outshine near cars.
constexpr float BrightestDistance = 220;
/// Highest brightness of headlights. Brighter headlights would hide the vehicle beside them.
constexpr float MostGlare = 3.4f;
/// Between these two distances in metres, the glow of headlights gets narrower. So the lights of a
/// row of cars do not merge.
constexpr float WideHaloUntil = 90, NarrowHaloFrom = 200;
/// Largest width of a headlight's glow, near and far away, in metres.
constexpr float WidestHalo = 1.2f, WidestFarHalo = 0.85f;
constexpr float NearHaloGain = 0.6f;   // factor that weakens the glow of lamps near the camera
constexpr float StreetLampHeight = 4;  // m; lamps above this height are street lamps
constexpr float StreetLampMirrored = 0.12f;  // how strongly the wet road reflects a street lamp

bool IsStreetLamp(const Lamp& lamp) {
  return lamp.slot == PaintSlot::HeadLamp && lamp.place.y > StreetLampHeight;
}

/// Returns how strongly the wet road reflects a light.
float MirroredStrength(PaintSlot slot) {
  switch (slot) {
    case PaintSlot::TailLight:
      return 0.27f;
    case PaintSlot::BrakeLight:
      return 0.35f;
    case PaintSlot::HeadLamp:
      return 1.1f;
    default:
      return 0.4f;
  }
}

/// Returns how far the lights of a row of cars get narrower, 0 to 1.
float Narrowing(float distance) {
  return InverseLerp(WideHaloUntil, NarrowHaloFrom, distance);
}

/// Returns how much of a light the road reflects, 0 to 1. Near lights fade out, because a bike's
/// lamp would be reflected below its wheel. High lights have no reflection.
float MirroredShare(float distance, float height) {
  return SmoothStep(0, 1, InverseLerp(12, 34, distance)) * InverseLerp(20, 12, height);
}

/// The same for the lamps of cars. Cars on a ramp beside the road have no reflection.
float MirroredShareOfCar(float distance, float height, float eyeHeight) {
  // If the camera is close to the ground, hides the reflections of near cars and weakens those of
  // far cars. Otherwise these reflections would be large patches of colour in front of the camera.
  constexpr float Low = 0.6f;   // m; a camera below this height shows no reflections of near cars
  constexpr float High = 1.4f;  // m; a camera above this height shows all reflections fully
  constexpr float Near = 12;    // m; cars up to this distance count as near
  constexpr float Far = 25;     // m; cars beyond this distance always have some reflection
  // Reflections of far cars keep at least this share of their strength.
  constexpr float LeastFarStrength = 0.35f;
  const float raised = InverseLerp(Low, High, eyeHeight);
  const float seen =
      Lerp(raised, std::max(raised, LeastFarStrength), InverseLerp(Near, Far, distance));
  // Weakens the reflections of far headlights, which would cover all lanes with a white haze.
  return seen * Lerp(1, 0.6f, Narrowing(distance)) * SmoothStep(0, 1, InverseLerp(2, 9, distance)) *
         InverseLerp(2.8f, 2.2f, height);
}

void Write(uint8_t (&bytes)[4], Color color) {
  const float values[] = {color.r, color.g, color.b, color.a};
  for (int i = 0; i < 4; ++i) bytes[i] = uint8_t(std::lround(Clamp01(values[i]) * 255));
}

/// Converts the colour of a light to sRGB, at full brightness. All cards store sRGB colours.
Color Seen(Vector3 light) {
  const float most = std::max({light.r, light.g, light.b, 0.001f});
  const Vector3 seen = glm::pow(light / most, Vector3(1 / 2.2f));
  return {seen.r, seen.g, seen.b, 1};
}

}  // namespace

Cards::Cards() {
  const std::string vertex = shaders::Common + CardVertex,
                    fragment = shaders::Common + CardFragment;
  _covering = gl::Program("covering cards", vertex, fragment);
  _added = gl::Program("shining cards", vertex, fragment, "ADDED");
  _array.Bind();
  _vertices.Bind(GL_ARRAY_BUFFER);
  gl::VertexArray::Floats(0, 3, sizeof(Corner), offsetof(Corner, place));
  gl::VertexArray::Floats(1, 2, sizeof(Corner), offsetof(Corner, at));
  gl::VertexArray::Shares(2, 4, GL_UNSIGNED_BYTE, sizeof(Corner), offsetof(Corner, color));
  gl::VertexArray::Floats(3, 1, sizeof(Corner), offsetof(Corner, glow));
}

void Cards::Begin(const View& view) {
  for (auto& quads : _quads) quads.clear();
  _eye = view.eye.position;
  _right = view.eye.rotation * Right;
  _up = view.eye.rotation * Up;
  _ground = view.groundHeight;
  _rise = view.groundRise;
  _roadBend = view.roadBend;
}

void Cards::Gather(const Shot& shot, const ClearView& clearView, bool hasShadowMap) {
  const Atmosphere& air = shot.air;
  Begin(shot.view);
  const Vector3 sun = air.LightDirection();
  for (const DrawnMesh& thing : shot.meshes) {
    if (!thing.mesh) continue;
    const Vector3 place = Vector3(thing.pose[3]);
    const float distance = Distance(place, _eye);
    const bool isVehicle = thing.shade == Shade::Cast;
    if (distance > (isVehicle ? VehicleLampReach : LampReach)) continue;
    const float clear = thing.share * clearView.Share(thing.whole);
    if (distance < LampReach && (thing.shade == Shade::Soft || isVehicle)) {
      // Far cars get a long shadow, too. It shows the player in which lane a car drives.
      const float longShare = !isVehicle ? 0 : hasShadowMap ? ShadowMap::Faded(distance) : 1;
      AddShade(thing, sun, air.ShadowStrength * clear, longShare);
    }
    if (thing.shade == Shade::CastOnly && thing.isSharp) AddContact(thing, clear);
    for (const Lamp& lamp : thing.mesh->Lamps()) AddLamp(thing, lamp, air, distance, clear);
  }
  for (const GroundLight& light : shot.lights)
    AddMirroredLight(light.place, ToLinear(light.color),
                     light.strength * clearView.Share(light.whole), air.Wetness);
  for (const Speck& speck : shot.specks) AddSpeck(speck, clearView.Share(speck.whole));
  for (const Ribbon& ribbon : shot.ribbons) AddRibbon(ribbon, clearView.Share(ribbon.whole));
}

void Cards::AddLamp(const DrawnMesh& thing, const Lamp& lamp, const Atmosphere& air, float distance,
                    float clear) {
  const bool isVehicle = thing.shade == Shade::Cast;
  const Vector3 at = Vector3(thing.pose * Vector4(lamp.place, 1));
  const Vector3 facing = Normalized(Vector3(thing.pose * Vector4(lamp.facing, 0)));
  const bool isStreetLamp = IsStreetLamp(lamp);
  const float toEye = isStreetLamp ? 1 : glm::dot(facing, Normalized(_eye - at));
  if (toEye <= 0) return;
  // Some lamps are visible from all sides, but a headlight is only visible from ahead.
  const bool isAhead = glm::dot(Vector3(thing.pose[2]), _eye - at) > 0;
  if (lamp.slot == PaintSlot::HeadLamp && !isStreetLamp && !isAhead) return;
  const Material* material = thing.material;
  const float reach = isVehicle ? VehicleLampReach : LampReach;
  const float strength = (material ? material->Strength(lamp.slot) * material->glow : 1) *
                         Clamp01((reach - distance) / LampFade) * clear *
                         (isStreetLamp ? std::min(air.LampLight, 1.f) : 1);
  const Vector3 color = ToLinear(material ? material->Get(lamp.slot, lamp.color) : lamp.color);

  const bool isCar = isVehicle && !thing.isSharp;
  const float mirrored = isStreetLamp ? StreetLampMirrored : MirroredStrength(lamp.slot);
  AddMirroredLight(at, color, mirrored * strength * toEye, air.Wetness, isCar);
  AddGlow(thing, lamp, {at, color, strength, toEye, distance}, air);
}

void Cards::AddGlow(const DrawnMesh& thing, const Lamp& lamp, const SeenLamp& seen,
                    const Atmosphere& air) {
  const bool isVehicle = thing.shade == Shade::Cast;
  const float distance = seen.distance, strength = seen.strength * seen.toEye;
  const float mist = Clamp(400 / std::max(air.FogLength, 1.f), 1, 2.5f);  // fog widens each glow
  const float limitedDistance = std::min(distance, BrightestDistance);
  const float spark = isVehicle ? limitedDistance * LeastHalo : 0;
  const float farGain =
      isVehicle ? (1 + limitedDistance * HaloGrowth) * std::min(1.f, BrightestDistance / distance)
                : 1;
  // Reduces the glow near the camera, where the lamp itself is visible.
  const float nearGain = Lerp(NearHaloGain, 1, InverseLerp(5, 45, distance));
  if (IsStreetLamp(lamp)) {
    // Fades out the glow near the camera. There the lamp is so high on the screen that its glow
    // would lie behind the speed and the other numbers.
    const float far = InverseLerp(14, 36, distance);
    AddHalo(seen.at, ToLinear(air.Lamps.Tint), 0.4f * strength * far, 1.7f * mist,
            air.Lamps.Height);
  } else if (lamp.slot == PaintSlot::HeadLamp) {
    // Limits the size of the glow, because the road would cut off a wider one.
    const float lampHeight = std::max(seen.at.y - GroundAhead(seen.at.z - _eye.z), 0.2f);
    // Near the camera, the glow is small enough to leave the front of the car visible.
    const float glow = Lerp(0.24f, 0.45f, InverseLerp(8, 30, distance));
    const float size = std::max(std::min(glow * mist, lampHeight), spark);
    const float widest = Lerp(WidestHalo, WidestFarHalo, Narrowing(distance));
    // If the glow is too wide, makes it this many times narrower, and brighter instead.
    const float narrower = std::max(size / widest, 1.f);
    const float glare = std::min(farGain, MostGlare) * narrower * narrower;
    AddHalo(seen.at, seen.color, 1.2f * glare * nearGain * strength * seen.toEye, size / narrower);
  } else if (!thing.isSharp) {
    const bool blinks =
        lamp.slot == PaintSlot::LeftIndicator || lamp.slot == PaintSlot::RightIndicator;
    // Makes indicators stronger, because they flash briefly but must be visible from far away.
    const float halo = blinks ? 1.6f : 0.4f * farGain * nearGain;
    const float size =
        blinks ? 0.25f + 0.004f * distance : std::max((0.3f + lamp.size * 0.6f) * nearGain, spark);
    AddHalo(seen.at, seen.color, halo * strength, size);
  }
}

void Cards::Add(Layer layer, Vector3 middle, Vector3 across, Vector3 along, Color color, float glow,
                float firstAlong, float softness) {
  // Leaves out the rim of a round light, which is too weak to change the frame.
  const bool isRound = glow > 0 && firstAlong == -1 && softness == 1;
  constexpr float LeastSeen = 0.0007f;  // brightness
  const float seen = std::sqrt(1 - std::cbrt(LeastSeen / std::max(glow * color.a, LeastSeen)));
  const float reach = isRound ? seen : 1;
  Quad quad;
  const Vector2 at[] = {{-1, firstAlong}, {1, firstAlong}, {1, 1}, {-1, 1}};
  for (int i = 0; i < 4; ++i) {
    Corner& corner = quad.corners[i];
    corner.place = middle + (across * at[i].x + along * at[i].y) * reach;
    // With a low softness, the card has sharp edges. The ends of a streak are even sharper than its
    // sides.
    corner.at = at[i] * Vector2(softness, softness * softness) * reach;
    corner.glow = glow;
    Write(corner.color, color);
  }
  quad.distance = glm::dot(middle, middle);
  _quads[size_t(layer)].push_back(quad);
}

void Cards::AddShade(const DrawnMesh& thing, Vector3 towardSun, float strength, float longShare) {
  const Bounds& bounds = thing.mesh->GetBounds();
  const float size = thing.shade == Shade::Cast ? Length(Vector3(thing.pose[0])) : 1;
  const Vector3 extents = bounds.Size() * (0.5f * size);
  Vector3 middle = Vector3(thing.pose * Vector4(bounds.Center(), 1)) - _eye;
  const float ground = GroundAhead(middle.z);
  const float height = middle.y + _eye.y - ground;  // from the ground to the object's middle, m
  // Objects in the air have a weaker shadow.
  const float shadeStrength = Clamp01(1.3f - (height - extents.y) * 0.5f) * strength;
  if (shadeStrength <= 0) return;
  // Puts the dark spot below the tyres, even if the bike leans.
  const Vector3 up = Normalized(Vector3(thing.pose[1]));
  // A bike that leans by more than 60 degrees counts as lying. The y of its up direction is then
  // smaller than this.
  constexpr float LyingUpY = 0.5f;
  if (thing.isSharp && up.y > LyingUpY) middle -= up * (height / up.y);
  middle.y = ground - _eye.y + SpotHeight;
  const auto flat = [](Vector3 way) { return Normalized(Vector3(way.x, 0, way.z)); };
  const Vector3 across = flat(Vector3(thing.pose[0])), along = flat(Vector3(thing.pose[2]));
  // Size of the dark spot, as a factor of the object's size. The spot of a bike is smaller than the
  // bike. The spot of a car is larger than the car.
  const float margin = thing.isSharp ? 0.85f : 1.35f;
  constexpr Color Dark{0.02f, 0.02f, 0.05f};
  Add(Layer::GroundShade, middle, OnGround(across * (extents.x * margin)),
      OnGround(along * (extents.z * margin)), Dark.WithAlpha(0.85f * shadeStrength), 0);
  if (longShare <= 0 || towardSun.y <= 0.01f) return;
  const float length =
      std::min(2 * extents.y * std::hypot(towardSun.x, towardSun.z) / towardSun.y, 35.f);
  const Vector3 away = -flat(towardSun);
  const Vector3 side{away.z, 0, -away.x};
  const float halfWidth =
      std::abs(glm::dot(side, across)) * extents.x + std::abs(glm::dot(side, along)) * extents.z;
  // A bike lets more light through than a car. The shadows of several bikes side by side would
  // otherwise turn the road black.
  const float density = thing.isSharp ? 0.3f : 0.75f;
  // The shadow fades at both ends, because a sharp end under the bike would be visible.
  Add(Layer::GroundShade, middle + OnGround(away * (length * 0.45f)),
      OnGround(side * (halfWidth * 1.3f)), OnGround(away * (length * 0.55f + extents.z)),
      Dark.WithAlpha(density * shadeStrength * longShare), 0);
}

void Cards::AddContact(const DrawnMesh& wheel, float clear) {
  constexpr float FarthestWheel = 14;    // m; wheels farther from the camera get no dark spot
  constexpr float HighestWheel = 0.25f;  // m; wheels this high above the road get no dark spot
  constexpr float LargestWheelRadius = 0.45f;  // m
  // Each wheel gets a small dark spot under the tyre, and a larger, fainter one around it.
  constexpr struct {
    float across, along, strength;  // size of the spot in m, and how dark it is
  } Shades[] = {{0.16f, 0.3f, 0.95f}, {0.26f, 0.9f, 0.7f}};
  const Bounds& bounds = wheel.mesh->GetBounds();
  const float radius = bounds.Size().y / 2;
  // An object only counts as a wheel if its height and length differ by less than this, m.
  constexpr float RoundnessTolerance = 0.02f;
  // Draws no spot under forks and boots, which also come near the road when a bike leans. Unlike
  // wheels, they are not round.
  if (radius > LargestWheelRadius ||
      std::abs(bounds.Size().y - bounds.Size().z) > RoundnessTolerance)
    return;
  // Finds the point where the wheel touches the road. If the bike leans, that is beside the hub.
  const Vector3 axle = Normalized(Vector3(wheel.pose[0]));
  const Vector3 down = Normalized(axle * axle.y - Up);
  Vector3 middle = Vector3(wheel.pose * Vector4(bounds.Center(), 1)) + down * radius - _eye;
  const float ground = GroundAhead(middle.z), height = middle.y + _eye.y - ground;
  const float strength = clear * Clamp01(1 - height / HighestWheel) *
                         InverseLerp(FarthestWheel, FarthestWheel / 2, Length(middle));
  if (strength <= 0) return;
  middle.y = ground - _eye.y + SpotHeight;
  const Vector3 across = Normalized(Vector3(axle.x, 0, axle.z)), along{-across.z, 0, across.x};
  // Makes the spots wider if the camera is low. Otherwise the tyre would hide them.
  const float wider = Clamp(2 / std::max(_eye.y - _ground, 0.1f), 1, 2.5f);
  for (const auto& shade : Shades)
    Add(Layer::GroundShade, middle, OnGround(across * (shade.across * wider)),
        OnGround(along * shade.along),
        Color{0.01f, 0.01f, 0.03f}.WithAlpha(shade.strength * strength), 0);
}

/// Draws the reflection of a lamp on the wet road, between camera and lamp. The higher the lamp,
/// the nearer its reflection is to the camera. Ripples stretch the reflection toward the camera.
void Cards::AddMirroredLight(Vector3 place, Vector3 color, float strength, float wetness,
                             bool isCars) {
  const float eyeHeight = _eye.y - _ground, height = place.y - GroundAhead(place.z - _eye.z);
  if (eyeHeight <= 0.05f || height < 0 || strength * wetness <= 0) return;
  Vector3 way = place - _eye;
  way.y = 0;
  const float distance = Length(way);
  const bool isBehind = glm::dot(way, glm::cross(_right, _up)) < 0;
  if (distance < 0.5f || isBehind) return;
  strength *=
      isCars ? MirroredShareOfCar(distance, height, eyeHeight) : MirroredShare(distance, height);
  if (strength <= 0 || std::abs(way.z) < 1) return;
  const Vector3 ahead = way / distance;
  // Follows the bend of the road, so that the reflection lies straight below the lamp.
  const float sidePerMetre = (way.x - BentAside(way.z)) / way.z;
  const auto below = [&](float z) {
    return Vector3(sidePerMetre * z + BentAside(z), GroundAhead(z) - _eye.y + SpotHeight, z);
  };
  // Places the reflection as if the lamp had only this share of its height. The reflection is then
  // closer to the lamp, as on rough asphalt.
  constexpr float LampHeightShare = 0.4f;
  const float share = eyeHeight / (eyeHeight + height * LampHeightShare);
  const float middle = way.z * share;
  // Ends the reflection before it reaches the camera. Otherwise its end would be visible as a line.
  const float halfLength =
      way.z * std::min(isCars ? Lerp(0.5f, 0.25f, Narrowing(distance)) : 0.3f, 0.8f * share);
  const float halfWidth =
      isCars ? 0.45f + 0.009f * std::min(distance, WideHaloUntil) : 0.16f + 0.012f * distance;
  const Vector3 far = below(middle + halfLength), near = below(middle - halfLength);
  Add(Layer::GroundLight, (far + near) * 0.5f, OnGround(Vector3(ahead.z, 0, -ahead.x) * halfWidth),
      (far - near) * 0.5f, Seen(color), strength * wetness);
}

void Cards::AddHalo(Vector3 place, Vector3 color, float strength, float size, float coneHeight) {
  const Vector3 way = place - _eye;
  const float distance = Length(way);
  if (distance < 1 || strength <= 0) return;
  const Color seen = Seen(color);
  // Draws the glow this many metres in front of the lamp, because the lamp would hide it.
  constexpr float GlowOffset = 0.25f;
  Add(Layer::Added, way * (1 - GlowOffset / distance), _right * size, _up * size, seen, strength);
  if (coneHeight <= 0) return;
  // Draws the light cone below a street lamp as a triangle with its tip at the lamp.
  const Vector3 side = Normalized(Vector3(way.z, 0, -way.x)) * (coneHeight * 0.4f);
  const Vector3 foot = way - Up * coneHeight;
  const std::pair<Vector3, Vector2> corners[] = {
      {way, {0, 0}}, {way, {0, 0}}, {foot + side, {1, 1}}, {foot - side, {-1, 1}}};
  Quad cone;
  for (int i = 0; i < 4; ++i) {
    cone.corners[i].place = corners[i].first;
    cone.corners[i].at = corners[i].second;
    cone.corners[i].glow = -strength * 1.2f;
    Write(cone.corners[i].color, seen);
  }
  cone.distance = distance * distance;
  _quads[size_t(Layer::Added)].push_back(cone);
}

void Cards::AddSpeck(const Speck& speck, float clear) {
  const Vector3 middle = speck.place - _eye;
  const Layer layer = speck.glow > 0 ? Layer::Added : Layer::Covering;
  // For smoke, passes its size as a negative glow. The shader needs it to fade smoke near the
  // ground.
  const float glow = speck.glow > 0 ? speck.glow : -speck.size;
  const float stretched = Length(speck.stretch);
  // Hides sparks close to the camera, which would look as large as a car.
  constexpr float HiddenSpark = 1.5f;  // m; sparks closer than this are invisible
  constexpr float ClearSpark = 3.5f;   // m; sparks farther away than this are fully visible
  // Hides smoke and confetti close to the camera, which would cover the whole screen.
  const float hiddenSmoke = std::max(speck.size, 0.6f);   // m; closer smoke is invisible
  const float clearSmoke = 3 * hiddenSmoke + speck.size;  // m; smoke beyond this is fully visible
  const float distance = Length(middle);
  const float visibleShare =
      clear * (speck.glow > 0 ? InverseLerp(HiddenSpark, ClearSpark, distance)
                              : InverseLerp(hiddenSmoke, clearSmoke, distance));
  if (visibleShare <= 0) return;
  const Color color = speck.color.WithAlpha(speck.color.a * visibleShare);
  if (speck.isOnRoad) {
    // The patch is longer toward the camera, like a reflection.
    const Vector3 road{middle.x, GroundAhead(middle.z) - _eye.y + SpotHeight, middle.z};
    const Vector3 way = Normalized(Vector3(middle.x, 0, middle.z));
    return Add(Layer::GroundLight, road, OnGround(Vector3(way.z, 0, -way.x) * speck.size),
               OnGround(way * (2.2f * speck.size)), color, glow);
  }
  if (speck.across != Zero) {
    Add(layer, middle, speck.across, speck.stretch, color, glow, -1, speck.softness);
    // Moves one corner close to the next. This makes a splinter out of the rectangle.
    auto& corners = _quads[size_t(layer)].back().corners;
    corners[3].place = Lerp(corners[3].place, corners[2].place, 0.75f);
    return;
  }
  if (stretched < speck.size) {
    Add(layer, middle, _right * speck.size, _up * speck.size, color, glow, -1, speck.softness);
    return;
  }
  const Vector3 along = speck.stretch / stretched;
  const Vector3 across = Normalized(glm::cross(along, middle));
  Add(layer, middle, across * speck.size, along * (speck.size + stretched / 2), color, glow, -1,
      speck.softness);
}

void Cards::AddRibbon(const Ribbon& ribbon, float clear) {
  if (clear <= 0) return;
  const Layer layer = ribbon.glow > 0 ? Layer::Added : Layer::Covering;
  for (size_t i = 1; i < ribbon.points.size(); ++i) {
    const RibbonPoint &a = ribbon.points[i - 1], &b = ribbon.points[i];
    Quad quad;
    const std::pair<Vector3, const RibbonPoint*> ends[] = {
        {a.left, &a}, {a.right, &a}, {b.right, &b}, {b.left, &b}};
    for (int k = 0; k < 4; ++k) {
      Corner& corner = quad.corners[k];
      corner.place = ends[k].first - _eye;
      corner.at = {k == 0 || k == 3 ? -1 : 1, 0};
      corner.glow = ribbon.glow;
      const Color color = ends[k].second->color;
      Write(corner.color, color.WithAlpha(color.a * clear));
    }
    quad.distance = glm::dot(quad.corners[0].place, quad.corners[0].place);
    _quads[size_t(layer)].push_back(quad);
  }
}

int Cards::Draw(Layer layer) {
  auto& quads = _quads[size_t(layer)];
  if (quads.empty()) return 0;
  if (layer == Layer::Covering)  // sorts far cards first; cards that only add light need no order
    std::sort(quads.begin(), quads.end(),
              [](const Quad& a, const Quad& b) { return a.distance > b.distance; });
  _corners.clear();
  for (const Quad& quad : quads)
    _corners.insert(_corners.end(), quad.corners.begin(), quad.corners.end());

  _array.Bind();
  _vertices.Upload(GL_ARRAY_BUFFER, _corners, GL_STREAM_DRAW);
  if (_indexedQuads < quads.size()) {
    _indexedQuads = std::max<size_t>(quads.size() * 2, 256);
    std::vector<uint32_t> indices;
    for (uint32_t i = 0; i < _indexedQuads * 4; i += 4)
      for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) indices.push_back(i + corner);
    _indices.Upload(GL_ELEMENT_ARRAY_BUFFER, indices);
  } else {
    _indices.Bind(GL_ELEMENT_ARRAY_BUFFER);
  }

  const bool isLight = layer == Layer::GroundLight || layer == Layer::Added;
  const bool liesOnGround = layer == Layer::GroundShade || layer == Layer::GroundLight;
  gl::Program& program = isLight ? _added : _covering;
  program.Use();
  program.Set("raised", liesOnGround ? 0.5f : 0);
  glEnable(GL_BLEND);
  glDepthMask(GL_FALSE);
  glDisable(GL_CULL_FACE);
  // The alpha channel stores how brightly a pixel shines. Light increases this value, and covering
  // cards reduce it.
  if (isLight)
    glBlendFuncSeparate(GL_ONE_MINUS_DST_COLOR, GL_ONE, GL_ONE, GL_ONE);
  else
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
  glDrawElements(GL_TRIANGLES, GLsizei(quads.size() * 6), GL_UNSIGNED_INT, nullptr);
  glDisable(GL_BLEND);
  glDepthMask(GL_TRUE);
  glEnable(GL_CULL_FACE);
  return int(quads.size() * 2);
}

}  // namespace engine
