// Puts the interface on the screen: one drawing, plus one for each photo and each layer of glass.
//
//   InterfacePainter painter;                       // needs the drawing context, until it ends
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

  /// Has threads read its pictures, while a window opens.
  static void Begin();

  /// Over what is there; glass shows that blurred. Into the window, or another framebuffer.
  void Draw(const DrawList& list, const PixelArea& area, unsigned framebuffer = 0);
  /// Else a photo is missing in the first pictures, while a thread reads its file.
  bool waitsForPhotos = true;
  /// So many drawings did the last one take.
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
