// Tests routines, tasks and events.
#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

// GoogleTest builds a new fixture for each test, so no test sees the objects of another.
class Waiting : public testing::Test {
 protected:
  World world;
};

// Collects what its routines say, so that a test can compare the order in which they resumed.
struct Actor : Component {
  std::vector<std::string> lines;
  void Say(std::string line) { lines.push_back(std::move(line)); }
};

TEST_F(Waiting, a_routine_runs_up_to_its_first_wait_at_once_and_can_wait_in_real_time) {
  struct Sleeper : Actor {
    Routine Sleep(bool isReal) {
      Say("begun");
      if (isReal)
        co_await RealSeconds(0.5);
      else
        co_await Seconds(0.5);
      Say("awake");
    }
  };
  auto& game = world.Create("Game").Add<Sleeper>();
  auto& real = world.Create("Real").Add<Sleeper>();
  game.Sleep(false);
  real.Sleep(true);
  EXPECT_EQ(game.lines.size(), 1u);
  // Frames go on at scale 0, but they add nothing to game time.
  Time::SetScale(0);
  // At 60 frames a second, 0.5 s takes 30 frames. This runs 29 of them, and the single frame below
  // ends the wait.
  world.Run(0.5 - 1 / 60.);
  EXPECT_EQ(real.lines.size(), 1u);
  world.Frame();
  EXPECT_EQ(real.lines.size(), 2u);
  EXPECT_EQ(game.lines.size(), 1u) << "game time stops in a pause";
  Time::SetScale(1);
  // None of the game wait was used up in the pause, so it still needs its whole half second.
  world.Run(0.5);
  EXPECT_EQ(game.lines.size(), 2u);
}

TEST_F(Waiting, each_kind_of_wait_ends_in_its_own_stage_of_the_frame) {
  struct Waiter : Actor {
    bool isReady = false;
    Routine Go() {
      co_await NextFrame();
      Say(fmt::format("frame {}", Time::Frame()));
      co_await NextPhysicsStep();
      Say("step");
      co_await EndOfFrame();
      Say("end");
      // The condition is false during the first run, which holds the routine here until the test
      // sets the flag.
      co_await Until([this] { return isReady; });
      Say("ready");
      co_await Rest();
      Say("rested");
    }
    // Awaiting a routine from another one continues the outer one when the inner one has ended,
    // here after 0.1 s.
    Routine Rest() { co_await Seconds(0.1); }
  };
  auto& waiter = world.Create("Waiter").Add<Waiter>();
  waiter.Go();
  world.Run(0.1);
  EXPECT_EQ(waiter.lines, (std::vector<std::string>{"frame 1", "step", "end"}));
  waiter.isReady = true;
  world.Frame();
  EXPECT_EQ(waiter.lines.back(), "ready");
  world.Run(0.1);
  EXPECT_EQ(waiter.lines.back(), "rested");
}

TEST_F(Waiting, a_routine_ends_with_its_object_but_not_when_its_component_is_switched_off) {
  // Its destructor runs when the routine's local variables are destroyed. The line "cleaned" thus
  // proves that an ended routine is unwound and not just forgotten.
  struct Cleaner {
    Actor& actor;
    ~Cleaner() { actor.Say("cleaned"); }
  };
  struct Worker : Actor {
    Routine Work() {
      Cleaner cleaner{*this};
      for (;;) {
        co_await NextFrame();
        Say("work");
      }
    }
  };
  auto& worker = world.Create("Worker").Add<Worker>();
  Routine work = worker.Work();
  // Switching off the component leaves the routine running, so the next frame still says "work".
  // Switching off the whole object ends it at once, without waiting for a frame.
  worker.SetEnabled(false);
  world.Frame();
  EXPECT_EQ(worker.lines, (std::vector<std::string>{"work"}));
  worker.object.SetActive(false);
  EXPECT_EQ(worker.lines.back(), "cleaned");
  EXPECT_FALSE(work.IsRunning());
  {
    log::Capture log;
    EXPECT_FALSE(worker.Work().IsRunning()) << "an inactive object starts no routine";
    EXPECT_EQ(log.lines.size(), 1u);
  }
  worker.object.SetActive(true);
  worker.lines.clear();
  work = worker.Work();
  // The routine has run only up to its first wait, so it made its cleaner but never said "work".
  work.Stop();
  // Stopping a handle that holds no routine does nothing.
  Routine().Stop();
  EXPECT_EQ(worker.lines, (std::vector<std::string>{"cleaned"}));
  work = worker.Work();
  worker.object.Destroy();
  world.Frame();
  EXPECT_FALSE(work.IsRunning());
}

