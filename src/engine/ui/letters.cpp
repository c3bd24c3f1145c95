/*
 * Turns a text into placed letters. LetterAtlas reads the measurements of the letters from a JSON
 * file and stays unchanged afterwards, so layouts can point into it. LayOut first has SetInOneLine
 * apply the tags and set the characters in one endless line. Break divides that line into ranges,
 * and LayOut picks a scale, moves each range into the box and drops letters without an image.
 * Until that last step, the lists of letters and codes have the same length, because the ranges
 * index both.
 */
#include "engine/ui/letters.h"

#include <algorithm>
#include <charconv>

#include "engine/content/json.h"
#include "engine/content/resources.h"
#include "engine/device/files.h"
#include "engine/log.h"

namespace engine {

namespace {
constexpr int Ascii = 128;
constexpr float CapitalHeight = 0.7f;
// These are keys in letters.json. Their order must match the values of Font and the two indices
// below, because faces are looked up by number.
constexpr const char* FaceNames[]{"Title", "Sentence", "Fallback", "Large"};
constexpr int Fallback = 2, Large = 3;
constexpr float LargeFrom = 180;  // units; larger letters use the finer version in the atlas
// Letters of the finer version can only have outlines thinner than this share of the letter size.
constexpr float ThinOutline = 0.045f;
}  // namespace

// --- the atlas

const LetterAtlas& LetterAtlas::Shared() {
  // The lambda catches the error itself, so the static counts as initialised and loading is tried
  // only once. The empty atlas makes Find return its blank letter.
  static const LetterAtlas atlas = [] {
    try {
      return LetterAtlas(Resources::FindFolder() / "fonts");
    } catch (const std::exception& error) {
      log::Error("text can't be shown: {}", error.what());
      return LetterAtlas();
    }
  }();
  return atlas;
}

LetterAtlas::LetterAtlas(const std::filesystem::path& folder) {
  const auto file = folder / "letters.json";
  const auto text = ReadWholeFile(file);
  if (!text) throw std::runtime_error(fmt::format("the letters are missing: {}", file.string()));
  if (!std::filesystem::exists(folder / "letters.png"))
    throw std::runtime_error(fmt::format("the picture of the letters is missing: {}",
                                         (folder / "letters.png").string()));
  const Json json = ParseJson(*text, file.string(), SameName::Refuse);
  try {
    const Vector2 atlas{json.At("width").AsFloat(), json.At("height").AsFloat()};
    for (int i = 0; i < FaceCount; ++i) {
      const Json& source = json.At(FaceNames[i]);
      Face& face = _faces[i];
      face.ascii.resize(Ascii);
      face.kerning.resize(Ascii * Ascii);
      face.lineHeight = source.At("lineHeight").AsFloat();
      const float size = source.At("size").AsFloat(), field = source.At("field").AsFloat();
      for (const Json& numbers : source.At("letters").AsArray()) {
        const auto number = [&](size_t i) { return numbers.At(i).AsFloat(); };
        // The numbers are code, advance, left, top, x and y in the picture, width and height. The
        // advance is already a share of the letter size; the lengths in pixels are divided by
        // `size` below.
        Letter letter{.advance = number(1), .field = field / size};
        if (numbers.AsArray().size() > 2) {
          const Vector2 extent{number(6), number(7)};
          const Vector2 place{number(4), number(5)};
          letter.low = Vector2{number(2), number(3) - extent.y};
          // Must come before `low` is divided, as `extent` is still in pixels.
          letter.high = (letter.low + extent) / size;
          letter.low /= size;
          // Rows of the picture count downwards, so the lower corner has the larger v.
          letter.lowUv = Vector2{place.x, place.y + extent.y} / atlas;
          letter.highUv = Vector2{place.x + extent.x, place.y} / atlas;
        }
        const auto code = static_cast<char32_t>(numbers.At(0).AsWhole());
        (code < Ascii ? face.ascii[code] : face.others[code]) = letter;
      }
      for (const auto& [pair, far] : source.At("kerning").AsObject())
        face.kerning.at(size_t(pair.at(0)) * Ascii + size_t(pair.at(1))) = far.AsFloat();
    }
  } catch (const std::exception& error) {
    throw std::runtime_error(fmt::format("{} cannot be read: {}", file.string(), error.what()));
  }
  _picture = folder / "letters.png";
}

const Letter* LetterAtlas::Face::Find(char32_t code) const {
  // Compares with the size of the list instead of Ascii, because the list is empty in an atlas
  // without files. An advance of 0 marks an ASCII letter that the face lacks.
  if (code < ascii.size()) return ascii[code].advance > 0 ? &ascii[code] : nullptr;
  const auto found = others.find(code);
  return found == others.end() ? nullptr : &found->second;
}

const Letter& LetterAtlas::Find(Font font, char32_t code, bool isLarge) const {
  if (isLarge && font == Font::Title)
    if (const Letter* letter = _faces[Large].Find(code)) return *letter;
  const Face& face = _faces[static_cast<int>(font)];
  if (const Letter* letter = face.Find(code)) return *letter;
  if (const Letter* letter = _faces[Fallback].Find(code)) return *letter;
  if (const Letter* letter = face.Find('?')) return *letter;
  // Static, because layouts keep a pointer to the result. It has no advance and no image, so
  // LayOut removes it.
  static const Letter none;
  return none;
}

float LetterAtlas::Kerning(Font font, char32_t first, char32_t second) const {
  if (first >= Ascii || second >= Ascii) return 0;
  const auto& kerning = _faces[static_cast<int>(font)].kerning;
  return kerning.empty() ? 0 : kerning[first * Ascii + second];
}

// --- reading text and tags

char32_t TakeCharacter(std::string_view& text) {
  constexpr char32_t Unreadable = 0xFFFD;
  const auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
  const uint8_t first = byte(0);
  const size_t length = first < 0x80   ? 1
                        : first < 0xC2 ? 0
                        : first < 0xE0 ? 2
                        : first < 0xF0 ? 3
                        : first < 0xF5 ? 4
                                       : 0;
  // Keeps the payload bits of the first byte. For é, bytes C3 A9, this gives 3, and the loop makes
  // (3 << 6) | 0x29 = 0xE9.
  char32_t code = length == 1 ? first : first & (0x7F >> length);
  bool isGood = length > 0 && length <= text.size();
  for (size_t i = 1; isGood && i < length; ++i) {
    isGood = (byte(i) & 0xC0) == 0x80;
    code = (code << 6) | (byte(i) & 0x3F);
  }
  // Skips just one byte of an invalid character, so that valid characters right after it are kept
  // and loops over a text still end.
  text.remove_prefix(isGood ? length : 1);
  return isGood ? code : Unreadable;
}

namespace {

struct Run {  // the colour and size that tags set for the next letters
  Color color;
  float size;
};

std::string_view Trimmed(std::string_view text) {
  while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
  while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
  return text;
}

bool ReadColor(std::string_view text, Color& color) {
  if (text.empty() || text.front() != '#' || (text.size() != 7 && text.size() != 9)) return false;
  text.remove_prefix(1);
  uint32_t number = 0;
  const auto end = std::from_chars(text.data(), text.data() + text.size(), number, 16).ptr;
  if (end != text.data() + text.size()) return false;
  const float alpha = text.size() == 8 ? static_cast<float>(number & 255) / 255 : 1;
  color = Color::Hex(text.size() == 8 ? number >> 8 : number, alpha);
  return true;
}

/// Applies the tag at the start of the text and removes it from the text. Returns false if the tag
/// is unknown.
bool TakeTag(std::string_view& text, std::vector<Run>& runs) {
  // Whenever this returns false, `text` and `runs` are unchanged, so the caller can show the `<`
  // as a normal letter.
  const size_t end = text.find('>');
  if (end == std::string_view::npos) return false;
  const std::string_view tag = Trimmed(text.substr(1, end - 1));
  Run run = runs.back();
  // Either closing tag ends the tag opened last, whichever kind it was. The first run is the
  // text's own style and must stay, because back() needs an entry.
  if (tag == "/color" || tag == "/size") {
    if (runs.size() > 1) runs.pop_back();
  } else if (tag.starts_with("color=")) {
    if (!ReadColor(Trimmed(tag.substr(6)), run.color)) return false;
    runs.push_back(run);
  } else if (tag.starts_with("size=")) {
    const std::string_view number = Trimmed(tag.substr(5));
    if (std::from_chars(number.data(), number.data() + number.size(), run.size).ec != std::errc{})
      return false;
    runs.push_back(run);
  } else {
    return false;
  }
  text.remove_prefix(end + 1);
  return true;
}

struct Line {
  size_t first, last;  // range of letters; `last` is the index after the last letter
  float width;
};

float End(const PlacedLetter& letter) {
  return letter.pen.x + letter.letter->advance * letter.size;
}

/// Places all letters in one line. Returns the size of the largest letter, or 0 if there are no
/// letters.
float SetInOneLine(std::string_view text, const Letters& style, const LetterAtlas& atlas,
                   TextLayout& layout, std::vector<char32_t>& codes) {
  thread_local std::vector<Run> runs;
  layout.letters.clear();
  codes.clear();
  runs.assign(1, {style.color, style.size});
  float pen = 0, largest = 0;
  char32_t last = 0;
  while (!text.empty()) {
    if (text.front() == '<' && style.hasTags && TakeTag(text, runs)) continue;
    const char32_t code = TakeCharacter(text);
    const Run& run = runs.back();
    // Chosen by the size before LayOut shrinks the text. At size 200, the outline must be below
    // 0.045 * 200 = 9 units.
    const bool isLarge = run.size >= LargeFrom && style.outline < ThinOutline * run.size;
    // A line break takes the place of a space, so that `letters` and `codes` stay equally long.
    // Break finds it by its code.
    const Letter& letter = atlas.Find(style.font, code == '\n' ? ' ' : code, isLarge);
    pen += atlas.Kerning(style.font, last, code) * run.size;
    layout.letters.push_back({&letter, {pen, 0}, run.size, run.color, false, false});
    codes.push_back(code);
    pen += letter.advance * run.size;
    largest = std::max(largest, run.size);
    last = code;
  }
  return largest;
}

/// Divides the text into lines. A new line starts at each line break, and at a space if the line
/// would get too long.
void Break(const TextLayout& layout, const std::vector<char32_t>& codes, float width,
           std::vector<Line>& lines) {
  lines.clear();
  // `blank` is the latest space in the current line. 0 means none, since a line is only divided at
  // a space after its first character.
  size_t first = 0, blank = 0;
  const auto close = [&](size_t last, size_t next) {
    const float start = first < last ? layout.letters[first].pen.x : 0;
    lines.push_back({first, last, first < last ? End(layout.letters[last - 1]) - start : 0});
    first = next;
    blank = 0;
  };
  for (size_t i = 0; i < codes.size(); ++i) {
    if (codes[i] == '\n') {
      close(i, i + 1);
      continue;
    }
    if (codes[i] == ' ') blank = i;
    // Goes back to the latest space when a letter ends too far right. A single word wider than
    // `width` stays whole, and LayOut shrinks the text instead.
    if (End(layout.letters[i]) - layout.letters[first].pen.x > width && blank > first)
      close(blank, blank + 1);
  }
  // Adds the last line, even for an empty text, so `lines` is never empty and lines.size() - 1
  // can't wrap around.
  close(codes.size(), codes.size());
}

}  // namespace

const TextLayout& LayOut(std::string_view text, const Letters& style, Vector2 box,
                         const LetterAtlas& atlas) {
  // These lists keep their memory between calls, because every frame lays out all texts again.
  thread_local TextLayout layout;
  thread_local std::vector<char32_t> codes;
  thread_local std::vector<Line> lines;
  float largest = SetInOneLine(text, style, atlas, layout, codes);
  if (largest == 0) largest = style.size;

  // Tries to put the text into one line, with smaller letters if necessary. If they would get too
  // small, uses several lines.
  Break(layout, codes, INFINITY, lines);
  const auto widest = [&] {
    float width = 0;
    for (const Line& line : lines) width = std::max(width, line.width);
    return width;
  };
  // A box width of 0 means no limit. A text 600 wide in a box of 400 gets 400 / 600 = 0.67.
  float scale = box.x > 0 && widest() > box.x ? box.x / widest() : 1;
  if (style.wraps && scale < style.smallest) {
    // With `smallest` at 0.7, that text is divided at 400 / 0.7 = 571 units, because widths are
    // measured before scaling. A word that is still too wide pushes the scale below `smallest`.
    scale = style.smallest;
    Break(layout, codes, box.x / scale, lines);
    if (widest() * scale > box.x) scale = box.x / widest();
  }
  const float lineHeight = atlas.LineHeight(style.font) * largest;
  // Reaches from the top of the first capitals to the last base line, without the parts below it.
  // Two lines of height 120 with letters of 100 give 120 + 70 = 190.
  const float height = lineHeight * static_cast<float>(lines.size() - 1) + CapitalHeight * largest;
  if (lines.size() > 1 && box.y > 0 && height * scale > box.y) scale = box.y / height;

  float baseLine = height / 2 - CapitalHeight * largest;
  for (const Line& line : lines) {
    // Positions in this loop are in units before scaling, so the box is divided by the scale, and
    // each pen is multiplied by it at the end.
    const float spareWidth = box.x / scale - line.width;
    float x = -box.x / scale / 2;
    if (style.align == Align::Center) x += spareWidth / 2;
    if (style.align == Align::Right) x += spareWidth;
    if (line.first < line.last) x -= layout.letters[line.first].pen.x;
    for (size_t i = line.first; i < line.last; ++i) {
      PlacedLetter& letter = layout.letters[i];
      letter.pen = Vector2{letter.pen.x + x, baseLine} * scale;
      letter.size *= scale;
      letter.startsLine = i == line.first;
      letter.endsLine = i + 1 == line.last;
    }
    baseLine -= lineHeight;
  }
  // Must come after the loop, because removing spaces shifts the indices in `lines`.
  std::erase_if(layout.letters, [](const PlacedLetter& letter) {
    return letter.letter->low == letter.letter->high;
  });
  layout.size = Vector2{widest(), height} * scale;
  layout.scale = scale;
  return layout;
}

}  // namespace engine
