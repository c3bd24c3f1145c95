// Manages the booster of a run. The player buys it before the start or finds it on the road. Knows
// which boosters are open and how often the player has used each.
//
//   if (boosters.BoosterIsActive(type)) boosters.SetBoosterToGame(type);
//
// Boosters open one by one during the campaign. The first use of each is free.
#pragma once
#include <vector>

#include "classic/boosters/booster_info.h"
#include "engine/async/event.h"

namespace engine {
class Resources;
}
namespace game {
class Race;
class VibrationService;
struct Boosts;
}  // namespace game

namespace classic {

class Archive;
class JobManager;
class PlayedLevel;

struct BoosterData {
  RECORD(BoosterData);
  FIELD(classic::BoosterType, BoosterType) = BoosterType::Nothing;
  FIELD(int, UsedTimes) = 0;
};
/// The saved data about boosters.
struct BoostersDataManager {
  RECORD(BoostersDataManager);
  FIELD(std::vector<BoosterData>, BoostersData);
};

/// Loads the list of all boosters.
const GameBoosters& LoadBoosters(engine::Resources& resources);

class BoosterManager {
 public:
  BoosterManager(engine::Resources& resources, Archive& archive, JobManager& jobs,
                 PlayedLevel& played, game::Race& race, game::VibrationService& vibration);

  // --- all boosters

  /// Returns all boosters, in the order in which they open.
  const std::vector<const BoosterInfo*>& AllBoosters() const { return _all; }
  /// True if the player has reached the level that opens this booster.
  bool BoosterIsActive(BoosterType type) const;
  /// Returns the level of the campaign that opens the booster, counted from 1.
  int BoosterActivateLevel(BoosterType type) const;
  /// True if the booster can help on the current level. Nothing helps on a level without cars.
  /// RiskTaker needs cars that the player can overtake. Repairs and Armored need an endless ride.
  /// On shorter ones the damage hardly matters, and the lost power costs more than the falls.
  bool CanHelp(BoosterType type) const;
  /// True if the next use of this booster is free: it is open and was never used.
  bool BoosterForFree(BoosterType type) const;

  // --- the booster of this run

  /// Gives the player a booster for this run and counts its use. Replaces the current booster.
  /// `Nothing` only removes it.
  void SetBoosterToGame(BoosterType type);
  /// Starts a booster found on the road. This does not count as a use, so the first one in the shop
  /// stays free.
  void Activate(BoosterType type);
  /// Gives the player the same booster again after a restart. In endless rides, only an unused
  /// booster comes back.
  void GiveBack();
  /// True while the booster that the player brought along can still help.
  bool HasOwn() const { return _isOwn && _active && !_isSpent; }
  /// Returns the active booster, or none.
  const BoosterInfo* ActiveBooster() const { return _active; }
  /// Returns the share of the booster that is left, from 1 to 0. Always 1 if it lasts for the whole
  /// run.
  float Left() const;
  /// Returns by how much the booster multiplies the reward for an overtake.
  float OvertakeBonus() const;

  engine::Event<> StartBooster;   // sent when a booster starts or is taken away
  engine::Event<> UseBooster;     // sent when the booster has an effect, such as a repair
  engine::Event<> BoosterUpdate;  // sent when the booster's time left may have changed

  /// Updates the booster. Called in every physics step while the player rides.
  void Work(float seconds);

 private:
  int IndexOf(BoosterType type) const;
  BoosterData& UsesOf(BoosterType type);
  void CountUse(BoosterType type);

  bool Is(BoosterType type) const { return _active && _active->BoosterType == type; }
  game::Boosts* PlayerBoosts() const;
  void Apply();
  bool Counts(float blow);
  void Repair(float seconds);
  void SaveFromTheWorst(float seconds, float blow = 0);

  Archive& _archive;
  JobManager& _jobs;
  PlayedLevel& _played;
  game::Race& _race;
  game::VibrationService& _vibration;
  const GameBoosters* _shipped;
  std::vector<const BoosterInfo*> _all;
  BoostersDataManager _used;

  BoosterType _own = BoosterType::Nothing;  // the booster that the player got for this run
  bool _hasWorked = false;                  // true if the player's own booster has already helped

  const BoosterInfo* _active = nullptr;
  bool _isOwn = false;
  float _duration = 0;     // duration of the booster in s, or 0 if it lasts for the whole run
  float _timeLeft = 0;     // time until the booster ends, s
  bool _isSpent = false;   // true if the booster is used up
  float _sinceRepair = 0;  // time since the last repair, s
  double _absorbed = -10;  // game time of the last absorbed hit
};

}  // namespace classic
