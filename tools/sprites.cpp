// Draws the icons of the interface into one atlas: assets/interface/sprites.png and sprites.json.
// Both files are committed.
//
//   build/tool_sprites
//
// An icon is drawn on 100 x 100 from the lower left, with straight cuts in two tones: light left or
// above. Most are white, so that the interface can tint them. A name in src/ui/kit/icons.h makes it
// known to the templates.
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb_image_write.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <vector>

#include "engine/log.h"
#include "engine/math.h"

using engine::Color;
using engine::Vector2;
using Points = std::vector<Vector2>;

namespace {

constexpr int AtlasWidth = 1024;
constexpr int Fine = 4;  // samples a pixel, each way

constexpr Color Night = Color::Hex(0x060A16);
constexpr Color Light{1, 1, 1};
const Color Dark = engine::Lerp(Light, Night, 0.38f);
constexpr Color Ink = Color::Hex(0x0D1325);

class Pen {
 public:
  explicit Pen(int size)
      : size(size), _width(size * Fine), _pixels(size_t(_width) * _width, Color{0, 0, 0, 0}) {}

  const int size;

  void Fill(const Color& color, const Points& shape) {
    const float scale = static_cast<float>(_width) / 100;
    std::vector<float> crossings;
    for (int row = 0; row < _width; ++row) {
      const float y = (static_cast<float>(row) + 0.5f) / scale;
      crossings.clear();
      for (size_t i = 0; i < shape.size(); ++i) {
        const Vector2 &a = shape[i], &b = shape[(i + 1) % shape.size()];
        if ((a.y <= y) != (b.y <= y))
          crossings.push_back(a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y));
      }
      std::sort(crossings.begin(), crossings.end());
      for (size_t i = 0; i + 1 < crossings.size(); i += 2) {
        const int from = std::max(static_cast<int>(std::ceil(crossings[i] * scale - 0.5f)), 0);
        const int to =
            std::min(static_cast<int>(std::ceil(crossings[i + 1] * scale - 0.5f)), _width);
        for (int x = from; x < to; ++x) _pixels[size_t(row) * _width + x] = color;
      }
    }
  }
  void Erase(const Points& shape) { Fill({0, 0, 0, 0}, shape); }
  void Rect(const Color& color, float x, float y, float width, float height) {
    Fill(color, {{x, y}, {x + width, y}, {x + width, y + height}, {x, y + height}});
  }

  static Points Mirrored(Points shape) {
    for (Vector2& point : shape) point.x = 100 - point.x;
    return shape;
  }
  /// The left half; the right one is its mirror, in the shade.
  void Halves(const Points& left, const Color& light = Light, const Color& dark = Dark) {
    Fill(light, left);
    Fill(dark, Mirrored(left));
  }
  void Both(const Color& color, const Points& left) {
    Fill(color, left);
    Fill(color, Mirrored(left));
  }

  static Vector2 At(Vector2 middle, float degrees, float radius) {
    const float angle = degrees * engine::DegreesToRadians;
    return middle + Vector2{std::cos(angle), std::sin(angle)} * radius;
  }
  static Points Circle(Vector2 middle, float radius, int corners, float turn = 0) {
    Points circle;
    for (int i = 0; i < corners; ++i)
      circle.push_back(
          At(middle, turn + 360.f * static_cast<float>(i) / static_cast<float>(corners), radius));
    return circle;
  }
  /// A piece of a ring in straight cuts, counter-clockwise.
  static Points Arc(Vector2 middle, float inner, float outer, float from, float to, int pieces) {
    Points arc;
    for (int i = 0; i <= pieces; ++i)
      arc.push_back(At(
          middle, from + (to - from) * static_cast<float>(i) / static_cast<float>(pieces), outer));
    for (int i = pieces; i >= 0; --i)
      arc.push_back(At(
          middle, from + (to - from) * static_cast<float>(i) / static_cast<float>(pieces), inner));
    return arc;
  }

