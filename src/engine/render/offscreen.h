// A drawing context without a window, for tests and tools.
#pragma once

namespace engine {

class OffscreenContext {
 public:
  /// Becomes the thread's current context. Throws if there is no way to draw here.
  OffscreenContext(int width = 64, int height = 64);
  ~OffscreenContext();
  OffscreenContext(const OffscreenContext&) = delete;

 private:
  void* _window;
  void* _context;
};

}  // namespace engine
