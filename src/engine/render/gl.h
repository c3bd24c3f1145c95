// The thin layer over OpenGL that every room that draws shares: things that free themselves, and
// errors that can be read. Include it in .cpp files only.
//
// Only what OpenGL 3.3 core and OpenGL ES 3.0 both have. Shaders are written without a #version
// line and with `layout(location = n)` for vertex inputs.
//
// All of it needs a current context, also in destructors.
#pragma once
#include <epoxy/gl.h>

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/device/picture.h"
#include "engine/math.h"

namespace engine::gl {

/// A name given by OpenGL, freed with its owner.
template <void (*Free)(GLuint)>
class Name {
 public:
  Name() = default;
  explicit Name(GLuint id) : _id(id) {}
  Name(Name&& other) noexcept : _id(std::exchange(other._id, 0)) {}
  Name& operator=(Name&& other) noexcept {
    std::swap(_id, other._id);
    return *this;
  }
  ~Name() {
    if (_id) Free(_id);
  }
  operator GLuint() const { return _id; }

 private:
  GLuint _id = 0;
};

void FreeProgram(GLuint id);
void FreeBuffer(GLuint id);
void FreeVertexArray(GLuint id);
void FreeTexture(GLuint id);
void FreeFramebuffer(GLuint id);
void FreeRenderbuffer(GLuint id);

/// A vertex and a fragment shader. Throws with the compiler's words and the line they mean.
class Program {
 public:
  Program() = default;
  /// `defines`: names separated by spaces, such as "PER_VERTEX FOG=1".
  Program(std::string name, std::string_view vertex, std::string_view fragment,
          std::string_view defines = {});

  /// How many there have been since the start.
  static int Made();

  void Use() const { glUseProgram(_id); }
  explicit operator bool() const { return _id; }

  // Values of the program in use. A name the shader has no use for is ignored.
  void Set(std::string_view uniform, int value);
  void Set(std::string_view uniform, float value);
  void Set(std::string_view uniform, Vector2 value);
  void Set(std::string_view uniform, Vector3 value);
  void Set(std::string_view uniform, Vector4 value);
  void Set(std::string_view uniform, const Matrix4& value);
  void Set(std::string_view uniform, const Vector4* values, int count);
  void Set(std::string_view uniform, const Matrix4* values, int count);
  /// Binds it to a unit and tells the sampler.
  void SetTexture(std::string_view sampler, int unit, GLuint texture);

 private:
  GLint Place(std::string_view uniform);
  Name<FreeProgram> _id;
  std::vector<std::pair<std::string, GLint>> _places;
};

class Buffer {
 public:
  /// Replaces the whole content; frames under way keep the old one, so nothing waits.
  void Upload(GLenum target, const void* data, size_t size, GLenum usage = GL_STATIC_DRAW);
  template <class T>
  void Upload(GLenum target, const std::vector<T>& data, GLenum usage = GL_STATIC_DRAW) {
    Upload(target, data.data(), data.size() * sizeof(T), usage);
  }
  void Bind(GLenum target);
  GLuint Id() const { return _id; }
  explicit operator bool() const { return _id; }

 private:
  Name<FreeBuffer> _id;
};

class VertexArray {
 public:
  void Bind();
  /// One input of the vertex shader, from the buffer bound to GL_ARRAY_BUFFER.
  static void Floats(int location, int count, int stride, size_t offset, int perInstances = 0);
  /// Whole numbers that arrive as 0 to 1 (or -1 to 1 if signed).
  static void Shares(int location, int count, GLenum type, int stride, size_t offset,
                     int perInstances = 0);
  /// Whole numbers that stay whole.
  static void Integers(int location, int count, GLenum type, int stride, size_t offset,
                       int perInstances = 0);

 private:
  Name<FreeVertexArray> _id;
};

class Texture {
 public:
  struct Look {
    GLenum format = GL_RGBA8;  // also GL_R8, GL_RG8, GL_RGB10_A2, GL_DEPTH_COMPONENT16 or 24
    bool isSmooth = true;
    bool repeats = false;
    bool hasSmaller = false;  // a chain of halved pictures
  };
  Texture() = default;
  /// `pixels` in rows from below, 8 bits a channel; null leaves it empty.
  Texture(int width, int height, Look look, const void* pixels = nullptr);
  /// Replaces a part.
  void Write(int x, int y, int width, int height, const void* pixels);
  void Bind(int unit) const;
  /// Of the smaller ones the nearest, where two would be mixed: half the work.
  void PickOneSize();

  int Width() const { return _width; }
  int Height() const { return _height; }
  GLuint Id() const { return _id; }
  explicit operator bool() const { return _id; }

 private:
  Name<FreeTexture> _id;
  int _width = 0, _height = 0;
  Look _look;
};

/// A picture that can be drawn into, with or without depth (one of its own comes with a stencil).
/// With samples above 1 the picture is read through `ResolveTo`.
class Canvas {
 public:
  enum class Depth { None, Own, Readable };
  Canvas() = default;
  Canvas(int width, int height, Texture::Look look, Depth depth = Depth::None, int samples = 1);
  /// Its own picture over the depth of another canvas of the same size.
  Canvas(const Canvas& depthOwner, Texture::Look look);

  /// From here on drawing goes in here, all of it.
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
  Name<FreeFramebuffer> _id;
  Texture _picture, _depthPicture;
  Name<FreeRenderbuffer> _samplesBuffer, _depthBuffer;
  int _width = 0, _height = 0;
};

/// A picture file as a texture with 1 or 4 channels; colours are multiplied by opacity. Throws if
/// it cannot be read.
Texture LoadTexture(const std::filesystem::path& file, int channels, bool hasSmaller);
/// Has a thread read the file meanwhile, for whoever soon loads it as a texture. Needs no context.
void ReadAhead(const std::filesystem::path& file, int channels);
/// Begins that if nobody has.
bool HasRead(const std::filesystem::path& file, int channels);
/// The same, read once for all who hold it: atlases.
std::shared_ptr<const Texture> ShareTexture(const std::filesystem::path& file, int channels,
                                            bool hasSmaller);

/// One triangle that covers the picture. The vertex shader is FullScreen.
void DrawFullScreen();
/// Gives `uv`, 0 to 1 from the lower left.
extern const char* const FullScreen;

/// What OpenGL complained about since the last call, or nothing. For tests and tools: it waits for
/// the driver.
std::string TakeErrors();

/// What the framebuffer in use shows. Waits for it.
engine::Picture ReadPicture(int width, int height);

}  // namespace engine::gl
