// Keeps the view clear. Vehicles very close to the camera are hidden, or the player would see their
// inside. Vehicles a little farther away fade, and so do bikes between the camera and the player. A
// vehicle fades as a whole, with its wheels, load and rider.
#pragma once
#include <vector>

#include "engine/render/shot.h"

namespace engine {

class ClearView {
 public:
  static constexpr float GoneFrom = 0.8f, FadesFrom = 1.8f;  // m from the camera
  // How much stays visible of a bike in front of the player.
  static constexpr float BeforeHero = 0.125f;

  void Look(const Shot& shot);
  /// Returns how much of an object is drawn, 0 to 1.
  float Share(const DrawnMesh& thing, const Bounds& bounds) const;
  /// Returns how much is drawn of the flames, sparks, lights and trails of the bike `whole`.
  float Share(const void* whole) const;

 private:
  struct Vehicle {
    const void* whole = nullptr;  // see DrawnMesh; if null, everything inside `reach` belongs to it
    Matrix4 toBody;
    Bounds reach;  // relative to the vehicle's body
    float share = 1;
  };
  static bool Holds(const Vehicle& vehicle, Vector3 place);

  std::vector<Vehicle> _faded;
};

}  // namespace engine
