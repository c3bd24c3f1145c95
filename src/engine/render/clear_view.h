// Keeps the view clear. A vehicle that the eye comes into is not drawn, or one would see it from
// inside; one that passes close by fades. So does a bike that comes between the eye and the hero.
// It is decided for each vehicle as a whole, with its wheels, its load and whoever sits on it.
#pragma once
#include <vector>

#include "engine/render/shot.h"

namespace engine {

class ClearView {
 public:
  static constexpr float GoneFrom = 0.8f, FadesFrom = 1.8f;  // m from the eye to its body
  static constexpr float BeforeHero = 0.125f;                // what is left of it there

  void Look(const Shot& shot);
  /// How much of a thing is drawn, 0 to 1.
  float Share(const DrawnMesh& thing, const Bounds& bounds) const;
  /// The same of flames, sparks, lights and trails, by the bike that they come from.
  float Share(const void* whole) const;

 private:
  struct Vehicle {
    const void* whole = nullptr;  // see DrawnMesh; none: what is within its reach belongs to it
    Matrix4 toBody;
    Bounds reach;  // seen from its body
    float share = 1;
  };
  static bool Holds(const Vehicle& vehicle, Vector3 place);

  std::vector<Vehicle> _faded;
};

}  // namespace engine
