/*
 * Checks how a race ends, stops and starts again: crashes and revives, the finish, pauses,
 * restarts and levels that cannot be loaded. Most tests build a RunningRace, whose pilot plays up
 * to the race loop and is then removed, so that the test decides where the bikes are and who
 * crashes. A test moves a body, kills a rider or presses a button, then runs game time until a
 * state or window appears. It reads the outcome from the Race, the player's progress and the
 * objects in the world.
 */
#include "../support/folder.h"
#include "bike/moto_death.h"
#include "bike/nitro.h"
#include "core/i_load_conductor_service.h"
#include "crash/revive_window.h"
#include "data/static_data_tables.h"
#include "effects/car_sound.h"
#include "engine/audio/audio.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/sdk/ads.h"
#include "finish/finish.h"
#include "finish/finish_gate_fireworks.h"
#include "finish/lose_game_window.h"
#include "hud/racer_info.h"
#include "money/price_service.h"
#include "money/race_reward_service.h"
#include "race/game_service.h"
#include "rivals/ride_together.h"
#include "save/analytics_data.h"
#include "sound/settings_service.h"
#include "support/own_level.h"
#include "traffic/car_enemy.h"
#include "traffic/car_enemy_spawner.h"
#include "whole_game.h"

namespace game {
namespace {

/// A running race in which nobody rides. Each bike stays where the test puts it.
struct RunningRace : WholeGame {
  // The constructor plays up to the race, so a test begins in the race loop, with one second
  // already ridden and no finger on the screen.
  explicit RunningRace(game::Setup setup = {}) : WholeGame(std::move(setup)) { GoToRace(); }
  // Turns errors in the log into a failure of the test, so the tests need not look at the log
  // themselves.
  ~RunningRace() { EXPECT_EQ(log.Errors(), ""); }

  /// Lets the pilot play the duel. Returns when the race has begun.
  void GoToRace() {
    // ADD_FAILURE below does not return, so the pilot is removed and the input released even if no
    // race has begun.
    pilot.emplace(game.services);
    if (!RunUntilIn<LevelStates::RaceLoop>(60))
      ADD_FAILURE() << "no race: " << levelMachine.ActiveStateName();
    pilot.reset();
    input.Release();
    Run(1);
  }

  engine::SceneObject& Bike() { return *race.player; }
  engine::SceneObject& Rival() { return *race.rivals.at(0); }
  Finish& Gate() { return *race.gate->Get<Finish>(); }
  bool IsAlive() { return !Bike().Get<MotoDeath>()->IsDied(); }
  void Crash() { Bike().Get<MotoDeath>()->Die(); }
  // Moves the body 2 m beyond the gate and keeps its height, sideways place and velocity. The game
  // has to run afterwards before the arrival shows, which lets a test put two bikes there for the
  // same frame.
  void PutBehindGate(engine::SceneObject& bike) {
    auto& body = *bike.Get<engine::RigidBody>();
    auto place = body.Position();
    place.z = race.gate->transform.Position().z + 2;
    body.SetPosition(place);
  }

  int Reward() { return Get<IRaceRewardService>().Money(); }
  int Wallet() { return Player().Progress.Money; }
  PriceService& Prices() { return Get<PriceService>(); }
};

/// Sets up a race against two rivals on this level. The number of the level decides how much a win
/// pays.
game::Setup Level(int number) {
  return {.level = number, .change = test::BecomesOwn("city")};
}

/// Writes down the events of a race, such as "player crashed" or "rival arrived".
struct Story {
  Race& race;
  std::string told;

  // The handlers keep a pointer to this Story, so it must not be copied or moved while the race
  // reports events.
  explicit Story(Race& race) : race(race) {
    Hear(race.Crashed, "crashed");
    Hear(race.Revived, "revived");
    Hear(race.RivalArrived, "arrived");
    // In the constructor the plain name race means the parameter, which the lambda does not
    // capture, hence this->race. The place is read when the event comes: second place adds "ended
    // 2 ".
    race.Ended.Add(this, [this] { told += fmt::format("ended {} ", this->race.place); });
  }
  // The bike is compared with race.player when the event comes, not when the handler is added, so
  // the label also fits after a restart has made a new bike.
  void Hear(engine::Event<RaceState::Object>& event, const char* what) {
    event.Add(this, [this, what](RaceState::Object bike) {
      told += fmt::format("{} {} ", bike == race.player ? "player" : "rival", what);
    });
  }
};

TEST(Race, reports_each_event_once_and_for_the_right_rider) {
  RunningRace game({.level = 3, .change = test::BecomesOwn("coast")});
  Race& race = game.Get<Race>();
  Story story(race);
  const auto& counted = game.Get<PersistenceProgressService>().Analytics();
  EXPECT_EQ(race.level, 3);
  EXPECT_FALSE(race.IsOver());

  game.Crash();
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(5));
  game.Run(1);
  EXPECT_EQ(counted.ContinueCountOnCurrentLevel, 1);
  // On level 3 a rival at the gate does not end the race, so the player can still arrive 0.1 s
  // later and become second.
  game.PutBehindGate(game.Rival());
  game.Run(0.1);
  EXPECT_GT(counted.FirstRivalFinishTime, 0);
  game.PutBehindGate(game.Bike());
  game.Run(0.1);
  race.End(RaceResult::Lost, 0);  // ignored, because the race is already over
  EXPECT_EQ(story.told, "player crashed player revived rival arrived ended 2 ");
  EXPECT_EQ(race.result, RaceResult::LostByANose);

