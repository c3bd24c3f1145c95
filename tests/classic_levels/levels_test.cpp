// Tests which level comes next, how hard it is, and what a win pays and unlocks.
#include <fstream>

#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/level_book.h"
#include "classic/levels/list_check.h"
#include "classic_purse/player.h"
#include "data/campaign_lists.h"
#include "data/firebase_parameters.h"
#include "data/static_data_service.h"
#include "engine/content/resources.h"
#include "support/folder.h"

namespace classic::test {
namespace {

// Gives each test the shipped lists, a saved player and the means to build level managers. The
// order of the members matters: the static data and the book are built from the resources, and the
// giver from the colours.
struct ClassicLevels : Player {
  engine::Resources resources{engine::Resources::FindFolder()};
  game::StaticDataService staticData{resources};
  game::legacy::FirebaseParameters parameters{
      {resources.Load<game::legacy::LevelLengths>("LevelLengths")->Lenghts,
       resources.Load<game::legacy::BonusRewards>("BonusRewards")->Rewards}};
  LevelBook book{resources, staticData};
  PlayedLevel played;

  // Each call makes a new manager from the same saved data, so a test can see what a later start
  // of the game would find. The played level is shared by all of them.
  JobManager Campaign() { return {played, book, now->archive, parameters}; }
  UnlockedPatterns colours{now->archive};
  GiftGiver giver{now->stats, colours};
  // Unlike the campaign, this manager gets the giver, through which the bonus of a map reaches the
  // player's purse and colours.
  CyberManager Cyber() { return {played, book, resources, now->archive, giver, parameters}; }
  int Gems() const { return now->stats.RegularCurrency(); }
};

TEST_F(ClassicLevels, a_first_win_pays_and_opens_the_next_level_for_good) {
  {
    // The block ends the manager's life before the restart, so the manager made after it can know
    // the wins only from the saved data.
    JobManager campaign = Campaign();
    const Accident first = campaign.GetLevel();
    EXPECT_EQ(first.number, 0);
    campaign.RunLevel(first);
    // Starts with empty earnings on each call and always asks for a ride without damage. What
    // comes back is therefore what has not been paid yet.
    const auto reward = [&] {
      RunReward::Earnings earned;
      campaign.AddWinRewards(first, true, earned);
      return std::pair(earned.firstWin, earned.perfect);
    };
    // The amounts are taken from the level itself, so the test still holds if the shipped rewards
    // change.
    const int once = first.firstWinRewards.at(0).Amount(), perfect = first.PerfectPassedReward;
    EXPECT_EQ(reward(), std::pair(once, perfect));
    // This win had damage. It uses up the first reward only, and the one for no damage can still
    // be earned.
    campaign.Won(first, false);
    EXPECT_EQ(reward(), std::pair(0, perfect)) << "the first win is paid once";
    campaign.Won(first, true);
    EXPECT_EQ(reward(), std::pair(0, 0)) << "the reward for no damage is paid once";
  }
  Restart();
  JobManager campaign = Campaign();
  // Level 0 was won twice, but the player moved on by one level only.
  EXPECT_EQ(campaign.GetLevel().number, 1);
  const Zone& zone = campaign.Zones().front();
  EXPECT_TRUE(zone.IsPerfect(0) && zone.IsComplited(0) && zone.IsOpened(1));
  EXPECT_FALSE(zone.IsOpened(2));
}

TEST_F(ClassicLevels, the_last_level_of_a_zone_opens_the_next_zone) {
  JobManager campaign = Campaign();
  // The first zone has levels 0 to 4. The second one must stay closed before each of these wins,
  // and the fifth win opens it with level 5.
  for (int won = 0; won < 5; ++won) {
    EXPECT_FALSE(campaign.Zones().at(1).IsOpen());
    campaign.Won(campaign.GetLevel(), false);
  }
  EXPECT_TRUE(campaign.Zones().at(1).IsOpen());
  EXPECT_TRUE(campaign.Zones().at(1).IsOpened(5));
}

TEST_F(ClassicLevels, a_tester_can_skip_levels_and_only_patients_who_lived_are_rescued) {
  JobManager campaign = Campaign();
  // A progress of 8 opens levels 0 to 8 in whichever zone they lie, as if the first eight had been
  // won.
  campaign.SetProgress(8);
  // The level numbers run on across the zones, so each zone starts counting at its own first
  // level.
  for (const Zone& zone : campaign.Zones())
    for (int i = 0, level = zone.FirstLevel(); i < zone.LevelCount(); ++i, ++level)
      EXPECT_EQ(zone.IsOpened(level), level <= 8) << level;
  const Accident rescue = campaign.GetLevel();
  ASSERT_EQ(rescue.Type, LevelType::Time);
  // A win and a rescue are saved apart from each other. Winning the level does not mark its
  // patients as rescued.
  campaign.Won(rescue, false);
  EXPECT_FALSE(campaign.Zones().at(1).IsRescued(8)) << "the level was won, but both patients died";
  campaign.Rescued(rescue);
  EXPECT_TRUE(campaign.Zones().at(1).IsRescued(8));
}

TEST_F(ClassicLevels, never_get_easier_in_later_rounds_and_police_levels_are_the_densest) {
  JobManager campaign = Campaign();
  // With 20 levels and police on every fourth, the pattern ends exactly with the round. With 21
  // levels it would move by one place in each new round.
  ASSERT_EQ(campaign.TotalLevels() % parameters.PoliceLevelFrequency, 0)
      << "Campaign.json: in its next round cars would be densest where no police are";
  // Holds each level as it was in the round before. The first round fills it, and each later round
  // compares with it and then replaces the entry.
  std::vector<Accident> before;
  for (int round = 0; round < 7; ++round) {
    // The round follows from the progress, so a multiple of the number of levels starts a round at
    // its first level.
    campaign.SetProgress(round * campaign.TotalLevels());
    // The first level of the round sets the usual density. Above it there may be police levels
    // only, and each police level must be above it.
    const float usual = campaign.GetLevel(0).density;
    for (int number = 0; number < campaign.TotalLevels(); ++number) {
      const Accident level = campaign.GetLevel(number);
      // Bonus levels have a density of their own, so they are left out of the comparison with
      // police levels.
      if (level.Type != LevelType::Bonus)
        EXPECT_EQ(level.density > usual, level.HasPolice()) << round << ", " << number;
      EXPECT_GT(level.TimeOnStart, 0) << "nothing is won by waiting";
      if (round == 0) {
        before.push_back(level);
        continue;
      }
      Accident& last = before[static_cast<size_t>(number)];
      EXPECT_GE(level.density, last.density) << round << ", " << number;
      EXPECT_LE(level.TimeOnStart, last.TimeOnStart) << round << ", " << number;
      // Replacing the entry makes each round compete with the one just before it. A level that
      // gets easier again after a hard round is found, too.
      last = level;
    }
  }
  campaign.SetProgress(0);
  EXPECT_EQ(campaign.GetLevel(4).gemPrice, 10);
  // One more than a full round is level 1 of the second round, as 21 wins in a campaign of 20 are
  // one round and one level.
  campaign.SetProgress(campaign.TotalLevels() + 1);
  EXPECT_EQ(campaign.GetLevel(4).gemPrice, 11) << "later gems are worth more";
  EXPECT_EQ(campaign.GetLevel().number, 1) << "after the last level the first one follows";
  EXPECT_EQ(campaign.GetLevel(4).density, 1) << "bonus levels do not get harder";
}

TEST_F(ClassicLevels, in_a_new_order_keep_the_players_place_and_pay_each_place_once) {
  std::vector<Accident> shipped;
  {
    JobManager campaign = Campaign();
    // A copy of the levels in their shipped order, to tell below what came from the level and what
    // from its place.
    shipped = campaign.Levels();
    for (int won = 0; won < 3; ++won) campaign.Won(campaign.GetLevel(), true);
  }
  // The manager reads the order when it is made, so the pairs are changed before the next one is
  // built. A pair's index is the level, and its Order is the new place.
  auto& pairs = parameters.LevelOrder._levelOrderPairs;
  pairs[1].Order = 3;   // level 1, which was already won, comes next
  pairs[4].Order = 8;   // the first bonus level moves to another place
  pairs[5].Order = 99;  // there is no such place
  pairs.resize(6);      // all other levels keep their places
  JobManager campaign = Campaign();
  EXPECT_EQ(log.Errors(), "The campaign's order names level 99 of 20\n");
  Accident next = campaign.GetLevel();
  // Three wins lead to place 3, whichever level lies there now. The road is that of level 1, but
  // the rewards stay with the place, so moving a level cannot pay twice or take a reward away.
  EXPECT_EQ(next.number, 3);
  EXPECT_EQ(next.LevelLength, shipped[1].LevelLength);
  EXPECT_EQ(next.Reward, shipped[3].Reward);
  // A reference into the manager, so it also shows the win that follows below.
  const Zone& zone = campaign.Zones().front();
  EXPECT_TRUE(zone.IsPerfect(1) && zone.IsOpened(3) && !zone.IsOpened(4));
  RunReward::Earnings earned;
  campaign.AddWinRewards(next, false, earned);
  EXPECT_EQ(earned.firstWin, shipped[3].firstWinRewards.at(0).Amount());
  campaign.Won(next, false);
  EXPECT_TRUE(zone.IsOpened(4));
  next = campaign.GetLevel();
  // The first bonus level has moved from place 4 to place 8, and a timed level has taken its
  // place.
  EXPECT_EQ(next.Type, LevelType::Time);
  EXPECT_EQ(next.ID, 0) << "the first one of its type";
}

TEST_F(ClassicLevels, in_the_neon_city_pay_the_bonus_of_a_map_after_every_fifth_win) {
  CyberManager cyber = Cyber();
  EXPECT_EQ(cyber.GetLevel().TimeOnStart, 28);
  // Four wins are one short of a map, so nothing may be paid yet.
  for (int won = 0; won < 4; ++won) cyber.Won(cyber.GetLevel(), false);
  EXPECT_EQ(Gems(), 0);
  cyber.Won(cyber.GetLevel(), false);
  EXPECT_EQ(Gems(), 5000);
  // Taking the finished map also clears it, so the second call returns null.
  EXPECT_EQ(cyber.TakePassedMap(), &cyber.Maps().at(0)) << "the menu announces the finished map";
  EXPECT_FALSE(cyber.TakePassedMap()) << "once";
  EXPECT_EQ(cyber.GetLevel().TimeOnStart, 25) << "the next map begins";
  // A map has five levels here. Progress 7 is therefore map 1, as 7 / 5 is 1, and the level with
  // index 2 in it, as 7 - 5 is 2.
  cyber.SetProgress(7);
  EXPECT_EQ(cyber.MapProgress(), 1) << "a level set by a tester opens its own map";
  EXPECT_EQ(cyber.GetCurrentLevelIndex(), 2);
  // Goes back to the first level of the second map, so the ten wins below complete what is left of
  // the city.
  cyber.SetProgress(5);
  // The tickets are read before the wins, so the test does not depend on how many the player
  // started with.
  const int tickets = now->stats.GoldCurrency();
  for (int won = 5; won < 15; ++won) cyber.Won(cyber.GetLevel(), false);
  EXPECT_TRUE(cyber.IsFullPassed());
  EXPECT_EQ(now->stats.GoldCurrency(), tickets + 10);
  EXPECT_TRUE(colours.IsUnlocked(0, 3)) << "the last map opens a colour";
  const int all = Gems();
  // Six wins are more than a map needs. If the count began again after the last map, a bonus would
  // be paid here.
  for (int won = 0; won < 6; ++won) cyber.Won(cyber.GetLevel(), false);
  EXPECT_EQ(Gems(), all) << "no bonus is paid twice";
}

/// Returns game data with a single file. `name` is the file's name, `list` its content.
engine::Resources Changed(const ::test::Folder& folder, const std::string& list,
                          const char* name = "Cyber") {
  const auto place = folder.path / "StaticData/Classic";
  // The folders may exist already, and that is no error.
  std::filesystem::create_directories(place);
  // The stream lives for this statement only. It is closed at its end, so the whole list is on the
  // disk before the resources are read.
  std::ofstream(place / fmt::format("{}.json", name)) << list;
  return engine::Resources(folder.path);
}

TEST_F(ClassicLevels, that_are_new_open_even_for_a_player_who_had_won_them_all) {
  const auto campaign = [](int levels) {
    std::string rows = "{}";
    // The first level is there already, so the loop starts at 1. For 3 levels it gives "{}, {},
    // {}". Each is an empty row, as only their number matters here.
    for (int i = 1; i < levels; ++i) rows += ", {}";
    // Doubled braces stand for single ones in the result, and only the two plain pairs are filled
    // in.
    return fmt::format(R"({{"Zones": [{{"Name": "A", "Levels": {}}}], "Levels": [{}]}})", levels,
                       rows);
  };
  // Each version of the campaign needs its own folder, because the list has the same file name in
  // all three.
  const ::test::Folder before, after, later;
  auto few = Changed(before, campaign(2), "Campaign");
  auto more = Changed(after, campaign(4), "Campaign");
  auto most = Changed(later, campaign(7), "Campaign");
  const LevelBook old(few, staticData), grown(more, staticData), whole(most, staticData);
  {
    JobManager jobs(played, old, now->archive, parameters);
    // Two wins complete the old campaign of two levels. The new levels must then come next, and
    // not a second round from level 0.
    for (int won = 0; won < 2; ++won) jobs.Won(jobs.GetLevel(), false);
  }
  JobManager jobs(played, grown, now->archive, parameters);
  for (const int next : {2, 3}) {
    EXPECT_EQ(jobs.GetLevel().number, next);
    EXPECT_TRUE(jobs.Zones().front().IsOpened(next));
    jobs.Won(jobs.GetLevel(), false);
  }
  // This is the fifth win in a campaign of four. The campaign then grows to seven, and levels 4
  // and 5 have to be open although the player never saw them.
  jobs.Won(jobs.GetLevel(), false);  // the second round through the campaign begins
  const JobManager last(played, whole, now->archive, parameters);
  for (const int level : {4, 5})
    EXPECT_TRUE(last.Zones().front().IsOpened(level)) << "the map must open levels without a gap";
  jobs.SetProgress(15);  // two rounds of the new campaign, and one more win
  // With seven levels, a progress of 15 is two rounds and one level, as 15 - 14 is 1. The last
  // level must stay open all the same, because the earlier rounds went past it.
  const JobManager often(played, whole, now->archive, parameters);
  EXPECT_TRUE(often.Zones().front().IsOpened(6));
}

TEST_F(ClassicLevels, the_neon_city_can_have_more_and_one_without_a_time_is_reported) {
  const ::test::Folder folder, other;
  // The closing brace is left out, so the two variants below can end the level with or without a
  // time.
  const std::string level = R"({"Type": "Time", "Like": 5, "LevelLength": 2400)";
  const std::string timed = level + R"(, "TimeOnStart": 31})", untimed = level + "}";
  const auto map = [](const std::string& levels) {
    return R"({"Name": "A", "WinBonus": {"Type": "Gem", "Count": 1}, "Levels": [)" + levels + "]}";
  };
  // The first map gets six levels and the other three get one each, which makes nine wins for the
  // whole city.
  std::string six = timed;
  for (int i = 1; i < 6; ++i) six += "," + timed;
  auto more = Changed(folder, R"({"Maps": [)" + map(six) + "," + map(timed) + "," + map(timed) +
                                  "," + map(timed) + "]}");
  CyberManager cyber(played, book, more, now->archive, giver, parameters);
  for (int won = 0; won < 9; ++won) {
    EXPECT_FALSE(cyber.IsFullPassed());
    EXPECT_EQ(cyber.GetLevel().TimeOnStart, 31);
    cyber.Won(cyber.GetLevel(), false);
  }
  EXPECT_TRUE(cyber.IsFullPassed());
  // After the last map the levels still have to come from the list. Twenty calls make it likely
  // that an index too high for a map with one level is noticed.
  for (int ride = 0; ride < 20; ++ride)
    EXPECT_EQ(cyber.GetLevel().TimeOnStart, 31) << "three of its maps have a single level";
  // Only the last of the four maps lacks the time. The error must name its index, 3, and the
  // level's index within it, 0.
  auto wrong = Changed(other, R"({"Maps": [)" + map(timed) + "," + map(timed) + "," + map(timed) +
                                  "," + map(untimed) + "]}");
  try {
    // The list is checked while the manager is built, so no level has to be asked for. Without an
    // error the next line fails the test.
    CyberManager(played, book, wrong, now->archive, giver, parameters);
    FAIL();
  } catch (const engine::ContentError& error) {
    EXPECT_STREQ(error.what(),
                 "StaticData/Classic/Cyber.json: Maps[3].Levels[0] needs a TimeOnStart");
  }
}

TEST_F(ClassicLevels, that_ship_keep_all_rules_and_a_broken_one_is_reported) {
  // Each broken rule in the shipped lists becomes a failure of its own, so one run shows them all.
  for (const auto& problem : FindListProblems(resources, staticData)) ADD_FAILURE() << problem;
  const ::test::Folder folder;
  // One list breaks several rules at once, and the campaign's file is absent. The check has to
  // collect all problems and may not stop at the first.
  auto wrong = Changed(folder, R"({"Maps": [{"Name": "A", "Levels": []},
    {"Name": "B", "Levels": [{"Like": 400, "LevelLength": 20.3}]}]})");
  const auto problems = FindListProblems(wrong, staticData);
  for (const char* problem :
       {"Cyber: A: Levels is empty", "Cyber: B: Levels[0].Like: there is no level 400",
        "Cyber: B: Levels[0].LevelLength should be between 500 and 100000 but is 20.3",
        "StaticData/Classic/Campaign.json is missing"})
    EXPECT_NE(std::ranges::find(problems, problem), problems.end()) << problem;
  // Unlike the check above, the book throws at the first bad row. The row before it is good, so
  // the message must name index 1, together with the list's name that was passed in.
  try {
    LevelBook(wrong, staticData).Make({{.Like = 9}, {.Like = 400}}, "Races.json: Levels");
    ADD_FAILURE() << "a missing level was accepted";
  } catch (const engine::ContentError& error) {
    EXPECT_STREQ(error.what(),
                 "StaticData/Classic/Races.json: Levels[1].Like: there is no level 400");
  }
}

