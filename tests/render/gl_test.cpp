/*
 * Checks that a shader which fails to compile throws an error leading to the mistake, and that a
 * picture drawn on a canvas can be read back.
 */
#include "engine/render/gl.h"

#include <gtest/gtest.h>

#include "render/drawing.h"

namespace engine {
namespace {

TEST(Shaders, an_error_names_the_shader_and_its_line) {
  Drawing drawing;
  try {
    gl::Program("sunset", gl::FullScreen, "in vec2 uv;\nout vec4 c;\nvoid main() { c = oops; }\n");
    FAIL() << "it compiled";
  } catch (const std::runtime_error& error) {
    const std::string text = error.what();
    EXPECT_NE(text.find("fragment shader 'sunset'"), std::string::npos) << text;
    // The message names the line of the mistake.
    EXPECT_NE(text.find(":3"), std::string::npos) << text;
    EXPECT_NE(text.find("oops"), std::string::npos) << text;
  }
}

TEST(Canvases, keep_a_picture_with_its_rows_from_the_top) {
  Drawing drawing;
  gl::Canvas canvas(4, 2, {}, gl::Canvas::Depth::Own);
  gl::Program program("halves", gl::FullScreen,
                      "in vec2 uv; out vec4 c; uniform vec4 top;\n"
                      "void main() { c = uv.y > 0.5 ? top : vec4(0, 0, 1, 1); }");
  canvas.Begin();
  program.Use();
  program.Set("top", Vector4{1, 0, 0, 1});
  // The shader has no uniform of this name. Setting it must not throw, and the check at the end
  // shows that it leaves no GL error either.
  program.Set("unknown", 3.f);
  gl::DrawFullScreen();
  const Picture picture = gl::ReadPicture(4, 2);
  // OpenGL counts rows from the bottom, so red in row 0 and blue in row 1 show that a Picture
  // starts at the top.
  EXPECT_EQ(picture.At(0, 0), (std::array<uint8_t, 3>{255, 0, 0}));
  EXPECT_EQ(picture.At(3, 1), (std::array<uint8_t, 3>{0, 0, 255}));
  EXPECT_EQ(gl::TakeErrors(), "");
}

}  // namespace
}  // namespace engine
