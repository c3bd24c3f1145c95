// Tests how rivals ride and fight in whole races.
#include <set>

#include "bike/car_steer.h"
#include "bike/moto_death.h"
#include "bike/rival_colors.h"
#include "bike/steer_target_setter.h"
#include "engine/physics/physics.h"
#include "fight_watch.h"
#include "hud/game_hud.h"
#include "riders/damage_effect_view.h"
#include "riders/fight_animation.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/rig_transforms.h"
#include "rivalry.h"
#include "rivals/fighting_target.h"
#include "rivals/player_fighting_behaviour.h"
#include "rivals/ride_together.h"
#include "rivals/rival_behaviour.h"
#include "rivals/rival_fighting_behaviour.h"
#include "rivals/rival_mind.h"
#include "rivals/rival_slow_downer.h"
#include "support/own_level.h"

namespace game {
namespace {

// Signed distance along the road in m: positive if the rival is ahead, negative if he is behind.
// Callers take std::abs() where only the distance matters.
float Lead(const engine::SceneObject& rival, const engine::SceneObject& player) {
  return rival.transform.Position().z - player.transform.Position().z;
}

// Sums up six races before it judges, because a single race may well have little fighting. 6 *
// 1400 frames make 8400, so the rival must be within 15 m for more than 2800 of them, and 12
// changes mean two per race on average.
TEST(Rivals, a_single_rival_fights_for_the_lead) {
  int near = 0, frames = 0, changes = 0;
  for (const uint64_t seed : {1, 2, 3, 4, 5, 6}) {
    // Seeds before the game is built, so that whatever the game draws while loading is already the
    // same in each run.
    engine::random::Seed(seed);
    WholeGame game({.level = 3, .hasPilot = true, .change = test::BecomesOwn("coast")});
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    game.Run(6);
    bool isAhead = false;
    for (int frame = 0; frame < 1400; ++frame, ++frames) {
      game.Frame();
      const float lead = Lead(*game.race.rivals.at(0), *game.race.player);
      near += std::abs(lead) < 15;
      // Counts a change only once the rival is at least 1 m past the player. Two bikes side by
      // side, with a lead that flickers between 0.5 and -0.5, would otherwise score a change every
      // few frames. The comparison reads as isAhead == (lead > 0). As isAhead starts as false, a
      // rival who is ahead at first counts as one change, too.
      if (std::abs(lead) < 1 || isAhead == lead > 0) continue;
      isAhead = !isAhead;
      ++changes;
    }
    EXPECT_EQ(game.log.Errors(), "");
  }
  EXPECT_GT(near, frames / 3);
  EXPECT_GE(changes, 12);
}

/// In a race, riders should often overtake each other. But shortly before the finish, no rival may
/// suddenly catch up.
TEST(Rivals, change_places_but_never_leap_ahead_near_the_finish) {
  constexpr float MostLeap = 25;  // most that a rival may gain in 2 s, m
  for (const char* level : {"city", "city_fast", "city_wide", "coast_two_ways", "coast_wide"}) {
    // Looks at the middle one of five races, because a blow can push a rival ahead in some of them.
    std::array<float, 5> leaps;
    std::array<int, 5> places;
    for (size_t i = 0; i < leaps.size(); ++i) {
      engine::random::Seed(i + 1);
      WholeGame game({.hasPilot = true, .change = test::BecomesOwn(level)});
      ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60));
      Rivalry race(game);
      race.Ride();
      leaps[i] = race.leap;
      places[i] = race.places;
    }
    // Sorted separately, so the two middle values may come from different races. Index 2 of five
    // is the median: two races with a great leap and two with few changes of place do not fail the
    // test.
    std::ranges::sort(leaps);
    std::ranges::sort(places);
    EXPECT_LT(leaps[2], MostLeap) << level;
    EXPECT_GE(places[2], 2) << level;
  }
}

TEST(Rivals, fall_farther_behind_after_a_better_start) {
  // The player's lead over the best rival 3 s after the start, m.
  const auto lead = [](const char* level, ZoneType zone, int powerSteps = 0) {
    // The same seed for each call, so that two results differ by the start zone or the upgrades
    // and not by luck.
    engine::random::Seed(1);
    WholeGame game(
        {.hasPilot = true, .change = test::BecomesOwn(level), .player = [&](PlayerData& player) {
           // The upgrade has to be in the player's data before the race begins, hence the hook
           // instead of a change afterwards. The field is Handle, though the message below speaks
           // of Power.
           player.Moto.Bought.front().Upgrades.Handle = powerSteps;
         }});
    // EXPECT and not ASSERT, because a fatal assertion returns without a value and this lambda has
    // to return one.
    EXPECT_TRUE(BeginRace(game, zone));
    Rivalry race(game);
    game.Run(3);
    return race.Lead();
  };
  constexpr float NoticeableLead = 4;  // a difference that players notice, m
  for (const char* level : {"coast", "city", "city_wide"}) {
    const float good = lead(level, ZoneType::GoodZone);
    EXPECT_GT(lead(level, ZoneType::ExcellentZone), good + NoticeableLead) << level;
    EXPECT_GT(good, lead(level, ZoneType::Empty) + NoticeableLead) << level;
    // Upgrades need not enlarge the lead 3 s after the start, but they must not cost the player
    // more than 1 m of it.
    EXPECT_GE(lead(level, ZoneType::GoodZone, 2), good - 1) << level << " with Power upgrades";
  }
}

