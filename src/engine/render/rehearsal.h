// Drivers compile a program when it first draws something, and that takes as long as several
// pictures. So whatever a ride may need is shown once while nobody looks: behind a curtain, one
// kind of thing after the other, in pictures as small as a stamp.
#pragma once
#include <vector>

#include "engine/render/material.h"
#include "engine/render/shot.h"

namespace engine {

class Rehearsal {
 public:
  Rehearsal();
  Rehearsal(const Rehearsal&) = delete;

  int StepsLeft() const;
  /// The next picture; it holds until the one after it.
  const Shot& Next();

 private:
  /// Both as the world has them and as what rides with the camera.
  void Add(const Mesh& mesh, float ahead, Material::Kind kind = Material::Kind::Solid);
  void AddFigure(float ahead);
  void AddEffects();
  void ShowStanding(int step);
  void ShowRiding(int look);

  Mesh _box, _house, _figure;
  std::array<Material, 5> _materials;  // by kind
  std::array<Matrix4, 1> _bones;
  Shot _shot;
  int _step = 0;
};

}  // namespace engine
