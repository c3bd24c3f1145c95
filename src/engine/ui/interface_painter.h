// Draws the user interface on the screen. Needs one draw call for nearly everything, and one more
// for each photo and each pane of blurred glass.
//
//   InterfacePainter painter;                       // needs an OpenGL context as long as it exists
//   painter.Draw(interface.Paint(area.width), area);
#pragma once
#include <memory>

#include "engine/device/window.h"
#include "engine/ui/brush.h"

namespace engine {

class InterfacePainter {
 public:
  InterfacePainter();
  ~InterfacePainter();

  /// Starts to read the image files in other threads. Call this before opening the window, which
  /// takes some time.
  static void Begin();

  /// Draws the user interface over the current frame, into the window or another framebuffer. Blurs
  /// the frame behind elements with glass.
  void Draw(const DrawList& list, const PixelArea& area, unsigned framebuffer = 0);
  /// If false, photos may be missing in the first frames, while another thread reads their files.
  bool waitsForPhotos = true;
  /// Returns the number of draw calls in the last frame.
  int DrawCalls() const { return _drawCalls; }

 private:
  struct Parts;
  unsigned PhotoTexture(const Photo& photo);
  void BlurScene(const PixelArea& area, unsigned framebuffer);

  std::unique_ptr<Parts> _parts;
  int _drawCalls = 0;
  int _pictures = 0;
};

}  // namespace engine
