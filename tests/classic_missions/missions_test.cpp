// Tests the missions. Three are open at a time. A completed mission pays once and brings a star.
// Then the next one takes its place.
#include <fstream>

#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_filter.h"
#include "classic/missions/mission_manager.h"
#include "classic/missions/star_track.h"
#include "classic/missions/win_conditions.h"
#include "classic_missions/own_missions.h"
#include "classic_purse/player.h"
#include "engine/content/resources.h"
#include "engine/scene/scene.h"

namespace classic {
namespace {

using Kind = MissionEventKind;

// Drives missions through a MissionManager: a test sends events through ConditionsProgress or
// fills a count by hand, closes the mission, then reads the payment and the stars from the
// player's stats. Relaunch rebuilds the manager, so what a test finds afterwards has come through
// the saved state. The own missions open in the order of their list, and the expected sums of
// money follow from their rewards. The filter test needs no player and checks which kinds suit
// which run.
struct Missions : test::Player {
  engine::Resources resources{"assets"};
  std::unique_ptr<MissionManager> missions = Make();

  // Runs again at each relaunch. BringOwnMissions clears both lists before it fills them, so a
  // repeated call leaves seven missions, not fourteen.
  std::unique_ptr<MissionManager> Make() {
    BringOwnMissions(resources);
    return std::make_unique<MissionManager>(resources, now->archive, now->stats);
  }
  // The manager is built on now->archive and now->stats, so it is destroyed before Restart and
  // made anew from what now holds afterwards.
  void Relaunch() {
    missions.reset();
    Restart();
    missions = Make();
  }
  const Mission& First() { return *missions->List().ActiveMissions().at(0); }
  // Sets the count directly, so it works for a mission of whatever kind. The count must be full
  // first, because CloseMission throws for a mission that is not reached. Afterwards First() is
  // the next mission in order.
  void CloseFirst() {
    ComplitionCondition& condition = missions->List().ActiveMissions().at(0)->Condition();
    condition.Current = condition.Target;
    missions->CloseMission(First());
  }
  std::vector<std::string> Open() {
    std::vector<std::string> names;
    for (const Mission* mission : missions->List().ActiveMissions()) names.push_back(mission->Name);
    return names;
  }
};

TEST_F(Missions, a_done_one_pays_once_and_the_next_takes_its_row_for_good) {
  WinConditions level;
  ConditionsProgress conditions(*missions, level, now->stats);
  const Mission& first = First();  // its condition is three overtakes in a row
  // Remembers the row of ThreeInARow while it is open. The last check compares it with the row of
  // the mission that replaces it.
  const int row = missions->List().GetSlot(first);
  for (const Mission* mission : missions->List().ActiveMissions())
    missions->List().GetSlot(*mission);
  // The count goes 1, 2, 0, 1, 2. It stands one short of the target of 3, so closing must throw.
  for (const int value : {1, 1, 0, 1, 1})
    conditions.MissionProcessEvent({Kind::CrazyOvertake, float(value)});
  EXPECT_THROW(missions->CloseMission(first), std::logic_error);
  // This third overtake in a row fills the count. FiveInARow has the same kind, but it is fourth
  // in the order and not open yet.
  EXPECT_EQ(conditions.MissionProcessEvent({Kind::CrazyOvertake}), 1)
      << "only one open mission counts overtakes";
  missions->Save();
  Relaunch();
  ASSERT_TRUE(First().Condition().IsReached());

  missions->CloseMission(First());
  // Missions()[0] is ThreeInARow, which the line above has just closed. A second closing must
  // throw, or the 300 would be paid twice.
  EXPECT_THROW(missions->CloseMission(missions->List().Missions()[0]), std::logic_error);
  Relaunch();
  EXPECT_EQ(now->stats.RegularCurrency(), 300);
  EXPECT_EQ(now->stats.BigMission().BigMissionProgress, 1);
  EXPECT_EQ(Open(), (std::vector<std::string>{"BurnNitro", "WinARace", "FiveInARow"}));
  // FiveInARow comes last in the list of open missions but takes the row that ThreeInARow left, so
  // the place in the list and the row on the screen are different things.
  EXPECT_EQ(missions->List().GetSlot(*missions->List().ActiveMissions()[2]), row);
}

TEST_F(Missions, stars_pay_gems_once_and_extra_stars_count_for_the_next_reward) {
  MissionBigReward stars(resources, now->archive, now->stats);
  // ThreeInARow and BurnNitro pay 300 each, which gives the 600 below. The reward adds nothing
  // yet.
  for (int i = 0; i < 2; ++i) CloseFirst();
  stars.GetReward();
  EXPECT_EQ(now->stats.RegularCurrency(), 600) << "two stars are not enough";
  for (int i = 0; i < 2; ++i) CloseFirst();
  // Taken after WinARace and FiveInARow have paid 500 each, so the difference below holds the star
  // reward alone. Four stars are there by now; the reward uses three and leaves one.
  const int before = now->stats.RegularCurrency();
  stars.GetReward();
  stars.GetReward();  // a second tap pays nothing
  EXPECT_EQ(now->stats.RegularCurrency() - before, 1500);
  EXPECT_EQ(stars.Stars(), 1);
  EXPECT_EQ(stars.GetCurrentLevel().StarsToReward, 5);
}

TEST_F(Missions, start_over_when_all_are_done) {
  const auto opened = Open();
  const auto all = missions->List().Missions().size();
  // Closing the last mission opens the first three again and empties the list of completed ones.
  // The stars are counted apart from it and stay at seven.
  for (size_t i = 0; i < all; ++i) CloseFirst();
  EXPECT_EQ(Open(), opened);
  EXPECT_EQ(missions->ComplitedCount(), 0);
  EXPECT_EQ(now->stats.BigMission().BigMissionProgress, int(all));
}

TEST_F(Missions, start_over_if_another_version_closed_all_and_had_more_rows) {
  const auto all = missions->List().Missions();
  // This save names each mission as closed, which would leave nothing to open, and puts the first
  // one in row 99, although the list below has three rows. Load must discard both.
  MissionListData saved{.Slots = {{.Name = all[0].Name, .Slot = 99}}};
  for (const Mission& mission : all) saved.ClosetMission.push_back(mission.Name);
  MissionList list({all.begin(), all.end()}, 3);
  list.Load(saved);
  ASSERT_EQ(list.ActiveMissions().size(), 3u);
  EXPECT_EQ(list.GetSlot(*list.ActiveMissions()[0]), 0);
}

// SpendGems is fifth in the order, so the loop closes four missions. That also earns 1600, enough
// to spend 700.
TEST_F(Missions, count_and_save_what_is_spent_in_the_menu) {
  while (First().Name != "SpendGems") CloseFirst();
  {
    // No event is sent by hand here: taking money from the stats must be enough. Of the two
    // payments the 700 in regular currency counts and the 2 in gold do not. The block ends the
    // life of conditions before Relaunch replaces the manager.
    WinConditions level;
    ConditionsProgress conditions(*missions, level, now->stats);
    now->stats.RemoveCurrency(700, Currency::Regular);
    now->stats.RemoveCurrency(2, Currency::Gold);
  }
  Relaunch();
  EXPECT_EQ(First().Condition().Current, 700);
}

TEST_F(Missions, of_an_unknown_kind_are_refused_by_name) {
  const ::test::Folder folder;
  std::filesystem::create_directories(folder.path / "StaticData/Classic");
  // A condition can count MaxSpeed, as its own test shows, yet the manager must refuse it while
  // loading. Otherwise the mission could be offered and its count would stand still.
  std::ofstream(folder.path / "StaticData/Classic/Missions.json")
      << R"({"Missions": [{"_name": "Fast", "Conditions": [{"Kind": "MaxSpeed", "Target": 9}]}]})";
  std::ofstream(folder.path / "MissionSettings.json") << "{}";
  engine::Resources wrong(folder.path);
  try {
    MissionManager(wrong, now->archive, now->stats);
    ADD_FAILURE();
  } catch (const engine::ContentError& error) {
    EXPECT_STREQ(
        error.what(),
        "StaticData/Classic/Missions.json: the mission 'Fast' has in Conditions[0].Kind what "
        "nobody counts: MaxSpeed");
  }
}

/// Checks the shipped data of all missions. If an author adds a mission, the test names what is
/// missing.
TEST_F(Missions, that_ship_are_listed_once_in_order_and_can_be_offered) {
  // The fixture's resources already hold the own missions, so the real ones are read through a
  // second instance.
  engine::Resources shipped("assets");
  const auto& order = shipped.Load<MissionSettingsList>("MissionSettings")->_missionSettings;
  const auto& table = *shipped.Load<MissionIgnore>("Missions Ignore");
  MissionManager manager(shipped, now->archive, now->stats);
  const auto list = manager.List().Missions();
  ASSERT_EQ(order.size(), list.size());
  for (const MissionSettings& settings : order)
    EXPECT_EQ(list[settings.Order].Name, settings.Name) << "place " << settings.Order;
  std::set<std::string> names;
  for (const Mission& mission : list) {
    EXPECT_TRUE(names.insert(mission.Name).second) << mission.Name << " is there twice";
    EXPECT_GT(mission.Reward, 0) << mission.Name;
    EXPECT_FALSE(mission.Condition().IsReached()) << mission.Name;
    // Exactly one entry per kind: with none the filter has no rule for the mission, and with two
    // it is unclear which one holds.
    EXPECT_EQ(
        std::ranges::count(table._missionInfos, mission.Condition().Kind, &MissionInfo::condition),
        1)
        << mission.Name;
  }
  EXPECT_EQ(log.Errors(), "");
}

TEST(MissionFilter, offers_a_mission_only_where_it_can_be_done) {
  engine::Resources resources("assets");
  const auto& table = *resources.Load<MissionIgnore>("Missions Ignore");
  const auto isOffered = [&](Kind kind, const ModeAccess& run) {
    ComplitionCondition mission;
    mission.Kind = kind;
    // With a target of 0 the condition would count as reached from the start.
    mission.Target = 1;
    return MissionFilter::CheckAvailabilityMission(mission, table, run);
  };
  // A police or bonus level is a normal run with one more flag, while race and endless runs do not
  // set the normal flag. The first ride sets no flag.
  const ModeAccess plain{.isNormalMode = true};
  const ModeAccess police{.isNormalMode = true, .isPoliceLevel = true};
  const ModeAccess bonus{.isNormalMode = true, .isBonusLevel = true};
  const ModeAccess race{.isRaceMode = true};
  const ModeAccess endless{.isEndlessMode = true};
  const ModeAccess firstRide{};
  EXPECT_FALSE(isOffered(Kind::AwayChase, plain));
  EXPECT_TRUE(isOffered(Kind::AwayChase, police));
  EXPECT_TRUE(isOffered(Kind::CollectBonusGem, bonus));
  EXPECT_FALSE(isOffered(Kind::CollectBonusGem, police));
  EXPECT_TRUE(isOffered(Kind::CrazyOvertake, plain));
  EXPECT_FALSE(isOffered(Kind::CrazyOvertake, bonus)) << "a bonus level has no cars";
  EXPECT_TRUE(isOffered(Kind::RaceWinner, race));
  EXPECT_FALSE(isOffered(Kind::RaceWinner, plain));
  EXPECT_TRUE(isOffered(Kind::CrashPropsObject, plain));
  EXPECT_FALSE(isOffered(Kind::CrashPropsObject, endless)) << "an endless ride has no cones";
  EXPECT_FALSE(isOffered(Kind::CrazyOvertake, firstRide));
  EXPECT_FALSE(isOffered(Kind::UseNitro, bonus)) << "without cars to overtake there is no nitro";
  EXPECT_TRUE(isOffered(Kind::AwayChase, endless))
      << "every police chase ends, also in an endless ride";
}

}  // namespace
}  // namespace classic
