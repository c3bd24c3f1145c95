// Tests how objects are created, updated and destroyed.
#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/scene/scene.h"

namespace engine {
namespace {

// All Diarists write into this one list, so it shows the order of calls across different objects.
// It outlives each test and its world.
std::vector<std::string> diary;

struct Clerk {
  int visits = 0;
};

/// Writes down each call that it gets from the scene, together with the name of its object.
class Diarist : public Component {
 public:
  // Stays empty until AddDiarist sets it, which is after Add has returned. Calls that arrive
  // during Add are therefore noted without a name.
  std::string word;
  // The scene hands over the Clerk from the container. Each call raises visits by one, so a second
  // injection of the same component would show up in the count.
  void Constructor(Clerk& clerk) {
    ++clerk.visits;
    Note("injected");
  }

 protected:
  void OnCreated() override { Note("created"); }
  void OnEnabled() override { Note("enabled"); }
  void OnStart() override { Note("start"); }
  void OnUpdate() override { Note("update"); }
  void OnDisabled() override { Note("disabled"); }
  void OnDestroyed() override { Note("destroyed"); }

 private:
  void Note(const char* what) { diary.push_back(word + " " + what); }
};

// Inside a template the callbacks wait until the template function has ended, so they already find
// the word. On an object that is already live, Add may call back before the word is set, so tests
// drop those lines with Diary().
Diarist& AddDiarist(SceneObject& object, std::string word) {
  auto& diarist = object.Add<Diarist>();
  diarist.word = std::move(word);
  return diarist;
}

class Life : public testing::Test {
 protected:
  void SetUp() override {
    // The last world of an earlier test can still have written lines while it was torn down.
    diary.clear();
    // The Clerk must be registered before a test adds its first Diarist, whose Constructor asks
    // for it.
    services.Add<Clerk>();
  }
  // Hands out the lines and empties the list in one step, so that each expectation sees only what
  // happened since the last call.
  std::vector<std::string> Diary() { return std::exchange(diary, {}); }
  using Lines = std::vector<std::string>;

