// Taps each button of both games twice. If another button has appeared in the same place, the
// second tap must not press it.
#include "classic/menu/menu_pages.h"
#include "classic/purse/player_stats.h"
#include "engine/sdk/ads.h"
#include "engine/ui/ui.h"
#include "finish/end_game_window.h"
#include "flow/whole_game.h"
#include "menu/finished_lessons.h"
#include "support/folder.h"
#include "ui/window_service.h"

namespace game {
namespace {

using engine::Button;

// The sum has to be set after FinishLessons, which gives the player 1000.
void LeaveMoneyForOneUpgrade(PlayerData& player) {
  FinishLessons(player);
  player.Progress.Money = 60;
}
// FinishLessons marks all lessons as seen, so this one is taken out again afterwards and the lobby
// can still show it.
void AskForSecondBike(PlayerData& player) {
  FinishLessons(player);
  std::erase(player.TutorialsProgress.ShowedTutorials, TutorialTypeId::LobbyBuyMoto);
}

/// Returns the text on a button without its digits, which may change.
std::string Words(const Button& button) {
  // Two readings are compared to see whether a button has changed its meaning. Inactive texts are
  // left out, because the player cannot read them.
  std::string words;
  for (const auto& text : button.object.GetAllInChildren<engine::Text>())
    if (text->object.IsActive()) words += text->text;
  std::erase_if(words, [](char letter) { return std::isdigit(letter); });
  return words;
}

/// Taps each button, waits, and taps the same place again. If another button is now in this place,
/// or if its text has changed, the second tap must do nothing. Each button is tested in a new game.
void TapAllTwice(std::string_view place, const std::function<void(WholeGame&)>& open, Setup setup,
                 const std::function<std::string(WholeGame&)>& whatHeHas) {
  constexpr std::array Gaps{0.1, 0.4, 0.7, 0.9};  // time between the two taps, s
  // Only a placeholder that lets the loop start. The real number is known once the first game has
  // opened its screen, and is set again in each round.
  size_t count = 1;
  int others = 0;
  for (size_t number = 0; number < count; ++number)
    for (const float side : {0.2f, 0.8f}) {
      // A tap may spend money or leave the screen, so no game is used for two buttons.
      WholeGame game(setup);
      open(game);
      auto buttons = game.Interface().Touchables();
      // Keeps only buttons that can be pressed now; other things that take touches are no subject
      // of this test.
      std::erase_if(buttons, [](const auto& thing) {
        return !thing.isInteractable || !engine::Cast<Button>(*thing.element);
      });
      count = buttons.size();
      // Throws if a new game shows fewer buttons than the last one, or if the first shows none.
      const auto& [tapped, path, middle, _] = buttons.at(number);
      const engine::Box box = tapped->LocalBox();
      // A point at 20% or 80% of the width and half the height. A button that appears later may
      // cover only one end of this one, so both ends are tried.
      engine::Vector2 at = tapped->ToScreen(box.Low() + engine::Vector2{side, 0.5f} * box.Size());
      // Something else may lie over that end, and then the middle is tapped instead.
      if (game.Interface().TopmostAt(at) != tapped) at = middle;
      // Must be read before the first tap, which may change the text.
      const std::string words = Words(static_cast<const Button&>(*tapped));
      const auto tap = [&] {
        game.input.Press(at);
        game.Frame();
        game.input.Release();
        game.Frame();
      };
      tap();
      // Spreads the gaps over the buttons instead of trying all for each. Button 0 gets 0.1 s on
      // the left and 0.4 s on the right, button 1 gets 0.7 and 0.9, and button 2 starts again at
      // 0.1.
      const double gap = Gaps[(2 * number + (side > 0.5f)) % Gaps.size()];
      game.Run(gap);
      const auto there = game.Interface().TopmostAt(at);
      const auto* button = there ? engine::Cast<Button>(*there) : nullptr;
      // Nothing to test if no button is there now, or if the same one still says the same: a
      // second tap may then repeat the first.
      if (!button || (there == tapped && Words(*button) == words)) continue;
      ++others;
      // Taken after the gap, so that what the first tap has done is not blamed on the second.
      const std::string before = whatHeHas(game);
      tap();
      // Gives slower effects, such as a change of state or an ad, time to show.
      game.Run(2);
      EXPECT_EQ(whatHeHas(game), before) << place << ": " << path << ", and " << gap << " s later "
                                         << (there ? there->object.Path() : "");
    }
  // Fails if no second tap ever met a changed button, since the whole run would then have proved
  // nothing.
  EXPECT_GT(others, 0) << place;
}

// Packs what a stray tap could change into one string: progress, missions, bought bikes, the state
// of the level and the running ad. A change outside these goes unnoticed.
std::string InTheLiveGame(WholeGame& game) {
  const PlayerData& player = game.Player();
  std::string all = engine::ToJson(player.Progress) + engine::ToJson(player.Mission);
  for (const CarData& bike : player.Moto.Bought) all += engine::ToJson(bike);
  all += game.levelMachine.ActiveStateName();
  return all + (game.game.ads.Running() ? game.game.ads.Running()->place : "");
}

/// Waits for the lobby, and then presses the buttons in `ways`, one after another.
std::function<void(WholeGame&)> Lobby(std::vector<const char*> ways = {}) {
  // Copies the list, because the function is called long after the argument is gone.
  return [ways](WholeGame& game) {
    ASSERT_TRUE(game.RunUntil([&] { return game.Find("START") && !game.Find("Container"); }));
    game.Run(2);
    for (const char* way : ways) {
      ASSERT_TRUE(game.Press(way)) << game.Buttons();
      game.Run(2);
    }
  };
}
// Opens the window directly through the service, so the race needs no finish. `seconds` decides
// which moment of its animation is tapped.
std::function<void(WholeGame&)> InRace(WindowTypeId window, double seconds) {
  return [window, seconds](WholeGame& game) {
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    game.Run(1);
    const auto opened = game.Get<IWindowService>().OpenWindow(window).Result();
    // Null for windows of another type, such as the pause, which need no data.
    if (const auto result = opened->Get<EndGameWindow>())
      result->Display(1, {{ClubTypeId::Rookie, 5, 8, 7}}, {{MotoTypeId::CrossTuning4, 33, 66}});
    game.Run(seconds);
  };
}

TEST(SecondTaps, never_press_another_button_in_the_live_game) {
  struct Case {
    const char* place;
    std::function<void(WholeGame&)> open;
    // The defaults let most rows name only a place and a way to it.
    void (*player)(PlayerData&) = FinishLessons;
    bool hasLobby = true;
  };
  const Case cases[] = {
      {"lobby", Lobby()},
      {"lobby of a poor player", Lobby(), LeaveMoneyForOneUpgrade},
      {"lesson", Lobby(), AskForSecondBike},
      {"garage", Lobby({"GARAGE"})},
      {"upgrades", Lobby({"GARAGE", "UPGRADE"}), LeaveMoneyForOneUpgrade},
      {"shop", Lobby({"OUTFIT"})},
      {"missions", Lobby({"MISSIONS"})},
      {"settings", Lobby({"SETTINGS"})},
      {"pause", InRace(WindowTypeId::Pause, 1), FinishLessons, false},
      {"a new club", InRace(WindowTypeId::EndGame, 5), FinishLessons, false},
  };
  for (const auto& [place, open, player, hasLobby] : cases)
    TapAllTwice(place, open, {.level = 12, .hasLobby = hasLobby, .player = player}, InTheLiveGame);
}

TEST(SecondTaps, never_press_another_button_in_the_classic_menu) {
  const ::test::Folder folder;
  const auto hasPlayed = [](engine::SettingsStore& settings) {
    settings.SetInt("LaunchCount", 1);
    settings.SetInt("Progress", 20);
  };
  // The counterpart of InTheLiveGame: both currencies, the scene and the running ad.
  const auto has = [](WholeGame& game) {
    const auto& stats = game.Get<classic::PlayerStats>();
    return fmt::format("{} {} {} {}", stats.RegularCurrency(), stats.GoldCurrency(),
                       game.game.world.ActiveScene().name,
                       game.game.ads.Running() ? game.game.ads.Running()->place : "");
  };
  using enum classic::MenuPage;
  for (const classic::MenuPage page : {Main, Map, Garage, Shop, Missions}) {
    const auto open = [page](WholeGame& game) {
      game.Run(4);
      // Messages may cover the menu at the start, one after another. Each is closed if it is
      // there, and the pause after it lets the next one appear.
      for (const char* news : {"/COLLECT", "/LATER", "/LATER", "/LATER", "/LATER"}) {
        if (game.Find(news)) game.Press(news);
        game.Run(1);
      }
      // Opens the page by a call, so that the way there does not depend on the buttons under test.
      game.game.world.Find<classic::MenuPages>()->Open(page);
      game.Run(2);
    };
    TapAllTwice(engine::NameOf(page), open,
                {.level = {}, .scene = "ClassicSplash", .settings = hasPlayed}, has);
  }
}

}  // namespace
}  // namespace game
