/*
 * Puts riders on a staged road and measures what the game camera shows of them: places on the
 * screen, position and tilt of the eye, field of view, lens and the direction of the sun. Every
 * test gets a fresh stage and camera from the fixture, chooses a view by calling the camera, and
 * then advances the stage frame by frame, because the camera follows its target only while frames
 * run. Limits on the change from one frame to the next catch jerks, and limits over a longer time
 * catch drift. Tests that loop over cases destroy their riders at the end of a turn, so that the
 * next turn starts alone.
 */
#include <gtest/gtest.h>

#include "bike/nitro.h"
#include "bike/steer_target_setter.h"
#include "camera/camera_orbit.h"
#include "camera/camera_shaker.h"
#include "engine/render/graphics.h"
#include "riders/fight_animation.h"
#include "riders/rig_transforms.h"
#include "road/road_scenery.h"
#include "support/crash_watch.h"
#include "support/ride_stage.h"

namespace game {
namespace {

using namespace engine;

class CameraTest : public testing::Test {
 protected:
  CameraTest() { camera = stage.MakeCamera(); }

  /// Returns the place of the bike on the screen, from the middle. The values are shares of the
  /// screen's height.
  Vector2 BikeOnScreen(const CarControl& bike) const {
    const View view = camera->camera->GetView();
    const Vector3 place = bike.transform.Position() + Vector3(0, 0.8f, 0);
    // In the eye's own space z is the depth, so at this depth the screen is 2 * z *
    // tan(fieldOfView / 2) high. With 60 degrees and a depth of 5 m that is 5.77 m, and a point
    // 0.58 m below the middle gives y = -0.1. The point must lie in front of the eye, or the
    // height is zero or negative.
    const Vector3 seen = view.eye.PointToLocal(place);
    const float height = 2 * seen.z * std::tan(view.fieldOfView / 2 * DegreesToRadians);
    return {seen.x / height, seen.y / height};
  }

  /// Keeps the bike at this speed, whatever its engine does.
  void RideAt(CarControl& bike, float speed, int frames) {
    for (int i = 0; i < frames; ++i) {
      // Set again before each frame, because the frame itself may change the speed. The other two
      // components stay with the physics, so the bike can still steer and fall.
      bike.body->velocity.z = speed;
      stage.Frames(1);
    }
  }
  // Holds a finger on the screen and does not lift it, so the press lasts after the return and
  // later calls go on from there. It gives up after 1800 frames, which is 30 s, without failing
  // the test: a caller that depends on the speed has to check it.
  void RideUpTo(const CarControl& bike, float speed) {
    stage.input.Press(Vector2{720, 600});
    for (int i = 0; i < 60 * 30 && bike.speed < speed; ++i) stage.Frames(1);
  }

