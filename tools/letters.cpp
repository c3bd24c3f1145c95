// Draws all letters of the game into one image: assets/fonts/letters.png, with letters.json. Run it
// after a change of the fonts or of the characters below, and commit both files. Needs the fonts
// Bebas Neue, Play and Noto Sans.
//
//   build/tool_letters [folder of the fonts]
//
// A pixel of this image does not store a colour, but its distance from the edge of the letter. So
// one image is enough for all text sizes and outlines. The value 0.5 is the edge itself. `field` is
// the largest distance that can be stored, as a share of the letter size. A smaller `field` gives
// finer edges, but only room for thin outlines. The font "Large" for titles and numbers has it.
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H
#include <hb-ft.h>
#include <hb.h>
#include <stb_image_write.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

#include "engine/log.h"

namespace {

constexpr int AtlasWidth = 2048;
/// In the font Play, this letter is too close to the next one. So it gets more space.
constexpr char32_t RunsIntoTheNext = U'ъ';

struct Range {
  char32_t first, last;
};
/// The characters that the game can show: Latin, Greek, Cyrillic and Vietnamese letters,
/// punctuation, and signs such as currencies, arrows and squares.
constexpr Range Characters[]{{0x20, 0x7E},     {0xA0, 0x24F},    {0x370, 0x3FF},   {0x400, 0x52F},
                             {0x1E80, 0x1EF9}, {0x2010, 0x2044}, {0x20A0, 0x20BF}, {0x2116, 0x2116},
                             {0x2122, 0x2122}, {0x2190, 0x2193}, {0x2212, 0x2212}, {0x25A0, 0x25A1},
                             {0x2588, 0x2588}};

// The characters to take from a font. Lacking: only those that an earlier font does not have.
enum class Which { All, Lacking, Capitals };

struct Face {
  const char* name;
  const char* file;
  int size;     // height of the letters in the image, pixels
  float field;  // largest distance from the edge that a pixel can store, as a share of `size`
  Which which;
};
constexpr Face Faces[]{
    {"Title", "opentype/bebas-neue/BebasNeue-Bold.otf", 72, 1 / 6.f, Which::All},
    {"Sentence", "truetype/play/Play-Bold.ttf", 48, 1 / 6.f, Which::All},
    {"Fallback", "truetype/noto/NotoSans-Bold.ttf", 48, 1 / 6.f, Which::Lacking},
    {"Large", "opentype/bebas-neue/BebasNeue-Bold.otf", 160, 1 / 16.f, Which::Capitals}};

struct Atlas {
  std::vector<uint8_t> pixels;
  int x = 0, y = 0, rowHeight = 0;

  /// Returns a free place for a letter in the image. Fills the image row by row from the top.
  std::pair<int, int> Place(const FT_Bitmap& bitmap) {
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    if (x + width > AtlasWidth) {
      y += rowHeight;
      x = rowHeight = 0;
    }
    rowHeight = std::max(rowHeight, height);
    pixels.resize(std::max(pixels.size(), size_t(AtlasWidth) * (y + height)));
    for (int row = 0; row < height; ++row)
      std::copy_n(bitmap.buffer + row * bitmap.pitch, width,
                  pixels.data() + size_t(AtlasWidth) * (y + row) + x);
    const std::pair place{x, y};
    x += width;
    return place;
  }
};

void Check(FT_Error error, const std::string& what) {
  if (error) throw std::runtime_error(fmt::format("{}: the font library says {}", what, error));
}

/// Draws a letter as a distance field: each pixel stores its distance from the letter's edge. For
/// some letters with accents, FreeType takes the outside for the inside. Their distances are then
/// measured in an ordinary picture of the letter.
void RenderField(FT_Face face, char32_t code) {
  const FT_GlyphSlot slot = face->glyph;
  Check(FT_Render_Glyph(slot, FT_RENDER_MODE_SDF), "a field");
  const FT_Bitmap& field = slot->bitmap;
  const uint8_t* top = field.buffer;
  const uint8_t* bottom = top + size_t(field.rows - 1) * field.pitch;
  const auto isInside = [](uint8_t value) { return value > 128; };
  if (std::none_of(top, top + field.width, isInside) &&
      std::none_of(bottom, bottom + field.width, isInside))
    return;
  Check(FT_Load_Char(face, code, FT_LOAD_NO_HINTING), "a letter");
  Check(FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL), "a picture");
  Check(FT_Render_Glyph(slot, FT_RENDER_MODE_SDF), "a field");
}

double Round(double value) {
  return std::round(value * 10000) / 10000;
}