  ASSERT_TRUE(game.Press("CONTINUE")) << game.Buttons();
  game.GoToRace();
  EXPECT_EQ(race.level, 4);
  EXPECT_FALSE(race.IsOver());
  // The revive was counted for level 3, so the count must be back at 0 on level 4.
  EXPECT_EQ(counted.ContinueCountOnCurrentLevel, 0);
}

// --- crashes

TEST(Crash, two_revives_are_free_the_third_needs_a_video_and_then_the_race_is_lost) {
  RunningRace race;
  for (int i = 0; i < 2; ++i) {
    race.Crash();
    ASSERT_TRUE(race.levelMachine.IsIn<LevelStates::Death>());
    // Crash enters the Death state at once, but the pause button needs a frame to disappear.
    race.Frame();
    EXPECT_FALSE(race.Find("GameHud/Pause"));
    ASSERT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(5));
    race.Run(1);
    ASSERT_TRUE(race.IsAlive());
    ASSERT_TRUE(race.Find("GameHud/Pause")) << race.Buttons();
  }
  race.Crash();
  ASSERT_TRUE(race.Press("REVIVE")) << race.Buttons();
  ASSERT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(10)) << race.Buttons();
  race.Run(1);
  // The revive for a video is offered once: this fourth crash must lead to the window with
  // RESTART.
  race.Crash();
  ASSERT_TRUE(race.Press("RESTART")) << race.Buttons();
  race.GoToRace();
  EXPECT_EQ(race.Bike().Get<MotoDeath>()->DeathCount(), 0);
}

// With no free revives the very first crash leads to the offer, or to the lost race where none is
// made. This replaces rules that the setup may already have.
game::Setup WithoutFreeRevives(game::Setup setup = {}) {
  setup.rules = [](BalanceStaticData& rules) { rules.Gameplay.FastReviveCount = 0; };
  return setup;
}

TEST(Crash, a_refused_revive_loses_the_race_once) {
  struct Case {
    const char* name;
    std::function<void(RunningRace&)> answer;
  };
  // Each answer is given while the offer is on the screen. In the third case the player starts the
  // video, breaks it off after a second and then turns down the offer as well. The results of
  // Press are ignored, because the second click of a double click may find no button.
  const Case cases[]{{"the time runs out", [](RunningRace&) {}},
                     {"he gives up", [](RunningRace& race) { race.Press("GIVE UP"); }},
                     {"he gives up the video",
                      [](RunningRace& race) {
                        race.Press("REVIVE");
                        race.Run(1);
                        race.Get<engine::Ads>().GiveUp();
                        race.Press("GIVE UP");
                      }},
                     {"he gives up after a double click", [](RunningRace& race) {
                        race.Press("GIVE UP");
                        race.Press("GIVE UP", 0);
                      }}};
  for (const Case& c : cases) {
    SCOPED_TRACE(c.name);
    RunningRace race(WithoutFreeRevives());
    race.Crash();
    ASSERT_TRUE(race.RunUntil([&] { return race.Find("REVIVE").has_value(); }));
    c.answer(race);
    ASSERT_TRUE(race.RunUntil([&] { return race.Find("RESTART").has_value(); })) << race.Buttons();
    // Gives a second window time to open, so that a count of 1 really means that the race was lost
    // once.
    race.Run(1);
    EXPECT_EQ(race.Count("Window/LooseGame"), 1);
    EXPECT_EQ(race.Count("Window/ReviveWindow"), 0);
  }
}

TEST(Crash, no_video_is_offered_for_a_race_that_is_lost_anyway) {
  // On level 4, a player who arrives after a rival gets to the next level, too.
  for (const auto& [level, toGate] : {std::pair{5, 700.f}, {5, 300.f}, {4, 300.f}}) {
    RunningRace race(WithoutFreeRevives(Level(level)));
    auto& body = *race.Bike().Get<engine::RigidBody>();
    auto place = body.Position();
    place.z = race.race.gate->transform.Position().z - toGate;
    body.SetPosition(place);
    race.Crash();
    // Waits for whichever window comes first, because the three cases do not end in the same one.
    ASSERT_TRUE(race.RunUntil([&] { return race.Find("REVIVE") || race.Find("RESTART"); }));
    // Level 5 at 700 m gets an offer, as 700 > 500. Level 5 at 300 m gets none. Level 4 at 300 m
    // gets one, as 4 < 5.
    EXPECT_EQ(race.Find("REVIVE").has_value(), toGate > 500 || level < 5) << level << toGate;
  }
}

TEST(Crash, a_rival_who_wins_as_the_revive_offer_ends_opens_only_one_window) {
  RunningRace race(WithoutFreeRevives(Level(5)));
  race.Crash();
  const auto offer = [&] { return race.game.world.Find<ReviveWindow>(); };
  // Waits until the offer has almost run out, then sends the rival through the gate, so that his
  // win and the end of the offer fall close together. The check of offer() comes first because the
  // window does not exist right after the crash.
  ASSERT_TRUE(race.RunUntil([&] { return offer() && offer()->filler->fill < 0.015f; }, 15));
  race.PutBehindGate(race.Rival());
  race.Run(3);
  EXPECT_EQ(race.Count("Window/LooseGame"), 1);
}

