// The countdown after a pause: no other words may stand where its numbers are.
#include "classic/missions/conditions_progress.h"
#include "classic/missions/mission_manager.h"
#include "flow/whole_game.h"
#include "hud/covers_names.h"
#include "menu/pause_window.h"

namespace game {
namespace {

/// Pauses the race and taps RESUME at once. Returns the words behind the first number.
std::string WordsBehindCountdown(WholeGame& game) {
  EXPECT_TRUE(game.Press("Pause")) << game.Buttons();
  EXPECT_TRUE(game.Press("RESUME")) << game.Buttons();
  game.Run(0.1);
  // Looked up only after the 0.1 s, when the first number stands on the screen and its area can be
  // measured.
  const auto figure = game.game.world.Find<PauseWindow>()->figure;
  const engine::Box place = CoversNames::AreaOf(*figure);
  std::string words;
  for (const auto& text : game.game.world.FindAll<engine::Text>()) {
    // The number itself would always overlap its own place, and empty or unseen texts disturb
    // nobody.
    if (text == figure || text->text.empty() || !text->IsSeen()) continue;
    const engine::Box own = CoversNames::AreaOf(*text);
    // Gap between the two boxes on each axis, negative where they overlap. With widths of 100 and
    // 60 and centres 70 apart, it is 70 - 80 = -10. Boxes share an area only if both axes are
    // negative, so the larger value decides, and boxes that merely touch give 0 and do not count.
    const engine::Vector2 away =
        glm::abs(own.Center() - place.Center()) - (own.Size() + place.Size()) / 2.f;
    if (std::max(away.x, away.y) < 0) words += text->text + "\n";
  }
  return words;
}

TEST(Countdown, stands_alone_while_the_name_of_the_level_is_shown) {
  WholeGame race({.level = 12});
  ASSERT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>());
  race.Run(2.4);
  // Without the label on the screen, the check below would pass without testing anything.
  EXPECT_TRUE(race.game.world.FindByName("GameHud")->Find("Middle/LevelLabel"));
  EXPECT_EQ(WordsBehindCountdown(race), "");
}

TEST(Countdown, stands_alone_in_the_classic_game) {
  for (const bool hasMessage : {false, true}) {
    WholeGame run({.level = {},
                   .scene = "ClassicSplash/Normal",
                   .settings = [](engine::SettingsStore& s) { s.SetInt("LaunchCount", 1); }});
    ASSERT_TRUE(run.RunUntilIn<LevelStates::RaceLoop>());
    if (hasMessage) {
      run.Run(2);
      // Lifts the progress of the active missions to their targets, so that the call below has
      // something to announce when the pause begins.
      for (classic::Mission* mission : run.Get<classic::MissionManager>().List().ActiveMissions())
        mission->Condition().Current = mission->Condition().Target;
      run.Get<classic::ConditionsProgress>().TrackedMissionChanged();
      run.Run(0.5);
    }
    EXPECT_EQ(WordsBehindCountdown(run), "") << hasMessage;
  }
}

}  // namespace
}  // namespace game
