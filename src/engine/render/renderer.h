// Draws a Shot: sky, wet road, shadows, reflections, speed blur, bloom, and the bikes shown in the
// user interface. A Renderer needs a current OpenGL context as long as it exists. It does not know
// the scene.
//
//   Renderer renderer(Quality::Full());
//   renderer.Draw(shot, {.width = 720, .height = 1280});   // into the window
//
// Afterwards the target is still bound, with its whole size as viewport. Blending, depth test and
// face culling are off, ready for drawing the user interface.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/quality.h"
#include "engine/render/shot.h"

namespace engine {

struct DrawTarget {
  unsigned framebuffer = 0;   // OpenGL number; 0 is the window
  int width = 0, height = 0;  // size in pixels
  int x = 0, y = 0;           // position of the lower left corner, in pixels
};

/// An image that the renderer draws and the user interface shows. Its colours are multiplied by
/// their opacity.
class DrawnImage {
 public:
  DrawnImage(int width, int height);
  ~DrawnImage();
  DrawnImage(const DrawnImage&) = delete;

  int Width() const { return _width; }
  int Height() const { return _height; }
  /// Changes the size. The old content is lost.
  void Resize(int width, int height);
  // The next two functions return the OpenGL numbers of texture and framebuffer. The first call
  // creates both, so the constructor needs no OpenGL context.
  unsigned Texture();
  unsigned Framebuffer();
  DrawTarget Target() { return {Framebuffer(), _width, _height}; }

 private:
  struct Parts;
  std::unique_ptr<Parts> _parts;
  int _width, _height;
};

struct DrawStatistics {
  int triangles = 0;     // triangles in the frame, without shadows and reflections
  int allTriangles = 0;  // triangles including shadows and reflections
  int calls = 0;         // number of draw calls in all passes
  struct Pass {
    const char* name;
    float milliseconds;
  };
  std::vector<Pass> passes;  // only filled while measuring
};

/// True if there is no graphics chip. Then only the lightest quality runs smoothly. Needs an OpenGL
/// context.
bool IsDrawnByProcessor();

class Renderer {
 public:
  explicit Renderer(Quality quality = Quality::Full());
  ~Renderer();
  Renderer(const Renderer&) = delete;

  /// Starts to compute the noise texture in another thread. Call this before you open the window,
  /// so that both happen at the same time.
  static void Begin();

  /// Returns true if the quality needs new shaders.
  bool SetQuality(const Quality& quality);

  void Draw(const Shot& shot, DrawTarget target);

  /// Returns the statistics of the last frame.
  const DrawStatistics& Statistics() const;
  /// Sets whether the time of each pass is measured. Measuring makes drawing slower, so it is only
  /// for benchmarks.
  void SetMeasuring(bool isMeasuring);

 private:
  class Work;
  std::unique_ptr<Work> _work;
};

}  // namespace engine
