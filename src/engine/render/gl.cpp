/*
 * Turns shader text, vertex data and pixels into OpenGL objects, and draws and reads back with
 * them. Programs are compiled and linked in one step, and their uniforms are then set by name.
 * Canvases are built from textures or renderbuffers, become the target with Begin, and pass their
 * colours on with ResolveTo. All of it works through the state of the current context: objects
 * stay bound after a call, so the order of calls matters. Shaders that do not compile or link and
 * canvases that the driver refuses throw exceptions, while other errors wait until TakeErrors
 * collects them.
 */
#include "engine/render/gl.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace engine::gl {

// --- programs

namespace {

// Builds the text that goes before a shader's source. The version comes first, because GLSL allows
// nothing but comments and blanks before it. Each word of `defines` then becomes a line: "A=4 B"
// gives `#define A 4` and `#define B`.
std::string Prelude(std::string_view defines) {
  // OpenGL ES sets no default precision for floats in fragment shaders or for shadow samplers, so
  // shaders would not compile there without these lines.
  std::string text = epoxy_is_desktop_gl() ? "#version 330 core\n"
                                           : "#version 300 es\n"
                                             "precision highp float;\nprecision highp int;\n"
                                             "precision highp sampler2D;\n"
                                             "precision highp sampler2DShadow;\n";
  size_t at = 0;
  while (at < defines.size()) {
    // After the last word, `find` returns npos, which is cut to the length of the text. `at` then
    // lands one past the end and the loop stops.
    const size_t end = std::min(defines.find(' ', at), defines.size());
    std::string define(defines.substr(at, end - at));
    if (const size_t equals = define.find('='); equals != std::string::npos) define[equals] = ' ';
    if (!define.empty()) text += "#define " + define + "\n";
    at = end + 1;
  }
  // Restarts the count of lines, so that line numbers in compile errors fit the source, however
  // many defines come before it.
  return text + "#line 1\n";
}

std::string InfoLog(GLuint id, void (*length)(GLuint, GLenum, GLint*),
                    void (*read)(GLuint, GLsizei, GLsizei*, GLchar*)) {
  GLint size = 0;
  length(id, GL_INFO_LOG_LENGTH, &size);
  // The length is 0 if there is no log. One character is kept even then, and returning `c_str()`
  // cuts the text at its first null.
  std::string text(std::max(size, 1), '\0');
  read(id, size, nullptr, text.data());
  return text.c_str();
}

// Returns a shader that the caller must delete. On failure, it reads the log, deletes the shader
// itself and throws.
GLuint Compile(GLenum stage, const std::string& name, const std::string& prelude,
               std::string_view source) {
  const GLuint shader = glCreateShader(stage);
  const char* texts[] = {prelude.data(), source.data()};
  // The lengths are passed because a string_view need not end with a null.
  const GLint lengths[] = {GLint(prelude.size()), GLint(source.size())};
  glShaderSource(shader, 2, texts, lengths);
  glCompileShader(shader);
  GLint isGood = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
  if (isGood) return shader;
  const std::string words = InfoLog(
      shader, [](GLuint id, GLenum what, GLint* value) { glGetShaderiv(id, what, value); },
      [](GLuint id, GLsizei size, GLsizei* length, GLchar* text) {
        glGetShaderInfoLog(id, size, length, text);
      });
  glDeleteShader(shader);
  throw std::runtime_error(fmt::format("{} shader '{}' does not compile:\n{}",
                                       stage == GL_VERTEX_SHADER ? "vertex" : "fragment", name,
                                       words));
}

}  // namespace

namespace {
// Raised before compiling, so programs that fail count too. It never goes down.
int programsMade = 0;
}
int Program::Made() {
  return programsMade;
}

Program::Program(std::string name, std::string_view vertex, std::string_view fragment,
                 std::string_view defines) {
  ++programsMade;
  const std::string prelude = Prelude(defines);
  const GLuint vertexShader = Compile(GL_VERTEX_SHADER, name, prelude, vertex);
  GLuint fragmentShader = 0;
  // Nothing else owns the vertex shader yet, so it would leak if the fragment shader threw.
  try {
    fragmentShader = Compile(GL_FRAGMENT_SHADER, name, prelude, fragment);
  } catch (...) {
    glDeleteShader(vertexShader);
    throw;
  }
  glAttachShader(_id.Get(), vertexShader);
  glAttachShader(_id, fragmentShader);
  glLinkProgram(_id);
  // Attached shaders are only marked here and live on as long as the program needs them. Doing
  // this before the link is checked means that the exception below leaks neither.
  glDeleteShader(vertexShader);
  glDeleteShader(fragmentShader);
  GLint isGood = 0;
  glGetProgramiv(_id, GL_LINK_STATUS, &isGood);
  if (isGood) return;
  const std::string words = InfoLog(
      _id, [](GLuint id, GLenum what, GLint* value) { glGetProgramiv(id, what, value); },
      [](GLuint id, GLsizei size, GLsizei* length, GLchar* text) {
        glGetProgramInfoLog(id, size, length, text);
      });
  throw std::runtime_error(fmt::format("shaders of '{}' do not fit together:\n{}", name, words));
}