TEST_F(Waiting, a_routine_that_stops_itself_or_destroys_its_object_ends_at_its_next_wait) {
  // Static, because a local struct can't use the ordinary variables of the function around it. The
  // values survive the test, so they are reset for repeated runs.
  static int after, before;
  after = before = 0;
  struct Suicide : Component {
    Routine self;
    Routine Stop() {
      // This wait returns control to the test, which then stores the handle in `self`. Without it,
      // `self` would still be empty at the Stop() below.
      co_await NextFrame();
      self.Stop();
      ++before;
      co_await NextFrame();
      ++after;
    }
    Routine Destroy() {
      object.Destroy();
      // Still runs: neither stopping nor destroying cuts the code off in the middle, only at the
      // next wait. Each routine adds one here, so `before` ends at 2 and `after` at 0.
      ++before;
      co_await NextPhysicsStep();
      ++after;
    }
  };
  auto& suicide = world.Create("Suicide").Add<Suicide>();
  suicide.self = suicide.Stop();
  world.Run(0.1);
  suicide.Destroy();
  world.Run(0.1);
  EXPECT_EQ(before, 2);
  EXPECT_EQ(after, 0);
}

TEST_F(Waiting, a_finished_task_resumes_all_who_await_it_at_once) {
  struct Loader : Actor {
    TaskSource<int> source;
    // co_await binds tighter than the plus, so 41 from the source becomes 42.
    Task<int> Load() { co_return co_await source.GetTask() + 1; }
    Task<> Use(Task<int> load, std::string name) {
      const int value = co_await load;
      Say(fmt::format("{} {}", name, value));
    }
  };
  auto& loader = world.Create("Loader").Add<Loader>();
  Task<int> load = loader.Load();
  // Both users wait for the same task. Finish() resumes them before it returns, in the order in
  // which they began to wait.
  loader.Use(load, "a").Forget();
  loader.Use(load, "b").Forget();
  EXPECT_TRUE(loader.lines.empty());
  loader.source.Finish(41);
  EXPECT_EQ(loader.lines, (std::vector<std::string>{"a 42", "b 42"}));
  // The task is already finished, so this one gets the value without waiting for a frame.
  loader.Use(load, "late").Forget();
  EXPECT_EQ(loader.lines.back(), "late 42");
  EXPECT_EQ(load.Result(), 42);
}

TEST_F(Waiting, an_error_reaches_the_awaiting_code_or_else_the_log) {
  struct Failing : Actor {
    Task<int> Fail() {
      co_await NextFrame();
      throw std::runtime_error("no such bike");
    }
    Task<> Catch() {
      try {
        // The exception thrown in the other task comes out of this expression, so an ordinary try
        // block catches it and nothing is logged.
        co_await Fail();
      } catch (const std::runtime_error& error) {
        Say(error.what());
      }
    }
    // Nobody awaits this routine and it catches nothing, so the error ends in the log with the
    // routine's name and the path of its object.
    Routine Careless() { co_await Fail(); }
  };
  log::Capture log;
  auto& failing = world.Create("Garage").Child("Stand").Add<Failing>();
  failing.Catch().Forget();
  world.Run(0.1);
  EXPECT_EQ(failing.lines, (std::vector<std::string>{"no such bike"}));
  EXPECT_EQ(log.Errors(), "");
  failing.Careless();
  world.Run(0.1);
  ASSERT_EQ(log.lines.size(), 1u) << log.Errors();
  EXPECT_NE(log.Errors().find("Careless"), std::string::npos) << log.Errors();
  EXPECT_NE(log.Errors().find("on 'Garage/Stand': no such bike"), std::string::npos);
}

