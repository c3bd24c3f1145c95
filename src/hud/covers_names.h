// One place, one word: what is written in the world makes way for what the interface says there.
#pragma once
#include "engine/render/camera.h"
#include "engine/ui/rectangle.h"

namespace game {

class RHDFlipper;

/// On something of the interface that may lie over the road: names over riders and words on road
/// signs make way for it.
class CoversNames : public engine::Component {
 public:
  engine::Ref<engine::Rectangle> sign;

  /// Nothing while it is not seen. Found anew ten times a second.
  const engine::Box& Place();
  /// On the virtual screen; of a text, what is written.
  static engine::Box PlaceOf(const engine::Rectangle& sign);

  /// Whether any lies over a place. `seen`: where the eye has it, in metres a metre ahead.
  static bool LieOver(const engine::Box& seen, const engine::Camera& eye, const RHDFlipper& mirror);

 private:
  engine::Box _place;
  int64_t _placedUntil = -1;  // frame
};

/// Takes the words off road signs while something of the interface lies over them.
class RoadWords : public engine::Component {
 public:
  void Constructor(const RHDFlipper& mirror) { _mirror = &mirror; }
  /// A sign is so near that one reads it.
  bool AreRead() const { return _areRead; }

 protected:
  void OnLateUpdate() override;

 private:
  const RHDFlipper* _mirror = nullptr;
  bool _areRead = false;
};

}  // namespace game