  // Declared before the camera, so that the camera's reference is destroyed first, while the stage
  // still exists.
  RideStage stage;
  Ref<CameraFollower> camera;
};

TEST_F(CameraTest, the_bike_keeps_its_place_on_the_screen_at_any_speed) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  // BikeOnScreen returns shares of the height, so this is one pixel of a screen that is 1280
  // pixels high.
  constexpr float Pixel = 1 / 1280.f;
  for (const float speed : {100.f, 180.f}) {
    // Ten seconds at a constant speed let the camera settle, so that only its steady state is
    // measured below.
    RideAt(*bike, speed, 600);
    Vector2 last = BikeOnScreen(*bike), least = last, most = last;
    for (int frame = 0; frame < 300; ++frame) {
      RideAt(*bike, speed, 1);
      const Vector2 now = BikeOnScreen(*bike);
      // This limit catches trembling. Alone it would let a slow drift pass, up to 300 * 0.7 = 210
      // pixels in the whole loop, so the range between least and most is limited as well.
      ASSERT_LT(glm::length(now - last), 0.7f * Pixel) << speed << " m/s, frame " << frame;
      least = glm::min(least, now);
      most = glm::max(most, now);
      last = now;
    }
    EXPECT_LT(most.y - least.y, 12 * Pixel);
    EXPECT_LT(most.x - least.x, 12 * Pixel);
    EXPECT_LT(last.y, -0.1f);   // the bike is below the middle of the screen
    EXPECT_GT(last.y, -0.42f);  // the screen's lower edge does not cut the bike off
  }
}

TEST_F(CameraTest, the_engine_shakes_the_camera_even_without_sound) {
  using enum MotoTypeId;
  // The shake has to be the same whether there is a sound output or not, so each type of bike
  // rides with both.
  for (const auto output : {audio::Output::None, audio::Output::Memory})
    for (const MotoTypeId type : {SportMoto, Cross, Choper, Cafe, SiFiMoto}) {
      audio::Open(output);
      const auto bike = stage.MakeRider({2, 0, 0}, true, type);
      camera->RaceView(bike->object);
      const auto shaker = camera->object.GetInChildren<CameraShaker>();
      RideUpTo(*bike, 30);
      float sum = 0;
      constexpr int Frames = 60 * 10;
      for (int frame = 0; frame < Frames; ++frame) {
        stage.Frames(1);
        // Adds lengths and not vectors, because shakes in opposite directions would cancel out.
        // The mean over 600 frames has to lie between 0.0015 and 0.0055.
        sum += glm::length(shaker->Shake());
      }
      EXPECT_NEAR(sum / Frames, 0.0035f, 0.002f) << engine::NameOf(type);
      audio::Close();
      bike->object.Destroy();
    }
}

TEST_F(CameraTest, a_car_looks_to_be_ahead_of_the_rider_only_if_it_is_in_his_lane) {
  constexpr float LaneX = 1.5f;    // x of the lane's middle, m
  constexpr float MostOff = 0.5f;  // how far from the lane's middle a car may seem to be, m
  for (const float x : {-LaneX, LaneX}) {
    const auto bike = stage.MakeRider({x, 0, 0});
    stage.Frames(1);
    // Makes the middle of its own lane the bike's target, so that the bike does not leave the lane
    // while it gains speed.
    bike->object.Get<SteerTargetSetter>()->Set(x);
    camera->RaceView(bike->object);
    stage.Frames(30);
    // A rival right behind the player must not push the camera to the side.
    const auto rival = stage.MakeRider({-x, 0, -6}, false);
    // The speeds must rise, because RideUpTo can only accelerate: it returns at once if the bike
    // is already faster.
    for (const float speed : {0.f, 30.f, 60.f, 100.f}) {
      if (speed > 0) RideUpTo(*bike, speed);
      // Puts the rival into the other lane, 6 m behind. For x = 1.5 the offset is -3, which gives
      // -1.5. This is repeated for each speed, since the player has ridden away in the meantime.
      rival->body->SetPosition(bike->body->Position() + Vector3(-2 * x, 0, -6));
      stage.Frames(1);
      for (const float bend : {-RoadScenery::Bend, 0.f, RoadScenery::Bend}) {
        View view = camera->camera->GetView();
        // The view is a copy, so both bends and the straight road can be tried on the same frame
        // without a change to the camera.
        view.roadBend = bend;
        const Vector3 place = bike->transform.Position();
        const float column = Seen(view, place + Up)->x;
        // Returns how far to the side of the rider a car appears on the screen, whichever side it
        // is on.
        const auto away = [&](float carX, float ahead) {
          return std::abs(Seen(view, {carX, 0.7f, place.z + ahead})->x - column);
        };
        // Compares the worst cases. For x = 1.5, a car in the rider's lane stands at 1 or 2, and a
        // car in the other lane at -1, the edge nearer to the rider. Even then the car in his own
        // lane has to appear closer to his column.
        for (float ahead = 20; ahead <= 180; ahead += 10)
          for (const float off : {-MostOff, MostOff})
            EXPECT_LT(away(x + off, ahead), away(-x + (x > 0 ? MostOff : -MostOff), ahead))
                << ahead << " m ahead at " << speed << " m/s";
      }
    }
    bike->object.Destroy();
    rival->object.Destroy();
    // The list would otherwise still hold the destroyed rival when the next turn begins.
    stage.game.services.Get<Race>().rivals.clear();
    stage.Frames(1);
  }
}

TEST_F(CameraTest, a_rival_within_reach_comes_into_view_without_a_jerk) {
  const auto bike = stage.MakeRider({-2, 0, 0});
  stage.Frames(1);
  camera->RaceView(bike->object);
  RideUpTo(*bike, 50);
  const auto rival = stage.MakeRider({-2, 0, -40}, false);
  // Measured relative to the bike, so that the ride itself does not count as a movement of the
  // camera.
  const auto offTheBike = [&] { return camera->transform.Position() - bike->transform.Position(); };
  stage.Frames(60);
  // The rival is still far behind here, so this is the camera's place without any influence from
  // him.
  const Vector3 alone = offTheBike();
  Vector3 last = alone;
  // On the second turn the rival jumps from the left to the right, 4.6 m within one frame. `last`
  // is kept between the turns, so the limit on jerks covers this jump too.
  for (const float side : {-2.3f, 2.3f}) {
    for (int frame = 0; frame < 90; ++frame) {
      // Place and speed are both overwritten in each frame, so that the rival stays exactly beside
      // the player however the two ride.
      rival->body->SetPosition(bike->body->Position() + Vector3(side, 0, 0));
      rival->body->velocity = bike->body->velocity;
      stage.Frames(1);
      EXPECT_LT(glm::length(offTheBike() - last), 0.08f) << "jerks";
      last = offTheBike();
    }
    const View view = camera->camera->GetView();
    for (const auto& rider : {bike, rival})
      EXPECT_LT(std::abs(Seen(view, rider->transform.Position() + Up)->x), 1) << side;
    EXPECT_LT(std::abs(last.x - alone.x), 0.55f);
  }
}

TEST_F(CameraTest, the_own_rider_stays_in_the_picture_however_much_moves_the_camera_aside) {
  constexpr float ArmsLength = 1.1f;  // from the middle of the bike to the hand that strikes, m
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  RideUpTo(*bike, 60);
  const auto rival = stage.MakeRider({2, 0, 0}, false);
  // The bike steers to the left while the rival stays on its right, so the lane change and the
  // rival act on the camera at the same time.
  bike->object.Get<SteerTargetSetter>()->Set(-2);
  for (int frame = 0; frame < 60; ++frame) {
    rival->body->SetPosition(bike->body->Position() + Right * 1.5f);
    stage.Frames(1);
    // The hand on the left, the side to which the bike moves, is the first to leave the picture.
    // Seen gives -1 and 1 at the edges.
    const Vector3 hand = bike->transform.Position() + Vector3(-ArmsLength, 1, 0);
    EXPECT_LT(std::abs(Seen(camera->camera->GetView(), hand)->x), 1) << frame;
  }
}

TEST_F(CameraTest, the_view_widens_with_speed_and_more_with_nitro) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  stage.Frames(60);
  const float standing = camera->camera->fieldOfView;
  // Five seconds at one speed, so that the field of view has reached its final value before it is
  // read.
  RideAt(*bike, 100, 300);
  const float fast = camera->camera->fieldOfView;
  // The speed stays at 100 from here on, so whatever the view gains beyond `fast` comes from the
  // nitro.
  bike->nitro->Enable();
  bike->nitro->FillMax();
  bike->nitro->Begin();
  RideAt(*bike, 100, 90);
  const float burning = camera->camera->fieldOfView;
  EXPECT_GT(fast, standing + 6);
  EXPECT_NEAR(fast, 66, 2);
  EXPECT_GT(burning, fast + 2);
}