TEST(Rivals, have_less_power_for_the_whole_race_after_a_better_start) {
  // The power of a rival beside the player, 20 s after the start.
  const auto power = [](ZoneType zone) {
    engine::random::Seed(1);
    WholeGame game({.hasPilot = true, .change = test::BecomesOwn("coast")});
    EXPECT_TRUE(BeginRace(game, zone));
    game.Run(20);
    const auto rival = game.race.rivals.at(0);
    const auto player = game.race.player->Get<engine::RigidBody>();
    // Puts the rival 2 m to the right at the player's speed before each of three frames. After 20
    // s the gap differs from run to run, and the powers can be compared only at the same gap. A
    // single placing would not do, as the physics moves both bikes on in each frame.
    for (int frame = 0; frame < 3; ++frame) {
      rival->Get<engine::RigidBody>()->SetPosition(player->Position() + engine::Right * 2.f);
      rival->Get<engine::RigidBody>()->velocity = player->velocity;
      game.Frame();
    }
    return rival->Get<RivalMind>()->Power();
  };
  const float good = power(ZoneType::GoodZone);
  // Each better start must cost the rival more than 5 % of his power. Both checks together put the
  // power after an excellent start below 0.95 * 0.95, about 0.90, of that after an empty one.
  EXPECT_LT(power(ZoneType::ExcellentZone), 0.95f * good);
  EXPECT_LT(good, 0.95f * power(ZoneType::Empty));
}

TEST(Rivals, lose_more_often_to_a_player_with_upgrades) {
  const auto won = [](items::Upgrades steps) {
    constexpr uint64_t Races = 24;
    int races = 0;
    // Both calls ride the same 24 seeds, so they meet the same draws at the start of each race.
    // The margin of 4 wins below keeps a few lucky races from passing as an effect of the
    // upgrades.
    for (uint64_t seed = 1; seed <= Races; ++seed) {
      engine::random::Seed(seed);
      WholeGame game(
          {.hasPilot = true,
           .change = test::BecomesOwn("coast_wide"),
           .player = [&](PlayerData& player) { player.Moto.Bought.front().Upgrades = steps; }});
      EXPECT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60));
      Rivalry race(game);
      race.Ride();
      races += race.hasWon;
    }
    return races;
  };
  EXPECT_GE(won({.Speed = 2, .Handle = 2, .Nitro = 2}), won({}) + 4);
}

/// If a fast rival hits a slower one from behind, the physics can throw a bike into the air.
TEST(Rivals, never_fly_over_the_player) {
  for (const uint64_t seed : {1, 3, 5}) {
    engine::random::Seed(seed);
    WholeGame game({.hasPilot = true, .change = test::BecomesOwn("coast_three_lanes")});
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
    // Starts at 0, so a rival below the player never counts. Rivals 25 m or more away are left out
    // below, as they cannot be flying over him.
    float highest = 0;  // greatest height of a rival above the player, m
    for (int frame = 0; frame < 1500; ++frame) {
      game.Frame();
      for (const auto& rival : game.race.rivals)
        if (std::abs(Lead(*rival, *game.race.player)) < 25)
          highest = std::max(
              highest, rival->transform.Position().y - game.race.player->transform.Position().y);
    }
    EXPECT_LT(highest, 5) << "seed " << seed;
  }
}

TEST(Rivals, only_one_at_a_time_rides_close_to_the_player) {
  WholeGame game({.hasPilot = true, .change = test::BecomesOwn("city_fast")});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  for (int second = 0; second < 30; ++second) {
    game.Run(1);
    // The first seconds are skipped, since the rivals need time to sort out who rides with the
    // player. The size check also protects the indexes 0 to 2 below.
    if (second < 6 || game.race.rivals.size() < 3) continue;
    int engaged = 0;
    for (size_t i = 0; i < 3; ++i) {
      const auto& rival = *game.race.rivals[i];
      const bool isEngaged = rival.Get<RivalBehaviour>()->IsEnabled();
      // Exactly one of the two must be on: a rival either rides with the player or is slowed down.
      // Both on or both off would be an error.
      EXPECT_NE(isEngaged, rival.Get<RivalSlowDowner>()->IsEnabled());
      engaged += isEngaged;
    }
    EXPECT_EQ(engaged, 1);
  }
  // In a knockout, one after the other leaves the race, and the last one must not ride on his own.
  const auto isEngaged = [](const RaceState::Object& rival) {
    return rival->Get<RivalBehaviour>()->IsEnabled();
  };
  auto& rivals = game.race.rivals;
  // With three rivals, the first to go is followed by 6 s in which another one takes over. After
  // the second there is no such pause, so the last rival has just the one frame after the loop to
  // become engaged.
  while (rivals.size() > 1) {
    const auto engaged = std::ranges::find_if(rivals, isEngaged);
    (*engaged)->Destroy();
    rivals.erase(engaged);
    if (rivals.size() > 1) game.Run(6);
  }
  game.Frame();
  EXPECT_TRUE(isEngaged(rivals.front()));
}

