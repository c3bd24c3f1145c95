/*
 * Draws a small scene through the whole Renderer on an OpenGL ES 3.0 context, once for each of
 * three qualities, and checks for GL errors and a plausible picture. PhoneContext provides the
 * context and EveryKind the scene. The context has to exist before the first Renderer and outlive
 * the last one. Where the driver offers no such context, the test is skipped.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/render/gl.h"
#include "engine/render/mesh_builder.h"
#include "engine/render/renderer.h"

namespace engine {
namespace {

/// Prepares OpenGL ES 3.0 for drawing, as on a phone.
class PhoneContext {
 public:
  PhoneContext() {
    // SDL picks its video driver during initialisation, so the hint must come first.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    _window = SDL_CreateWindow("", 0, 0, 90, 160, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
    // Without a window there is no context either. IsThere() then returns false, and the
    // destructor skips both.
    _context = _window ? SDL_GL_CreateContext(_window) : nullptr;
  }
  ~PhoneContext() {
    if (_context) SDL_GL_DeleteContext(_context);
    if (_window) SDL_DestroyWindow(_window);
    // The attributes are global in SDL. Without this reset, a later test in the same process would
    // ask for OpenGL ES too.
    SDL_GL_ResetAttributes();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  bool IsThere() const { return _context; }

 private:
  SDL_Window* _window;
  SDL_GLContext _context;
};

/// A scene with one object of each kind, so that all shaders are compiled.
class EveryKind {
 public:
  EveryKind() {
    MeshBuilder builder;
    builder.surface = Surface::Ground;
    builder.Quad({-9, 0, 0}, {-9, 0, 90}, {9, 0, 90}, {9, 0, 0});
    builder.surface = Surface::Metal;
    builder.Box({0, 1, 9}, {1, 1, 1});
    _mesh = builder.Build();
    _figure = *_mesh;
    // Ties each vertex to bone 0 with the full weight of 255. That bone's matrix is the identity,
    // so the figure stays where the mesh is.
    _figure.bones.assign(_figure.vertices.size(), {{0, 0, 0, 0}, {255, 0, 0, 0}});
    _figure.Refresh();
    for (const auto kind : {Material::Kind::Solid, Material::Kind::Road, Material::Kind::Water,
                            Material::Kind::SeeThrough, Material::Kind::Light})
      _materials.emplace_back().kind = kind;
  }

  // The shot points to the mesh, the figure and the materials in this object, so it must not
  // outlive it.
  Shot Take() const {
    Shot shot;
    shot.view.eye.position = {0, 2, 0};
    shot.view.travel = {0, 0, 0.5f};
    for (const Material& material : _materials)
      shot.meshes.push_back({.mesh = _mesh.get(), .material = &material, .shade = Shade::Cast});
    shot.meshes.push_back({.mesh = &_figure, .bones = _bones, .isSharp = true});
    shot.specks.push_back({.place = {1, 1, 5}});
    shot.specks.push_back({.place = {1, 1, 5}, .glow = 0});
    shot.texts.push_back({.place = {0, 2, 5}, .letters = {{.high = {1, 1}, .highUv = {1, 1}}}});
    return shot;
  }

 private:
  std::shared_ptr<Mesh> _mesh;
  Mesh _figure;
  std::vector<Material> _materials;
  std::array<Matrix4, 1> _bones{Matrix4(1)};
};

TEST(Phones, draw_every_quality_without_errors) {
  PhoneContext phone;
  if (!phone.IsThere()) GTEST_SKIP() << "this driver has no OpenGL ES";
  // Makes sure that the driver did not hand out a desktop context instead, which would accept
  // other shaders.
  ASSERT_FALSE(epoxy_is_desktop_gl());
  const EveryKind things;
  Quality smooth = Quality::Full();
  smooth.samples = 4;
  for (const Quality& quality : {Quality::Full(), smooth, Quality::Lightest()}) {
    Renderer renderer(quality);
    // Draws twice, so that errors which need a picture before them show up too.
    for (int i = 0; i < 2; ++i) renderer.Draw(things.Take(), {.width = 90, .height = 160});
    EXPECT_EQ(gl::TakeErrors(), "");
    const Picture picture = gl::ReadPicture(90, 160);
    EXPECT_GT(picture.At(45, 70)[0], 60);  // the middle of the picture shows the red evening sky
  }
}

}  // namespace
}  // namespace engine
