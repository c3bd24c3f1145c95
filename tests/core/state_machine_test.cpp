/*
 * Drives the state machine through small states that write each entry, exit and update into one
 * shared story, which the tests compare with the expected order. The states are registered with
 * the factory, and the machine gets them from there by type. The fixture empties the story before
 * each test, since it outlives the fixture.
 */
#include <gtest/gtest.h>

#include "core/game_state_machine.h"
#include "engine/scene/scene.h"

namespace game {
namespace {

std::vector<std::string> story;

struct Menu : IState {
  void Enter() override { story.push_back("menu"); }
  void Exit() override { story.push_back("leave menu"); }
};
struct Race : IPayloadedState<int>, IUpdatable {
  void Enter(int level) override { story.push_back("race " + std::to_string(level)); }
  void Update() override { story.push_back("ride"); }
};
// Waits for one frame and then enters Race from within its own task, so the machine has to cope
// with a change of state while EnterAsync is still running.
struct Loading : IPayloadedStateAsync<int> {
  GameStateMachine& machine;
  explicit Loading(GameStateMachine& machine) : machine(machine) {}
  engine::Task<> EnterAsync(int level) override {
    co_await engine::NextFrame();
    machine.Enter<Race>(level);
  }
};
// Declared but not registered, so the factory can't create it.
struct Unknown;

struct ThreeStates : engine::Container {
  ThreeStates() {
    Add<GameStateFactory>();
    Add<GameStateMachine>();
    auto& states = Get<GameStateFactory>();
    states.Add<Menu>();
    states.Add<Race>();
    states.Add<Loading>();
  }
};
struct Machine : testing::Test {
  ThreeStates services;
  GameStateMachine& machine = services.Get<GameStateMachine>();
  Machine() { story.clear(); }
};

TEST_F(Machine, passes_values_to_states_and_goes_back_to_the_last_one) {
  EXPECT_FALSE(machine.Back());
  machine.Update();
  machine.Enter<Menu>();
  EXPECT_FALSE(machine.Back());
  machine.Enter<Race>(7);
  machine.Tick();
  // Going back twice returns to Race, and the machine still knows its level 7.
  EXPECT_TRUE(machine.Back());
  EXPECT_TRUE(machine.Back());
  EXPECT_TRUE(machine.IsIn<Race>());
  EXPECT_EQ(story, (std::vector<std::string>{"menu", "leave menu", "race 7", "ride", "menu",
                                             "leave menu", "race 7"}));
}

TEST_F(Machine, stays_in_its_state_if_the_next_one_does_not_exist) {
  machine.Enter<Menu>();
  try {
    machine.Enter<Unknown>();
    ADD_FAILURE();
  } catch (const std::logic_error& error) {
    EXPECT_STREQ(error.what(), "State for Unknown can't be created");
  }
  // Menu was already left when the creation failed, yet it remains the current state.
  EXPECT_EQ(story.back(), "leave menu");
  EXPECT_TRUE(machine.IsIn<Menu>());
  EXPECT_THROW(machine.Enter<Race>(), std::logic_error) << "this state needs a level";
}

TEST_F(Machine, a_loading_state_can_enter_the_next_one) {
  engine::World world(&services);
  machine.EnterAsync<Loading>(3).Forget();
  EXPECT_TRUE(machine.IsIn<Loading>());
  world.Frame();
  EXPECT_TRUE(machine.IsIn<Race>());
  machine.Back();
  EXPECT_TRUE(machine.IsIn<Loading>());
  world.Frame();
  EXPECT_EQ(story, (std::vector<std::string>{"race 3", "race 3"}));
}

}  // namespace
}  // namespace game
