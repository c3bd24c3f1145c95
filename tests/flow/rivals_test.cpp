// How rivals ride a race, through the whole game.
#include "bike/car_steer.h"
#include "bike/moto_death.h"
#include "engine/physics/physics.h"
#include "riders/damage_effect_view.h"
#include "riders/fight_animation.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "riders/player_fighting_behaviour.h"
#include "riders/rival_behaviour.h"
#include "ui/game_hud.h"
#include "whole_game.h"

namespace flow {
namespace {

// Positive when the rival is ahead of the player along the road, negative when he is behind.
float Lead(const engine::SceneObject& rival, const engine::SceneObject& player) {
  return rival.transform.Position().z - player.transform.Position().z;
}

TEST(Rivals, a_single_one_keeps_to_the_player_as_long_as_he_holds_the_throttle) {
  WholeGame game({.level = 3, .hasPilot = true});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  // Gives the rival time to find his place after the start; only the frames after this are
  // counted.
  game.Run(6);
  int near = 0, frames = 0;
  for (; frames < 600; ++frames) {
    game.Frame();
    near += std::abs(Lead(*game.factory.Rivals.at(0), *game.factory.Player)) < 15;
  }
  // 600 * 7 / 10 = 420, so he must be within 15 m, ahead or behind, in at least 421 of the 600
  // frames.
  EXPECT_GT(near, frames * 7 / 10);
  EXPECT_EQ(game.log.Errors(), "");
}

TEST(Rivals, of_several_one_at_a_time_is_at_his_wheel) {
  WholeGame game({.level = 9, .hasPilot = true});
  ASSERT_TRUE(game.RunUntilIn<LevelStates::RaceLoop>());
  for (int second = 0; second < 30; ++second) {
    game.Run(1);
    // The first six seconds are left out, as is any second in which fewer than three rivals are
    // there.
    if (second < 6 || game.factory.Rivals.size() < 3) continue;
    int engaged = 0;
    for (size_t i = 0; i < 3; ++i) {
      const auto& rival = *game.factory.Rivals[i];
      const bool isEngaged = rival.Get<riders::RivalBehaviour>()->IsEnabled();
      // The two behaviours exclude each other: a rival either engages the player or slows down,
      // never both or neither.
      EXPECT_NE(isEngaged, rival.Get<riders::RivalSlowDowner>()->IsEnabled());
      engaged += isEngaged;
    }
    EXPECT_EQ(engaged, 1);
  }
}

// --- fights

/// The player rides at speed on an empty road, one rival right beside him.
struct Fight : WholeGame {
  explicit Fight(float rivalAside)
      : WholeGame({.level = 3, .hasPilot = true, .change = [](auto& level) {
                     level.NewTrafficSettings.Options.clear();
                   }}) {
    // ASSERT_TRUE cannot be used in a constructor because it returns from the function, so the
    // failure is added by hand.
    if (!RunUntilIn<LevelStates::RaceLoop>()) ADD_FAILURE() << "no race";
    Run(7);
    pilot.reset();
    Put(rivalAside);
  }
  engine::SceneObject& Rival() { return *factory.Rivals.at(0); }
  engine::SceneObject& Bike() { return *factory.Player; }
  // Sets the rival level with the player, to his left if aside is negative. He also gets the
  // player's velocity, or the two would drift apart at once.
  void Put(float aside) {
    auto& player = *Bike().Get<engine::RigidBody>();
    auto& rival = *Rival().Get<engine::RigidBody>();
    rival.SetPosition(player.Position() + engine::Right * aside);
    rival.velocity = player.velocity;
  }
  /// As a thumb does it: over some frames.
  void Swipe(float units, int frames = 6) {
    engine::Vector2 at = input.GetPointer().position;
    for (int frame = 0; frame < frames; ++frame) {
      // Equal steps from where the pointer is now: -90 units over 6 frames are -15 per frame.
      at.x += units / static_cast<float>(frames);
      input.Drag(at);
      Frame();
    }
  }
};

TEST(Fights, a_swipe_toward_a_rival_strikes_him) {
  Fight fight(-0.9f);
  std::vector<core::AttackTypeId> blows;
  fight.Bike().Get<riders::PlayerFightingBehaviour>()->Attacked.Add(
      &fight, [&](core::AttackTypeId typeId) { blows.push_back(typeId); });
  fight.Swipe(-90);
  fight.Run(0.5);
  ASSERT_EQ(blows.size(), 1u);
  const auto rider = fight.Rival().Get<riders::PersonageOnGameMotoSpawner>()->Personage();
  EXPECT_TRUE(rider->DamageEffect->IsActive());
  fight.Run(1.5);
  EXPECT_LT(Lead(fight.Rival(), fight.Bike()), -2) << "he falls back";
  EXPECT_EQ(fight.log.Errors(), "");
}

TEST(Fights, a_bat_throws_him_off_and_he_comes_again) {
  Fight fight(-3.7f);
  const auto death = fight.Rival().Get<bike::MotoDeath>();
  fight.Swipe(-330, 40);  // he comes at him from two lanes away
  ASSERT_TRUE(fight.RunUntil([&] { return death->IsDied(); }, 5));
  EXPECT_EQ(fight.factory.GameHud->Get<ui::GameHUD>()->skullCounterViewer->Count(), 1);
  EXPECT_TRUE(fight.RunUntil([&] { return !death->IsDied(); }, 12));
  EXPECT_EQ(fight.log.Errors(), "");
}

TEST(Fights, a_rival_at_the_players_side_strikes_too) {
  Fight fight(-1.6f);
  const auto animation = fight.Rival().GetInChildren<riders::FightAnimation>();
  int blows = 0;
  animation->RightKicked.Add(&fight, [&](core::AttackTypeId) { ++blows; });
  for (int frame = 0; frame < 240 && blows == 0; ++frame) {
    // Puts him back each frame, so that he cannot ride off before he strikes. The loop ends with
    // the first blow, or after 240 frames without one.
    fight.Put(-1.6f);
    fight.Frame();
  }
  EXPECT_EQ(blows, 1);
  fight.Run(0.1);
  EXPECT_GT(fight.Bike().Get<bike::CarSteer>()->WobblingAmplitude, 0);
}

}  // namespace
}  // namespace flow
