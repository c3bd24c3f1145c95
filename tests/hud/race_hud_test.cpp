// Tests what the HUD shows during a race, with a real bike, real cars and a real purse.
#include "../ride/race_fixture.h"
#include "bike/shield.h"
#include "data/level_static_data.h"
#include "effects/slow_motion.h"
#include "engine/render/camera.h"
#include "engine/render/world_text.h"
#include "hud/covers_names.h"
#include "hud/game_hud.h"
#include "hud/game_rewards_viewer.h"
#include "hud/health_bar.h"
#include "hud/racer_info.h"
#include "hud/speedometer_view.h"
#include "money/game_reward_counter.h"
#include "race/race.h"
#include "riders/fighting_hits_viewer.h"
#include "rivals/player_fighting_behaviour.h"
#include "road/road_scenery.h"
#include "templates/game_hud.h"

namespace {

using namespace engine;
using game::PickableTypeId;

// Shared start of the tests: a bike in a race plus a HUD that listens to it. A test acts on the
// bike, the purse or the HUD, lets game time go by with Pass, and then reads what the widgets
// show. Since the reward services and the bike are the real ones, a change in balance or in
// animation times can move the moments at which these checks hold.
class RaceHud : public ride::Race {
 protected:
  RaceHud() {
    Put();
    moto->Get<game::Nitro>()->Enable();
    hud = game.services.Get<game::GameFactory>().CreateGameHud().Result()->Get<game::GameHUD>();
    hud->nitroView->Initialize(moto->Get<game::Nitro>());
    hud->ShowGameCoinsViewer();
    tricks = hud->Get<game::GameRewardsViewer>();
  }
  int Money() { return game.services.Get<game::IRaceRewardService>().Money(); }
  // std::stoi throws if the text does not begin with a number, so a counter with other words in
  // front would end the test with an exception.
  int ShownMoney() { return std::stoi(hud->gameCoinsViewer->coinsText->text->text); }
  // Reports an overtake straight to the registrar, so a test can earn the reward without a car on
  // the road.
  void Overtake() { moto->Get<game::GameRewardCounter>()->overtakeChain->registrar->Overtake({}); }
  /// Puts objects on the road ahead of the player, 10 m apart.
  void Lay(PickableTypeId type, int count, float ahead) {
    // The x of the player is read at the time of the call, so the bike must keep its lane to
    // collect the objects. Lay(type, 8, 60) puts them 60, 70 and so on up to 130 m ahead.
    for (int i = 0; i < count; ++i)
      game.services.Get<game::GameFactory>()
          .CreatePickable(type, {X(), 0, bike->body->Position().z + ahead + 10 * float(i)})
          .Result();
  }

  // Builds a piece of road that has just the two boards of the sign. Tests rely on the order:
  // things[0] is the left board and things[1] the right one.
  game::RoadPiece& PutRoadSign() {
    const auto model = game.services.Get<ModelLibrary>().Get("road/sign_bridge");
    auto& piece = scene.Create("Piece").Add<game::RoadPiece>();
    for (const char* name : {"WordsLeft", "WordsRight"}) {
      // The size is taken before the push, so it is the index of the thing added next. After the
      // loop, words holds 0 and 1.
      piece.words.push_back(piece.things.size());
      piece.things.push_back({.mesh = model->Find(name)->mesh.get()});
    }
    return piece;
  }

