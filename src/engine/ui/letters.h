// Letters of the font atlas, and the layout of texts. Used by the user interface and by texts in
// the 3D world.
//
//   const TextLayout& text = LayOut("LEVEL <color=#FFC247>25</color>", {.size = 90}, {400, 120});
//   for (const PlacedLetter& letter : text.letters) …        // valid until the next call
//
// The atlas is created in advance by tools/letters.cpp. Each of its pixels says how far the edge of
// the letter is, so that letters are sharp at any size.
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

/// The style of a text.
struct Letters {
  float size = 100;  // units; capitals are 0.7 times as high
  Color color = Color::Hex(0xF6F1E6);
  float outline = 0;  // width in units; at most 0.15 of the letter size
  Color outlineColor = Color::Hex(0x060A16, 0.55f);
  Align align = Align::Center;
  Font font = Font::Title;
  // True to use several lines if the text would need a scale below `smallest` to fit into one line.
  bool wraps = false;
  float smallest = 0.7f;  // scale below which `wraps` starts a new line
  /// True to allow the tags `<color=#RRGGBB>…</color>` and `<size=N>…</size>`. Must be false for
  /// text typed by players.
  bool hasTags = true;
};

/// A letter in the atlas. All lengths are shares of the letter size. They are measured from the
/// start of the letter on the base line.
struct Letter {
  float advance = 0;
  // Lower left and upper right corner of the letter's image. A space has no image.
  Vector2 low{0, 0}, high{0, 0};
  Vector2 lowUv{0, 0}, highUv{0, 0};  // place of the image in the atlas, 0 to 1 from the top
  float field = 0;                    // width of the margin around the letter in its image
};

class LetterAtlas {
 public:
  /// Returns the atlas of the game. It is loaded at the first call. If its files are missing, logs
  /// one error, and texts are invisible.
  static const LetterAtlas& Shared();
  /// Loads an atlas. Throws if its files are missing or damaged.
  explicit LetterAtlas(const std::filesystem::path& folder);

  /// Returns a letter. If the font does not have it, returns the letter of another font, or a
  /// question mark. With `isLarge`, returns a finer version for large titles. The finer version
  /// only has room for thin outlines.
  const Letter& Find(Font font, char32_t code, bool isLarge = false) const;
  float Kerning(Font font, char32_t first, char32_t second) const;
  float LineHeight(Font font) const { return _faces[static_cast<int>(font)].lineHeight; }
  /// Returns the image file of the atlas, which has one channel. Returns an empty path if there is
  /// none.
  const std::filesystem::path& PictureFile() const { return _picture; }

  /// Returns the value of the distance field at a point outside a letter. `outside` is the distance
  /// from the letter's edge, as a share of the letter size. The value is 0.5 at the edge and falls
  /// to 0 outside.
  static constexpr float Edge(const Letter& letter, float outside) {
    return 0.5f - 0.5f * outside / letter.field;
  }

 private:
  struct Face {
    std::vector<Letter> ascii;
    std::unordered_map<char32_t, Letter> others;
    std::vector<float> kerning;  // extra distances between pairs of ASCII letters
    float lineHeight = 1;
    const Letter* Find(char32_t code) const;
  };
  LetterAtlas() = default;

  // The four fonts: Title, Sentence, one for letters that both lack, and a finer one for large
  // titles.
  static constexpr int FaceCount = 4;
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

/// Places the letters of a text in a box. The text gets smaller to fit into one line, or uses
/// several lines if allowed. Line breaks in the text are kept.
const TextLayout& LayOut(std::string_view text, const Letters& style, Vector2 box,
                         const LetterAtlas& atlas = LetterAtlas::Shared());

/// Removes the first character from a UTF-8 text and returns it. Returns U+FFFD if the character is
/// invalid.
char32_t TakeCharacter(std::string_view& text);

}  // namespace engine
