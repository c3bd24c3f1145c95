// What the player gets for riding on: counted once, paid once, and never lost.
#include "data/mission_static_data.h"
#include "missions/mission_service.h"
#include "missions/reward_track.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "support/new_game.h"

namespace game {
namespace {

struct Missions : test::NewGame {
  MissionService& missions = Get<MissionService>();
  CollectedMissionService& track = Get<CollectedMissionService>();
  MissionProgress& own = player.Mission;

  void StartRaces(int count) {
    for (int i = 0; i < count; ++i) Get<Race>().Begin(0);
  }
  void Ride(int seconds) {
    auto& clock = Get<ITimerService>();
    Get<Race>().Begin(0);
    clock.Play();
    while (clock.Value() < seconds) {
      game.world.Frame();
      clock.UpdateTime();
    }
    Get<Race>().End(RaceResult::Lost, 2);
  }
  /// The first that can be passed.
  void PassOne() {
    for (const Mission& mission : missions.GetActive())
      if (missions.CanPass(mission)) return missions.Pass(mission);
    ADD_FAILURE() << "none is done";
  }
};

TEST_F(Missions, started_races_are_counted_and_what_is_done_can_be_passed_once) {
  game.services.Start();
  const Mission first = missions.GetActive().at(0);  // two races
  StartRaces(1);
  EXPECT_FALSE(missions.CanPass(first));
  EXPECT_THROW(missions.Pass(first), std::logic_error);
  StartRaces(1);
  EXPECT_TRUE(IsAllSaved());  // whoever leaves now keeps what he has counted
  ASSERT_TRUE(missions.CanPass(first));
  missions.Pass(first);
  EXPECT_EQ(player.Progress.Money, first.data->Reward);
  EXPECT_EQ(own.Slots, (std::vector{6, 2, 3, 4, 5}));
  EXPECT_EQ(own.Counts, (std::vector{0, 0, 2, 0, 2}));
  EXPECT_EQ(track.Count(), 1);
  EXPECT_TRUE(IsAllSaved());  // money, count and the next mission in one

  EXPECT_THROW(missions.Pass(first), std::logic_error);  // a second tap
  EXPECT_EQ(player.Progress.Money, first.data->Reward);
}

TEST_F(Missions, seconds_ridden_are_counted_also_in_a_race_that_is_lost) {
  game.services.Start();
  const Mission ride = missions.GetActive().at(1);
  ASSERT_EQ(ride.data->Kind, MissionKind::TimedMission);
  Ride(40);
  Ride(30);
  EXPECT_EQ(own.Counts.at(1), 70);
  EXPECT_FALSE(missions.CanPass(ride));
  Ride(ride.data->Target);
  EXPECT_TRUE(missions.CanPass(ride));
}

TEST_F(Missions, skipped_ones_come_back_when_nothing_else_is_left) {
  const int all = static_cast<int>(data.missions.size());
  missions.Skip(missions.GetActive().at(0));
  EXPECT_EQ(own.Slots.at(0), 6);
  for (int i = 0; i < all - MissionService::SlotCount - 1; ++i)
    missions.Skip(missions.GetActive().at(1));
  EXPECT_EQ(own.Slots.at(1), all);
  missions.Skip(missions.GetActive().at(1));
  EXPECT_EQ(own.Slots.at(1), 1);
  EXPECT_EQ(player.Progress.Money, 0);
}

TEST_F(Missions, the_list_begins_anew_for_ever_and_each_track_pays_its_rewards_once) {
  game.services.Start();
  int earned = 0, rewards = 0;
  for (int passed = 0; passed < 100; ++passed) {
    for (const Mission& mission : missions.GetActive()) EXPECT_GT(mission.data->Target, 0);
    StartRaces(8);  // no mission wants more
    missions.Count(MissionKind::TimedMission, 400);
    const int before = player.Progress.Money;
    PassOne();
    earned += player.Progress.Money - before;
    for (const RewardSlot* slot : track.Slots())
      if (track.CanCollect(*slot)) {
        rewards += slot->CountedReward.Count;
        track.CollectReward(*slot);
      }
  }
  EXPECT_EQ(player.Progress.Money, earned + rewards);
  EXPECT_EQ(own.CollectedMissionCount, 100);
  // Six whole tracks of 15, in turn 700 and 1400, and the first two rewards of the seventh.
  EXPECT_EQ(rewards, 3 * (700 + 1400) + 100 + 200);
}

TEST_F(Missions, a_save_that_names_unknown_missions_and_packs_goes_on) {
  own.Slots = {1, 999};
  own.ActiveRewardPack = "Platinum";
  const auto active = missions.GetActive();
  ASSERT_EQ(active.size(), 5u);
  EXPECT_EQ(own.Slots, (std::vector{1, 2, 3, 4, 5}));
  EXPECT_EQ(track.GetActiveRewardPack().Name, data.missionPacks.at(0)->Name);
}

}  // namespace
}  // namespace game
