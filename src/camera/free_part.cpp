#include "camera/free_part.h"

#include "engine/render/graphics.h"

namespace game {

namespace {
constexpr float ScreenWidth = 1440;  // width of every screen, in units of the interface
// All views are made for a screen of this shape: width divided by height.
constexpr float ComposedRatio = 9 / 16.f;

/// Returns the width of the screen, divided by its height.
float WidthToHeight(const engine::World& world) {
  engine::Container& services = *world.Services();
  if (!services.Has<engine::Graphics>()) return ComposedRatio;
  const engine::DrawTarget target = services.Get<engine::Graphics>().Target();
  if (target.width <= 0 || target.height <= 0) return ComposedRatio;
  return static_cast<float>(target.width) / static_cast<float>(target.height);
}
}  // namespace

FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView, float widthToHeight) {
  struct Part {
    // The part of the screen that the interface leaves free: its height and its middle, as shares
    // of the screen's height. `middle` is measured upward from the middle of the screen.
    float size, middle;
  };
  const auto freePart = [&](float ratio) {
    constexpr float LeastFreeShare = 0.1f;
    const float height = ScreenWidth / ratio;
    const float size = std::max(1 - (covered.above + covered.below) / height, LeastFreeShare);
    return Part{size, (covered.below - covered.above) / height / 2};
  };
  const Part composed = freePart(ComposedRatio), now = freePart(widthToHeight);
  constexpr float MostShrinking = 2.5f;  // everything is drawn at most this many times smaller
  // Draws everything smaller if the interface leaves less room than on a screen of 9:16. Does the
  // same on a taller screen, which would otherwise cut off the sides.
  const float smaller = engine::Clamp(
      std::max(composed.size / now.size, ComposedRatio / widthToHeight), 1, MostShrinking);
  const float opening = std::tan(fieldOfView / 2 * engine::DegreesToRadians);
  const float farther = std::sqrt(smaller), wider = opening * smaller / farther;
  const auto above = [](const Part& part, float tangent) {
    return std::atan(2 * part.middle * tangent) * engine::RadiansToDegrees;
  };
  return {.fieldOfView = 2 * std::atan(wider) * engine::RadiansToDegrees,
          .lifted = above(composed, opening) - above(now, wider),
          .farther = farther};
}

FittedView FitToFreePart(const CoveredParts& covered, float fieldOfView,
                         const engine::World& world) {
  return FitToFreePart(covered, fieldOfView, WidthToHeight(world));
}

float FitToWidth(float fieldOfView, const engine::World& world) {
  const float opening = std::tan(fieldOfView / 2 * engine::DegreesToRadians);
  const float taller = std::max(ComposedRatio / WidthToHeight(world), 1.f);
  return 2 * std::atan(opening * taller) * engine::RadiansToDegrees;
}

}  // namespace game
