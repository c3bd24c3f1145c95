// Makes the levels of a mode from its file in assets/StaticData/Classic/. Each row names the live
// level it is like (road, start, traffic, lanes) and then what differs.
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
  FIELD(int, ID) = 0;  // its own; 0: its place in the list. Below 0: a bonus level of an older list
  FIELD(LevelType, Type) = LevelType::Regular;
  FIELD(int, Like) = 0;              // a live level
  FIELD(float, LevelLength) = 0;     // m
  FIELD(int, TimeOnStart) = 0;       // s; 0: no clock
  FIELD(int, GatesCount) = 0;        // before the last one
  FIELD(float, GateTimeBonus) = 20;  // s that each adds
  FIELD(int, PoliceCount) = 0;
  FIELD(bool, HasBoss) = false;
  FIELD(int, Gems) = 0;  // of a bonus level
  FIELD(int, Reward) = 0;
  FIELD(std::vector<WinReward>, WinRewards);

  /// An id below 0 becomes one above it, and says its type.
  void Convert();
};
/// A stretch of the campaign with so many of its levels.
struct ZoneRow {
  RECORD(ZoneRow);
  FIELD(std::string, Name);
  FIELD(int, Levels) = 0;
};
struct LevelRows {
  static constexpr int MostZones = 4;  // the map has room for so many
  RECORD(LevelRows);
  FIELD(std::vector<ZoneRow>, Zones);
  FIELD(std::vector<LevelRow>, Levels);

  /// What a row leaves out: the length of each level, and the reward of each bonus level. Throws if
  /// a level has no length at all.
  void FillIn(const std::vector<float>& lengths, const std::vector<int>& bonusRewards);

  // --- for its author: tools/levels.cpp
  /// Tells levels against the police from all others: -1000, -1001 and so on.
  void SetPoliceLevelsID();
  void ConvertToExplicitType();
};

/// The list of a mode that rides several levels in a row.
struct HeistRow {
  RECORD(HeistRow);
  FIELD(std::vector<LevelRow>, Stages);
};
struct HeistLevelChain {
  RECORD(HeistLevelChain);
  FIELD(game::MotoTypeId, Bike) = game::MotoTypeId::Cross;  // that carries the safe
  FIELD(std::vector<HeistRow>, Heists);
};

class LevelBook {
 public:
  LevelBook(engine::Resources& resources, game::StaticDataService& staticData)
      : _resources(resources), _staticData(staticData) {}

  /// "Campaign" is assets/StaticData/Classic/Campaign.json. Numbered in its order.
  std::vector<Accident> Read(std::string_view mode) const;
  /// Errors say that the rows stand at `place`.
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
