/*
 * Turns the degrees and screen colours of an Atmosphere into directions and linear light, and
 * mixes two atmospheres into one. The sky lookup converts colours first and interpolates them
 * afterwards, in linear light. Blend mixes the stored screen colours instead, so its result is an
 * ordinary Atmosphere that can go through the same lookup. Both need Sky sorted by rising Height.
 */
#include "engine/render/atmosphere.h"

#include <algorithm>
#include <vector>

namespace engine {

Vector3 ToLinear(Color color) {
  const auto convert = [](float c) {
    // This is the sRGB curve, with a straight piece near black. For example, 0.5 becomes about
    // 0.21. Alpha is dropped.
    return c <= 0.04045f ? c / 12.92f : std::pow((c + 0.055f) / 1.055f, 2.4f);
  };
  return {convert(color.r), convert(color.g), convert(color.b)};
}

namespace {

// The result has length 1. Height 0 and side 0 give +z, side 90 gives +x, and height 90 gives +y.
Vector3 Direction(float height, float side) {
  const float up = height * DegreesToRadians, right = side * DegreesToRadians;
  return {std::cos(up) * std::sin(right), std::sin(up), std::cos(up) * std::cos(right)};
}

Vector3 ClearSky(const std::vector<SkyStop>& stops, float degrees) {
  if (stops.empty()) return Zero;
  // Counts the stops at or below the angle. With stops at 0, 2 and 5, 3.5 degrees gives 2, so the
  // colour is halfway between the second and third stop.
  size_t above = 0;
  while (above < stops.size() && stops[above].Height <= degrees) ++above;
  if (above == 0) return ToLinear(stops.front().Tint);
  if (above == stops.size()) return ToLinear(stops.back().Tint);
  const SkyStop &low = stops[above - 1], &high = stops[above];
  const float t = InverseLerp(low.Height, high.Height, degrees);
  return Lerp(ToLinear(low.Tint), ToLinear(high.Tint), t);
}

}  // namespace

Vector3 Atmosphere::SunDirection() const {
  return Direction(SunHeight, SunSide);
}
Vector3 Atmosphere::LightDirection() const {
  return Direction(SunLightHeight, SunSide);
}

Vector3 Atmosphere::SkyAt(Vector3 direction) const {
  // Rounding can push y slightly past 1, and asin would then return NaN.
  const float height = std::asin(Clamp(direction.y, -1, 1)) * RadiansToDegrees;
  const Vector3 sun = SunDirection();
  const float flat = std::hypot(direction.x, direction.z) * std::hypot(sun.x, sun.z);
  // Cosine of the horizontal angle to the sun. Straight up or down has no such angle, so 0 is
  // used, which gives half of AwayShare.
  const float toward = flat > 1e-5f ? (direction.x * sun.x + direction.z * sun.z) / flat : 0;
  return Lerp(ClearSky(Sky, height), ToLinear(AwayFromSun),
              AwayShare * SmoothStep(0, 1, (1 - toward) / 2));
}

Atmosphere Atmosphere::Showroom() {
  // Fields that are not set below keep their defaults, including the sky.
  Atmosphere air;
  air.SunLightHeight = 38;
  air.SunLight = Color::Hex(0xFFC49A);
  air.SunStrength = 1.7f;
  air.SunSide = 70;
  air.AmbientUp = Color::Hex(0xA8B0E8);
  air.AmbientAhead = Color::Hex(0x8C86BC);
  air.AmbientSideways = Color::Hex(0x7E80B8);
  air.AmbientBack = Color::Hex(0x6E74B4);
  air.AmbientDown = Color::Hex(0x5A4A60);
  air.AmbientStrength = 1.8f;
  air.LampLight = 0;
  air.RiderLightStrength = 1.5f;
  air.FogMost = 0;
  return air;
}

namespace {

float Purity(Color c) {
  // The floor of 0.01 avoids a division by zero. Black therefore counts as fully saturated.
  const float most = std::max({c.r, c.g, c.b, 0.01f});
  return 1 - std::min({c.r, c.g, c.b}) / most;
}
/// Mixes two colours and keeps the result saturated. For example, gold and blue give pink and not
/// grey.
Color PureBlend(Color from, Color to, float t) {
  constexpr float MostPurityGain = 4;  // the saturation is raised at most this many times
  const Color mixed = Lerp(from, to, t);
  // Gold (1, 0.8, 0) and blue (0, 0, 1) mix to (0.5, 0.4, 0.5) at t = 0.5, with purity 0.2. The
  // wanted gain of 5 is cut to 4, which lowers green to 0.1.
  const float purityGain =
      Clamp(Lerp(Purity(from), Purity(to), t) / std::max(Purity(mixed), 0.01f), 1, MostPurityGain);
  const float most = std::max({mixed.r, mixed.g, mixed.b});
  const auto pure = [&](float part) { return std::max(most - (most - part) * purityGain, 0.f); };
  return {pure(mixed.r), pure(mixed.g), pure(mixed.b), mixed.a};
}

}  // namespace

Atmosphere Atmosphere::Blend(const Atmosphere& from, const Atmosphere& to, float t) {
  // Fields that the loop below does not mix, such as CloudsAt, switch over at the halfway point.
  Atmosphere result = t < 0.5f ? from : to;
  result.Sky.clear();
  Atmosphere a = from, b = to;
  ForEachField(result, [&](const std::string& path, FieldRef field) {
    const FieldRef start = FindField(a, path), end = FindField(b, path);
    const auto mix = [&]<class T>(T*) {
      *static_cast<T*>(field.place) =
          Lerp(*static_cast<T*>(start.place), *static_cast<T*>(end.place), t);
    };
    // The null pointer only tells the lambda its type T. It is not dereferenced.
    if (field.type->kind == FieldType::Kind::Float) mix(static_cast<float*>(nullptr));
    if (field.type->kind == FieldType::Kind::Color) mix(static_cast<Color*>(nullptr));
    if (field.type->kind == FieldType::Kind::Vector3) mix(static_cast<Vector3*>(nullptr));
  });
  // Replaces the plain mix that the loop has already written.
  result.SunLight = PureBlend(from.SunLight, to.SunLight, t);
  // The two skies may set their colours at different heights. The result has a colour at each of
  // these heights.
  const auto colorAt = [](const std::vector<SkyStop>& stops, float height) {
    for (size_t i = 0; i < stops.size(); ++i)
      if (stops[i].Height >= height)
        return i == 0 ? stops[0].Tint
                      : Lerp(stops[i - 1].Tint, stops[i].Tint,
                             InverseLerp(stops[i - 1].Height, stops[i].Height, height));
    return stops.empty() ? Color{0, 0, 0} : stops.back().Tint;
  };
  std::vector<float> heights;
  for (const auto* sky : {&from.Sky, &to.Sky})
    for (const SkyStop& stop : *sky) heights.push_back(stop.Height);
  // Sorting brings equal heights together, which unique needs, and gives the new sky the rising
  // order that ClearSky relies on.
  std::sort(heights.begin(), heights.end());
  heights.erase(std::unique(heights.begin(), heights.end()), heights.end());
  for (const float height : heights)
    result.Sky.push_back(
        {.Height = height, .Tint = Lerp(colorAt(from.Sky, height), colorAt(to.Sky, height), t)});
  return result;
}

}  // namespace engine
