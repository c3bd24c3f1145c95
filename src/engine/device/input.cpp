#include "engine/device/input.h"

#include "engine/scene/time.h"

namespace engine {

bool Input::IsHeld(Button button) const {
  if (button == Button::Tap) return _pointer.isHeld;
  return _buttons[static_cast<int>(button)].holders > 0;
}
bool Input::WasPressed(Button button) const {
  if (button == Button::Tap) return _pointer.wasPressed;
  return _buttons[static_cast<int>(button)].wasPressed;
}
bool Input::WasReleased(Button button) const {
  if (button == Button::Tap) return _pointer.wasReleased;
  return _buttons[static_cast<int>(button)].wasReleased;
}

void Input::Press(Vector2 position, Finger finger) {
  _told.push_back({.kind = Kind::Press, .finger = finger, .position = position});
}
void Input::Drag(Vector2 position, Finger finger) {
  _told.push_back({.kind = Kind::Drag, .finger = finger, .position = position});
}
void Input::Release(Finger finger) {
  _told.push_back({.kind = Kind::Release, .finger = finger});
}
void Input::Press(Button button) {
  if (button >= Button::Brake && !isDebugMode) return;
  _told.push_back({.kind = Kind::PressButton, .button = button});
}
void Input::Release(Button button) {
  _told.push_back({.kind = Kind::ReleaseButton, .button = button});
}

void Input::ReleaseAll() {
  _stick = {0, 0};
  const auto told = _told;  // not taken in yet, but down all the same
  for (const Touch& touch : _touches)
    if (touch.finger != Script) Release(touch.finger);
  for (int button = 0; button < static_cast<int>(Button::Count); ++button)
    for (int i = 0; i < _buttons[button].holders; ++i) Release(static_cast<Button>(button));
  for (const Told& one : told) {
    if (one.kind == Kind::Press && one.finger != Script) Release(one.finger);
    if (one.kind == Kind::PressButton) Release(one.button);
  }
}

void Input::NextFrame() {
  const Vector2 before = _pointer.position;
  _pointer.wasPressed = _pointer.wasReleased = false;
  _pointer.drag = {0, 0};
  for (Switch& button : _buttons) button.wasPressed = button.wasReleased = false;
  _pointer.wheel = std::exchange(_wheel, 0.f);
  _typed = std::exchange(_typing, {});

  const Finger leader = _touches.empty() ? 0 : _touches.front().finger;
  while (!_told.empty() && Take(_told.front())) _told.pop_front();
  MoveKeysFinger();

  if (_touches.empty()) return;
  _pointer.position = _touches.front().position;
  // Another finger that takes the lead does not drag the world over to where it is.
  if (!_pointer.wasPressed && leader == _touches.front().finger)
    _pointer.drag = _pointer.position - before;
}

/// False: this belongs to the next frame.
bool Input::Take(const Told& told) {
  switch (told.kind) {
    case Kind::Press:
      return TakePress(told.finger, told.position);
    case Kind::Release:
      return TakeRelease(told.finger);
    case Kind::PressButton:
      return TakeButton(told.button, true);
    case Kind::ReleaseButton:
      return TakeButton(told.button, false);
    case Kind::Drag:
      if (Touch* touch = Find(told.finger)) {
        touch->position = told.position;
      } else if (_touches.empty() && !_pointer.wasReleased) {
        _pointer.position = told.position;  // a mouse that only passes over
        _pointer.needsMark = false;
      }
      return true;
  }
  return true;
}

bool Input::TakePress(Finger finger, Vector2 position) {
  if (Touch* touch = Find(finger)) {
    touch->position = position;
    return true;
  }
  if (_touches.empty()) {
    if (_pointer.wasReleased) return false;
    _pointer.wasPressed = _pointer.isHeld = true;
    _pointer.needsMark = _pointer.needsMark && finger == Keys;
  }
  _touches.push_back({finger, position});
  return true;
}

bool Input::TakeRelease(Finger finger) {
  Touch* touch = Find(finger);
  if (!touch) return true;
  if (_touches.size() == 1) {
    if (_pointer.wasPressed) return false;
    _pointer.wasReleased = true;
    _pointer.isHeld = false;
    _pointer.position = touch->position;
  }
  _touches.erase(_touches.begin() + (touch - _touches.data()));
  return true;
}

bool Input::TakeButton(Button button, bool isDown) {
  Switch& state = _buttons[static_cast<int>(button)];
  if (isDown) {
    if (state.holders == 0) {
      if (state.wasReleased) return false;
      if (button == Button::Tap && !TakePress(Keys, _keysFinger)) return false;
      state.wasPressed = true;
    }
    ++state.holders;
  } else if (state.holders > 0) {
    if (state.holders == 1) {
      if (state.wasPressed) return false;
      if (button == Button::Tap && !TakeRelease(Keys)) return false;
      state.wasReleased = true;
    }
    --state.holders;
  }
  return true;
}

void Input::MoveKeysFinger() {
  Vector2 way = _stick;
  way.x += static_cast<float>(IsHeld(Button::Right)) - static_cast<float>(IsHeld(Button::Left));
  way = glm::clamp(way, Vector2(-1), Vector2(1)) * (KeyDragSpeed * Time::FrameLength);
  if (Touch* touch = Find(Keys)) {
    // It may leave the screen: steering must not end at the edge. The next press is where this one
    // was.
    if (!_pointer.wasPressed) touch->position += way;
  } else if (_touches.empty() && _stick != Vector2(0)) {
    _keysFinger = glm::clamp(_keysFinger + way, Vector2(0), Vector2(ScreenWidth, screenHeight));
    _pointer.position = _keysFinger;
    _pointer.needsMark = true;
  }
}

Input::Touch* Input::Find(Finger finger) {
  for (Touch& touch : _touches)
    if (touch.finger == finger) return &touch;
  return nullptr;
}

}  // namespace engine
