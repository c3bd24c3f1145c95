// Pays gems for stars. The player gets a star for each completed mission. When all rewards in the
// list are paid, the last one repeats.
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
/// The contents of the asset "StaticData/Classic/StarRewards".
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
  /// Pays the next reward. Does nothing if the player has too few stars, for example after an
  /// accidental second tap.
  void GetReward();

 private:
  const MissionBigRewardsList* _rewards;
  Archive& _archive;
  PlayerStats& _stats;
};

}  // namespace classic
