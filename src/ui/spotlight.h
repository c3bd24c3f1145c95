// Used in lessons. Darkens the whole screen except for one element, and only this element can be
// touched. A frame and a hand point at the element, and a text explains it.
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
  std::array<engine::Ref<engine::Rectangle>, 4> night;  // dark areas around the element
  engine::Ref<engine::Rectangle> lid;  // covers the element while the player must not touch it
  engine::Ref<engine::Rectangle> frame, hand, words;
  engine::Ref<engine::Rectangle> wayOut;  // optional button below the text; ends the lesson
  /// Optional. The text stays above this element. Set it if the text would otherwise cover
  /// something that the player should see.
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
