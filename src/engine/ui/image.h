// A picture: a sprite of the atlas, or a photo of its own. A fill below 1 cuts it.
#pragma once
#include "engine/ui/rectangle.h"

namespace engine {

class Image : public Rectangle {
 public:
  Sprite sprite;
  Photo photo;  // if there is no sprite
  Filling filling = Filling::Right;
  float glow = 0;           // 1: adds light and covers nothing
  bool keepsShape = false;  // as large as fits, not stretched
  bool isMirrored = false;

 protected:
  void Paint(Brush& brush) const override;

 private:
  void PaintWhole(Brush& brush) const;
};

}  // namespace engine
