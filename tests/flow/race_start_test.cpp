// Tests the start of a race, from choosing the level to GO, in the real game.
#include "bike/level_player_path_recorder.h"
#include "bike/line_keeper.h"
#include "bike/nitro.h"
#include "bike/odometer.h"
#include "content/loading_curtain.h"
#include "content/loading_warning.h"
#include "core/i_load_conductor_service.h"
#include "data/static_data_tables.h"
#include "duel/drag_race.h"
#include "engine/physics/physics.h"
#include "engine/ui/button.h"
#include "engine/ui/shapes.h"
#include "hud/game_hud.h"
#include "hud/race_hints.h"
#include "race/game_service.h"
#include "riders/personage_ik_visualizer.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "road/level_road_service.h"
#include "support/crash_watch.h"
#include "support/own_level.h"
#include "support/screen_sight.h"
#include "whole_game.h"

namespace game {
namespace {

TEST(RaceStart, a_new_player_rides_the_first_three_levels_in_a_row) {
  // The pilot does all the riding; the test itself gives no input and only watches the saved
  // progress.
  WholeGame game({.hasPilot = true});
  ASSERT_TRUE(game.RunUntil([&] { return game.Player().Progress.Level == 3; }, 300))
      << game.levelMachine.ActiveStateName() << "\n"
      << game.Buttons();
  EXPECT_EQ(game.log.Errors(), "");
  EXPECT_EQ(game.Player().Progress.RaceAmount, 3);
  // Level and CurrentLevelId are separate fields, so the second gets its own wait instead of being
  // expected to change in the same frame.
  EXPECT_TRUE(game.RunUntil([&] { return game.Player().Progress.CurrentLevelId == 3; }));
  EXPECT_GT(game.Player().Progress.Money, 100);
}

TEST(RaceStart, a_player_without_a_connection_is_told_why_the_bike_does_not_load) {
  WholeGame game({.level = 5});
  // Must come before Load, so that the loading meets the slow and broken connection. It breaks
  // only once: the first attempt brings up the warning, and the attempt after the click on retry
  // can reach the race.
  game.game.catalogue.PretendRemote("Moto/Cross", {.seconds = 0.1f, .breaks = 1});
  game.Get<ILoadConductorService>().Load(6);
  const auto& warning = game.Get<LoadingCurtain>().warning;
  ASSERT_TRUE(game.RunUntil([&] { return warning->IsActive(); }));
  EXPECT_TRUE(warning->noInternet->IsActive());
  warning->retryButton->Click();
  EXPECT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60)) << game.log.Errors();
}

TEST(RaceStart, a_thumb_that_waits_on_the_loading_screen_rides_as_soon_as_the_road_is_seen) {
  constexpr engine::Vector2 Thumb{700, 500};
  for (const char* scene : {"", "ClassicSplash/Normal"}) {
    WholeGame game({.scene = scene});
    // The screen counts as covered while the interface has any element under the thumb.
    const auto isCovered = [&] { return game.Interface().TopmostAt(Thumb).Get() != nullptr; };
    // Waits for both, so that the press lands on the cover at a time when the bike already exists.
    ASSERT_TRUE(game.RunUntil([&] { return game.race.player && isCovered(); }));
    game.input.Press(Thumb);
    ASSERT_TRUE(game.RunUntil([&] { return !isCovered(); }));
    // The interface gets one frame after the cover has gone to let go of the finger. If it still
    // held it, the bike would not get the touch.
    game.Frame();
    EXPECT_FALSE(game.Interface().HoldsFinger()) << scene;
  }
}