TEST_F(Waiting, awaiting_a_dead_object_ends_quietly_or_throws_gone) {
  struct Moto : Component {
    Task<int> Load() {
      // Far longer than the test runs, so the load is still unfinished when its object dies.
      co_await Seconds(100);
      co_return 1;
    }
  };
  struct Garage : Actor {
    // This task belongs to the garage but waits for one that belongs to the bike. When the bike
    // dies, the wait throws Gone. Uncaught, it ends this task without a value and without a log
    // line.
    Task<> Show(Ref<Moto> moto) {
      co_await moto->Load();
      Say("shown");
    }
    Task<> ShowCarefully(Ref<Moto> moto) {
      try {
        co_await moto->Load();
      } catch (const Gone&) {
        Say("gone");
      }
    }
  };
  log::Capture log;
  auto& garage = world.Create("Garage").Add<Garage>();
  auto& moto = world.Create("Moto").Add<Moto>();
  Task<> show = garage.Show(moto);
  garage.ShowCarefully(moto).Forget();
  moto.object.Destroy();
  world.Frame();
  EXPECT_EQ(garage.lines, (std::vector<std::string>{"gone"}));
  EXPECT_TRUE(show.IsDone());
  EXPECT_FALSE(show.HasValue());
  EXPECT_TRUE(log.lines.empty());
}

TEST_F(Waiting, a_task_on_a_dying_object_never_resumes) {
  struct Worker : Actor {
    // Here the waiting side dies, not the awaited one, so there is nobody left to tell and the
    // code after the wait must not run.
    Task<> Work(Task<> other) {
      co_await other;
      ADD_FAILURE() << "resumed on a dying object";
    }
  };
  TaskSource<> source;
  auto& worker = world.Create("Worker").Add<Worker>();
  worker.Work(source.GetTask()).Forget();
  worker.object.Destroy();
  // Finishes between Destroy() and the next frame, while the object is still on its way out.
  source.Finish();
  world.Frame();
}

TEST_F(Waiting, long_chains_of_tasks_do_not_fill_the_stack) {
  struct Chain : Component {
    Task<int> Next(Task<int> before) { co_return co_await before + 1; }
  };
  auto& chain = world.Create("Chain").Add<Chain>();
  TaskSource<int> source;
  Task<int> last = source.GetTask();
  // Each task waits for the one before it and adds 1, so 0 at the source becomes 100000 at the
  // end. If each resumed the next by a nested call, the stack would have to hold all those calls
  // at once.
  for (int i = 0; i < 100000; ++i) last = chain.Next(last);
  source.Finish(0);
  EXPECT_EQ(last.Result(), 100000);
}

TEST_F(Waiting, services_have_routines_that_end_at_shutdown) {
  static int ticks;
  ticks = 0;
  // A plain struct without an object, so only the end of the world can end its endless routine.
  struct Service {
    Routine Tick() {
      for (;;) {
        co_await Seconds(1);
        ++ticks;
      }
    }
  } service;
  {
    // The block ends this world before the count is checked. Three seconds give ticks at 1, 2 and
    // 3.
    World inner;
    service.Tick();
    inner.Run(3);
  }
  EXPECT_EQ(ticks, 3);
}

TEST_F(Waiting, subscribers_are_called_in_order_and_may_leave_or_fail_meanwhile) {
  struct Listener : Actor {
    Event<int>* event = nullptr;
    void Hear(int value) { Say(std::to_string(value)); }
    void HearOnce(int value) {
      Say("once");
      // Leaves the list while the event is going through it. The subscribers behind it must still
      // be called, and in the same round.
      event->Remove(this, &Listener::HearOnce);
    }
    void Fail(int) { throw std::runtime_error("deaf"); }
  };
  Event<int> event;
  auto& first = world.Create("First").Add<Listener>();
  auto& second = world.Create("Second").Add<Listener>();
  first.event = &event;
  event.Add(&first, &Listener::HearOnce);
  event.Add(&first, &Listener::Fail);
  event.Add(&first, &Listener::Hear);
  event.Add(&second, &Listener::Hear);
  {
    log::Capture log;
    // The first call gives "once", an error, then 1 for both listeners. The second gives an error
    // and 2 for both, so the log holds two lines.
    event(1);
    event(2);
    EXPECT_EQ(log.lines.size(), 2u);
  }
  EXPECT_EQ(first.lines, (std::vector<std::string>{"once", "1", "2"}));
  EXPECT_EQ(second.lines, (std::vector<std::string>{"1", "2"}));
  first.object.Destroy();
  world.Frame();
  event(3);
  EXPECT_EQ(second.lines.size(), 3u);
}

