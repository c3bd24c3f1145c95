// Missions, the packs of rewards for passing them, and paths that riders have recorded.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace game {

/// What a mission counts: started races, or seconds ridden.
NAMED_ENUM(MissionKind, GameStartMission, TimedMission);

struct MissionStaticData {
  RECORD(MissionStaticData);
  FIELD(int, ID) = 0;
  FIELD(MissionKind, Kind) = MissionKind::GameStartMission;
  FIELD(std::string, Name);
  FIELD(std::string, Description);  // with its target in place of {0}
  FIELD(int, Target) = 1;
  FIELD(int, Reward) = 20;  // % of what a win pays on the player's level
};

// Tickets pay nothing.
NAMED_ENUM(RewardKind, CoinReward, TicketReward, StarReward);

struct CountedReward {
  RECORD(CountedReward);
  FIELD(int, ID) = 0;  // remembered when it is collected; unique over all packs
  FIELD(RewardKind, Reward) = RewardKind::CoinReward;
  FIELD(int, Count) = 0;
};
struct RewardSlot {
  RECORD(RewardSlot);
  FIELD(int, Level) = 0;  // missions passed until it can be collected
  FIELD(CountedReward, CountedReward);
};
struct MissionCollectionRewardPack {
  RECORD(MissionCollectionRewardPack);
  FIELD(RewardSlot, RewardSlot1);
  FIELD(RewardSlot, RewardSlot2);
  FIELD(RewardSlot, RewardSlot3);
  std::string Name;  // of its file; how a save refers to it
};

/// A place on a recorded ride.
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