TEST(RaceStart, every_kind_of_level_reaches_the_race_through_its_own_states) {
  struct Case {
    LevelTypeId type;
    const char* way;
    bool hasNitro = true;
    bool isStrong = false;  // a player against whom rivals use nitro
  };
  // The skill lies just beside this threshold: 1.2 + 0.01 = 1.21 for a strong player, whose rivals
  // may use nitro, and 1.2 - 0.01 = 1.19 for the others, whose rivals may not.
  constexpr float StrongFrom = 1.2f;
  for (const Case& c :
       {Case{LevelTypeId::TapTutorial, "LoadRaceTapTutorial", false},
        Case{LevelTypeId::DragTutorial, "DragRaceTutorial", false},
        Case{LevelTypeId::NitroTutorial, "DragRaceWithNitroTutorAfter"},
        Case{LevelTypeId::Standard, "DragRace", true, true},
        Case{LevelTypeId::Bonus, "LoadRaceBonus"}, Case{LevelTypeId::MetaSpace, "LoadMetaSpace"},
        Case{LevelTypeId::MetaPortal, "LoadMetaPortal"}}) {
    SCOPED_TRACE(c.way);
    WholeGame game(
        {.level = 3,
         .hasPilot = true,
         .rules = [&](auto& balance) { balance.Gameplay.RaceNitroFromDifficulty = StrongFrom; },
         .change =
             [&](auto& level) {
               test::BecomesOwn("city")(level);  // a road on which the player can use nitro
               // Set after BecomesOwn, so that the type under test holds whatever that call wrote
               // into the level.
               level.LevelTypeId = c.type;
             },
         .player =
             [&](auto& player) {
               player.Progress.Skill.Value = StrongFrom + (c.isStrong ? 0.01f : -0.01f);
             }});
    const auto begins = game.levelMachine.ActiveStateName();
    // The game may have passed through the first state before the test can look, so the race loop
    // is accepted as well.
    EXPECT_TRUE(begins == c.way || begins == "RaceLoop") << begins;
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    game.Run(0.5);
    EXPECT_EQ(game.log.Errors(), "");
    ASSERT_TRUE(game.race.player && game.race.gate && game.race.hud);
    // Nitro is checked in three places that must agree with the case: the player's bike, each
    // rival's bike and the pickups on the road.
    EXPECT_EQ(game.race.player->Get<Nitro>()->CanUseNitro, c.hasNitro);
    for (const auto& rival : game.race.rivals)
      EXPECT_EQ(rival->Get<Nitro>()->CanUseNitro, c.isStrong) << "of a rival";
    EXPECT_EQ(game.Count("Pickable/Nitro") > 0, c.hasNitro) << "on the road";
    // The road runs along z, so the difference in z between gate and player is the length still to
    // ride. It must match the length in the level's data to within 10.
    const float way =
        game.race.gate->transform.Position().z - game.race.player->transform.Position().z;
    EXPECT_NEAR(way, game.Get<StaticDataService>().ForLevel(3).LevelLength, 10);
  }
}

/// This player only does what the hints say, each time after half a second.
TEST(RaceStart, a_player_who_follows_the_hints_of_the_second_level_does_not_fall) {
  constexpr double Reaction = 0.5;  // time that the player needs to react to a hint, s
  int hints = 0, falls = 0;
  for (uint64_t seed = 1; seed <= 12; ++seed) {
    // Seeds before the game is built, so that whatever is drawn while building it also depends on
    // the seed. Twelve seeds give twelve repeatable rides.
    engine::random::Seed(seed);
    WholeGame game({.level = 1, .hasPilot = true});
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    // The pilot was only needed to get through the start. From here on the drags below must be the
    // only input, so a touch that is still down is released too.
    game.pilot.reset();
    game.input.Release();
    const engine::Ref<TapHint> hint = game.race.hud->Get<GameHUD>()->tapHint;
    // Starts far above Reaction, so that no swipe happens before the first hint.
    double sinceHint = 100;
    float finger = 720, way = 0;
    // Rivals crash through the same event, so only a crash of the player's own bike adds one.
    game.race.Crashed.Add(&game.factory,
                          [&](const auto& bike) { falls += bike == game.race.player; });
    game.input.Press(engine::Vector2{finger, 500});
    for (double time = 0; time < 40 && hint; time += engine::Time::RealDelta()) {
      if (!hint->text->text.empty()) {
        // One hint asks for a swipe to the left, and any other text is answered with a swipe to
        // the right.
        way = hint->text->text == "SWIPE TO PASS" ? -240 : 240;
        // Clearing the text marks the hint as read. Otherwise the next frame would count it again
        // and set the reaction time back to zero, and the swipe would never come.
        hint->text->text.clear();
        sinceHint = 0;
        ++hints;
      }
      // True only in the one frame in which the time passes Reaction. With frames of 0.02 s, 0.49
      // + 0.02 reaches 0.5 and the finger moves; in the next frame 0.51 is no longer below 0.5.
      // The finger stays down and its position adds up, such as 720, 480, 720.
      if (sinceHint < Reaction && sinceHint + engine::Time::RealDelta() >= Reaction)
        game.input.Drag({finger += way, 500});
      sinceHint += engine::Time::RealDelta();
      game.Frame();
    }
  }
  // Without this, the test would also pass if no hints appeared, because then nobody would follow
  // one and fall.
  EXPECT_GT(hints, 30);
  EXPECT_EQ(falls, 0) << "of " << hints << " hints";
}

