// Something to press. A click is a press and a release on it; letting go elsewhere is none.
//
//   auto& start = lobby.Put<Button>("Start", {332, 400, 1036, 236});
//   start.Clicked.Add(&view, &LobbyHud::Race);
//
// It is only the place; what is put inside sinks with it. The kit has finished ones.
#pragma once
#include "engine/async/event.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/touch.h"

namespace engine {

class Button : public Rectangle, public ITouched {
 public:
  Button() { touch = true; }

  Event<> Clicked;
  Event<> Pressed, Released;  // the finger goes down on it, and leaves it
  /// Swells now and then when nobody has touched anything for a while.
  bool invites = false;
  /// Escape, the phone's back key and the gamepad's B press it, too.
  bool answersBack = false;

  bool IsPressed() const { return _isPressed; }
  /// What a finger does; for debug tools.
  void Click();

  void OnPress(const Touch& touch) override;
  void OnRelease(const Touch& touch) override;
  void OnCancel() override;

 protected:
  void Refresh(float realSeconds) override;

 private:
  bool _isPressed = false;
  float _depth = 0;  // 0 up, 1 down
};

/// On or off. `Changed` tells only of real changes.
class Toggle : public Button {
 public:
  Toggle();
  Event<bool> Changed;

  bool IsOn() const { return _isOn; }
  void Set(bool isOn);

  // Seen only when it is on, or off.
  Ref<SceneObject> whenOn, whenOff;

 protected:
  void OnEnabled() override { Show(); }

 private:
  void Flip() { Set(!_isOn); }
  void Show();
  bool _isOn = false;
};

/// A number from `least` to `most`, dragged along its width. It shows itself in the fill and place
/// of these.
class Slider : public Rectangle, public ITouched {
 public:
  Slider() { touch = true; }

  float least = 0, most = 1;
  bool isWhole = false;  // only whole numbers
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