TEST(Crash, rivals_stand_still_during_the_video_for_a_revive) {
  RunningRace race(WithoutFreeRevives(Level(5)));
  race.Crash();
  ASSERT_TRUE(race.Press("REVIVE"));
  race.Run(0.5);
  const auto place = race.Rival().transform.Position();
  // The two runs add up to half a second less than the length of the video, so the places are
  // compared before it is over.
  race.Run(engine::Ads::RewardedLength - 1);
  EXPECT_EQ(race.Rival().transform.Position(), place);
  EXPECT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(5));
  race.Run(1);
  // Shows that the rival can move at all. Without this, a rival who is stuck would pass the test.
  EXPECT_NE(race.Rival().transform.Position(), place);
}

TEST(Crash, without_a_network_no_revive_is_offered) {
  game::Setup setup = WithoutFreeRevives();
  setup.hasNetwork = false;
  RunningRace race(setup);
  race.Crash();
  ASSERT_TRUE(race.RunUntil([&] { return race.Find("RESTART").has_value(); })) << race.Buttons();
}

TEST(Crash, a_race_lost_during_the_revive_offer_stays_lost) {
  RunningRace race(WithoutFreeRevives(Level(5)));
  race.Crash();
  ASSERT_TRUE(race.Press("REVIVE"));
  race.Run(1);  // plays the first second of the video
  // The rival is moved while the video holds up time, so his arrival counts once time goes on. On
  // level 5 it ends the race, and the watched video must not bring the player back.
  race.PutBehindGate(race.Rival());
  race.Run(1);
  EXPECT_FALSE(race.levelMachine.IsIn<LevelStates::End>()) << "time stands still";
  race.Run(8);  // plays the rest of the video
  EXPECT_TRUE(race.levelMachine.IsIn<LevelStates::End>());
  EXPECT_EQ(race.Count("Window/LooseGame"), 1);

  // The second part turns the order round: the player gives up first and the rival arrives a
  // second later. The race is already lost then, so no second window may open.
  ASSERT_TRUE(race.Press("RESTART"));
  race.GoToRace();
  race.Crash();
  ASSERT_TRUE(race.Press("GIVE UP"));
  race.Run(1);
  race.PutBehindGate(race.Rival());
  race.Run(2);
  EXPECT_EQ(race.Count("Window/LooseGame"), 1);
}

// --- the finish

/// Returns the progress that a restart would load if the program were killed now.
PlayerData AfterKill(RunningRace& race, const test::Folder& data) {
  // Pending changes have to be on the disk before the folder is copied.
  race.game.settings.Flush();
  // The second game gets a copy, so it cannot write into the folder that the first game still
  // uses. It is declared after the copy and therefore destroyed before it.
  const test::Folder asItWas;
  std::filesystem::copy(data.path, asItWas.path, std::filesystem::copy_options::recursive);
  WholeGame next({.level = {}, .data = asItWas.path});
  EXPECT_TRUE(next.RunUntilIn<LevelStates::RaceLoop>(60));
  return next.Player();
}

TEST(Gate, a_win_is_saved_in_the_same_frame_and_paid_once) {
  const test::Folder folder;
  game::Setup setup = Level(4);
  setup.data = folder.path;
  RunningRace race(setup);
  race.PutBehindGate(race.Bike());
  // The player must be first even though the rival is beyond the gate in the same frame.
  race.PutBehindGate(race.Rival());  // both arrive in the same frame
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  EXPECT_EQ(race.Gate().PlayerPlace(), 1);
  // The number for the reward is one more than the level ridden, here 4 + 1 = 5, while the club
  // points go by level 4 itself.
  EXPECT_EQ(race.Reward(), race.Prices().WinRewardFor(5));
  EXPECT_EQ(race.Player().Progress.Level, 5);
  EXPECT_EQ(race.Player().Progress.ClubPoints, race.Prices().ClubPointsForWin(4));
  EXPECT_TRUE(race.Player().Moto.Rivals.empty()) << "the next race has new rivals";
  // The first round looks at the save right after the win, the second after CONTINUE has led to
  // level 5. The money must be the same both times, so neither the window nor the next race may
  // pay again. Press is not checked, because in the second round the race is already running.
  for (const char* moment : {"at the gate", "in the next race"}) {
    SCOPED_TRACE(moment);
    const PlayerData saved = AfterKill(race, folder);
    EXPECT_EQ(saved.Progress.Level, 5);
    EXPECT_EQ(saved.Progress.Money, race.Prices().WinRewardFor(5));
    EXPECT_EQ(saved.Progress.Cup, 1);
    EXPECT_EQ(saved.Profile.Cup, 10);
    race.Press("CONTINUE", 20);
    race.GoToRace();
  }
  EXPECT_EQ(race.Player().Progress.CurrentLevelId, 5);
}

TEST(Gate, winning_an_older_level_again_keeps_the_players_level) {
  RunningRace race(Level(10));
  // Loads level 3 while the player's progress stands at 10. The win then pays WinRewardFor(4),
  // which shows that the reward depends on the level ridden and not on the player's level.
  race.Get<ILoadConductorService>().Load(3);
  race.GoToRace();
  race.PutBehindGate(race.Bike());
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  EXPECT_EQ(race.Player().Progress.Level, 10);
  EXPECT_EQ(race.Wallet(), race.Prices().WinRewardFor(4));
}

