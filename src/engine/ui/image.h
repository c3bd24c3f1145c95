// An image: a sprite from the atlas, or a photo. A `fill` below 1 shows only a part of it.
#pragma once
#include "engine/ui/rectangle.h"

namespace engine {

class Image : public Rectangle {
 public:
  Sprite sprite;
  Photo photo;  // used if there is no sprite
  Filling filling = Filling::Right;
  float glow = 0;           // 1: adds light instead of covering
  bool keepsShape = false;  // keeps its proportions instead of being stretched
  bool isMirrored = false;

 protected:
  void Paint(Brush& brush) const override;

 private:
  void PaintWhole(Brush& brush) const;
};

}  // namespace engine