TEST_F(ClassicLevels, that_were_added_wrongly_to_the_campaign_are_reported) {
  const ::test::Folder folder;
  // The folder would otherwise hold the campaign alone. These two lists are copied to it so that
  // their absence does not add problems.
  for (const char* list : {"LevelLengths.json", "BonusRewards.json"})
    std::filesystem::copy(engine::Resources::FindFolder() / list, folder.path / list);
  // All three levels belong to the first zone. The four empty zones that follow bring the number
  // to five, one more than the map can show.
  std::string zones = R"({"Name": "A", "Levels": 3})";
  for (int i = 1; i < 5; ++i) zones += R"(, {"Name": "B", "Levels": 0})";
  // The first win opens level 1 as it should. The second reward has the value 2 but no kind, so
  // nothing opens level 2, and that level also has police where the traffic is not the densest.
  auto wrong = Changed(folder, R"({"Zones": [)" + zones + R"(], "Levels": [
    {"Like": 400, "WinRewards": [{"Kind": "NewJob", "Value": 1}]},
    {"Like": 400, "WinRewards": [{"Value": 2}]}, {"Like": 400, "PoliceCount": 1}]})",
                       "Campaign");
  const auto problems = FindListProblems(wrong, staticData);
  // Each problem must be listed exactly once, so a rule that is checked twice fails here as well.
  for (const char* problem :
       {"Campaign: Zones: the map has room for 4, and there are 5",
        "Campaign: Levels: there should be a multiple of 4, not 3",
        "Campaign: Levels[2].PoliceCount should be 0, as its traffic is not the densest",
        "Campaign: Levels[1].WinRewards: no NewJob 2 opens the next level"})
    EXPECT_EQ(std::ranges::count(problems, problem), 1) << problem;
}