TEST(Gate, on_the_first_levels_losing_to_a_rival_costs_only_money) {
  RunningRace race(Level(4));
  race.PutBehindGate(race.Rival());
  // A full second passes and the race must still be running: on level 4 the rival's arrival is
  // noted as a soft loss, and the player may finish as second.
  race.Run(1);
  ASSERT_TRUE(race.levelMachine.IsIn<LevelStates::RaceLoop>());
  EXPECT_TRUE(race.Gate().WasSoftLose());
  race.PutBehindGate(race.Bike());
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  EXPECT_EQ(race.Gate().PlayerPlace(), 2);
  EXPECT_EQ(race.Reward(), race.Prices().LoseRewardFor(5));
  EXPECT_LT(race.Reward(), race.Prices().WinRewardFor(5));
  EXPECT_EQ(race.Get<IRaceRewardService>().Cups(), 0);
  EXPECT_EQ(race.Player().Progress.Level, 5);
  EXPECT_EQ(race.Player().Progress.ClubPoints, race.Prices().ClubPointsForLose(4));
}

TEST(Gate, on_later_levels_losing_to_a_rival_pays_nothing) {
  RunningRace race(Level(5));
  // Money collected on the way makes the check meaningful: the reward of 0 below means that the
  // defeat has taken these 100 away.
  race.Get<IRaceRewardService>().AddMoney(100);
  const float skill = race.Player().Progress.Skill.Value;
  race.PutBehindGate(race.Rival());
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  EXPECT_EQ(race.Reward(), 0);
  EXPECT_EQ(race.Player().Progress.Level, 5);
  EXPECT_LT(race.Player().Progress.Skill.Value, skill);
  // The race is decided already, so the player's own arrival must change neither the winner named
  // in the window nor the wallet.
  race.PutBehindGate(race.Bike());
  ASSERT_TRUE(race.RunUntil([&] { return race.Find("RESTART").has_value(); })) << race.Buttons();
  // EXPECT_PRED2 prints both texts if the check fails, which a plain EXPECT_TRUE on starts_with
  // would not do.
  EXPECT_PRED2(
      [](const std::string& text, const std::string& part) { return text.starts_with(part); },
      race.game.world.Find<LoseGameWindow>()->reason->text,
      race.Rival().GetInChildren<RacerInfoUI>()->name->text + " won. You were ");
  race.Press("RESTART");
  race.GoToRace();
  EXPECT_EQ(race.Player().Progress.CurrentLevelId, 5);
  EXPECT_EQ(race.Wallet(), 0);
}

TEST(Gate, a_defeat_is_saved_before_its_window_can_be_closed) {
  const auto isSaved = [](RunningRace& race) {
    // One declaration makes two different things: saved is a copy of what is stored, player a
    // reference to the live data. Comparing the progress as JSON covers its stored fields in one
    // go.
    const PlayerData saved = race.Saved(), &player = race.Player();
    return engine::ToJson(saved.Progress) == engine::ToJson(player.Progress) &&
           saved.Profile.Cup == player.Profile.Cup;
  };
  // Fifty cups give a defeat something to take away, so a changed number has to reach the save.
  const auto begin = [](PlayerData& player) { player.Profile.Cup = 50; };
  game::Setup setup = Level(5);
  setup.player = begin;
  {
    RunningRace race(setup);
    race.PutBehindGate(race.Rival());
    ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
    // No frame runs between reaching the End state and this check, so the save must already be
    // done by then.
    EXPECT_TRUE(isSaved(race)) << "a rival has won";
  }
  RunningRace race(WithoutFreeRevives(setup));
  race.Crash();
  ASSERT_TRUE(race.Press("GIVE UP"));
  ASSERT_TRUE(race.RunUntil([&] { return race.race.IsOver(); }));
  EXPECT_LT(race.Player().Profile.Cup, 50);
  EXPECT_TRUE(isSaved(race)) << "the player has given up after a crash";
}

TEST(Gate, a_bike_that_slides_through_without_its_rider_does_not_finish) {
  RunningRace race;
  race.PutBehindGate(race.Bike());
  // The rider dies before a frame has run, so the gate first meets the bike without its rider.
  // After 0.2 s the state must be Death and not End.
  race.Crash();
  race.Run(0.2);
  EXPECT_TRUE(race.levelMachine.IsIn<LevelStates::Death>());
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(10)) << "the bike rolls on past the finish";
}

/// Knocks the first rival out 25 m before the finish. Returns when the empty bike has slid over it.
void SlideThroughGate(RunningRace& race) {
  const float gate = race.race.gate->transform.Position().z;
  auto& bike = *race.Rival().Get<engine::RigidBody>();
  bike.SetPosition({bike.Position().x, bike.Position().y, gate - 25});
  // At 80 m/s the 25 m take about 0.3 s. The limit of 3 s below leaves room for a bike that slows
  // down without its rider.
  bike.velocity = engine::Forward * 80.f;
  race.Rival().Get<MotoDeath>()->Die();
  ASSERT_TRUE(race.RunUntil([&] { return bike.Position().z > gate + 1; }, 3));
  // One more frame gives the gate a chance to react to the bike behind it. A failed ASSERT in this
  // function leaves the function but not the test that called it.
  race.Frame();
  ASSERT_FALSE(race.race.IsOver());
}

