// The data of one level: its road, start, length, traffic, rivals and rewards.
#pragma once
#include <string>
#include <vector>

#include "data/balance_static_data.h"
#include "data/legacy/traffic_settings.h"
#include "data/traffic_settings.h"
#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// Kinds of levels and places in the classic game.
NAMED_ENUM(LevelType, Regular, Bonus, Highway, Opposite, Time);
NAMED_ENUM(Map, MonumentValley, MeridianAvenue, City2077, Endless);

struct LevelActivity {
  RECORD(LevelActivity);
  FIELD(LevelActivityTypeId, Type) = LevelActivityTypeId::Unknown;
  FIELD(engine::Vector3, Position) = {0, 0, 0};
  FIELD(int, ActivationDistance) = 200;  // the activity starts when the player is this close, m
};

/// The part of a level's data that remote values can replace. Misspelt keys must stay, because
/// remote values and files use them.
struct LevelData {
  RECORD(LevelData);
  FIELD(int, Id) = 0;
  FIELD(game::TrafficType, TrafficType) = TrafficType::Forward;
  FIELD(game::LevelTypeId, LevelTypeId) = LevelTypeId::Unknown;
  FIELD(int, StartDistance) = 0;
  FIELD_AS(float, LevelLength, "LevelLenght") = 0;
  FIELD(int, CoinsAddCount) = 0;
  FIELD(int, CoinsGroupAddCount) = 0;
  FIELD_AS(float, ReactionDistanceCoefficient, "ReactionDistanceCoeffitient") = 0;
  FIELD(int, Reward) = 0;
  FIELD(std::vector<Price>, WinRewards);
  FIELD(std::vector<Price>, LoseRewards);
  FIELD(TrafficSettings, Traffic);
  FIELD(std::string, SceneName);
  FIELD(bool, HasLight) = false;
  FIELD_AS(int, OpponentCount, "OpponetsCount") = 1;
  FIELD(bool, HasRedWall) = true;
};
struct LevelConfigs {
  RECORD(LevelConfigs);
  FIELD(std::vector<LevelData>, Levels);
};

struct ScriptableAccident {
  RECORD(ScriptableAccident);
  FIELD(int, ID) = 0;  // number of the level, counted from 0
  FIELD(std::string, Name);
  FIELD(game::LevelTypeId, LevelTypeId) = LevelTypeId::Unknown;
  FIELD(std::string, SceneName) = "Level 1";
  FIELD(int, StartDistance) = 0;  // m from the beginning of the road to the start line
  FIELD(float, LevelLength) = 0;  // m from the start to the finish
  FIELD(float, FinishLift) = 0;   // height of the finish gate above the road, m
  FIELD(bool, HasLight) = false;  // if true, bikes ride with their lights on
  FIELD(bool, HasRedWall) = true;

  // Rivals. The three fields that begin with "Rival" say how good their bikes are, in points.
  FIELD(int, OpponentCount) = 1;
  FIELD(int, RivalSpeed) = 0;
  FIELD(int, RivalHandling) = 0;
  FIELD(int, RivalNitro) = 0;
  // If true, shows the player how to hit when a rival is beside the player.
  FIELD(bool, TeachesBlow) = false;

  // Rewards on the road.
  FIELD(int, CoinsAddCount) = 1;       // money for each coin
  FIELD(int, CoinsGroupAddCount) = 5;  // stars, not money, for each heap of coins

  // Traffic.
  FIELD(game::TrafficType, TrafficType) = TrafficType::Forward;
  FIELD(game::LineCount, LineCount) = LineCount::Two;
  FIELD(float, ReactionDistanceCoefficient) = 1;
  FIELD(float, LeftLineSpeed) = 25;   // speed of cars on the left side, m/s
  FIELD(float, RightLineSpeed) = 25;  // speed of cars on the right side, m/s
  // Name of a file in "StaticData/TrafficAssets" that lists the kinds of cars in this level.
  FIELD(std::string, SpecialTraffic);
  // The traffic pattern: which cars come, and how far apart.
  FIELD(game::TrafficSettings, NewTrafficSettings);

  // Extras on the road.

  // If true, cars on the left become ramps while the player uses nitro.
  FIELD(bool, HasNitroRamps) = false;
  // Name of extra decoration; if empty, only the scene's own decoration is used.
  FIELD(std::string, Decor);
  FIELD(std::vector<LevelActivity>, LevelActivities);
  // Where an elevated part of the road begins and ends, m along the road.
  FIELD(engine::Vector2, RangeElevatedSection) = {0, 0};

  // Values for the classic game.
  FIELD(LevelType, Type) = LevelType::Regular;
  FIELD(game::Map, Map) = Map::MonumentValley;
  // Traffic on all parts of the road that are not in the list `TrafficSettings`.
  FIELD(legacy::TrafficSettings, DefaultTrafficSettings) = {.probability = {-1, 1}};
  FIELD(std::vector<legacy::TrafficSettings>, TrafficSettings);  // stretches with their own traffic
  FIELD(int, TimeOnStart) = 0;  // time left at the start of a level with a time limit, s
  FIELD(bool, UseTrailer) = false;
  FIELD(float, GateTimeBonus) = 20;  // time that the player gains at each gate, s
  FIELD(int, GatesCount) = 0;
  FIELD(int, PoliceCount) = 3;
  FIELD(int, OvertakeReward) = 5;
  FIELD(int, PerfectPassedReward) = 1000;

  // The fields below have no effect in a level's file. The classic game has its own lists of
  // rewards, and the player's settings decide on which side cars drive.
  FIELD(bool, IsMirrored) = false;
  FIELD(int, Reward) = 0;
  FIELD(int, CoinReward) = 10;
  FIELD(std::vector<Price>, WinRewards);
  FIELD(std::vector<Price>, LoseRewards);
  FIELD(bool, IsCustomizedOpponent) = false;
  FIELD(MotoTypeId, RivalMotoTypeId) = MotoTypeId::SportMoto;
  FIELD(engine::Color, RivalColorRed) = {0, 0, 1, 1};
  FIELD(engine::Color, RivalColorBlue) = {0, 0, 1, 1};
  FIELD(engine::Color, RivalColorGreen) = {0, 0, 1, 1};
  FIELD(float, StartPositionX) = 4.25f;  // m
  FIELD(int, NeedPacientCount) = 1;

  float FinishDistance() const { return static_cast<float>(StartDistance) + LevelLength; }
  int SceneIndex() const { return static_cast<int>(Map) + 2; }

  LevelData ExportData() const;
  /// Replaces the data of this level. If `levelData` belongs to another level, only logs an error.
  void ImportData(const LevelData& levelData);
};

}  // namespace game