  Ref<game::GameHUD> hud;
  Ref<game::GameRewardsViewer> tricks;
};

// The cars stand at 150, 210 and 270 m, in one lane, and all drive in the direction of the player.
TEST_F(RaceHud, three_overtakes_in_a_row_show_their_streak_and_money_and_fill_the_tank) {
  RideUpTo(100);
  for (int i = 0; i < 3; ++i) PutCar(-2, 150 + 60 * float(i), game::Direction::Forward);
  const game::GameRewardViewer& line = *tricks->overtakeViewer;
  const auto counter = moto->Get<game::GameRewardCounter>();
  // Stops in the frame of the third overtake, while the line is still on the screen. The limit of
  // 600 frames, or 10 s, keeps a failure from hanging the test.
  for (int i = 0; i < 60 * 10 && counter->Overtakes() < 3; ++i) Pass(1 / 60.);
  ASSERT_EQ(counter->Overtakes(), 3);
  EXPECT_TRUE(line.IsShowed());
  EXPECT_EQ(line.streakCount->text, "X3");
  // Nothing else has paid the player yet, so the whole purse must equal the sum in the line.
  EXPECT_EQ(line.rewardCount->text, "+" + std::to_string(Money()));
  Pass(2.5);
  const float points =
      3 * game.services.Get<game::StaticDataService>().Balance().Gameplay.NitroPerOvertake;
  const auto nitro = moto->Get<game::Nitro>();
  // The share is the points divided by 10, so a full tank holds 10 points. The 2.5 s before give
  // the tokens time to arrive.
  EXPECT_NEAR(nitro->NormalizedCount(), points / 10, 0.001);
  EXPECT_EQ(hud->nitroView->charge->color, game::Accent) << "enough to start nitro";
  EXPECT_EQ(ShownMoney(), Money());
  Pass(3);
  EXPECT_FALSE(line.object.IsActive());
  EXPECT_FALSE(scene.FindByName("NitroReward"));
}

TEST_F(RaceHud, a_crash_hides_the_streak_until_the_next_trick) {
  auto& line = *tricks->overtakeViewer;
  line.Add(10, 1);
  Pass(0.3);
  moto->Get<game::MotoDeath>()->Die();
  Pass(0.3);
  EXPECT_FALSE(line.object.IsActive());
  // The rider is still dead and no frame passes before the check, so Add itself must bring the
  // line back at once.
  line.Add(16, 2);
  EXPECT_TRUE(line.IsShowed());
}

// Runs once at normal speed and once in slow motion, because the token and the tank must agree at
// both. The second round starts with what the first one left in the tank, hence the comparison
// with `before`.
TEST_F(RaceHud, a_tricks_token_arrives_in_the_picture_in_which_the_tank_fills) {
  const auto nitro = moto->Get<game::Nitro>();
  for (const float speedOfTime : {1.f, 0.3f}) {
    Time::SetScale(speedOfTime);
    const float before = nitro->CurrentCount();
    Overtake();
    // The token must fly on even though the line it came from is already hidden.
    tricks->overtakeViewer->Hide();  // as after the last trick of a streak
    Pass(1 / 60.);
    EXPECT_TRUE(scene.FindByName("NitroReward"));
    // The token must exist in each frame until the count changes. The loop ends in the frame of
    // the change, and in that same frame the token must be gone.
    for (int i = 0; i < 300 && nitro->CurrentCount() == before; ++i) {
      EXPECT_TRUE(scene.FindByName("NitroReward"));
      Pass(1 / 60.);
    }
    EXPECT_GT(nitro->CurrentCount(), before);
    EXPECT_FALSE(scene.FindByName("NitroReward"));
  }
  EXPECT_NE(hud->nitroView->charge->color, game::Accent) << "not enough yet to start nitro";
  // The scale is a static setting of Time, so it is put back for whatever runs next.
  Time::SetScale(1);
}

TEST_F(RaceHud, the_sum_of_a_full_streak_stays_long_enough_to_be_read) {
  const auto& line = *tricks->overtakeViewer;
  for (int i = 0; i < 10; ++i) {
    moto->Get<game::OvertakeRegister>()->Overtake({});
    Pass(0.1);
  }
  // The last overtake is followed by 0.1 s in the loop and 0.5 s here, so the line must still be
  // there after 0.6 s. One second later, at 1.6 s, it must be gone.
  Pass(0.5);
  EXPECT_TRUE(line.IsShowed());
  EXPECT_EQ(line.streakCount->text, "X10");
  Pass(1);
  EXPECT_FALSE(line.object.IsActive());
}

TEST_F(RaceHud, the_health_bar_warns_of_the_last_life_even_if_no_health_is_lost) {
  const auto bar = hud->object.GetInChildren<game::HealthBar>();
  const auto death = moto->Get<game::MotoDeath>();
  Pass(1);
  // Each round costs one life. After the first death the lost part of the bar stays hidden, and
  // after the second it is seen in the colour of danger, although the rider was revived.
  for (const bool isLast : {false, true}) {
    death->Die();
    death->Revive();
    Pass(1);
    EXPECT_EQ(bar->lost->IsSeen(), isLast);
    EXPECT_EQ(bar->lost->empty == game::Danger, isLast);
  }
}

TEST_F(RaceHud, the_purse_appears_with_the_first_coin_and_hides_after_the_last) {
  // Reads the position anew at each call, so `away` and `home` keep the places of two different
  // moments.
  const auto purse = [this] { return hud->gameCoinsViewer->Get<Rectangle>()->ScreenPosition().x; };
  Pass(1);
  const float away = purse();
  auto& reward = game.services.Get<game::IRaceRewardService>();
  reward.AddMoney(12);
  Pass(0.4);
  const float home = purse();
  EXPECT_LT(home, away - 300);
  // The counter is still moving into view, so it has not begun to count.
  EXPECT_EQ(ShownMoney(), 0);
  Pass(1.5);
  EXPECT_EQ(ShownMoney(), 12);
  // Prestige is not money, so it must not keep the purse on the screen.
  reward.AddPrestige(5);
  Pass(1.5);
  // The comparison is exact: the slide must end on the very value it started from.
  EXPECT_EQ(purse(), away);
  // From here on the purse stays in view. A single coin would otherwise let it slide away again
  // well within the 5 s below.
  hud->ShowGameCoinsBonusViewer();
  reward.AddMoney(1);
  Pass(5);
  EXPECT_EQ(purse(), home);
  EXPECT_EQ(ShownMoney(), 13);
}

TEST_F(RaceHud, a_line_of_coins_can_be_collected_at_full_speed) {
  RideUpTo(100);
  const int before = Money();
  Lay(PickableTypeId::Coins, 8, 60);
  // The last coin lies 130 m ahead, so the bike needs about 100 m/s to reach it in 1.3 s. It then
  // moves more than 1.6 m in a sixtieth of a second, and no coin may be skipped between two steps.
  Pass(1.3);
  const int worth = game.services.Get<game::StaticDataService>().ForLevel(0).CoinsAddCount;
  EXPECT_EQ(Money() - before, 8 * worth);
  const auto info = moto->Find("CoinsInfo");
  ASSERT_TRUE(info);
  // One label sums up the whole line of coins instead of showing a label for each.
  EXPECT_EQ(info->Get<WorldText>()->text, "+" + std::to_string(8 * worth));
  Pass(2);
  EXPECT_FALSE(moto->Find("CoinsInfo"));
  EXPECT_FALSE(scene.FindByName("Pickable/Coins"));
}

TEST_F(RaceHud, coins_collected_right_before_the_finish_do_not_cover_the_winner) {
  RideUpTo(100);
  Lay(PickableTypeId::Coins, 2, 60);
  Pass(0.8);
  const auto info = moto->Find("CoinsInfo");
  ASSERT_TRUE(info);
  // Makes sure that the label is clearly visible before the finish. Otherwise the zero at the end
  // would prove nothing.
  EXPECT_GT(info->Get<WorldText>()->opacity, 0.9f);
  race.End(game::RaceResult::Won, 1);
  Pass(1 / 60.);
  // The label must still exist here, because the next line reads it. The finish makes it
  // transparent at once and does not destroy it within this frame.
  ASSERT_TRUE(info);
  EXPECT_EQ(info->Get<WorldText>()->opacity, 0);
}

TEST_F(RaceHud, a_shield_absorbs_one_hit) {
  const auto shield = moto->Get<game::Shield>();
  const auto death = moto->Get<game::MotoDeath>();
  hud->shieldViewer->Init(shield);
  RideUpTo(30);
  Lay(PickableTypeId::Shield, 1, 15);
  Pass(1);
  EXPECT_TRUE(shield->IsOn());
  EXPECT_TRUE(hud->shieldViewer->icon->object.IsActive());
  // The same blow is used twice. The second one kills, which shows that the shield, and not a weak
  // blow, saved the rider the first time.
  const auto blow = [&] { moto->Get<game::ImpactAbsorber>()->ReceivedCritical({0, 0, -9000}); };
  blow();
  EXPECT_FALSE(death->IsDied());
  EXPECT_FALSE(hud->shieldViewer->icon->object.IsActive());
  blow();
  EXPECT_TRUE(death->IsDied());
}

// The figure is twice the speed in m/s, and the ring is full at 125 m/s. So 62.5 m/s gives "125"
// and half a ring. At 140 m/s the figure goes on to "280", but the ring stays full.
TEST_F(RaceHud, the_speed_ring_is_empty_at_rest_and_full_at_top_speed) {
  const auto speed = hud->object.Get<game::SpeedometerView>();
  struct Case {
    float speed;  // speed of the bike, m/s
    float share;  // filled part of the ring, from 0 to 1
    const char* figure;
  };
  for (const Case& c : {Case{0, 0, "0"}, {62.5f, 0.5f, "125"}, {125, 1, "250"}, {140, 1, "280"}}) {
    bike->body->velocity = engine::Forward * c.speed;
    hud->object.world.Frame();
    const Ring& ring = *speed->filler;
    // The ring has its own start and end values, so the expected share is mapped between them
    // before it is compared.
    EXPECT_NEAR(ring.fill, Lerp(ring.from, ring.to, c.share), 0.02) << c.figure;
    EXPECT_NEAR(std::stof(speed->speedText->text), std::stof(c.figure), 3);
  }
}

TEST_F(RaceHud, the_first_lesson_teaches_throttle_and_then_lanes_behind_a_car) {
  // A Ref turns false once its object is destroyed. The last check of this test uses this to see
  // that the lesson is over.
  const Ref<game::SwipeHint> hint = hud->swipeHint;
  hint->Show();
  Pass(10);
  EXPECT_EQ(hint->text->text, "HOLD TO RIDE");
  EXPECT_LT(Speed(), 1);
  // The finger stays down from here on, so the bike keeps accelerating until the car appears.
  input.Press({720, 600});
  Pass(2);
  EXPECT_GT(Speed(), 10);
  EXPECT_EQ(hint->text->text, "HOLD TO RIDE");
  // The car is in the lane of the player, 70 m ahead. It is what switches the lesson from throttle
  // to lanes.
  PutCar(X(), bike->body->Position().z + 70, game::Direction::Forward);
  Pass(0.5);
  EXPECT_EQ(hint->text->text, "SWIPE TO CHANGE LANE");
  input.Drag({420, 600});
  Pass(3);
  EXPECT_FALSE(hint);
}

// The cars are in opposite lanes, at 140 m and 300 m. The player must go left around the first one
// and back to the right around the second one, so the ride ends at a positive x.
TEST_F(RaceHud, a_player_who_swipes_at_each_hint_passes_the_cars) {
  const Ref<game::TapHint> hint = hud->tapHint;
  hint->Show();
  RideUpTo(60);
  PutCar(2, 140, game::Direction::Forward);
  PutCar(-2, 300, game::Direction::Forward);
  float finger = 720;
  for (const auto& [words, way] : {std::pair("SWIPE TO PASS", -240.f), {"SWIPE BACK", 240.f}}) {
    // Waits up to 10 s for the hint, then swipes at once, as an obedient beginner would. The test
    // thus fails if a hint comes too late to avoid the car.
    for (int i = 0; i < 600 && hint->text->text != words; ++i) Pass(1 / 60.);
    ASSERT_EQ(hint->text->text, words);
    // The position of the finger adds up: 720 - 240 = 480 for the first swipe, and 480 + 240 = 720
    // for the way back.
    input.Drag({finger += way, 600});
    Pass(2);
  }
  EXPECT_GT(X(), 0);
  Pass(4);
  EXPECT_EQ(moto->Get<game::MotoDeath>()->DeathCount(), 0);
  EXPECT_EQ(moto->Get<game::GameRewardCounter>()->Overtakes(), 2);
}

TEST_F(RaceHud, a_hint_shows_how_to_hit_a_rival_who_rides_beside_the_player) {
  const Ref<game::BlowHint> hint = hud->blowHint;
  const auto rival = PutRival();
  race.player = moto;
  race.rivals = {rival};
  // Holds the rival at a fixed distance for half a second. The place is set again before each
  // frame, because the player keeps moving.
  const auto ride = [&](float ahead) {
    for (int i = 0; i < 30; ++i) {
      auto& body = *rival->Get<RigidBody>();
      body.SetPosition({-2, 0, bike->body->Position().z + ahead});
      Pass(1 / 60.);
    }
  };
  hint->Show();
  ride(40);
  EXPECT_EQ(hint->text->text, "");
  ride(1);
  EXPECT_EQ(hint->text->text, "SWIPE TO HIT A RIVAL");
  // The hint has already appeared at 1 m. A rival who pulls ahead to 6 m must not take it away,
  // but one at 40 m must.
  ride(6);
  EXPECT_TRUE(hint->text->IsSeen()) << "players need some time to read it";
  ride(40);
  EXPECT_FALSE(hint->text->IsSeen());
  // One punch completes the lesson, and the hint is then destroyed.
  moto->Get<game::PlayerFightingBehaviour>()->Attacked(game::AttackTypeId::Punch);
  Pass(2);
  EXPECT_FALSE(hint);
}

TEST_F(RaceHud, tricks_near_the_finish_show_no_words_but_still_fill_the_tank) {
  race.gate = scene.Create("Gate");
  race.gate->transform.SetPosition(bike->body->Position() + 100.f * Forward);
  Pass(1);
  // The words are hidden through the transparency of their whole group, so the reward itself still
  // takes its usual path to the tank.
  EXPECT_EQ(tricks->lines->alpha, 0);
  Overtake();
  Pass(2);
  EXPECT_GT(moto->Get<game::Nitro>()->CurrentCount(), 0);
}

TEST_F(RaceHud, the_nitro_hint_waits_for_a_full_tank_and_survives_a_crash) {
  // Asks for a strong pulse of slow motion and tells whether it took effect. The call itself may
  // change the scale of time, so the order of the steps below matters.
  const auto stretchesTime = [this] {
    moto->Get<game::SlowMotion>()->SlomoEffect(game::SlowMotion::Pulse::Strong);
    Pass(0.1);
    return Time::Scale() < 0.9f;
  };
  const auto death = moto->Get<game::MotoDeath>();
  const Ref<game::NitroHint> hint = hud->nitroHint;
  hint->Show();
  Pass(5);
  EXPECT_FALSE(stretchesTime());
  death->Die();
  Pass(0.4);
  EXPECT_LT(Time::Scale(), 0.9f) << "a crash is always shown in slow motion";
  // Ends the slow motion of the crash by hand, so that it cannot be mistaken for the effect of a
  // later pulse.
  Time::SetScale(1);
  death->Revive();
  bike->Revive();
  // Even 20 s after the crash the lesson waits silently, because the tank is not full.
  Pass(20);
  EXPECT_EQ(hint->text->text, "");
  moto->Get<game::Nitro>()->FillMax();
  Pass(0.2);
  EXPECT_EQ(hint->text->text, "DOUBLE TAP TO USE NITRO");
  EXPECT_FALSE(stretchesTime());
  // Using nitro completes the lesson. The pulse asked for just before must be dropped, not
  // delayed, so time runs at exactly 1 half a second later.
  moto->Get<game::Nitro>()->Begin();
  Pass(0.5);
  EXPECT_EQ(Time::Scale(), 1) << "a hit during the lesson has no effect after it";
  EXPECT_TRUE(stretchesTime());
  Time::SetScale(1);
}

TEST_F(RaceHud, shows_each_place_and_keeps_the_riders_marks_apart) {
  std::vector<Ref<SceneObject>> rivals{scene.Create("Rival"), scene.Create("Rival")};
  hud->progress->Init(moto, 0, 1000, rivals);
  struct Case {
    float player, first, second;
    int place, behind, ahead;
    const char* toFirst;
  };
  constexpr int Nobody = game::LevelProgressPresenter::Nobody;
  const auto lead = hud->object.Get<game::RaceLeaderView>()->text;
  // Distances are rounded to whole metres. In the fourth case the rivals are 0.4 m ahead and 0.6 m
  // behind, which gives 0 and 1. The text shows the gap to the leader, not to the next rider: in
  // the third case the next one is 3 m ahead, but the text is "+4". The last two cases lie at the
  // ends of the 1000 m, where the marks have least room.
  for (const auto& [player, first, second, place, behind, ahead, told] :
       {Case{500, 488, 400, 1, 12, Nobody, ""}, Case{500, 530, 497, 2, 3, 30, "+30"},
        Case{500, 504, 503, 3, Nobody, 3, "+4"}, Case{500, 500.4f, 499.4f, 2, 1, 0, "+0"},
        Case{3, 1, 0, 1, 2, Nobody, ""}, Case{997, 999, 1000, 3, Nobody, 2, "+3"}}) {
    bike->body->SetPosition({0, 0, player});
    // A moving bike would leave its place during the frame and change the distances.
    bike->body->velocity = Zero;
    rivals[0]->transform.SetPosition({0, 0, first});
    rivals[1]->transform.SetPosition({0, 0, second});
    Pass(1 / 60.);
    EXPECT_EQ(hud->progress->PlayerPlace(), place) << first;
    EXPECT_EQ(hud->progress->DistanceToNearPlace(), behind) << first;
    EXPECT_EQ(hud->progress->DistanceToFarPlace(), ahead) << first;
    // A hidden sign counts as an empty text, which is what the leader should see.
    EXPECT_EQ(lead->object.IsActive() ? lead->text : "", told) << first;
    std::vector<float> plates{hud->progress->playerMark->ScreenPosition().x};
    for (const SceneObject* plate : hud->progress->rivalsInProgressBar->object.Children())
      plates.push_back(plate->Get<Rectangle>()->ScreenPosition().x);
    // Neighbours in the sorted list are the closest plates, so two differences are enough to check
    // that no two of the three overlap.
    std::ranges::sort(plates);
    ASSERT_EQ(plates.size(), 3u);
    EXPECT_GT(plates[1] - plates[0], 50) << first;
    EXPECT_GT(plates[2] - plates[1], 50) << first;
    EXPECT_GE(plates.front(), 72) << first << ": the plates must stay on the bar";
    EXPECT_LE(plates.back(), 1368) << first;
  }
}

TEST_F(RaceHud, the_sign_with_the_place_swells_for_a_gained_place_and_shrinks_for_a_lost_one) {
  const Ref<SceneObject> rival = scene.Create("Rival");
  hud->progress->Init(moto, 0, 1000, {rival});
  const auto rideTo = [&](float z) {
    rival->transform.SetPosition({0, 0, bike->body->Position().z + z});
    Pass(1 / 60.);
  };
  // The first place is set and its animation ends before the change that the test is about.
  rideTo(50);
  Pass(1);
  // The rival falls behind, so the player goes from place 2 to 1. The check follows after a single
  // frame, while the sign is still in motion.
  rideTo(-50);
  EXPECT_TRUE(hud->progress->placeMotion.IsPlaying("Gained"));
  Pass(1);
  rideTo(50);
  EXPECT_TRUE(hud->progress->placeMotion.IsPlaying("Lost"));
}

TEST_F(RaceHud, badge_bar_and_distances_show_the_same_order_even_side_by_side) {
  std::vector<Ref<SceneObject>> rivals{scene.Create("Rival"), scene.Create("Rival")};
  SceneObject& player = scene.Create("Player");
  const game::LevelProgressPresenter& progress = *hud->progress;
  hud->progress->Init(player, 0, 1000, rivals);
  int changes = 0, last = 0;
  for (int frame = 0; frame < 400; ++frame) {
    // One rival slowly overtakes the player, and the other one stays beside the player. Both jerk
    // forward and back a little, because of `frame % 2` and `frame % 3`.
    const float way = 100 + 1.07f * static_cast<float>(frame);
    // Runs from -2 m to almost +2 m and crosses zero in frame 200. Shortly before this the jerks
    // swap the raw order back and forth: the rival is 0.01 m ahead in frame 191 and 0.08 m behind
    // in frame 192.
    const float passing = -2 + 0.01f * static_cast<float>(frame);
    player.transform.SetPosition({0, 0, way});
    rivals[0]->transform.SetPosition({2, 0, way + passing + 0.1f * static_cast<float>(frame % 2)});
    rivals[1]->transform.SetPosition({-2, 0, way - 0.1f * static_cast<float>(frame % 3)});
    Pass(1 / 60.);

    // The bar runs from left to right, so the negative x sorts the leader to the front. The
    // figures must then read 1, 2, 3.
    std::vector<std::pair<float, std::string>> strip{
        {-progress.playerMark->ScreenPosition().x, progress.placeText->text}};
    for (const SceneObject* object : progress.rivalsInProgressBar->object.Children()) {
      const auto plate = object->Get<game::Plate>();
      strip.emplace_back(-plate->ScreenPosition().x, plate->figure->text);
    }
    std::ranges::sort(strip);
    for (size_t i = 0; i < strip.size(); ++i)
      ASSERT_EQ(strip[i].second, std::to_string(i + 1)) << "in frame " << frame;
    const int place = progress.PlayerPlace();
    // The place and the distances must agree: the first rider has nobody ahead, and the third has
    // nobody behind.
    ASSERT_EQ(place == 1, progress.DistanceToFarPlace() == progress.Nobody);
    ASSERT_EQ(place == 3, progress.DistanceToNearPlace() == progress.Nobody);
    // `last` is zero in the first frame, so the first known place does not count as a change.
    changes += last && place != last;
    last = place;
  }
  EXPECT_EQ(changes, 1) << "the badge does not flicker";
  // The other rival is level with the player or up to 0.2 m behind, never ahead, so one overtake
  // ends in place 2.
  EXPECT_EQ(last, 2);
}

TEST_F(RaceHud, only_the_nearest_of_two_overlapping_names_is_shown) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  const auto put = [&](const char* called) -> game::RacerInfoUI& {
    return *scene
                .Create(called,
                        [&](SceneObject& rival) {
                          SceneObject& tag = rival.Child("Tag");
                          auto& info = tag.Add<game::RacerInfoUI>();
                          info.name = tag.Add<WorldText>();
                          info.upIndicator = tag.Add<WorldText>();
                          info.InitializeOpponent({.Name = called}, {},
                                                  game::balance::RacerUIType::Upper);
                        })
                .GetInChildren<game::RacerInfoUI>();
  };
  const auto &first = put("MITRA"), &second = put("LOBSTER93");
  struct Case {
    Vector3 first, second;  // places of the two rivals, relative to the camera
    bool isFirstRead, isSecondRead;
  };
  // What overlaps is decided on the screen, by x / z. In the first case this is -3 / 20 = -0.15
  // and -5 / 35 = -0.14, so the nearer name wins. In the third case it is -0.25 and 0.26, so both
  // fit. A rival behind the camera must not hide anyone.
  for (const auto& [firstAt, secondAt, isFirstRead, isSecondRead] :
       {Case{{-3, -2, 20}, {-5, -2, 35}, true, false},
        Case{{-3, -2, 35}, {-3, -2, 20}, false, true}, Case{{-5, -2, 20}, {9, -2, 35}, true, true},
        Case{{0, -2, -20}, {-5, -2, 35}, false, true},
        Case{{-1, -2, 30}, {1, -2, 30}, true, false},  // side by side, as at the start
        // The first name is cut off by the edge of the screen.
        Case{{-7, -2, 20}, {3, -2, 35}, false, true}}) {
    // One second lets the names fade in or out completely. The camera and both rivals are moved
    // with the bike in each frame, so their relative places stay fixed.
    for (int frame = 0; frame < 60; ++frame) {
      const Vector3 at = bike->body->Position() + Vector3{0, 3, -5};
      eye.transform.SetPosition(at);
      first.object.Parent()->transform.SetPosition(at + firstAt);
      second.object.Parent()->transform.SetPosition(at + secondAt);
      Pass(1 / 60.);
    }
    EXPECT_EQ(first.name->opacity > 0.5f, isFirstRead) << firstAt.z;
    EXPECT_EQ(second.name->opacity > 0.5f, isSecondRead) << firstAt.z;
  }