TEST(Gate, an_empty_bike_does_not_take_the_winners_place) {
  RunningRace race(Level(5));
  // On level 5 a rival's arrival would end the race, so this level shows whether the empty bike
  // was counted as one.
  SlideThroughGate(race);
  race.PutBehindGate(race.Bike());
  race.Run(0.1);
  EXPECT_EQ(race.race.result, RaceResult::Won);
  EXPECT_EQ(race.race.place, 1);
}

TEST(Gate, the_rival_after_an_empty_bike_wins_and_is_shown_and_named) {
  RunningRace race(Level(5));
  SlideThroughGate(race);
  // The first rival is out, so the second one must be taken as the winner by the result, the
  // camera and the window alike.
  engine::SceneObject& winner = *race.race.rivals.at(1);
  const std::string name = winner.GetInChildren<RacerInfoUI>()->name->text;
  race.PutBehindGate(winner);
  race.Run(0.1);
  EXPECT_EQ(race.race.result, RaceResult::Lost);
  EXPECT_EQ(race.Get<engine::Graphics>().hero, race.race.rivals.at(1)) << "the camera follows him";
  race.Run(2);
  const auto window = race.game.world.Find<LoseGameWindow>();
  ASSERT_TRUE(window);
  EXPECT_EQ(window->reason->text.find(name + " won. You were "), 0) << window->reason->text;
}

TEST(Gate, a_bonus_level_pays_no_cups) {
  RunningRace race({.change = test::BecomesOwn("pier")});
  race.PutBehindGate(race.Bike());
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  EXPECT_EQ(race.Get<IRaceRewardService>().Cups(), 0);
}

TEST(Gate, fireworks_greet_the_player_and_are_silent_if_sound_is_off) {
  for (const bool isLoud : {true, false}) {
    // The player changes the setting during the race.
    RunningRace race({.player = [=](PlayerData& player) { player.Settings.IsVolume = !isLoud; }});
    const auto show = race.game.world.Find<FinishGateFireworks>();
    race.Run(1);
    auto& settings = race.Get<SettingsService>();
    // The race was set up with the opposite value, so a setting read once at the start would give
    // the wrong sound below.
    isLoud ? settings.TurnOnVolume() : settings.TurnOffVolume();
    EXPECT_FALSE(show->firework[0]->IsPlaying());
    race.PutBehindGate(race.Bike());
    race.Run(0.5);
    // Sparks and confetti are expected in both cases, while the sound has to follow isLoud.
    EXPECT_GT(show->firework[0]->Count(), 50);
    EXPECT_TRUE(show->confetti->GetInChildren<engine::ParticleSystem>()->IsPlaying());
    EXPECT_EQ(show->audioSources[0]->IsPlaying(), isLoud);
  }
}

TEST(Gate, a_fast_rival_does_not_ram_the_player_behind_the_finish) {
  RunningRace race(Level(5));
  race.PutBehindGate(race.Bike());
  auto& player = *race.Bike().Get<engine::RigidBody>();
  const auto traffic = race.race.traffic->Get<CarEnemySpawner>();
  const auto isNear = [&](const auto& car) {
    return std::abs(car->CarPosition().z - player.Position().z) < 50;
  };
  // The car is put 40 m ahead, inside the 50 m of isNear. The check that follows makes sure that
  // there is a car to clear away, as an empty road would pass the last check anyway.
  traffic->CreateCar(player.Position() + engine::Forward * 40.f, Direction::Forward, 20, 0)
      .Result();
  ASSERT_TRUE(std::ranges::any_of(traffic->ActiveUnits(), isNear));
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  auto& rival = *race.Rival().Get<engine::RigidBody>();
  // At 60 m/s the rival needs about 0.13 s for the 8 m to a standing player. After 0.5 s he must
  // be ahead, and the player's speed below 20 shows that he was not pushed along.
  rival.SetPosition(player.Position() - engine::Forward * 8.f);
  rival.velocity = engine::Forward * 60.f;
  race.Run(0.5);
  EXPECT_GT(rival.Position().z, player.Position().z);
  EXPECT_LT(engine::Length(player.velocity), 20);
  race.Run(0.5);
  EXPECT_TRUE(std::ranges::none_of(traffic->ActiveUnits(), isNear)) << "cars around the winner";
}

TEST(Gate, a_rival_who_is_changing_lanes_leaves_the_winner_room) {
  RunningRace race(Level(5));
  race.PutBehindGate(race.Bike());
  auto& player = *race.Bike().Get<engine::RigidBody>();
  auto& rival = *race.Rival().Get<engine::RigidBody>();
  // If the rival kept this course past a standing player, he would cover the 12 m in 0.4 s and
  // drift 2.4 m sideways. That would leave 3 - 2.4 = 0.6 m between the bikes, less than the 1.5 m
  // asked for below, so he has to give way.
  rival.SetPosition(player.Position() + engine::Vector3(-3, 0, -12));
  rival.velocity = {6, 0, 30};
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  const auto isPast = [&] { return rival.Position().z > player.Position().z + 2; };
  float room = 9;  // smallest sideways distance between the bikes, m
  // The condition also measures: it notes the sideways distance before it answers, so the smallest
  // value of the whole approach is kept. The 9 is just a start above the first distance of 3 m.
  EXPECT_TRUE(race.RunUntil(
      [&] {
        room = std::min(room, std::abs(rival.Position().x - player.Position().x));
        return isPast();
      },
      3));
  EXPECT_GT(room, 1.5f);
}