TEST_F(CameraTest, a_tall_phone_shows_as_much_beside_the_player_as_a_short_one) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  // Returns where a rival beside the player is on a screen of this shape: 0 is the middle, 1 the
  // edge.
  const auto rivalOn = [&](int width, int height) {
    // Each call changes the screen and then rides for five seconds, because the camera needs time
    // to adapt. The calls therefore must not be merged into one reading.
    stage.game.services.Get<Graphics>().SetTarget({.width = width, .height = height});
    RideAt(*bike, 100, 300);
    const Vector3 rival = bike->transform.Position() + Vector3(1.8f, 0.8f, 0);
    return Seen(camera->camera->GetView(), rival, float(width) / height)->x;
  };
  const float usual = rivalOn(900, 1600);
  // With an unchanged vertical field of view, a screen of 900 x 1950 would push the rival outwards
  // by 1950 / 1600, about 1.22 times the usual place. The camera has to make up for this.
  EXPECT_NEAR(rivalOn(900, 1950), usual, 0.01f);
  EXPECT_NEAR(rivalOn(900, 2200), usual, 0.01f);
  // The tablet's width is 0.75 of its height instead of 0.5625, so with the same vertical field
  // the rival would be at 0.75 of the usual place, which is below the limit of 0.8.
  EXPECT_LT(rivalOn(1200, 1600), 0.8f * usual);  // a tablet shows more to the sides
}

