// Draws all texts of the 3D world in one call.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/gl.h"
#include "engine/render/shot.h"

namespace engine {

class Lettering {
 public:
  /// Draws the texts. Returns the number of triangles.
  int Draw(const Shot& shot);

 private:
  struct Corner {
    Vector3 place;
    Vector2 uv;
    uint8_t color[4];
    float edge;
  };
  void Prepare();
  void Add(const WorldLetters& text, const View& view);

  gl::Program _program;
  std::shared_ptr<const gl::Texture> _atlas, _sprites;
  gl::VertexArray _array;
  gl::Buffer _vertices;
  std::vector<Corner> _corners;
};

}  // namespace engine
