// The dial of the start duel: a good zone and, inside it, an excellent one, placed by chance on a
// grid of twelve cells, so that every duel looks different. Where the needle stands at GO decides
// the start. 0 is idle, 1 full revs.
#pragma once
#include <vector>

#include "engine/content/record.h"
#include "engine/math.h"

namespace game {

enum class ZoneType { ExcellentZone, GoodZone, Empty };

struct TachometerZone {
  float StartPosition = 0, EndPosition = 0;

  float Range() const { return std::abs(StartPosition - EndPosition); }
  bool InRange(float position) const {
    return StartPosition <= position && position <= EndPosition;
  }
};

struct TachometerZoneByLevel {
  int ForLevel = 0;            // up to this one
  float ExcellentZone = 0.5f;  // share of the good zone
  float GoodZone = 0.45f;      // share of the dial
};

/// At first a held throttle is a good start; later it takes a finger for it.
struct TachometerZoneSettings {
  std::vector<TachometerZoneByLevel> zones = {{3, 0.5f, 0.58f}, {9, 0.5f, 0.5f}, {24, 0.5f, 0.42f}};
  TachometerZoneByLevel otherwise = {0, 0.5f, 0.34f};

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