TEST(Rivals, each_has_a_different_number_colour_and_bike) {
  WholeGame game({.change = test::BecomesOwn("city_fast")});
  ASSERT_TRUE(game.RunUntil([&] { return game.race.rivals.size() == 3; }));
  // Starts with the player's own number, so four different numbers prove that the rivals differ
  // from him as well as from each other. The bikes work the same way, while the colours are
  // compared among the three rivals alone.
  std::set<int> numbers{PlayerNumber};
  std::set<uint32_t> colors;
  std::set<MotoTypeId> bikes{game.Player().Moto.Selected};
  for (const auto& rival : game.race.rivals) {
    const int seed = rival->Get<PersonageOnGameMotoSpawner>()->PersonageSeed;
    numbers.insert(RivalNumber(seed));
    const engine::Color color = RivalColor(seed);
    // Packs red and green into one key, for example red 1 and green 0.5 into 255 << 8 | 127. Blue
    // is left out, so rivals must differ in red or green to count as different.
    colors.insert(static_cast<uint32_t>(color.r * 255) << 8 | static_cast<uint32_t>(color.g * 255));
  }
  for (const MotoTypeId type : game.Player().Moto.Rivals) bikes.insert(type);
  EXPECT_EQ(numbers.size(), 4u);
  EXPECT_EQ(colors.size(), 3u);
  EXPECT_EQ(bikes.size(), 4u) << "rivals ride different bikes, even if the player owns only one";
}

// --- fights

/// A ride on an empty road with a rival beside the player.
struct Fight : WholeGame {
  // Reaches the race and lets the pilot ride for 7 s, so that both bikes are at speed before the
  // rival is placed. Then the pilot goes, and the test's own input steers. A constructor cannot
  // use ASSERT, so a race that does not begin is reported with ADD_FAILURE and the test goes on.
  explicit Fight(float rivalAside, double frameRate = 60)
      : WholeGame({.level = 3, .hasPilot = true, .frameRate = frameRate, .change = [](auto& level) {
                     test::BecomesOwn("coast")(level);
                     // Cleared after BecomesOwn has changed the level, so that no traffic options
                     // from there remain.
                     level.NewTrafficSettings.Options.clear();
                   }}) {
    if (!RunUntilIn<LevelStates::RaceLoop>()) ADD_FAILURE() << "no race";
    Run(7);
    pilot.reset();
    Put(rivalAside);
  }
  engine::SceneObject& Rival() { return *race.rivals.at(0); }
  engine::SceneObject& Bike() { return *race.player; }
  // Moves the rival to a place relative to the player, in m: aside is positive to the right, ahead
  // is negative for behind. He also gets the player's velocity, or the gap would change at once.
  // This holds for the moment only, so tests that need a fixed gap call it before each frame.
  void Put(float aside, float ahead = 0) {
    auto& player = *Bike().Get<engine::RigidBody>();
    auto& rival = *Rival().Get<engine::RigidBody>();
    rival.SetPosition(player.Position() + engine::Vector3(aside, 0, ahead));
    rival.velocity = player.velocity;
  }
  /// Keeps the rival beside the player until the rival strikes.
  bool WaitForBlow(float aside) {
    // Waits in two steps: first until the rival is ready to strike, then until he is no longer
    // ready but still fighting, which is when the blow is under way. The comma places him again
    // before each check. If the first wait fails, the second is skipped and the result is false.
    const auto fighting = Rival().Get<RivalFightingBehaviour>();
    return RunUntil([&] { return Put(aside), fighting->IsReady(); }) &&
           RunUntil([&] { return Put(aside), fighting->IsEnabled() && !fighting->IsReady(); });
  }
  /// Drags the finger sideways, over several frames like a real thumb.
  void Swipe(float units, int frames = 6) {
    // Goes on from where the pointer is, so the finger must be down already and stays down
    // afterwards. Each step runs one frame: Swipe(-90) moves 15 units to the left in each of 6
    // frames, which is 0.1 s at 60 frames per second. With 0 units it just holds the finger still.
    engine::Vector2 at = input.GetPointer().position;
    for (int frame = 0; frame < frames; ++frame) {
      at.x += units / static_cast<float>(frames);
      input.Drag(at);
      Frame();
    }
  }
};

/// A rival who did not make room could push the player into the next car.
TEST(Fights, a_rival_makes_room_when_the_player_has_to_change_lanes) {
  for (const uint64_t seed : {1, 2, 3, 4}) {
    engine::random::Seed(seed);
    Fight fight(1.4f);
    const auto target = fight.Bike().Get<SteerTargetSetter>();
    // clamp.y is the right end of the range for steering and clamp.x the left one. The rival
    // starts 1.4 m to the right, so he is in the way of this change of lane.
    target->Set(target->clamp.y);  // steers to the edge of the road, where the rival rides
    fight.Run(0.6);
    EXPECT_GT(fight.Bike().transform.Position().x, target->clamp.y - 0.7f) << "seed " << seed;
  }
}

