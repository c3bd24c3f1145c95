// Darkens the screen except for one element. Only this element can be touched. Used for lessons. A
// frame and a hand point at the element, and a text explains it.
//
//   spotlight->SetHole(game::BoxOf(*button));     // the text places itself
#pragma once
#include <array>

#include "engine/ui/ui.h"

namespace game {

/// Returns the element's box on the screen.
engine::Box BoxOf(const engine::Rectangle& element);

class Spotlight : public engine::Rectangle {
 public:
  // --- set by the template
  // The dark areas above, below, left and right of the element.
  std::array<engine::Ref<engine::Rectangle>, 4> night;
  engine::Ref<engine::Rectangle> lid;  // covers the element while it must not be touched
  engine::Ref<engine::Rectangle> frame, hand, words;
  engine::Ref<engine::Rectangle> wayOut;  // optional button below the text, which ends the lesson
  /// Optional. The text stays above this line, so that it does not hide important parts of the
  /// screen.
  engine::Ref<engine::Rectangle> line;

  void SetHole(const engine::Box& hole) { _hole = hole; }
  const engine::Box& Hole() const { return _hole; }
  void SetLocked(bool isLocked) { lid->touch = isLocked; }

 protected:
  void Refresh(float realSeconds) override;

 private:
  engine::Box _hole{0, 0, 1440, 2560};
};

}  // namespace game
