// Reads the levels of a mode from its file in assets/StaticData/Classic/. Each row names a level of
// the main game, from which it takes road, start, traffic and lanes. The other fields of the row
// replace the values of that level.
#pragma once
#include <string_view>
#include <vector>

#include "classic/levels/accident.h"

namespace game {
class StaticDataService;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game
namespace engine {
class Resources;
}

namespace classic {

struct LevelRow {
  RECORD(LevelRow);
  // If this is 0, the level's index in the list becomes its ID. Old lists have negative IDs for
  // bonus levels.
  FIELD(int, ID) = 0;
  FIELD(LevelType, Type) = LevelType::Regular;
  FIELD(int, Like) = 0;              // number of the main game's level to copy
  FIELD(float, Density) = 1;         // factor of the number of cars that the copied level has
  FIELD(float, LevelLength) = 0;     // length of the level, m
  FIELD(int, TimeOnStart) = 0;       // time limit in s, or 0 for no clock
  FIELD(int, GatesCount) = 0;        // number of gates, without the finish
  FIELD(float, GateTimeBonus) = 20;  // time that each gate adds, s
  FIELD(int, PoliceCount) = 0;
  FIELD(bool, HasBoss) = false;
  FIELD(int, Gems) = 0;  // number of gems on a bonus level
  FIELD(int, Reward) = 0;
  FIELD(std::vector<WinReward>, WinRewards);

  /// Sets the type of a level with a negative ID to bonus level, and makes the ID positive. Old
  /// lists use negative IDs.
  void Convert();
};
/// A zone of the campaign and the number of its levels.
struct ZoneRow {
  RECORD(ZoneRow);
  FIELD(std::string, Name);
  FIELD(int, Levels) = 0;
};
struct LevelRows {
  static constexpr int MostZones = 4;  // the map has room for four zones
  RECORD(LevelRows);
  FIELD(std::vector<ZoneRow>, Zones);
  FIELD(std::vector<LevelRow>, Levels);

  // --- only for tools/levels.cpp
  /// Numbers all levels of the list -1000, -1001 and so on.
  void SetPoliceLevelsID();
  void ConvertToExplicitType();
};

/// Adds missing lengths of the campaign's levels and missing rewards of its bonus levels. Throws if
/// a level still has no length.
void FillIn(std::vector<LevelRow>& levels, const std::vector<float>& lengths,
            const std::vector<int>& bonusRewards);

/// One heist: several levels in a row.
struct HeistRow {
  RECORD(HeistRow);
  FIELD(std::vector<LevelRow>, Stages);
};
struct HeistLevelChain {
  RECORD(HeistLevelChain);
  FIELD(game::MotoTypeId, Bike) = game::MotoTypeId::Cross;  // the bike that carries the safe
  FIELD(std::vector<HeistRow>, Heists);
};

class LevelBook {
 public:
  LevelBook(engine::Resources& resources, game::StaticDataService& staticData)
      : _resources(resources), _staticData(staticData) {}

  /// Reads the levels of a mode in the order of its file: "Campaign" reads
  /// assets/StaticData/Classic/Campaign.json.
  std::vector<Accident> Read(std::string_view mode) const;
  /// Makes levels from the rows of a file. `place` names the file in error messages.
  std::vector<Accident> Make(const std::vector<LevelRow>& rows, std::string_view place = {}) const;
  /// Makes one level. The main game must have a level with the number `row.Like`.
  Accident Make(LevelRow row) const;
  std::vector<Accident> ReadCampaign(const game::legacy::FirebaseParameters& parameters) const;
  /// Reads the stages of each heist.
  std::vector<std::vector<Accident>> ReadHeists() const;
  const std::vector<ZoneRow>& Zones() const { return Load("Campaign").Zones; }

 private:
  const LevelRows& Load(std::string_view mode) const;

  engine::Resources& _resources;
  game::StaticDataService& _staticData;
};

}  // namespace classic
