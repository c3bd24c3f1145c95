// What the player's hands do, read once a frame. A finger, the mouse, a key and a gamepad all give
// the same thing: one pointer that goes down, is dragged and goes up. Holding it anywhere is the
// key "Tap".
//
//   if (input.IsHeld(Key::Tap)) …                  // full throttle
//   target += input.GetPointer().drag.x * …;          // steering
//
// Keys and sticks have a finger of their own: Space, W, up or the gamepad's A puts it down; left
// and right drag it, as far as a flick goes if they are only tapped. In a window it goes from
// button to button instead (engine/ui/button_focus.h).
//
// A pilot or a test does what a hand does:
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
  Tap,   // the pointer is down
  Back,  // escape, or the phone's back key
  Left,
  Right,
  Up,  // outside of windows it is "Tap"
  Down,
  // Only in debug mode:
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

/// Places are units of the virtual screen: 1440 wide, from the bottom left.
struct Pointer {
  Vector2 position{0, 0};
  Vector2 drag{0, 0};  // since the last frame; none in the frame of the press
  float wheel = 0;     // notches turned in this frame, up is positive
  bool isHeld = false;
  bool wasPressed = false;   // in this frame
  bool wasReleased = false;  // in this frame
};

class Input {
 public:
  /// Who touches. Several may at once: the first one down leads until it goes up.
  using Finger = int64_t;
  static constexpr Finger Script = -1;
  static constexpr Finger Mouse = -2;
  static constexpr Finger Keys = -3;

  static constexpr float ScreenWidth = 1440;
  /// Where keys put their finger down to ride.
  static constexpr Vector2 KeysFinger{ScreenWidth / 2, 800};
  /// How fast keys and sticks drag: a lane takes a quarter of a second.
  static constexpr float KeyDragSpeed = 900;  // units/s
  /// How far the shortest tap drags: into the next lane.
  static constexpr float KeyFlick = 232;

  float screenHeight = 2560;
  bool isDebugMode = false;

  const Pointer& GetPointer() const { return _pointer; }
  bool IsHeld(Key key) const;
  bool WasPressed(Key key) const;
  bool WasReleased(Key key) const;

  // --- from button to button
  /// Keys or sticks were used last, not a finger or the mouse.
  bool UsesKeys() const { return _usesKeys; }
  /// Which way they newly point, in this frame: -1 to 1 each.
  Vector2 Step() const { return _step; }
  /// There the keys' finger goes down; none: where it steers.
  void RestKeysAt(std::optional<Vector2> place) { _rest = place; }

  /// Takes in what was told since the last call. A press and its release never fall into one frame,
  /// however fast they were.
  void NextFrame();

  // --- told by the window, by a pilot or by a test
  void Press(Vector2 position, Finger finger = Script);
  void Drag(Vector2 position, Finger finger = Script);
  void Release(Finger finger = Script);
  void Press(Key key);
  void Release(Key key);
  /// Left and right, down and up: -1 to 1.
  void TiltStick(Vector2 tilt) { _stick = tilt; }
  void TurnWheel(float notches) { _wheel += notches; }
  /// Everything but the script's finger goes up: the window lost the keyboard, or a gamepad was
  /// unplugged.
  void ReleaseAll();

  // --- writing into a field; meanwhile the keyboard drives nothing
  void StartTyping() { _isTyping = true; }
  void StopTyping() { _isTyping = false; }
  bool IsTyping() const { return _isTyping; }
  /// What was typed in this frame, in order; '\b' takes a letter back, '\n' ends.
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
  struct Touch {
    Finger finger;
    Vector2 position;
  };
  struct Switch {
    int holders = 0;  // keys that hold it
    bool wasPressed = false;
    bool wasReleased = false;
  };

  bool Take(const Told& told);
  bool TakePress(Finger finger, Vector2 position);
  bool TakeRelease(Finger finger);
  bool TakeKey(Key key, bool isDown);
  bool PressesFinger(Key key) const;
  bool HoldsFinger(Key key) const;
  void FindStep();
  void MoveKeysFinger();
  Touch* Find(Finger finger);

  Pointer _pointer;
  Switch _keys[static_cast<int>(Key::Count)];
  std::vector<Touch> _touches;  // the first one leads
  std::deque<Told> _told;
  Vector2 _stick{0, 0};
  std::optional<Vector2> _rest;
  Vector2 _pushed{0, 0};  // the stick, in whole steps
  Vector2 _step{0, 0};
  float _flick = 0;  // units that the keys' finger still has to go, to the right
  bool _usesKeys = false;
  float _wheel = 0;
  bool _isTyping = false;
  std::string _typed, _typing;
};

}  // namespace engine
