// Tests the garage as a player uses it: with touches, and from the lobby on.
#include "../flow/whole_game.h"
#include "bike/upgrades.h"
#include "data/window_static_data.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/camera.h"
#include "engine/render/graphics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/renderer.h"
#include "garage/characteristic_menu.h"
#include "garage/club_service.h"
#include "garage/garage_moto_spawner.h"
#include "garage/garage_moto_viewer.h"
#include "garage/garage_service.h"
#include "garage/garage_tutor.h"
#include "garage/moto_clubs_viewer.h"
#include "garage/moto_preview_service.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "garage/upgrade_service.h"
#include "lobby/lobby_hud.h"
#include "support/own_level.h"
#include "ui/window_service.h"

namespace game {
namespace {

/// Marks all lessons and introductions as seen. Also gives the player coins and club points.
void MarkAllSeen(PlayerData& player) {
  // The order matters: a test below removes GarageTutorial with pop_back, so it has to stay the
  // last entry.
  player.OnceShowedWindowsData = {OnceShowedWindowTypeId::FirstBikeWindow,
                                  OnceShowedWindowTypeId::GarageTutorial};
  // Goes through the table of the enum, so a lesson that is added to the table later counts as
  // seen here, too.
  for (const auto& [value, name] : engine::TableOf<TutorialTypeId>().Entries())
    player.TutorialsProgress.ShowedTutorials.push_back(static_cast<TutorialTypeId>(value));
  player.Progress.Money = 1000;
  player.Progress.ClubPoints = 7;  // enough club points to open the first club
}

/// Returns the second bike of the first club in the shipped data.
MotoTypeId SecondBike() {
  // Reads the shipped data only once, at the first call. It uses its own StaticDataService because
  // the id is also needed where no game is at hand, such as in the functions that change the
  // player.
  static const MotoTypeId second = [] {
    engine::Resources resources("assets");
    return StaticDataService(resources).AllClubs().at(0).Motos.at(1);
  }();
  return second;
}
// With a button such as "/All/BUY" this gives the end of that button's path, which is what Find
// and Press compare with.
std::string Second(const char* button = "") {
  return fmt::format("{}{}", engine::NameOf(SecondBike()), button);
}

// Starts a game at level 3, goes through the lobby and has the garage open when the constructor
// ends. A constructor cannot use ASSERT, so a failure on the way is only noted and the test still
// runs on.
struct OpenGarage : WholeGame {
  explicit OpenGarage(std::function<void(PlayerData&)> change = {}, bool hasNetwork = true)
      : WholeGame({.level = 3,
                   .hasNetwork = hasNetwork,
                   .hasLobby = true,
                   .player = [change](PlayerData& player) {
                     // Must come before `change`: tests take back single marks there to make one
                     // lesson due, and this call would set them again.
                     MarkAllSeen(player);
                     if (change) change(player);
                   }}) {
    auto& data = Get<StaticDataService>().Tables();
    // Fixed here so that tests can count on it: from the 1000 coins of MarkAllSeen, 700 are left
    // after buying the second bike. The game has started already, but the garage opens only after
    // this.
    data.clubMotoPrices->Configs.at(0).Second = 300;
    data.motos.Get(SecondBike()).StepPriceBase = 300;
    EXPECT_TRUE(Press("GARAGE", 30)) << log.Errors() << Buttons();
    EXPECT_TRUE(RunUntil([&] { return static_cast<bool>(game.world.Find<MotoClubsViewer>()); }));
    Run(1);
  }
  MotoClubsViewer& Clubs() { return *game.world.Find<MotoClubsViewer>(); }
  /// Returns the bikes in the 3D view. There must be only one at a time.
  std::vector<MotoTypeId> Shown() {
    // Bikes count only if they stand lower than y = -1000. If two stand there, both are listed, so
    // a comparison with a single bike fails then, too.
    std::vector<MotoTypeId> all;
    for (const auto& moto : game.world.FindAll<GarageMotoVisual>())
      if (moto->transform.Position().y < -1000) all.push_back(moto->type);
    return all;
  }
};

TEST(Garage, a_bought_bike_is_paid_saved_and_ridden) {
  OpenGarage garage;
  // Selects the card first. Without this tap, the first tap on the price would only select the
  // card and buy nothing.
  ASSERT_TRUE(garage.Press("Rookie/" + Second()));
  ASSERT_TRUE(garage.Press(Second("/All/BUY"))) << garage.Buttons();
  EXPECT_EQ(garage.Saved().Progress.Money, 700);
  EXPECT_EQ(garage.Saved().Moto.Selected, SecondBike());
  EXPECT_EQ(garage.Saved().Moto.Bought.size(), 2u);
  garage.Run(1);
  EXPECT_EQ(garage.Shown(), std::vector{SecondBike()});
  ASSERT_TRUE(garage.Press("LOBBY"));
  ASSERT_TRUE(garage.Press("START")) << garage.Buttons();
  // Waits until the race has its player, then checks that nothing of the garage's preview was left
  // behind in the world.
  ASSERT_TRUE(garage.RunUntil([&] { return static_cast<bool>(garage.race.player); }));
  EXPECT_EQ(garage.Count("MotoPreview"), 0);
  EXPECT_EQ(garage.log.Errors(), "");
}

TEST(Garage, the_lobby_rests_while_the_garage_covers_it) {
  OpenGarage garage;
  // Keeps the camera found while the garage is open, so that both checks look at the same one: no
  // layers now, some layers again after the return.
  const auto lobbyCamera = garage.Get<engine::Graphics>().MainCamera();
  EXPECT_FALSE(garage.game.world.Find<LobbyHud>());
  EXPECT_EQ(lobbyCamera->layers, 0u) << "draws nothing";
  ASSERT_TRUE(garage.Press("LOBBY"));
  EXPECT_TRUE(garage.game.world.Find<LobbyHud>());
  EXPECT_NE(lobbyCamera->layers, 0u);
}

/// A player who presses GARAGE may tap the same place again by accident.
TEST(Garage, repeated_taps_on_the_button_that_opened_it_buy_nothing) {
  for (const float height : {1920, 2560, 3360})
    for (const bool isNewClub : {false, true}) {
      WholeGame game({.level = 10, .hasLobby = true, .player = [isNewClub](PlayerData& player) {
                        MarkAllSeen(player);
                        player.Progress.Money = 20000;
                        player.Progress.ClubPoints = 30;  // enough club points to open two clubs
                        // Without a new club, all lessons stay marked as seen. With one, its
                        // lesson is due, and the taps also fall into the time in which the club is
                        // shown.
                        if (!isNewClub) return;
                        player.TutorialsProgress.NotShowedClub = ClubTypeId::Amateur;
                        std::erase(player.TutorialsProgress.ShowedTutorials,
                                   TutorialTypeId::ShowFirstCollectedClubInGarage);
                      }});
      // Must be set before the button is looked up, because the finger stays at the place found
      // for this height.
      game.Interface().screenHeight = height;
      ASSERT_TRUE(game.RunUntil([&] { return game.Find("GARAGE").has_value(); })) << game.Buttons();
      // The place is looked up only once. The first tap opens the garage, and the following ones
      // hit whatever the garage has at that place.
      const engine::Vector2 finger = *game.Find("GARAGE");
      for (int tap = 0; tap < 30; ++tap) {
        game.input.Press(finger);
        game.Frame();
        game.input.Release();
        game.Run(1);
      }
      EXPECT_TRUE(game.game.world.Find<MotoClubsViewer>());
      EXPECT_EQ(game.Player().Moto.Bought.size(), 1u) << height << isNewClub;
      EXPECT_EQ(game.Player().Progress.Money, 20000);
    }
}

TEST(Garage, a_price_sells_only_after_its_card_was_selected) {
  OpenGarage garage;
  // Brings the bike into view without a tap on its card. So the first tap on the price only
  // selects the card, and the second one buys.
  garage.Clubs().ChangeViewingMoto(SecondBike());
  ASSERT_TRUE(garage.Press(Second("/All/BUY")));
  EXPECT_EQ(garage.Player().Moto.Bought.size(), 1u) << "the player has not selected this card yet";
  ASSERT_TRUE(garage.Press(Second("/All/BUY")));
  EXPECT_EQ(garage.Player().Moto.Bought.size(), 2u);
}

/// Tablets show a part of the next column, too.
TEST(Garage, only_a_bike_of_the_column_in_front_can_be_ridden) {
  OpenGarage garage([](PlayerData& player) {
    for (const auto won : {MotoTypeId::CrossTuning4, MotoTypeId::CafeTuning4,
                           MotoTypeId::SportMotoTuning5, MotoTypeId::ChoperTuning3})
      player.Moto.Bought.push_back({.TypeId = won});
    player.Moto.Selected = MotoTypeId::CrossTuning4;
  });
  garage.Interface().screenHeight = 1920;
  // Press succeeds because the button can be seen and touched. The point is that the tap must not
  // change the selected bike, as this bike stands in the next column.
  ASSERT_TRUE(garage.Press("ChoperTuning3/All/EQUIP")) << garage.Buttons();
  EXPECT_EQ(garage.Player().Moto.Selected, MotoTypeId::CrossTuning4);
  ASSERT_TRUE(garage.Press("CafeTuning4/All/EQUIP"));
  EXPECT_EQ(garage.Player().Moto.Selected, MotoTypeId::CafeTuning4);
}

TEST(Garage, a_button_leads_from_the_collection_back_to_the_clubs) {
  OpenGarage garage([](PlayerData& player) {
    player.Progress.ClubPoints = 30;
    player.Moto.Bought.push_back({.TypeId = MotoTypeId::CrossTuning4});
    player.Moto.Selected = MotoTypeId::CrossTuning4;
  });
  // The selected bike belongs to the collection, so the garage opens there. The same button then
  // leads both ways, and on the side of the clubs it arrives at Amateur, which 30 points have
  // opened.
  EXPECT_TRUE(garage.Clubs().SelectedClubContainer().IsLegendary);
  ASSERT_TRUE(garage.Press("COLLECTION")) << garage.Buttons();
  EXPECT_EQ(garage.Clubs().SelectedClubContainer().ClubTypeId, ClubTypeId::Amateur);
  ASSERT_TRUE(garage.Press("COLLECTION"));
  EXPECT_TRUE(garage.Clubs().SelectedClubContainer().IsLegendary);
}

TEST(Garage, bikes_that_are_too_dear_or_locked_are_not_sold) {
  // One coin less than the price of 300 that OpenGarage sets.
  OpenGarage garage([](PlayerData& player) { player.Progress.Money = 299; });
  ASSERT_TRUE(garage.Press(Second("/All/BUY")));
  garage.Clubs().NextClubButton();
  garage.Run(1.5);
  EXPECT_FALSE(garage.Find("Choper/All/BUY"));
  // The locked bike has no button to tap, so the purchase is called directly. It must refuse by
  // itself and not rely on the button being hidden.
  garage.Clubs().BuyMotoForMoney(MotoTypeId::Choper);
  EXPECT_EQ(garage.Player().Progress.Money, 299);
  EXPECT_EQ(garage.Player().Moto.Bought.size(), 1u);
}

TEST(Garage, three_videos_pay_for_the_third_bike_of_a_club) {
  OpenGarage garage;
  // As with prices, the first tap only selects the card. Each further tap in the loop starts one
  // video.
  ASSERT_TRUE(garage.Press("CrossTuning1/All/VIDEO"));
  EXPECT_FALSE(garage.Get<engine::Ads>().Running()) << "selecting a card starts no video";
  for (int watched = 1; watched <= 3; ++watched) {
    ASSERT_TRUE(garage.Press("CrossTuning1/All/VIDEO")) << watched << garage.Buttons();
    ASSERT_TRUE(garage.RunUntil([&] { return !garage.Find("CrossTuning1/All/VIDEO"); }));
    // Waits for the button of another bike as the sign that the garage takes touches again. The
    // button of this bike would not do, because the third video pays for the bike.
    garage.RunUntil([&] { return garage.Find(Second("/All/BUY")).has_value(); },
                    40);  // seconds, enough to watch the video
    garage.Run(0.5);
    EXPECT_EQ(garage.Saved().Moto.Bought.size(), watched < 3 ? 1u : 2u);
  }
  EXPECT_EQ(garage.Saved().Moto.Selected, MotoTypeId::CrossTuning1);
  EXPECT_EQ(garage.Player().Progress.Money, 1000);
}

TEST(Garage, later_bikes_from_levels_can_be_had_early_for_videos) {
  OpenGarage garage;
  auto& sales = garage.Get<MotoSales>();
  ASSERT_TRUE(garage.Press("COLLECTION"));
  garage.Run(1.5);
  const MotoTypeId next = garage.Clubs().ViewingMotoTypeID();
  EXPECT_EQ(next, garage.Get<MotoProgressionLevelService>().NextMoto())
      << "this is the next bike to win";
  // The bike that is won next is not offered for videos. Only those in the following column are,
  // so the test moves on by one column.
  EXPECT_FALSE(garage.Find(fmt::format("{}/All/VIDEO", engine::NameOf(next))));
  garage.Clubs().NextClubButton();
  garage.Run(1.5);
  const MotoTypeId late = garage.Clubs().ViewingMotoTypeID();
  ASSERT_TRUE(garage.Find(fmt::format("{}/All/VIDEO", engine::NameOf(late)))) << garage.Buttons();
  const int needed = sales.NeededVideos(late);
  // Adds the videos directly instead of watching them. If 3 were needed, the first two calls would
  // return false, the third true because it hands over the bike, and a fourth false again.
  for (int watched = 1; watched < needed; ++watched) ASSERT_FALSE(sales.AddVideo(late));
  EXPECT_EQ(garage.Saved().Moto.Bought.size(), 1u);
  EXPECT_TRUE(sales.AddVideo(late));
  EXPECT_FALSE(sales.AddVideo(late)) << "the player owns this bike already";
  EXPECT_EQ(garage.Saved().Moto.Selected, late);
  // A bike that comes early must not start with more upgrades than its own limits allow.
  for (const auto characteristic :
       {Characteristic::Speed, Characteristic::Power, Characteristic::Nitro}) {
    auto& upgrade = garage.Get<UpgradeService>().Of(characteristic);
    EXPECT_LE(upgrade.Current(late), upgrade.Limit(late));
  }
}

TEST(Garage, the_collection_opens_at_a_new_bike) {
  OpenGarage garage([](PlayerData& player) {
    for (const MotoTypeId won : {MotoTypeId::CrossTuning4, MotoTypeId::CafeTuning4,
                                 MotoTypeId::SportMotoTuning5, MotoTypeId::ChoperTuning3})
      player.Moto.Bought.push_back({.TypeId = won});
    // The new bike is the last of four that the player owns from the collection, so the garage
    // cannot find it by just opening the first column. Showing it also clears the mark, and that
    // is saved.
    player.TutorialsProgress.NotShowedMotoInGarage = {MotoTypeId::ChoperTuning3};
  });
  ASSERT_TRUE(garage.Press("COLLECTION"));
  EXPECT_EQ(garage.Clubs().ViewingMotoTypeID(), MotoTypeId::ChoperTuning3);
  EXPECT_FALSE(garage.Saved().TutorialsProgress.GarageButtonIndicatorEnabled());
}

TEST(Garage, upgrades_are_bought_for_the_bike_in_view) {
  OpenGarage garage([](PlayerData& player) {
    // Enough for exactly two upgrades: the first speed step costs 60 and leaves 55, and the first
    // nitro step takes the rest. From then on only videos can pay.
    player.Progress.Money = 115;
    player.Moto.Bought.push_back({.TypeId = SecondBike()});
  });
  ASSERT_TRUE(garage.Press("Rookie/" + Second()));
  ASSERT_TRUE(garage.Press("UPGRADE"));
  garage.Run(0.5);
  ASSERT_TRUE(garage.Press("SPEED/BUY")) << garage.Buttons();
  // Index 1 is the added bike; the one the player starts with is at 0.
  EXPECT_EQ(garage.Saved().Moto.Bought.at(1).Upgrades.Speed, 1);
  EXPECT_EQ(garage.Saved().Progress.Money, 55);
  ASSERT_TRUE(garage.Press("NITRO/BUY"));
  ASSERT_TRUE(garage.Press("NITRO/FREE")) << "a video pays when coins are short";
  EXPECT_TRUE(
      garage.RunUntil([&] { return garage.Player().Moto.Bought.at(1).Upgrades.Nitro == 2; }, 20));
  EXPECT_EQ(garage.Player().Progress.Money, 0);
  ASSERT_TRUE(garage.Press("SPEED/FREE"));
  EXPECT_TRUE(
      garage.RunUntil([&] { return garage.Player().Moto.Bought.at(1).Upgrades.Speed == 2; }, 20));
  // Speed was also 1 when the free upgrade was offered before. So if the button is missing now, it
  // is because the offer for this bike and value is used up. The 5 coins then show that a purchase
  // that fails takes nothing.
  garage.Player().Moto.Bought.at(1).Upgrades.Speed = 1;
  garage.Player().Progress.AddMoney(5);
  EXPECT_FALSE(garage.Press("SPEED/FREE", 1)) << "one free upgrade for each bike and value";
  ASSERT_TRUE(garage.Press("SPEED/BUY"));
  EXPECT_EQ(garage.Player().Progress.Money, 5) << "a purchase without enough coins costs nothing";
  EXPECT_EQ(garage.log.Errors(), "");
}

TEST(Garage, a_player_who_can_pay_for_a_second_bike_is_led_to_it_and_can_refuse) {
  for (const bool buys : {true, false}) {
    OpenGarage garage([](PlayerData& player) {
      // Removes GarageTutorial, the last entry, so that the tour is due as well. The purchase
      // lesson has to come first, and the tour waits for the next visit.
      player.OnceShowedWindowsData.pop_back();
      player.TutorialsProgress.ShowedTutorials.clear();
    });
    // LOBBY cannot be pressed while a lesson holds the screen. Many tests here use this to see
    // when a lesson begins and when it is over.
    ASSERT_TRUE(garage.RunUntil(
        [&] { return garage.Find(Second("/All/BUY")) && !garage.Find("LOBBY"); }, 5))
        << garage.Buttons();
    // In the lesson, one tap on the price is enough to buy, without selecting the card before.
    ASSERT_TRUE(garage.Press(buys ? Second("/All/BUY") : "NOT NOW"));
    EXPECT_EQ(garage.Player().Moto.Selected == SecondBike(), buys);
    ASSERT_TRUE(garage.RunUntil([&] { return garage.Find("LOBBY").has_value(); }));
    EXPECT_FALSE(garage.game.world.Find<GarageTutor>());
    ASSERT_TRUE(garage.Press("LOBBY"));
    ASSERT_TRUE(garage.Press("GARAGE", 5));
    EXPECT_TRUE(garage.RunUntil([&] { return bool(garage.game.world.Find<GarageTutor>()); }, 5))
        << "the next visit starts the tour";
    EXPECT_TRUE(garage.RunUntil([&] { return garage.Find("LOBBY").has_value(); }, 30));
    EXPECT_EQ(garage.log.Errors(), "");
  }
}

TEST(Garage, a_player_is_not_led_to_a_worse_bike) {
  for (const int steps : {0, 1}) {
    WholeGame game(
        {.level = 3, .hasLobby = true, .player = [steps](PlayerData& player) {
           MarkAllSeen(player);
           // The lobby and the garage each have their own lesson about buying a bike, so both must
           // be due for the two checks below.
           for (const auto lesson : {TutorialTypeId::LobbyBuyMoto, TutorialTypeId::GarageBuyMoto})
             std::erase(player.TutorialsProgress.ShowedTutorials, lesson);
           player.Moto.Bought.front().Upgrades.Nitro = steps;
         }});
    // With one nitro step the player's own bike is good enough that the second one would be a step
    // back, so neither place may send the player to it.
    const bool isSent = steps == 0;
    ASSERT_TRUE(game.RunUntil([&] { return game.Find("GARAGE").has_value(); }));
    game.Run(2);
    EXPECT_EQ(game.Find("NOT NOW").has_value(), isSent) << "in the lobby " << game.Buttons();
    // The offer in the lobby has to be answered first; only then can the test go on to the garage.
    if (isSent) ASSERT_TRUE(game.Press("NOT NOW"));
    ASSERT_TRUE(game.Press("GARAGE"));
    game.Run(2);
    EXPECT_EQ(game.Find("NOT NOW").has_value(), isSent) << "in the garage " << game.Buttons();
  }
}

/// Opens the second club, which the player has not seen yet.
void OpenNewClub(PlayerData& player) {
  // Has to run after MarkAllSeen, which sets fewer points and marks the lesson as seen. As the
  // `change` of OpenGarage it does.
  player.Progress.ClubPoints = 30;
  player.TutorialsProgress.NotShowedClub = ClubTypeId::Amateur;
  std::erase(player.TutorialsProgress.ShowedTutorials,
             TutorialTypeId::ShowFirstCollectedClubInGarage);
}

TEST(Garage, a_new_club_is_shown_long_enough_wherever_the_players_bike_stands) {
  // One bike belongs to a club and the other to the collection, so the garage starts from
  // different places and has to find its way to the new club from both.
  for (const MotoTypeId ridden : {MotoTypeId::Cross, MotoTypeId::CrossTuning4}) {
    OpenGarage garage([ridden](PlayerData& player) {
      OpenNewClub(player);
      player.Moto.Bought.push_back({.TypeId = MotoTypeId::CrossTuning4});
      player.Moto.Selected = ridden;
    });
    EXPECT_TRUE(garage.RunUntil([&] { return !garage.Find("LOBBY"); }, 5));
    // Comes right after the lesson has begun. The tap must not end it, so LOBBY is still blocked
    // two seconds later and returns only when the lesson ends by itself.
    garage.input.Press(engine::Vector2{720, 1700});  // this tap was meant for the garage
    garage.Frame();
    garage.input.Release();
    garage.Run(2);
    EXPECT_FALSE(garage.Find("LOBBY")) << "nobody has read it yet";
    EXPECT_TRUE(garage.RunUntil([&] { return garage.Find("LOBBY").has_value(); }, 10));
    EXPECT_EQ(garage.Clubs().SelectedClubContainer().ClubTypeId, ClubTypeId::Amateur);
    EXPECT_EQ(garage.Clubs().ViewingMotoTypeID(), MotoTypeId::SportMoto)
        << "the better bike of the new club";
    EXPECT_FALSE(garage.Saved().TutorialsProgress.GarageButtonIndicatorEnabled());
  }
}

TEST(Garage, a_club_is_not_new_if_the_player_owns_one_of_its_bikes) {
  OpenGarage garage([](PlayerData& player) {
    OpenNewClub(player);
    player.Moto.Bought.push_back({.TypeId = MotoTypeId::SportMoto});
  });
  // Here the wait is meant to fail: for 4 seconds LOBBY must stay available, which shows that no
  // lesson began.
  EXPECT_FALSE(garage.RunUntil([&] { return !garage.Find("LOBBY"); }, 4)) << garage.Buttons();
}

TEST(Garage, a_new_club_is_shown_on_the_next_visit_if_another_lesson_came_first) {
  OpenGarage garage([](PlayerData& player) {
    OpenNewClub(player);
    // Makes a second lesson due, and the player has enough coins for it. It goes first, and the
    // new club must not be forgotten but shown on the next visit, where its mark is cleared and
    // saved.
    std::erase(player.TutorialsProgress.ShowedTutorials, TutorialTypeId::GarageBuyMoto);
  });
  ASSERT_TRUE(garage.Press("NOT NOW", 5)) << garage.Buttons();
  ASSERT_TRUE(garage.Press("LOBBY", 5));
  ASSERT_TRUE(garage.Press("GARAGE", 5));
  EXPECT_TRUE(garage.RunUntil(
      [&] { return garage.Clubs().SelectedClubContainer().ClubTypeId == ClubTypeId::Amateur; }, 5));
  EXPECT_FALSE(garage.Saved().TutorialsProgress.GarageButtonIndicatorEnabled());
}

TEST(Garage, the_player_can_leave_while_a_new_club_is_shown) {
  OpenGarage garage(OpenNewClub);
  // LOBBY is blocked while the club is shown, so the Back key is the way out.
  garage.input.Press(engine::Key::Back);
  garage.Run(0.5);
  EXPECT_FALSE(garage.game.world.Find<MotoClubsViewer>());
  EXPECT_TRUE(garage.Find("START"));
  EXPECT_EQ(garage.log.Errors(), "");
}

TEST(Garage, the_tour_comes_with_the_third_visit_even_if_there_is_a_lesson) {
  OpenGarage garage([](PlayerData& player) {
    OpenNewClub(player);
    // Now both the lesson about the new club and the tour are due on one visit. When the tour
    // starts, the new club must already be in front, and LOBBY returns after the tour.
    std::erase(player.OnceShowedWindowsData, OnceShowedWindowTypeId::GarageTutorial);
  });
  ASSERT_TRUE(garage.RunUntil([&] { return bool(garage.game.world.Find<GarageTutor>()); }, 10));
  EXPECT_EQ(garage.Clubs().SelectedClubContainer().ClubTypeId, ClubTypeId::Amateur);
  EXPECT_TRUE(garage.RunUntil([&] { return garage.Find("LOBBY").has_value(); }, 30));
}

TEST(Garage, a_player_who_has_won_a_first_bike_is_led_to_it) {
  OpenGarage garage([](PlayerData& player) {
    player.Moto.Bought.push_back({.TypeId = MotoTypeId::CrossTuning4});
    player.TutorialsProgress.NotShowedMotoInGarage = {MotoTypeId::CrossTuning4};
    std::erase(player.TutorialsProgress.ShowedTutorials,
               TutorialTypeId::ShowFirstCollectionMotoInGarage);
  });
  // The lesson leaves COLLECTION free but blocks LOBBY, so the player can only go on to the won
  // bike.
  ASSERT_TRUE(
      garage.RunUntil([&] { return garage.Find("COLLECTION") && !garage.Find("LOBBY"); }, 5))
      << garage.Buttons();
  ASSERT_TRUE(garage.Press("COLLECTION"));
  EXPECT_TRUE(garage.RunUntil([&] { return garage.Find("LOBBY").has_value(); }));
  EXPECT_EQ(garage.Clubs().ViewingMotoTypeID(), MotoTypeId::CrossTuning4);
  EXPECT_EQ(garage.log.Errors(), "");
}

TEST(Garage, the_lesson_about_turning_a_bike_ends_by_itself_if_the_player_waits) {
  for (const bool turns : {true, false}) {
    OpenGarage garage([](PlayerData& player) {
      player.Progress.Money = 0;
      std::erase(player.TutorialsProgress.ShowedTutorials, TutorialTypeId::RotateMotoInGarage);
    });
    EXPECT_TRUE(garage.RunUntil([&] { return !garage.Find("LOBBY"); }, 5));
    garage.Run(1);
    const auto stand = garage.game.world.Find<MotoPreviewService>()->motoPosition;
    // The stand must not turn by itself: without a drag, the rotation has to be exactly the same
    // at the end.
    const auto before = stand->transform.LocalRotation();
    garage.input.Press({400, 1700});
    garage.Run(0.1);
    if (turns) garage.input.Drag({900, 1700});
    // The finger stays on the screen. If it does not move, the lesson ends after a while.
    garage.Run(turns ? 1 : 6);
    EXPECT_EQ(stand->transform.LocalRotation() != before, turns);
    EXPECT_TRUE(garage.Find("LOBBY").has_value());
    EXPECT_EQ(garage.log.Errors(), "");
  }
}

TEST(Garage, a_quick_swipe_turns_the_bike_as_far_as_a_slow_one) {
  OpenGarage garage;
  const auto stand = garage.game.world.Find<MotoPreviewService>()->motoPosition;
  for (const int frames : {3, 60}) {
    const float before = stand->transform.LocalEuler().y;
    garage.input.Press({800, 1700});
    garage.Frame();
    for (int i = 1; i <= frames; ++i) {
      // Moves the finger 200 pixels to the left in total, by about 67 a frame in the quick swipe
      // and 3.3 in the slow one. Both must turn the bike by 50 degrees, a quarter of a degree for
      // each pixel.
      garage.input.Drag({800 - 200 * static_cast<float>(i) / static_cast<float>(frames), 1700});
      garage.Frame();
    }
    garage.input.Release();
    garage.Run(1);
    // Brings the difference into the range from -180 to 180, because the angle may pass 360. A
    // turn from 340 to 30 gives -310, which becomes 50.
    const float turned = std::remainder(stand->transform.LocalEuler().y - before, 360.f);
    EXPECT_NEAR(turned, 50, 1) << frames << " frames";
  }
}

TEST(Garage, a_short_swipe_closes_the_upgrades_or_moves_the_row_of_bikes) {
  OpenGarage garage;
  const auto swipe = [&](engine::Vector2 from, engine::Vector2 way) {
    garage.input.Press(from);
    // The first step does not move yet, so the game sees a frame with the finger resting before
    // the swipe begins.
    for (const float share : {0.f, 0.5f, 1.f}) {
      garage.input.Drag(from + way * share);
      garage.Frame();
    }
    garage.input.Release();
    garage.Run(1);
  };
  ASSERT_TRUE(garage.Press("UPGRADE")) << garage.Buttons();
  garage.Run(1);
  const auto upgrades = garage.game.world.Find<CharacteristicMenu>();
  ASSERT_TRUE(upgrades && upgrades->IsOpen());
  // Mostly upwards, which closes the upgrades. The second swipe goes mostly to the left and moves
  // the row. Both are a little slanted, as a real finger would be.
  swipe({720, 1300}, {30, -150});
  EXPECT_FALSE(upgrades->IsOpen());
  // Keeps the address of the column, so the check below notices any other column, even one with
  // the same content.
  const auto* club = &garage.Clubs().SelectedClubContainer();
  swipe({330, 500}, {-150, 30});  // begins on a card
  EXPECT_NE(&garage.Clubs().SelectedClubContainer(), club);
}

TEST(Garage, every_bike_fits_into_its_picture_from_all_sides) {
  OpenGarage garage;
  const auto stage = garage.game.world.Find<MotoPreviewService>();
  const auto window = garage.game.world.Find<GarageMotoViewer>();
  const float shape = window->motoViewImage->Width() / window->motoViewImage->Height();
  for (size_t club = 0; club < garage.Clubs().columns.size(); ++club) {
    for (const MotoTypeId moto : garage.Clubs().SelectedClubContainer().Motos) {
      garage.Clubs().ChangeViewingMoto(moto);
      garage.Run(0.1);
      const auto shown = stage->motoPosition->GetInChildren<GarageMotoVisual>();
      const auto parts = shown->object.Find("Model")->GetAllInChildren<engine::MeshRenderer>();
      // How far the bike reaches from the middle of the picture: to the side, and up or down. 1 is
      // the edge of the picture.
      engine::Vector2 farthest{0, 0};
      // 120 frames of 3 degrees make one full turn. Every fifth frame is measured, which gives 24
      // views that are 15 degrees apart.
      for (int frame = 0; frame < 120; ++frame) {
        stage->RotateMoto(180 / stage->rotatePower);  // by 3 degrees
        garage.Frame();
        if (frame % 5 != 0) continue;
        const engine::View view = stage->camera->GetView();
        for (const auto& part : parts)
          for (const auto& corner : part->mesh->vertices) {
            // Takes the corner from the world into the space of the camera: first relative to the
            // eye, then turned back by the eye's rotation. The conjugate is the inverse of a
            // rotation.
            const auto way = glm::conjugate(view.eye.rotation) *
                             (part->transform.PointToWorld(corner.position) - view.eye.position);
            const engine::Vector4 seen = view.Projection(shape) * engine::Vector4(way, 1);
            // Dividing by w gives the place in the picture, from -1 to 1. The absolute value
            // treats left and right, or top and bottom, alike, and the maximum keeps the worst
            // corner of the whole turn.
            farthest = glm::max(farthest, glm::abs(engine::Vector2{seen} / seen.w));
          }
      }
      EXPECT_LT(farthest.x, 1) << engine::NameOf(moto);
      EXPECT_LT(farthest.y, 1) << engine::NameOf(moto);
      // The bike must not be too small either: at its widest it has to fill more than 80 percent
      // of the width.
      EXPECT_GT(farthest.x, 0.8f) << engine::NameOf(moto);
    }
    // SelectedClubContainer only gives the column in front, so without this step the loop would
    // measure the same bikes again.
    garage.Clubs().NextClubButton();
  }
}

TEST(LostRace, the_player_can_upgrade_the_bike_and_try_again) {
  WholeGame game({.hasPilot = true,
                  .hasLobby = false,
                  .change = test::BecomesOwn("city"),
                  .player = MarkAllSeen});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  // The pilot has driven the game to this point. It acts in every frame, so it has to go before
  // the test taps, and the finger it may still hold down is lifted.
  game.pilot.reset();
  game.input.Release();
  // Opens the window directly, so the test does not have to lose a race first.
  game.Get<IWindowService>().OpenWindow(WindowTypeId::Upgrades).Forget();
  game.Run(1);
  const int money = game.Player().Progress.Money;
  ASSERT_TRUE(game.Press("SPEED")) << game.Buttons();
  EXPECT_LT(game.Player().Progress.Money, money);
  EXPECT_EQ(game.Saved().Moto.Bought.at(0).Upgrades.Speed, 1);
  ASSERT_TRUE(game.Press("Upgrades/Page/START")) << game.Buttons();
  EXPECT_TRUE(game.RunUntilIn<LevelStates::DragRace>());
  EXPECT_EQ(game.Count("MotoPreview"), 0);
  EXPECT_EQ(game.log.Errors(), "");
}

/// Presses arrow keys until the button is selected, then presses it. Returns false if the button
/// was never selected.
bool Reach(OpenGarage& garage, std::string_view name) {
  using engine::Key;
  constexpr Key Arrows[] = {Key::Left, Key::Right, Key::Up, Key::Down};
  // The fixed seed makes the walk over the buttons the same in every run.
  std::mt19937 chance(7);
  const auto type = [&](Key key) {
    // Holds the key for about three frames and then leaves it up for as long, so that the next
    // press counts as a new one.
    garage.input.Press(key);
    garage.Run(0.05);
    garage.input.Release(key);
    garage.Run(0.05);
  };
  for (int tries = 0; tries < 400; ++tries) {
    const auto focused = garage.Interface().Focus().Focused();
    // Compares the whole name and not the end of a path. So "BUY" matches the button of whichever
    // bike has the focus, and a test should select the right card before.
    if (focused && (focused->object.name == name)) {
      type(Key::Tap);
      return true;
    }
    type(Arrows[chance() % std::size(Arrows)]);
  }
  return false;
}

TEST(Garage, everything_can_be_done_with_keys) {
  OpenGarage garage;
  ASSERT_TRUE(Reach(garage, Second())) << garage.Buttons();
  EXPECT_EQ(garage.Clubs().ViewingMotoTypeID(), SecondBike());
  ASSERT_TRUE(Reach(garage, "BUY"));
  EXPECT_EQ(garage.Player().Moto.Bought.size(), 2u);
  ASSERT_TRUE(Reach(garage, "LOBBY"));
  garage.Run(2);
  ASSERT_TRUE(Reach(garage, "START"));
  EXPECT_TRUE(garage.RunUntil([&] { return static_cast<bool>(garage.race.player); }));
}

/// Taps quickly and at random. Some bikes load slowly, and one cannot be loaded.
TEST(Garage, quick_taps_never_charge_twice_or_show_two_bikes) {
  for (int seed = 1; seed <= 4; ++seed) {
    std::mt19937 chance(static_cast<uint32_t>(seed));
    OpenGarage garage(
        [](PlayerData& player) {
          player.Progress.ClubPoints = 200;
          player.Progress.Money = 20000;
        },
        false);
    // Set only when the garage is already open, so the delays apply to bikes that the taps bring
    // up. The times differ, so a bike requested earlier can arrive after a later one.
    garage.game.catalogue.PretendRemote("GarageMoto/" + Second(), {.seconds = 0.3f});
    garage.game.catalogue.PretendRemote("GarageMoto/Choper", {.seconds = 0.7f});
    garage.game.catalogue.PretendRemote("GarageMoto/SportMoto", {.seconds = 0.2f, .fails = true});
    auto& upgrades = garage.Get<UpgradeService>();
    auto& clubs = garage.Get<ClubService>();
    for (int touch = 0; touch < 250; ++touch) {
      // For each bike and upgrade: its level and next price.
      std::map<std::pair<MotoTypeId, int>, std::pair<int, int>> steps;
      // A copy, because the tap below changes the player's list.
      const auto before = garage.Player().Moto.Bought;
      const int money = garage.Player().Progress.Money;
      for (const auto& car : before)
        for (int i = 0; i < 3; ++i) {
          auto& upgrade = upgrades.Of(static_cast<Characteristic>(i));
          steps[{car.TypeId, i}] = {upgrade.Current(car.TypeId),
                                    upgrade.GetUpgradePrice(car.TypeId)};
        }
      auto things = garage.Interface().Touchables();
      // LOBBY is left out because it would end the visit, and the other taps need the open garage.
      std::erase_if(things, [](const auto& thing) {
        return !thing.isInteractable || thing.path.ends_with("LOBBY");
      });
      if (things.empty()) {  // for a moment, a message covers all buttons
        ASSERT_TRUE(garage.RunUntil([&] { return garage.Find("LOBBY") || garage.Find("Above"); }))
            << garage.Buttons();
        continue;
      }
      garage.input.Press(things[chance() % things.size()].at);
      garage.Frame();
      garage.input.Release();
      garage.Frame();

      int cost = 0;
      // Each level gained must cost the price noted before the tap. From level 1 to 2 at a price
      // of 60, the cost is 60; if 120 were taken for that one level, the check of the money would
      // fail.
      for (const auto& [step, was] : steps) {
        const int now = upgrades.Of(static_cast<Characteristic>(step.second)).Current(step.first);
        cost += (now - was.first) * was.second;
      }
      // New bikes are added at the end of the list, so those after the old size were bought by
      // this tap. GetPriceFor throws for bikes that are sold for videos only.
      for (size_t i = before.size(); i < garage.Player().Moto.Bought.size(); ++i)
        cost += clubs.GetPriceFor(garage.Player().Moto.Bought[i].TypeId).Amount;
      ASSERT_EQ(garage.Player().Progress.Money, money - cost) << seed << ", touch " << touch;
      // Compared only after a purchase, because the coins added below go straight to the player
      // and are not saved at once.
      if (cost > 0) ASSERT_EQ(garage.Saved().Progress.Money, money - cost);
      if (touch % 50 == 0) garage.Player().Progress.AddMoney(2000);
    }
    // Longer than the slowest download of 0.7 seconds, so that whatever was still loading has
    // arrived or failed.
    garage.Run(3);
    const MotoTypeId last = garage.Clubs().ViewingMotoTypeID();
    // The stage must then be empty and not keep the bike that was shown before.
    if (last == MotoTypeId::SportMoto)
      EXPECT_TRUE(garage.Shown().empty()) << "this bike never downloads";
    else
      EXPECT_EQ(garage.Shown(), std::vector{last}) << seed;
    EXPECT_EQ(garage.log.Errors(), "");
  }
}

}  // namespace
}  // namespace game
