// Reads the levels of a mode from its file in assets/StaticData/Classic/. Each row names a level of
// the main game to copy. It sets the road, the start, the traffic and the lanes. Other fields of
// the row replace its values.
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
  FIELD(int, ID) = 0;  // 0: index in the list; negative: bonus level of an old list
  FIELD(LevelType, Type) = LevelType::Regular;
  FIELD(int, Like) = 0;              // number of the main game's level to copy
  FIELD(float, LevelLength) = 0;     // length of the level, m
  FIELD(int, TimeOnStart) = 0;       // time limit, s; 0: no clock
  FIELD(int, GatesCount) = 0;        // number of gates, without the finish
  FIELD(float, GateTimeBonus) = 20;  // s that each gate adds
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

  /// Adds missing lengths of levels and missing rewards of bonus levels. Throws if a level still
  /// has no length.
  void FillIn(const std::vector<float>& lengths, const std::vector<int>& bonusRewards);

  // --- only for tools/levels.cpp
  // Numbers the police levels -1000, -1001 and so on, to tell them from all others.
  void SetPoliceLevelsID();
  void ConvertToExplicitType();
};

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
  /// Makes levels from rows. `place` names the source of the rows in error messages.
  std::vector<Accident> Make(const std::vector<LevelRow>& rows, std::string_view place = {}) const;
  std::vector<Accident> ReadCampaign(const game::legacy::FirebaseParameters& parameters) const;
  const std::vector<ZoneRow>& Zones() const { return Load("Campaign").Zones; }

 private:
  const LevelRows& Load(std::string_view mode) const;
  Accident Make(LevelRow row) const;

  engine::Resources& _resources;
  game::StaticDataService& _staticData;
};

}  // namespace classic
