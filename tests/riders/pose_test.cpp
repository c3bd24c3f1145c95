// Tests that riders keep their hands on the handlebars and their feet on the pegs, whatever happens
// on the road.
#include <gtest/gtest.h>

#include "bike/mind.h"
#include "held_bike.h"
#include "race/race.h"
#include "riders/fight_animation.h"
#include "riders/sit_points_editor.h"
#include "road/level_road_service.h"
#include "road/road_layout.h"

namespace game {
namespace {

using namespace engine;

// Collects distances, which are never negative, so zero is a valid start for the worst one.
struct Measured {
  double sum = 0;
  float worst = 0;
  int count = 0;

  void Add(float value) {
    sum += value;
    worst = std::max(worst, value);
    ++count;
  }
  // Needs at least one value. Without any, 0.0 / 0 gives NaN, and a check such as EXPECT_LT then
  // fails instead of passing unnoticed.
  double Mean() const { return sum / count; }
};

/// Lets the bike swerve, jump and get hit, all at the same time.
void Disturb(HeldBike& bike, int frame, int number) {
  if (frame % 45 == 0) bike.SteerTo(random::Range(-4.f, 4.f));
  // One swing of the bars takes about 209 frames, or 3.5 s. The number shifts the phase by one
  // radian per bike, so the bikes do not turn their bars in step.
  bike.TurnBars(15 * std::sin(static_cast<float>(frame) * 0.03f + static_cast<float>(number)));
  // The wheel counts as grounded in about 60 % of the draws and keeps that state for the next 100
  // frames. Frame 0 is a multiple of all these intervals, so everything starts there at once.
  if (frame % 100 == 0) bike.control->wheelGrounded = random::Value() > 0.4f;
  if (frame % 130 != 0) return;
  constexpr AttackTypeId Types[] = {AttackTypeId::Punch, AttackTypeId::Kick,
                                    AttackTypeId::WeaponFar};
  // The result is an index into three entries, so this relies on Range leaving out its upper end
  // for whole numbers.
  const auto type = Types[random::Range(0, 3)];
  const auto animation = bike.bike.Get<FightAnimation>();
  random::Value() < 0.5f ? animation->LeftAttack(type) : animation->RightAttack(type);
}

TEST(Pose, hands_stay_on_the_bars_and_feet_on_the_pegs_of_every_bike) {
  Stage stage;
  std::vector<std::unique_ptr<HeldBike>> bikes;
  // The size before each insertion gives the place: 0, 10, 20 and so on up to 60 m, far enough
  // apart that swerving bikes do not meet.
  for (const Family& family : Families)
    bikes.push_back(std::make_unique<HeldBike>(
        stage, family, Vector3(static_cast<float>(bikes.size()) * 10, 0, 0)));
  // Comes after the bikes are built, so random numbers drawn while building them cannot change the
  // disturbances.
  random::Seed(5);
  std::vector<Measured> hands(bikes.size()), feet(bikes.size()), jumps(bikes.size());
  // Two minutes of riding. The first ten frames are disturbed too, but not measured.
  constexpr int Frames = 60 * 120, Settling = 10;
  // The origin of a forearm or a shin is its upper joint, so these four places are the elbows and
  // the knees.
  constexpr const char* Middles[] = {"ForearmLeft", "ForearmRight", "ShinLeft", "ShinRight"};
  std::vector<std::array<Vector3, 4>> last(bikes.size());
  for (int frame = 0; frame < Frames; ++frame) {
    for (size_t i = 0; i < bikes.size(); ++i) Disturb(*bikes[i], frame, static_cast<int>(i));
    stage.scene.Frame(false);
    if (frame < Settling) continue;
    for (size_t i = 0; i < bikes.size(); ++i) {
      const HeldBike& bike = *bikes[i];
      for (size_t k = 0; k < 4; ++k) {
        // Measures in the space of the seat, so that swerves and leans of the whole bike do not
        // look like jumps of a joint.
        const Vector3 place = bike.seat->transform.PointToLocal(bike.Bone(Middles[k]).Position());
        // In the first measured frame there is no earlier place to compare with, only zeros. That
        // frame just fills the array, and the jumps count from the next one.
        if (frame > Settling) jumps[i].Add(Distance(place, last[i][k]));
        last[i][k] = place;
      }
      for (bool isLeft : {true, false}) {
        // A limb that is busy with a blow is meant to be away from the bike, so it is left out
        // until it has returned.
        if (!bike.IsHandFree(isLeft)) hands[i].Add(bike.HandOff(isLeft));
        if (!bike.IsFootFree(isLeft)) feet[i].Add(bike.FootOff(isLeft));
      }
    }
  }
  for (size_t i = 0; i < bikes.size(); ++i) {
    SCOPED_TRACE(Families[i].name);
    EXPECT_LT(hands[i].worst, 0.03f);
    EXPECT_LT(hands[i].Mean(), 0.004);
    EXPECT_LT(feet[i].worst, 0.02f);
    EXPECT_LT(jumps[i].worst, 0.2f) << "an elbow or a knee flipped over";
  }
}

TEST(Pose, the_player_and_the_bike_sway_a_little_on_a_straight_road) {
  Stage stage;
  HeldBike bike(stage, Families[0], {});
  // Makes this bike the player's before the first frame, since the test is about how the player
  // sways.
  stage.game.services.Get<Race>().player = bike.bike;
  bike.control->speed = 50;
  bike.SteerTo(0);
  for (int i = 0; i < 60; ++i) stage.scene.Frame(false);
  float left = 0, right = 0;  // furthest lean to each side, degrees
  for (int frame = 0; frame < 60 * 15; ++frame) {
    stage.scene.Frame(false);
    const Vector3 up = bike.seat->transform.Rotation() * Up;
    // Gives 0 for an upright seat and positive angles to the right. An up vector of (0.087, 0.996)
    // is a lean of about 5 degrees.
    const float lean = std::atan2(up.x, up.y) * RadiansToDegrees;
    left = std::min(left, lean);
    right = std::max(right, lean);
    // Compares exactly: only the seat may tilt, while the bike itself must not turn at all.
    ASSERT_EQ(bike.bike.transform.Forward(), Forward) << "it leans and does not steer";
    for (bool isLeft : {true, false}) {
      ASSERT_LT(bike.HandOff(isLeft), 0.01f);
      ASSERT_LT(bike.FootOff(isLeft), 0.01f);
    }
  }
  EXPECT_NEAR(left, -5, 1);
  EXPECT_NEAR(right, 5, 1) << "alive, but not drunk";
}

TEST(Pose, rivals_sway_each_in_a_rhythm_of_their_own_but_updates_see_upright_bikes) {
  // Reads the seat during the updates, while the loop of the test reads it after the whole frame.
  // Both together show that the sway is put on after this update and is gone again by the next
  // one.
  struct Watcher : Component {
    Ref<MotoBikerSitPosition> seat;
    float most = 0;
    void OnUpdate() override {
      most = std::max(most, Angle(seat->transform.Rotation(), NoRotation));
    }
  };
  struct Rival : Mind {
    float Throttle() override { return 1; }
    float SafeDistanceFactor() override { return 1; }
    bool IsPlayer() const override { return false; }
  };
  Stage stage;
  // The two bikes differ only in their places, so a difference in rhythm does not come from the
  // family.
  HeldBike first(stage, Families[0], {0, 0, 0}), second(stage, Families[0], {3.5f, 0, 4});
  float most = 0, apart = 0;  // degrees
  auto& watcher = first.bike.Add<Watcher>();
  // Must be set before the first frame, because OnUpdate uses the seat without a check.
  watcher.seat = first.seat;
  for (HeldBike* bike : {&first, &second}) {
    bike->bike.Add<Rival>().TakeOver(*bike->control);
    bike->control->speed = 50;
    bike->SteerTo(0);
  }
  for (int frame = 0; frame < 60 * 15; ++frame) {
    stage.scene.Frame(false);
    const Quaternion one = first.seat->transform.Rotation(),
                     other = second.seat->transform.Rotation();
    most = std::max(most, Angle(one, NoRotation));
    apart = std::max(apart, Angle(one, other));
    ASSERT_LT(first.HandOff(true) + first.HandOff(false), 0.02f);
    ASSERT_LT(first.FootOff(true) + first.FootOff(false), 0.02f);
  }
  EXPECT_NEAR(most, 8, 1.5f);
  // Riders swaying in step would stay near 0 degrees apart. With about 8 degrees as the most for
  // one rider, a larger gap means that at some time they lean to opposite sides.
  EXPECT_GT(apart, 8);
  EXPECT_LT(watcher.most, 0.01f) << "swaying must not change the ride";
}

TEST(Pose, pauses_do_not_change_how_the_player_leans) {
  // Builds a new stage for each call, so the two results differ only in the number of paused
  // frames.
  const auto headAfterPauses = [](int frames) {
    Stage stage;
    HeldBike bike(stage, Families[0], {});
    stage.game.services.Get<Race>().player = bike.bike;
    bike.control->speed = 50;
    // Steers to the side, so the lean is still changing while the pauses interrupt it.
    bike.SteerTo(1);
    for (int pause = 0; pause < 20; ++pause) {
      Time::SetScale(0);
      for (int i = 0; i < frames; ++i) stage.scene.Frame(false);
      Time::SetScale(1);
      // One running frame follows each pause. That makes 20 in total, a third of a second,
      // whatever the length of the pauses.
      stage.scene.Frame(false);
    }
    return bike.Bone("Head").Position();
  };
  // Compares exactly. The second ride contains 200 paused frames, and even a tiny step of
  // smoothing in one of them would move the head.
  EXPECT_EQ(headAfterPauses(0), headAfterPauses(10));
}

TEST(Pose, the_player_leans_into_a_bend) {
  Stage stage;
  RoadPlan plan;
  plan.Themes.resize(1);
  plan.Sections.resize(2);
  // The first section covers 0 to 2000 m and the second 2000 to 4000 m, so the places 1000 and
  // 3000 below are their middles.
  for (RoadSection& section : plan.Sections) section.Length = 2000;
  plan.Sections[0].Bend = 1;
  plan.Sections[1].Bend = -1;
  auto& path = stage.scene.Create("Road").Add<RoadPath>();
  path.layout = std::make_shared<RoadLayout>(plan, "test");
  stage.game.services.Get<LevelRoadService>().Initialize({path});
  HeldBike bike(stage, Families[0], {});
  stage.game.services.Get<Race>().player = bike.bike;
  bike.control->speed = 60;
  const auto leansRight = [&](float at) {
    bike.bike.transform.SetPosition({0, 0, at});
    // Steers straight ahead, so that the lean comes from the bend and not from a change of place
    // across the road.
    bike.SteerTo(0);
    for (int i = 0; i < 180; ++i) stage.scene.Frame(false);
    const Vector3 up = bike.seat->transform.Rotation() * Up;
    return std::atan2(up.x, up.y) * RadiansToDegrees;
  };
  // The two bends are mirrored, so the leans must be too: to the left for a bend of 1 and to the
  // right for -1.
  EXPECT_NEAR(leansRight(1000), -19, 2);
  EXPECT_NEAR(leansRight(3000), 19, 2);
}

struct PlayerAndRival {
  // Has to stand before the bikes, since members are built in order of declaration and both bikes
  // need the stage.
  Stage stage;
  // Both bikes start at the same place. A test that needs a distance between them must move one
  // first.
  HeldBike player{stage, Families[0], {}}, rival{stage, Families[0], {}};