  // Covers the second name with an element of the HUD, then moves this element away.
  auto& sign = Screen(scene.Create("Hud")).Group("Sign", {0, 0, 200, 200});
  sign.object.Add<game::CoversNames>().sign = sign;
  for (const float aside : {0.f, 500.f}) {
    const Vector3 way = eye.transform.PointToLocal(second.transform.Position());
    // Units of the interface per metre at the depth of the name. For example, with a screen 2000
    // units high, an angle of 90 degrees and a distance of 20 m, one metre takes 2000 / 2 / 20 / 1
    // = 50 units.
    const float units = sign.world.System<Interface>().ScreenSize().y / 2 / way.z /
                        std::tan(eye.Get<Camera>()->fieldOfView / 2 * DegreesToRadians);
    sign.SetScreenPosition(sign.world.System<Interface>().ScreenSize() / 2.f +
                           Vector2{way.x, way.y} * units - Vector2{aside, 0});
    Pass(0.25);
    EXPECT_EQ(second.name->opacity > 0.5f, aside > 0);
  }
}

/// Gives a rider the words about blows. All of them say `text`.
game::FightingHitsViewer& AddWords(SceneObject& rider, const char* text) {
  auto& hits = rider.Child("Hits").Add<game::FightingHitsViewer>();
  // Each slot needs its own text, because the viewer picks one of them by the kind of blow.
  for (auto& picture : hits.pictures) {
    picture = hits.object.Child("Word").Add<WorldText>();
    picture->text = text;
    picture->height = 0.42f;
  }
  return hits;
}

