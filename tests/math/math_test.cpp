/*
 * Fixes the conventions of the engine's mathematics that other code relies on: the directions and
 * order of turns, clamped blends, rounding, damping and repeatable random numbers. Turns are
 * mostly checked by what they do to a direction, since different angles can describe the same
 * turn.
 */
#include "engine/math.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

void ExpectNear(Vector3 actual, Vector3 wanted, float slack = 1e-4f) {
  EXPECT_NEAR(actual.x, wanted.x, slack);
  EXPECT_NEAR(actual.y, wanted.y, slack);
  EXPECT_NEAR(actual.z, wanted.z, slack);
}

TEST(Turns, positive_yaw_turns_right_positive_pitch_lowers_the_nose_positive_roll_leans_left) {
  ExpectNear(FromEuler(0, 90, 0) * Forward, Right);
  ExpectNear(FromEuler(90, 0, 0) * Forward, -Up);
  ExpectNear(FromEuler(0, 0, 90) * Right, Up);
}

TEST(Turns, are_applied_in_the_order_z_x_y_and_read_back_as_0_to_360) {
  // The roll comes first and lifts Right to Up, which the yaw leaves alone. In the other order the
  // result would be -Forward.
  ExpectNear(FromEuler(0, 90, 90) * Right, Up);
  ExpectNear(ToEuler(FromEuler(10, 200, 330)), {10, 200, 330}, 0.01f);
  ExpectNear(ToEuler(FromEuler(-10, -20, 0)), {350, 340, 0}, 0.01f);
  const Quaternion down = FromEuler(90, 30, 0);
  // Looking straight down, yaw and roll turn about the same axis, so the turns are compared and
  // not their angles.
  EXPECT_LT(Angle(FromEuler(ToEuler(down)), down), 0.2f);
}

TEST(Turns, look_along_a_direction_and_blend_the_shorter_way) {
  const Vector3 ahead = Normalized({1, 2, 3});
  ExpectNear(LookRotation(ahead) * Forward, ahead);
  // Opposite directions have no single axis between them.
  ExpectNear(FromToRotation(Forward, -Forward) * Forward, -Forward);
  const Quaternion half = Slerp(FromEuler(0, 350, 0), FromEuler(0, 10, 0), 0.5f);
  EXPECT_LT(Angle(half, NoRotation), 0.1f);
  EXPECT_LT(Angle(Lerp(FromEuler(0, 350, 0), FromEuler(0, 10, 0), 2.f), FromEuler(0, 10, 0)), 0.1f);
}

TEST(Numbers, blends_are_clamped_and_halves_round_to_even) {
  EXPECT_EQ(Lerp(2.f, 4.f, 7.f), 4.f);
  // An empty range must not divide by zero.
  EXPECT_EQ(InverseLerp(3, 3, 5), 0);
  EXPECT_EQ(RoundToInt(0.5f), 0);
  EXPECT_EQ(RoundToInt(1.5f), 2);
  EXPECT_EQ(RoundToInt(2.5f), 2);
  EXPECT_EQ(Sign(0), 1);
  EXPECT_NEAR(DeltaAngle(350, 10), 20, 1e-4f);
}

TEST(Numbers, a_damped_value_arrives_without_overshooting) {
  float value = 0, speed = 0;
  for (int frame = 0; frame < 120; ++frame) {
    // `speed` carries over between frames.
    value = SmoothDamp(value, 1, speed, 0.2f, 1 / 60.f);
    ASSERT_LE(value, 1.f);
  }
  EXPECT_NEAR(value, 1, 1e-3f);
}

TEST(Chance, can_be_repeated_and_whole_numbers_exclude_the_upper_end) {
  random::Seed(7);
  const float first = random::Value();
  random::Seed(7);
  EXPECT_EQ(random::Value(), first);
  for (int i = 0; i < 200; ++i) ASSERT_LT(random::Range(0, 3), 3);
  EXPECT_EQ(random::Range(5, 5), 5);
}

}  // namespace
}  // namespace engine
