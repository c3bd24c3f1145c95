// The window, upright like a phone, and what the player's hands tell it. It can also be a piece of
// memory that is drawn into (Offscreen), or nothing at all (Headless).
//
//   Window window({.title = "…", .mode = WindowMode::Offscreen});
//   while (!window.WantsToClose()) {
//     window.ReadEvents(input);
//     …                              // draw into Area() with OpenGL 3.3 core
//     window.ReadPicture().SavePng("out/race.png");      // before Swap
//     window.Swap();
//   }
#pragma once
#include <cstdint>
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
  // In pixels. None: as large as the screen allows.
  int width = 0;
  int height = 0;
  bool waitsForScreen = true;  // Swap waits until the screen takes the picture
};

/// A part of the window, in pixels from its bottom left, as glViewport takes it.
struct PixelArea {
  int x = 0, y = 0, width = 0, height = 0;
};

class Window {
 public:
  /// Makes the GL context current. Throws if there is no screen to open it on.
  explicit Window(const WindowSettings& settings);
  ~Window();
  Window(const Window&) = delete;

  /// False when headless: there is no GL then.
  bool CanDraw() const { return _settings.mode != WindowMode::Headless; }
  /// Where the game is drawn. A window wider than a phone has black bars left and right.
  PixelArea Area() const { return _area; }
  /// The size of the virtual screen: always 1440 wide.
  Vector2 VirtualSize() const;

  /// Takes what happened since the last call and hands it on. Does not begin the input's next
  /// frame.
  void ReadEvents(Input& input);
  /// The player closed it, or asked the program to end (also from a terminal).
  bool WantsToClose() const { return _wantsToClose; }
  bool HasFocus() const { return _hasFocus; }

  /// Shows what was drawn.
  void Swap();
  /// What was drawn since the last Swap: Area() only.
  Picture ReadPicture() const;
  /// The next picture that is shown also goes into this file.
  void KeepNextPicture(std::filesystem::path file) { _keepsIn = std::move(file); }
  /// Until that picture was shown.
  bool KeepsNextPicture() const { return !_keepsIn.empty(); }

  /// Shakes the gamepad, if there is one that can: slow and heavy, quick and light, both 0 to 1.
  /// A weaker shake waits until a stronger one is over; 0 ends all.
  void Rumble(float heavy, float light, float seconds);

 private:
  struct System;  // what the window library needs to remember
  void Open();
  void Measure();
  void ClearBars() const;
  Vector2 ToVirtual(float x, float y) const;
  void ReadStick(Input& input);

  WindowSettings _settings;
  std::unique_ptr<System> _system;
  PixelArea _area;
  std::filesystem::path _keepsIn;
  bool _wantsToClose = false;
  bool _hasFocus = true;
};

}  // namespace engine
