#include "engine/render/world_text.h"

#include <algorithm>

namespace engine {

Bounds WorldText::WorldBounds() const {
  // Estimates the size of the text, assuming wide letters. If the estimate is too large, an
  // invisible text may be drawn, which does no harm.
  const float reach = Size() * (1 + 0.4f * float(text.size()));
  return {transform.Position() - reach, transform.Position() + reach};
}

/// Adds the sprite. Sprite and text are centred together. Returns how far the text moves to the
/// right.
float WorldText::AddSprite(WorldLetters& written, float textWidth) const {
  const auto* entry = sprite ? SpriteAtlas::Shared().Find(sprite) : nullptr;
  if (!entry) return 0;
  // Height of the sprite and its gap to the text, as shares of the text height.
  constexpr float SpriteHeight = 0.74f, SpriteGap = 0.16f;
  const float high = SpriteHeight * Size(), wide = high * entry->size.x / entry->size.y;
  const float gap = textWidth > 0 ? SpriteGap * Size() : 0;
  const Vector2 middle{-(textWidth + gap) / 2, 0}, half{wide / 2, high / 2};
  written.letters.push_back({.low = middle - half,
                             .high = middle + half,
                             .lowUv = entry->lowUv,
                             .highUv = entry->highUv,
                             .color = tint.WithAlpha(tint.a * opacity),
                             .edge = -1});
  return (wide + gap) / 2;
}

void WorldText::Gather(Shot& shot) {
  if ((text.empty() && !sprite) || opacity <= 0 || letters.size <= 0) return;
  WorldLetters written{
      .place = transform.Position(), .turn = transform.Rotation(), .facesEye = facesCamera};
  const float metres = Size() / letters.size;
  const Vector2 box{letters.size * 100, letters.size * 2};
  const TextLayout& layout = LayOut(text, letters, box);
  const Vector2 aside{AddSprite(written, layout.size.x * metres), 0};
  const auto write = [&](float outline, Color color) {
    for (const PlacedLetter& placed : layout.letters) {
      const Letter& letter = *placed.letter;
      if (letter.low == letter.high) continue;
      const float outside = std::min(outline / placed.size, letter.field * 0.95f);
      const Color ink = outline > 0 ? color : placed.color;
      Vector2 low = letter.low, high = letter.high, lowUv = letter.lowUv, highUv = letter.highUv;
      // Cuts transparent outlines, because they must not overlap the next letter.
      if (outline > 0) {
        const float wide = (highUv.x - lowUv.x) / (high.x - low.x);
        const float left = placed.startsLine ? low.x : std::max(low.x, 0.f);
        const float right = placed.endsLine ? high.x : std::min(high.x, letter.advance);
        lowUv.x += (left - low.x) * wide;
        highUv.x += (right - high.x) * wide;
        low.x = left;
        high.x = right;
      }
      written.letters.push_back({.low = (placed.pen + low * placed.size) * metres + aside,
                                 .high = (placed.pen + high * placed.size) * metres + aside,
                                 .lowUv = lowUv,
                                 .highUv = highUv,
                                 .color = ink.WithAlpha(ink.a * opacity),
                                 .edge = LetterAtlas::Edge(letter, outside)});
    }
  };
  // Draws all outlines first, so that no outline covers the previous letter.
  if (letters.outline > 0) write(letters.outline * layout.scale, letters.outlineColor);
  write(0, {});
  shot.texts.push_back(std::move(written));
}

}  // namespace engine
