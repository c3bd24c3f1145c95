// Decor that a level adds beside its road. It is read from assets/levels/decor. A level names its
// decor in the field Decor.
//
// Zones follow one another from the start of the race. Each zone is divided into parts of equal
// length. For each part, the game picks one group at random, by weight, and places all its items.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace engine {
class Resources;
}

namespace game {

/// The decor on the rest of the road after the last zone. NoFill: none. Cycle: all zones again.
/// Stretch: the last zone again.
NAMED_ENUM(ZoneTailType, NoFill, Cycle, Stretch);

/// How an item stands. None: at the height of the road. Snap: on the land. SnapAndNormalize: on the
/// land, tilted like the slope.
NAMED_ENUM(SnapMode, None, Snap, SnapAndNormalize);

struct DecorPosition {
  RECORD(DecorPosition);
  FIELD(float, PositionX) = 0;     // x of the item, m; the lanes lie between x -12 and 4
  FIELD(float, RandomFactor) = 0;  // largest random shift of the item to either side, m
};

struct DecorItem {
  RECORD(DecorItem);
  FIELD(std::string, AssetReference);  // any model of assets/models/road, such as "Decor/palm_a"
  FIELD(float, Turn) = 0;              // turn of the item about the vertical axis, degrees
  FIELD(float, TurnSpread) = 0;        // largest random turn of the item to either side, degrees
  FIELD(float, Size) = 1;
  FIELD(float, SizeSpread) = 0;
  FIELD(game::SnapMode, SnapMode) = SnapMode::Snap;
  FIELD(std::vector<DecorPosition>, Positions);  // possible positions; one is picked at random
};

struct DecorGroup {
  RECORD(DecorGroup);
  FIELD(std::vector<DecorItem>, Items);
  FIELD(float, Probability) = 0.5f;  // weight; groups with a greater weight are picked more often
};

struct DecorZone {
  RECORD(DecorZone);
  FIELD(float, Length) = 100;  // m
  // Number of parts into which the zone is divided. Each part gets one of the groups. With 0, the
  // zone stays empty.
  FIELD(int, Count) = 5;
  FIELD(std::vector<DecorGroup>, Groups);
};

struct ZoneLayer {
  RECORD(ZoneLayer);
  FIELD(std::vector<DecorZone>, Zones);
};

struct LevelDecor {
  RECORD(LevelDecor);
  FIELD(std::vector<std::string>, With);  // names of other decors that are added to this one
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
/// Returns the places of all items beside the road. The race begins at `start` and is `length`
/// metres long. Set `isAgain` on later laps, so that start and finish get no items. Throws if the
/// length of a zone is 0, or if a zone has parts but no groups to pick from.
std::vector<DecorPlace> LayOut(const LevelDecor& decor, float start, float length,
                               bool isAgain = false);

/// Returns a decor by its name, or null if there is no such file.
const LevelDecor* FindDecor(const std::string& name, engine::Resources& resources);

}  // namespace game
