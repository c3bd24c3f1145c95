/*
 * Turns passed missions into progress on a reward track and pays the track's three rewards.
 * Progress lives in the saved player data. A running total of missions only grows, and a second
 * number holds the part that earlier tracks used up. The active pack is looked up by its saved
 * name, so Slots and the collection code follow whatever pack the save names. Collecting the last
 * open reward of a pack moves the player to the next one before the progress is saved.
 */
#include "missions/reward_track.h"

#include <algorithm>
#include <stdexcept>

#include "data/mission_static_data.h"
#include "data/static_data_service.h"
#include "missions/mission_service.h"
#include "money/price_service.h"
#include "money/wallet_service.h"
#include "save/i_save_load_service.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"

namespace game {

CollectedMissionService::CollectedMissionService(MissionService& missions,
                                                 PersistenceProgressService& progress,
                                                 StaticDataService& staticData,
                                                 const PriceService& prices, WalletService& wallet,
                                                 ISaveLoadService& saves)
    : _progress(progress),
      _staticData(staticData),
      _prices(prices),
      _wallet(wallet),
      _saves(saves) {
  missions.MissionPassed.Add(this, &CollectedMissionService::CountOne);
}

MissionProgress& CollectedMissionService::Saved() const {
  return _progress.Player().Mission;
}

// Raises the total before the event, so listeners that call Count already see the new mission.
// Does not save.
void CollectedMissionService::CountOne() {
  ++Saved().CollectedMissionCount;
  CollectedMissionCountChanged();
}
int CollectedMissionService::Count() const {
  return Saved().CollectedMissionCount - Saved().CountBeforeRewardPack;
}

// Not const, because it may choose a pack and write its name to the player data.
const MissionCollectionRewardPack& CollectedMissionService::GetActiveRewardPack() {
  const auto& packs = _staticData.MissionPacks();
  const auto find = [&] {
    return std::ranges::find(packs, Saved().ActiveRewardPack, &MissionCollectionRewardPack::Name);
  };
  auto pack = find();
  if (pack == packs.end()) {  // no pack was chosen yet, or the pack no longer exists
    Saved().ActiveRewardPack = NextPack();
    pack = find();
  }
  return **pack;
}

std::array<const RewardSlot*, 3> CollectedMissionService::Slots() {
  const auto& pack = GetActiveRewardPack();
  return {&pack.RewardSlot1, &pack.RewardSlot2, &pack.RewardSlot3};
}

std::string CollectedMissionService::NextPack() {
  auto& passed = Saved().PassedRewardPacks;
  const auto& packs = _staticData.MissionPacks();
  for (const auto* pack : packs)
    if (std::ranges::find(passed, pack->Name) == passed.end()) return pack->Name;
  // Every pack has been passed, so the cycle starts again with the first one.
  passed.clear();
  return packs.at(0)->Name;
}

int CollectedMissionService::AmountOf(const CountedReward& reward) const {
  if (reward.Reward != RewardKind::CoinReward) return reward.Count;
  // PriceService counts levels from 1 and throws below that, hence the + 1. With level 0, a Count
  // of 10 and a Share of 50, the first win pays 40, half of it is 20, and the result is 20.
  const int level = _progress.Player().Progress.Level + 1;
  return std::max(reward.Count, _prices.ShareOfWin(reward.Share, level));
}

bool CollectedMissionService::IsCollected(const CountedReward& reward) const {
  const auto& collected = Saved().CollectedRewards;
  return std::ranges::find(collected, reward.ID) != collected.end();
}
bool CollectedMissionService::CanCollect(const RewardSlot& slot) const {
  return !IsCollected(slot.CountedReward) && Count() >= slot.Level;
}

void CollectedMissionService::CollectReward(const RewardSlot& slot) {
  if (!CanCollect(slot)) throw std::logic_error("this reward cannot be collected");
  const CountedReward& reward = slot.CountedReward;
  // The ID is stored first, because the check for a finished pack below must find this reward too.
  Saved().CollectedRewards.push_back(reward.ID);
  if (reward.Reward != RewardKind::TicketReward)
    _wallet.AddCoins(
        reward.Reward == RewardKind::StarReward ? CurrencyTypeId::Prestige : CurrencyTypeId::Money,
        AmountOf(reward), "collect_reward_service");
  if (std::ranges::all_of(Slots(), [&](auto* one) { return IsCollected(one->CountedReward); }))
    ResetRewardPack();
  _saves.SaveProgress();
}

/// Starts a new track. Missions that were collected after the old track's last reward already count
/// for the new track.
void CollectedMissionService::ResetRewardPack() {
  auto& saved = Saved();
  saved.PassedRewardPacks.push_back(saved.ActiveRewardPack);
  saved.CollectedRewards.clear();
  // Runs while the old pack is still active, since its last level is what gets used up. With 17
  // missions and a last level of 15, Count falls from 17 to 2.
  saved.CountBeforeRewardPack += GetActiveRewardPack().RewardSlot3.Level;
  saved.ActiveRewardPack = NextPack();
  RewardPackChanged();
}

}  // namespace game