// Remembers each location after the first search, including -1 for a uniform that the shader does
// not use. OpenGL ignores values set at -1, so callers may set uniforms that some defines leave
// out.
GLint Program::Place(std::string_view uniform) {
  for (const auto& [name, place] : _places)
    if (name == uniform) return place;
  std::string name(uniform);
  const GLint place = glGetUniformLocation(_id, name.c_str());
  _places.emplace_back(std::move(name), place);
  return place;
}

// The location comes from this program, but glUniform writes to the program in use. This one must
// therefore be in use before any Set.
void Program::Set(std::string_view uniform, float value) {
  glUniform1f(Place(uniform), value);
}
void Program::Set(std::string_view uniform, Vector2 v) {
  glUniform2f(Place(uniform), v.x, v.y);
}
void Program::Set(std::string_view uniform, Vector3 v) {
  glUniform3f(Place(uniform), v.x, v.y, v.z);
}
void Program::Set(std::string_view uniform, Vector4 v) {
  glUniform4f(Place(uniform), v.x, v.y, v.z, v.w);
}
void Program::Set(std::string_view uniform, const Vector4* values, int count) {
  glUniform4fv(Place(uniform), count, &values->x);
}
// Leaves the unit untouched if the shader does not use the sampler. Otherwise the unit stays
// active, and later texture bindings go to it.
void Program::SetTexture(std::string_view sampler, int unit, GLuint texture) {
  const GLint place = Place(sampler);
  if (place < 0) return;
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, texture);
  glUniform1i(place, unit);
}

// --- buffers

void Buffer::Bind(GLenum target) {
  glBindBuffer(target, _id.Get());
}

// Replaces the whole storage, so the size may differ from the last upload and nothing of the old
// contents remains.
void Buffer::Upload(GLenum target, const void* data, size_t size, GLenum usage) {
  Bind(target);
  glBufferData(target, GLsizeiptr(size), data, usage);
}

void VertexArray::Bind() {
  glBindVertexArray(_id.Get());
}

namespace {
// With `perInstances` 0, the attribute moves on with each vertex. With 1, it moves on with each
// instance.
void Enable(int location, int perInstances) {
  glEnableVertexAttribArray(location);
  glVertexAttribDivisor(location, perInstances);
}
const void* Offset(size_t offset) {
  return reinterpret_cast<const void*>(offset);
}
}  // namespace

// OpenGL stores the attribute in the bound vertex array, together with the buffer bound to
// GL_ARRAY_BUFFER. Bind both first. `stride` and `offset` are in bytes.
void VertexArray::Floats(int location, int count, int stride, size_t offset, int perInstances) {
  Enable(location, perInstances);
  glVertexAttribPointer(location, count, GL_FLOAT, GL_FALSE, stride, Offset(offset));
}
// Whole numbers reach the shader as shares of their largest value: an unsigned byte of 51 becomes
// 51 / 255 = 0.2.
void VertexArray::Shares(int location, int count, GLenum type, int stride, size_t offset,
                         int perInstances) {
  Enable(location, perInstances);
  glVertexAttribPointer(location, count, type, GL_TRUE, stride, Offset(offset));
}
// The numbers stay integers, so the shader must declare an integer input.
void VertexArray::Integers(int location, int count, GLenum type, int stride, size_t offset,
                           int perInstances) {
  Enable(location, perInstances);
  glVertexAttribIPointer(location, count, type, stride, Offset(offset));
}

// --- textures

