// One booster helps the player's bike in a run: bought before the start, or found on the road. This
// one knows which of them he may have, counts how often he has used each, and lets the active one
// work.
//
//   if (boosters.BoosterIsActive(type)) boosters.SetBoosterToGame(type);
//
// They open one after the other with the campaign; the first use of each is free.
#pragma once
#include <functional>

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
  FIELD(BoosterType, BoosterType) = BoosterType::Nothing;
  FIELD(int, UsedTimes) = 0;
};
/// What is saved.
struct BoostersDataManager {
  RECORD(BoostersDataManager);
  FIELD(std::vector<BoosterData>, BoostersData);
};

class BoosterManager {
 public:
  BoosterManager(engine::Resources& resources, Archive& archive, JobManager& jobs,
                 PlayedLevel& played, game::Race& race, game::VibrationService& vibration);

  // --- which there are

  /// As they open.
  const std::vector<const BoosterInfo*>& AllBoosters() const { return _all; }
  /// Whether the campaign has come far enough.
  bool BoosterIsActive(BoosterType type) const;
  /// The level, counted from 1, that has to be reached for it.
  int BoosterActivateLevel(BoosterType type) const;
  /// The player may have it and never had it.
  bool BoosterForFree(BoosterType type) const;

  // --- the one of this run

  /// The player has got it for this run, and it counts as used. It takes the place of the one
  /// before it; `Nothing` takes that away.
  void SetBoosterToGame(BoosterType type);
  /// For one that lay on the road: it is not counted, so the first one of the shop stays free.
  void Activate(BoosterType type);
  /// The same run begins anew: what he had got for it is whole again. On the endless road, where
  /// each try is paid, only if it has not worked yet.
  void GiveBack();
  /// None if there is none.
  const BoosterInfo* ActiveBooster() const { return _active; }
  /// How much of it is left, 1 to 0; 1 for one that lasts as long as the run.
  float Left() const;
  /// How many times as much an overtake pays.
  float OvertakeBonus() const;

  engine::Event<> StartBooster;   // there is another one, or none
  engine::Event<> UseBooster;     // it has just done something
  engine::Event<> BoosterUpdate;  // it may have less left

  /// The run's part calls it in each physics step while somebody rides.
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
  void SaveFromTheWorst(float seconds);

  Archive& _archive;
  JobManager& _jobs;
  PlayedLevel& _played;
  game::Race& _race;
  game::VibrationService& _vibration;
  const GameBoosters* _shipped;
  std::vector<const BoosterInfo*> _all;
  BoostersDataManager _used;

  BoosterType _own = BoosterType::Nothing;  // that he has got for this run
  bool _hasWorked = false;                  // that one

  const BoosterInfo* _active = nullptr;
  bool _isOwn = false;
  float _time = 0;         // s that it lasts; 0: as long as the run
  float _left = 0;         // s
  bool _isSpent = false;   // it has done what it could
  float _sinceRepair = 0;  // s
  double _absorbed = -10;  // game time of the last hit that was taken for him
};

}  // namespace classic
