// Every closed mission brings a star, and enough stars bring gems. The last reward of the list
// comes again and again.
#pragma once
#include <vector>

#include "engine/content/record.h"

namespace engine {
class Resources;
}

namespace classic {

class Archive;
class PlayerStats;

struct MissionBigRewardInfo {
  RECORD(MissionBigRewardInfo);
  FIELD_AS(int, StarsToReward, "_starToRewrd") = 1;
  FIELD_AS(int, GemsReward, "_gemsReward") = 0;
};
/// The asset "StaticData/Classic/StarRewards".
struct MissionBigRewardsList {
  RECORD(MissionBigRewardsList);
  FIELD(std::vector<MissionBigRewardInfo>, _rewardInfo);
};

class MissionBigReward {
 public:
  MissionBigReward(engine::Resources& resources, Archive& archive, PlayerStats& stats);

  const MissionBigRewardInfo& GetCurrentLevel() const;
  int Stars() const;
  bool CanGetReward() const { return Stars() >= GetCurrentLevel().StarsToReward; }
  /// Does nothing without enough stars: a second tap comes easily.
  void GetReward();

 private:
  const MissionBigRewardsList* _rewards;
  Archive& _archive;
  PlayerStats& _stats;
};

}  // namespace classic
