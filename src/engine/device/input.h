// The player's input, read once a frame. Fingers, mouse, keys and gamepad all touch the screen in
// the same way: they press, drag and release. Key::Tap is held while anything touches the screen.
//
//   for (const Input::Touch& touch : input.Touches()) target += touch.drag.x * …;  // steering
//
// Keys and gamepads touch the screen with virtual fingers. Space, W, up or the gamepad's A puts one
// on the screen. A second key adds another, so that players can hold one key and tap twice with the
// other. Left and right drag a finger, and steer even while all are lifted. A short press of left
// or right makes the bike change one lane. In a window, keys press the focused button (see
// engine/ui/button_focus.h).
//
//   input.Press({720, 600});  input.NextFrame();  input.Drag({950, 600});  …  input.Release();
#pragma once
#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/math.h"

namespace engine {

enum class Key {
  Tap,   // held while a finger, the mouse button or a key such as space is down
  Back,  // Escape, or the phone's back button
  Left,
  Right,
  Up,  // acts as Tap during a ride, not in windows
  Down,
  // The keys from here on only work in debug mode:
  NextCamera,
  Brake,
  SlowMotion,
  FastMotion,
  Boost,
  Jump,
  Damage,
  CopyPose,
  PastePose,
  TrafficDensity,
  TrafficSpeed,
  Trailer,
  Rivals,
  Crawler,
  Count
};

/// The finger that has touched the screen for the longest time, or the mouse. Positions are in
/// units, from the bottom left corner of the virtual screen. The screen is 1440 units wide.
struct Pointer {
  Vector2 position{0, 0};
  Vector2 drag{0, 0};  // movement since the last frame; 0 in the frame of the press
  float wheel = 0;     // notches that the mouse wheel has turned in this frame; up is positive
  bool isHeld = false;
  bool wasPressed = false;   // true if pressed in this frame
  bool wasReleased = false;  // true if released in this frame
};

class Input {
 public:
  using Finger = int64_t;  // identifies a finger
  static constexpr Finger Script = -1;
  static constexpr Finger Mouse = -2;
  static constexpr Finger Keys = -3;  // virtual fingers of keys have this number or a lower one

  static constexpr float ScreenWidth = 1440;
  /// Where virtual fingers touch the screen during a ride.
  static constexpr Vector2 KeysFinger{ScreenWidth / 2, 800};
  /// Speed at which keys and sticks drag a virtual finger. Changing one lane takes a quarter of a
  /// second.
  static constexpr float KeyDragSpeed = 900;  // units/s
  /// Distance that the shortest press of an arrow key drags, in units. It is enough to change one
  /// lane.
  static constexpr float KeyFlick = 232;

  /// A finger on the screen.
  struct Touch {
    Finger finger;
    Vector2 start;
    Vector2 position = start;
    Vector2 drag{0, 0};  // movement in this frame, also in the frames of the press and the release
    bool wasPressed = true;
    bool wasReleased = false;  // true if lifted in this frame, which is the last one of the touch

    void MoveTo(Vector2 place) {
      drag += place - position;
      position = place;
    }
  };

  float screenHeight = 2560;
  bool isDebugMode = false;

  /// Returns all fingers on the screen, the earliest first.
  const std::vector<Touch>& Touches() const { return _touches; }
  /// Returns how far arrow keys and sticks drag while no virtual finger is down, in units.
  float LiftedDrag() const { return _liftedDrag; }
  const Pointer& GetPointer() const { return _pointer; }
  bool IsHeld(Key key) const;
  bool WasPressed(Key key) const;
  bool WasReleased(Key key) const;

  /// True if the player touched, held or moved anything in this frame.
  bool IsUsed() const { return _isUsed; }

  // --- for moving between buttons with keys
  /// True if keys or sticks were used last, and not a finger or the mouse.
  bool UsesKeys() const { return _usesKeys; }
  /// Returns the direction in which an arrow key or the stick was pushed in this frame. Both values
  /// are -1 to 1.
  Vector2 Step() const { return _step; }
  /// Sets the point on the screen that keys touch, for example the middle of a button. Without such
  /// a point, keys steer the bike.
  void RestKeysAt(std::optional<Vector2> place) { _rest = place; }

  /// Starts a new frame and handles the events since the last frame. A press and its release always
  /// come in different frames, even if both were very quick.
  void NextFrame();

  // --- events from the window, an automatic player or a test
  void Press(Vector2 position, Finger finger = Script);
  void Drag(Vector2 position, Finger finger = Script);
  void Release(Finger finger = Script);
  void Press(Key key);
  void Release(Key key);
  /// Sets the position of the stick: x from left to right, y from down to up, -1 to 1.
  void TiltStick(Vector2 tilt) { _stick = tilt; }
  void TurnWheel(float notches) { _wheel += notches; }
  /// Releases all keys and fingers, except the finger of an automatic player or a test (`Script`).
  /// Called when the window loses the keyboard or a gamepad is unplugged.
  void ReleaseAll();
  /// Releases all keys, but no finger on the screen. Called when a window opens.
  void ReleaseKeys();
  /// Presses the keys for throttle and steering that are still held down. Called when the last
  /// window has closed, so that the ride goes on as the player holds them.
  void PressKeysAgain();

  // --- typing text; meanwhile the keyboard does not control the game
  void StartTyping() { _isTyping = true; }
  void StopTyping() { _isTyping = false; }
  bool IsTyping() const { return _isTyping; }
  /// Returns the text typed in this frame. '\b' deletes a letter, and '\n' ends the text.
  const std::string& Typed() const { return _typed; }
  void Type(std::string_view text) { _typing += text; }

 private:
  enum class Kind { Press, Drag, Release, PressKey, ReleaseKey };
  struct Told {
    Kind kind;
    Finger finger = 0;
    Vector2 position{0, 0};
    Key key = Key::Tap;
  };
  struct Switch {
    int down = 0;     // how many keys and buttons with this meaning are held down
    int holders = 0;  // how many of them have not been released by ReleaseKeys
    bool wasPressed = false;
    bool wasReleased = false;
  };

  bool Take(const Told& told);
  bool TakePress(Finger finger, Vector2 position);
  bool TakeRelease(Finger finger);
  bool TakeKey(Key key, bool isDown);
  void FindStep();
  void MoveKeysFinger();
  Touch* Find(Finger finger);

  Pointer _pointer;
  Switch _keys[static_cast<int>(Key::Count)];
  std::vector<Touch> _touches;
  std::deque<Told> _told;
  Vector2 _stick{0, 0};
  std::optional<Vector2> _rest;
  Vector2 _pushed{0, 0};  // direction of the stick, rounded to -1, 0 or 1
  Vector2 _step{0, 0};
  // How far a virtual finger still moves after a short press of an arrow key, units. Below 0 it
  // moves to the left.
  float _flick = 0;
  float _liftedDrag = 0;
  bool _usesKeys = false;
  bool _isUsed = false;
  float _wheel = 0;
  bool _isTyping = false;
  std::string _typed, _typing;
};

}  // namespace engine
