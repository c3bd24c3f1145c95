// Settings of the classic game that are more than a number, such as lists of levels. They are part
// of FirebaseParameters. Their constructors set the defaults.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"

namespace game::legacy {

class JsonFirebaseParameter {
 public:
  virtual ~JsonFirebaseParameter() = default;
  /// Returns the record as indented JSON.
  virtual std::string ToJson() const = 0;

 protected:
  JsonFirebaseParameter() = default;
  JsonFirebaseParameter(const JsonFirebaseParameter&) = default;
  JsonFirebaseParameter& operator=(const JsonFirebaseParameter&) = default;
};

/// The speed of cars on each side of the road is multiplied by these values.
struct LinesSpeedSettings {
  RECORD(LinesSpeedSettings);
  FIELD(float, Left) = 1;
  FIELD(float, Right) = 1;
};

/// Settings of one level of the classic game.
struct LevelSettings {
  RECORD(LevelSettings);
  FIELD(int, _level) = 0;  // number of the level, counted from 1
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

/// Facts about a level of the classic game that decide which settings it gets.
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
  /// Creates the settings of one level for each length in the list.
  explicit LevelSettingsList(const std::vector<float>& lengths);

  /// Returns the settings of `level`. For a bonus level, and for a mode with rules of its own,
  /// returns the default settings of `current`.
  LevelSettings GetSettings(const CampaignLevel& level, const CampaignLevel& current,
                            bool hasOwnRules) const;
  static LevelSettings GetDefaultLevelSettings(const CampaignLevel& current);
  std::string ToJson() const override;
  std::string ToString() const;
};

struct BonusLevelSettings {
  RECORD(BonusLevelSettings);
  FIELD(int, _level) = 0;  // number of the level, counted from 1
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

/// The first level of the classic game.
class ZeroLevelParameters : public JsonFirebaseParameter {
 public:
  RECORD(ZeroLevelParameters);
  FIELD(float, _length) = 2300;  // length of the first level, m; Classic/FirstRide can replace it
  // No code reads the fields below.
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
  /// A police rider starts when the player is this far ahead, m. A negative value means behind.
  FIELD(float, police_startup_dist_to_player) = -25;
  // No code reads the fields below.
  FIELD(float, police_spawn_distance_from_player) = 225;
  FIELD(float, police_chase_cam_offset_y_mul) = 1;
  FIELD(float, police_chase_cam_offset_z_mul) = 1;
  FIELD(float, police_chase_cam_close_up_mul) = 1;
};

/// No code reads the fields below.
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
  FIELD(bool, IsAboutBikes) = false;  // only for players who own or can afford another bike
  FIELD(bool, IsFirst) = false;       // the only hint on level 1
};

/// Hints for the classic game's loading screens, which show one hint at a time.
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
  FIELD(int, lenght) = 0;    // the police chase for this many metres; misspelt in files, too
  FIELD(int, safeZone) = 0;  // length of road without police after this wave, m
};

class EndlessConfig : public JsonFirebaseParameter {
 public:
  RECORD(EndlessConfig);
  FIELD(bool, IsEnabled) = true;                      // if true, the menu shows this mode
  FIELD(float, PoliceSpawnDistanceFromPlayer) = 500;  // police riders appear this far away, m
  FIELD(int, FavoritesCount) = 10;
  FIELD(std::vector<PoliceWave>, EndlessPoliceWaves);
  // No code reads the fields below.
  FIELD(bool, IsComplexPolice) = true;
  FIELD(float, IncreaseDensityPerSpawn) = 0.001f;

  EndlessConfig();
  std::string ToJson() const override;
};

struct TierTimes {
  RECORD(TierTimes);
  FIELD(std::vector<float>, Times);  // time for each level, s
};

class CyberLevelTimes : public JsonFirebaseParameter {
 public:
  RECORD(CyberLevelTimes);
  FIELD(std::vector<TierTimes>, Tier);
  CyberLevelTimes();
  std::string ToJson() const override;
};

/// Swaps two levels of the classic game. Both fields are positions in the list of levels, from 0.
struct LevelOrderPair {
  RECORD(LevelOrderPair);
  FIELD(int, RawIndex) = 0;
  FIELD(int, Order) = 0;
};

/// The order of the classic game's levels. Swaps are applied from first to last. List each swap
/// only once, because the swaps 0 -> 2 and 2 -> 0 together change nothing.
class LevelOrders : public JsonFirebaseParameter {
 public:
  // Name of the remote value that replaces this order.
  static constexpr const char* Key = "level_orders";

  RECORD(LevelOrders);
  FIELD(std::vector<LevelOrderPair>, _levelOrderPairs);
  LevelOrders();  // leaves all levels in their places
  int ForIndex(int index) const;
  std::string ToJson() const override;
};

}  // namespace game::legacy
