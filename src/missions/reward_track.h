// Whoever passes missions fills a track of fifteen dashes. Three rewards stand on it, each to be
// taken once; with the last one a new track begins.
#pragma once
#include <array>
#include <string>

#include "engine/async/event.h"

namespace game {

class ISaveLoadService;
class MissionService;
class PersistenceProgressService;
class StaticDataService;
class WalletService;
struct CountedReward;
struct MissionCollectionRewardPack;
struct MissionProgress;
struct RewardSlot;

class CollectedMissionService {
 public:
  CollectedMissionService(MissionService& missions, PersistenceProgressService& progress,
                          StaticDataService& staticData, WalletService& wallet,
                          ISaveLoadService& saves);

  engine::Event<> CollectedMissionCountChanged;
  engine::Event<> RewardPackChanged;

  const MissionCollectionRewardPack& GetActiveRewardPack();
  std::array<const RewardSlot*, 3> Slots();
  /// Missions passed on this track.
  int Count() const;

  bool IsCollected(const CountedReward& reward) const;
  bool CanCollect(const RewardSlot& slot) const;
  /// Pays once. An error if there is nothing to take.
  void CollectReward(const RewardSlot& slot);

 private:
  MissionProgress& Saved() const;
  void CountOne();
  void ResetRewardPack();
  std::string NextPack();

  PersistenceProgressService& _progress;
  StaticDataService& _staticData;
  WalletService& _wallet;
  ISaveLoadService& _saves;
};

}  // namespace game
