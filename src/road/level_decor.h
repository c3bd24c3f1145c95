// What a level has along its road besides what the road itself has: assets/levels/decor. A level
// names it in its field Decor.
//
// Zones follow one another from the start of the race. In each, at equal steps, one group of items
// is drawn by its weight, and all of them are put there.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace game {

/// How a layer goes on behind its last zone: not at all, from the first zone again, or with the
/// last one.
NAMED_ENUM(ZoneTailType, NoFill, Cycle, Stretch);

/// How high an item stands: as high as the road, on the land, or on the land and leaning with it.
NAMED_ENUM(SnapMode, None, Snap, SnapAndNormalize);

struct DecorPosition {
  RECORD(DecorPosition);
  FIELD(float, PositionX) = 0;     // m, the lanes lie between -12 and 4
  FIELD(float, RandomFactor) = 0;  // m to either side
};

struct DecorItem {
  RECORD(DecorItem);
  FIELD(std::string, AssetReference);  // "Decor/palm_a": any model of assets/models/road
  FIELD(float, Turn) = 0;              // degrees
  FIELD(float, TurnSpread) = 0;        // degrees to either side, by chance
  FIELD(float, Size) = 1;
  FIELD(float, SizeSpread) = 0;
  FIELD(SnapMode, SnapMode) = SnapMode::Snap;
  FIELD(std::vector<DecorPosition>, Positions);  // one of them
};

struct DecorGroup {
  RECORD(DecorGroup);
  FIELD(std::vector<DecorItem>, Items);
  FIELD(float, Probability) = 0.5f;  // weight
};

struct DecorZone {
  RECORD(DecorZone);
  FIELD(float, Length) = 100;  // m
  FIELD(int, Count) = 5;       // steps; 0: a gap
  FIELD(std::vector<DecorGroup>, Groups);
};

struct ZoneLayer {
  RECORD(ZoneLayer);
  FIELD(std::vector<DecorZone>, Zones);
};

struct LevelDecor {
  RECORD(LevelDecor);
  FIELD(std::vector<std::string>, With);  // other decors that come along
  FIELD(ZoneTailType, TailType) = ZoneTailType::Cycle;
  FIELD(bool, AllowDecorationAfterFinish) = true;
  FIELD(std::vector<DecorItem>, Start);
  FIELD(std::vector<DecorItem>, Finish);
  FIELD(std::vector<ZoneLayer>, Layers);
};

struct DecorPlace {
  std::string reference;
  float x, z, turn, size;
  SnapMode snapMode;
};
/// For a race from `start` on. Throws for a zone without length, or with steps but no groups.
std::vector<DecorPlace> LayOut(const LevelDecor& decor, float start, float length);

}  // namespace game
