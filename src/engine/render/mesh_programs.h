// The programs that draw meshes: things, road and water, for the picture, its mirror and the shadow
// map. There is one for each way in which they differ, made when it is first needed.
#pragma once
#include "engine/render/gl.h"
#include "engine/render/quality.h"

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
    Moving = 512,
    Unshaded = 1024,
  };
  /// Of one figure. Three vectors each must fit into what ES 3.0 promises.
  static constexpr int MostBones = 64;

  explicit MeshPrograms(const Quality& quality) : _quality(quality) {}

  /// `variant`: all that hold.
  gl::Program& Find(unsigned variant);

 private:
  const Quality _quality;
  std::vector<std::pair<unsigned, gl::Program>> _programs;
};

}  // namespace engine
