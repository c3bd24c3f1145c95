// Shows an image: a sprite from the atlas, or a photo. With a `fill` below 1, only a part of the
// image is visible.
#pragma once
#include "engine/ui/rectangle.h"

namespace engine {

class Image : public Rectangle {
 public:
  Sprite sprite;
  Photo photo;  // used if there is no sprite
  Filling filling = Filling::Right;
  float glow = 0;           // 0: covers what is behind; 1: adds light to it
  bool keepsShape = false;  // true to keep the image's proportions instead of stretching it
  bool isMirrored = false;

 protected:
  void Paint(Brush& brush) const override;

 private:
  void PaintWhole(Brush& brush) const;
  void PaintSector(Brush& brush, float share) const;
};

}  // namespace engine