namespace {

/// Returns how pixels must be stored in memory to fill a texture of this format: the order of the
/// colours, and the type of the numbers.
std::pair<GLenum, GLenum> Layout(GLenum format) {
  switch (format) {
    case GL_R8:
      return {GL_RED, GL_UNSIGNED_BYTE};
    case GL_RG8:
      return {GL_RG, GL_UNSIGNED_BYTE};
    // Each pixel is one 32-bit number, with red in the lowest ten bits and alpha in the top two.
    case GL_RGB10_A2:
      return {GL_RGBA, GL_UNSIGNED_INT_2_10_10_10_REV};
    case GL_DEPTH_COMPONENT16:
      return {GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT};
    case GL_DEPTH_COMPONENT24:
      return {GL_DEPTH_COMPONENT, GL_UNSIGNED_INT};
    default:
      return {GL_RGBA, GL_UNSIGNED_BYTE};
  }
}

}  // namespace

Texture::Texture(int width, int height, Look look, const void* pixels)
    : _width(width), _height(height), _look(look) {
  glBindTexture(GL_TEXTURE_2D, _id.Get());
  const auto [layout, type] = Layout(look.format);
  // Rows follow each other without gaps. With OpenGL's default of 4, a GL_R8 image 5 pixels wide
  // would be read as if each row took 8 bytes.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexImage2D(GL_TEXTURE_2D, 0, look.format, width, height, 0, layout, type, pixels);
  const GLint filter = look.isSmooth ? GL_LINEAR : GL_NEAREST;
  const GLint wrap = look.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                  look.hasSmaller ? GL_LINEAR_MIPMAP_LINEAR : filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  // Without pixels there is nothing to shrink yet. The smaller sizes must then be generated after
  // the texture is filled and before it is sampled.
  if (look.hasSmaller && pixels) glGenerateMipmap(GL_TEXTURE_2D);
}

// Samples the nearest of the smaller sizes instead of mixing two. The texture needs those sizes,
// or it counts as incomplete.
void Texture::PickOneSize() {
  glBindTexture(GL_TEXTURE_2D, _id);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
}

// --- canvases

namespace {

void Reserve(GLuint renderbuffer, GLenum format, int width, int height, int samples) {
  glBindRenderbuffer(GL_RENDERBUFFER, renderbuffer);
  if (samples > 1)
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
  else
    glRenderbufferStorage(GL_RENDERBUFFER, format, width, height);
}

}  // namespace

// Colours go into a texture, or into a renderbuffer if there are several samples per pixel; such a
// canvas must be resolved before its image can be sampled. Depth::Readable needs a single sample,
// because its texture has only one per pixel and OpenGL refuses the mixture. The new canvas stays
// bound.
Canvas::Canvas(int width, int height, Texture::Look look, Depth depth, int samples)
    : _width(width), _height(height) {
  glBindFramebuffer(GL_FRAMEBUFFER, _id.Get());
  const bool isDepthOnly =
      look.format == GL_DEPTH_COMPONENT16 || look.format == GL_DEPTH_COMPONENT24;
  if (isDepthOnly) {
    _depthPicture = Texture(width, height, look);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _depthPicture.Id(),
                           0);
    // There is no colour to write or read. Some desktop drivers refuse the framebuffer unless it
    // says so.
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);
  } else if (samples > 1) {
    Reserve(_samplesBuffer.Get(), look.format, width, height, samples);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                              _samplesBuffer);
  } else {
    _picture = Texture(width, height, look);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _picture.Id(), 0);
  }
  if (depth == Depth::Readable) {
    // OpenGL ES cannot smooth plain depth values, so the filter must be nearest.
    _depthPicture = Texture(width, height, {.format = GL_DEPTH_COMPONENT24, .isSmooth = false});
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, _depthPicture.Id(),
                           0);
  } else if (depth == Depth::Own) {
    Reserve(_depthBuffer.Get(), GL_DEPTH24_STENCIL8, width, height, samples);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                              _depthBuffer);
  }
  Check("a canvas");
}

// Draws against the depth of another canvas without copying it, so depth written through one also
// hides things in the other. The owner must have one sample per pixel like the new texture, or
// Check throws.
Canvas::Canvas(const Canvas& depthOwner, Texture::Look look)
    : _width(depthOwner._width), _height(depthOwner._height) {
  glBindFramebuffer(GL_FRAMEBUFFER, _id.Get());
  _picture = Texture(_width, _height, look);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _picture.Id(), 0);
  if (depthOwner._depthPicture)
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D,
                           depthOwner._depthPicture.Id(), 0);
  else
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                              depthOwner._depthBuffer);
  Check("a canvas over another's depth");
}