  PlayerAndRival() {
    stage.game.services.Get<Race>().player = player.bike;
    stage.game.services.Get<Race>().rivals = {rival.bike};
  }
};

TEST(Pose, riders_side_by_side_do_not_lean_into_each_other) {
  PlayerAndRival bikes;
  auto& [stage, player, rival] = bikes;
  rival.bike.transform.SetPosition({1.1f, 0, 0});
  // Each one steers towards the other, so without a limit their upper bodies would lean into the
  // same space.
  player.SteerTo(5);
  rival.SteerTo(-5);
  for (int frame = 0; frame < 90; ++frame) {
    stage.scene.Frame(false);
    // The difference keeps its sign, so riders who pass through each other fail as well. The bikes
    // are 1.1 m apart, and the chests must keep 0.4 m of that from the first frame on.
    EXPECT_GT(rival.Bone("Chest").Position().x - player.Bone("Chest").Position().x, 0.4f) << frame;
  }
}

TEST(Pose, a_blow_touches_a_rival_at_arms_length) {
  PlayerAndRival bikes;
  auto& [stage, player, rival] = bikes;
  const auto animation = player.bike.Get<FightAnimation>();
  const struct {
    AttackTypeId type;
    const char* limb;  // strikes if the rival is on the right
    Vector3 rival;     // seen from the player
  } cases[] = {{AttackTypeId::Punch, "HandRight", {0.93f, 0, 0}},
               {AttackTypeId::Punch, "HandRight", {0.93f, 0, 0.3f}},
               {AttackTypeId::Kick, "FootRight", {0.92f, 0, 0}},
               {AttackTypeId::Kick, "FootRight", {0.92f, 0, 0.3f}}};
  for (const auto& test : cases) {
    SCOPED_TRACE(fmt::format("{} at {} {}", test.limb, test.rival.x, test.rival.z));
    rival.bike.transform.SetPosition(test.rival);
    rival.SteerTo(0);
    for (int i = 0; i < 60; ++i) stage.scene.Frame(false);
    bool hasLanded = false;
    // The address of the flag serves as the key of the subscription. The handler refers to a
    // variable of this round, so it has to be removed before the round ends.
    animation->RightKicked.Add(&hasLanded, [&](AttackTypeId) { hasLanded = true; });
    // The target comes before the attack, and the loop below runs until the blow reports that it
    // has landed.
    animation->target = rival.seat;
    animation->RightAttack(test.type);
    while (!hasLanded) stage.scene.Frame(false);
    animation->RightKicked.RemoveAll(&hasLanded);
    float nearest = INFINITY;  // distance to the rival's body, m
    // Only bones of the middle and the left side, because the player strikes from the rival's
    // left.
    for (const char* bone : {"Hips", "Waist", "Chest", "UpperArmLeft", "ForearmLeft", "ThighLeft"})
      nearest = std::min(nearest,
                         Distance(player.Bone(test.limb).Position(), rival.Bone(bone).Position()));
    EXPECT_LT(nearest, 0.4f);
    // Holds the shoulder at the moment of landing. In the next frame it may move by at most 3 cm.
    const Vector3 shoulder = player.Bone("UpperArmRight").Position();
    stage.scene.Frame(false);
    EXPECT_LT(Distance(player.Bone("UpperArmRight").Position(), shoulder), 0.03f) << "it trembles";
    for (int i = 0; i < 60; ++i) stage.scene.Frame(false);
    EXPECT_FALSE(animation->target) << "later gestures are no blows";
    EXPECT_LT(player.HandOff(false), 0.01f);
  }
}

TEST(Pose, a_blow_right_after_another_keeps_its_target) {
  PlayerAndRival bikes;
  auto& [stage, player, rival] = bikes;
  const auto animation = player.bike.Get<FightAnimation>();
  const auto ride = [&](int frames) {
    for (int i = 0; i < frames; ++i) stage.scene.Frame(false);
  };
  animation->target = rival.seat;
  animation->RightAttack(AttackTypeId::Punch);
  ride(30);
  // Sets the target again, as the end of a blow clears it.
  animation->target = rival.seat;
  animation->LeftAttack(AttackTypeId::Kick);
  ride(25);
  // By now 55 frames have passed since the first blow. Its end must not clear the target that
  // belongs to the second one.
  EXPECT_TRUE(animation->target);
}

TEST(Pose, distant_rivals_do_not_move_their_limbs) {
  Stage stage;
  const struct {
    float ahead;  // how far the rival is ahead of the player, m
    // The rows lie 1 m on either side of two limits, 15 m behind the player and 60 m ahead.
    bool moves;
  } cases[] = {{-16, false}, {-14, true}, {59, true}, {61, false}};
  HeldBike player(stage, Families[0], {});
  stage.game.services.Get<Race>().player = player.bike;
  for (const auto& test : cases) {
    HeldBike rival(stage, Families[0], {5, 0, test.ahead});
    stage.Seat(rival.bike, false);
    // Seating someone anew replaces the rider, so the reference must be renewed before the hands
    // are measured.
    rival.rider = rival.bike.Get<PersonageOnGameMotoSpawner>()->Personage();
    stage.scene.Frame(false);
    // Turns the bars only after a frame with straight ones. A hand that follows stays on the grip,
    // and one that does not is left behind, which the distance below reveals.
    rival.TurnBars(20);
    for (int i = 0; i < 30; ++i) stage.scene.Frame(false);
    EXPECT_EQ(rival.HandOff(true) < 0.02f, test.moves) << test.ahead;
  }
}

TEST(Pose, the_right_hand_turns_the_throttle_during_the_start_duel) {
  Stage stage;
  auto& game = stage.game.services.Get<GameService>();
  game.ControllAllowed = false;
  HeldBike bike(stage, Families[0], {});
  const auto onBike = [&] {
    // The conjugate of a unit quaternion is its inverse. This gives the rotation of the hand as
    // seen from the seat, so a lean of the bike cancels out.
    return glm::conjugate(bike.seat->transform.Rotation()) * bike.Bone("HandRight").Rotation();
  };
  // The rest rotation is captured here, once, so this line has to stay before the start of the
  // duel.
  const auto turned = [&, rest = onBike()] { return Angle(onBike(), rest); };
  Event<bool> accelerate;
  bike.rider->InitDragRace(accelerate);
  for (int i = 0; i < 60; ++i) {
    stage.scene.Frame(false);
    accelerate(true);
  }
  // The last signal was sent after the last frame of the loop, so one more frame is needed to show
  // its effect.
  stage.scene.Frame(false);
  EXPECT_NEAR(turned(), 28, 4);
  EXPECT_LT(bike.HandOff(false), 0.005f);
  // With control allowed again, the hand has three seconds to turn back to where it rested.
  game.ControllAllowed = true;
  for (int i = 0; i < 180; ++i) stage.scene.Frame(false);
  EXPECT_LT(turned(), 2);
}

TEST(Pose, a_seat_saved_to_a_file_can_be_restored) {
  Stage stage;
  HeldBike bike(stage, Families[1], {});
  bike.control->speed = 10;  // slow riders do not sway
  auto& editor = bike.bike.Add<SitPointsEditor>();
  editor.spawner = bike.bike.Get<PersonageOnGameMotoSpawner>();
  editor.file = testing::TempDir() + "corvanta-pose.json";
  for (int i = 0; i < 60; ++i) stage.scene.Frame(false);
  const float height = bike.Bone("Hips").Position().y;
  // Saves the seat before it is changed, so the file holds the old height.
  editor.CopyPosition();
  auto& hip = bike.seat->Points.Pelvis->transform;
  hip.SetLocalPosition(hip.LocalPosition() + Up * 0.1f);
  for (int i = 0; i < 60; ++i) stage.scene.Frame(false);
  // Proves that moving the point really lifts the rider. Otherwise the last check would pass even
  // if nothing had ever changed.
  EXPECT_NEAR(bike.Bone("Hips").Position().y, height + 0.1f, 0.02f);
  editor.PastePosition();
  for (int i = 0; i < 60; ++i) stage.scene.Frame(false);
  EXPECT_NEAR(bike.Bone("Hips").Position().y, height, 0.005f);
  std::filesystem::remove(editor.file);
}

}  // namespace
}  // namespace game
