// Something written. Components change its public members, and the next frame shows them.
#pragma once
#include "engine/ui/rectangle.h"

namespace engine {

class Text : public Rectangle {
 public:
  std::string text;
  /// `letters.color` is not used: the text has the rectangle's colour.
  Letters letters;

  /// As wide as what is written: for rows of icons and words.
  bool hugs = false;

  /// How wide and high it is written, after shrinking.
  Vector2 WrittenSize() const;

 protected:
  void Paint(Brush& brush) const override;
  void Refresh(float realSeconds) override;
};

}  // namespace engine