TEST_F(CameraTest, at_top_speed_the_road_ahead_looks_larger_and_the_bike_does_not) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  const auto height = [&](float ahead) {  // returns how high an object of 1 m looks on the screen
    const View view = camera->camera->GetView();
    // The foot is on the road at the bike's own x, so a distance of 0 measures the bike's place
    // and 150 that of a car far ahead in the same lane.
    const Vector3 foot = bike->transform.Position() + Vector3(0, 0, ahead);
    return Seen(view, foot + Up)->y - Seen(view, foot)->y;
  };
  RideAt(*bike, 100, 600);
  // Both sizes at 100 m/s are the base for the comparison at 150 m/s.
  const float car = height(150), rider = height(0);
  RideAt(*bike, 150, 600);
  EXPECT_GT(height(150), 1.4f * car);
  EXPECT_NEAR(height(0) / rider, 1, 0.12f);
}

TEST_F(CameraTest, only_the_race_view_uses_the_long_lens_of_top_speed) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  RideAt(*bike, 150, 600);
  // Stops the test if the lens has not grown, because the checks for a lens of 1 would then prove
  // nothing.
  ASSERT_GT(camera->camera->lens, 1.5f);
  camera->VictoryView(bike->object);
  stage.Frames(2);
  EXPECT_EQ(camera->camera->lens, 1);
  // Returns to the race and gets the long lens back, so that DeathView too has something to reset.
  // Its time of 0 lets it take effect without a transition.
  camera->RaceView(bike->object);
  RideAt(*bike, 150, 600);
  camera->DeathView(bike->object, 0);
  stage.Frames(1);
  EXPECT_EQ(camera->camera->lens, 1);
}

TEST_F(CameraTest, the_camera_follows_a_lane_change_late_and_leans_the_other_way) {
  const auto bike = stage.MakeRider({0, 0, 0});
  camera->RaceView(bike->object);
  RideUpTo(*bike, 60);
  for (const float side : {1.f, -1.f}) {
    bike->object.Get<SteerTargetSetter>()->Set(2 * side);
    // Both values are multiplied by `side`, so that a change to the left gives positive numbers as
    // well and one limit serves both directions.
    float ahead = 0;  // greatest distance from camera to bike across the road, m
    float tip = 0;    // greatest tilt of the camera away from the bike
    for (int frame = 0; frame < 60; ++frame) {
      stage.Frames(1);
      ahead = std::max(ahead, side * (bike->transform.Position() - camera->transform.Position()).x);
      // The y of the camera's right-hand axis is positive if its right side is raised. When the
      // bike goes to the right, this means a tilt to the left, away from the bike.
      tip = std::max(tip, side * (camera->transform.Rotation() * Right).y);
    }
    EXPECT_GT(ahead, 0.1f) << side;
    EXPECT_GT(tip, 0.02f) << side;
  }
}

TEST_F(CameraTest, the_helmet_view_leans_with_the_bike) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  RideUpTo(*bike, 60);
  camera->NextCamera();
  const auto fromBike = [&] { return camera->transform.Position() - bike->transform.Position(); };
  // Returns how much the camera tilts to the left.
  const auto tip = [&] { return (camera->transform.Rotation() * Right).y; };
  stage.Frames(60);
  EXPECT_LT(std::abs(fromBike().z), 1) << "the first press already changes the view";
  EXPECT_NEAR(tip(), 0, 0.02f);
  constexpr float HelmetSize = 0.3f;  // m
  // Whatever is closer than `nearest` is not drawn, so the value has to exceed the size of the
  // helmet around the eye.
  EXPECT_GT(camera->camera->nearest, HelmetSize)
      << "nearer, the camera would show the helmet from inside";
  for (int frame = 0; frame < 18; ++frame) {
    // Set before each of the 18 frames, so that the bike keeps steering to the left for the whole
    // 0.3 s.
    bike->steer->TriggerPosition = -1.5f;
    stage.Frames(1);
  }
  EXPECT_GT(tip(), 0.1f);
  EXPECT_LT(fromBike().x, -0.2f);
  camera->NextCamera();
  stage.Frames(60);
  // The next view is from behind the bike again, and things close to the camera have to be drawn
  // once more.
  EXPECT_LT(fromBike().z, -3);
  EXPECT_LT(camera->camera->nearest, HelmetSize);
}

