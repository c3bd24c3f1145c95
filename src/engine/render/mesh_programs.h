// Shader programs that draw meshes: objects, road and water, for the frame itself, its reflection
// and the shadow map. Each variant is compiled when first needed.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"
#include "engine/render/renderer.h"

namespace engine {

class MeshPrograms {
 public:
  enum Variant : unsigned {
    Bones = 1,
    Mirrored = 2,
    SeeThrough = 4,
    Added = 8,
    Road = 16,
    Water = 32,
    DepthOnly = 64,
    Windows = 128,
    AtSpeed = 256,
    Unshaded = 512,
    Still = 1024,  // scenery
  };
  /// Largest number of bones of a figure. With three vectors for each bone, they fit the limits of
  /// OpenGL ES 3.0.
  static constexpr int MostBones = 64;

  explicit MeshPrograms(const Quality& quality) : _quality(quality) {}

  /// Returns the shader program for a combination of Variant flags, such as Road | Mirrored.
  gl::Program& Find(unsigned variant);

 private:
  const Quality _quality;
  const bool _isDrawnByProcessor = IsDrawnByProcessor();
  std::vector<std::pair<unsigned, gl::Program>> _programs;
};

}  // namespace engine
