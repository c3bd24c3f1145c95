#include "engine/ui/text.h"

namespace engine {

Vector2 Text::WrittenSize() const {
  return LayOut(text, letters, Size()).size;
}

void Text::Paint(Brush& brush) const {
  Letters shown = letters;
  shown.color = ShownColor();
  brush.Write(text, shown, LocalBox());
}

}  // namespace engine