TEST(Fights, happen_in_at_least_half_of_all_races) {
  int fights = 0, races = 0;
  for (const char* level : {"coast", "coast_two_ways", "city", "city_wide"})
    for (const uint64_t seed : {3, 4}) {
      engine::random::Seed(seed);
      WholeGame game({.hasPilot = true, .change = test::BecomesOwn(level)});
      ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60));
      Rivalry race(game);
      race.Ride();
      fights += race.hits > 0;
      ++races;
    }
  // Four levels with two seeds make 8 races, so at least 4 of them need a hit.
  EXPECT_GE(fights, races / 2);
}

TEST(Fights, a_swipe_toward_a_rival_hits_him) {
  Fight fight(-0.9f);
  fight.input.Press({720, 600});
  fight.Run(1.2);
  fight.Put(-0.9f, 1.6f);  // so close that the rival can hit the player, too
  std::vector<AttackTypeId> blows;
  // Subscribes before the swipe, because Swipe() runs frames itself and the blow can land during
  // them.
  fight.Bike().Get<PlayerFightingBehaviour>()->Attacked.Add(
      &fight, [&](AttackTypeId typeId) { blows.push_back(typeId); });
  fight.Swipe(-90);
  fight.Run(0.5);
  ASSERT_EQ(blows.size(), 1u);
  const auto rider = fight.Rival().Get<PersonageOnGameMotoSpawner>()->Personage();
  EXPECT_TRUE(rider->DamageEffect->IsActive());
  fight.Run(1.5);
  // He was placed 1.6 m ahead before the swipe, so a lead below 1 m shows that the blow cost him
  // ground.
  EXPECT_LT(Lead(fight.Rival(), fight.Bike()), 1) << "the rival falls back";
  EXPECT_EQ(fight.log.Errors(), "");
}

TEST(Fights, the_same_swipe_hits_on_every_screen_and_slower_steering_on_none) {
  // In 0.1 s, -90 units are a swipe at about 900 units/s and -40 units are steering at about 400
  // units/s.
  for (const float units : {-90, -40})
    for (const int frameRate : {60, 90, 144}) {
      Fight fight(-0.9f, frameRate);
      fight.input.Press({720, 600});
      fight.Run(1.2);
      fight.Put(-0.9f);
      int blows = 0;
      fight.Bike().Get<PlayerFightingBehaviour>()->Attacked.Add(&fight,
                                                                [&](AttackTypeId) { ++blows; });
      // Spreads the same way over 6, 9 or 14 frames, so one frame moves 15, 10 or about 6.4 units.
      // A limit per frame instead of per time would give different results on these screens.
      fight.Swipe(units, frameRate / 10);
      fight.Run(0.5);
      EXPECT_EQ(blows, units == -90) << units << " units in 0.1 s at " << frameRate;
    }
}

TEST(Fights, the_two_close_in_until_the_blow_lands_at_arms_length) {
  const struct {
    // The cases cover both sides, ahead and behind. In the last two the rival also moves away
    // along the road: one is ahead and faster, the other behind and slower.
    float aside, ahead;  // where the rival is when the player swipes, m
    float faster;        // m/s
  } cases[] = {{-1.3f, 1.2f, 0}, {-0.5f, -1.2f, 0}, {2.2f, 0.5f, 5}, {1.2f, -1, -5}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.aside);
    Fight fight(test.aside);
    fight.input.Press({720, 600});
    fight.Run(1.2);
    fight.Put(test.aside, test.ahead);
    // Must follow Put(), which sets the rival's velocity to the player's and would wipe out the
    // difference.
    fight.Rival().Get<engine::RigidBody>()->velocity.z += test.faster;
    fight.Run(0.04);  // until the picture shows the rival there
    const auto way = [&] {
      return fight.Rival().transform.Position() - fight.Bike().transform.Position();
    };
    const auto fighting = fight.Bike().Get<PlayerFightingBehaviour>();
    bool hasLanded = false;
    fighting->Attacked.Add(&fight, [&](AttackTypeId) { hasLanded = true; });
    engine::Vector3 last = way();
    for (int frame = 0; frame < 60 && !hasLanded; ++frame) {
      // The first 6 frames swipe 90 units toward the rival, the others only let time pass. Frame
      // by frame, the loop can check that the bikes glide together: pulling the rival from 2.2 m
      // to 0.93 m in one step would move him 1.27 m, far above the limit of 0.35 m.
      fight.Swipe(frame < 6 ? 15 * engine::Sign(test.aside) : 0, 1);
      EXPECT_LT(engine::Distance(way(), last), 0.35f) << "leaps";
      last = way();
    }
    ASSERT_TRUE(hasLanded);
    EXPECT_NEAR(std::abs(last.x), 0.93f, 0.1f);
    EXPECT_NEAR(last.z, 0.15f, 0.3f);
  }
}

