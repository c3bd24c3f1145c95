// Tests the missions that pay the player for riding. None may be counted or paid twice, and none
// may be lost.
#include <algorithm>
#include <set>

#include "data/mission_static_data.h"
#include "missions/mission_service.h"
#include "missions/reward_track.h"
#include "money/price_service.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "support/new_game.h"

namespace game {
namespace {

/// Replaces the shipped missions, so that a change of them breaks no test.
struct OwnMissions : test::NewGame {
  std::vector<MissionStaticData> list;

  OwnMissions() {
    constexpr int Races[]{2, 3, 4, 5, 2, 3, 6, 2}, Seconds[]{60, 120, 50, 60, 90, 150, 50, 200};
    for (int i = 0; i < 8; ++i) {
      using enum MissionKind;
      list.push_back({.ID = 2 * i + 1, .Kind = GameStartMission, .Target = Races[i]});
      list.push_back({.ID = 2 * i + 2, .Kind = TimedMission, .Target = Seconds[i]});
    }
    data.missions.clear();
    for (const MissionStaticData& mission : list) data.missions.push_back(&mission);
  }
};

struct Missions : OwnMissions {
  MissionService& missions = Get<MissionService>();
  CollectedMissionService& track = Get<CollectedMissionService>();
  MissionProgress& own = player.Mission;