TEST_F(RaceHud, the_words_about_a_blow_fit_on_the_screen_wherever_the_rival_rides) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  const Vector3 place = eye.transform.Position();
  auto& rival = scene.Create("Rival");
  auto& hits = AddWords(rival, "HIT");
  const Vector2 screen = scene.System<Interface>().ScreenSize();
  // Tangent of half the horizontal angle of view. A point is on the screen if |x| / z is below it.
  // With a vertical angle of 90 degrees and a 9:16 screen it is 0.5625, so at 4 m a word may reach
  // 2.25 m to the side.
  const float edge =
      std::tan(eye.Get<Camera>()->fieldOfView / 2 * DegreesToRadians) * screen.x / screen.y;
  // The last of these places is behind the camera.
  const Vector3 ways[] = {{-3, -2, 5},   {-1.8f, -2, 5}, {0, -2, 5},
                          {1.8f, -2, 5}, {3, -2, 5},     {1.8f, -2, -4}};
  for (const Vector3& way : ways) {
    rival.transform.SetPosition(place + way);
    hits.Init(game::HitAction::Hit);
    Pass(0.2);
    const Vector3 word = eye.transform.PointToLocal(hits.transform.Position());
    EXPECT_GT(word.z, 1) << "the word must be in front of the camera";
    // Half the width of "HIT", estimated as 0.4 of the height per letter. At scale 1 this is 0.2 *
    // 3 * 0.42 = 0.25 m.
    const float half = 0.2f * 3 * hits.Shown()->height * hits.transform.WorldScale().y;
    EXPECT_LT((std::abs(word.x) + half) / word.z, edge) << way.x;
    EXPECT_LT(word.z, 4.5f) << "the stars over the rival would cover the word";
    const float high = hits.Shown()->height * hits.transform.WorldScale().y;
    // The top of the word must stay below the height of the camera, where the horizon lies.
    EXPECT_LT(word.y + high / 2, 0) << "the word hides cars on the horizon";
    if (way.x == 0) {
      EXPECT_NEAR(word.x, 0, 0.01f);
    }
  }
}

