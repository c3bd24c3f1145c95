// The game's window, and the input that it receives. Without a screen, the game can draw into
// memory (Offscreen) or not draw at all (Headless).
//
//   Window window({.title = "…", .mode = WindowMode::Offscreen});
//   while (!window.WantsToClose()) {
//     window.ReadEvents(input);
//     …                              // draw into Area() with OpenGL 3.3 core
//     window.ReadPicture().SavePng("out/race.png");      // before Swap
//     window.Swap();
//   }
#pragma once
#include <filesystem>
#include <memory>
#include <string>

#include "engine/device/picture.h"
#include "engine/math.h"

namespace engine {

class Input;

enum class WindowMode { Screen, Offscreen, Headless };

struct WindowSettings {
  std::string title;
  WindowMode mode = WindowMode::Screen;
  // Size in pixels. With 0, the window is as large as the screen allows.
  int width = 0;
  int height = 0;
};

/// A part of the window in pixels, from the bottom left, as glViewport expects it.
struct PixelArea {
  int x = 0, y = 0, width = 0, height = 0;
};

class Window {
 public:
  /// Opens the window and makes its OpenGL context current. Throws if there is no screen.
  explicit Window(const WindowSettings& settings);
  ~Window();
  Window(const Window&) = delete;

  /// True if there is an OpenGL context. A headless window has none.
  bool CanDraw() const { return _settings.mode != WindowMode::Headless; }
  /// Returns the part of the window that shows the game. Wide windows have black bars on the left
  /// and right.
  PixelArea Area() const { return _area; }
  /// Returns the size of the virtual screen. Its width is always 1440.
  Vector2 VirtualSize() const;

  /// Passes the events of one frame to `input`. Call input.NextFrame() separately. If the game
  /// calculates several frames at once, `framesLeft` is the number of those not calculated yet.
  /// Each frame gets only the events from its own time.
  void ReadEvents(Input& input, int framesLeft = 1);
  /// True after the player closed the window or asked the program to end.
  bool WantsToClose() const { return _wantsToClose; }
  bool HasFocus() const { return _hasFocus; }
  /// True if the window was hidden, and nothing was drawn since it is seen again.
  bool IsBlank() const { return _isBlank && CanDraw(); }

  /// Returns how many pictures a second the screen with the window shows, cut to a whole number.
  /// Returns 60 if there is no screen, or if the system does not know.
  int ScreenRate() const;
  /// Lets each drawn frame stay for this many pictures of the screen.
  void HoldFrames(int pictures);
  /// Shows the drawn frame.
  void Swap();
  /// Returns the frame that was drawn since the last Swap, without the black bars.
  Picture ReadPicture() const;
  /// Saves the next frame to this file.
  void KeepNextPicture(std::filesystem::path file) { _keepsIn = std::move(file); }
  /// True until the frame for KeepNextPicture is saved.
  bool KeepsNextPicture() const { return !_keepsIn.empty(); }

  /// Vibrates the gamepad. `heavy` and `light` are the strengths of its two motors, 0 to 1. A
  /// weaker vibration waits until a stronger one is over. Strength 0 stops the vibration.
  void Rumble(float heavy, float light, float seconds);

 private:
  struct System;  // keeps SDL out of this header
  void Open();
  void Measure();
  void CollectEvents(int frames);
  void ClearBars() const;
  Vector2 ToVirtual(float x, float y) const;
  void OpenKeyboard(Input& input);
  void ReadPad(Input& input);

  WindowSettings _settings;
  std::unique_ptr<System> _system;
  PixelArea _area;
  int _heldPictures = 1;
  std::filesystem::path _keepsIn;
  bool _isBlank = false;
  bool _wantsToClose = false;
  bool _hasFocus = true;
};

}  // namespace engine
