#include "engine/render/world_text.h"

#include <algorithm>

namespace engine {

float WorldText::Width() const {
  constexpr float SpriteGap = 0.16f;  // from the sprite to the text, as a share of the text height
  const float letterWidth = LaidOut().size.x * Size() / letters.size, spriteWidth = SpriteSize().x;
  const bool hasBoth = letterWidth > 0 && spriteWidth > 0;
  return letterWidth + spriteWidth + (hasBoth ? SpriteGap * Size() : 0);
}

const TextLayout& WorldText::LaidOut() const {
  return LayOut(text, letters, {letters.size * 100, letters.size * 2});
}

/// Returns the width and height of the sprite, m. Both are 0 if there is none.
Vector2 WorldText::SpriteSize() const {
  constexpr float SpriteHeight = 0.74f;  // as a share of the text height
  const auto* entry = sprite ? SpriteAtlas::Shared().Find(sprite) : nullptr;
  if (!entry) return {0, 0};
  return Vector2{entry->size.x / entry->size.y, 1} * (SpriteHeight * Size());
}

Bounds WorldText::WorldBounds() const {
  const float reach = Width() / 2 + Size();
  return {transform.Position() - reach, transform.Position() + reach};
}

/// Adds the sprite, which begins `left` metres from the middle.
void WorldText::AddSprite(WorldLetters& written, float left) const {
  const auto* entry = sprite ? SpriteAtlas::Shared().Find(sprite) : nullptr;
  if (!entry) return;
  const Vector2 size = SpriteSize(), low{left, -size.y / 2};
  written.letters.push_back({.low = low,
                             .high = low + size,
                             .lowUv = entry->lowUv,
                             .highUv = entry->highUv,
                             .color = tint.WithAlpha(tint.a * opacity),
                             .edge = -1});
}

void WorldText::Gather(Shot& shot) {
  if ((text.empty() && !sprite) || opacity <= 0 || letters.size <= 0) return;
  WorldLetters written{
      .place = transform.Position(), .turn = transform.Rotation(), .facesEye = facesCamera};
  const float metres = Size() / letters.size;
  const float width = Width();
  AddSprite(written, -width / 2);
  const TextLayout& layout = LaidOut();
  const Vector2 aside{(width - layout.size.x * metres) / 2, 0};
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
