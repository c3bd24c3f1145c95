// One level: where it starts on which road, how long it is, what drives there and what it pays.
#pragma once
#include <string>
#include <vector>

#include "data/balance_static_data.h"
#include "data/legacy/traffic_settings.h"
#include "data/traffic_settings.h"
#include "data/type_ids.h"
#include "engine/content/record.h"

namespace game {

/// The older kinds of levels and places.
NAMED_ENUM(LevelType, Regular, Bonus, Highway, Opposite, Time);
NAMED_ENUM(Map, MonumentValley, MeridianAvenue, City2077, Endless);

struct LevelActivity {
  RECORD(LevelActivity);
  FIELD(LevelActivityTypeId, Type) = LevelActivityTypeId::Unknown;
  FIELD(engine::Vector3, Position) = {0, 0, 0};
  FIELD(int, ActivationDistance) = 200;  // m
};

/// The part of a level's data that remote values can replace. The misspelt keys are the format.
struct LevelData {
  RECORD(LevelData);
  FIELD(int, Id) = 0;
  FIELD(TrafficType, TrafficType) = TrafficType::Forward;
  FIELD(LevelTypeId, LevelTypeId) = LevelTypeId::Unknown;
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
  FIELD(int, ID) = 0;  // the player's level, counted from 0
  FIELD(std::string, Name);
  FIELD(LevelTypeId, LevelTypeId) = LevelTypeId::Unknown;
  FIELD(std::string, SceneName) = "Level 1";
  FIELD(int, StartDistance) = 0;  // m along the road
  FIELD(float, LevelLength) = 0;  // m from the start to the gate
  FIELD(float, FinishLift) = 0;   // m by which the gate stands higher
  FIELD(bool, HasLight) = false;  // bikes ride with lights on
  FIELD(bool, HasRedWall) = true;

  // Rivals. The three values are their bike's points.
  FIELD(int, OpponentCount) = 1;
  FIELD(int, RivalSpeed) = 0;
  FIELD(int, RivalHandling) = 0;
  FIELD(int, RivalNitro) = 0;
  FIELD(bool, TeachesBlow) = false;  // whoever rides beside a rival is told how to hit him

  // Pay.
  FIELD(int, CoinsAddCount) = 1;       // money for a coin
  FIELD(int, CoinsGroupAddCount) = 5;  // prestige for a heap of coins

  // Traffic.
  FIELD(TrafficType, TrafficType) = TrafficType::Forward;
  FIELD(LineCount, LineCount) = LineCount::Two;
  FIELD(float, ReactionDistanceCoefficient) = 1;
  FIELD(float, LeftLineSpeed) = 25;   // m/s
  FIELD(float, RightLineSpeed) = 25;  // m/s
  FIELD(std::string,
        SpecialTraffic);  // which catalogue of cars: a file of "StaticData/TrafficAssets"
  FIELD(TrafficSettings, NewTrafficSettings);  // the pattern: which cars come, how far apart

  // Extras along the road.
  FIELD(bool, HasNitroRamps) = false;  // while nitro burns, one rides up over cars on the left
  FIELD(std::string, Decor);           // none: what the scene has is enough
  FIELD(std::vector<LevelActivity>, LevelActivities);
  FIELD(engine::Vector2, RangeElevatedSection) = {0, 0};  // m, from and to

  // Of the older layer.
  FIELD(LevelType, Type) = LevelType::Regular;
  FIELD(Map, Map) = Map::MonumentValley;
  FIELD(legacy::TrafficSettings, DefaultTrafficSettings) = {.probability = {-1, 1}};  // elsewhere
  FIELD(std::vector<legacy::TrafficSettings>, TrafficSettings);  // stretches that change it
  FIELD(int, TimeOnStart) = 0;                                   // s
  FIELD(bool, UseTrailer) = false;
  FIELD(float, GateTimeBonus) = 20;  // s
  FIELD(int, GatesCount) = 0;
  FIELD(int, PoliceCount) = 3;
  FIELD(int, OvertakeReward) = 5;
  FIELD(int, PerfectPassedReward) = 1000;

  // Without effect in a level's file. What a classic level pays stands in that game's own lists,
  // and who drives on the left says so in his settings.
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
  /// A record of another level is logged and changes nothing.
  void ImportData(const LevelData& levelData);
};

}  // namespace game