TEST_F(Waiting, dead_subscribers_are_removed_when_another_one_joins) {
  Event<> event;
  // Shows how many subscriptions are still stored, as each handler holds a copy. One owner is this
  // variable and one the newest handler, which makes 2. If dead subscribers stayed, the second
  // round would already give 3.
  const auto held = std::make_shared<int>();
  for (int i = 0; i < 5; ++i) {
    auto& listener = world.Create("Listener").Add<Actor>();
    event.Add(&listener, [held] {});
    EXPECT_EQ(held.use_count(), 2);
    listener.object.Destroy();
    world.Frame();
  }
}

// Creates, destroys, delays and interrupts routines at random. This finds faults that no single
// case shows. Run it with the sanitizers.
TEST_F(Waiting, survives_a_storm_of_births_deaths_waits_and_errors) {
  static int alive;
  alive = 0;
  // Lives inside each coroutine below, so the count returns to 0 only if all of them have been
  // destroyed, whether they finished, failed or were cut off.
  struct Counted {
    Counted() { ++alive; }
    ~Counted() { --alive; }
  };
  struct Leaf : Component {
    std::vector<Task<int>> tasks;
    std::vector<Routine> routines;

    Task<int> Think(int depth) {
      Counted counted;
      switch (random::Range(0, 8)) {
        case 0:
          co_await NextFrame();
          break;
        case 1:
          co_await Seconds(random::Range(0.f, 0.2f));
          break;
        case 2:
          co_await NextPhysicsStep();
          break;
        case 3:
          co_await EndOfFrame();
          break;
        case 4:
          throw std::runtime_error("storm");
        case 5:
          // The depth falls with each call, which bounds the nesting: Think(3) can go down to
          // depth 0 and no further.
          if (depth > 0) co_await Think(depth - 1);
          break;
        case 6:
          // May hit the very object this task runs on.
          if (auto other = world.Find<Leaf>()) other->object.Destroy();
          break;
        default:
          break;
      }
      co_return depth;
    }
    Routine Roam() {
      Counted counted;
      for (int i = 0; i < 5; ++i) {
        // The chosen task may be running, finished or failed. An empty list has no index to
        // choose.
        if (!tasks.empty())
          co_await tasks[static_cast<size_t>(random::Range(0, static_cast<int>(tasks.size())))];
        co_await NextFrame();
        Act();
      }
    }
    // Called from updates, routines and the callbacks of dying or disabled objects, so births and
    // deaths fall into the middle of each other.
    void Act() {
      Counted counted;
      switch (random::Range(0, 9)) {
        case 0:
          object.Destroy();
          break;
        case 1:
          object.Child("Child").Add<Leaf>();
          break;
        case 2:
          tasks.push_back(Think(3));
          break;
        case 3:
          routines.push_back(Roam());
          break;
        case 4:
          if (!routines.empty()) routines.back().Stop();
          break;
        case 5:
          object.SetActive(!object.IsActiveItself());
          break;
        case 6:
          if (auto other = world.Find<Leaf>(); other && !other->object.Parent())
            other->object.SetActive(false);
          break;
        case 7:
          Destroy();
          break;
        default:
          throw std::runtime_error("act");
      }
    }
    void OnUpdate() override {
      if (random::Value() < 0.5f) Act();
    }
    void OnDisabled() override {
      if (random::Value() < 0.3f) Act();
    }
    // Starts tasks and creates objects during destruction, even while the world itself is being
    // taken down.
    void OnDestroyed() override {
      if (random::Value() < 0.3f) tasks.push_back(Think(2));
      if (random::Value() < 0.2f) world.Create("Heir").Add<Leaf>();
    }
  };
  log::Capture log;
  // A fixed seed repeats the same sequence of choices, so that a failure can be reproduced.
  random::Seed(11);
  for (int round = 0; round < 20; ++round) {
    World storm;
    for (int frame = 0; frame < 150; ++frame) {
      // Keeps the storm going when most have died, and the limit below clears it before the
      // children and heirs become too many.
      if (storm.ComponentCount() < 40) storm.Create("Leaf").Add<Leaf>();
      if (storm.ComponentCount() > 400) storm.ReplaceScenes("Calm");
      storm.Frame();
    }
  }
  EXPECT_EQ(alive, 0) << "a coroutine outlived its world";
}

}  // namespace
}  // namespace engine
