/*
 * Rides a bike on a test stage and checks what the player hears, sees and feels of it, from gear
 * shifts to slow motion. Tests work the throttle or change parts of the bike directly and then let
 * frames run, 60 to a second, because revs and sounds follow the ride from frame to frame. Traffic
 * is faked by writing into the list of the road traffic service. The time scale is global, so
 * tests that change it must leave it at 1.
 */
#include <gtest/gtest.h>

#include "bike/health.h"
#include "bike/moto_death.h"
#include "bike/moto_painter.h"
#include "bike/nitro.h"
#include "effects/bike_lights.h"
#include "effects/bike_sound.h"
#include "effects/car_sound.h"
#include "effects/fall_sound.h"
#include "effects/nitro_visuals.h"
#include "effects/ride_sounds.h"
#include "effects/slow_motion.h"
#include "effects/wheel_visual.h"
#include "support/ride_stage.h"
#include "traffic/road_traffic.h"

namespace game {
namespace {

using namespace engine;

// The bike gets half a second to settle before a test begins. `stage` is declared before the
// references to its objects, so it is destroyed after them.
class RideSoundTest : public testing::Test {
 protected:
  RideSoundTest() {
    bike = stage.MakeRider({2, 0, 0});
    engine = bike->GetInChildren<EngineSound>();
    sound = bike->GetInChildren<BikeSound>();
    stage.Frames(30);
  }
  // The finger stays down on return, so the throttle is still open in the code that follows.
  void Throttle(double seconds) {
    stage.input.Press(Vector2{720, 600});
    stage.Frames(int(seconds * 60));
  }
  /// Releases the throttle. Returns how far the revs fall until the gearbox changes the gear.
  float FallAfterRelease() {
    const float before = engine->currentRpm;
    // The lowest value counts, not the last, because a lower gear lifts the revs again: from 8000
    // down to 6500 and back up to 7500 gives 1500.
    float least = before;
    stage.input.Release();
    for (int frame = 0; frame < 60; ++frame) {
      stage.Frames(1);
      least = std::min(least, engine->currentRpm);
    }
    return before - least;
  }

