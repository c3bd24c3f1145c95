/*
 * Creates a hidden SDL window with an OpenGL 3.3 core context, and releases both together with
 * SDL's video part.
 */
#include "engine/render/offscreen.h"

#include <SDL.h>
#include <fmt/format.h>

#include <stdexcept>

namespace engine {

OffscreenContext::OffscreenContext(int width, int height) {
  // Must come before SDL_InitSubSystem, which chooses the video driver.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
    throw std::runtime_error(fmt::format("no offscreen drawing: {}", SDL_GetError()));
  // SDL reads these attributes when it creates the window and the context, so they are set first.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  _window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
  _context = _window ? SDL_GL_CreateContext(static_cast<SDL_Window*>(_window)) : nullptr;
  if (!_context)
    throw std::runtime_error(fmt::format("no offscreen drawing context: {}", SDL_GetError()));
}

// Releases in reverse order, because the context belongs to the window.
OffscreenContext::~OffscreenContext() {
  SDL_GL_DeleteContext(_context);
  SDL_DestroyWindow(static_cast<SDL_Window*>(_window));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}  // namespace engine