TEST(Gate, the_second_rider_is_in_view_of_the_winner_but_never_in_front) {
  RunningRace race(Level(5));
  race.PutBehindGate(race.Bike());
  auto& player = *race.Bike().Get<engine::RigidBody>();
  auto& rival = *race.Rival().Get<engine::RigidBody>();
  player.velocity = {0, 0, 60};
  // The rival starts 25 m behind and is 30 m/s faster, so at these speeds he would catch up in
  // about 0.8 s, within the 1.5 s watched below.
  rival.SetPosition(player.Position() + engine::Vector3(-3, 0, -25));
  rival.velocity = {0, 0, 90};
  ASSERT_TRUE(race.RunUntilIn<LevelStates::End>(1));
  race.Run(0.1);
  const auto& eye = race.game.world.Find<engine::Camera>()->transform;
  for (int i = 0; i < 15; ++i) {
    race.Run(0.1);
    // Seen from the camera, z is the depth and x the distance to the side. The rival must be 3 to
    // 9 m deeper in the picture than the winner. The limit on x / z grows with depth: at 20 m he
    // may be 3.8 m off the middle.
    const engine::Vector3 place = eye.PointToLocal(rival.Position());
    const float ahead = engine::Distance(eye.Position(), player.Position());
    EXPECT_GT(place.z, ahead + 3) << "the rival hides the winner";
    EXPECT_LT(place.z, ahead + 9);
    EXPECT_LT(std::abs(place.x / place.z), 0.19f) << "the rival is outside the picture";
  }
}

// --- pauses

TEST(Pause, stops_the_race_and_continues_it_unchanged) {
  RunningRace race;
  // An unusual speed shows whether the pause gives back the former scale or simply sets it to 1.
  engine::Time::SetScale(0.3f);
  ASSERT_TRUE(race.Press("GameHud/Pause"));
  const auto place = race.Bike().transform.Position();
  race.Run(3);
  EXPECT_EQ(race.Bike().transform.Position(), place);
  EXPECT_FALSE(race.Get<GameService>().CanManageTimeScale);
  ASSERT_TRUE(race.Press("RESUME"));
  // A second after RESUME the bike must still stand, and within one more second the race must go
  // on.
  race.Run(1);
  EXPECT_EQ(race.Bike().transform.Position(), place) << "the finger needs a moment";
  ASSERT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(1));
  EXPECT_FLOAT_EQ(engine::Time::Scale(), 0.3f);
  EXPECT_TRUE(race.Get<GameService>().CanManageTimeScale);
  // The scale belongs to the engine and not to this game object, so the test puts it back to
  // normal.
  engine::Time::SetScale(1);
  race.Run(1);
  EXPECT_EQ(race.Count("Window/"), 0);
}

/// Rides for three seconds with nitro, locked to a rival. Returns where everything is then, and the
/// next random number.
std::vector<float> RideLocked(int level, bool hasPauses) {
  // The same seed gives both rides the same random numbers. The number drawn at the end differs if
  // a pause has used up one more or one fewer.
  engine::random::Seed(5);
  RunningRace race({.level = level});
  race.input.Press({720, 600});
  race.Run(4);
  auto& player = *race.Bike().Get<engine::RigidBody>();
  auto& rival = *race.Rival().Get<engine::RigidBody>();
  rival.SetPosition(player.Position() + engine::Vector3(-1.5f, 0, 0));
  rival.velocity = player.velocity;
  race.Bike().Get<Nitro>()->FillMax();
  race.Bike().Get<Nitro>()->Begin();
  auto& together = *race.Bike().Get<RideTogether>();
  // The bikes may have paired up in the first four seconds. Ending that and clearing the cooldown
  // lets both rides begin the pairing from the same point.
  together.StopTogether();
  together.cooldown = 0;
  together.BeTogether(race.Rival().Get<CarControl>());
  // Twelve steps of 0.25 s make the three seconds. With pauses, each step is followed by time at
  // scale 0, in turn 0.01 s and 1 s, so very short and long pauses are both tried.
  for (int pause = 0; pause < 12; ++pause) {
    race.Run(0.25);
    if (hasPauses) engine::Time::SetScale(0);
    if (hasPauses) race.Run(pause % 2 == 0 ? 0.01 : 1);
    engine::Time::SetScale(1);
  }
  std::vector<float> places;
  for (const auto& body : race.game.world.FindAll<engine::RigidBody>())
    for (int axis = 0; axis < 3; ++axis) places.push_back(body->Position()[axis]);
  places.push_back(engine::random::Value());
  return places;
}

TEST(Pause, changes_nothing_in_the_ride) {
  // The numbers are compared exactly, without a tolerance, so even a tiny shift of one body counts
  // as a change.
  for (const int level : {4, 14, 33}) EXPECT_EQ(RideLocked(level, true), RideLocked(level, false));
}

