/*
 * Checks which gift a returning player finds, what it pays and how the slots of the week look. A
 * check moves the clock where needed and calls Visit, which restarts the game, so what is compared
 * has passed through the saved files. The fixture keeps the folder and the clock over these
 * restarts and builds the gifts anew from the current launch.
 */
#include "classic/purse/daily_gifts.h"
#include "classic_purse/player.h"
#include "data/firebase_parameters.h"
#include "engine/content/resources.h"

namespace classic {
namespace {

using game::legacy::DailyBonusVariantType;

class Gifts : public test::Player {
 protected:
  engine::Resources resources{engine::Resources::FindFolder("assets")};
  game::legacy::FirebaseParameters parameters{{std::vector<float>(50, 2000), {}}};

  /// Starts the program again and returns the gifts as the menu sees them.
  DailyGifts Visit() {
    Restart();
    // Restart has replaced the archive and the stats, so both helpers are rebuilt from the new
    // ones. The patterns come first because the giver takes them.
    patterns.emplace(now->archive);
    giver.emplace(now->stats, *patterns);
    return {now->stats, now->archive, *giver, clock, parameters, resources};
  }
  int Gems() { return now->stats.RegularCurrency(); }
  /// Returns a letter for each day of the week: x for a taken gift, m for a missed one, ! for
  /// today's, . for later ones.
  std::string Week(DailyGifts&& gifts) {
    std::string week;
    // The slot's value is the index into the letters, so they must keep the order of its enum: 0
    // gives x and 2 gives !.
    for (int day = 1; day <= DailyGifts::Week; ++day)
      week += "xm!."[static_cast<int>(gifts.SlotOf(day))];
    return week;
  }

  // Both are empty until the first Visit, so a test must call it before it uses them.
  std::optional<UnlockedPatterns> patterns;
  std::optional<GiftGiver> giver;
};

TEST_F(Gifts, come_once_a_day_and_grow_if_no_day_is_missed) {
  // The rows share one saved game, so their order matters. April 15 pays 800 and each day in a row
  // adds 100: April 16 counts as 900 though nothing is paid, so April 17 pays 1000.
  const struct {
    engine::Date date;
    int gems;  // gems of the gift; 0 if there is no gift at this time
    const char* why;
  } visits[] = {{{2026, 3, 10, 12}, 500, "the first"},
                {{2026, 3, 10, 23, 59}, 0, "the same day"},
                {{2026, 3, 11, 2, 59}, 0, "a day begins at three"},
                {{2026, 3, 11, 3, 1}, 600, "the next one"},
                {{2026, 3, 12, 9}, 700, "and the next"},
                {{2026, 3, 11, 22}, 0, "he flew west"},
                {{2026, 3, 12, 10}, 0, "and has had that day"},
                {{2026, 4, 12, 9}, 500, "a month left out"},
                {{2031, 1, 1, 9}, 500, "the clock is ahead"},
                {{2026, 4, 13, 9}, 0, "the clock is right again"},
                {{2026, 4, 14, 9}, 700, "nobody waits until 2031, and no day in a row is lost"},
                {{1970, 1, 2, 9}, 0, "an empty battery"},
                {{2026, 4, 14, 19}, 0, "he had that day"},
                {{2026, 4, 15, 9}, 800, "and goes on from it"},
                {{2026, 4, 18, 9}, 500, "the clock is three days ahead"},
                {{2026, 4, 16, 9}, 0, "it is right again"},
                {{2026, 4, 17, 9}, 1000, "no day in a row is lost"},
                {{2026, 4, 18, 9}, 0, "he had that day when the clock was ahead"},
                {{2026, 4, 19, 9}, 1200, "and it counts for the row"}};
  int total = 0;
  for (const auto& visit : visits) {
    clock.now = visit.date;
    EXPECT_EQ(Visit().ChargeDailyReward().value_or(0), visit.gems) << visit.why;
    // The check itself raises the running total, so it cannot be removed alone.
    EXPECT_EQ(Gems(), total += visit.gems) << visit.why;
  }
}

TEST_F(Gifts, of_the_week_can_be_taken_once_and_missed_ones_for_a_video) {
  EXPECT_EQ(Week(Visit()), "!......");
  auto first = Visit();
  first.TakeToday();
  first.TakeToday();
  EXPECT_EQ(Gems(), 500);
  EXPECT_EQ(Week(Visit()), "x......");
  clock.Pass(24);
  EXPECT_EQ(Week(Visit()), "x!.....");
  clock.Pass(48);
  EXPECT_EQ(Week(Visit()), "xmm!...");
  auto fourth = Visit();
  // Day 3 raises the 10 tickets of a new player to 13, once. Day 4 is today's gift and not a
  // missed one, so the last call must leave it.
  fourth.TakeMissed(3);
  fourth.TakeMissed(3);
  fourth.TakeMissed(4);
  EXPECT_EQ(now->stats.GoldCurrency(), 13);
  EXPECT_EQ(Gems(), 500);
  EXPECT_EQ(Week(Visit()), "xmx!...");
  Visit().TakeToday();
  const auto today = std::exchange(clock.now, {1970, 1, 2, 12});
  EXPECT_EQ(Week(Visit()), "xmxx...") << "a wrong clock";
  clock.now = today;
  EXPECT_EQ(Week(Visit()), "xmxx...") << "the clock is right again";
  clock.Pass(24);
  EXPECT_EQ(Week(Visit()), "xmxx!..");
  clock.Pass(24 * 30);
  EXPECT_EQ(Week(Visit()), "!......");
}

TEST_F(Gifts, of_a_missed_day_are_lost_or_wait_depending_on_the_variant) {
  const struct {
    DailyBonusVariantType variant;
    const char* week;
    int first;  // gems of the gift on the first day
  } variants[] = {{DailyBonusVariantType::Reset, "!......", 300},
                  {DailyBonusVariantType::Nothing, "x!.....", 500}};
  for (const auto& [variant, week, first] : variants) {
    parameters.DailyBonusVariant = variant;
    clock.Pass(24 * 30);
    Visit().TakeToday();
    EXPECT_EQ(Gems(), first);
    clock.Pass(72);
    EXPECT_EQ(Week(Visit()), week);
    // Empties the saved game, so that the second variant starts without the 300 gems of the first.
    // Pending changes are written before the files are deleted, not after.
    now->archive.WriteFiles();
    now->files.DeleteAll();
  }
}

TEST_F(Gifts, unlock_a_colour_for_good) {
  // Called for its side effect: it fills giver and patterns.
  Visit();
  giver->Give({.Type = BonusType::Skin, .CarID = 4, .SkinID = 12});
  giver->Give({.Type = BonusType::Skin, .CarID = 4, .SkinID = 12});
  Visit();
  EXPECT_TRUE(patterns->IsUnlocked(4, 12));
  EXPECT_FALSE(patterns->IsUnlocked(4, 1));
}

}  // namespace
}  // namespace classic
