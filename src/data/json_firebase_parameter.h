// Structured values of the older layer's parameter table: small records whose constructors fill in
// their defaults. Those that can write themselves derive from JsonFirebaseParameter.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace game::legacy {

class JsonFirebaseParameter {
 public:
  virtual ~JsonFirebaseParameter() = default;
  /// Pretty-printed.
  virtual std::string ToJson() const = 0;

 protected:
  JsonFirebaseParameter() = default;
  JsonFirebaseParameter(const JsonFirebaseParameter&) = default;
  JsonFirebaseParameter& operator=(const JsonFirebaseParameter&) = default;
};

/// Speed of the cars on either side of the road; 1 changes nothing.
struct LinesSpeedSettings {
  RECORD(LinesSpeedSettings);
  FIELD(float, Left) = 1;
  FIELD(float, Right) = 1;
};

/// One campaign level of the older modes.
struct LevelSettings {
  RECORD(LevelSettings);
  FIELD(int, _level) = 0;  // counted from 1
  FIELD(float, _length) = 0;
  FIELD(LinesSpeedSettings, _speedSettings);

  LevelSettings() = default;
  LevelSettings(int level, float left, float right, float length);

  int Id() const { return _level - 1; }
  float Left() const { return _speedSettings.Left; }
  float Right() const { return _speedSettings.Right; }
  float Length() const { return _length; }
  std::string ToString() const;
};

/// What the look-ups below need to know of a campaign level.
struct CampaignLevel {
  int id = 0;
  bool isBonus = false;
  float length = 0;
};

class LevelSettingsList : public JsonFirebaseParameter {
 public:
  static constexpr size_t Least = 50;

  RECORD(LevelSettingsList);
  FIELD(std::vector<LevelSettings>, _settings);

  LevelSettingsList() = default;
  /// One for each of them.
  explicit LevelSettingsList(const std::vector<float>& lengths);

  /// `hasOwnRules`: the older manager is in its cyber or race mode, which has no list.
  LevelSettings GetSettings(const CampaignLevel& level, const CampaignLevel& current,
                            bool hasOwnRules) const;
  static LevelSettings GetDefaultLevelSettings(const CampaignLevel& current);
  std::string ToJson() const override;
  std::string ToString() const;
};

struct BonusLevelSettings {
  RECORD(BonusLevelSettings);
  FIELD(int, _level) = 0;  // counted from 1
  FIELD(int, _reward) = 0;

  int Id() const { return _level; }
  int Reward() const { return _reward; }
  std::string ToString() const;
};

struct BonusLevelSettingsList {
  RECORD(BonusLevelSettingsList);
  FIELD(std::vector<BonusLevelSettings>, _settings);

  BonusLevelSettingsList() = default;
  explicit BonusLevelSettingsList(const std::vector<int>& rewards);

  BonusLevelSettings GetSettings(const CampaignLevel& level, const CampaignLevel& current) const;
  std::string ToString() const;
};

/// The very first level.
class ZeroLevelParameters : public JsonFirebaseParameter {
 public:
  RECORD(ZeroLevelParameters);
  FIELD(float, _length) = 2300;  // m, as long as `Classic/FirstRide` names no other
  // Read by nothing.
  FIELD(float, _leftSpeed) = 1;
  FIELD(float, _rightSpeed) = 1;
  FIELD(float, _leftDensity) = 0.6f;
  FIELD(float, _rightDensity) = 1.3f;

  float Length() const { return _length; }
  std::string ToJson() const override;
  std::string ToString() const;
};

struct FB_PoliceLevel {
  RECORD(FB_PoliceLevel);
  /// m that the player must be ahead before a police vehicle sets off; negative: behind it.
  FIELD(float, police_startup_dist_to_player) = -25;
  // Read by nothing.
  FIELD(float, police_spawn_distance_from_player) = 225;
  FIELD(float, police_chase_cam_offset_y_mul) = 1;
  FIELD(float, police_chase_cam_offset_z_mul) = 1;
  FIELD(float, police_chase_cam_close_up_mul) = 1;
};

/// Read by nothing.
struct FB_Police_AI {
  RECORD(FB_Police_AI);
  FIELD(int, ai_difficulty) = 1;
  FIELD(float, police_mass_coeff) = 875;
  FIELD(float, police_power_coeff) = 0.28f;
  FIELD(float, police_damage_impulse_max) = 10;
};

struct FB_Hints {
  RECORD(FB_Hints);
  FIELD(std::string, GameHint);
};

/// Shown one at a time on the older loading screens.
struct FB_Hints_list {
  RECORD(FB_Hints_list);
  FIELD(std::vector<FB_Hints>, Fb_Hints_list);
  FB_Hints_list();
};

enum class PoliceMode { Easy, Hard, Insane };

struct PoliceWave {
  RECORD(PoliceWave);
  FIELD(PoliceMode, mode) = PoliceMode::Easy;
  FIELD(int, carAmount) = 0;
  FIELD(int, lenght) = 0;    // m; spelt so in saved files
  FIELD(int, safeZone) = 0;  // m without police after it
};

class EndlessConfig : public JsonFirebaseParameter {
 public:
  RECORD(EndlessConfig);
  FIELD(bool, IsEnabled) = true;                      // its plate hangs in the menu
  FIELD(float, PoliceSpawnDistanceFromPlayer) = 500;  // m
  FIELD(int, FavoritesCount) = 10;
  FIELD(std::vector<PoliceWave>, EndlessPoliceWaves);
  // Read by nothing.
  FIELD(bool, IsComplexPolice) = true;
  FIELD(float, IncreaseDensityPerSpawn) = 0.001f;

  EndlessConfig();
  std::string ToJson() const override;
};

struct TierTimes {
  RECORD(TierTimes);
  FIELD(std::vector<float>, Times);  // s, one a level
};

class CyberLevelTimes : public JsonFirebaseParameter {
 public:
  RECORD(CyberLevelTimes);
  FIELD(std::vector<TierTimes>, Tier);
  CyberLevelTimes();
  std::string ToJson() const override;
};

/// The level that stands at `RawIndex` of the campaign's file changes places with the one at
/// `Order`.
struct LevelOrderPair {
  RECORD(LevelOrderPair);
  FIELD(int, RawIndex) = 0;
  FIELD(int, Order) = 0;
};

/// In which order the older campaign is ridden. Its places are gone through from the first to the
/// last, so an exchange is named once: with 0 -> 2 and 2 -> 0 everything stands where it stood.
class LevelOrders : public JsonFirebaseParameter {
 public:
  static constexpr const char* Key = "level_orders";  // of the remote value

  RECORD(LevelOrders);
  FIELD(std::vector<LevelOrderPair>, _levelOrderPairs);
  LevelOrders();  // as in the file
  int ForIndex(int index) const;
  std::string ToJson() const override;
};

}  // namespace game::legacy