TEST(Pause, silences_everything_but_the_music) {
  // Sound goes to memory instead of a device, so that the test can measure it.
  ASSERT_TRUE(engine::audio::Open(engine::audio::Output::Memory));
  const auto loudness = [](WholeGame& game) {
    // Throws away what was recorded before, so that the result covers just the next 60 frames.
    engine::audio::TakeRecording();
    for (int i = 0; i < 60; ++i) {
      game.Frame();
      engine::audio::Update();
    }
    float loudest = 0;
    for (const float sample : engine::audio::TakeRecording())
      loudest = std::max(loudest, std::abs(sample));
    return loudest;
  };
  {
    WholeGame game(
        {.hasPilot = true, .player = [](PlayerData& player) { player.Settings.IsMusic = false; }});
    game.Run(10);
    // Makes sure that the ride can be heard in the recording with the music switched off.
    // Otherwise the silence during the pause would prove nothing.
    EXPECT_GT(loudness(game), 0.1f);
    game.pilot.reset();
    game.input.Release();
    game.levelMachine.Enter<LevelStates::Pause>();
    game.Run(0.5);
    // This result is dropped on purpose: the 60 frames let sounds die away before the next call
    // measures the silence.
    loudness(game);
    EXPECT_LT(loudness(game), 0.001f);
    const auto wind = game.Get<Race>().player->GetInChildren<CarSound>()->exterior;
    EXPECT_TRUE(wind->isMuted);
    ASSERT_TRUE(game.Press("RESUME"));
    game.Run(1.6);
    EXPECT_FALSE(wind->isMuted);
    game.Run(0.5);
    EXPECT_GT(loudness(game), 0.1f);
  }
  // The game in the block above is already destroyed here, so its sounds are gone before the
  // output closes.
  engine::audio::Close();
}

