// Hides riders' names, and dims the text on road signs, where the interface covers them.
#pragma once
#include "engine/render/camera.h"
#include "engine/ui/rectangle.h"

namespace game {

class RHDFlipper;

/// Marks a part of the interface. Where this part covers names, they are hidden. Where it covers
/// the text on road signs, the text is dim.
class CoversNames : public engine::Component {
 public:
  engine::Ref<engine::Rectangle> sign;

  /// Returns the area of the screen that this part of the interface covers. The area is empty while
  /// the part is hidden, and is measured ten times a second.
  const engine::Box& Area();
  /// Returns the area of a part on the screen. For a text, this is the area of its letters.
  static engine::Box AreaOf(const engine::Rectangle& sign);

  /// True if the interface covers some of the area `seen`. `seen` is in metres from the middle of
  /// the picture, measured 1 m in front of the camera.
  static bool LieOver(const engine::Box& seen, const engine::Camera& eye, const RHDFlipper& mirror);

 private:
  engine::Box _place;
  double _placeValidUntil = -1;  // real time at which `_place` is measured again, s
};

/// Dims the text on road signs while the interface covers it.
class RoadWords : public engine::Component {
 public:
  void Constructor(const RHDFlipper& mirror) { _mirror = &mirror; }
  /// True while a road sign is close enough to read.
  bool AreReadable() const { return _areReadable; }

 protected:
  void OnLateUpdate() override;

 private:
  const RHDFlipper* _mirror = nullptr;
  bool _areReadable = false;
};

}  // namespace game
