// Letters as the atlas has them, and how a text is set from them. Everything that writes uses this:
// the interface, and names in the world above riders.
//
//   const TextLayout& text = LayOut("LEVEL <color=#FFC247>25</color>", {.size = 90}, {400, 120});
//   for (const PlacedLetter& letter : text.letters) …        // good until the next call
//
// The atlas is made ahead of time by tools/letters.cpp. It is a field of distances: see
// LetterAtlas::Edge.
#pragma once
#include <cstdint>
#include <filesystem>
#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/math.h"

namespace engine {

enum class Font : uint8_t {
  Title,     // capitals for figures, titles and buttons; all figures are equally wide
  Sentence,  // for sentences, and for names that people typed
};
enum class Align : uint8_t { Left, Center, Right };

/// How a text is written.
struct Letters {
  float size = 100;  // units; capitals are 0.7 of it
  Color color = Color::Hex(0xF6F1E6);
  float outline = 0;  // units around each letter, 0.15 of the size at most
  Color outlineColor = Color::Hex(0x060A16, 0.55f);
  Align align = Align::Center;
  Font font = Font::Title;
  bool wraps = false;     // may go on in the next line, once it has shrunk to `smallest`
  float smallest = 0.7f;  // of its size
  /// `<color=#RRGGBB>…</color>`, `<size=N>…</size>`. Off for what people typed.
  bool hasTags = true;
};

/// One letter of the atlas. Lengths are shares of the letter size, from the pen on the base line.
struct Letter {
  float advance = 0;
  Vector2 low{0, 0}, high{0, 0};      // the letter with the field around it; equal for a blank
  Vector2 lowUv{0, 0}, highUv{0, 0};  // the same in the atlas, 0 to 1; rows from the top
  float field = 0;                    // how far the field reaches beyond the letter
};

class LetterAtlas {
 public:
  /// Read when first asked for. Without its files there is one clear error, and texts stay empty.
  static const LetterAtlas& Shared();
  /// Throws if the files are missing or not what they should be.
  explicit LetterAtlas(const std::filesystem::path& folder);

  /// What the font lacks comes from a fallback; what that lacks too is a question mark.
  /// Large titles have finer letters, with room for thin outlines only.
  const Letter& Find(Font font, char32_t code, bool isLarge = false) const;
  float Kerning(Font font, char32_t first, char32_t second) const;
  float LineHeight(Font font) const { return _faces[static_cast<int>(font)].lineHeight; }
  /// One channel. Empty if there is no atlas.
  const std::filesystem::path& PictureFile() const { return _picture; }

  /// The atlas holds this value (0 to 1) at a distance outside a letter's edge, in shares of the
  /// letter size. It rises inward.
  static constexpr float Edge(const Letter& letter, float outside) {
    return 0.5f - 0.5f * outside / letter.field;
  }

 private:
  struct Face {
    std::vector<Letter> ascii;
    std::unordered_map<char32_t, Letter> others;
    std::vector<float> kerning;  // of pairs of ASCII letters
    float lineHeight = 1;
    const Letter* Find(char32_t code) const;
  };
  LetterAtlas() = default;

  static constexpr int FaceCount = 4;  // both fonts, the fallback, large titles
  Face _faces[FaceCount];
  std::filesystem::path _picture;
};

struct PlacedLetter {
  const Letter* letter;
  Vector2 pen;  // on the base line, from the middle of the box
  float size;
  Color color;
  bool startsLine, endsLine;
};

struct TextLayout {
  std::vector<PlacedLetter> letters;
  Vector2 size{0, 0};  // of what is written
  float scale = 1;     // smaller if it had to shrink
};

/// Sets a text into a box: one line, shrunk until it fits, or several. Line breaks are kept.
const TextLayout& LayOut(std::string_view text, const Letters& style, Vector2 box,
                         const LetterAtlas& atlas = LetterAtlas::Shared());

/// One character of UTF-8; `text` loses it. What cannot be read is U+FFFD.
char32_t TakeCharacter(std::string_view& text);

}  // namespace engine