TEST_F(RaceHud, a_word_beside_the_player_changes_sides_where_the_nitro_bar_leaves_no_room) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  auto& player = scene.Create("Player");
  auto& hits = AddWords(player, "MISS");
  const struct {
    float player, aside, word;  // place of the player, wanted side, and side of the word
  } cases[] = {{0, -1, -1}, {-0.5f, 1, 1}, {1, 1, -1}, {1, -1, -1}};
  constexpr float Away = 5;  // from the camera to the player, m
  for (const auto& test : cases) {
    player.transform.SetPosition(eye.transform.Position() + Vector3{test.player, -2, Away});
    hits.Init(game::HitAction::Miss, test.aside);
    Pass(0.2);
    const Vector3 word = eye.transform.PointToLocal(hits.transform.Position());
    // Moves the word along the line of sight to the depth of the player, then measures how far it
    // is to the side. For a player at 1 and a word at x = 0.4, z = 4, this is 0.4 / 4 * 5 - 1 =
    // -0.5, so the word is on the left.
    const float aside = word.x / word.z * Away - test.player;
    EXPECT_GT(aside * test.word, 0.3f) << test.player << " " << test.aside;
  }
}

TEST_F(RaceHud, words_over_riders_keep_their_size_at_top_speed) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  auto& camera = *eye.Get<Camera>();
  const auto write = [](SceneObject& object) -> WorldText& {
    auto& text = object.Add<WorldText>();
    text.text = "HIT";
    text.height = 0.42f;
    return text;
  };
  auto& rival = scene.Create("Rival");
  auto& hits = AddWords(rival, "HIT");
  auto& far = scene.Create("Far");
  auto& info = far.Child("Name").Add<game::RacerInfoUI>();
  info.name = write(info.object.Child("Text"));
  info.upIndicator = write(info.object.Child("Up"));
  // Taken once from the original angle. If `seen` started from the current angle, a second call
  // would narrow an already narrowed view.
  const float opening = std::tan(camera.fieldOfView / 2 * DegreesToRadians);
  const auto seen = [&](float lens) {
    camera.lens = lens;
    camera.fieldOfView = 2 * std::atan(opening / lens) * RadiansToDegrees;
    // The rival moves away as the lens grows, from 5 m to 8 m, while the far rider stays at 60 m.
    // The test thus covers both a followed rival and a fixed distance.
    rival.transform.SetPosition(eye.transform.Position() + Vector3{0, -2, 5 * lens});
    far.transform.SetPosition(eye.transform.Position() + Vector3{0, -2, 60});
    hits.Init(game::HitAction::Hit);
    Pass(0.2);
    const auto high = [&](const WorldText& text) {
      const float away = text.transform.Position().z - eye.transform.Position().z;
      // Height on the screen, up to a constant factor. A word of 0.42 m gives 0.42 / 5 * 1 = 0.084
      // at 5 m, and the same 0.42 / 8 * 1.6 at 8 m.
      return text.height * text.transform.WorldScale().y / away * lens;
    };
    return Vector2(high(*hits.Shown()), high(*info.name));
  };
  const Vector2 usual = seen(1), fastest = seen(1.6f);
  EXPECT_NEAR(fastest.x / usual.x, 1, 0.1f);
  EXPECT_NEAR(fastest.y / usual.y, 1, 0.1f);
}