TEST_F(CameraTest, the_camera_key_shows_testers_every_view_of_a_race) {
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  RideUpTo(*bike, 40);
  // Holds the key for just one frame, so that it counts as one press, and then rides for a second
  // at constant speed. After that the view has settled, and its offset from the bike can be
  // compared with the others.
  const auto press = [&] {
    stage.input.Press(Key::NextCamera);
    stage.Frames(1);
    stage.input.Release(Key::NextCamera);
    RideAt(*bike, 40, 60);
    return camera->transform.Position() - bike->transform.Position();
  };
  const Vector3 chase = press();
  EXPECT_NEAR(chase.z, -4.1f, 0.3f) << "the key works in debug mode only";
  stage.input.isDebugMode = true;
  // Each new place is compared with all earlier ones, so two views that look alike are found even
  // if they do not follow each other. The names only label the messages; the order comes from the
  // camera.
  std::vector<Vector3> seenFrom{chase};
  for (const char* view : {"helmet", "above", "race", "heist", "ahead", "lane", "crane"}) {
    const Vector3 place = press();
    for (const Vector3& other : seenFrom) EXPECT_GT(Distance(place, other), 0.4f) << view;
    seenFrom.push_back(place);
  }
  // After seven presses with seven different places, the eighth has to lead back to the first
  // view.
  EXPECT_LT(Distance(press(), chase), 0.2f);
}

TEST_F(CameraTest, a_move_of_the_camera_takes_its_own_time_or_none) {
  const auto bike = stage.MakeRider({2, 0, 0});
  stage.Frames(2);
  Ref<SceneObject> target = stage.scene.Create("DragRaceCameraTarget");
  target->transform.SetPosition({2, 0, 0});
  camera->DragRaceView(target);  // the camera jumps, because it does not come from the garage
  EXPECT_FALSE(camera->IsTransition());
  stage.Frames(2);
  const Vector3 beside = camera->transform.Position();  // low above the road, ahead of the rider
  EXPECT_NEAR(beside.z, 3.6f, 0.5f);
  EXPECT_LT(beside.y, 1);
  EXPECT_GT(beside.x, 4);
  EXPECT_LT(beside.x, 5.8f);

  camera->RaceView(bike->object);
  int frames = 0;
  // The limit of 200 frames ends the loop if the transition never does. The count then also fails
  // the check on the duration: 1.25 s are 75 frames, and 72 to 78 are accepted.
  for (Quaternion last = camera->transform.Rotation(); camera->IsTransition() && frames < 200;
       ++frames) {
    stage.Frames(1);
    EXPECT_LT(Angle(last, camera->transform.Rotation()), 8);  // never turns the long way round
    last = camera->transform.Rotation();
  }
  EXPECT_NEAR(frames / 60., 1.25, 0.05);
  EXPECT_FALSE(target);  // was destroyed, because only the duel needs it

  camera->DeathView(bike->object, 0.4f);
  EXPECT_TRUE(camera->IsTransition());
  // Half a second, a little longer than the 0.4 s that the move may take.
  stage.Frames(30);
  EXPECT_EQ(camera->State(), StateType::Death);
  // The camera jumps back to the bike, so that a revived player need not wait.
  camera->RaceView(bike->object);
  EXPECT_FALSE(camera->IsTransition());
}

TEST_F(CameraTest, no_view_takes_part_in_the_physics) {
  const auto bike = stage.MakeRider({2, 0, 0});
  stage.Frames(2);
  // A reference to the list that the physics uses, so it shows later changes, while `before` is a
  // copy from the time before the first view. Comparing them also notices a body that was replaced
  // or moved within the list.
  const auto& bodies = stage.game.services.Get<Physics>().Plain().Bodies();
  const std::vector<PhysicsBody*> before = bodies;
  // The order matters: NextCamera switches from the race view that the entry before it has chosen.
  const std::function<void()> views[] = {
      [&] { camera->RaceView(bike->object); }, [&] { camera->NextCamera(); },
      [&] { camera->DeathView(bike->object, 0); }, [&] { camera->FlightView(bike->object); },
      [&] { camera->VictoryView(bike->object); }};
  for (const auto& show : views) {
    show();
    stage.Frames(2);
    EXPECT_EQ(bodies, before) << "otherwise a new view would change how bikes move";
  }
}

