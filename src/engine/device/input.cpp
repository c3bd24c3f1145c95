#include "engine/device/input.h"

#include <algorithm>
#include <utility>

#include "engine/scene/time.h"

namespace engine {

namespace {

/// Returns the virtual finger of a key. Each held key has a finger of its own, so that one key can
/// hold the throttle while another taps for nitro. `held` is the number of keys with the same
/// meaning that are already held.
Input::Finger FingerOf(Key key, int held) {
  return Input::Keys - static_cast<int>(key) - held * static_cast<int>(Key::Count);
}
bool IsOfKey(Input::Finger finger) {
  return finger <= Input::Keys;
}

}  // namespace

bool Input::IsHeld(Key key) const {
  if (key == Key::Tap) return _pointer.isHeld;
  return _keys[static_cast<int>(key)].holders > 0;
}
bool Input::WasPressed(Key key) const {
  if (key == Key::Tap) return _pointer.wasPressed;
  return _keys[static_cast<int>(key)].wasPressed;
}
bool Input::WasReleased(Key key) const {
  if (key == Key::Tap) return _pointer.wasReleased;
  return _keys[static_cast<int>(key)].wasReleased;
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
void Input::Press(Key key) {
  if (key >= Key::NextCamera && !isDebugMode) return;
  ++_keys[static_cast<int>(key)].down;
  _told.push_back({.kind = Kind::PressKey, .key = key});
}
void Input::Release(Key key) {
  int& down = _keys[static_cast<int>(key)].down;
  down = std::max(down - 1, 0);
  _told.push_back({.kind = Kind::ReleaseKey, .key = key});
}

void Input::ReleaseAll() {
  _stick = {0, 0};
  ReleaseKeys();
  for (Switch& key : _keys) key.down = 0;
  // Also releases fingers whose press is still waiting in `_told`. Uses a copy of this list,
  // because Release adds events to it.
  const auto told = _told;
  for (const Touch& touch : _touches)
    if (touch.finger != Script && !touch.wasReleased) Release(touch.finger);
  for (const Told& one : told)
    if (one.kind == Kind::Press && one.finger != Script) Release(one.finger);
}

void Input::ReleaseKeys() {
  const auto told = _told;
  const auto release = [this](Key key) { _told.push_back({.kind = Kind::ReleaseKey, .key = key}); };
  for (int key = 0; key < static_cast<int>(Key::Count); ++key)
    for (int i = 0; i < _keys[key].holders; ++i) release(static_cast<Key>(key));
  for (const Told& one : told)
    if (one.kind == Kind::PressKey) release(one.key);
}

void Input::PressKeysAgain() {
  ReleaseKeys();
  for (const Key key : {Key::Tap, Key::Up, Key::Left, Key::Right})
    for (int i = 0; i < _keys[static_cast<int>(key)].down; ++i)
      _told.push_back({.kind = Kind::PressKey, .key = key});
}

void Input::NextFrame() {
  const auto isHeld = [](const Switch& key) { return key.holders > 0; };
  _isUsed = !_told.empty() || !_touches.empty() || std::ranges::any_of(_keys, isHeld) ||
            _stick != Vector2(0) || _wheel != 0 || !_typing.empty();
  const Vector2 before = _pointer.position;
  _pointer.wasPressed = _pointer.wasReleased = false;
  _pointer.drag = {0, 0};
  for (Switch& key : _keys) key.wasPressed = key.wasReleased = false;
  _pointer.wheel = std::exchange(_wheel, 0.f);
  _typed = std::exchange(_typing, {});
  std::erase_if(_touches, [](const Touch& touch) { return touch.wasReleased; });
  for (Touch& touch : _touches) {
    touch.wasPressed = false;
    touch.drag = {0, 0};
  }

  const Finger leader = _touches.empty() ? 0 : _touches.front().finger;
  while (!_told.empty() && Take(_told.front())) _told.pop_front();
  FindStep();
  MoveKeysFinger();

  const auto first = std::ranges::find(_touches, false, &Touch::wasReleased);
  if (first == _touches.end()) return;
  _pointer.position = first->position;
  // Avoids a jump when another finger takes over the pointer at a different position.
  if (!_pointer.wasPressed && leader == first->finger) _pointer.drag = _pointer.position - before;
}

/// Handles an event. Returns false if the event has to wait until the next frame.
bool Input::Take(const Told& told) {
  switch (told.kind) {
    case Kind::Press:
      return TakePress(told.finger, told.position);
    case Kind::Release:
      return TakeRelease(told.finger);
    case Kind::PressKey:
      return TakeKey(told.key, true);
    case Kind::ReleaseKey:
      return TakeKey(told.key, false);
    case Kind::Drag:
      if (Touch* touch = Find(told.finger)) {
        touch->MoveTo(told.position);
      } else if (_touches.empty()) {
        _pointer.position = told.position;  // the mouse also moves while no button is pressed
        _usesKeys = false;
      }
      return true;
  }
  return true;
}

bool Input::TakePress(Finger finger, Vector2 position) {
  _usesKeys = IsOfKey(finger);
  if (Touch* touch = Find(finger)) {
    touch->MoveTo(position);
    return true;
  }
  // This finger was lifted in this frame, so its next press must wait.
  if (std::ranges::count(_touches, finger, &Touch::finger) > 0) return false;
  if (!_pointer.isHeld) _pointer.wasPressed = _pointer.isHeld = true;
  _touches.push_back({.finger = finger, .start = position});
  return true;
}

bool Input::TakeRelease(Finger finger) {
  Touch* touch = Find(finger);
  if (!touch) return true;
  if (touch->wasPressed) return false;
  touch->wasReleased = true;
  if (std::ranges::count(_touches, false, &Touch::wasReleased) > 0) return true;
  _pointer.wasReleased = true;
  _pointer.isHeld = false;
  _pointer.position = touch->position;
  return true;
}

bool Input::TakeKey(Key key, bool isDown) {
  Switch& state = _keys[static_cast<int>(key)];
  if (isDown) {
    if (state.holders == 0 && state.wasReleased) return false;
    const bool touches = key == Key::Tap || (key == Key::Up && !_rest);
    if (touches && !TakePress(FingerOf(key, state.holders), _rest.value_or(KeysFinger)))
      return false;
    if (state.holders++ == 0) state.wasPressed = true;
    _usesKeys = true;
  } else if (state.holders > 0) {
    if (state.holders == 1 && state.wasPressed) return false;
    if (!TakeRelease(FingerOf(key, state.holders - 1))) return false;
    if (--state.holders == 0) state.wasReleased = true;
  }
  return true;
}

void Input::FindStep() {
  const auto pressed = [this](Key key) { return static_cast<float>(WasPressed(key)); };
  const Vector2 pushed = glm::round(_stick);
  const Vector2 before = std::exchange(_pushed, pushed);
  _step = {pressed(Key::Right) - pressed(Key::Left), pressed(Key::Up) - pressed(Key::Down)};
  if (pushed.x != before.x) _step.x += pushed.x;
  if (pushed.y != before.y) _step.y += pushed.y;
  if (_stick != Vector2(0)) _usesKeys = true;
}

void Input::MoveKeysFinger() {
  _liftedDrag = 0;
  Touch* touch = nullptr;
  for (Touch& each : _touches)
    if (!touch && IsOfKey(each.finger) && !each.wasReleased) touch = &each;
  if (!touch && _rest) _flick = 0;  // in a window, arrow keys move from button to button
  if (!touch && _rest) return;
  if (_step.x != 0) _flick = KeyFlick * _step.x + (_flick * _step.x > 0 ? _flick : 0);
  if (touch && touch->wasPressed) return;
  const float farthestDrag = KeyDragSpeed * Time::RealDelta();  // units in one frame
  const float held =
      _stick.x + static_cast<float>(IsHeld(Key::Right)) - static_cast<float>(IsHeld(Key::Left));
  const float way =
      held != 0 ? Clamp(held, -1, 1) * farthestDrag : Clamp(_flick, -farthestDrag, farthestDrag);
  // The virtual finger may leave the screen. Otherwise steering would end at the edge.
  if (touch)
    touch->MoveTo(touch->position + Vector2{way, 0});
  else
    _liftedDrag = way;
  _flick = MoveTowards(_flick, 0, std::abs(way));
}

Input::Touch* Input::Find(Finger finger) {
  for (Touch& touch : _touches)
    if (touch.finger == finger && !touch.wasReleased) return &touch;
  return nullptr;
}

}  // namespace engine