TEST(RaceStart, bikes_stand_side_by_side_until_the_duel_ends) {
  WholeGame game({.change = test::BecomesOwn("city_fast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::DragRace>());
  std::vector<engine::Vector3> places;
  const auto look = [&] {
    // The player comes first and the rivals follow in their own order. The expected x values below
    // rely on this.
    places = {game.race.player->transform.Position()};
    for (const auto& rival : game.race.rivals) places.push_back(rival->transform.Position());
  };
  game.Run(0.5);
  look();
  // Stops the test here if the number differs, because x has exactly four entries and the loop
  // below reads one for each place.
  ASSERT_EQ(places.size(), 4u);
  const float x[] = {1.5f, -1.5f, 0, -3};
  for (size_t i = 0; i < places.size(); ++i) EXPECT_NEAR(places[i].x, x[i], 0.01f);
  for (const auto& rival : game.race.rivals)
    EXPECT_TRUE(rival->Get<PersonageOnGameMotoSpawner>()->Personage());

  // A copy, because look() overwrites places when it is called again.
  const auto line = places;
  // Touches the screen while the loading screen still covers it. The touch must count as soon as
  // the race is visible.
  game.input.Press(engine::Vector2{720, 500});
  game.Run(1.2);
  look();
  for (size_t i = 0; i < places.size(); ++i)
    EXPECT_LT(engine::Distance(places[i], line[i]), 0.01f) << i;
  // The engine has revved up although the bikes have not moved, which shows that the early touch
  // did count.
  EXPECT_GT(game.race.duelHud->Get<DragRace>()->playerEngine->Rpm(), 0.5f);
  EXPECT_EQ(game.log.Errors(), "");
}

TEST(RaceStart, after_go_the_dial_does_not_hide_the_riders_head) {
  WholeGame game({.hasPilot = true, .change = test::BecomesOwn("coast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::DragRace>());
  const auto hud = game.race.duelHud;
  bool isGo = false;
  // The event passes the zone that the player hit, but here only the moment matters.
  hud->Get<DragRace>()->DragRaceStopped.Add(&game, [&](ZoneType) { isGo = true; });
  ASSERT_TRUE(game.RunUntil([&] { return isGo; }));
  const auto dial = hud->Find("Tachometer/Sky/Dial/Ground")->Get<engine::Ring>();
  const auto horizon = hud->Find("Tachometer/Horizon")->Get<engine::Rectangle>();
  const auto rider = game.race.player->Get<PersonageOnGameMotoSpawner>()->Personage();
  // Serves both as the centre of the screen and as the scale from view coordinates to screen
  // units.
  const engine::Vector2 middle = game.Interface().ScreenSize() / 2.f;
  game.Run(0.3);
  for (int frame = 0; frame < 18; ++frame) {
    const auto seen = Seen(game.Get<engine::Graphics>().MainCamera()->GetView(),
                           rider->PersonageIK->bones[Head]->transform.Position());
    ASSERT_TRUE(seen);
    // Maps -1..1 to the whole screen: -1 gives 0, 0 gives the middle, and 1 gives the full size.
    const engine::Vector2 head = middle * (*seen + 1.f);
    // The dial is a full circle, but it only counts as hiding the head where the head's y is
    // greater than the horizon's.
    const bool isBehindDial = head.y > horizon->ScreenPosition().y &&
                              glm::distance(head, dial->ScreenPosition()) < dial->Width() / 2;
    EXPECT_FALSE(isBehindDial) << frame;
    game.Frame();
  }
}

/// Notes how opaque its parent is painted.
struct OpacityMark : engine::Rectangle {
  // Mutable because Paint is const. It keeps the value of the last painting, so it does not fall
  // back to 0 by itself when painting stops.
  mutable float opacity = 0;
  void Paint(engine::Brush& brush) const override { opacity = brush.alpha; }
};

TEST(RaceStart, nothing_covers_the_result_of_a_start_until_it_was_read) {
  constexpr float ReadingTime = 1.2f;  // s
  using engine::Interface;
  for (const char* scene : {"", "ClassicSplash/RaceKnockout"})
    for (const ZoneType zone : {ZoneType::ExcellentZone, ZoneType::GoodZone, ZoneType::Empty}) {
      // `*scene` looks at the first character, so a scene with a name is started without a level.
      WholeGame game({.level = *scene ? std::nullopt : std::optional(3), .scene = scene});
      ASSERT_TRUE(game.RunUntil([&] { return bool(game.race.duelHud); }));
      const auto duel = game.race.duelHud->Get<DragRace>();
      const auto place = [&duel](ZoneType wanted) {
        // All spans the dial from 0 to 1, while None lies beyond its end, where the needle cannot
        // hit it. For ZoneType::Empty both zones become None, so every start misses.
        constexpr TachometerZone All{0, 1}, None{2, 3};
        duel->Zones.ExcellentZone = wanted == ZoneType::ExcellentZone ? All : None;
        duel->Zones.GoodZone = wanted == ZoneType::GoodZone ? All : None;
      };
      place(ZoneType::ExcellentZone);  // the first duel waits until the player has found it
      // Once the countdown moves, the zone under test takes the place of the one that let the duel
      // begin.
      duel->TimeToStartChanged.Add(&*duel, [&](int) { place(zone); });
      game.input.Press(engine::Vector2{720, 600});
      ASSERT_TRUE(game.RunUntil([&] { return duel->IsFinished(); }));

      // The mark is a child of the result, so the alpha it is painted with includes the fading of
      // its parents.
      const auto& mark = duel->object.Find("Result")->Child("Mark").Add<OpacityMark>();
      test::ScreenSight sight(game.game.world);
      sight.smallest = 0.1f;  // also notices panels over words
      float readable = 0;
      // Adds up the time until the duel's display is gone, frame by frame. Interruptions do not
      // reset the sum.
      for (; game.race.duelHud; game.Frame()) {
        bool isFree = true;
        // Each frame is checked at three screen heights. If something touches the result at one of
        // them, the frame does not count as readable.
        for (const float height : {Interface::BoardHeight, 1920.f, 3200.f}) {
          game.Interface().screenHeight = height;
          for (const auto& [fault, where] : sight.Look())
            isFree = isFree && fault.find("Result") == std::string::npos;
        }
        if (isFree && mark.opacity > 0.95f) readable += engine::Time::RealDelta();
      }
      EXPECT_GE(readable, ReadingTime) << scene << " " << static_cast<int>(zone);
    }
}

TEST(RaceStart, after_the_duel_each_bike_keeps_its_lane_for_200_metres) {
  // A rival who pushes the player leaves the lane. In this race, nobody does.
  const auto nobodyPushes = [](BalanceStaticData& balance) {
    balance.Gameplay.Rival.RageIfNear.Probability = 0;
  };
  WholeGame game({.hasPilot = true, .rules = nobodyPushes, .change = test::BecomesOwn("coast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  auto& bike = *game.race.player;
  const auto keeper = bike.Get<LineKeeper>();
  const auto nitro = bike.Get<Nitro>();
  // With full nitro, CanBegin() cannot be false for lack of fuel, so it shows just the lock of the
  // first metres.
  nitro->FillMax();
  const auto& rival = *game.race.rivals.front();
  const float lane = rival.transform.Position().x;
  // A rival who keeps the lane may sway by this much, m.
  constexpr float AllowedSway = 0.25f;
  ASSERT_TRUE(game.RunUntil([&] {
    // The lane is only checked while the rival is still keeping it; afterwards he may go where he
    // likes.
    if (rival.Get<LineKeeper>()->IsKeeping()) {
      EXPECT_NEAR(rival.transform.Position().x, lane, AllowedSway);
    }
    // Riders must keep their lanes for the first 200 m. After that, nitro is allowed.
    EXPECT_NE(nitro->CanBegin(), game.Get<GameService>().IsKeepLine);
    return !keeper->IsKeeping();
  }));
  // The wait above ended in the frame in which the player's keeper let go, so the distance ridden
  // so far is the length of the kept stretch.
  EXPECT_NEAR(bike.Get<Odometr>()->Distance, 200, 3);
  EXPECT_FALSE(bike.Get<LevelPlayerPathRecorder>()->Path().empty());
}

TEST(RaceStart, a_swipe_right_after_the_duel_does_not_change_the_lane) {
  WholeGame game({.hasPilot = true, .change = test::BecomesOwn("coast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  // Without the pilot, the swipe below is the only thing that could steer the bike.
  game.pilot.reset();
  const auto& bike = *game.race.player;
  const float lane = bike.transform.Position().x;
  game.input.Press({720, 600});
  game.Run(0.5);
  // A swipe of 420 units to the left, made while the lane is still being kept.
  game.input.Drag({300, 600});
  ASSERT_TRUE(game.RunUntil([&] {
    EXPECT_NEAR(bike.transform.Position().x, lane, 0.25f);
    return !bike.Get<LineKeeper>()->IsKeeping();
  }));
}

TEST(RaceStart, a_tester_who_jumps_ahead_lands_on_top_of_a_climbing_road) {
  for (const char* level : {"coast_dusk_with_airship", "desert_night_with_balloons_at_6800"}) {
    WholeGame game({.hasPilot = true, .change = test::BecomesOwn(level)});
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    game.Run(4);
    // Must be on before the key is pressed, since the jump is a tool for testers.
    game.input.isDebugMode = true;
    for (int jump = 0; jump < 3; ++jump) {
      game.input.Press(engine::Key::Jump);
      game.Run(0.1);
      game.input.Release(engine::Key::Jump);
      game.Run(1.5);
      const engine::Vector3 bike = game.race.player->transform.Position();
      // Compares with the road right at the bike, because the road climbs and a fixed height would
      // prove nothing. Half a metre is allowed for; a bike that landed under the road would be
      // lower.
      EXPECT_GT(bike.y, game.Get<LevelRoadService>().ClosestPointOnRoad(bike).y - 0.5f) << level;
    }
  }
}

TEST(RaceStart, a_race_left_in_its_first_metres_does_not_lock_the_nitro_of_the_next) {
  WholeGame game({.hasPilot = true, .change = test::BecomesOwn("coast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  // The race must be left while the lanes are still kept. Otherwise there would be no lock to
  // carry over, and the test would prove nothing.
  ASSERT_TRUE(game.Get<GameService>().IsKeepLine);
  constexpr int NextLevel = 3;
  // Changes the level in the tables before it is loaded, so that the next race takes place on this
  // road.
  test::BecomesOwn("pier")(*game.Get<StaticDataService>().Tables().levels.Find(NextLevel));
  game.Get<ILoadConductorService>().Load(NextLevel);
  // Lets the game leave the old race first. Without this frame, the wait below could be satisfied
  // by the race that is just ending.
  game.Frame();
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  // Fetched only now, because the bike of the new race is the one in question.
  const auto nitro = game.race.player->Get<Nitro>();
  nitro->FillMax();
  EXPECT_TRUE(nitro->CanBegin());
}

TEST(RaceStart, a_game_that_needs_the_network_pauses_without_it) {
  // It takes both to pause: the missing network and the rule that blocks the game without it.
  WholeGame game({.level = 3, .hasPilot = true, .hasNetwork = false, .rules = [](auto& balance) {
                    balance.Gameplay.BlockGameWithoutInternet = true;
                  }});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::PauseNoInternet>());
  game.pilot.reset();
  ASSERT_TRUE(game.Press("RESUME")) << game.Buttons();
  game.Run(1);
  // The button alone does not help: the network is still missing, so a second later the game is in
  // the pause.
  EXPECT_TRUE(game.levelMachine.IsIn<LevelStates::PauseNoInternet>());
}

TEST(RaceStart, a_level_that_cannot_be_loaded_can_be_tried_again) {
  WholeGame game({.level = 3, .change = [](auto& level) { level.SpecialTraffic = "nothing"; }});
  game.Run(5);
  EXPECT_NE(game.log.Errors().find("The level could not be loaded"), std::string::npos);
  // Repairs the level before the button is pressed, so that the second attempt reads a kind of
  // traffic that exists.
  game.Get<StaticDataService>().Tables().levels.Find(3)->SpecialTraffic = "light";
  ASSERT_TRUE(game.Press("TRY AGAIN")) << game.Buttons();
  EXPECT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>()) << game.levelMachine.ActiveStateName();
}

}  // namespace
}  // namespace game
