/*
 * Chooses the size of the zones by level, places them at random and tells in which one the needle
 * is. Initialize() must run first, because the excellent zone is measured and placed from the good
 * one.
 */
#include "duel/tachometer_zones.h"

namespace game {
namespace {

// Width of a cell on the dial. A little more than 1/12, so that there is no gap between
// neighbouring zones.
constexpr float CellWidth = 0.08333335f;

// Rounds a share to whole cells: 0.45 of the dial is 5.4 cells and becomes 5/12.
float InCells(float share) {
  return static_cast<float>(engine::RoundToInt(share * TachometerZones::Cells)) /
         TachometerZones::Cells;
}
float OnGrid(float position) {
  return static_cast<float>(engine::RoundToInt(position / CellWidth)) * CellWidth;
}

}  // namespace

// The first match wins, so the list must rise by level. With the default list, level 4 takes the
// entry for 9.
const TachometerZoneByLevel& TachometerZoneSettings::ForLevel(int level) const {
  for (const TachometerZoneByLevel& zone : zones)
    if (level <= zone.ForLevel) return zone;
  return otherwise;
}

void TachometerZones::Initialize(int level) {
  const TachometerZoneByLevel& sizes = settings.ForLevel(level);
  const float good = std::max(InCells(sizes.GoodZone), 2 * CellWidth);
  const float place = engine::Clamp(engine::random::Value(), good * 0.5f + 0.1f, 1 - good);
  // Rounding to the grid must not push the end past full revs. A good zone of 7 cells always
  // starts at cell 5 and so ends at 1.
  const float goodStart = engine::Clamp(OnGrid(place), CellWidth, 1 - good);
  GoodZone = {goodStart, goodStart + good};

  const float wanted = sizes.ExcellentZone * good;
  const float excellent = std::max(settings.hasWholeCells ? InCells(wanted) : wanted, CellWidth);
  const float placed = goodStart + engine::random::Value() * (good - excellent);
  const float start = settings.hasWholeCells ? OnGrid(placed) : placed;
  ExcellentZone = {start, start + excellent};
}

// The excellent zone lies inside the good one, so it is tested first.
ZoneType TachometerZones::CheckCurrentZone(float rpm) const {
  if (ExcellentZone.InRange(rpm)) return ZoneType::ExcellentZone;
  return GoodZone.InRange(rpm) ? ZoneType::GoodZone : ZoneType::Empty;
}

}  // namespace game
