// Counts collected missions on a track of fifteen dashes. The track has three rewards, and each
// reward is paid once. After the last reward a new track begins.
#pragma once
#include <array>
#include <string>

#include "engine/async/event.h"

namespace game {

class ISaveLoadService;
class MissionService;
class PersistenceProgressService;
class PriceService;
class StaticDataService;
class WalletService;
struct CountedReward;
struct MissionCollectionRewardPack;
struct MissionProgress;
struct RewardSlot;

class CollectedMissionService {
 public:
  CollectedMissionService(MissionService& missions, PersistenceProgressService& progress,
                          StaticDataService& staticData, const PriceService& prices,
                          WalletService& wallet, ISaveLoadService& saves);

  engine::Event<> CollectedMissionCountChanged;
  engine::Event<> RewardPackChanged;

  const MissionCollectionRewardPack& GetActiveRewardPack();
  std::array<const RewardSlot*, 3> Slots();
  /// Returns the number of missions collected since this reward track began.
  int Count() const;

  /// Returns how much the reward pays now.
  int AmountOf(const CountedReward& reward) const;
  bool IsCollected(const CountedReward& reward) const;
  bool CanCollect(const RewardSlot& slot) const;
  /// Pays the reward. Throws if it is not ready or already paid.
  void CollectReward(const RewardSlot& slot);

 private:
  MissionProgress& Saved() const;
  void CountOne();
  void ResetRewardPack();
  std::string NextPack();

  PersistenceProgressService& _progress;
  StaticDataService& _staticData;
  const PriceService& _prices;
  WalletService& _wallet;
  ISaveLoadService& _saves;
};

}  // namespace game
