// Draws every kind of object once, in tiny images behind a loading screen. Drivers compile a shader
// when it is first used, which takes as long as several frames. Without this preparation, the race
// would stutter.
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
  /// Returns the next scene to draw. It is valid until the next call.
  const Shot& Next();

 private:
  /// Adds the mesh twice: once blurred by speed and once sharp.
  void Add(const Mesh& mesh, float ahead, Material::Kind kind = Material::Kind::Solid);
  void AddFigure(float ahead);
  void FadeAll();
  void AddEffects();
  void ShowStanding(int step);
  void ShowRiding(int look);

  Mesh _box, _house, _figure;
  std::array<Material, 5> _materials;  // one material for each Material::Kind
  Material _paint;                     // material of vehicles
  std::array<Matrix4, 1> _bones;
  Shot _shot;
  int _step = 0;
};

}  // namespace engine