TEST_F(CameraTest, the_sun_is_behind_the_camera_at_the_start_and_ahead_in_the_race) {
  const auto bike = stage.MakeRider({2, 0, 0});
  stage.Frames(2);
  const auto sun = [&] {
    // The camera may have an atmosphere of its own, which then counts instead of the common one.
    return camera->camera->air.value_or(stage.game.services.Get<Graphics>().air).SunDirection();
  };
  const Vector3 inTheRace = sun();
  const auto offTheEye = [&] {
    // The factor removes the height from both directions, so only their compass bearings are
    // compared.
    return Angle(camera->transform.Forward() * Vector3(1, 0, 1), sun() * Vector3(1, 0, 1));
  };
  SceneObject& target = stage.scene.Create("DragRaceCameraTarget");
  camera->DragRaceView(target);
  stage.Frames(3);
  EXPECT_LT(sun().z, -0.5f);
  EXPECT_LT(offTheEye(), 10);
  camera->RaceView(bike->object);
  while (camera->IsTransition()) {
    stage.Frames(1);
    EXPECT_LT(offTheEye(), 20);  // the sun turns together with the camera
  }
  stage.Frames(2);
  // Compared exactly, because nothing of the turned sun may be left once the transition is over.
  EXPECT_EQ(sun(), inTheRace);
}

TEST_F(CameraTest, a_new_sky_keeps_its_own_sun_even_if_the_camera_had_turned_it) {
  const auto bike = stage.MakeRider({2, 0, 0});
  stage.Frames(2);
  // A reference, so the assignment below replaces the sky that the game is using, in the middle of
  // the victory view. That is the moment at which a saved older sun could wrongly come back.
  Atmosphere& air = stage.game.services.Get<Graphics>().air;
  camera->VictoryView(bike->object);
  stage.Frames(3);
  Atmosphere morning;  // the sky of the next race
  morning.SunSide = 20;
  morning.SunStrength = 0.4f;
  morning.RimWarm = Color::Hex(0x80FFC0);
  air = morning;
  camera->DragRaceView(stage.scene.Create("DragRaceCameraTarget"));
  stage.Frames(3);
  EXPECT_EQ(air.SunStrength, morning.SunStrength);
  camera->RaceView(bike->object);
  while (camera->IsTransition()) stage.Frames(1);
  stage.Frames(2);
  EXPECT_EQ(air.SunSide, morning.SunSide);
  EXPECT_EQ(air.RimWarm, morning.RimWarm);
}

TEST_F(CameraTest, the_word_on_the_finish_can_be_read_behind_a_winner_in_every_lane) {
  constexpr float WordX = -4, WordHeight = 6.5f;      // m
  constexpr float HalfWord = 2.1f, HalfRider = 0.3f;  // half the width of word and rider, m
  for (const float x : {-10.f, -9.3f, -6.f, -4.f, -2.f, 0.f, 1.2f, 1.7f, 2.f, 3.f}) {
    const auto bike = stage.MakeRider({x, 0, 0});
    stage.Frames(1);
    // The view starts while the bike is still at the finish, z = 0, and only then is the bike
    // moved on.
    camera->VictoryView(bike->object);
    // `way` is how far the winner has rolled past the finish, m.
    for (const float way : {25.f, 40.f, 60.f, 130.f}) {
      bike->body->SetPosition({x, 0, way});
      stage.Frames(3);
      const View view = camera->camera->GetView();
      const Vector3 rider = bike->transform.Position() + 1.3f * Up;
      const auto column = [&](Vector3 place) { return Seen(view, place)->x; };
      const Vector3 word{WordX, WordHeight, 0};
      // The camera looks back at the winner, so the winner's right is on the left of the screen.
      const float left = column(word + HalfWord * Right), right = column(word - HalfWord * Right);
      EXPECT_GT(left, -1) << x << ", " << way;
      EXPECT_LT(right, 1) << x << ", " << way;
      // The word is free if it ends to the left of the rider's left edge or starts to the right of
      // his right edge. As left and right are swapped on the screen, his left edge there is the
      // one at +HalfRider.
      EXPECT_TRUE(right < column(rider + HalfRider * Right) ||
                  left > column(rider - HalfRider * Right))
          << "the rider hides it, from " << x << ", " << way;
      EXPECT_LT(std::abs(column(rider)), 0.6f) << x << ", " << way;
      EXPECT_LT(view.eye.position.x, 4.4f) << "the camera is inside the rail of a pier";
      EXPECT_GT(view.eye.position.x, -12.4f) << "the camera is inside the rail of a pier";
    }
    bike->object.Destroy();
    stage.Frames(1);
  }
}