TEST(Fights, nobody_rides_through_the_player_or_takes_him_out_of_the_picture) {
  FightCounts all;
  for (const int level : {3, 12, 20, 31}) {
    engine::random::Seed(1);
    WholeGame game({.level = level, .hasPilot = true});
    game.pilot->manner = app::Pilot::Manner::Fighter;
    ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>(60));
    game.Run(2);  // until the rivals have left their places of the start
    // The counts so far go into each new watch and are taken back after the ride, so the limits
    // below apply to the four levels together.
    FightWatch watch(game, all);
    // Look() must run in each frame, so it stands before the comma. The result is not checked,
    // because reaching the end and riding for 30 s are both fine.
    game.RunUntil([&] { return watch.Look(), game.levelMachine.IsIn<LevelStates::End>(); }, 30);
    all = watch;
  }
  // Without enough blows, the limits below would hold even if nobody had fought.
  EXPECT_GT(all.Landed(), 10);
  EXPECT_LT(all.shift, 0.05f) << "players see every rival where he is";
  EXPECT_LE(all.insidePlayer, 1);
  EXPECT_LE(all.cutRider, 5);
  // At most one blow in ten may be a far one; 19 landed blows allow 1, 20 allow 2. Multiplying
  // avoids the rounding of an integer division.
  EXPECT_LE(all.farBlows * 10, all.Landed());
}

TEST(Fights, slow_steering_toward_a_rival_is_no_blow_even_if_the_screen_reports_it_in_jerks) {
  constexpr int ReportsPerSecond = 20;
  // 12 units 20 times a second are 240 units/s, slow steering. But they arrive within one frame,
  // which taken alone looks like 720 units/s at 60 frames per second and 1440 at 120. The speed
  // must therefore be measured over more than one frame.
  constexpr float Way = 12;  // from one report to the next, units
  for (const int frameRate : {60, 120}) {
    Fight fight(-0.9f, frameRate);
    fight.input.Press({900, 600});
    fight.Run(1.2);
    int blows = 0;
    fight.Bike().Get<PlayerFightingBehaviour>()->Attacked.Add(&fight,
                                                              [&](AttackTypeId) { ++blows; });
    for (int report = 0; report < 15; ++report) {
      // Brings the rival back within reach, or the test could pass merely because there was nobody
      // to hit.
      fight.Put(-0.9f);
      fight.Swipe(-Way, 1);
      // Starts at 1 because Swipe() has already run the first frame of this report. That leaves 2
      // still frames at 60 frames per second and 5 at 120.
      for (int frame = 1; frame < frameRate / ReportsPerSecond; ++frame) fight.Frame();
    }
    fight.Run(0.5);
    EXPECT_EQ(blows, 0) << frameRate;
  }
}

TEST(Fights, a_rival_rushing_past_can_be_hit_but_the_next_blow_needs_a_rest) {
  Fight fight(-1.2f);
  fight.input.Press({720, 600});
  fight.Run(1.2);
  int blows = 0;
  fight.Bike().Get<PlayerFightingBehaviour>()->Attacked.Add(&fight, [&](AttackTypeId) { ++blows; });
  fight.Put(-1.2f, 1.5f);
  // At 30 m/s less than the player, he drops from 1.5 m ahead to 1.5 m behind in about 0.1 s, just
  // as long as the swipe takes.
  fight.Rival().Get<engine::RigidBody>()->velocity.z -= 30;
  fight.Swipe(-90);
  fight.Run(0.2);
  EXPECT_EQ(blows, 1);
  fight.Swipe(-90);
  EXPECT_EQ(blows, 1);
  // No third swipe follows, yet a second blow is expected: the swipe made during the rest is not
  // lost but strikes once the rest is over and the rival is in reach.
  for (int frame = 0; frame < 60; ++frame) {
    fight.Put(-1.2f);
    fight.Frame();
  }
  EXPECT_EQ(blows, 2);
}

TEST(Fights, the_screens_edge_never_cuts_the_word_HIT) {
  constexpr float Aside = 0.3f, Behind = 1.2f;  // m
  for (const bool isMirrored : {false, true})
    for (const float side : {-1.f, 1.f}) {
      SCOPED_TRACE(fmt::format("side {}{}", side, isMirrored ? ", mirrored" : ""));
      Fight fight(side * Aside);
      fight.Get<engine::Graphics>().isMirrored = isMirrored;
      // The bikes overlap at this distance. If they could collide, the physics would push them
      // apart and spoil the place that the test needs.
      for (const auto& own : fight.Rival().GetAllInChildren<engine::Collider>())
        for (const auto& players : fight.Bike().GetAllInChildren<engine::Collider>())
          own->Ignore(*players);
      FightWatch watch(fight);
      fight.Rival().Get<FightingTarget>()->ApplySideKick(
          AttackTypeId::Punch, side < 0 ? FightSide::Left : FightSide::Right);
      for (int frame = 0; frame < 30; ++frame) {
        fight.Put(side * Aside, -Behind);
        fight.Frame();
        watch.Look();
      }
      // Makes sure that the word was shown at all; otherwise no cut words would prove nothing.
      EXPECT_EQ(watch.words, 1);
      EXPECT_EQ(watch.cutWords, 0);
    }
}

