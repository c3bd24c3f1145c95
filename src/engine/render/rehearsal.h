// Drivers compile a program when it first draws something, and that takes as long as several
// pictures. So whatever a ride may need is shown once while nobody looks: behind a curtain.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/shot.h"

namespace engine {

class Rehearsal {
 public:
  /// Adds one of each kind of thing, taken from what is there.
  void AddAll(Shot& shot);
  /// Ways in which a whole picture may be shown, each for a picture of its own.
  static std::vector<View> Views(const View& view);

 private:
  void Add(Shot& shot, DrawnMesh thing, Material::Kind kind, float ahead);

  std::vector<std::unique_ptr<Material>> _materials;
};

}  // namespace engine
