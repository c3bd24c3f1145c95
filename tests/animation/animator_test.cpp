// Tests animations of objects in the scene.
#include "engine/animation/animator.h"

#include <gtest/gtest.h>

#include "engine/animation/animation.h"
#include "engine/animation/animation_system.h"
#include "engine/log.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

// Something to animate: states move its object, change `strength` or call its methods. Tests pass
// different amounts to `Count`, such as 1 and 100, so that the sum tells which calls were made.
struct Lamp : Component {
  float strength = 1;
  int calls = 0;
  // Names the states and values that this component uses. It has to be assigned from an Animator
  // that knows them; a name that the Animator lacks is logged when the object is created.
  Animation<"Show", "Hide", "Open"> animator;
  void Count(int by) { calls += by; }
  void Deactivate() { object.SetActive(false); }
};

// Each test describes the states of a lamp, plays them and counts frames. A frame is a sixtieth of
// a second, so 0.1 s are 6 frames.
class Animators : public testing::Test {
 protected:
  /// Makes a lamp. `describe` sets up its animator.
  Lamp& Make(std::function<void(Animator&, Lamp&)> describe) {
    // The states are described inside the callback, as part of the creation. So a test sees what
    // an object does with them from its very first moment.
    SceneObject& object = world.Create("Lamp", [&](SceneObject& object) {
      Lamp& lamp = object.Add<Lamp>();
      animator = &object.Add<Animator>();
      describe(*animator, lamp);
    });
    return *object.Get<Lamp>();
  }
  /// Returns the lamp's current height.
  float Height(Lamp& lamp) { return lamp.transform.LocalPosition().y; }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) world.Frame();
  }

  World world;
  // The animator of the lamp made last; null until Make is called.
  Animator* animator = nullptr;
};

constexpr Vector3 Above{0, 10, 0};

TEST_F(Animators, a_motion_is_added_to_a_position_without_changing_it) {
  struct Climber : Component {  // moves the object while an animation moves it, too
    float seen = 0;
    void OnUpdate() override {
      seen = transform.LocalPosition().y;
      transform.SetLocalPosition({0, seen + 1, 0});
    }
  };
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    lamp.object.Add<Climber>();
    motion.State("Show").To(lamp, {.position = Above}, 0);
  });
  animator->Play("Show");
  // The climber adds 1 in each frame. In the fifth it sees 4 and sets 5, and the motion puts 10 on
  // top, which makes 15. After Stop the next frame leaves only its own 6.
  Frames(5);
  EXPECT_EQ(lamp.Get<Climber>()->seen, 4) << "code sees the position that it set";
  EXPECT_EQ(Height(lamp), 15) << "later code sees both movements";
  animator->Stop();
  Frames(1);
  EXPECT_EQ(Height(lamp), 6);
}

TEST_F(Animators, an_object_turned_by_two_motions_ends_up_straight_again) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    // Follows the value "Turn" instead of time, so it goes on beside "Sway", which is played.
    motion.State("Lean").By("Turn").To(lamp, {.turn = {3, 20, 11}}, 1);
    motion.State("Sway").To(lamp, {.turn = {7, 1, 30}}, 0.3f).Loop(0.4f);
  });
  animator->Play("Sway");
  // Ten seconds of two turns at once. The result of turns depends on their order, so taking them
  // off wrongly would leave a small rest in each frame, and these would add up.
  for (int i = 0; i < 600; ++i) {
    animator->Set("Turn", std::sin(static_cast<float>(i)));
    Frames(1);
  }
  animator->Stop();
  animator->Set("Turn", 0);
  // Half a second, longer than the 0.3 s that the sway takes.
  Frames(30);
  EXPECT_LT(Angle(lamp.transform.LocalRotation(), NoRotation), 0.1f);
}

TEST_F(Animators, from_returns_to_the_resting_place_and_to_leaves_it) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("From").At(0.1f).From(lamp, {.position = Above}, 0.1f, Ease::Linear);
    motion.State("To").At(0.1f).To(lamp, {.position = Above}, 0.1f, Ease::Linear);
  });
  animator->Play("From");
  // 3 frames are 0.05 s, still within the delay of 0.1 s. After 9 frames the motion is half done,
  // at 5, and after 12 it is over.
  Frames(3);
  EXPECT_EQ(Height(lamp), 10) << "the lamp waits where the motion starts";
  Frames(6);
  EXPECT_NEAR(Height(lamp), 5, 0.1);
  Frames(10);
  EXPECT_EQ(Height(lamp), 0);
  animator->Play("To");
  // During its delay a `To` leaves the lamp at rest, while a `From` above already held it at the
  // start of the motion.
  Frames(3);
  EXPECT_EQ(Height(lamp), 0);
  Frames(60);
  EXPECT_EQ(Height(lamp), 10);
}

TEST_F(Animators, a_state_played_again_starts_over_and_makes_its_first_calls_at_once) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("Show").Call(lamp, &Lamp::Count, 1).At(0.5f).Call(lamp, &Lamp::Count, 100);
  });
  for (int trick = 1; trick <= 3; ++trick) {
    // No frame runs in this loop, so the calls at time 0 are made by Play itself.
    animator->Play("Show");
    EXPECT_EQ(lamp.calls, trick);
  }
  Frames(30);
  // Only the last of the three plays gets as far as 0.5 s: 3 + 100.
  EXPECT_EQ(lamp.calls, 103);
}

