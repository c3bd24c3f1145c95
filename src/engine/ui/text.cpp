/*
 * Measures a text with LayOut and draws it inside the local box of its rectangle.
 */
#include "engine/ui/text.h"

#include "engine/ui/interface.h"

namespace engine {

const Texts& Text::Language() const {
  return world.System<Interface>().Language();
}

Vector2 Text::WrittenSize() const {
  return LayOut(text, letters, Size()).size;
}

void Text::Refresh(float) {
  if (hugs) SetWidth(LayOut(text, letters, {0, Height()}).size.x);
}

void Text::Paint(Brush& brush) const {
  // Paint is const, so the rectangle's colour goes into a copy of the style.
  Letters shown = letters;
  shown.color = ShownColor();
  brush.Write(text, shown, LocalBox());
}

}  // namespace engine