  // Declared before the world, which keeps a pointer to it. Members are destroyed in reverse
  // order, so the container is still there while the world goes down.
  Container services;
  World world{&services};
};

TEST_F(Life, a_new_object_is_injected_created_enabled_configured_and_started_in_this_order) {
  SceneObject& bike = world.Create("Bike", [](SceneObject& bike) {
    AddDiarist(bike, "bike");
    AddDiarist(bike.Child("Wheel"), "wheel");
    SceneObject& spare = bike.Child("Spare");
    AddDiarist(spare, "spare");
    spare.SetActive(false);
    EXPECT_TRUE(diary.empty()) << "nothing runs while a template is drawn";
  });
  // Each stage passes through the whole tree before the next one begins. The inactive spare is
  // injected with the others but neither created nor enabled, and nothing has started yet, because
  // that waits for a frame.
  EXPECT_EQ(Diary(), (Lines{"bike injected", "wheel injected", "spare injected", "bike created",
                            "wheel created", "bike enabled", "wheel enabled"}));
  // A component that is added later must also get all calls in the right order.
  AddDiarist(bike, "late");
  // Drops the lines that the late component caused while it was being added.
  Diary();
  world.Frame();
  // All starts come before the first update, also for the component that was added last.
  EXPECT_EQ(Diary(), (Lines{"bike start", "wheel start", "late start", "bike update",
                            "wheel update", "late update"}));
  bike.Find("Spare")->SetActive(true);
  // Activation makes up for the two skipped calls at once. There is no second injection, and the
  // start would follow only in the next frame.
  EXPECT_EQ(Diary(), (Lines{"spare created", "spare enabled"}));
}

TEST_F(Life, an_object_can_be_configured_after_awaiting_its_creation_and_before_its_start) {
  struct Factory : Component {
    Task<Ref<Diarist>> Create() { co_return AddDiarist(world.Create("Moto"), "moto"); }
    Task<> Build() {
      // After the await the object exists and has been injected, but no frame has run, so the new
      // word is in place before OnStart.
      auto moto = co_await Create();
      moto->word = "configured";
    }
  };
  world.Create("Factory").Add<Factory>().Build().Forget();
  world.Frame();
  const auto lines = Diary();
  // Only the last two lines count. The earlier ones were written before the word was changed.
  EXPECT_EQ(lines.back(), "configured update");
  EXPECT_EQ(lines[lines.size() - 2], "configured start");
}

TEST_F(Life, a_component_switched_off_or_removed_before_its_start_never_starts) {
  SceneObject& bike = world.Create("Bike");
  Diarist& removed = AddDiarist(bike, "removed");
  Diarist& off = AddDiarist(bike, "off");
  removed.Destroy();
  off.SetEnabled(false);
  // Drops the lines from adding the two components and from switching one off. What follows
  // therefore belongs to the frame alone.
  Diary();
  world.Frame();
  // The removed component had been enabled, so it still gets the closing pair of calls, but in the
  // frame and not inside Destroy(). It gets neither start nor update.
  EXPECT_EQ(Diary(), (Lines{"removed disabled", "removed destroyed"}));
  off.SetEnabled(true);
  world.Frame();
  // The start was only put off: it comes in the first frame in which the component is enabled,
  // just before its first update.
  EXPECT_EQ(Diary(), (Lines{"off enabled", "off start", "off update"}));
}

TEST_F(Life, switching_off_takes_effect_at_once) {
  struct Stepper : Component {
    int steps = 0;
    void OnPhysicsStep() override { ++steps; }
  };
  SceneObject& bike = world.Create("Bike");
  Diarist& diarist = AddDiarist(bike, "bike");
  Stepper& stepper = bike.Add<Stepper>();
  world.Run(0.1);
  Diary();
  diarist.SetEnabled(false);
  stepper.SetEnabled(false);
  const int steps = stepper.steps;
  // Without this check the comparison below would also hold if physics had never run. At 0.02 s a
  // step, 0.1 s has room for about five steps.
  EXPECT_GT(steps, 0);
  world.Run(0.1);
  EXPECT_EQ(stepper.steps, steps);
  EXPECT_EQ(Diary(), (Lines{"bike disabled"})) << "and nothing after it";

  diarist.SetEnabled(true);
  Diary();
  // Switching off the whole object disables its components too, with the same single call as
  // SetEnabled(false).
  bike.SetActive(false);
  EXPECT_EQ(Diary(), (Lines{"bike disabled"}));
  world.Run(0.1);
  EXPECT_EQ(Diary(), Lines{});
}

TEST_F(Life, a_destroyed_object_cannot_be_found_but_exists_until_the_end_of_the_frame) {
  SceneObject& bike = world.Create("Bike");
  Ref<Diarist> diarist = AddDiarist(bike, "bike");
  Ref<SceneObject> object = bike;
  world.Frame();
  bike.Destroy();
  // Anything noted so far is dropped, so the two lines expected below must come from the frame
  // that ends the object's life.
  Diary();
  // Searches skip a dying object from the moment of Destroy(), whether they go by type, by name or
  // through the object itself.
  EXPECT_FALSE(world.Find<Diarist>());
  EXPECT_FALSE(world.FindByName("Bike"));
  EXPECT_FALSE(bike.Get<Diarist>());
  EXPECT_TRUE(diarist) << "its memory stays until the frame ends";
  world.Frame();
  EXPECT_EQ(Diary(), (Lines{"bike disabled", "bike destroyed"}));
  EXPECT_FALSE(diarist);
  // A reference turns false by itself when its target is gone, and then also compares equal to
  // nullptr.
  EXPECT_FALSE(object);
  EXPECT_EQ(object, nullptr);
  try {
    // Using a dead reference throws an error that names the type, instead of touching freed
    // memory.
    diarist->word = "ghost";
    FAIL() << "a dead reference can be used";
  } catch (const MissingReference& error) {
    EXPECT_STREQ(error.what(), "Diarist is gone");
  }
}

TEST_F(Life, a_reference_to_a_dead_object_never_finds_a_new_one) {
  Ref<SceneObject> old = world.Create("Old");
  old->Destroy();
  world.Frame();
  // The new objects could take over the place of the old one. The reference must tell them apart
  // even then.
  for (int i = 0; i < 10; ++i) world.Create("New");
  EXPECT_FALSE(old);
}

TEST_F(Life, an_object_gets_its_services_only_once) {
  SceneObject& bike = world.Create("Bike");
  AddDiarist(bike, "bike");
  // Switching an object off and on and moving it to another parent are the moments at which a
  // second injection could slip in.
  bike.SetActive(false);
  bike.SetActive(true);
  SceneObject& parent = world.Create("Parent");
  bike.SetParent(&parent);
  EXPECT_EQ(services.Get<Clerk>().visits, 1);
}

TEST_F(Life, a_template_or_service_that_fails_leaves_nothing_behind) {
  struct Greedy : Component {
    // The fixture registers a Clerk but no World, so this request cannot be met and Create must
    // throw.
    void Constructor(World&) {}
  };
  const size_t before = world.ComponentCount();
  EXPECT_THROW(world.Create("Broken",
                            [](SceneObject& object) {
                              AddDiarist(object.Child("Part"), "part");
                              // The template destroys a component and a child itself before it
                              // fails, so the clean-up meets parts that are already dying as well
                              // as live ones.
                              AddDiarist(object, "second thoughts").Destroy();
                              object.Child("Spare").Destroy();
                              throw std::runtime_error("no such model");
                            }),
               std::runtime_error);
  EXPECT_THROW(world.Create("Hungry", [](SceneObject& object) { object.Add<Greedy>(); }),
               std::logic_error);
  EXPECT_EQ(world.ComponentCount(), before);
  EXPECT_FALSE(world.FindByName("Broken"));
  world.Frame();
  // The template failed before the first injection, so its parts get no calls at all, not even
  // OnDestroyed, and none turn up in the next frame either.
  EXPECT_EQ(diary, Lines{});
}

TEST_F(Life, an_error_in_a_callback_is_logged_and_ends_only_that_call) {
  struct Clumsy : Component {
    int updates = 0;
    void OnUpdate() override {
      ++updates;
      throw std::runtime_error("tripped");
    }
  };
  log::Capture log;
  Clumsy& clumsy = world.Create("Clumsy").Add<Clumsy>();
  AddDiarist(world.Create("Next"), "next");
  world.Frame();
  world.Frame();
  // The component stays enabled after an error and is called again in the next frame.
  EXPECT_EQ(clumsy.updates, 2);
  // The error must not keep later components from their update in the same frame.
  EXPECT_EQ(diary.back(), "next update");
  EXPECT_EQ(log.lines.at(0).text, "Clumsy::OnUpdate on 'Clumsy': tripped");
}

TEST_F(Life, a_dying_object_can_create_and_destroy_others) {
  struct Chain : Component {
    int links = 0;
    void OnDestroyed() override {
      if (links == 0) return;
      SceneObject& next = world.Create("Next");
      // With 5 links the first object leaves one with 4, and so on down to 0, which ends the chain
      // after five more objects. Each is made and destroyed while the world is still clearing up
      // the one before.
      next.Add<Chain>().links = links - 1;
      next.Destroy();
    }
  };
  SceneObject& first = world.Create("First");
  first.Add<Chain>().links = 5;
  const size_t before = world.ComponentCount();
  first.Destroy();
  world.Frame();
  // A single frame must clear the whole chain. Only the component of the first object is missing
  // from the earlier count, and none of its successors is left.
  EXPECT_EQ(world.ComponentCount(), before - 1);
}

TEST_F(Life, a_new_scene_replaces_the_old_one_except_for_kept_objects) {
  SceneObject& kept = world.Create("Curtain");
  world.KeepAcrossScenes(kept);
  Ref<SceneObject> road = world.Create("Road");
  world.ReplaceScenes("coast_sunset");
  // Created after the change of scenes but before the next frame, so it must not disappear
  // together with the old road.
  world.Create("NewRoad");
  world.Frame();
  EXPECT_FALSE(road);
  EXPECT_TRUE(world.FindByName("Curtain"));
  EXPECT_TRUE(world.FindByName("NewRoad"));
  EXPECT_EQ(world.Scenes().size(), 2u);
}

TEST_F(Life, a_frame_takes_a_sixtieth_and_a_physics_step_a_fiftieth_of_a_second) {
  struct Counter : Component {
    int frames = 0, lateFrames = 0, steps = 0;
    float stepDelta = 0;
    void OnUpdate() override { ++frames; }
    void OnLateUpdate() override { ++lateFrames; }
    void OnPhysicsStep() override {
      ++steps;
      // Inside a physics step the delta is the fixed step of 0.02 s and not the length of the
      // frame.
      stepDelta = Time::Delta();
    }
  };
  Counter& counter = world.Create("Counter").Add<Counter>();
  world.Run(10);
  // 10 s at 60 frames a second make 600 updates, and 10 s in steps of 0.02 s make 500 steps.
  EXPECT_EQ(counter.frames, 600);
  EXPECT_EQ(counter.steps, 500);
  EXPECT_EQ(counter.stepDelta, 0.02f);
  Time::SetScale(0);
  world.Run(1);
  EXPECT_EQ(counter.frames, 600) << "game time stands still";
  // Late updates go on while game time stands still, so one more second adds 60 to the 600.
  EXPECT_EQ(counter.lateFrames, 660);
  EXPECT_EQ(counter.steps, 500);
  EXPECT_NEAR(Time::Now(), 10, 1e-6);
  EXPECT_NEAR(Time::RealNow(), 11, 1e-6);
}

/// Services stop game time and let it run again, for example when a video begins or ends.
TEST_F(Life, physics_and_updates_rest_in_the_same_frames_if_a_service_stops_time) {
  struct Stopper : ITickable {
    // Ticks come before physics and updates in a frame, so the new scale must hold for both of
    // them at once. Time stops in every frame whose number can be divided by 3.
    void Tick() override { Time::SetScale(Time::Frame() % 3 == 0 ? 0 : 1); }
  };
  struct Counter : Component {
    int frames = 0, steps = 0;
    void OnUpdate() override { ++frames; }
    void OnPhysicsStep() override { ++steps; }
  };
  services.Add<Stopper>();
  services.Get<Stopper>();
  Counter& counter = world.Create("Counter").Add<Counter>();
  for (int i = 0; i < 60; ++i) {
    const auto [frames, steps] = std::pair(counter.frames, counter.steps);
    world.Frame();
    // Only this direction can be checked. There are fewer steps than frames, so a frame with an
    // update may well have no physics step.
    if (counter.frames == frames) EXPECT_EQ(counter.steps, steps);
  }
  // Shows that time really was stopped in some frames. Otherwise the check in the loop would never
  // have run.
  EXPECT_LT(counter.frames, 60);
}

TEST_F(Life, the_stages_of_a_frame_run_in_order) {
  // Static, because the member functions of a local class cannot use the ordinary variables of the
  // test around them.
  static std::string order;
  order.clear();
  // As a component and a frame system in one, it writes both kinds of stages into the same string.
  struct Stages : Component, FrameSystem {
    void OnPhysicsStep() override { order += "physics "; }
    // Each update starts two routines. The first goes on in the next frame, after that frame's
    // updates, and the second at the end of the same frame.
    void OnUpdate() override {
      order += "update ";
      Wait();
      Last();
    }
    void OnLateUpdate() override { order += "late "; }
    void PhysicsStep() override { order += "contacts "; }
    void Animate() override { order += "animators "; }
    void SolvePoses() override { order += "poses "; }
    void Look() override { order += "look "; }
    void Draw() override { order += "drawing "; }
    Routine Wait() {
      co_await NextFrame();
      order += "routines ";
    }
    Routine Last() {
      co_await EndOfFrame();
      order += "end ";
    }
  };
  struct Ticker : ITickable {
    void Tick() override { order += "ticks "; }
  };
  services.Add<Ticker>();
  services.Get<Ticker>();
  Stages& stages = world.Create("Stages").Add<Stages>();
  world.AddSystem(stages);
  world.Frame();
  // The first frame has no waiting routine from a frame before it, so only the second one shows
  // every stage.
  order.clear();
  world.Frame();
  EXPECT_EQ(order, "ticks physics contacts update routines animators late poses look drawing end ");
  order.clear();
  // A frame that is not drawn leaves out the drawing and nothing else.
  world.Frame(false);
  EXPECT_EQ(order, "ticks physics contacts update routines animators late poses look end ");
  world.RemoveSystem(stages);
}

TEST_F(Life, children_follow_their_parent_and_stay_in_place_when_it_changes) {
  SceneObject& bike = world.Create("Bike", {}, nullptr, Pose{{1, 0, 5}, FromEuler(0, 90, 0)});
  SceneObject& wheel = bike.Child("Wheel");
  wheel.transform.SetLocalPosition({0, 0, 1});
  // The bike is turned by 90 degrees about the vertical axis, so the wheel's offset of 1 along z
  // points along x: 1 + 1 = 2.
  EXPECT_NEAR(Distance(wheel.transform.Position(), {2, 0, 5}), 0, 1e-5);
  bike.transform.SetPosition({3, 0, 5});
  EXPECT_NEAR(Distance(wheel.transform.Position(), {4, 0, 5}), 0, 1e-5);
  wheel.SetParent(nullptr);
  // Losing the parent must not move the wheel. Its local position is worked out anew from where it
  // stands.
  EXPECT_NEAR(Distance(wheel.transform.Position(), {4, 0, 5}), 0, 1e-5);
  // The bike would become a child of its own child, and such a circle has no root.
  EXPECT_THROW(bike.SetParent(&bike.Child("Seat")), std::logic_error);
}

TEST_F(Life, components_are_found_by_their_interfaces) {
  // The interface has no tie to Component, so a search must find it through the real type of each
  // component.
  struct IHorn {
    virtual ~IHorn() = default;
    virtual int Honk() = 0;
  };
  struct Horn : Component, IHorn {
    int Honk() override { return 42; }
  };
  SceneObject& car = world.Create("Car");
  SceneObject& front = car.Child("Front");
  AddDiarist(front, "front");
  front.Add<Horn>();
  Ref<IHorn> horn = car.GetInChildren<IHorn>();
  ASSERT_TRUE(horn);
  EXPECT_EQ(horn->Honk(), 42);
  // Get looks only at the object itself, and the horn sits on a child.
  EXPECT_FALSE(car.Get<IHorn>());
  // From a component, Get reaches the others on the same object.
  EXPECT_TRUE(front.Get<Diarist>()->Get<IHorn>());
  front.Destroy();
  EXPECT_FALSE(car.GetInChildren<IHorn>());
  world.Frame();
  EXPECT_FALSE(horn);
}

}  // namespace
}  // namespace engine
