// The missions, the reward packs for completed missions, and the recorded paths of riders.
#pragma once
#include <string>
#include <vector>

#include "engine/content/record.h"
#include "engine/enum_names.h"

namespace game {

/// What a mission counts: races that were started, or seconds of riding.
NAMED_ENUM(MissionKind, GameStartMission, TimedMission);

struct MissionStaticData {
  RECORD(MissionStaticData);
  FIELD(int, ID) = 0;
  FIELD(MissionKind, Kind) = MissionKind::GameStartMission;
  FIELD(std::string, Name);
  FIELD(std::string, Description);  // text of the mission; {0} is replaced by the target
  FIELD(int, Target) = 1;
  // Money for the mission, as a percentage of the money for winning the player's present level.
  FIELD(int, Reward) = 20;
};

// CoinReward gives coins, StarReward gives stars, TicketReward gives nothing.
NAMED_ENUM(RewardKind, CoinReward, TicketReward, StarReward);

struct CountedReward {
  RECORD(CountedReward);
  // Number of the reward. It must be unique, because the save remembers collected rewards by it.
  FIELD(int, ID) = 0;
  FIELD(RewardKind, Reward) = RewardKind::CoinReward;
  FIELD(int, Count) = 0;
  // Only for coins: a percentage of the money for winning the player's present level. The reward
  // pays this if it is more than `Count`.
  FIELD(int, Share) = 0;
};
struct RewardSlot {
  RECORD(RewardSlot);
  FIELD(int, Level) = 0;  // number of missions to collect for this reward
  FIELD(game::CountedReward, CountedReward);
};
struct MissionCollectionRewardPack {
  RECORD(MissionCollectionRewardPack);
  FIELD(RewardSlot, RewardSlot1);
  FIELD(RewardSlot, RewardSlot2);
  FIELD(RewardSlot, RewardSlot3);
  std::string Name;  // name of the pack's file; saved games use it
};

/// A point on a recorded path.
struct Point {
  RECORD(Point);
  FIELD_AS(engine::Vector3, Position, "position") = {0, 0, 0};
  FIELD_AS(bool, IsGrounded, "isGrounded") = false;
};
struct LevelPlayerPath {
  RECORD(LevelPlayerPath);
  FIELD(int, Id) = 0;  // number of the level
  FIELD(std::vector<Point>, Path);
};
struct LevelPlayerPathStaticData {
  RECORD(LevelPlayerPathStaticData);
  FIELD(std::vector<game::LevelPlayerPath>, LevelPlayerPath);
};

}  // namespace game
