// A stretch of road where cars leave their usual x, for example at road works or to park. Cars move
// over gradually and come back gradually. The stretch can also lead up a ramp.
#pragma once
#include "engine/math.h"

namespace game {

struct LaneShift {
  static constexpr float Forever = 1e6f;  // m; longer than any road

  float from = 0, to = 0;  // z where the stretch begins and ends, m
  float x = 0;             // x at which cars drive on this stretch, m
  float changeover = 60;   // m in which cars move over before the stretch, and back after it
  bool isBeside = false;   // if true, `x` is added to the car's own x
  float height = 0;        // how far a ramp lifts the cars above the road, m; 0 without a ramp

  /// Returns a stretch that begins when the car reaches `z` and lasts until the end of its route.
  static LaneShift Beyond(float z, bool isOncoming, float x, float changeover) {
    return isOncoming ? LaneShift{-Forever, z, x, changeover}
                      : LaneShift{z, Forever, x, changeover};
  }

  /// Moves this stretch of road back by one lap when a new lap begins (see WorldLoop).
  void MoveBack(float distance) {
    from -= distance;
    to -= distance;
  }

  /// Returns the x of a car when it is at `z`. `own` is its usual x.
  float LineAt(float z, float own) const {
    return engine::Lerp(own, isBeside ? own + x : x, ShareAt(z, changeover));
  }
  float HeightAt(float z) const {
    // Length of the ramp up to the raised road, and of the ramp down from it, m.
    constexpr float RampLength = 14;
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
