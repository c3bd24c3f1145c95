/*
 * Checks the calculations behind moving limbs and the curves and gradients that animations use. No
 * scene is needed: each test calls a function with plain numbers and compares the result with
 * geometry or with values worked out by hand.
 */
#include "engine/animation/limb.h"

#include <gtest/gtest.h>

#include "engine/animation/curve.h"
#include "engine/animation/gradient.h"

namespace engine {
namespace {

TEST(Limbs, keep_the_length_of_their_bones_and_bend_toward_the_hint) {
  const Vector3 shoulder{0.2f, 1.4f, 0};
  // The bones reach from 0.02 m to 0.54 m. The targets include both a point at the near limit and
  // one far out of reach. The last is the shoulder itself, which gives no direction and could lead
  // to a division by zero.
  for (const Vector3 target : {Vector3{0.4f, 1.1f, 0.3f}, Vector3{0.2f, 1.4f, 0.02f},
                               Vector3{3, 1, 2}, Vector3{0.2f, 0.9f, 0}, shoulder}) {
    const LimbPose pose = SolveLimb(shoulder, target, 0.28f, 0.26f, shoulder + Vector3{0.8f, 0, 0});
    EXPECT_NEAR(Distance(shoulder, pose.joint), 0.28f, 1e-3);
    EXPECT_NEAR(Distance(pose.joint, pose.end), 0.26f, 1e-3);
    EXPECT_TRUE(IsFinite(pose.joint));
    EXPECT_NEAR(Distance(pose.upper * Forward, Normalized(pose.joint - shoulder)), 0, 1e-3);
  }
  const LimbPose near = SolveLimb(Zero, {0, 0, 0.4f}, 0.28f, 0.26f, {0, 5, 0});
  // 0.4 m is within reach, so the end must meet the target, and the hint above pulls the joint
  // upward.
  EXPECT_NEAR(Distance(near.end, {0, 0, 0.4f}), 0, 1e-5);
  EXPECT_GT(near.joint.y, 0.1f);
}

TEST(Limbs, a_stretching_limb_never_snaps_straight) {
  float last = 0;
  for (float distance = 0; distance < 3; distance += 0.01f) {
    const float reach = SoftReach(distance, 0.9f, 1);
    EXPECT_GE(reach, last);
    // The target moves 0.01 per step; the rest is room for rounding.
    EXPECT_LE(reach - last, 0.0101f) << "no faster than the target";
    EXPECT_LE(reach, 1);
    last = reach;
  }
}

TEST(Limbs, the_pelvis_moves_if_a_leg_is_too_short) {
  const Anchor legs[]{{{-0.1f, 0, 0}, {-0.2f, 0, 0}, 0.9f}, {{0.1f, 0, 0}, {0.2f, 0, 0}, 0.9f}};
  // At a height of 1.4 the legs of 0.9 cannot reach their targets, so the pelvis comes down. From
  // 0.5 they can, and it stays.
  const Vector3 pelvis = SolvePelvis({0, 1.4f, 0}, legs);
  for (const Anchor& leg : legs) EXPECT_NEAR(Distance(pelvis + leg.joint, leg.target), 0.9f, 0.01f);
  EXPECT_EQ(SolvePelvis({0, 0.5f, 0}, legs), Vector3(0, 0.5f, 0));
}

TEST(Curves, pass_through_their_keys_and_stay_level_beyond_them) {
  EXPECT_EQ(Curve().Evaluate(0.25f), 0.25f);
  const Curve hill{{0, 0}, {0.5f, 2}, {1, 0}};
  EXPECT_EQ(hill.Evaluate(0.5f), 2);
  EXPECT_EQ(hill.Evaluate(-1), 0);
  EXPECT_EQ(hill.Evaluate(9), 0);
  for (float t = 0; t < 1; t += 0.01f) EXPECT_LE(hill.Evaluate(t), 2.0001f) << "no overshoot";
  // The line rises by 2 per unit: 1 + 1.5 * 2 = 4.
  EXPECT_NEAR(Curve::Straight({{1, 1}, {3, 5}}).Evaluate(2.5f), 4, 1e-5);
  const auto copy = FromJson<Curve>(ToJson(hill), "hill.json");
  EXPECT_EQ(copy.Evaluate(0.3f), hill.Evaluate(0.3f));
}

TEST(Gradients, mix_colour_and_opacity_by_their_own_keys) {
  const Gradient gradient({{0, {1, 0, 0}}, {1, {0, 0, 1}}}, {{0.5f, 1}, {1, 0}});
  EXPECT_EQ(gradient.Evaluate(0.5f), (Color{0.5f, 0, 0.5f, 1}));
  // Opacity falls from 1 at 0.5 to 0 at 1, so it is 0.5 halfway between, whatever the colour keys
  // are.
  EXPECT_EQ(gradient.Evaluate(0.75f).a, 0.5f);
  EXPECT_EQ(Gradient().Evaluate(0.3f), Color{});
}

}  // namespace
}  // namespace engine
