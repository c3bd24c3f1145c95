// A stretch on which drivers keep to another line than their own: past road works, or to the side
// of the road to park there. They leave their own line softly, and softly come back to it. It may
// lead them up as well, over a ramp.
#pragma once
#include "engine/math.h"

namespace game {

struct LaneShift {
  static constexpr float Forever = 1e6f;  // m

  float from = 0, to = 0;  // z; all this way they keep to x
  float x = 0;             // m
  float changeover = 60;   // m before and behind
  bool isBeside = false;   // x counts from their own line
  float height = 0;        // m above the road

  /// From a place on to the end of his drive.
  static LaneShift Beyond(float z, bool isOncoming, float x, float changeover) {
    return isOncoming ? LaneShift{-Forever, z, x, changeover}
                      : LaneShift{z, Forever, x, changeover};
  }

  /// The world has moved back by so much.
  void MoveBack(float way) {
    from -= way;
    to -= way;
  }

  /// Where a driver is whose own line lies at `own`.
  float LineAt(float z, float own) const {
    return engine::Lerp(own, isBeside ? own + x : x, ShareAt(z, changeover));
  }
  float HeightAt(float z) const {
    constexpr float Ramp = 14;  // m before and behind
    return height == 0 ? 0 : height * ShareAt(z, Ramp);
  }

 private:
  float ShareAt(float z, float soft) const {
    const float come = engine::SmoothStep(0, 1, engine::InverseLerp(from - soft, from, z));
    const float gone = engine::SmoothStep(0, 1, engine::InverseLerp(to, to + soft, z));
    return come * (1 - gone);
  }
};

}  // namespace game