TEST_F(RaceHud, words_on_a_road_sign_are_dim_behind_the_interface) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  const auto& piece = PutRoadSign();
  auto& sign = Screen(scene.Create("Hud")).Group("Sign", {0, 0, 20, 20});
  sign.object.Add<game::CoversNames>().sign = sign;
  // Puts the camera at this z, lays the sign of the interface over the right board and returns the
  // brightness of both boards. The left one is the control and must stay at 1.
  const auto look = [&](float from) {
    // The camera is so high that other words on the screen do not cover the signs.
    eye.transform.SetPosition({0, 12, from});
    const Vector3 way = piece.things[1].mesh->GetBounds().Center() - eye.transform.Position();
    const Vector2 screen = sign.world.System<Interface>().ScreenSize();
    const float units =
        screen.y / 2 / way.z / std::tan(eye.Get<Camera>()->fieldOfView / 2 * DegreesToRadians);
    sign.SetScreenPosition(screen / 2.f + Vector2{way.x, way.y} * units);
    Pass(0.5);
    return std::pair(piece.things[0].share, piece.things[1].share);
  };
  constexpr float dim = 0.25f;
  sign.alpha = 0;
  EXPECT_EQ(look(-50), std::pair(1.f, 1.f)) << "a faded sign covers nothing";
  sign.alpha = 1;
  EXPECT_EQ(look(-50), std::pair(1.f, dim));
  EXPECT_EQ(look(10), std::pair(1.f, 1.f)) << "the board is drawn again after it was passed";
  EXPECT_EQ(look(-50), std::pair(1.f, dim));
  // The board is dim from the look before, so it must return to full brightness within half a
  // second when the camera is near.
  EXPECT_EQ(look(-15), std::pair(1.f, 1.f)) << "no dim board flies past";
}

