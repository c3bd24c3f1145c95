#include "hud/covers_names.h"

#include <algorithm>

#include "engine/ui/interface.h"
#include "engine/ui/text.h"
#include "road/rhd_flipper.h"
#include "road/road_scenery.h"

namespace game {

using engine::Box, engine::Vector2, engine::Vector3;

const Box& CoversNames::Area() {
  constexpr double UpdateInterval = 0.1;  // s
  if (engine::Time::RealNow() >= _placeValidUntil) {
    _placeValidUntil = engine::Time::RealNow() + UpdateInterval;
    _place = sign->IsSeen() ? AreaOf(*sign) : Box{};
  }
  return _place;
}

Box CoversNames::AreaOf(const engine::Rectangle& sign) {
  Box local = sign.LocalBox();
  if (const auto text = sign.Get<engine::Text>()) {
    const float written = text->WrittenSize().x, room = local.width - written;
    if (text->letters.align == engine::Align::Center) local.x += room / 2;
    if (text->letters.align == engine::Align::Right) local.x += room;
    local.width = written;
  }
  const Vector2 low = sign.ToScreen(local.Low()), high = sign.ToScreen(local.High());
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool CoversNames::LieOver(const Box& seen, const engine::Camera& eye, const RHDFlipper& mirror) {
  const auto signs = eye.world.FindAll<CoversNames>();
  if (signs.empty()) return false;
  const Vector2 screen = eye.world.System<engine::Interface>().ScreenSize();
  const float units =
      // Number of screen units that an object covers if it is 1 m long and 1 m away.
      screen.y / 2 / std::tan(eye.fieldOfView / 2 * engine::DegreesToRadians);
  const float left = mirror.Hand() > 0 ? seen.x : -seen.x - seen.width;
  const Box own{screen.x / 2 + left * units, screen.y / 2 + seen.y * units, seen.width * units,
                seen.height * units};
  return std::ranges::any_of(signs, [&](const auto& sign) { return own.Touches(sign->Area()); });
}

void RoadWords::OnLateUpdate() {
  constexpr float OverheadDistance = 18;  // a sign closer than this is above the player, m
  constexpr float ReadableDistance = 90;  // the text of a sign farther away cannot be read, m
  constexpr float CoveredShare = 0.25f;   // opacity of a text that the interface covers
  constexpr float FadeRate = 8;           // how fast the text fades in and out, 1/s
  const auto eye = world.Find<engine::Camera>();
  if (!eye) return;
  _areReadable = false;
  for (const auto& piece : world.FindAll<RoadPiece>())
    for (const size_t word : piece->words) {
      engine::DrawnMesh& words = piece->things[word];
      const engine::Bounds place = words.mesh->GetBounds().Moved(words.pose);
      const Vector3 low = eye->transform.PointToLocal(place.min);
      const Vector3 high = eye->transform.PointToLocal(place.max);
      const float step = FadeRate * engine::Time::Delta();
      // On a sign right above the player, shows the whole text again.
      if (low.z < OverheadDistance) words.share = engine::MoveTowards(words.share, 1.f, step);
      if (low.z < OverheadDistance || low.z > ReadableDistance) continue;
      _areReadable = true;
      const Box seen{low.x / low.z, low.y / low.z, (high.x - low.x) / low.z,
                     (high.y - low.y) / low.z};
      // Dims the text if the interface covers it. Without any text, the board would look empty. The
      // text stays dim until the player is below the sign. Otherwise it could light up for a moment
      // between two parts of the interface.
      if (words.share < 1 || CoversNames::LieOver(seen, *eye, *_mirror))
        words.share = engine::MoveTowards(words.share, CoveredShare, step);
    }
}

}  // namespace game