TEST_F(CameraTest, a_winner_who_is_changing_lanes_does_not_push_the_camera_through_the_rail) {
  constexpr float MostLeft = -12.4f, MostRight = 4.4f;  // m; the rails of a pier
  const struct {
    float from, to;  // x of the winner at the finish and a little later, m
  } cases[] = {{0.9f, 3}, {-8.9f, -11}};
  for (const auto& [from, to] : cases) {
    SCOPED_TRACE(from);
    const auto bike = stage.MakeRider({from, 0, 0});
    stage.Frames(1);
    camera->VictoryView(bike->object);
    bike->body->SetPosition({to, 0, 20});
    stage.Frames(3);
    const float x = camera->camera->GetView().eye.position.x;
    EXPECT_GT(x, MostLeft);
    EXPECT_LT(x, MostRight);
    bike->object.Destroy();
    stage.Frames(1);
  }
}

TEST_F(CameraTest, the_camera_ducks_under_a_bridge_after_a_jump) {
  constexpr float BridgeHeight = 6.4f, BridgeZ = 260;  // m
  SceneObject& bridge = stage.scene.Create("Bridge");
  bridge.layer = Layer::Ceilings;
  // The box is 2 m high and placed by its middle, so 1 m is added to have its underside at
  // BridgeHeight. Along the road it reaches from 255 to 265.
  bridge.transform.SetPosition({0, BridgeHeight + 1, BridgeZ});
  bridge.Add<BoxCollider>().size = {30, 2, 10};
  const auto bike = stage.MakeRider({2, 0, 0});
  camera->RaceView(bike->object);
  RideUpTo(*bike, 50);
  float highest = 0, last = camera->transform.Position().y;
  while (camera->transform.Position().z < BridgeZ + 6) {
    // Lifts the bike as high as a ramp throws it.
    const float z = bike->body->Position().z;
    // The lift begins at z = 130 and is complete at z = 190: halfway, at 160, the bike is 2 m up,
    // and from 190 on it stays at 4 m until it has passed the bridge.
    bike->body->SetPosition({2, 4 * SmoothStep(0, 1, (z - BridgeZ + 130) / 60), z});
    // Without this, gravity would build up a falling speed from frame to frame, although the
    // height is set by hand.
    bike->body->velocity.y = 0;
    stage.Frames(1);
    const Vector3 eye = camera->transform.Position();
    highest = std::max(highest, eye.y);
    EXPECT_GT(eye.y, last - 0.35f) << "the camera drops suddenly";
    last = eye.y;
    // Within the 5 m to each side that the bridge covers, the eye has to stay 0.3 m below it, at
    // less than 6.1 m.
    if (std::abs(eye.z - BridgeZ) < 5) EXPECT_LT(eye.y, BridgeHeight - 0.3f);
  }
  // Proves that the camera did rise with the jump. One that stayed low all the time would pass the
  // other checks.
  EXPECT_GT(highest, 5.8f);
}

TEST_F(CameraTest, the_garage_camera_circles_the_bike_and_comes_closer) {
  auto& factory = stage.game.services.Get<GameFactory>();
  const auto orbit = factory.CreateCameraOrbit().Result();
  orbit->transform.SetPosition({3, 0.35f, 150});
  camera->GarageView(orbit);
  auto& rig = *orbit->Get<CameraOrbit>();
  rig.Init();
  const auto distance = [&] {
    return Distance(camera->transform.Position(), orbit->transform.Position());
  };
  stage.Frames(1);
  const float first = distance();
  stage.Frames(600);
  EXPECT_LT(distance(), first - 1);  // the camera has come closer
  // The offset is negative, so its opposite is the distance at which the camera has to arrive.
  EXPECT_NEAR(distance(), -rig.preset.SputnikOffset, 0.1f);
  EXPECT_LT(Angle(camera->transform.Forward(),
                  orbit->transform.Position() - camera->transform.Position()),
            0.1f);
  EXPECT_THROW(camera->GarageView(camera->object), std::logic_error);
}

}  // namespace
}  // namespace game