/// Returns the pairs of letters that need less or more space between them than usual.
nlohmann::json Kerning(FT_Face face, float size) {
  nlohmann::json pairs = nlohmann::json::object();
  hb_font_t* font = hb_ft_font_create_referenced(face);
  hb_ft_font_set_load_flags(font, FT_LOAD_NO_HINTING);
  hb_buffer_t* buffer = hb_buffer_create();
  const auto width = [&](const std::string& text) {
    hb_buffer_reset(buffer);
    hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(font, buffer, nullptr, 0);
    unsigned count = 0;
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    int sum = 0;
    for (unsigned i = 0; i < count; ++i) sum += places[i].x_advance;
    return static_cast<double>(sum) / 64 / size;
  };
  for (char first = '!'; first <= '~'; ++first)
    for (char second = '!'; second <= '~'; ++second) {
      // Digits always keep the same distance. Otherwise a number would move while it counts.
      if (std::isdigit(first) && std::isdigit(second)) continue;
      const std::string one(1, first), other(1, second);
      const double far = width(one + other) - width(one) - width(other);
      if (std::abs(far) > 0.004) pairs[one + other] = Round(far);
    }
  hb_buffer_destroy(buffer);
  hb_font_destroy(font);
  return pairs;
}

}  // namespace

int main(int argc, char** argv) {
  const std::string fonts = argc > 1 ? argv[1] : "/usr/share/fonts";
  const std::filesystem::path folder = std::filesystem::path(CORVANTA_SOURCE_DIR) / "assets/fonts";
  std::filesystem::create_directories(folder);

  FT_Library library;
  Check(FT_Init_FreeType(&library), "starting");
  Atlas atlas;
  nlohmann::ordered_json output;
  std::set<char32_t> lacking;
  for (const Face& source : Faces) {
    const std::string file = fonts + "/" + source.file;
    FT_Face face;
    Check(FT_New_Face(library, file.c_str(), 0, &face), file);
    Check(FT_Set_Pixel_Sizes(face, 0, source.size), file);
    const int spread = static_cast<int>(std::lround(source.size * source.field));
    for (const char* module : {"sdf", "bsdf"})
      Check(FT_Property_Set(library, module, "spread", &spread), "the field's width");

    const float size = static_cast<float>(source.size);
    auto& font = output[source.name];
    auto& letters = font["letters"];
    // Place of each glyph in the image. Several characters can share a glyph.
    std::map<FT_UInt, std::pair<int, int>> places;
    for (const Range& range : Characters)
      for (char32_t code = range.first; code <= range.last; ++code) {
        if (source.which == Which::Lacking && !lacking.contains(code)) continue;
        if (source.which == Which::Capitals && (code > 'Z' || code < '!')) continue;
        const FT_UInt glyph = FT_Get_Char_Index(face, code);
        if (!glyph) {
          lacking.insert(code);
          continue;
        }
        Check(FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING), file);
        const FT_GlyphSlot slot = face->glyph;
        double advance = Round(slot->linearHoriAdvance / 65536.0 / size);
        if (code == RunsIntoTheNext && source.which == Which::All) {
          const FT_Glyph_Metrics& drawn = slot->metrics;
          const double needed = (drawn.width + 2 * drawn.horiBearingX) / 64.0 / size;
          advance = std::max(advance, Round(needed));
        }
        if (slot->outline.n_points == 0) {
          letters.push_back({code, advance});
          continue;
        }
        RenderField(face, code);
        const auto [place, isNew] = places.try_emplace(glyph);
        if (isNew) place->second = atlas.Place(slot->bitmap);
        // Values of each letter: its character, its advance, its left and top offset from the pen,
        // and its place and size in the image.
        letters.push_back({code, advance, slot->bitmap_left, slot->bitmap_top, place->second.first,
                           place->second.second, slot->bitmap.width, slot->bitmap.rows});
      }
    font["size"] = source.size;
    font["field"] = spread;
    font["lineHeight"] = Round(face->size->metrics.height / 64.0 / size);
    font["kerning"] = Kerning(face, size);
    engine::log::Info("{}: {} letters from {}", source.name, font["letters"].size(), source.file);
    FT_Done_Face(face);
  }
  const int height = static_cast<int>(atlas.pixels.size() / AtlasWidth);
  stbi_write_png_compression_level = 9;
  if (!stbi_write_png((folder / "letters.png").c_str(), AtlasWidth, height, 1, atlas.pixels.data(),
                      AtlasWidth))
    throw std::runtime_error("letters.png cannot be written");
  output["width"] = AtlasWidth;
  output["height"] = height;
  std::ofstream(folder / "letters.json") << output.dump() << "\n";
  engine::log::Info("{} x {} pixels", AtlasWidth, height);
}
