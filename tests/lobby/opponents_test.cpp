// Tests how the lobby finds an opponent, and the race that follows.
#include "../flow/whole_game.h"
#include "content/loading_curtain.h"
#include "hud/race_signs.h"
#include "hud/racer_info.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "road/rhd_flipper.h"
#include "social/match_making_window.h"
#include "social/racer_card.h"
#include "support/own_level.h"

namespace game {
namespace {

// A game in the lobby with a player who has 10 cups. The constructor returns when START can be
// pressed, so tests can press buttons at once. `change` selects the level used and `hasNetwork`
// whether opponents can be searched.
struct Searching : WholeGame {
  explicit Searching(int level, std::function<void(ScriptableAccident&)> change = nullptr,
                     bool hasNetwork = true)
      : WholeGame({.level = level,
                   .hasNetwork = hasNetwork,
                   .hasLobby = true,
                   .change = change,
                   .player = [](PlayerData& player) {
                     player.OnceShowedWindowsData = {OnceShowedWindowTypeId::FirstBikeWindow};
                     player.Profile.Cup = 10;
                   }}) {
    EXPECT_TRUE(RunUntil([this] { return Find("START").has_value(); })) << Buttons();
  }

  /// Waits for the race, and wants to pause it before GO. Returns false unless all bikes stand
  /// still until GO, then ride, and then the pause opens.
  bool BeginsWithGo() {
    // Applies one test to the player and all rivals. It is false while there is no player.
    const auto has = [this](auto fits) {
      return race.player && fits(*race.player) &&
             std::ranges::all_of(race.rivals, [&](auto& bike) { return fits(*bike); });
    };
    if (!RunUntil([&] { return race.rivals.size() == 2; })) return false;
    // The finger and the Back key are both held from before GO until the pause has opened. The
    // pause must therefore wait for GO by itself.
    input.Press(engine::Vector2{720, 600});
    Frame();
    input.Press(engine::Key::Back);
    if (!RunUntilIn<LevelStates::RaceLoop>()) return false;
    // The z of the start marks is the zero point for the distances below.
    const float line = race.startMarks->transform.Position().z;
    const auto isAt = [&](float from, float to) {
      return has([&](const engine::SceneObject& bike) {
        const float way = bike.transform.Position().z - line;
        return from <= way && way <= to;
      });
    };
    // Measured when the race loop begins: no bike may be more than 0.1 m from the line, the signal
    // is there, the curtain is gone and the timer has hardly started.
    const bool isReady = isAt(-0.1f, 0.1f) && game.world.Find<StartSignal>() &&
                         !game.world.Find<LoadingCurtain>() &&
                         Get<TimerService>().RawValue() < 0.1f;
    const bool isPaused = RunUntilIn<LevelStates::Pause>(2);
    input.Release(engine::Key::Back);
    input.Release();
    // isAt() reads the positions again. By the time of the pause, each bike must have covered 10
    // to 100 m.
    return isReady && isPaused && isAt(10, 100);
  }
};

TEST(Opponents, the_opponent_that_was_found_rides_in_the_race) {
  Searching lobby(5, test::BecomesOwn("city"));
  ASSERT_TRUE(lobby.Press("RACE RIVALS"));
  const auto window = lobby.game.world.Find<MatchMakingWindow>();
  ASSERT_TRUE(window);
  std::string found, companion;
  // Copies the texts at the moment of the find, because the window is gone when they are compared
  // with the race.
  window->Found.Add(&lobby.game.world, [&] {
    found = window->rivalInfo->racerName->text;
    companion = window->otherRivals->text;
  });
  ASSERT_TRUE(lobby.RunUntil([&] { return !found.empty(); }, 5));
  ASSERT_TRUE(lobby.BeginsWithGo()) << lobby.log.Errors();
  EXPECT_FALSE(window);
  ASSERT_EQ(lobby.race.rivals.size(), 2);
  const auto name = [&](size_t rival) {
    return lobby.race.rivals.at(rival)->GetInChildren<RacerInfoUI>()->name->text;
  };
  EXPECT_EQ(name(0), found);
  // The window shows the second rival with "+ " before the name.
  EXPECT_EQ("+ " + name(1), companion);

  const std::string other = name(1);
  const auto first = lobby.race.player;
  ASSERT_TRUE(lobby.Press("RESTART"));
  // Waits until the old player is destroyed. Otherwise BeginsWithGo() could accept the two rivals
  // of the race that is ending.
  ASSERT_TRUE(lobby.RunUntil([&] { return !first; }));
  ASSERT_TRUE(lobby.BeginsWithGo());
  ASSERT_EQ(lobby.race.rivals.size(), 2);
  EXPECT_EQ(name(0), found) << "a restart must not change the rivals";
  EXPECT_EQ(name(1), other);
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Opponents, the_search_can_be_cancelled_and_needs_a_network) {
  Searching lobby(5, test::BecomesOwn("city"));
  ASSERT_TRUE(lobby.Press("RACE RIVALS"));
  lobby.Run(1);
  lobby.input.Press(engine::Key::Back);
  lobby.Frame();
  lobby.input.Release(engine::Key::Back);
  ASSERT_TRUE(lobby.RunUntil([&] { return lobby.Find("START").has_value(); }));
  // As long as the other test allows for finding an opponent, so a search that goes on unseen
  // would start a race.
  lobby.Run(5);
  EXPECT_TRUE(lobby.levelMachine.IsIn<LevelStates::Garage>()) << "no race has begun";
  EXPECT_EQ(lobby.log.Errors(), "");

  Searching offline(5, test::BecomesOwn("city"), false);
  ASSERT_TRUE(offline.Press("RACE RIVALS"));
  offline.Run(1);
  EXPECT_FALSE(offline.game.world.Find<MatchMakingWindow>());
  EXPECT_EQ(offline.Count("Window/PopupInfo"), 1);
}

TEST(Opponents, each_card_is_below_its_rider) {
  for (const bool isLeft : {false, true}) {
    Searching lobby(5, test::BecomesOwn("city"));
    lobby.Get<RHDFlipper>().DriveOnLeft(isLeft);
    // Loads the lobby again after the side has changed.
    lobby.Get<GameStateMachine>().Enter<GameStates::LoadGarage>(5);
    ASSERT_TRUE(lobby.Press("RACE RIVALS"));
    lobby.Run(1);
    const auto window = lobby.game.world.Find<MatchMakingWindow>();
    ASSERT_TRUE(window);
    const auto& you = *window->playerInfo->Get<engine::Rectangle>();
    const auto& rival = *window->rivalInfo->Get<engine::Rectangle>();
    // The player's card is on the right exactly when driving on the left, and on the left
    // otherwise.
    EXPECT_EQ(you.ScreenPosition().x > rival.ScreenPosition().x, isLeft);
  }
}

TEST(Trophies, change_only_in_races_against_rivals) {
  struct Case {
    const char* level;
    const char* way;
    RaceResult result;
    int after;
  };
  // All start with 10 cups. In the city a win gives 10 and a defeat takes 5, even with the plain
  // START button. The pier has no rivals, so a win leaves 10.
  for (const Case& c : {Case{"city", "RACE RIVALS", RaceResult::Won, 20},
                        {"city", "START", RaceResult::Lost, 5},
                        {"pier", "START", RaceResult::Won, 10}}) {
    Searching lobby(5, test::BecomesOwn(c.level));
    ASSERT_TRUE(lobby.Press(c.way));
    ASSERT_TRUE(lobby.RunUntilIn<LevelStates::RaceLoop>());
    // Ends the race directly, so the result doesn't depend on how the bikes ride.
    lobby.Get<Race>().End(c.result, 1);
    EXPECT_EQ(lobby.Player().Profile.Cup, c.after) << c.level << " " << c.way;
  }
}

TEST(Opponents, a_level_without_rivals_has_no_search) {
  Searching lobby(7, test::BecomesOwn("pier"));
  // Proves that the menu is shown, so the other button is missing on purpose and not just late.
  EXPECT_TRUE(lobby.Find("MISSIONS"));
  EXPECT_FALSE(lobby.Find("RACE RIVALS"));
}

}  // namespace
}  // namespace game
