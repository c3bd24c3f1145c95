// Tests what buttons do when they are clicked, and the service that opens windows.
#include "data/window_static_data.h"
#include "engine/device/input.h"
#include "menu/settings_window.h"
#include "support/new_game.h"
#include "ui/button_actions.h"
#include "ui/button_looks.h"
#include "ui/kit/kit.h"
#include "ui/window_service.h"

namespace game {
namespace {

// Clicks buttons in a small world and checks what the window service makes of it. Add builds a
// button and lets the test attach an action to the same object, and OpenSettings counts the
// windows that came of it. Time moves only when a test runs frames, so a test decides whether a
// click comes before, during or after loading.
struct Buttons : test::NewGame {
  engine::World& world = game.world;
  IWindowService& windows = Get<IWindowService>();

  // The callback must run inside Create, because the pointer it sets is dereferenced right after
  // the frame. The button belongs to the world, so the reference is good only while its object
  // lives there.
  LabelButton& Add(engine::FunctionRef<void(engine::SceneObject&)> actions) {
    LabelButton* made = nullptr;
    world.Create("Hud", [&](engine::SceneObject& object) {
      made = &MainButton(engine::Screen(object), "GO", {72, 400, 1296, 236});
      actions(made->object);
    });
    world.Frame();
    return *made;
  }
  size_t OpenSettings() { return world.FindAll<SettingsWindow>().size(); }
};

TEST_F(Buttons, open_their_window_once_even_if_pressed_often) {
  auto& button = Add([](engine::SceneObject& object) {
    object.Add<OpenWindowButton>().windowTypeId = WindowTypeId::Settings;
  });
  // Loading takes 0.5 s, so the first three clicks come before the window exists and the fourth,
  // after 1 s, when it is open. Together they may open only one.
  game.catalogue.PretendRemote("Window/Settings", {.seconds = 0.5});
  for (int i = 0; i < 3; ++i) button.Click();
  world.Run(1);
  button.Click();
  EXPECT_EQ(OpenSettings(), 1);
  world.Find<SettingsWindow>()->CloseWindow();
  world.Run(0.5);
  EXPECT_EQ(OpenSettings(), 0);
  button.Click();
  world.Frame();
  EXPECT_EQ(OpenSettings(), 1);
}

TEST_F(Buttons, ask_for_a_second_press_to_confirm) {
  engine::Input input;
  // Registered before Add, so that the parts created there can already find the input.
  game.services.AddInstance(input);
  auto& button = Add([](engine::SceneObject& object) {
    auto& question = object.Add<UIButtonConfirmation>();
    question.text = object.Get<engine::Rectangle>()->Write("RESET", {0, 0, 400, 100});
    question.text_confirmed = "SURE?";
  });
  auto question = button.object.Get<UIButtonConfirmation>();
  // Feeds a touch to the input but calls no action. The test calls UIConfirmation itself, so a
  // press without that call counts as a touch that does not confirm.
  const auto press = [&] {
    input.Press({700, 500});
    input.NextFrame();
    world.Frame();
    input.Release();
    input.NextFrame();
  };
  press();
  question->UIConfirmation();
  world.Frame();
  EXPECT_EQ(question->text->text, "SURE?") << "the press that asks must not cancel the question";
  press();
  world.Frame();
  EXPECT_EQ(question->text->text, "RESET");
}

TEST_F(Buttons, a_window_that_shows_only_once_is_remembered_after_it_has_opened) {
  constexpr auto Type = OnceShowedWindowTypeId::FirstBikeWindow;
  auto* config = data.onceShowedWindows.Find(Type);
  // No window can be loaded under this name. A failed opening must not count as shown, or the
  // player would never see the window.
  config->AssetReference = "Window/Nowhere";
  windows.OpenOnceShowedWindow(Type).Forget();
  EXPECT_TRUE(windows.CanOpenOnceShowedWindow(Type));
  config->AssetReference = "Window/Settings";
  // OpenOnceShowedWindow does not refuse a repeated call: both calls open a window, hence the 2
  // below, but the type is saved only once. Callers have to ask CanOpenOnceShowedWindow first.
  for (int i = 0; i < 2; ++i) windows.OpenOnceShowedWindow(Type).Forget();
  EXPECT_FALSE(windows.CanOpenOnceShowedWindow(Type));
  EXPECT_EQ(Saved().OnceShowedWindowsData, std::vector{Type});
  world.Frame();
  EXPECT_EQ(OpenSettings(), 2);
  // The second call comes before the next frame and must do no harm.
  windows.CleanUp();
  windows.CleanUp();
  world.Frame();
  EXPECT_EQ(OpenSettings(), 0);
}

}  // namespace
}  // namespace game
