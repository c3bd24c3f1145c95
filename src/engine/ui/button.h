// Buttons, toggles and sliders. A button is clicked when the finger goes down and up on it. If the
// finger goes up elsewhere, nothing happens.
//
//   auto& start = lobby.Put<Button>("Start", {332, 400, 1036, 236});
//   start.Clicked.Add(&view, &LobbyHud::Race);
//
// A Button has no look of its own. Everything put into it moves down when it is pressed. For
// buttons that already have a look, see ui/kit.
#pragma once
#include "engine/async/event.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/touch.h"

namespace engine {

class Button : public Rectangle, public ITouched {
 public:
  Button() { touch = true; }

  Event<> Clicked;
  Event<> Pressed;   // raised when a finger touches the button
  Event<> Released;  // raised when a touch on the button ends, even if it was not a click
  /// True if the button grows and shrinks from time to time while the player touches nothing.
  bool invites = false;
  /// True if the button always does the same, even if its text or image changes. Then it never
  /// ignores quick taps (see second_taps.h).
  bool keepsMeaning = false;
  /// True if Escape, the phone's back key and the gamepad's B button also click this button.
  bool answersBack = false;

  bool IsPressed() const { return _isPressed; }
  /// Clicks the button like a finger. For debugging tools.
  void Click();

  void OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override;
  void OnCancel() override;

 protected:
  void Refresh(float realSeconds) override;

 private:
  bool _isPressed = false;
  float _depth = 0;  // how far the button is pressed down, 0 to 1
};

/// A button that can be on or off. `Changed` is only raised if the state really changes.
class Toggle : public Button {
 public:
  Toggle();
  Event<bool> Changed;

  bool IsOn() const { return _isOn; }
  void Set(bool isOn);

  Ref<SceneObject> whenOn;   // visible only while the toggle is on
  Ref<SceneObject> whenOff;  // visible only while the toggle is off

 protected:
  void OnEnabled() override { Show(); }

 private:
  void Flip() { Set(!_isOn); }
  void Show();
  bool _isOn = false;
};

/// Lets the player set a number between `least` and `most` by dragging. Other elements show the
/// value with their fill or position.
class Slider : public Rectangle, public ITouched {
 public:
  Slider() { touch = true; }

  float least = 0, most = 1;
  bool isWhole = false;  // true to allow only whole numbers
  Ref<Rectangle> filled, knob;
  Event<float> Changed;

  float Value() const { return _value; }
  void Set(float value);

  void OnPress(const Touch& touch) override { Follow(touch); }
  void OnDrag(const Touch& touch) override { Follow(touch); }
  bool WantsDrag(Vector2 way) override { return std::abs(way.x) > std::abs(way.y); }

 protected:
  void Refresh(float realSeconds) override;

 private:
  void Follow(const Touch& touch);
  float _value = 0;
};

}  // namespace engine