  RideStage stage;
  Ref<CarControl> bike;
  Ref<EngineSound> engine;
  Ref<BikeSound> sound;
};

TEST_F(RideSoundTest, the_note_falls_clearly_with_each_gear_shift) {
  stage.input.Press(Vector2{720, 600});
  int gear = 1;
  double lastShift = 0;
  for (int frame = 0; frame < 15 * 60; ++frame) {
    const float before = engine->currentRpm;
    stage.Frames(1);
    if (sound->Gear() == gear) continue;
    EXPECT_EQ(sound->Gear(), gear + 1);
    // Twelve semitones make an octave, so a drop of 3 needs a ratio of about 1.19: 9000 to 7500 is
    // 3.2 semitones and passes, 8000 to 7000 is 2.3 and fails.
    EXPECT_GE(12 * std::log2(before / engine->currentRpm), 3) << "into gear " << sound->Gear();
    gear = sound->Gear();
    lastShift = frame / 60.;
  }
  EXPECT_EQ(gear, 5);
  EXPECT_GT(lastShift, 12);  // the last gear must come after more than 12 s
}

TEST_F(RideSoundTest, letting_go_lowers_the_note_even_after_a_minute_at_full_speed) {
  Throttle(16);
  const float soon = FallAfterRelease();
  Throttle(75);
  EXPECT_LE(sound->Gear(), 5);
  EXPECT_GT(soon, 1200);
  EXPECT_GT(FallAfterRelease(), 0.8f * soon);
}

TEST_F(RideSoundTest, the_revs_fall_slowly_after_nitro) {
  Throttle(10);
  bike->nitro->Enable();
  bike->nitro->FillMax();
  bike->nitro->Begin();
  stage.Frames(100);
  EXPECT_GT(engine->currentRpm, 9000);
  bike->nitro->Stop();
  for (int frame = 0; frame < 60; ++frame) {
    stage.Frames(1);
    EXPECT_GT(engine->currentRpm, 6000);
  }
}

TEST_F(RideSoundTest, a_car_is_loudest_as_it_passes_and_on_its_own_side) {
  constexpr double LoudestAfter = 0.1;  // time in the sound file until its loudest moment, s
  constexpr float Speed = 25;
  Throttle(8);
  auto& cars = stage.game.services.Get<RoadTrafficService>().cars;
  const auto ears = bike->Get<RideSounds>();
  for (const float side : {-3.f, 3.f}) {
    // The car starts 50 m ahead at 25 m/s. The bike must be faster, or the loop, which ends once
    // the car is 30 m behind, would not finish.
    Vector3 place = bike->body->Position() + Vector3{side, 0, 50};
    double loudest = 0, passes = 0;
    while (place.z > bike->body->Position().z - 30) {
      place.z += Speed * Time::RealDelta();
      cars = {{.position = place, .rear = place.z - 2, .speed = Speed, .car = &place}};
      stage.Frames(1);
      EXPECT_FALSE((side < 0 ? ears->passingRight : ears->passingLeft)->IsPlaying());
      // Zero means not yet. The sound must start about 0.1 s before the car is level: if it starts
      // at 20.00 s, `loudest` is 20.10, and the car has to pass between 20.05 and 20.15.
      if (!loudest && (side < 0 ? ears->passingLeft : ears->passingRight)->IsPlaying())
        loudest = Time::Now() + LoudestAfter;
      if (!passes && place.z < bike->body->Position().z) passes = Time::Now();
    }
    EXPECT_NEAR(loudest, passes, 0.05);
    // The sound must end before the other side is tested, because its source then has to be silent
    // in all frames.
    cars.clear();
    stage.Frames(60);
  }
}

TEST_F(RideSoundTest, brakes_are_heard_when_the_thumb_is_lifted_but_not_in_a_short_tap) {
  auto& cars = stage.game.services.Get<RoadTrafficService>().cars;
  const auto creak = bike->GetInChildren<CarSound>()->creakBrake;
  int braked = 0, heard = 0;
  // `way` is the distance to the car, m. `letGo` is the time without throttle, s.
  const auto closeIn = [&](float way, float letGo) {
    Throttle(8);
    stage.input.Release();
    braked = heard = 0;
    // A run ends at a gap of 4 m or after 90 frames, 1.5 s. With `letGo` at 5 s, the press would
    // come in frame 300, so the thumb stays up; with 0.1 s, it comes back in frame 6.
    for (int frame = 0; way > 4 && frame < 90; ++frame) {
      if (frame == int(letGo * 60)) stage.input.Press(Vector2{720, 600});
      way -= (bike->speed - 25) * Time::RealDelta();
      const Vector3 place = bike->body->Position() + Forward * way;
      cars = {{.position = place, .rear = place.z - 2, .speed = 25, .car = &cars}};
      stage.Frames(1);
      braked += bike->brake > 0;
      heard += creak->IsPlaying();
    }
    cars.clear();
  };
  closeIn(45, 5);
  EXPECT_GT(braked, 5);
  EXPECT_GE(heard, braked);
  closeIn(13, 0.1f);
  EXPECT_GT(braked, 2);
  EXPECT_EQ(heard, 0);
}

TEST_F(RideSoundTest, nitro_lit_in_quick_taps_sounds_like_one_flame) {
  Throttle(4);
  bike->nitro->Enable();
  bike->nitro->FillMax();
  for (int frame = 0; frame < 180; ++frame) {
    // Nitro burns for 3 of 12 frames, 0.05 s on and 0.15 s off. The sound must bridge the gaps.
    if (frame % 12 == 0) bike->nitro->Begin();
    if (frame % 12 == 3) bike->nitro->Stop();
    stage.Frames(1);
    EXPECT_TRUE(sound->nitroSource->IsPlaying()) << frame;
  }
  bike->nitro->Stop();
  stage.Frames(40);
  EXPECT_FALSE(sound->nitroSource->IsPlaying());
}

TEST_F(RideSoundTest, nitro_makes_a_larger_flame_that_is_heard_going_out_after_a_while) {
  const auto visuals = bike->Get<VisualNitroController>();
  visuals->SetEnabled(true);  // without a screen, it is off
  Throttle(4);
  EXPECT_LT(visuals->flames.front()->strength, 0.9f);
  bike->nitro->Enable();
  for (const int burning : {3, 90}) {
    bike->nitro->FillMax();
    bike->nitro->Begin();
    stage.Frames(burning);
    // The comparison with 90 tests both directions: after 3 frames, the flame must not be full and
    // its end must be silent; after 90 frames, both are expected.
    EXPECT_EQ(visuals->flames.front()->strength == 1, burning == 90);
    EXPECT_FALSE(sound->nitroPuffs->IsPlaying());
    bike->nitro->Stop();
    stage.Frames(1);
    EXPECT_EQ(sound->nitroPuffs->IsPlaying(), burning == 90);
    stage.Frames(60);
  }
}

TEST_F(RideSoundTest, tyres_squeal_in_wide_swipes_but_not_in_small_ones) {
  Throttle(10);
  Ref<WheelVisual> rear;
  for (const auto& wheel : bike->object.GetAllInChildren<WheelVisual>())
    if (wheel->isRear) rear = wheel;
  const auto swipe = [&](float way) {
    stage.Frames(120);  // waits until the bike rides straight again
    const float from = bike->body->Position().x;
    int squeals = 0;
    for (int frame = 0; frame < 60; ++frame) {
      // The swipe reaches its full way in frame 9, after 0.15 s. A way of -4.8 thus moves at 32
      // per second, and -1.2 at only 8.
      bike->steer->TriggerPosition = Lerp(from, from + way, static_cast<float>(frame) / 9);
      stage.Frames(1);
      squeals += rear->skid->IsPlaying();
    }
    return squeals > 0;
  };
  EXPECT_TRUE(swipe(-4.8f));
  EXPECT_FALSE(swipe(-1.2f));
  EXPECT_TRUE(swipe(-3.8f));
}

TEST_F(RideSoundTest, hits_close_together_are_heard_and_felt_as_one) {
  const auto car = bike->GetInChildren<CarSound>();
  int felt = 0;
  car->Felt.Add(&felt, [&](float, float) { ++felt; });
  // Felt is raised inside HeadOn, so no frame is needed before the count. The second hit comes 0.1
  // s after the first and is dropped; the third comes 0.2 s after the second and counts.
  car->HeadOn(1, 1);
  stage.Frames(6);
  car->HeadOn(1, 1);
  EXPECT_EQ(felt, 1);
  stage.Frames(12);
  car->HeadOn(1, 1);
  EXPECT_EQ(felt, 2);
}

TEST_F(RideSoundTest, a_landing_is_felt_but_not_the_return_after_a_fall) {
  int felt = 0;
  bike->GetInChildren<CarSound>()->Felt.Add(&felt, [&](float, float) { ++felt; });
  const Pose pose = bike->transform.WorldPose();
  bike->body->SetPosition(pose.position + Up * 3.f);
  stage.Frames(90);
  EXPECT_EQ(felt, 1);
  bike->Die();
  bike->body->SetPosition(pose.position + Up * 8.f);
  stage.Frames(60);
  // The bike gets its old pose back and loses its falling speed before Revive, so that the revived
  // bike has no fall left to land from.
  bike->body->SetPosition(pose.position);
  bike->body->SetRotation(pose.rotation);
  bike->body->velocity = Zero;
  bike->Revive();
  stage.Frames(30);
  EXPECT_EQ(felt, 1);
}

TEST_F(RideSoundTest, each_cone_of_road_works_is_heard_once) {
  int felt = 0;
  bike->GetInChildren<CarSound>()->Felt.Add(&felt, [&](float, float) { ++felt; });
  SceneObject& works =
      stage.game.catalogue.Load("RoadWorks/Left").Result<Template>()->Create(stage.scene);
  const float bikeAt = bike->body->Position().z;
  works.transform.SetPosition({0, 0, bikeAt + 60});
  int cones = 0;
  for (const SceneObject* cone : works.Children()) {
    const Vector3 place = cone->transform.Position();
    if (cone->name != "Cone" || place.z > bikeAt + 50) continue;
    // At 20 m/s, 15 frames cover 5 m, so the bike starts 3 m before the cone and ends about 2 m
    // behind it.
    bike->body->SetPosition({place.x, 0, place.z - 3});
    bike->body->velocity = Forward * 20.f;
    stage.Frames(15);
    EXPECT_EQ(felt, ++cones);
  }
  // Without this, a loop that finds no cones would pass without checking anything.
  EXPECT_GT(cones, 2);
}

TEST_F(RideSoundTest, a_thrown_rider_is_heard_hitting_the_ground) {
  const auto fall = stage.scene.Find<FallSound>();
  Throttle(4);
  EXPECT_FALSE(fall->source->IsPlaying());
  bike->Get<MotoDeath>()->Die();
  int thumps = 0;
  bool wasPlaying = false;
  for (int frame = 0; frame < 5 * 60; ++frame) {
    stage.Frames(1);
    const bool isPlaying = fall->source->IsPlaying();
    // Counts only the frame in which the sound begins, so a thump that lasts for 20 frames is
    // still one.
    thumps += isPlaying && !wasPlaying;
    wasPlaying = isPlaying;
  }
  EXPECT_GT(thumps, 0);
  EXPECT_LT(thumps, 12);
}

TEST_F(RideSoundTest, a_fallen_player_hears_no_rivals_until_the_ride_goes_on) {
  const Ref<CarControl> rival = stage.MakeRider({-2, 0, 5}, false);
  const auto rivalsEngine = rival->GetInChildren<EngineSound>();
  stage.Frames(60);
  EXPECT_GT(rivalsEngine->masterVolume, 0.2f);
  bike->Get<MotoDeath>()->Die();
  stage.Frames(30);
  EXPECT_EQ(rivalsEngine->masterVolume, 0);
  bike->Get<MotoDeath>()->Revive();
  stage.Frames(60);
  EXPECT_GT(rivalsEngine->masterVolume, 0.2f);
}

TEST_F(RideSoundTest, a_bike_without_health_looks_burnt_but_rides_on) {
  const auto paint = bike->Get<MotoPainter>()->material;
  const auto health = bike->Get<Health>();
  health->ApplyDamage(0.9f * health->Max());
  EXPECT_EQ(paint->tint.r, 1);
  // The first blow takes nine tenths and leaves the paint as it was. This one takes a full Max,
  // more than can be left. No frame passes, so the paint and the explosion must react at once.
  health->ApplyDamage(health->Max());
  EXPECT_LT(paint->tint.r, 0.5f);
  EXPECT_TRUE(bike->GetInChildren<CarSound>()->explosion->IsPlaying());
  EXPECT_FALSE(bike->Get<MotoDeath>()->IsDied());
}

TEST_F(RideSoundTest,
       slow_motion_after_a_hit_ends_by_itself_or_with_its_bike_and_does_not_end_a_pause) {
  const auto slow = bike->Get<SlowMotion>();
  slow->SlomoEffect(SlowMotion::Pulse::Strong);
  stage.Frames(30);
  EXPECT_LT(Time::Scale(), 0.3f);
  const float before = Time::Scale();
  // While the scale is 0, the effect must not write its own value, or it would end the pause.
  // Afterwards it goes on from `before` and returns to 1.
  Time::SetScale(0);
  stage.Frames(60);
  EXPECT_EQ(Time::Scale(), 0);
  Time::SetScale(before);
  stage.Frames(150);
  EXPECT_EQ(Time::Scale(), 1);
  slow->SlomoEffect(SlowMotion::Pulse::Strong);
  stage.Frames(10);
  bike->object.Destroy();
  stage.Frames(1);
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(RideSoundTest, a_speed_that_a_tester_has_set_outlasts_slow_motion) {
  bike->Get<SlowMotion>()->SlomoEffect(SlowMotion::Pulse::Strong);
  stage.Frames(10);
  Time::SetScale(0.1f);
  stage.Frames(150);
  EXPECT_EQ(Time::Scale(), 0.1f);
  Time::SetScale(1);
}

TEST_F(RideSoundTest, the_brake_light_goes_on_when_a_fast_bike_slows_down_and_off_again) {
  const auto lights = bike->Get<MotoTailLights>();
  bike->SetEnabled(false);  // so that the test can set the speed
  std::string lit;
  // At 45, the light depends on what came before: it stays off when the bike slows from 60 to 45,
  // goes on at 30, stays on at 45, and goes off again at 60.
  for (const float speed : {20.f, 60.f, 45.f, 30.f, 45.f, 60.f}) {
    bike->speed = speed;
    stage.Frames(1);
    lit += lights->material->Strength(PaintSlot::BrakeLight) > 1 ? "on " : "off ";
  }
  EXPECT_EQ(lit, "off off off on on off ");
}

}  // namespace
}  // namespace game