TEST(Pause, two_quick_taps_open_one_window) {
  RunningRace race;
  // The place of the button is kept, because the second tap has to hit the same spot even if a
  // window has opened there.
  const auto button = race.Find("GameHud/Pause");
  ASSERT_TRUE(button);
  for (int i = 0; i < 2; ++i) {
    race.input.Press(*button);
    race.Frame();
    race.input.Release();
    race.Frame();
  }
  EXPECT_EQ(race.Count("Window/"), 1);
  ASSERT_TRUE(race.Press("RESUME"));
  EXPECT_TRUE(race.RunUntilIn<LevelStates::RaceLoop>(2));
  // A single RESUME must bring back full speed, even after two taps on the pause button.
  EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST(Pause, offers_the_lobby_only_after_the_player_has_seen_it) {
  // The race is on level 4. If the garage first appears on level 5, LOBBY must be missing; if it
  // appears on level 4, the button must be there.
  for (const int firstGarage : {5, 4}) {
    game::Setup setup = Level(4);
    setup.rules = [=](BalanceStaticData& rules) {
      rules.Gameplay.FirstGarageAppearance = firstGarage;
    };
    RunningRace game(setup);
    ASSERT_TRUE(game.Press("GameHud/Pause"));
    game.Run(1);
    EXPECT_TRUE(game.Find("RESUME"));
    EXPECT_EQ(game.Find("LOBBY").has_value(), firstGarage == 4);
  }
}

TEST(Restart, every_kind_of_level_starts_as_it_did_at_first) {
  using enum LevelTypeId;
  for (const LevelTypeId type : {TapTutorial, DragTutorial, NitroTutorial, Standard, Bonus}) {
    SCOPED_TRACE(engine::NameOf(type));
    RunningRace game({.level = 3, .change = [=](ScriptableAccident& level) {
                        test::BecomesOwn(type == Bonus ? "pier" : "coast")(level);
                        level.LevelTypeId = type;
                      }});
    game.Run(3);
    // The number of rivals and the place of the gate are noted before the restart, to be compared
    // with the new race.
    const auto rivals = game.race.rivals.size();
    const float begin = game.Gate().transform.Position().z;
    ASSERT_TRUE(game.Press("GameHud/Pause"));
    ASSERT_TRUE(game.Press("RESTART"));
    game.GoToRace();
    // A count of 2 would mean that an object of the old race has survived the restart.
    EXPECT_EQ(game.Count("Car_Player"), 1);
    EXPECT_EQ(game.Count("Finish"), 1);
    EXPECT_EQ(game.Count("EnemySpawner"), 1);
    EXPECT_EQ(game.race.rivals.size(), rivals);
    EXPECT_NEAR(game.Gate().transform.Position().z, begin, 1);
    EXPECT_EQ(engine::Time::Scale(), 1);
    game.Run(2);
    const auto camera = game.Get<engine::Graphics>().MainCamera();
    EXPECT_LT(
        engine::Distance(camera->transform.Position(), game.race.player->transform.Position()), 15)
        << "the camera follows the new bike";
  }
}

TEST(Restart, the_car_at_the_bus_stop_is_there_again) {
  constexpr float BusStop = 4150;        // place of the bus stop, m from the start
  constexpr float DistanceToStop = 400;  // how far before it the test puts the player, m
  RunningRace game({.level = 24, .change = test::BecomesOwn("city_fast")});
  // Puts the player at 4150 - 400 = 3750 m, gives the traffic half a second to appear and counts
  // parked cars within 1 m of the stop. The bike is looked up anew on each call, because the
  // restart replaces it.
  const auto stopped = [&] {
    auto& body = *game.Bike().Get<engine::RigidBody>();
    auto place = body.Position();
    place.z = BusStop - DistanceToStop;
    body.SetPosition(place);
    game.Run(0.5);
    return std::ranges::count_if(
        game.race.traffic->Get<CarEnemySpawner>()->ActiveUnits(), [](const auto& car) {
          return car->IsParked() && std::abs(car->CarPosition().z - BusStop) < 1;
        });
  };
  EXPECT_EQ(stopped(), 1);
  ASSERT_TRUE(game.Press("GameHud/Pause"));
  ASSERT_TRUE(game.Press("RESTART"));
  game.GoToRace();
  EXPECT_EQ(stopped(), 1);
}

TEST(Restart, a_lesson_teaches_again) {
  const auto teaches = [](RunningRace& game, std::string_view words) {
    return game.RunUntil([&] {
      // The nitro is filled again at each check, so that an empty tank cannot hold up the lesson
      // about it. The player may be missing while a race is being built, hence the test of the
      // pointer.
      if (const auto player = game.race.player) player->Get<Nitro>()->FillMax();
      return std::ranges::any_of(game.game.world.FindAll<engine::Text>(),
                                 [&](const auto& text) { return text->text == words; });
    });
  };
  using enum LevelTypeId;
  for (const auto& [type, words] : {std::pair(TapTutorial, "HOLD TO RIDE"),
                                    {DragTutorial, "TAP & HOLD TO ACCELERATE"},
                                    {NitroTutorial, "DOUBLE TAP TO USE NITRO"}}) {
    SCOPED_TRACE(words);
    RunningRace game({.change = [=](auto& level) { level.LevelTypeId = type; }});
    ASSERT_TRUE(game.Press("GameHud/Pause"));
    ASSERT_TRUE(game.Press("RESTART"));
    if (type != DragTutorial) game.GoToRace();  // the lesson about the duel comes before the race
    EXPECT_TRUE(teaches(game, words));
  }
}

TEST(Restart, nothing_is_left_over_from_the_last_race) {
  RunningRace game(Level(5));
  // Four rounds, each with a crash, a pause and a restart. The first count is taken after a
  // restart too, so things created once do not matter, but something left behind in each round
  // would add up over the three that follow.
  size_t components[4];
  for (size_t& count : components) {
    game.Crash();
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    game.Run(1);
    ASSERT_TRUE(game.Press("GameHud/Pause"));
    ASSERT_TRUE(game.Press("RESTART"));
    game.GoToRace();
    count = game.game.world.ComponentCount();
  }
  EXPECT_EQ(components[3], components[0]);
}

TEST(Restart, a_race_does_not_start_during_an_ad) {
  RunningRace game(Level(3));
  // Forget starts the ad without waiting for its end, so the ad is still running when the next
  // race is requested.
  game.Get<engine::Ads>().ShowRewarded("here").Forget();
  game.Get<GameStateMachine>().Enter<GameStates::CleanUpLevelWithDrag>(3);
  game.Run(1);
  EXPECT_FALSE(game.levelMachine.IsIn<LevelStates::DragRace>());
  // Ending the ad must be enough: the race that was held back starts without a new request.
  game.Get<engine::Ads>().GiveUp();
  EXPECT_TRUE(game.RunUntilIn<LevelStates::DragRace>(1));
}

TEST(Restart, testers_can_ride_without_rivals) {
  RunningRace game(Level(5));
  // Makes sure that the level has rivals, since otherwise the empty list further down would say
  // nothing about the button.
  EXPECT_FALSE(game.race.rivals.empty());
  game.Get<GameService>().IsDebug = true;
  ASSERT_TRUE(game.Press("GameHud/Pause"));
  ASSERT_TRUE(game.Press("RESTART"));
  game.GoToRace();
  ASSERT_TRUE(game.Press("GameHud/Pause"));
  ASSERT_TRUE(game.Press("NO RIVALS"));
  game.GoToRace();
  EXPECT_TRUE(game.race.rivals.empty());
  ASSERT_TRUE(game.Press("GameHud/Pause"));
  ASSERT_TRUE(game.Press("LOBBY")) << "where a level can be chosen";
  EXPECT_TRUE(game.RunUntil([&] { return game.Find("START").has_value(); }));
}

// --- content that cannot be loaded

TEST(Loading, a_failed_level_can_be_tried_again_until_it_loads) {
  // A RunningRace would not do here: its constructor reports a failure if no race begins, and its
  // destructor does so for errors in the log.
  WholeGame game({.change = [](ScriptableAccident& level) { level.SceneName = "nowhere"; }});
  // The button must come back after each failed try, not just after the first.
  for (int i = 0; i < 3; ++i) {
    ASSERT_TRUE(game.Press("TRY AGAIN")) << game.Buttons();
    game.Run(1);
  }
  // Mends the entry in the loaded tables themselves, so the next try finds a scene that exists
  // without a new start of the game.
  auto& level = *game.Get<StaticDataService>().Tables().levels.Find(0);
  level.SceneName = "coast_sunset";
  ASSERT_TRUE(game.Press("TRY AGAIN"));
  EXPECT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  game.Run(2);
  EXPECT_TRUE(game.Find("GameHud/Pause")) << game.Buttons();
}

}  // namespace
}  // namespace game
