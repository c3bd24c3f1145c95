// Tests the lobby between two races, as a player uses it.
#include "../flow/whole_game.h"
#include "../support/folder.h"
#include "content/loading_curtain.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/graphics.h"
#include "engine/sdk/ads.h"
#include "garage/garage_service.h"
#include "garage/upgrade_service.h"
#include "lobby/input_player_name.h"
#include "lobby/level_field.h"
#include "lobby/lobby_hud.h"
#include "lobby/progress_options.h"
#include "lobby/upgrades_viewer.h"
#include "missions/mission_service.h"
#include "riders/combined_skin_viewer.h"
#include "riders/personage_control.h"
#include "road/rhd_flipper.h"
#include "save/i_save_load_service.h"
#include "shop/shop_view.h"
#include "support/own_level.h"
#include "ui/kit/kit.h"
#include "ui/spotlight.h"

namespace game {
namespace {

using namespace LevelStates;

/// Marks all lessons and introductions as seen.
void MarkAllSeen(PlayerData& player) {
  // Levels count from 0, so this player has won the levels shown as 1 to 3 and stands on the one
  // shown as 4.
  player.Progress.Level = 3;
  player.OnceShowedWindowsData = {OnceShowedWindowTypeId::FirstBikeWindow};
  // Goes through the table of the enum, so a lesson added there later counts as seen too.
  for (const auto& [value, name] : engine::TableOf<TutorialTypeId>().Entries())
    player.TutorialsProgress.ShowedTutorials.push_back(static_cast<TutorialTypeId>(value));
  // Tests below calculate with this sum, such as 1000 - price after a purchase.
  player.Progress.Money = 1000;
}

// A whole game that starts in the lobby. A test constructs it, calls Open() to wait for the
// curtain, and then presses buttons by their texts or object names. Unless a test gives its own
// setup, the player has seen all lessons and has 1000 coins.
struct Lobby : WholeGame {
  explicit Lobby(Setup setup = {.player = MarkAllSeen}) : WholeGame(WithLobby(std::move(setup))) {}
  static Setup WithLobby(Setup setup) {
    setup.hasLobby = true;
    setup.level = {};
    // A test that gives a folder keeps the level empty, so the progress of the player decides
    // where the game starts. Without a folder, `level` and `change` of the given setup are
    // overwritten here.
    if (setup.data.empty()) {  // without a saved game, the player starts on this level
      setup.level = 3;
      setup.change = test::BecomesOwn("coast");
    }
    return setup;
  }

