// The zones on the dial of the duel at the start: a good zone, and an excellent zone inside it.
// Each duel places them elsewhere, on a grid of twelve cells. Positions are from 0 (idle) to 1
// (full revs).
#pragma once
#include <vector>

#include "engine/content/record.h"
#include "engine/math.h"
#include "race/race.h"

namespace game {

struct TachometerZone {
  float StartPosition = 0, EndPosition = 0;

  float Range() const { return std::abs(StartPosition - EndPosition); }
  bool InRange(float position) const {
    return StartPosition <= position && position <= EndPosition;
  }
};

struct TachometerZoneByLevel {
  int ForLevel = 0;            // the sizes of the zones apply up to this level
  float ExcellentZone = 0.5f;  // size of the excellent zone, as a share of the good zone
  float GoodZone = 0.45f;      // size of the good zone, as a share of the dial
};

/// How large the zones are on each level. On the first levels, players can simply hold the throttle
/// for a good start. Later they must lift the finger in time.
struct TachometerZoneSettings {
  std::vector<TachometerZoneByLevel> zones = {{3, 0.5f, 0.58f}, {9, 0.5f, 0.5f}, {24, 0.5f, 0.42f}};
  TachometerZoneByLevel otherwise = {0, 0.5f, 0.34f};
  bool hasWholeCells = true;  // if false, the excellent zone can begin and end inside a cell

  const TachometerZoneByLevel& ForLevel(int level) const;
};

class TachometerZones {
 public:
  static constexpr int Cells = 12;

  TachometerZoneSettings settings;
  TachometerZone ExcellentZone, GoodZone;

  void Initialize(int level);
  ZoneType CheckCurrentZone(float rpm) const;
};

}  // namespace game
