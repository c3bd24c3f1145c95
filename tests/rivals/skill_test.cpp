// Tests how the strength of the rivals follows the player's results.
#include "rivals/player_skill_service.h"

#include "support/new_game.h"

namespace game {
namespace {

struct Skill : test::NewGame {};

TEST_F(Skill, rises_with_wins_and_falls_with_losses_within_its_limits) {
  data.balance->Gameplay.Skill = {};  // uses the rules from the code instead of the shipped ones
  auto& skill = Get<PlayerSkillService>();
  struct Case {
    float before;
    const char* races;
    float after;
  };
  for (const Case& c : {Case{1, "WW", 1.05f},
                        {1, "WL", 1},
                        {1, "LL", 0.75f},
                        {1, "W", 1},
                        {0.6f, "LL", 0.5f},
                        {1.98f, "WW", 2},
                        {3, "", 2}}) {
    player.Progress.Skill = {.Value = c.before};
    for (const char* race = c.races; *race; ++race)
      *race == 'W' ? skill.RegisterWin() : skill.RegisterLose();
    EXPECT_FLOAT_EQ(skill.Value(), c.after) << c.before << c.races;
  }
}

}  // namespace
}  // namespace game