  enum class Until { Gate, Lobby };
  void Ride(int seconds, Until until = Until::Gate) {
    auto& clock = Get<TimerService>();
    Get<Race>().Begin(0);
    clock.Play();
    while (clock.Value() < seconds) {
      game.world.Frame();
      clock.UpdateTime();
    }
    if (until == Until::Gate) Get<Race>().End(RaceResult::Lost, 2);
    Get<Race>().Clear();
  }
  Mission First(MissionKind kind) const {
    const auto active = missions.FillSlots();
    return *std::ranges::find(active, kind, [](auto& one) { return one.data->Kind; });
  }
  /// Collects the reward of the first completed mission.
  void PassOne() {
    for (const Mission& mission : missions.FillSlots())
      if (missions.CanPass(mission)) return missions.Pass(mission);
    ADD_FAILURE() << "no mission is finished";
  }
};

TEST_F(Missions, a_completed_one_pays_once_a_share_of_what_a_win_pays) {
  game.services.Start();
  player.Progress.Level = 20;
  const Mission first = First(MissionKind::GameStartMission);
  for (int race = 1; race < first.data->Target; ++race) Ride(12);
  EXPECT_FALSE(missions.CanPass(first));
  EXPECT_THROW(missions.Pass(first), std::logic_error);
  Ride(12);
  EXPECT_TRUE(IsAllSaved());  // if the player leaves the game now, nothing is lost
  ASSERT_TRUE(missions.CanPass(first));
  missions.Pass(first);
  EXPECT_EQ(player.Progress.Money, first.reward);
  EXPECT_NEAR(first.reward, Get<PriceService>().WinRewardFor(21) * first.data->Reward / 100, 3);
  EXPECT_EQ(own.Slots.at(first.slot), 6);
  EXPECT_EQ(own.Counts.at(first.slot), 0);
  EXPECT_EQ(track.Count(), 1);
  EXPECT_TRUE(IsAllSaved());  // the reward, the count and the next mission are in the save

  EXPECT_THROW(missions.Pass(first), std::logic_error);  // a second tap must pay nothing
  EXPECT_EQ(player.Progress.Money, first.reward);
}

TEST_F(Missions, count_each_ride_once_even_if_it_is_lost_or_left) {
  game.services.Start();
  const int seconds = First(MissionKind::TimedMission).slot,
            races = First(MissionKind::GameStartMission).slot;
  Ride(20);
  Ride(13, Until::Lobby);
  EXPECT_EQ(own.Counts.at(seconds), 33);
  EXPECT_EQ(own.Counts.at(races), 2);
  own.Counts.at(races) = 0;
  // Leaves three races after two seconds each. These seconds count, but the races don't.
  for (int i = 0; i < 3; ++i) Ride(2, Until::Lobby);
  EXPECT_EQ(own.Counts.at(seconds), 39);
  EXPECT_EQ(own.Counts.at(races), 0);
}

TEST_F(Missions, skipped_ones_return_when_no_others_are_left) {
  std::set<int> seen;
  while (seen.insert(missions.FillSlots().at(0).ID()).second)
    missions.Skip(missions.FillSlots().at(0));
  // The mission that was skipped first comes again after all others.
  EXPECT_EQ(own.Slots.at(0), 1);
  EXPECT_GT(seen.size(), data.missions.size() / 2);
  EXPECT_EQ(player.Progress.Money, 0);
}

TEST_F(Missions, start_over_after_the_last_one_and_each_track_pays_its_rewards_once) {
  game.services.Start();
  int earned = 0, coins = 0, stars = 0;
  for (int passed = 0; passed < 100; ++passed) {
    std::set<std::pair<MissionKind, int>> lines;
    for (const Mission& mission : missions.FillSlots())
      EXPECT_TRUE(lines.emplace(mission.data->Kind, mission.data->Target).second)
          << "the list has this mission twice: " << mission.data->Description << " "
          << mission.data->Target;
    // Eight races are enough to complete any mission.
    for (int race = 0; race < 8; ++race) missions.CountRide(50);
    const int before = player.Progress.Money;
    PassOne();
    earned += player.Progress.Money - before;
    for (const RewardSlot* slot : track.Slots())
      if (track.CanCollect(*slot)) {
        const auto& reward = slot->CountedReward;
        (reward.Reward == RewardKind::StarReward ? stars : coins) += reward.Count;
        track.CollectReward(*slot);
      }
  }
  EXPECT_EQ(player.Progress.Money, earned + coins);
  EXPECT_EQ(player.Progress.Prestige, stars);
  EXPECT_EQ(own.CollectedMissionCount, 100);
  // The rewards of six whole tracks and of the first two missions on the seventh. Each track has 15
  // missions.
  EXPECT_EQ(coins, 3 * (100 + 400 + 200 + 800) + 100);
  EXPECT_EQ(stars, 3 * (10 + 15) + 10);
}

TEST_F(Missions, the_last_reward_of_a_track_is_worth_several_missions_on_every_level) {
  game.services.Start();
  for (const int level : {0, 20, 90}) {
    player.Progress.Level = level;
    const RewardSlot& last = *track.Slots()[2];
    own.CollectedMissionCount = own.CountBeforeRewardPack + last.Level;
    const int before = player.Progress.Money, amount = track.AmountOf(last.CountedReward);
    track.CollectReward(last);
    EXPECT_EQ(player.Progress.Money - before, amount);
    EXPECT_GE(amount, 3 * First(MissionKind::GameStartMission).reward) << level;
    own.CollectedRewards.clear();
  }
}

TEST_F(Missions, a_save_with_unknown_missions_still_works) {
  own.Slots = {1, 999};
  own.ActiveRewardPack = "Platinum";
  const auto active = missions.FillSlots();
  ASSERT_EQ(active.size(), 5u);
  EXPECT_EQ(own.Slots, (std::vector{1, 2, 3, 4, 5}));
  EXPECT_EQ(track.GetActiveRewardPack().Name, data.missionPacks.at(0)->Name);
}

/// An update of the game can bring missions that have the same task as others.
TEST_F(Missions, of_two_open_ones_that_ask_for_the_same_only_the_first_is_kept) {
  const MissionStaticData& first = *data.missions.at(0);
  const auto twin = std::ranges::find_if(data.missions, [&](const MissionStaticData* mission) {
    return mission != &first && mission->Kind == first.Kind && mission->Target == first.Target;
  });
  ASSERT_NE(twin, data.missions.end());
  own.Slots = {first.ID, 2, (*twin)->ID, 4, 5};
  own.Counts = {1, 0, 1, 0, 0};
  EXPECT_EQ(missions.FillSlots().at(0).current, 1);
  EXPECT_EQ(own.Slots, (std::vector{1, 2, 3, 4, 5}));
  EXPECT_EQ(own.Counts.at(2), 0);
}

}  // namespace
}  // namespace game
