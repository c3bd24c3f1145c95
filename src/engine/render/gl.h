// Small classes around OpenGL for all code that draws. Their objects free themselves, and their
// errors are readable. Headers outside engine/render/ do not include this file.
//
// Use only functions that both OpenGL 3.3 core and OpenGL ES 3.0 have. Shaders are written without
// a #version line, and with `layout(location = n)` for vertex inputs.
//
// Everything here needs a current OpenGL context, even destructors.
#pragma once
#include <epoxy/gl.h>

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/device/picture.h"
#include "engine/math.h"

namespace engine::gl {

/// An OpenGL object. `Get` creates it, and it is deleted together with its C++ object. `Create` and
/// `Delete` are OpenGL's functions for this kind of object.
template <auto& Create, auto& Delete>
class Name {
 public:
  Name() = default;
  Name(Name&& other) noexcept : _id(std::exchange(other._id, 0)) {}
  Name& operator=(Name&& other) noexcept {
    std::swap(_id, other._id);
    return *this;
  }
  ~Name() {
    if (_id) Delete(1, &_id);
  }
  GLuint Get() {
    if (!_id) Create(1, &_id);
    return _id;
  }
  /// Returns OpenGL's number of the object, or 0 if the object does not exist yet.
  operator GLuint() const { return _id; }

 private:
  GLuint _id = 0;
};

// OpenGL creates and deletes shader programs one at a time. These functions do it in the form that
// Name needs.
inline void CreatePrograms(GLsizei, GLuint* id) {
  *id = glCreateProgram();
}
inline void DeletePrograms(GLsizei, const GLuint* id) {
  glDeleteProgram(*id);
}

/// A vertex shader and a fragment shader. If they do not compile, throws an error with the
/// compiler's message and the line.
class Program {
 public:
  Program() = default;
  /// Compiles a program. `defines` are names separated by spaces, such as "PER_VERTEX FOG=1".
  Program(std::string name, std::string_view vertex, std::string_view fragment,
          std::string_view defines = {});

  /// Returns the number of programs created since the start.
  static int Made();

  void Use() const { glUseProgram(_id); }
  explicit operator bool() const { return _id; }

  void Set(std::string_view uniform, float value);
  void Set(std::string_view uniform, Vector2 value);
  void Set(std::string_view uniform, Vector3 value);
  void Set(std::string_view uniform, Vector4 value);
  void Set(std::string_view uniform, const Vector4* values, int count);
  /// Binds the texture to a unit and assigns it to the sampler.
  void SetTexture(std::string_view sampler, int unit, GLuint texture);

 private:
  GLint Place(std::string_view uniform);
  Name<CreatePrograms, DeletePrograms> _id;
  std::vector<std::pair<std::string, GLint>> _places;
};

class Buffer {
 public:
  /// Replaces the whole content. Does not wait for the graphics card: frames that are still being
  /// drawn keep the old data.
  void Upload(GLenum target, const void* data, size_t size, GLenum usage = GL_STATIC_DRAW);
  template <class T>
  void Upload(GLenum target, const std::vector<T>& data, GLenum usage = GL_STATIC_DRAW) {
    Upload(target, data.data(), data.size() * sizeof(T), usage);
  }
  void Bind(GLenum target);
  GLuint Id() const { return _id; }
  explicit operator bool() const { return _id; }

 private:
  Name<glGenBuffers, glDeleteBuffers> _id;
};

class VertexArray {
 public:
  void Bind();
  /// Describes an input of the vertex shader that reads floats from the buffer bound to
  /// GL_ARRAY_BUFFER.
  static void Floats(int location, int count, int stride, size_t offset, int perInstances = 0);
  /// Describes an input that is stored as integers. The shader reads it as 0 to 1 (signed: -1 to
  /// 1).
  static void Shares(int location, int count, GLenum type, int stride, size_t offset,
                     int perInstances = 0);
  /// Describes an input that is stored as integers. The shader reads it as integers.
  static void Integers(int location, int count, GLenum type, int stride, size_t offset,
                       int perInstances = 0);

 private:
  Name<glGenVertexArrays, glDeleteVertexArrays> _id;
};

class Texture {
 public:
  struct Look {
    // Can also be GL_R8, GL_RG8, GL_RGB10_A2, GL_DEPTH_COMPONENT16 or GL_DEPTH_COMPONENT24.
    GLenum format = GL_RGBA8;
    bool isSmooth = true;
    bool repeats = false;
    bool hasSmaller = false;  // also stores smaller copies (mipmaps)
  };
  Texture() = default;
  /// Creates a texture. `pixels` starts with the lowest row and has 8 bits per channel. If it is
  /// null, the texture is empty.
  Texture(int width, int height, Look look, const void* pixels = nullptr);
  /// Reads only the nearest of the smaller copies (mipmaps) instead of mixing two. This halves the
  /// work.
  void PickOneSize();

  int Width() const { return _width; }
  int Height() const { return _height; }
  GLuint Id() const { return _id; }
  explicit operator bool() const { return _id; }

 private:
  Name<glGenTextures, glDeleteTextures> _id;
  int _width = 0, _height = 0;
  Look _look;
};

/// A texture to draw into, with or without depth. A canvas with its own depth also has a stencil.
/// If it has several samples per pixel, call `ResolveTo` to read the result.
class Canvas {
 public:
  enum class Depth { None, Own, Readable };
  Canvas() = default;
  Canvas(int width, int height, Texture::Look look, Depth depth = Depth::None, int samples = 1);
  /// Creates a canvas that shares the depth of another canvas of the same size.
  Canvas(const Canvas& depthOwner, Texture::Look look);

  /// Selects this canvas: everything that is drawn from now on goes into it.
  void Begin() const;
  void ResolveTo(const Canvas& target) const;

  const Texture& Picture() const { return _picture; }
  const Texture& DepthPicture() const { return _depthPicture; }
  GLuint Id() const { return _id; }
  int Width() const { return _width; }
  int Height() const { return _height; }
  explicit operator bool() const { return _id; }

 private:
  void Check(const char* what) const;
  Name<glGenFramebuffers, glDeleteFramebuffers> _id;
  Texture _picture, _depthPicture;
  Name<glGenRenderbuffers, glDeleteRenderbuffers> _samplesBuffer, _depthBuffer;
  int _width = 0, _height = 0;
};

/// Tells whether anything that was drawn is visible, without waiting for the answer.
class Query {
 public:
  /// Draws something and asks whether a pixel of it was visible. Does nothing while the last answer
  /// is still missing.
  void Ask(const auto& draw) {
    if (_isAsked) return;
    Begin();
    draw();
    End();
  }
  /// True if the drawing was visible when last checked. Also true until the first check is done.
  bool WasVisible();
  /// Waits for the answer if it is still missing. This stops the program until all is drawn.
  void Wait();

 private:
  void Begin();
  void End();

  Name<glGenQueries, glDeleteQueries> _id;
  bool _isAsked = false, _wasVisible = true;
};

/// Draws one triangle that covers the whole target. Use FullScreen as vertex shader.
void DrawFullScreen();
/// A vertex shader that provides `uv`, which is 0 to 1 from the lower left corner.
extern const char* const FullScreen;

/// Returns OpenGL's errors since the last call. Waits for the driver, so use it only in tests and
/// tools.
std::string TakeErrors();

/// Reads the pixels of the current framebuffer. Waits until they are drawn.
engine::Picture ReadPicture(int width, int height);

}  // namespace engine::gl