// Looks at the framebuffer that is bound now, so call it while this canvas is still bound.
void Canvas::Check(const char* what) const {
  const GLenum status = glCheckFramebufferStatus(GL_FRAMEBUFFER);
  if (status != GL_FRAMEBUFFER_COMPLETE)
    throw std::runtime_error(fmt::format("the driver refuses {} of {} x {} pixels (0x{:x})", what,
                                         _width, _height, status));
}

void Canvas::Begin() const {
  glBindFramebuffer(GL_FRAMEBUFFER, _id);
  // The viewport belongs to the context, not to the framebuffer, so it must follow every change of
  // canvas.
  glViewport(0, 0, _width, _height);
}

// Merges the samples of each pixel into one. If this canvas has several samples, both canvases
// must have the same size. Only colours are copied, and the target stays bound for drawing without
// its viewport.
void Canvas::ResolveTo(const Canvas& target) const {
  glBindFramebuffer(GL_READ_FRAMEBUFFER, _id);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, target._id);
  glBlitFramebuffer(0, 0, _width, _height, 0, 0, target._width, target._height, GL_COLOR_BUFFER_BIT,
                    GL_NEAREST);
}

// --- queries

void Query::Begin() {
  glBeginQuery(GL_ANY_SAMPLES_PASSED, _id.Get());
}

void Query::End() {
  glEndQuery(GL_ANY_SAMPLES_PASSED);
  _isAsked = true;
}

// Does not wait for the graphics card. While the newest answer is pending, it returns the previous
// one, so the result may be some frames old.
bool Query::WasVisible() {
  GLuint isKnown = GL_FALSE;
  if (_isAsked) glGetQueryObjectuiv(_id, GL_QUERY_RESULT_AVAILABLE, &isKnown);
  if (isKnown) Wait();
  return _wasVisible;
}

void Query::Wait() {
  // Asking OpenGL for the result of a query that never ran would be an error.
  if (!_isAsked) return;
  GLuint answer = GL_FALSE;
  glGetQueryObjectuiv(_id, GL_QUERY_RESULT, &answer);
  _wasVisible = answer != GL_FALSE;
  _isAsked = false;
}

// --- full-screen drawing

const char* const FullScreen = R"(
out vec2 uv;
void main() {
  uv = vec2(gl_VertexID == 1 ? 2.0 : 0.0, gl_VertexID == 2 ? 2.0 : 0.0);
  gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
}
)";

// Draws one triangle that reaches beyond the screen. FullScreen places its corners at (-1, -1),
// (3, -1) and (-1, 3), so `uv` runs from 0 to 1 over the visible part. The program must already be
// in use.
void DrawFullScreen() {
  // Binds an empty vertex array, because OpenGL core needs one. It exists as long as its context.
  static thread_local GLuint empty = 0;
  // Also true in a new context that does not know the old id, so a new array is made there.
  if (!glIsVertexArray(empty)) {
    glGenVertexArrays(1, &empty);
  }
  glBindVertexArray(empty);
  // Turns off face culling for a moment, so that the triangle is drawn from both sides.
  const GLboolean leavesOutFaces = glIsEnabled(GL_CULL_FACE);
  if (leavesOutFaces) glDisable(GL_CULL_FACE);
  glDrawArrays(GL_TRIANGLES, 0, 3);
  if (leavesOutFaces) glEnable(GL_CULL_FACE);
}

std::string TakeErrors() {
  std::string text;
  // glGetError hands out one error per call. The limit ends the loop even if the driver never
  // stops reporting, as can happen without a working context.
  for (int i = 0; i < 16; ++i) {
    const GLenum error = glGetError();
    if (error == GL_NO_ERROR) break;
    text += fmt::format("{}0x{:x}", text.empty() ? "" : " ", error);
  }
  return text;
}

// Reads the lower left part of the framebuffer bound for reading and waits until drawing into it
// is done. Alpha is dropped.
engine::Picture ReadPicture(int width, int height) {
  // Reads four channels, because OpenGL ES would return black with three.
  std::vector<uint8_t> rgba(size_t(width) * height * 4);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
  engine::Picture picture{width, height, {}};
  picture.pixels.reserve(size_t(width) * height * 3);
  // OpenGL's first row is the bottom one, but the picture starts at the top. With a height of 3,
  // the rows are copied in the order 2, 1, 0.
  for (int y = height - 1; y >= 0; --y)
    for (int x = 0; x < width; ++x) {
      const uint8_t* pixel = &rgba[(size_t(y) * width + x) * 4];
      picture.pixels.insert(picture.pixels.end(), pixel, pixel + 3);
    }
  return picture;
}

}  // namespace engine::gl