  // Needs a shop that has been created, so call Open() first.
  ShopView& Shop() { return *factory.ShopView->Get<ShopView>(); }
  // A missing "Container" alone isn't enough, as it is also missing before the curtain is created.
  // The HUD must exist too.
  bool IsCurtainUp() { return !Find("Container") && factory.LobbyHud; }
  /// Runs until the player sees the lobby.
  void Open() {
    // A failed ASSERT leaves only this method. The test goes on after it, so later failures may
    // just follow from this one.
    ASSERT_TRUE(RunUntil([this] { return IsCurtainUp(); })) << log.Errors() << Buttons();
  }
};

TEST(Lobby, appears_when_the_bike_and_the_dressed_rider_are_there) {
  // The second round delays the bike, the skin and the helmet by 0.7 s each. The checks follow
  // Open() without another Run(), so they fail if the curtain rises before these parts are there.
  for (const bool isLate : {false, true}) {
    Lobby lobby({.player = [](PlayerData& player) { MarkAllSeen(player); }});
    if (isLate)
      for (const char* content : {"GarageMoto/Cross", "Personage/CombinedSkin", "Helmet/Nothing"})
        lobby.game.catalogue.PretendRemote(content, {.seconds = 0.7f});
    lobby.Open();
    const auto rider = lobby.Shop().Personage();
    ASSERT_TRUE(rider);
    EXPECT_TRUE(rider->GetInChildren<HelmetItem>());
    EXPECT_EQ(lobby.Shop().GetMotoSafety().Result()->type, lobby.Player().Moto.Selected);
    EXPECT_EQ(lobby.log.Errors(), "");
  }
}

TEST(Lobby, is_drawn_only_while_no_window_covers_it) {
  Lobby lobby;
  lobby.Open();
  // A camera whose layer mask is 0 draws nothing.
  const auto isDrawn = [&] { return lobby.Get<engine::Graphics>().MainCamera()->layers != 0; };
  // START must come last, because it leaves the lobby and the shop couldn't be opened again.
  for (const char* leave : {"LowerMenu/house", "START"}) {  // the first one leads back to the lobby
    ASSERT_TRUE(lobby.Press("OUTFIT")) << lobby.Buttons();
    lobby.Run(1);
    EXPECT_FALSE(isDrawn());
    ASSERT_TRUE(lobby.Press(leave)) << lobby.Buttons();
    // Checked before the next Run(), so the picture must be back as soon as the press has been
    // handled.
    EXPECT_TRUE(isDrawn()) << leave;
    lobby.Run(0.5);
  }
}

TEST(Lobby, start_opens_the_race_at_once) {
  Lobby lobby;
  lobby.Open();
  // Kept from before the race, to compare their number with the bikes at the start.
  const auto rivals = lobby.Player().Moto.Rivals;
  ASSERT_TRUE(lobby.Press("Money/Explain"));
  lobby.Run(0.3);
  EXPECT_EQ(lobby.Count("Window/PopupInfo"), 1);
  // The window arrives 1 s after it is asked for. The checks below run for 1.3 s after START, so
  // the last one comes when the loading is over and would find a window that opened late.
  lobby.game.catalogue.PretendRemote("Window/Settings", {.seconds = 1});
  ASSERT_TRUE(lobby.Press("SETTINGS"));     // still loads when the race begins
  ASSERT_TRUE(lobby.Press("Cup/Explain"));  // its message replaces the first one
  ASSERT_TRUE(lobby.Press("START"));
  // After only 0.1 s the duel must run with all its bikes, and the objects of the lobby must be
  // gone.
  lobby.Run(0.1);
  EXPECT_TRUE(lobby.levelMachine.IsIn<LevelStates::DragRace>());
  EXPECT_TRUE(lobby.race.player);
  EXPECT_EQ(lobby.race.rivals.size(), rivals.size());
  for (const char* gone : {"LobbyHud", "Shop", "CameraOrbit", "GarageMoto"})
    EXPECT_EQ(lobby.Count(gone), 0) << gone;
  lobby.Run(0.2);
  EXPECT_EQ(lobby.Count("Window/PopupInfo"), 0) << "the window would cover the duel";
  lobby.Run(1);
  EXPECT_EQ(lobby.Count("Window/Settings"), 0) << "the window would cover the duel";
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Lobby, a_level_typed_by_a_tester_loads_with_either_start_button) {
  // START is pressed once in the lobby and once in the shop that OUTFIT opens.
  for (const bool isInShop : {false, true}) {
    Lobby lobby;
    lobby.Open();
    // This handle becomes false when its object is destroyed, which shows below whether the old
    // road was removed.
    const auto scene = lobby.game.world.FindByName("Level");
    ASSERT_TRUE(scene);
    // The lobby was opened on level 3. Both numbers change while its road is already loaded, so
    // START can't simply use that road.
    lobby.Player().Progress.Level = lobby.Player().Progress.CurrentLevelId = 8;
    if (isInShop) ASSERT_TRUE(lobby.Press("OUTFIT"));
    lobby.Run(1);
    ASSERT_TRUE(lobby.Press("START")) << lobby.Buttons();
    ASSERT_TRUE(lobby.RunUntil([&] { return static_cast<bool>(lobby.race.player); }));
    EXPECT_FALSE(scene) << "the old road is still loaded";
    EXPECT_EQ(lobby.log.Errors(), "");
  }
}

TEST(Lobby, the_missions_button_is_marked_while_a_reward_waits) {
  Lobby lobby;
  lobby.Open();
  const int target = lobby.Get<MissionService>().FillSlots().front().data->Target;
  // The first round is one short of the target and expects no mark. The second reaches it exactly,
  // which must be enough.
  for (const int missing : {1, 0}) {
    lobby.Player().Mission.Counts.front() = target - missing;
    // Enters the garage again, so that the lobby looks at the changed count.
    lobby.Get<GameStateMachine>().Enter<GameStates::LoadGarage>(3);
    // Lets the change of state begin. Otherwise Open() could return at once, because the old lobby
    // still looks open.
    lobby.Run(0.1);
    lobby.Open();
    const auto hud = lobby.factory.LobbyHud->Get<LobbyHud>();
    EXPECT_EQ(hud->missionsButtonIndicator->IsActive(), missing == 0);
  }
}

TEST(Lobby, rivals_leave_the_bike_that_the_player_takes) {
  Lobby lobby;
  lobby.Open();
  auto& moto = lobby.Player().Moto;
  // A copy, while `moto` is a reference that follows each change. The last check compares the two.
  const auto rivals = moto.Rivals;
  ASSERT_FALSE(rivals.empty());
  // Both values are read before the loop starts, so moto.Selected here is still the first bike
  // although the first round selects another one.
  for (const MotoTypeId taken : {rivals.front(), moto.Selected}) {  // buys a bike, then goes back
    lobby.Get<GarageService>().TakeMotoForFree(taken, true);
    EXPECT_EQ(std::ranges::count(moto.Rivals, taken), 0);
    // The bool is compared as 0 or 1. In the first round the player takes this bike, so it must be
    // missing. In the second it must be back exactly once.
    EXPECT_EQ(std::ranges::count(moto.Rivals, rivals.front()), taken != rivals.front());
  }
  // Compares the order too, so the returned bike must take its old place.
  EXPECT_EQ(moto.Rivals, rivals);
}

TEST(Lobby, driving_on_the_left_begins_when_the_settings_close) {
  Lobby lobby;
  lobby.Open();
  auto& mirror = lobby.Get<RHDFlipper>();
  ASSERT_FALSE(mirror.IsFlipped());
  ASSERT_TRUE(lobby.Press("SETTINGS"));
  lobby.Run(1);
  ASSERT_TRUE(lobby.Press("DRIVE ON THE/LEFT")) << lobby.Buttons();
  ASSERT_TRUE(lobby.Press("DONE"));
  // Gives the closing settings time to act before Open() looks for the curtain again.
  lobby.Run(0.5);
  lobby.Open();
  // IsFlipped() tells how the world is now, DrivesOnLeft() what the player chose. After the
  // settings close, both must agree.
  EXPECT_TRUE(mirror.IsFlipped());
  EXPECT_TRUE(mirror.DrivesOnLeft()) << "the choice is kept for the next start";
  EXPECT_TRUE(lobby.Press("START"));
  // Enters the pause directly, without its button, as only the settings in it matter here.
  lobby.levelMachine.Enter<LevelStates::Pause>();
  lobby.Run(1);
  ASSERT_TRUE(lobby.Press("SETTINGS"));
  lobby.Run(1);
  EXPECT_FALSE(lobby.Find("DRIVE ON THE/LEFT")) << "the side can't be changed during a race";
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Lobby, the_pause_leads_there_without_loading_the_level_again) {
  Lobby lobby;
  lobby.Open();
  ASSERT_TRUE(lobby.Press("START"));
  ASSERT_TRUE(lobby.RunUntil([&] { return lobby.levelMachine.IsIn<LevelStates::DragRace>(); }));
  // As a handle, it stays true only while this very object lives. A level loaded again would be
  // another object, and the check at the end would fail.
  const auto scene = lobby.game.world.FindByName("Level");
  EXPECT_EQ(lobby.Count("StartMarks"), 1);
  lobby.levelMachine.Enter<LoadRace>(3);  // skips the duel
  lobby.Run(1);
  ASSERT_TRUE(lobby.Press("GameHud/Pause")) << lobby.Buttons();
  ASSERT_TRUE(lobby.Press("LOBBY"));
  // The button can be pressed only when the lobby is back, so the counts below are taken after the
  // change.
  ASSERT_TRUE(lobby.RunUntil([&] { return lobby.Find("START").has_value(); })) << lobby.Buttons();
  EXPECT_TRUE(scene);
  EXPECT_EQ(lobby.Count("Car_Player"), 0);
  EXPECT_EQ(lobby.Count("StartMarks"), 0) << "the marks would be under the bike on its stand";
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Lobby, shows_the_bike_that_was_selected_last) {
  Lobby lobby;
  lobby.Open();
  auto& garage = lobby.Get<GarageService>();
  // Two of the bikes arrive 0.5 s late, after the sport bike that is chosen last. A late bike must
  // neither replace it nor stand beside it.
  for (const auto late : {"GarageMoto/Cafe", "GarageMoto/Choper"})
    lobby.game.catalogue.PretendRemote(late, {.seconds = 0.5f});
  for (const auto type : {MotoTypeId::Cafe, MotoTypeId::Choper, MotoTypeId::SportMoto})
    garage.ChooseMoto(type);
  lobby.Run(2);
  // Counts all bikes by the common start of their names, so a leftover of any type is found.
  EXPECT_EQ(lobby.Count("GarageMoto/"), 1);
  EXPECT_EQ(lobby.Shop().GetMotoSafety().Result()->type, MotoTypeId::SportMoto);
  EXPECT_FALSE(lobby.Shop().Personage()) << "the rider sits on owned bikes only";
  // This bike belongs to the player, so the rider must come back.
  garage.ChooseMoto(MotoTypeId::Cross);
  lobby.Run(0.1);
  EXPECT_TRUE(lobby.Shop().Personage());
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Upgrades, a_tap_buys_the_next_one_and_saves_it) {
  Lobby lobby;
  lobby.Open();
  const MotoTypeId moto = lobby.Player().Moto.Selected;
  auto& speed = lobby.Get<UpgradeService>().Speed();
  // Both are read before the purchase, because the price may depend on the upgrades already
  // bought.
  const int price = speed.GetUpgradePrice(moto), before = speed.Current(moto);
  const auto card = lobby.factory.LobbyHud->GetInChildren<UpgradeCard>();
  // White means that the player can pay. A price that is too high has the colour TooDear, as in
  // the next test.
  EXPECT_EQ(card->priceText->color, White);
  ASSERT_TRUE(lobby.Press("SPEED"));
  EXPECT_EQ(speed.Current(moto), before + 1);
  // Reads the saved game and not the player in memory, so a purchase that isn't saved fails here.
  EXPECT_EQ(lobby.Saved().Progress.Money, 1000 - price);
  EXPECT_EQ(lobby.Saved().Moto.Bought.at(0).Upgrades.Speed, 1);
}

TEST(Upgrades, a_player_without_money_gets_one_for_a_video) {
  Lobby lobby({.player = [](PlayerData& player) {
    MarkAllSeen(player);
    // Must follow MarkAllSeen(), which gives 1000 coins.
    player.Progress.Money = 0;
  }});
  lobby.Open();
  const auto card = lobby.factory.LobbyHud->GetInChildren<UpgradeCard>();
  const MotoTypeId moto = lobby.Player().Moto.Selected;
  auto& speed = lobby.Get<UpgradeService>().Speed();
  const int before = speed.Current(moto);
  EXPECT_TRUE(card->adsMarker->object.IsActive());
  ASSERT_TRUE(lobby.Press("SPEED"));
  // The upgrade comes only after the video, so this waits up to 15 s.
  EXPECT_TRUE(lobby.RunUntil([&] { return speed.Current(moto) > before; }, 15));
  lobby.Run(1);
  // The free offer is used up. The card shows a price again, which this player can't pay.
  EXPECT_TRUE(card->price->object.IsActive());
  EXPECT_EQ(card->priceText->color, TooDear);
  ASSERT_TRUE(lobby.Press("SPEED"));
  // Time enough for a second video to end, so an upgrade given by mistake would be counted below.
  lobby.Run(10);
  EXPECT_EQ(speed.Current(moto), before + 1);
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Upgrades, a_message_says_if_no_video_is_ready) {
  Lobby lobby({.player = [](PlayerData& player) {
    MarkAllSeen(player);
    player.Progress.Money = 0;
  }});
  lobby.Open();
  auto& ads = lobby.Get<engine::Ads>();
  ads.SetView(nullptr);  // hides the ad, which would cover the button
  // This ad is still being shown when SPEED is pressed, so no other one is ready. Nobody waits for
  // its result.
  ads.ShowRewarded("another").Forget();
  ASSERT_TRUE(lobby.Press("SPEED"));
  lobby.Run(0.2);
  EXPECT_EQ(lobby.Count("Window/PopupInfo"), 1);
  EXPECT_EQ(lobby.log.Errors(), "");
}

TEST(Lessons, wait_until_all_windows_are_closed) {
  Lobby lobby({.player = [](PlayerData& player) {
    MarkAllSeen(player);
    // Removes only the lessons. The window of the first bike stays seen and can't cover the lobby.
    player.TutorialsProgress.ShowedTutorials.clear();
  }});
  lobby.Open();
  ASSERT_TRUE(lobby.Press("SETTINGS"));
  // Much longer than the 3 s allowed below, so a lesson that didn't wait for the window would
  // already have begun behind it.
  lobby.Run(8);
  ASSERT_TRUE(lobby.Press("DONE"));
  // During this lesson only the upgrade can be pressed. SPEED without START is therefore the sign
  // that it runs.
  EXPECT_TRUE(lobby.RunUntil([&] { return lobby.Find("SPEED") && !lobby.Find("START"); }, 3))
      << lobby.Buttons();
}

TEST(Lessons, come_again_if_the_game_is_closed_meanwhile) {
  test::Folder folder;
  const auto isTaught = [](Lobby& lobby) {
    return lobby.RunUntil([&] { return lobby.Find("SPEED") && !lobby.Find("START"); }, 5);
  };
  {
    Lobby lobby({.data = folder.path, .player = [](PlayerData& player) {
                   MarkAllSeen(player);
                   player.TutorialsProgress.ShowedTutorials.clear();
                 }});
    lobby.Open();
    ASSERT_TRUE(isTaught(lobby)) << lobby.Buttons();
    // Saves in the middle of the lesson. Being shown must not be enough to count as done.
    lobby.Get<ISaveLoadService>().SaveProgress();
    lobby.game.world.TellQuit();
  }
  // Has no `player` function, so the progress comes only from the folder. The first game was
  // destroyed at the end of its block and no longer uses it.
  Lobby again({.data = folder.path});
  again.Open();
  EXPECT_TRUE(isTaught(again)) << again.Buttons();
}

TEST(Lessons, come_one_at_a_visit_and_can_be_skipped) {
  test::Folder folder;
  // Unlike MarkAllSeen(), this leaves the window of the first bike and all lessons unseen. The
  // test must therefore press GREAT first.
  const auto rich = [](PlayerData& player) {
    player.Progress.Level = 3;
    player.Progress.ClubPoints = 7;  // enough club points to open the first club
    player.Progress.Money = 1000;
  };
  {
    Lobby lobby({.data = folder.path, .player = rich});
    lobby.Open();
    ASSERT_TRUE(lobby.Press("GREAT")) << lobby.Buttons();
    ASSERT_TRUE(lobby.RunUntil([&] { return lobby.Find("SPEED") && !lobby.Find("START"); }))
        << "only what the lesson shows can be pressed\n"
        << lobby.Buttons();
    ASSERT_TRUE(lobby.Press("SPEED"));
    // START can be pressed again, so the purchase has ended the lesson.
    ASSERT_TRUE(lobby.RunUntil([&] { return lobby.Find("START").has_value(); }));
    EXPECT_EQ(lobby.Player().Moto.Bought.at(0).Upgrades.Speed, 1);
  }
  Lobby again({.data = folder.path});
  again.Open();
  ASSERT_TRUE(again.RunUntil([&] { return again.Find("NOT NOW").has_value(); }))
      << "the next lesson";
  ASSERT_TRUE(again.Press("NOT NOW"));
  EXPECT_TRUE(again.RunUntil([&] { return again.Find("START").has_value(); }));
  // Gives a further lesson time to begin. None may come after one was skipped in this visit.
  again.Run(3);
  EXPECT_TRUE(again.Find("START"));
}

TEST(Lessons, come_even_if_the_player_visits_the_garage_first) {
  Lobby lobby({.player = [](PlayerData& player) {
    player.Progress.Level = 3;
    player.Progress.ClubPoints = 9;  // enough club points to open the first club
  }});
  lobby.Open();
  ASSERT_TRUE(lobby.Press("GARAGE", 0.6));
  // The player buys all upgrades of this kind in the garage.
  auto& speed = lobby.Get<UpgradeService>().Speed();
  // Upgrades for free until none is left, so the lesson can't use SPEED and must choose POWER.
  while (speed.IsUpgradable(lobby.Player().Moto.Selected))
    speed.FreeUpgrade(lobby.Player().Moto.Selected);
  lobby.Run(2);
  ASSERT_TRUE(lobby.Press("LOBBY", 30));
  ASSERT_TRUE(lobby.Press("GREAT")) << "the window of the first bike\n" << lobby.Buttons();
  EXPECT_TRUE(lobby.RunUntil([&] { return lobby.Find("POWER") && !lobby.Find("START"); }, 5));
  EXPECT_FALSE(lobby.Find("SPEED")) << "the lesson shows an upgrade that is left";
}

TEST(Levels, the_level_bar_shows_the_players_level) {
  struct Case {
    int level;
    const char *first, *last;
    int done;
  };
  // Level 3 is shown as 4, so 3 levels are done in the row 1 to 13. Level 20 is shown as 21: the
  // row of 13 starts at 16 and ends at 28, and 16 to 20 are the 5 done.
  for (const Case& c : {Case{3, "1", "13", 3}, {20, "16", "28", 5}}) {
    Lobby lobby({.player = [c](PlayerData& player) {
      MarkAllSeen(player);
      player.Progress.Level = c.level;
    }});
    lobby.Open();
    lobby.Run(1);
    const auto icons = lobby.factory.LobbyHud->GetAllInChildren<LevelIcoBar>();
    ASSERT_EQ(icons.size(), 13);
    int done = 0;
    std::vector<int> numbers;
    for (const auto& icon : icons) {
      done += icon->completedObject->object.IsActive();
      numbers.push_back(std::stoi(icon->plate->figure->text));
    }
    // The icons needn't come in the order of their numbers.
    std::ranges::sort(numbers);
    EXPECT_EQ(std::to_string(numbers.front()), c.first);
    EXPECT_EQ(std::to_string(numbers.back()), c.last);
    EXPECT_EQ(done, c.done);
  }
}

TEST(Levels, a_level_just_won_gets_its_tick_while_the_player_watches) {
  Lobby lobby({.player = [](PlayerData& player) {
    MarkAllSeen(player);
    // Tells the lobby that level 3 was won just now and its tick is still to be shown.
    player.Progress.HaveLevelIntroduseToShow = true;
  }});
  lobby.Open();
  const auto hasTick = [&] {
    for (const auto& icon : lobby.factory.LobbyHud->GetAllInChildren<LevelIcoBar>())
      if (icon->plate->figure->text == "3") return icon->completedObject->object.IsActive();
    return false;
  };
  // Checked directly after the curtain, so the player can see the tick appear within the next 3 s.
  EXPECT_FALSE(hasTick());
  lobby.Run(3);
  EXPECT_TRUE(hasTick());
  lobby.Get<GameStateMachine>().Enter<GameStates::LoadGarage>(3);  // as after the next race
  lobby.Run(0.1);
  lobby.Open();
  // No time passes after Open(), so the tick must be there from the start and not appear a second
  // time.
  EXPECT_TRUE(hasTick()) << "a level gets its tick only once";
}

TEST(Levels, the_current_one_is_larger_even_after_a_visit_to_the_garage) {
  // If `isNew`, the player has just reached this level. The lobby then first moves the row of
  // levels.
  for (const bool isNew : {false, true}) {
    Lobby lobby({.player = [isNew](PlayerData& player) {
      MarkAllSeen(player);
      player.Progress.Level = 7;
      player.Progress.ClubPoints = 20;
      player.Progress.HaveLevelIntroduseToShow = isNew;
      // Otherwise this window could cover the garage and the button that leads back.
      player.OnceShowedWindowsData.push_back(OnceShowedWindowTypeId::GarageTutorial);
    }});
    lobby.Open();
    lobby.Run(1);
    ASSERT_TRUE(lobby.Press("GARAGE"));
    lobby.Run(5);
    ASSERT_TRUE(lobby.Press("LOBBY"));
    lobby.Run(5);
    for (const auto& icon : lobby.factory.LobbyHud->GetAllInChildren<LevelIcoBar>()) {
      // Level 7 is shown as 8, because the icons count from 1.
      const bool isCurrent = icon->plate->figure->text == "8";
      // Works in both directions: the current icon must be higher than 120, and no other may be.
      EXPECT_EQ(BoxOf(*icon->Get<engine::Rectangle>()).height > 120, isCurrent)
          << icon->plate->figure->text;
    }
  }
}

TEST(Name, a_tap_anywhere_on_the_pencil_begins_to_type) {
  Lobby lobby;
  lobby.Open();
  const auto images = lobby.factory.LobbyHud->GetAllInChildren<engine::Image>();
  const auto pencil = std::ranges::find(images, Icon::Pencil, &engine::Image::sprite);
  ASSERT_NE(pencil, images.end());
  const engine::Box box = BoxOf(**pencil);
  // Taps the middle and two opposite corners, so an area smaller than the picture is noticed.
  for (const engine::Vector2 at : {box.Center(), box.Low(), box.High()}) {
    lobby.input.Press(at);
    lobby.Frame();
    lobby.input.Release();
    lobby.Run(1);
    EXPECT_TRUE(lobby.Interface().TypingField());
    // Each tap has to open the field by itself.
    lobby.Interface().StopTyping();
  }
}

TEST(Name, three_letters_are_saved_at_once_and_shorter_names_never) {
  Lobby lobby;
  lobby.Open();
  const std::string before = lobby.Player().Profile.Name;
  const auto write = [&](const std::string& text) {
    ASSERT_TRUE(lobby.Press("PlayerName"));
    // 20 backspaces erase any name used here, so `text` is all that remains before Enter.
    lobby.input.Type(std::string(20, '\b') + text + "\n");
    lobby.Run(0.5);
  };
  write("Mi");
  EXPECT_EQ(lobby.Player().Profile.Name, before);
  ASSERT_TRUE(lobby.Press("PlayerName"));
  // Typed without backspaces. The name given by the game must vanish by itself, or "Max" would be
  // added to it.
  lobby.input.Type("M");
  lobby.Run(0.1);
  lobby.input.Type("ax\n");
  lobby.Run(0.5);
  EXPECT_EQ(lobby.Saved().Profile.Name, "Max") << "the first letter replaces the name of the game";
  write("Mira");
  EXPECT_EQ(lobby.Saved().Profile.Name, "Mira");
  ASSERT_TRUE(lobby.Press("PlayerName"));
  // One backspace at a time, with 0.1 s after each, so the game sees "Mir", "Mi", "M" and an empty
  // name.
  for (int letter = 0; letter < 4; ++letter, lobby.Run(0.1)) lobby.input.Type("\b");
  lobby.input.Type("\n");
  lobby.Run(0.5);
  EXPECT_EQ(lobby.Saved().Profile.Name, "Mira") << "an erased name must not be saved";
  ASSERT_TRUE(lobby.Press("PlayerName"));
  // A name chosen by the player is continued, not replaced: "Mira" becomes "Mirabelle", and two
  // backspaces leave "Mirabel". There is no Enter yet.
  lobby.input.Type("belle\b\b");
  lobby.Run(0.1);
  EXPECT_EQ(lobby.Saved().Profile.Name, "Mirabel") << "the name is saved while the player types";
  lobby.input.Type("Mirabelle\n");

  const auto hud = lobby.Get<GameFactory>().LobbyHud;
  const auto shown = hud->GetInChildren<InputPlayerName>()->animText;
  lobby.Run(0.1);
  // Measured once and compared for 1 s, so that a size that changes only slowly is found too.
  const float height = shown->WrittenSize().y;
  for (int i = 0; i < 10; ++i, lobby.Run(0.1))
    EXPECT_NEAR(shown->WrittenSize().y, height, 0.1)
        << "the text changes its size: " << shown->text;
  hud->SetActive(false);  // switches the lobby off for a moment, as a visit to the garage does
  lobby.Run(0.1);
  hud->SetActive(true);
  lobby.Run(0.1);
  ASSERT_TRUE(lobby.Press("PlayerName"));
  lobby.input.Type("n");
  lobby.Run(0.1);
  // While the player types, the field shows the name, so the animated text must be invisible even
  // after the lobby was switched off and on.
  EXPECT_EQ(hud->GetInChildren<InputPlayerName>()->animText->alpha, 0) << "two names in one place";
}

TEST(Testers, can_reset_their_progress_for_good_and_players_cannot) {
  test::Folder folder;
  {
    Lobby lobby({.data = folder.path, .player = MarkAllSeen});
    lobby.Open();
    EXPECT_FALSE(lobby.Find("Debug"));
    // Opens the page for testers by its address, because the lobby has no button for it.
    const auto& page = lobby.Get<GameFactory>().Create(ProgressOptions::Address).Result();
    lobby.Run(1);
    ASSERT_TRUE(page);
    ASSERT_TRUE(lobby.Press("1000 coins more"));
    EXPECT_EQ(lobby.Player().Progress.Money, 2000);
    ASSERT_TRUE(lobby.Press("Reset progress"));
    EXPECT_TRUE(lobby.Find("DONE")) << "the first press only asks";
    ASSERT_TRUE(lobby.Press("Reset progress"));
    // Saving after the reset must not write the old progress back.
    lobby.Get<ISaveLoadService>().SaveProgress();
    lobby.Run(0.5);
    EXPECT_FALSE(lobby.Find("DONE")) << "the game must be restarted first";
    EXPECT_EQ(lobby.log.Errors(), "");
  }
  // Starts from the same folder, so it shows what the reset really left there.
  WholeGame again({.level = {}, .data = folder.path});
  again.Run(1);
  EXPECT_EQ(again.Player().Progress.Money, 0);
  EXPECT_EQ(again.Player().Progress.Level, 0);
}

TEST(Banner, shows_in_lobby_and_race_only_if_the_balance_says_so) {
  for (const bool isWanted : {false, true}) {
    Lobby lobby({.rules = [=](BalanceStaticData& rules) { rules.Ads.UseBanners = isWanted; },
                 .player = MarkAllSeen});
    lobby.Open();
    // The bool counts as 0 or 1, so a second banner would fail as well.
    EXPECT_EQ(lobby.Count("Window/Banner"), isWanted);
    ASSERT_TRUE(lobby.Press("START"));
    lobby.Run(1);
    EXPECT_EQ(lobby.Count("Window/Banner"), isWanted);
  }
}

}  // namespace
}  // namespace game