  /// A dark line around all that is drawn: for what lies over the moving scene.
  void Outline(float width) {
    const float reach = width * static_cast<float>(_width) / 100;
    const int step = static_cast<int>(std::ceil(reach));
    std::vector<bool> isDrawn(_pixels.size());
    for (size_t i = 0; i < _pixels.size(); ++i) isDrawn[i] = _pixels[i].a > 0;
    const auto isEdge = [&](int x, int y) {  // only these need their surroundings filled
      for (const auto& [dx, dy] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
        const int nx = x + dx, ny = y + dy;
        if (nx >= 0 && ny >= 0 && nx < _width && ny < _width && !isDrawn[size_t(ny) * _width + nx])
          return true;
      }
      return false;
    };
    for (int y = 0; y < _width; ++y)
      for (int x = 0; x < _width; ++x) {
        if (!isDrawn[size_t(y) * _width + x] || !isEdge(x, y)) continue;
        for (int dy = -step; dy <= step; ++dy)
          for (int dx = -step; dx <= step; ++dx) {
            const int nx = x + dx, ny = y + dy;
            if (nx < 0 || ny < 0 || nx >= _width || ny >= _width) continue;
            if (static_cast<float>(dx * dx + dy * dy) > reach * reach) continue;
            Color& pixel = _pixels[size_t(ny) * _width + nx];
            if (pixel.a == 0) pixel = Night.WithAlpha(0.6f);
          }
      }
  }

  /// Straight, not premultiplied; rows from the top.
  std::vector<uint8_t> Pixels() const {
    std::vector<uint8_t> bytes;
    for (int y = size - 1; y >= 0; --y)
      for (int x = 0; x < size; ++x) {
        Color sum{0, 0, 0, 0};
        for (int sample = 0; sample < Fine * Fine; ++sample) {
          const Color& one =
              _pixels[size_t(y * Fine + sample / Fine) * _width + x * Fine + sample % Fine];
          sum = {sum.r + one.r * one.a, sum.g + one.g * one.a, sum.b + one.b * one.a,
                 sum.a + one.a};
        }
        const float cover = std::max(sum.a, 1e-6f);
        for (const float share :
             {sum.r / cover, sum.g / cover, sum.b / cover, sum.a / static_cast<float>(Fine * Fine)})
          bytes.push_back(static_cast<uint8_t>(std::lround(engine::Clamp01(share) * 255)));
      }
    return bytes;
  }

 private:
  int _width;
  std::vector<Color> _pixels;
};

// --- the icons

void Coin(Pen& pen) {
  const Vector2 middle{50, 50};
  constexpr float Turn = 22.5f;
  const Points rim = Pen::Circle(middle, 46, 8, Turn), face = Pen::Circle(middle, 32, 8, Turn);
  // Light from above and a little from the left.
  constexpr uint32_t Edges[]{0xC9841D, 0xFFE9AE, 0xFFD982, 0xF0A93A,
                             0xC07A18, 0x8F570C, 0xA2640F, 0xB97310};
  for (size_t i = 0; i < 8; ++i) {
    const size_t next = (i + 1) % 8;
    pen.Fill(Color::Hex(Edges[i]), {rim[i], rim[next], face[next], face[i]});
  }
  pen.Fill(Color::Hex(0xFFC247), face);
  pen.Fill(Color::Hex(0x8A5510),
           {{55, 68}, {48, 68}, {38, 62}, {38, 54}, {46, 57}, {46, 32}, {55, 32}});
}

void Skull(Pen& pen) {
  pen.Halves({{50, 95}, {30, 92}, {13, 76}, {11, 50}, {25, 36}, {31, 34}, {31, 24}, {50, 24}});
  pen.Both(Ink, {{20, 58}, {42, 50}, {42, 40}, {24, 42}});
  pen.Fill(Ink, {{50, 38}, {43, 28}, {57, 28}});
  pen.Rect(Light, 32, 6, 10, 16);
  pen.Rect(Light, 45, 4, 5, 18);
  pen.Rect(Dark, 50, 4, 5, 18);
  pen.Rect(Dark, 58, 6, 10, 16);
}

void Shield(Pen& pen) {
  pen.Halves({{50, 96}, {10, 84}, {10, 52}, {22, 26}, {50, 4}});
}

void Flame(Pen& pen) {
  pen.Fill(Light, {{50, 4}, {30, 10}, {14, 30}, {16, 52}, {28, 70}, {32, 54}, {42, 68}, {50, 97}});
  pen.Fill(Dark, {{50, 4}, {70, 10}, {86, 30}, {84, 50}, {74, 76}, {66, 56}, {60, 70}, {50, 97}});
  pen.Fill(Ink, {{50, 46}, {34, 27}, {50, 10}, {66, 27}});
}

