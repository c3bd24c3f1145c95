// Keeps the view of the player clear. Vehicles very close to the camera are hidden, because the
// player would see their inside. They do not stay half transparent, because that looks like a
// mistake. Only bikes between the camera and the player are drawn faintly, each as a whole, with
// its wheels and rider.
#pragma once

#include <vector>

#include "engine/render/shot.h"

namespace engine {

class ClearView {
 public:
  static constexpr float GoneFrom = 0.8f;      // m from the camera; closer objects are invisible
  static constexpr float BikeGoneFrom = 1.4f;  // the same for bikes with their riders
  // m from the camera; hidden bikes appear again beyond this distance. Closer riders who were
  // thrown off their bikes fade.
  static constexpr float FadesFrom = 1.8f;
  // How much of a bike stays visible if it hides the player.
  static constexpr float BeforeHero = 0.125f;

  void Look(const Shot& shot);
  /// Returns how visible an object is, from 0 (hidden) to 1 (solid).
  float Share(const DrawnMesh& thing, const Bounds& bounds) const;
  /// Returns how visible a bike's flames, sparks, lights and trails are, from 0 to 1. `whole`
  /// identifies the bike.
  float Share(const void* whole) const;

 private:
  struct Vehicle {
    // Identifies the vehicle: all its parts have the same `whole`. A part without a `whole` belongs
    // to the vehicle if it is inside `reach`.
    const void* whole = nullptr;
    Matrix4 toBody;
    Bounds reach;  // space that the vehicle's parts take up, relative to its body
    float share = 1;
  };
  static bool Holds(const Vehicle& vehicle, Vector3 place);
  /// Returns how much the visibility of a bike may change in this frame. If a push suddenly moves a
  /// rival in front of the player, the rival then fades instead of blinking.
  float LargestChange(const Shot& shot);

  std::vector<Vehicle> _faded;
  double _time = 0;  // when the last frame was drawn, s
};

}  // namespace engine
