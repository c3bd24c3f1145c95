// Hides riders' names and the text on road signs where the interface would cover them.
#pragma once
#include "engine/render/camera.h"
#include "engine/ui/rectangle.h"

namespace game {

class RHDFlipper;

/// Marks a part of the interface that may be in front of the road. Names over riders and text on
/// road signs hide behind this part.
class CoversNames : public engine::Component {
 public:
  engine::Ref<engine::Rectangle> sign;

  /// Returns the covered area. It is updated ten times a second, and empty while the part is
  /// hidden.
  const engine::Box& Area();
  /// Returns the screen area of a part. For a text, returns only the area of its letters.
  static engine::Box AreaOf(const engine::Rectangle& sign);

  /// True if any marked part covers `seen`. `seen` is an area 1 m in front of the camera, in m.
  static bool LieOver(const engine::Box& seen, const engine::Camera& eye, const RHDFlipper& mirror);

 private:
  engine::Box _place;
  int64_t _placedUntil = -1;  // number of the frame until which the area is valid
};

/// Hides the text on road signs while a part of the interface covers it.
class RoadWords : public engine::Component {
 public:
  void Constructor(const RHDFlipper& mirror) { _mirror = &mirror; }
  /// True while a road sign is near enough to read.
  bool AreReadable() const { return _areReadable; }

 protected:
  void OnLateUpdate() override;

 private:
  const RHDFlipper* _mirror = nullptr;
  bool _areReadable = false;
};

}  // namespace game