TEST(Fights, the_word_HIT_leaves_the_picture_together_with_the_rival) {
  constexpr float Beside = -0.9f, OutOfPicture = -5;  // m
  Fight fight(Beside);
  FightWatch watch(fight);
  fight.Rival().Get<FightingTarget>()->ApplySideKick(AttackTypeId::Punch, FightSide::Left);
  for (int frame = 0; frame < 30; ++frame) {
    // The rival is beside the player for 0.1 s, long enough for the word to appear, and then jumps
    // out of the picture while it may still be showing.
    fight.Put(frame < 6 ? Beside : OutOfPicture);
    fight.Frame();
    watch.Look();
  }
  EXPECT_EQ(watch.words, 1);
  EXPECT_EQ(watch.loneWords, 0);
}

TEST(Fights, a_bat_knocks_a_rival_off_and_he_comes_back) {
  Fight fight(-3.7f);
  fight.input.Press({720, 600});
  fight.Run(1.2);
  const auto death = fight.Rival().Get<MotoDeath>();
  FightWatch watch(fight);
  for (int frame = 0; frame < 40; ++frame) {
    fight.Put(-3.7f);  // keeps the rival two lanes away from the player
    // Drags 40 * 8 = 320 units to the left at 480 units/s, about half the speed of the short
    // swipes in the other tests.
    fight.Swipe(-8, 1);
  }
  ASSERT_TRUE(fight.RunUntil([&] { return death->IsDied(); }, 5));
  float hidden = 0;  // time for which the empty bike covers the road ahead of the player, s
  for (int frame = 0; frame < 60; ++frame) {
    fight.Frame();
    watch.Look();
    const float aside = fight.Rival().transform.Position().x - fight.Bike().transform.Position().x;
    if (std::abs(aside) < 1.2f) hidden += engine::Time::RealDelta();
  }
  EXPECT_LT(hidden, 0.6f);
  const auto skulls = fight.race.hud->Get<GameHUD>()->skullCounterViewer;
  // The count must be right at once, while the text on the screen may take up to 2 s to follow.
  EXPECT_EQ(skulls->Count(), 1);
  EXPECT_TRUE(fight.RunUntil([&] { return skulls->text->text == "1"; }, 2));
  ASSERT_TRUE(fight.RunUntil([&] { return watch.Look(), !watch.seen.empty(); }, 3));
  EXPECT_GE(watch.seen.front(), 0.8f) << "the player must see the rival and the bike fall";
  EXPECT_TRUE(fight.RunUntil([&] { return !death->IsDied(); }, 12));
  EXPECT_EQ(fight.log.Errors(), "");
}

TEST(Fights, a_lost_bike_never_crosses_the_players_way) {
  constexpr float HalfBike = 0.8f, Length = 2;  // m
  for (const float side : {-1.f, 1.f}) {
    Fight fight(side);
    fight.input.Press({720, 600});
    const auto target = fight.Bike().Get<SteerTargetSetter>();
    // Steers to the edge on the rival's side, which leaves the lost bike the least room beside the
    // player.
    target->Set(side < 0 ? target->clamp.x : target->clamp.y);  // to the edge of the road
    fight.Run(1.2);
    fight.Put(1.2f * side);
    fight.Rival().Get<FightingTarget>()->ApplySideKick(
        AttackTypeId::WeaponFar, side < 0 ? FightSide::Left : FightSide::Right);
    float nearest = 10;  // m to the side
    for (int frame = 0; frame < 90; ++frame) {
      fight.Frame();
      const engine::Vector3 way =
          fight.Rival().transform.Position() - fight.Bike().transform.Position();
      // Multiplying by side makes the outward direction positive for both sides, so a bike that
      // crosses over gives a negative distance and fails. Frames in which the bikes are not level
      // along the road do not count, since crossing far ahead or behind is no danger.
      if (std::abs(way.z) < Length) nearest = std::min(nearest, side * way.x);
    }
    EXPECT_TRUE(fight.Rival().Get<MotoDeath>()->IsDied());
    EXPECT_GT(nearest, HalfBike) << side;
  }
}

TEST(Fights, a_rider_who_is_striking_rides_on_if_the_player_crashes) {
  Fight fight(-1.6f);
  ASSERT_TRUE(fight.WaitForBlow(-1.6f));
  const auto rival = fight.Rival().Get<CarControl>();
  const float before = rival->Pace();
  fight.Bike().Get<MotoDeath>()->Die();
  fight.Frame();
  fight.Bike().Get<engine::RigidBody>()->velocity = engine::Zero;  // as if it had hit a car
  fight.Run(0.2);
  // A rival who kept matching his pace to the player's would stop together with him.
  EXPECT_GT(rival->Pace(), 0.9f * before);
}