void Gauge(Pen& pen) {
  const Vector2 middle{50, 22};
  pen.Fill(Light, Pen::Arc(middle, 31, 47, 90, 190, 4));
  pen.Fill(Dark, Pen::Arc(middle, 31, 47, -10, 90, 4));
  pen.Fill(Light, {{40, 26}, {50, 14}, {76, 54}});
}

void Bolt(Pen& pen) {
  pen.Fill(Light, {{64, 98}, {14, 42}, {48, 42}, {52, 58}});
  pen.Fill(Dark, {{34, 2}, {86, 58}, {52, 58}, {48, 42}});
}

void Cup(Pen& pen, const Color& light, const Color& dark) {
  pen.Halves({{28, 88}, {4, 88}, {6, 62}, {30, 44}}, light, dark);
  pen.Both({0, 0, 0, 0}, {{28, 78}, {14, 78}, {16, 66}, {30, 56}});
  pen.Halves({{50, 95}, {22, 95}, {25, 58}, {43, 38}, {43, 22}, {28, 18}, {24, 5}, {50, 5}}, light,
             dark);
}
void SilverCup(Pen& pen) {
  Cup(pen, Light, Dark);
}
void GoldCup(Pen& pen) {
  Cup(pen, Color::Hex(0xFFC247), Color::Hex(0xB97310));
}

void Star(Pen& pen) {
  const Vector2 middle{50, 47};
  for (int i = 0; i < 5; ++i) {
    const float way = 90 + 72 * static_cast<float>(i);
    const Vector2 tip = Pen::At(middle, way, 49);
    pen.Fill(Light, {middle, tip, Pen::At(middle, way + 36, 21)});
    pen.Fill(Dark, {middle, tip, Pen::At(middle, way - 36, 21)});
  }
}

void Pencil(Pen& pen) {
  pen.Fill(Light, {{70, 94}, {24, 46}, {34, 36}, {82, 82}});
  pen.Fill(Dark, {{82, 82}, {34, 36}, {46, 26}, {94, 72}});
  pen.Fill(Light, {{24, 46}, {34, 36}, {6, 6}});
  pen.Fill(Dark, {{34, 36}, {46, 26}, {6, 6}});
}

void Check(Pen& pen) {
  pen.Fill(Light, {{6, 50}, {20, 64}, {40, 44}, {40, 14}});
  pen.Fill(Dark, {{40, 44}, {78, 86}, {94, 72}, {40, 14}});
}

void Garage(Pen& pen) {
  pen.Halves({{50, 94}, {3, 64}, {3, 8}, {17, 8}, {17, 56}, {50, 77}});
  pen.Rect(Light, 25, 44, 50, 10);
  pen.Rect(Dark, 25, 28, 50, 10);
  pen.Rect(Light, 25, 8, 50, 14);
}

void House(Pen& pen) {
  pen.Halves({{50, 94}, {3, 46}, {17, 46}, {17, 7}, {50, 7}});
  pen.Erase({{41, 7}, {41, 34}, {59, 34}, {59, 7}});
}

void List(Pen& pen) {
  for (int row = 0; row < 3; ++row) {
    const float y = 74 - 30 * static_cast<float>(row);
    const Color& tone = row == 1 ? Dark : Light;
    pen.Rect(tone, 4, y, 15, 15);
    pen.Rect(tone, 28, y, 68, 15);
  }
}

void Gear(Pen& pen) {
  const Vector2 middle{50, 50};
  for (int half = 0; half < 2; ++half)
    for (int tooth = 0; tooth < 8; ++tooth) {
      const float way = 45 * static_cast<float>(tooth) + 22.5f;
      const Color& tone = way < 180 ? Light : Dark;
      pen.Fill(tone, {Pen::At(middle, way - 22.5f, 35), Pen::At(middle, way - 13, 36),
                      Pen::At(middle, way - 9, 47), Pen::At(middle, way + 9, 47),
                      Pen::At(middle, way + 13, 36), Pen::At(middle, way + 22.5f, 35), middle});
    }
  pen.Erase(Pen::Circle(middle, 16, 8, 22.5f));
}

void Play(Pen& pen) {
  pen.Fill(Light, {{14, 94}, {92, 50}, {14, 50}});
  pen.Fill(Dark, {{14, 6}, {92, 50}, {14, 50}});
}

void Pause(Pen& pen) {
  pen.Rect(Light, 20, 8, 22, 84);
  pen.Rect(Light, 58, 8, 22, 84);
}