TEST_F(ClassicLevels, of_the_campaign_take_their_length_from_the_list_of_lengths) {
  // Lengths are found by the number of the level, but bonus rewards by the count of bonus levels.
  // Index 1 there is the second bonus level, which is level 9.
  parameters.LevelSettings._settings[2]._length = 4321;
  parameters.BonusLevelSettings._settings[1]._reward = 765;
  const JobManager campaign = Campaign();
  EXPECT_EQ(campaign.GetLevel(2).LevelLength, 4321);
  EXPECT_EQ(campaign.GetLevel(9).Reward, 765) << "the second bonus level";
  // The lengths are matched by place. The first level keeps its own 900, the second gets 200, and
  // the third finds no entry, although the first length was not used.
  LevelRows list{.Levels = {{.LevelLength = 900, .Reward = 5}, {}, {}}};
  try {
    FillIn(list.Levels, {100, 200}, {});
    ADD_FAILURE() << "a missing length was accepted";
  } catch (const engine::ContentError& error) {
    EXPECT_NE(std::string_view(error.what()).find("Campaign.json: Levels[2] has no LevelLength"),
              std::string_view::npos);
  }
  // The list is still there after the error, so it shows that the length from the list did not
  // replace the level's own.
  EXPECT_EQ(list.Levels[0].LevelLength, 900) << "its own";
}

