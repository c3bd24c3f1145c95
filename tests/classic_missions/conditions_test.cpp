// Tests how each kind of mission counts events.
#include <gtest/gtest.h>

#include "classic/missions/completion_condition.h"
#include "engine/scene/scene.h"

namespace classic {
namespace {

using Kind = MissionEventKind;

struct Case {
  Kind kind;
  int target;
  std::vector<float> values;
  int current;
  bool isReached;
};

TEST(Conditions, count_events_each_kind_by_its_own_rule) {
  const Case cases[]{
      {Kind::UseNitro, 3, {1, 1}, 2, false},
      {Kind::UseNitro, 0, {}, 0, true},
      // Overtakes in a row: each 0 starts the count again, unless the target was already reached.
      {Kind::CrazyOvertake, 3, {1, 1, 0, 1}, 1, false},
      {Kind::CrazyOvertake, 3, {1, 1, 1, 0, 1}, 3, true},
      {Kind::Overtake, 3, {1, 0}, 0, false},
      // Money: the target must be reached in one run.
      {Kind::CollectMoney, 9, {5, 3}, 5, false},
      {Kind::CollectMoney, 9, {5, 3, 0}, 0, false},
      // Metres with nitro: a single use of nitro must be longer than the target.
      {Kind::UseNitroFewMeters, 40, {40}, 0, false},
      {Kind::UseNitroFewMeters, 40, {30, 41}, 41, true},
      // Percent of a bonus level's gems that the player collects: only the best level counts.
      {Kind::CollectBonusGem, 80, {45, 60, 40}, 60, false},
      {Kind::NitroCollected, 9, {4, 3}, 4, false},
      {Kind::LeftLine, 2000, {0.0015f, 1.2f}, 1201, false},
      {Kind::FinishGame, 2, {0, 0}, 2, true},
      {Kind::MaxSpeed, 2000, {0.0015f, 2}, 2001, true},
      {Kind::NitroSpend, 9, {4, 3}, 4, false},
      {Kind::UseNitroFewSecond, 4, {3, 4}, 0, false},
      // These kinds count the sum of all values.
      {Kind::AdsShowed, 3, {1, 2}, 3, true},
      {Kind::AllUpgradeAnyCarOnMax, 3, {1, 2}, 3, true},
      {Kind::AwayChase, 3, {1, 2}, 3, true},
      {Kind::BuyUpgrade, 3, {1, 2}, 3, true},
      {Kind::CollectGemInGarage, 3, {1, 2}, 3, true},
      {Kind::CrashPoliceCar, 3, {1, 2}, 3, true},
      {Kind::CrashPropsObject, 3, {1, 2}, 3, true},
      {Kind::CyberBomb, 3, {1, 2}, 3, true},
      {Kind::EmergencySituation, 3, {1, 2}, 3, true},
      {Kind::FullHp, 3, {1, 2}, 3, true},
      {Kind::IdealComplition, 3, {1, 2}, 3, true},
      {Kind::LazyRider, 3, {1, 2}, 3, true},
      {Kind::LowHp, 3, {1, 2}, 3, true},
      {Kind::NearMissOvertake, 3, {1, 2}, 3, true},
      {Kind::OvertakingDistance, 3, {1, 2}, 3, true},
      {Kind::PlayerDied, 3, {1, 2}, 3, true},
      {Kind::RaceWinner, 3, {1, 2}, 3, true},
      {Kind::DistanceReach, 3, {1, 2}, 3, true},
      {Kind::RiderOnTime, 3, {1, 2}, 3, true},
      {Kind::SpendGem, 3, {1, 2}, 3, true},
      {Kind::UpgradeArmor, 3, {1, 2}, 3, true},
      {Kind::UpgradeHandling, 3, {1, 2}, 3, true},
      {Kind::UpgradeSpeed, 3, {1, 2}, 3, true},
      {Kind::Win, 3, {1, 2}, 3, true},
  };
  for (const Case& it : cases) {
    ComplitionCondition condition;
    condition.Kind = it.kind;
    condition.Target = it.target;
    for (const float value : it.values) condition.Handle(value);
    EXPECT_EQ(condition.Current, it.current) << engine::NameOf(it.kind);
    EXPECT_EQ(condition.IsReached(), it.isReached) << engine::NameOf(it.kind);
  }
}

/// A mission such as "finish without damage" can fail during a run. In the next run, the player can
/// try it again.
TEST(Conditions, a_failed_mission_can_be_done_in_the_next_run) {
  for (const Kind kind : {Kind::FullHp, Kind::LazyRider}) {
    ComplitionCondition condition;
    condition.Kind = kind;
    condition.Target = 1;
    condition.Fail(1);
    condition.Handle(1);  // the player reaches the finish, but the mission has already failed
    EXPECT_FALSE(condition.IsReached());
    condition.CanReach(1);
    condition.Handle(1);
    EXPECT_TRUE(condition.IsReached());
  }
}

TEST(Conditions, some_kinds_can_fail_and_others_never_do) {
  ComplitionCondition time;
  time.Kind = Kind::RiderOnTime;
  time.Target = 60;
  time.Fail(61);
  EXPECT_FALSE(time.IsReached());
  time.Fail(60);
  EXPECT_TRUE(time.IsReached());

  ComplitionCondition way;
  way.Kind = Kind::OvertakingDistance;
  way.Target = 100;
  way.Handle(60);
  way.Fail(1);
  EXPECT_EQ(way.Current, 0);
  way.Handle(100);
  way.Fail(1);
  EXPECT_EQ(way.Current, 100);

  ComplitionCondition never;
  never.Kind = Kind::CrazyOvertake;
  EXPECT_THROW(never.Fail(1), std::logic_error);
  EXPECT_THROW(never.CanReach(1), std::logic_error);
}

TEST(Conditions, describe_the_task_with_its_figures) {
  ComplitionCondition condition;
  condition.Kind = Kind::CrazyOvertake;
  condition.Target = 10;
  condition.Current = 3;
  EXPECT_EQ(condition.Desription(), "Overtakes\nin a row 3/10");
  condition.Kind = Kind::CollectBonusGem;
  EXPECT_EQ(condition.Desription(), "Collect 10% gems in a race");
  EXPECT_EQ(CollectBonusGemEvent(8, 1).Value, 12);  // 12.5% is rounded to the even number
}

}  // namespace
}  // namespace classic