/// "For a video": stands on every button that shows one.
void Film(Pen& pen) {
  pen.Fill(Light, {{12, 12}, {88, 12}, {97, 21}, {97, 79}, {88, 88}, {12, 88}, {3, 79}, {3, 21}});
  pen.Erase({{38, 72}, {38, 28}, {70, 50}});
}

void Restart(Pen& pen) {
  const Vector2 middle{48, 46};
  pen.Fill(Light, Pen::Arc(middle, 25, 42, 60, 200, 5));
  pen.Fill(Dark, Pen::Arc(middle, 25, 42, 200, 350, 5));
  pen.Fill(Light, {{56, 96}, {94, 92}, {90, 52}, {60, 66}});
}

void Speaker(Pen& pen) {
  pen.Fill(Light, {{4, 50}, {4, 66}, {20, 66}, {48, 90}, {48, 50}});
  pen.Fill(Dark, {{4, 50}, {4, 34}, {20, 34}, {48, 10}, {48, 50}});
  pen.Fill(Light, Pen::Arc({40, 50}, 22, 31, -50, 50, 4));
  pen.Fill(Light, Pen::Arc({40, 50}, 43, 53, -50, 50, 4));
}

void Shake(Pen& pen) {
  pen.Halves({{50, 92}, {34, 92}, {34, 8}, {50, 8}});
  pen.Fill(Ink, {{41, 78}, {59, 78}, {59, 22}, {41, 22}});
  pen.Rect(Light, 20, 22, 8, 56);
  pen.Rect(Light, 7, 34, 8, 32);
  pen.Rect(Dark, 72, 22, 8, 56);
  pen.Rect(Dark, 85, 34, 8, 32);
}

void Left(Pen& pen) {
  pen.Fill(Light, {{62, 92}, {20, 50}, {46, 50}, {78, 78}});
  pen.Fill(Dark, {{62, 8}, {20, 50}, {46, 50}, {78, 22}});
}

void Right(Pen& pen) {
  pen.Fill(Light, {{38, 92}, {80, 50}, {54, 50}, {22, 78}});
  pen.Fill(Dark, {{38, 8}, {80, 50}, {54, 50}, {22, 22}});
}

void Below(Pen& pen) {
  pen.Halves({{50, 82}, {4, 82}, {50, 14}});
}

void Above(Pen& pen) {
  pen.Halves({{50, 86}, {4, 18}, {50, 18}});
}

/// The least charge of the nitro: points at the bar.
void Mark(Pen& pen) {
  pen.Fill(Light, {{20, 90}, {84, 50}, {20, 50}});
  pen.Fill(Dark, {{20, 10}, {84, 50}, {20, 50}});
}

void Flag(Pen& pen) {
  pen.Rect(Light, 6, 4, 9, 92);
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 4; ++column)
      pen.Rect((row + column) % 2 ? engine::Lerp(Dark, Night, 0.35f) : Light,
               15 + 20 * static_cast<float>(column), 76 - 20 * static_cast<float>(row), 20, 20);
}

void Lock(Pen& pen) {
  pen.Fill(Light, Pen::Arc({50, 60}, 18, 32, 90, 180, 3));
  pen.Fill(Dark, Pen::Arc({50, 60}, 18, 32, 0, 90, 3));
  pen.Rect(Light, 18, 50, 14, 12);
  pen.Rect(Dark, 68, 50, 14, 12);
  pen.Halves({{50, 56}, {10, 56}, {10, 10}, {16, 5}, {50, 5}});
  pen.Fill(Ink, {{44, 40}, {56, 40}, {54, 18}, {46, 18}});
}

void Cross(Pen& pen) {
  pen.Fill(Light, {{8, 78}, {22, 92}, {92, 22}, {78, 8}});
  pen.Fill(Dark, {{50, 50}, {64, 36}, {92, 22}, {78, 8}, {50, 36}, {36, 50}});
  pen.Fill(Light, {{78, 92}, {92, 78}, {22, 8}, {8, 22}});
}

void Plus(Pen& pen) {
  pen.Rect(Light, 41, 8, 18, 84);
  pen.Rect(Light, 8, 41, 84, 18);
  pen.Rect(Dark, 41, 8, 18, 33);
}