TEST(Fights, a_player_who_falls_while_swinging_hits_nobody) {
  Fight fight(-3.7f);
  fight.input.Press({720, 600});
  fight.Run(1.2);
  const auto fighting = fight.Bike().Get<PlayerFightingBehaviour>();
  int blows = 0;
  fighting->Attacked.Add(&fight, [&](AttackTypeId) { ++blows; });
  // Stops as soon as the swing has begun, so that the crash below falls between the start of the
  // swing and the moment it would land.
  for (int frame = 0; frame < 40 && !fighting->IsKick(); ++frame) {
    fight.Put(-3.7f);
    fight.Swipe(-8, 1);
  }
  ASSERT_TRUE(fighting->IsKick());
  fight.Bike().Get<MotoDeath>()->Die();
  fight.Run(1.5);
  EXPECT_EQ(blows, 0);
  EXPECT_FALSE(fight.Rival().Get<MotoDeath>()->IsDied());
}

TEST(Fights, the_player_is_never_locked_to_a_distant_rival) {
  Fight fight(-0.9f);
  fight.input.Press({720, 600});
  const auto together = fight.Bike().Get<RideTogether>();
  // Ends the pause between fights, so that the two can lock without waiting for it.
  together->cooldown = 0;
  ASSERT_TRUE(fight.RunUntil([&] { return fight.Put(-0.9f), together->IsLocked(); }, 4));
  together->StopTogether();
  fight.Put(-0.9f, 60);
  fight.Run(0.1);
  EXPECT_FALSE(together->IsLocked());
  EXPECT_TRUE(together->CanBeTogether()) << "the pause between fights must not have begun";
}

/// After a blow, a rival sways for a while. Being rammed must end this.
TEST(Fights, a_swaying_rival_who_is_rammed_rides_straight_afterwards) {
  Fight fight(-1.2f);
  const auto target = fight.Rival().Get<FightingTarget>();
  const auto steer = fight.Rival().Get<CarSteer>();
  target->ApplySideKick(AttackTypeId::Punch, FightSide::Left);
  fight.Run(0.2);
  // Without this check, the test would also pass if the punch had never made him sway.
  ASSERT_TRUE(steer->IsWeaving());
  target->ApplyBackKick({0, 0, 9000});
  ASSERT_FALSE(target->IsAlive());
  EXPECT_TRUE(fight.RunUntil([&] { return target->IsAlive(); }, 12));
  fight.Run(0.1);
  EXPECT_FALSE(steer->IsWeaving());
}

TEST(Fights, the_skull_counts_each_fall_that_the_player_has_caused_once) {
  const auto hit = [](Fight& fight, AttackTypeId typeId) {
    fight.Rival().Get<FightingTarget>()->ApplySideKick(typeId, FightSide::Left);
  };
  const auto ram = [](Fight& fight) {
    fight.Rival().Get<FightingTarget>()->ApplyBackKick({0, 0, 9000});
  };
  // Each case prepares the rival, then he falls, and the counter must show the given number. A
  // punch counts as the cause of a fall 1 s later but not 3 s later. A kick followed by a ram is
  // still one fall, so it must give 1 and not 2.
  const struct {
    const char* fall;
    std::function<void(Fight&)> before;
    int skulls;
  } Cases[]{
      {"without the player", [](Fight&) {}, 0},
      {"rammed off", ram, 1},
      {"still dizzy", [&](Fight& fight) { hit(fight, AttackTypeId::Punch), fight.Run(1); }, 1},
      {"no longer dizzy", [&](Fight& fight) { hit(fight, AttackTypeId::Punch), fight.Run(3); }, 0},
      {"rammed off while dizzy",
       [&](Fight& fight) { hit(fight, AttackTypeId::Kick), fight.Run(0.2), ram(fight); }, 1},
      {"after the bat", [&](Fight& fight) { hit(fight, AttackTypeId::WeaponFar); }, 1}};
  for (const auto& [fall, before, skulls] : Cases) {
    Fight fight(-3.7f);
    before(fight);
    const auto death = fight.Rival().Get<MotoDeath>();
    // Some cases have already thrown the rival off; only the others still need a fall here.
    if (!death->IsDied()) death->Die();
    EXPECT_EQ(fight.race.hud->Get<GameHUD>()->skullCounterViewer->Count(), skulls) << fall;
  }
}

TEST(Fights, riding_side_by_side_ends_with_a_push_to_the_outside) {
  for (const float aside : {-0.9f, 0.9f}) {
    Fight fight(aside);
    fight.input.Press({720, 600});
    const auto together = fight.Bike().Get<RideTogether>();
    together->cooldown = 0;
    bool isPushed = false;
    together->RidingPassed.Add(&fight, [&] { isPushed = true; });
    ASSERT_TRUE(fight.RunUntil([&] { return fight.Put(aside), isPushed; }, 8)) << aside;
    for (const float later : {0.25f, 0.5f}) {
      // Runs 0.25 s in each round, so the checks come 0.25 s and 0.5 s after the push. Nothing
      // holds the rival any more, and he must have gone from 0.9 m to more than 0.95 m by himself.
      fight.Run(0.25);
      const float now = fight.Rival().transform.Position().x - fight.Bike().transform.Position().x;
      EXPECT_GT(now * engine::Sign(aside), 0.95f) << later << " s later, m from the player";
    }
  }
}

