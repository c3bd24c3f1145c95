// Hides names and the words on road signs where a text of the interface would cover them.
#pragma once
#include "engine/render/camera.h"
#include "engine/ui/rectangle.h"

namespace game {

class RHDFlipper;

/// Marks a part of the interface that may lie over the road. Names over riders and words on road
/// signs hide behind it.
class CoversNames : public engine::Component {
 public:
  engine::Ref<engine::Rectangle> sign;

  /// Returns the covered area, updated ten times a second. Empty while the part is hidden.
  const engine::Box& Area();
  /// Returns a part's area on the virtual screen. For a text, only the written part counts.
  static engine::Box AreaOf(const engine::Rectangle& sign);

  /// Tells whether any marked part covers `seen`, an area 1 m in front of the camera, in m.
  static bool LieOver(const engine::Box& seen, const engine::Camera& eye, const RHDFlipper& mirror);

 private:
  engine::Box _place;
  int64_t _placedUntil = -1;  // frame
};

/// Hides the words on road signs while a part of the interface covers them.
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
