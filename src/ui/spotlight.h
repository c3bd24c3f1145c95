// Night over the whole screen but for one place, which alone can be touched: for lessons. A frame
// and a hand show it, words say why.
//
//   spotlight->SetHole(game::BoxOf(*button));     // the words find their place by themselves
#pragma once
#include <array>

#include "engine/ui/ui.h"

namespace game {

/// Where an element is seen on the screen.
engine::Box BoxOf(const engine::Rectangle& element);

class Spotlight : public engine::Rectangle {
 public:
  // --- set by the template
  std::array<engine::Ref<engine::Rectangle>, 4> night;  // above, below, left and right of it
  engine::Ref<engine::Rectangle> lid;  // over it, as long as nothing may be pressed
  engine::Ref<engine::Rectangle> frame, hand, words;
  engine::Ref<engine::Rectangle> wayOut;  // below the words; may be none
  /// The words stand above this line, where they cover nothing that is read; none: wherever the
  /// place is.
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