void Cards(Pen& pen) {
  pen.Fill(Dark, {{26, 92}, {96, 92}, {96, 36}, {88, 36}, {88, 84}, {26, 84}});
  pen.Fill(Light, {{4, 76}, {80, 76}, {80, 10}, {4, 10}});
  pen.Fill(Ink, {{12, 68}, {72, 68}, {72, 18}, {12, 18}});
  pen.Fill(Light, {{12, 18}, {32, 48}, {44, 32}, {54, 42}, {72, 18}});
}

void Clock(Pen& pen) {
  const Vector2 middle{50, 50};
  pen.Fill(Light, Pen::Arc(middle, 33, 46, 90, 270, 8));
  pen.Fill(Dark, Pen::Arc(middle, 33, 46, -90, 90, 8));
  pen.Fill(Light, {{45, 74}, {55, 74}, {55, 53}, {70, 40}, {63, 33}, {45, 48}});
}

void Gift(Pen& pen) {
  pen.Halves({{50, 66}, {6, 66}, {6, 48}, {12, 48}, {12, 5}, {50, 5}});
  pen.Rect(Ink, 43, 5, 14, 61);
  pen.Halves({{50, 70}, {16, 78}, {26, 95}, {40, 92}});
}

void Crown(Pen& pen) {
  pen.Halves({{50, 92}, {32, 46}, {6, 76}, {14, 24}, {50, 24}});
  pen.Rect(Light, 14, 8, 36, 11);
  pen.Rect(Dark, 50, 8, 36, 11);
}

void People(Pen& pen) {
  pen.Both(Dark, {{26, 78}, {12, 72}, {12, 56}, {26, 50}, {36, 58}, {36, 72}});
  pen.Both(Dark, {{4, 40}, {34, 46}, {34, 12}, {4, 12}});
  pen.Halves({{50, 92}, {36, 88}, {32, 72}, {38, 58}, {50, 54}});
  pen.Halves({{50, 50}, {30, 46}, {22, 32}, {22, 6}, {50, 6}});
}

void Helmet(Pen& pen) {
  pen.Fill(Light, {{46, 94}, {20, 84}, {6, 58}, {8, 28}, {20, 10}, {46, 8}});
  pen.Fill(Dark, {{46, 94}, {74, 86}, {92, 62}, {94, 32}, {82, 12}, {46, 8}});
  pen.Fill(Ink, {{44, 64}, {88, 60}, {92, 42}, {52, 36}, {40, 48}});
}

void Wrench(Pen& pen) {
  pen.Fill(Light, {{58, 64}, {14, 20}, {6, 10}, {16, 4}, {64, 52}});
  pen.Fill(Dark, {{64, 58}, {16, 4}, {26, 12}, {72, 48}});
  pen.Fill(Light, {{56, 90},
                   {50, 70},
                   {58, 50},
                   {76, 44},
                   {94, 52},
                   {94, 58},
                   {78, 56},
                   {66, 68},
                   {68, 82},
                   {62, 94}});
}

void Offline(Pen& pen) {
  const Vector2 middle{50, 16};
  pen.Fill(Dark, Pen::Arc(middle, 62, 74, 50, 130, 5));
  pen.Fill(Dark, Pen::Arc(middle, 38, 50, 50, 130, 5));
  pen.Fill(Light, Pen::Arc(middle, 14, 26, 50, 130, 5));
  pen.Fill(Light, {{84, 92}, {92, 84}, {16, 8}, {8, 16}});
}

void Hand(Pen& pen) {
  pen.Fill(Light, {{34, 96},
                   {24, 88},
                   {24, 44},
                   {14, 54},
                   {4, 46},
                   {22, 10},
                   {34, 3},
                   {50, 3},
                   {50, 58},
                   {44, 60},
                   {44, 88}});
  pen.Fill(Dark, {{50, 3},
                  {74, 3},
                  {88, 18},
                  {90, 48},
                  {82, 54},
                  {74, 50},
                  {72, 56},
                  {62, 54},
                  {60, 59},
                  {50, 58}});
  pen.Rect(Ink, 57, 38, 3, 17);
  pen.Rect(Ink, 71, 36, 3, 15);
}

void Needle(Pen& pen) {
  pen.Halves({{50, 99}, {34, 14}, {50, 1}});
}

void Badge(Pen& pen) {  // a ribbon with a place
  pen.Halves({{50, 40}, {26, 46}, {18, 4}, {34, 12}, {50, 6}});
  pen.Fill(Light, Pen::Circle({50, 64}, 33, 8, 22.5f));
  pen.Fill(Dark, Pen::Circle({50, 64}, 23, 8, 22.5f));
}