TEST_F(RaceHud, the_name_of_the_level_disappears_before_the_first_road_sign) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  const auto& piece = PutRoadSign();
  const auto label = scene.FindByName("LevelLabel")->Get<Rectangle>();
  eye.transform.SetPosition({0, 3, -200});
  Pass(2);
  EXPECT_TRUE(label->IsSeen());
  eye.transform.SetPosition({0, 3, -85});
  Pass(0.3);
  // The label may be either hidden or already destroyed, and the Ref is tested first so that a
  // destroyed label is not read.
  EXPECT_FALSE(label && label->IsSeen());
  // The label is gone early enough that the board behind it never has to be dimmed for it.
  EXPECT_EQ(piece.things[1].share, 1);
}

TEST_F(RaceHud, the_skull_of_a_knocked_out_rival_covers_no_words) {
  auto& eye = scene.Create("Eye", [](SceneObject& object) { object.Add<Camera>(); });
  auto& rival = scene.Create("Rival");
  const std::array lines{tricks->overtakeViewer, tricks->nearMissViewer};
  Pass(1.2);  // waits until the HUD is visible
  for (const float x : {-1.2f, 0.f, 1.2f}) {
    for (const auto& line : lines) line->Add(10, 1);
    rival.transform.SetPosition(eye.transform.Position() + Vector3{x, -2.5f, 5});
    race.KnockedOut(rival);
    int seen = 0;
    for (int frame = 0; frame < 60; ++frame) {
      Pass(1 / 60.);
      for (const auto& image : hud->object.GetAllInChildren<Image>()) {
        // Takes just the skulls that hang directly on the HUD, so an icon inside a counter or
        // another group is left out.
        if (image->object.Parent() != &hud->object || image->sprite != game::Icon::Skull) continue;
        seen += image->IsSeen();
        if (image->alpha < 0.6f) continue;  // the words can be read through the skull
        const Box skull = game::CoversNames::AreaOf(*image);
        for (const auto& line : lines)
          for (const auto& word : line->object.GetAllInChildren<Text>())
            ASSERT_FALSE(skull.Touches(game::CoversNames::AreaOf(*word))) << word->text;
      }
    }
    // The skull must be seen in more than 45 of the 60 frames. Without this, a skull that never
    // appears would pass the check for overlaps.
    EXPECT_GT(seen, 45) << x;
  }
  // Each of the three rounds counts, although it is the same rival who is knocked out.
  EXPECT_EQ(hud->skullCounterViewer->text->text, "3");
}