TEST_F(ClassicLevels, have_no_quiet_stretches_even_if_the_copied_level_has_them) {
  constexpr int Quiet = 25;
  // Makes sure that the copied level really is quiet. Otherwise the next line would hold without
  // any change to the rate.
  ASSERT_LT(staticData.ForLevel(Quiet).DefaultTrafficSettings.SpawnRateCoefficient, 0.9f);
  EXPECT_EQ(book.Make({{.Like = Quiet}}).at(0).DefaultTrafficSettings.SpawnRateCoefficient, 1);
}

TEST_F(ClassicLevels, an_id_below_0_makes_a_bonus_level) {
  LevelRows list{.Levels = {{.ID = 5, .Like = 9}, {.Like = 9}, {.Like = 9}}};
  // The police row is there for the step below that gives out the IDs.
  list.Levels[1].PoliceCount = 1;
  list.ConvertToExplicitType();
  // An ID that the list sets is kept. A row without one gets its index.
  EXPECT_EQ(book.Make(list.Levels).at(0).ID, 5);
  EXPECT_EQ(book.Make(list.Levels).at(1).ID, 1) << "its place";
  list.SetPoliceLevelsID();
  // The ID is the negative of 1000 plus the index, so the third row has -1002. Converting the list
  // turns it into 1002 and makes the row a bonus level.
  EXPECT_EQ(list.Levels[2].ID, -1002);
  // These levels are made while the IDs are still negative. They are compared below with the list
  // after its conversion, so both ways must lead to the same result.
  const auto ridden = book.Make(list.Levels);
  list.ConvertToExplicitType();
  for (size_t i = 0; i < 3; ++i) {
    EXPECT_EQ(list.Levels[i].ID, 1000 + static_cast<int>(i));
    EXPECT_EQ(list.Levels[i].Type, LevelType::Bonus);
    EXPECT_EQ(ridden[i].ID, list.Levels[i].ID) << "an unconverted list gives the same levels";
    // A bonus level has no traffic options of its own, even though the level it copies is a usual
    // one.
    EXPECT_TRUE(ridden[i].NewTrafficSettings.Options.empty());
  }
}

}  // namespace
}  // namespace classic::test
