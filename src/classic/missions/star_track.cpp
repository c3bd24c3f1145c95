/*
 * Pays gems for stars, using the level and star count kept in the player's stats. The level picks
 * the entry in the reward list, and each payment asks the stats to raise it.
 */
#include "classic/missions/star_track.h"

#include <algorithm>

#include "classic/purse/archive.h"
#include "classic/purse/player_stats.h"
#include "engine/content/resources.h"

namespace classic {

MissionBigReward::MissionBigReward(engine::Resources& resources, Archive& archive,
                                   PlayerStats& stats)
    : _rewards(resources.Load<MissionBigRewardsList>("StaticData/Classic/StarRewards")),
      _archive(archive),
      _stats(stats) {
  if (!_rewards || _rewards->_rewardInfo.empty())
    throw engine::ContentError("the rewards for stars are missing");
}

const MissionBigRewardInfo& MissionBigReward::GetCurrentLevel() const {
  // With 5 entries, level 7 still gets entry 4. The constructor refuses an empty list, so `last`
  // is never below 0.
  const int last = static_cast<int>(_rewards->_rewardInfo.size()) - 1;
  return _rewards->_rewardInfo[std::clamp(_stats.BigMission().BigMissionLevel, 0, last)];
}

int MissionBigReward::Stars() const {
  return _stats.BigMission().BigMissionProgress;
}

void MissionBigReward::GetReward() {
  if (!CanGetReward()) return;
  const MissionBigRewardInfo& reward = GetCurrentLevel();
  // Keeps the gems and the new level in one save, so that one is not stored without the other.
  const auto together = _archive.SaveTogether();
  _stats.AddCurrency(reward.GemsReward, Currency::Regular);
  _stats.BigMissionAddLevel(reward.StarsToReward);
}

}  // namespace classic
