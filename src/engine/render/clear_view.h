// Decides which vehicles near the camera are hidden or faint, so that nothing covers the player:
//
// 1. A vehicle is hidden while the camera touches it. Its inside would be seen.
// 2. A rival between the camera and the player is faint.
// 3. While a crash throws the player off, rivals near the camera are hidden until the next cut.
//    They would ride through the falling bike.
//
// Everything else stays solid until it leaves the picture at its edge.
#pragma once

#include <vector>

#include "engine/render/shot.h"

namespace engine {

class ClearView {
 public:
  /// How much of a rival stays visible between the camera and the player.
  static constexpr float BeforeHero = 0.125f;

  /// Decides what is hidden. Call this once for each picture.
  void Look(const Shot& shot);
  /// Returns how visible a vehicle is, from 0 (hidden) to 1 (solid). `whole` identifies it.
  float Share(const void* whole) const;

 private:
  struct Vehicle {
    const void* whole;
    float wanted = 1;  // the vehicle changes to this share within `FadeTime`
    float share = 1;
  };
  Vehicle& Find(const void* whole);

  std::vector<Vehicle> _faded;  // all vehicles that are not solid, or will not be
  double _time = 0;             // real time of the last picture, s
};

}  // namespace engine