TEST(Fights, a_locked_rival_stays_on_one_side_of_the_player) {
  for (const float aside : {-1.2f, 1.2f}) {
    Fight fight(aside);
    fight.input.Press({720, 600});
    const auto together = fight.Bike().Get<RideTogether>();
    together->cooldown = 0;
    const auto isLocked = [&] { return together->IsLocked(); };
    ASSERT_TRUE(fight.RunUntil([&] { return fight.Put(aside, 1.3f), isLocked(); }, 8)) << aside;
    float nearest = std::abs(aside);
    while (isLocked()) {
      fight.Frame();
      const float now = fight.Rival().transform.Position().x - fight.Bike().transform.Position().x;
      // The sign makes the rival's own side positive, so the smallest value drops below 0 if he
      // changes sides even for one frame.
      nearest = std::min(nearest, now * engine::Sign(aside));
    }
    EXPECT_GT(nearest, 0.5f) << aside;
  }
}

TEST(Fights, a_rival_who_is_out_of_the_race_no_longer_pulls_the_player_aside) {
  Fight fight(0.9f);
  fight.input.Press({720, 600});
  fight.Bike().Get<RideTogether>()->cooldown = 0;
  const auto steer = fight.Bike().Get<CarSteer>();
  // Waits for a real pull to the right, toward the rival, or an offset of 0 at the end would say
  // nothing.
  ASSERT_TRUE(fight.RunUntil([&] { return fight.Put(0.9f), steer->SteerOffset() > 0.1f; }, 8));
  fight.Rival().Destroy();
  fight.race.rivals.clear();
  fight.Run(0.1);
  EXPECT_EQ(steer->SteerOffset(), 0);
}

TEST(Fights, a_rival_beside_the_player_looks_angry_and_then_hits) {
  Fight fight(-1.6f);
  const auto animation = fight.Rival().GetInChildren<FightAnimation>();
  const auto anger = fight.Rival().Get<PersonageOnGameMotoSpawner>()->Personage()->AngryEffect;
  const auto speed = [&] { return fight.Bike().Get<engine::RigidBody>()->velocity.z; };
  int blows = 0;
  bool hasWarned = false;
  float before = 0, after = 0;  // speed before and after the blow, m/s
  // The rival is on the left, so he strikes with his right. The speed is read inside the handler,
  // at the moment of the blow.
  animation->RightKicked.Add(&fight, [&](AttackTypeId) { ++blows, after = speed(); });
  for (int frame = 0; frame < 600 && blows == 0; ++frame) {
    fight.Put(-1.6f);
    // Both are read before the frame runs, so the anger must show at least one frame ahead of the
    // blow, and before holds the speed just ahead of it.
    hasWarned |= anger->IsActive();
    before = speed();
    fight.Frame();
  }
  EXPECT_EQ(blows, 1);
  EXPECT_TRUE(hasWarned);
  EXPECT_LT(after, 0.95f * before);
  fight.Run(0.1);
  EXPECT_TRUE(fight.Bike().Get<CarSteer>()->IsWeaving());
  for (int frame = 0; frame < 90; ++frame) {
    fight.Put(-1.6f);
    fight.Frame();
  }
  EXPECT_EQ(blows, 1) << "a rival must not hit a player who still sways";
}

TEST(Fights, a_player_whose_bike_always_sways_is_hit_like_any_other) {
  Fight fight(-1.6f);
  // This sway does not come from a blow, so it must not keep rivals off as the sway after a hit
  // does.
  fight.Bike().Get<CarSteer>()->Weave(*fight.Bike().Get<CarControl>(), 0.2f, 11);
  int blows = 0;
  fight.Rival().GetInChildren<FightAnimation>()->RightKicked.Add(&fight,
                                                                 [&](AttackTypeId) { ++blows; });
  EXPECT_TRUE(fight.RunUntil([&] { return fight.Put(-1.6f), blows > 0; }, 10));
}

TEST(Fights, a_rival_who_is_hit_while_swinging_misses_and_so_does_one_at_whom_the_player_strikes) {
  for (const bool strikesBack : {false, true}) {
    Fight fight(-1.6f);
    fight.input.Press({720, 600});
    int blows = 0, hits = 0;
    fight.Rival().GetInChildren<FightAnimation>()->RightKicked.Add(&fight,
                                                                   [&](AttackTypeId) { ++blows; });
    fight.Bike().Get<PlayerFightingBehaviour>()->Defended.Add(&fight,
                                                              [&](bool isHit) { hits += isHit; });
    ASSERT_TRUE(fight.WaitForBlow(-1.6f));
    // Starts counting anew, so that only the swing now under way matters.
    blows = hits = 0;
    if (strikesBack)
      fight.Swipe(-90);
    else
      fight.Rival().Get<FightingTarget>()->ApplySideKick(AttackTypeId::Punch, FightSide::Left);
    // RightKicked also fires for a swing that misses, so it tells when the swing is through.
    // Whether it hit is reported by Defended, which gets one more frame to arrive.
    ASSERT_TRUE(fight.RunUntil([&] { return fight.Put(-1.6f), blows > 0; }, 1));
    fight.Frame();
    EXPECT_EQ(hits, 0) << strikesBack;
  }
}

}  // namespace
}  // namespace game
