// Draws a Shot: sky, wet road, shadows, reflections, speed, bloom, and what the interface needs
// to show a bike. It needs a current OpenGL context for its whole life, and knows no scene.
//
//   Renderer renderer(Quality::Full());
//   renderer.Draw(shot, {.width = 720, .height = 1280});   // into the window
//
// Afterwards the target is bound with its whole size as viewport, without blending, depth test and
// face culling: whoever draws the interface goes on from there.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

struct DrawTarget {
  unsigned framebuffer = 0;   // OpenGL's number; 0 is the window
  int width = 0, height = 0;  // pixels
  int x = 0, y = 0;           // of its lower left corner
};

/// A picture to draw into, for the interface to show. Colours are already multiplied by opacity.
class DrawnImage {
 public:
  DrawnImage(int width, int height);
  ~DrawnImage();
  DrawnImage(const DrawnImage&) = delete;

  int Width() const { return _width; }
  int Height() const { return _height; }
  /// OpenGL's numbers. Made when first asked for, so the image itself needs no context.
  unsigned Texture();
  unsigned Framebuffer();
  DrawTarget Target() { return {Framebuffer(), _width, _height}; }

 private:
  struct Parts;
  std::unique_ptr<Parts> _parts;
  int _width, _height;
};

struct DrawStatistics {
  int triangles = 0;     // of the picture itself
  int allTriangles = 0;  // with those for shadows and reflections
  int calls = 0;         // in all passes
  struct Pass {
    const char* name;
    float milliseconds;
  };
  std::vector<Pass> passes;  // only while measuring
};

/// No graphics chip draws here: only the lightest picture flows. Needs the context.
bool IsDrawnByProcessor();

class Renderer {
 public:
  explicit Renderer(Quality quality = Quality::Full());
  ~Renderer();
  Renderer(const Renderer&) = delete;

  /// Has threads work out what the first one needs, while a window opens.
  static void Begin();

  void SetQuality(const Quality& quality);

  void Draw(const Shot& shot, DrawTarget target);

  /// Of the last picture.
  const DrawStatistics& Statistics() const;
  /// Waits after each pass to time it: for benches only.
  void SetMeasuring(bool isMeasuring);

 private:
  class Work;
  std::unique_ptr<Work> _work;
};

}  // namespace engine
