// Missions, reward packs for completed missions, and recorded paths of riders.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace game {

/// What a mission counts: started races or seconds of riding.
NAMED_ENUM(MissionKind, GameStartMission, TimedMission);

struct MissionStaticData {
  RECORD(MissionStaticData);
  FIELD(int, ID) = 0;
  FIELD(MissionKind, Kind) = MissionKind::GameStartMission;
  FIELD(std::string, Name);
  FIELD(std::string, Description);  // with {0} for the target
  FIELD(int, Target) = 1;
  FIELD(int, Reward) = 20;  // percent of the reward for winning the player's level
};

// TicketReward gives nothing.
NAMED_ENUM(RewardKind, CoinReward, TicketReward, StarReward);

struct CountedReward {
  RECORD(CountedReward);
  FIELD(int, ID) = 0;  // saved when the player collects it; unique in all packs
  FIELD(RewardKind, Reward) = RewardKind::CoinReward;
  FIELD(int, Count) = 0;
};
struct RewardSlot {
  RECORD(RewardSlot);
  FIELD(int, Level) = 0;  // number of completed missions that unlocks it
  FIELD(CountedReward, CountedReward);
};
struct MissionCollectionRewardPack {
  RECORD(MissionCollectionRewardPack);
  FIELD(RewardSlot, RewardSlot1);
  FIELD(RewardSlot, RewardSlot2);
  FIELD(RewardSlot, RewardSlot3);
  std::string Name;  // its file's name, which saves refer to
};

/// A point on a recorded path.
struct Point {
  RECORD(Point);
  FIELD_AS(engine::Vector3, Position, "position") = {0, 0, 0};
  FIELD_AS(bool, IsGrounded, "isGrounded") = false;
};
struct LevelPlayerPath {
  RECORD(LevelPlayerPath);
  FIELD(int, Id) = 0;  // of the level
  FIELD(std::vector<Point>, Path);
};
struct LevelPlayerPathStaticData {
  RECORD(LevelPlayerPathStaticData);
  FIELD(std::vector<LevelPlayerPath>, LevelPlayerPath);
};

}  // namespace game