void Warning(Pen& pen) {
  pen.Halves({{50, 95}, {3, 8}, {50, 8}});
  pen.Fill(Ink, {{44, 66}, {56, 66}, {54, 36}, {46, 36}});
  pen.Rect(Ink, 45, 20, 10, 10);
}

struct Icon {
  const char* name;
  void (*draw)(Pen&);
  int size = 96;      // pixels in the atlas
  float outline = 0;  // of 100
};

const Icon Icons[]{
    {"white", [](Pen& pen) { pen.Rect(Light, 0, 0, 100, 100); }, 8},
    {"coin", Coin, 192, 3},
    {"skull", Skull, 96, 4},
    {"shield", Shield, 96, 4},
    {"flame", Flame, 128, 3},
    {"flag", Flag, 160, 3},
    {"below", Below, 64, 4},
    {"above", Above, 64, 4},
    {"mark", Mark, 64, 5},
    {"hand", Hand, 200, 3},
    {"needle", Needle, 128, 3},
    {"gauge", Gauge},
    {"bolt", Bolt},
    {"cup", SilverCup, 128},
    {"goldcup", GoldCup, 300},
    {"star", Star},
    {"pencil", Pencil},
    {"check", Check},
    {"garage", Garage, 128},
    {"house", House},
    {"list", List, 72},
    {"gear", Gear},
    {"play", Play, 128},
    {"pause", Pause, 160},
    {"film", Film, 128},
    {"restart", Restart, 200},
    {"speaker", Speaker, 128},
    {"shake", Shake, 128},
    {"left", Left},
    {"right", Right},
    {"lock", Lock, 128},
    {"cross", Cross},
    {"plus", Plus},
    {"cards", Cards},
    {"clock", Clock},
    {"gift", Gift, 128},
    {"crown", Crown},
    {"people", People},
    {"helmet", Helmet, 128},
    {"wrench", Wrench},
    {"offline", Offline, 128},
    {"badge", Badge, 128},
    {"warning", Warning},
};

}  // namespace

int main() {
  const std::filesystem::path folder =
      std::filesystem::path(CORVANTA_SOURCE_DIR) / "assets/interface";
  std::filesystem::create_directories(folder);
  std::vector<const Icon*> icons;  // the largest first
  for (const Icon& icon : Icons)
    icons.insert(std::ranges::upper_bound(icons, icon.size, std::ranges::greater(), &Icon::size),
                 &icon);

  constexpr int Gap = 4;  // so that smaller copies of the atlas do not mix neighbours
  std::vector<uint8_t> atlas;
  nlohmann::ordered_json places;
  int x = Gap, y = Gap, rowHeight = 0;
  for (const Icon* icon : icons) {
    Pen pen(icon->size);
    icon->draw(pen);
    if (icon->outline > 0) pen.Outline(icon->outline);
    if (x + icon->size + Gap > AtlasWidth) {
      x = Gap;
      y += rowHeight + Gap;
      rowHeight = 0;
    }
    rowHeight = std::max(rowHeight, icon->size);
    atlas.resize(std::max(atlas.size(), size_t(AtlasWidth) * 4 * (y + rowHeight + Gap)));
    const std::vector<uint8_t> pixels = pen.Pixels();
    for (int row = 0; row < icon->size; ++row)
      std::copy_n(pixels.data() + size_t(row) * icon->size * 4, icon->size * 4,
                  atlas.data() + (size_t(y + row) * AtlasWidth + x) * 4);
    places[icon->name] = {x, y, icon->size, icon->size, 0};
    x += icon->size + Gap;
  }
  const int height = static_cast<int>(atlas.size() / AtlasWidth / 4);
  stbi_write_png_compression_level = 9;
  if (!stbi_write_png((folder / "sprites.png").c_str(), AtlasWidth, height, 4, atlas.data(),
                      AtlasWidth * 4))
    throw std::runtime_error("sprites.png cannot be written");
  const nlohmann::ordered_json output{
      {"width", AtlasWidth}, {"height", height}, {"sprites", places}};
  std::ofstream(folder / "sprites.json") << output.dump() << "\n";
  engine::log::Info("{} icons on {} x {} pixels", icons.size(), AtlasWidth, height);
}
