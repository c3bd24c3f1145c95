/*
 * Checks how nicknames for rivals are made, from the changes to single words up to the service
 * that hands them out. The word changes are compared with fixed results, while the generator and
 * the service run with fixed random seeds.
 */
#include <set>

#include "social/name_mutations.h"
#include "social/name_service.h"
#include "support/new_game.h"

namespace game {
namespace {

TEST(Nicknames, of_rivals_look_like_names_that_players_choose) {
  struct Case {
    Letters made, wanted;
  };
  // UpperEvery with 2 raises letters 0, 2 and 4 and leaves the rest as they are. In the last case
  // the name already has an underscore and gets no more signs.
  for (const Case& c : {Case{UpperEvery(u"rocket", 1), u"ROCKET"},
                        {UpperEvery(u"rocket", 2), u"RoCkEt"},
                        {UpperEvery(u"Rocket", 1), u"Rocket"},
                        {Capitalise(u"ракета"), u"Ракета"},
                        {Insert(u"abc", 0, 2, u"_", true), u"_a_b_c_"},
                        {Insert(u"abc", 1, 2, u"-", false), u"a-b-c"},
                        {Insert(u"abc", 0, 1000, u"**", true), u"**abc**"},
                        {Insert(u"a_c", 0, 1000, u"**", true), u"a_c"}})
    EXPECT_EQ(ToText(c.made), ToText(c.wanted));
}

TEST(Nicknames, differ_from_every_taken_name_in_any_spelling) {
  for (int seed = 0; seed < 300; ++seed) {
    engine::random::Seed(seed);
    NameGenerator names({"rocket", "max", "rocket"});
    names.SetUnallowableNames({"RoCKet"});
    for (const auto& name : names.Generate(5))
      EXPECT_NE(ToText(LowerCase(ToLetters(name))), "rocket") << "with seed " << seed;
  }
}

TEST(Nicknames, never_run_out) {
  NameGenerator taken({"rocket"}), none({});
  taken.SetUnallowableNames({"rocket", "r0cket"});
  EXPECT_EQ(taken.Generate(50).size(), 50);
  // With no words to build on, the generator falls back on a plain name.
  EXPECT_TRUE(none.Generate(1)[0].starts_with("Player_"));
}

struct Opponents : test::NewGame {};

TEST_F(Opponents, keep_different_names_through_many_races) {
  engine::random::Seed(1);
  auto& names = Get<NameService>();
  std::set<std::string> seen;
  constexpr int Races = 300, Rivals = 3;
  for (int i = 0; i < Races * Rivals; ++i) {
    const auto name = names.RandomName();
    EXPECT_LE(ToLetters(name).size(), NameGenerator::LongestName);
    seen.insert(name);
  }
  // Of 900 names more than 891 must differ, so at most 8 may be repeats.
  EXPECT_GT(seen.size(), Races * Rivals * 0.99);
}

}  // namespace
}  // namespace game