TEST_F(RaceHud, the_mark_of_the_rider_behind_is_on_that_riders_side_and_never_flashes) {
  std::vector<Ref<SceneObject>> rivals{scene.Create("Ahead"), scene.Create("Behind")};
  hud->progress->Init(moto, 0, 1000, rivals);
  bike->body->SetPosition({0, 0, 500});
  bike->body->velocity = Zero;
  rivals[0]->transform.SetPosition({-2, 0, 900});
  rivals[1]->transform.SetPosition({6, 0, 490});
  Pass(1);
  const auto sign = hud->object.Get<game::RivalDistancePresentor>()->sign;
  EXPECT_GT(sign->ScreenPosition().x, 1000);
  // First the rival jumps from behind to 60 m ahead, then back to 10 m behind. One frame after
  // each jump the mark must still be in its old state, and after a second in the new one, so it
  // cannot flash when riders swap places.
  for (const bool isBehind : {false, true}) {
    const float player = bike->body->Position().z;
    rivals[1]->transform.SetPosition({6, 0, player + (isBehind ? -10.f : 60.f)});
    Pass(1 / 60.);
    EXPECT_NE(sign->object.IsActive() && sign->IsSeen(), isBehind) << "changed in one picture";
    Pass(1);
    EXPECT_EQ(sign->IsSeen(), isBehind);
  }
}

}  // namespace
