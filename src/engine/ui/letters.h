// Letters of the font atlas, and the layout of texts. Used by the user interface and by texts in
// the 3D world.
//
//   const TextLayout& text = LayOut("LEVEL <color=#FFC247>25</color>", {.size = 90}, {400, 120});
//   for (const PlacedLetter& letter : text.letters) …        // valid until the next call
//
// The atlas is created in advance by tools/letters.cpp. It stores the distance to the edge of each
// letter, see LetterAtlas::Edge.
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
  Title,     // capitals for numbers, titles and buttons; all digits have the same width
  Sentence,  // for sentences and typed names
};
enum class Align : uint8_t { Left, Center, Right };

/// Style of a text.
struct Letters {
  float size = 100;  // units; capitals are 0.7 times as high
  Color color = Color::Hex(0xF6F1E6);
  float outline = 0;  // units around each letter; at most 0.15 of the size
  Color outlineColor = Color::Hex(0x060A16, 0.55f);
  Align align = Align::Center;
  Font font = Font::Title;
  bool wraps = false;     // may use several lines if it would have to shrink below `smallest`
  float smallest = 0.7f;  // smallest scale, as a share of the size
  /// Allows the tags `<color=#RRGGBB>…</color>` and `<size=N>…</size>`. Switch it off for text
  /// typed by players.
  bool hasTags = true;
};

/// A letter of the atlas. Lengths are shares of the letter size, measured from its start on the
/// base line.
struct Letter {
  float advance = 0;
  Vector2 low{0, 0}, high{0, 0};      // box of the letter with its field; empty for a space
  Vector2 lowUv{0, 0}, highUv{0, 0};  // the same box in the atlas, 0 to 1, from the top
  float field = 0;                    // how far the distance field reaches beyond the letter
};

class LetterAtlas {
 public:
  /// Returns the atlas of the game, which is loaded when first needed. If its files are missing,
  /// logs one error, and texts stay empty.
  static const LetterAtlas& Shared();
  /// Throws if the files are missing or damaged.
  explicit LetterAtlas(const std::filesystem::path& folder);

  /// Returns a letter. If the font lacks it, uses a fallback font, or else a question mark.
  /// `isLarge` returns a finer version for large titles, which only has room for thin outlines.
  const Letter& Find(Font font, char32_t code, bool isLarge = false) const;
  float Kerning(Font font, char32_t first, char32_t second) const;
  float LineHeight(Font font) const { return _faces[static_cast<int>(font)].lineHeight; }
  /// Image file of the atlas, with one channel. Empty if there is none.
  const std::filesystem::path& PictureFile() const { return _picture; }

  /// Returns the value that the atlas stores at this distance outside a letter's edge. 0.5 is the
  /// edge itself, and the value rises toward the inside. The distance is a share of the letter
  /// size.
  static constexpr float Edge(const Letter& letter, float outside) {
    return 0.5f - 0.5f * outside / letter.field;
  }

 private:
  struct Face {
    std::vector<Letter> ascii;
    std::unordered_map<char32_t, Letter> others;
    std::vector<float> kerning;  // for pairs of ASCII letters
    float lineHeight = 1;
    const Letter* Find(char32_t code) const;
  };
  LetterAtlas() = default;

  static constexpr int FaceCount = 4;  // both fonts, the fallback font and large titles
  Face _faces[FaceCount];
  std::filesystem::path _picture;
};

struct PlacedLetter {
  const Letter* letter;
  Vector2 pen;  // start of the letter on the base line, relative to the middle of the box
  float size;
  Color color;
  bool startsLine, endsLine;
};

struct TextLayout {
  std::vector<PlacedLetter> letters;
  Vector2 size{0, 0};  // size of the whole text
  float scale = 1;     // below 1 if the text had to shrink
};

/// Lays out a text in a box. Shrinks it to fit into one line, or uses several lines if allowed.
/// Keeps line breaks.
const TextLayout& LayOut(std::string_view text, const Letters& style, Vector2 box,
                         const LetterAtlas& atlas = LetterAtlas::Shared());

/// Removes the first character from a UTF-8 text and returns it. Returns U+FFFD if it is damaged.
char32_t TakeCharacter(std::string_view& text);

}  // namespace engine
