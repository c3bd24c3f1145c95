/*
 * Turns the zones of a decor into a list of places beside the road. For each layer, LayOut walks
 * along the race zone by zone. At each step NextItem picks a group, and Put adds a place for each
 * item that has positions. All random choices come from decor_chance, so the number and order of
 * draws decide the result. LayOut does not follow the names in `With`; that is left to its caller.
 */
#include "road/level_decor.h"

#include <set>

#include "engine/content/content_error.h"
#include "engine/content/resources.h"
#include "engine/log.h"
#include "road/decor_chance.h"

namespace game {

namespace {

/// Picks a random group of items from a zone of decor. A group with a greater weight is picked more
/// often.
const std::vector<DecorItem>& NextItem(const DecorZone& zone) {
  // For example, weights 0.5 and 1.5 give a sum of 2. A draw of 1.2 leaves 0.7 after the first
  // group and -0.8 after the second, so the second is picked.
  float sum = 0;
  for (const DecorGroup& group : zone.Groups) sum += group.Probability;
  float draw = decor_chance::Range(0.f, sum);
  for (const DecorGroup& group : zone.Groups)
    if ((draw -= group.Probability) <= 0) return group.Items;
  // Reached only if rounding leaves a little of the draw over. The zone must have at least one
  // group, which LayOut checks beforehand.
  return zone.Groups.back().Items;
}

/// Adds a place for each item of decor to `places`. Skips items without a position and adds their
/// names to `placeless`.
void Put(const std::vector<DecorItem>& items, float z, std::vector<DecorPlace>& places,
         std::set<std::string>& placeless) {
  for (const DecorItem& item : items) {
    if (item.Positions.empty()) {
      placeless.insert(item.AssetReference);
      continue;
    }
    const auto& [x, random] = item.Positions[static_cast<size_t>(
        decor_chance::Range(0, static_cast<int>(item.Positions.size())))];
    const auto about = [](float value, float spread) {
      return value + decor_chance::Range(-spread, spread);
    };
    // Braces are evaluated from left to right, so the draws always come in the order x, turn,
    // size.
    places.push_back({item.AssetReference, about(x, random), z, about(item.Turn, item.TurnSpread),
                      about(item.Size, item.SizeSpread), item.SnapMode});
  }
}

}  // namespace

std::vector<DecorPlace> LayOut(const LevelDecor& decor, float start, float length, bool isAgain) {
  std::vector<DecorPlace> places;
  std::set<std::string> placeless;
  for (const ZoneLayer& layer : decor.Layers) {
    // Checks all zones of the layer before placing any. With a length of 0, the loop that repeats
    // zones would never end.
    for (const DecorZone& zone : layer.Zones)
      if (!(zone.Length > 0) || (zone.Count > 0 && zone.Groups.empty()))
        throw engine::ContentError("a zone of decor wants a length, and groups for its steps");
    float covered = 0;
    const auto fill = [&](const DecorZone& zone) {
      // A zone of 100 m with a Count of 5 has steps of 20 m, at 0, 20, 40, 60 and 80 m. The least
      // divisor of 1 avoids a division by zero in an empty zone.
      const float step = zone.Length / static_cast<float>(std::max(zone.Count, 1));
      for (int i = 0; i < zone.Count; ++i) {
        const float at = covered + step * static_cast<float>(i);
        if (!decor.AllowDecorationAfterFinish && at >= length) break;
        Put(NextItem(zone), start + at, places, placeless);
      }
      // Grows even if the steps were cut off at the finish, so the next zone begins in its right
      // place.
      covered += zone.Length;
    };
    for (const DecorZone& zone : layer.Zones) fill(zone);
    // Without zones there is nothing to repeat, and both the remainder and back() below need at
    // least one.
    if (decor.TailType == ZoneTailType::NoFill || layer.Zones.empty()) continue;
    // Repeats the zones of decor until they are long enough for the whole race.
    float tail = 0;
    for (size_t i = 0; tail < length; ++i) {
      const DecorZone& zone = decor.TailType == ZoneTailType::Cycle
                                  ? layer.Zones[i % layer.Zones.size()]
                                  : layer.Zones.back();
      fill(zone);
      tail += zone.Length;
    }
  }
  if (!isAgain) {
    Put(decor.Start, start, places, placeless);
    Put(decor.Finish, start + length, places, placeless);
  }
  for (const std::string& name : placeless)
    engine::log::Error("{} is never placed, because its decor has no Positions", name);
  return places;
}

const LevelDecor* FindDecor(const std::string& name, engine::Resources& resources) {
  return resources.Load<LevelDecor>("levels/decor/" + name);
}

}  // namespace game
