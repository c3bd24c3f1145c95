/*
 * Runs a window from its opening animation to its removal, and tells whether something else lies
 * over a screen.
 */
#include "ui/window_base.h"

namespace game {

bool IsCovered(const engine::SceneObject& screen) {
  auto& interface = screen.world.System<engine::Interface>();
  // Tests one point only, the middle of the screen. Whatever is on top there is followed up to its
  // root, and a root other than this screen counts as a cover.
  const auto topmost = interface.TopmostAt(interface.ScreenSize() / 2.f);
  if (!topmost) return false;
  const engine::SceneObject* root = &topmost->object;
  while (root->Parent()) root = root->Parent();
  return root != &screen;
}

engine::Routine WaitForThumb(engine::Ref<engine::Rectangle> screen, double seconds) {
  screen->letsTouchesIn = false;
  co_await engine::RealSeconds(seconds);
  screen->letsTouchesIn = true;
}

void WindowBase::OnStart() {
  if (closeButton) closeButton->Clicked.Add(this, &WindowBase::CloseWindow);
  Initialize();
  motion.Play("Open");
  _isOpened = true;
}

void WindowBase::CloseWindow() {
  if (_isClosing || object.IsDying()) return;
  _isClosing = true;
  Close();
}

engine::Routine WindowBase::Close() {
  // Disables all buttons, so that nothing is pressed while the window closes.
  if (const auto screen = Get<engine::Rectangle>()) screen->interactable = false;
  motion.Play("Close");
  // The wait is not tied to the animation, so CloseTime must match its length, or the window
  // disappears too early or too late.
  co_await engine::RealSeconds(CloseTime);
  _isOpened = false;
  object.Destroy();
}

}  // namespace game