TEST_F(Animators, a_new_state_ends_the_motions_that_it_does_not_mention) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("Show").From(lamp, {.position = Above}, 0.2f, Ease::Linear);
    motion.State("Leave").To(lamp, {.position = Above}, 0.1f, Ease::Linear);
    motion.State("Add").From(lamp, &Lamp::strength, 3, 0.1f);
  });
  animator->Play("Show");
  // Halfway down from 10, at 5. "Add" says nothing about the position, so the fall goes on, and 3
  // frames later the lamp is at 2.5.
  Frames(6);
  animator->Play("Add");
  Frames(3);
  EXPECT_NEAR(Height(lamp), 2.5, 0.1) << "the motion continues from where it was";
  Frames(6);
  EXPECT_EQ(Height(lamp), 0);
  animator->Play("Leave");
  // Long enough to arrive at 10. "Leave" took 0.1 s, so the way back takes 6 frames: after 5 the
  // lamp is still above 0.
  Frames(30);
  animator->Play("Add");
  Frames(5);
  EXPECT_GT(Height(lamp), 0);
  Frames(1);
  EXPECT_EQ(Height(lamp), 0) << "back in the time it took to leave";
}

TEST_F(Animators, a_state_that_was_left_makes_no_more_calls) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("Show").From(lamp, {.position = Above}, 0.1f);
    motion.State("Hide").At(0.2f).Call(lamp, &Lamp::Deactivate);
  });
  animator->Play("Hide");
  // Leaves "Hide" well before its call, which is due after 12 frames. The 30 frames that follow go
  // past that moment.
  Frames(5);
  animator->Play("Show");
  Frames(30);
  EXPECT_TRUE(lamp.IsActive());
}

TEST_F(Animators, a_flag_starts_its_state_and_without_one_everything_returns_to_rest) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("Hidden").When("Open", false).To(lamp, {.position = Above}, 0.1f);
    // Assigned before "Show" and "Hide" are described; both can still be played, so states may be
    // added later.
    lamp.animator = motion;
    motion.State("Show").Call(lamp, &Lamp::Count, 1);
    motion.State("Hide");
  });
  EXPECT_EQ(Height(lamp), 0);
  Frames(1);
  EXPECT_EQ(Height(lamp), 10) << "a new object starts at the end of the matching state";
  lamp.animator.SetBool("Open", true);
  Frames(30);
  EXPECT_EQ(Height(lamp), 0);
  lamp.animator.Play("Show");
  // Both changes happen between two frames. Flags are compared once a frame, so the animator sees
  // no change and does not start "Hidden".
  lamp.animator.SetBool("Open", false);
  lamp.animator.SetBool("Open", true);
  Frames(30);
  EXPECT_EQ(Height(lamp), 0) << "a value that changed back starts nothing";
  lamp.object.SetActive(false);
  // The flag is remembered while the object is off, but Play is not. Once on again, the object is
  // at the end of "Hidden" after one frame, without the motion of 0.1 s.
  lamp.animator.SetBool("Open", false);
  lamp.animator.Play("Show");
  EXPECT_EQ(lamp.calls, 1) << "an inactive object plays nothing";
  lamp.object.SetActive(true);
  Frames(1);
  EXPECT_EQ(Height(lamp), 10);
}

TEST_F(Animators, states_can_follow_one_another_loop_and_follow_a_number) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("First").At(0.1f).Call(lamp, &Lamp::Count, 1).Then("Second");
    motion.State("Second").At(0.1f).Call(lamp, &Lamp::Count, 10).Loop();
    motion.State("Filling").By("Value").To(lamp, {.position = Above}, 1, Ease::Linear);
  });
  animator->Play("First");
  animator->Set("Value", 0.3f);
  // 24 frames are 0.4 s: "First" counts 1 after 0.1 s, then "Second" counts 10 three times, which
  // makes 31. "Filling" is at 0.3 of its way to 10 meanwhile.
  Frames(24);
  EXPECT_EQ(lamp.calls, 31);
  EXPECT_NEAR(Height(lamp), 3, 1e-4) << "other animations go on";
}

TEST_F(Animators, follow_game_time_or_real_time) {
  Lamp& lamp = Make([](Animator& motion, Lamp& lamp) {
    motion.State("Show").At(0.1f).Call(lamp, &Lamp::Count, 1);
  });
  Time::SetScale(0);
  animator->Play("Show");
  // Long enough for the call at 0.1 s, but at scale 0 no game time passes. The same number of
  // frames is enough in real time.
  Frames(10);
  EXPECT_EQ(lamp.calls, 0);
  animator->realTime = true;
  Frames(10);
  EXPECT_EQ(lamp.calls, 1);
}

TEST_F(Animators, a_wrong_state_name_is_logged_at_birth_even_if_the_object_is_off) {
  // Must exist before Make, since the error is logged during the creation.
  log::Capture log;
  Make([](Animator& motion, Lamp& lamp) {
    motion.State("Show");
    // Misspelt on purpose: the lamp uses "Hide". "Open" is known through this condition, so only
    // one name is missing.
    motion.State("Hiden").When("Open");
    lamp.animator = motion;
    lamp.object.SetActive(false);
  });
  EXPECT_NE(
      log.Errors().find("'Lamp' has no state or value 'Hide'; its states are 'Show', 'Hiden'"),
      std::string::npos)
      << log.Errors();
}

TEST_F(Animators, objects_that_a_state_switches_off_return_with_the_next_state) {
  SceneObject& glow = world.Create("Glow");
  Make([&](Animator& motion, Lamp& lamp) {
    motion.State("Dark").At(0.05f).SwitchOff(glow);
    motion.State("Light");
  });
  animator->Play("Dark");
  Frames(10);
  EXPECT_FALSE(glow.IsActive());
  animator->Play("Light");
  // No frame is needed: Play itself switches the object on again.
  EXPECT_TRUE(glow.IsActive());
}

}  // namespace
}  // namespace engine
