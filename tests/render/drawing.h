// Prepares drawing without a screen. Tests read the picture from memory.
#pragma once
#include "engine/device/window.h"

namespace engine {

struct Drawing {
  explicit Drawing(int width = 64, int height = 64)
      : window({.mode = WindowMode::Offscreen, .width = width, .height = height}) {}
  Window window;
};

}  // namespace engine
