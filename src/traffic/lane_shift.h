// A stretch of road where cars leave their usual x, for example at road works or to park. Cars move
// over gradually and come back gradually. The stretch can also lead up a ramp.
#pragma once
#include "engine/math.h"

namespace game {

struct LaneShift {
  static constexpr float Forever = 1e6f;  // m; longer than any road

  float from = 0, to = 0;  // z of the start and end
  float x = 0;             // new x of the cars, m
  float changeover = 60;   // m before and after the stretch in which cars change their line
  bool isBeside = false;   // if true, `x` is added to the car's own x
  float height = 0;        // m that a ramp lifts the cars above the road; 0 without a ramp

  /// Returns a shift from `z` to the end of the car's route.
  static LaneShift Beyond(float z, bool isOncoming, float x, float changeover) {
    return isOncoming ? LaneShift{-Forever, z, x, changeover}
                      : LaneShift{z, Forever, x, changeover};
  }

  /// Moves the stretch back when a new lap begins (see WorldLoop).
  void MoveBack(float distance) {
    from -= distance;
    to -= distance;
  }

  /// Returns the x at which a car passes `z` if it usually drives at x `own`.
  float LineAt(float z, float own) const {
    return engine::Lerp(own, isBeside ? own + x : x, ShareAt(z, changeover));
  }
  float HeightAt(float z) const {
    constexpr float RampLength = 14;  // m before the stretch, and as much behind it
    return height == 0 ? 0 : height * ShareAt(z, RampLength);
  }

 private:
  float ShareAt(float z, float length) const {
    const float come = engine::SmoothStep(0, 1, engine::InverseLerp(from - length, from, z));
    const float gone = engine::SmoothStep(0, 1, engine::InverseLerp(to, to + length, z));
    return come * (1 - gone);
  }
};

}  // namespace game
