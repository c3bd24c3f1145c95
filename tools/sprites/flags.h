// Draws the flags of all countries in the game, 150 x 100 units each. Small details are left out,
// because players see the flags very small.
#pragma once
#include "pen.h"

namespace flags {

// Coordinates start at the lower left corner and y grows upwards. Many shapes below use fixed
// numbers, such as {75, 50} for the middle, so they don't follow a change of these sizes.
constexpr float Width = 150, Height = 100;

constexpr Color Red = Color::Hex(0xD8303C), Blue = Color::Hex(0x2A4A9E),
                Navy = Color::Hex(0x1C2C62), Sky = Color::Hex(0x6EB4E8);
constexpr Color Green = Color::Hex(0x1F8A52), Yellow = Color::Hex(0xFFCE3A),
                Orange = Color::Hex(0xF0923A), Bronze = Color::Hex(0xB07A2C);
constexpr Color White = Color::Hex(0xF6F1E6), Black = Color::Hex(0x171C2E);

// --- shapes

/// Draws horizontal stripes from top to bottom. Without `shares`, all have the same height.
void Rows(Pen& pen, const std::vector<Color>& colors, std::vector<float> shares = {}) {
  // A short list is filled up with its last share, an empty one with 1, and a list that is too
  // long is cut.
  shares.resize(colors.size(), shares.empty() ? 1 : shares.back());
  float all = 0, top = Height;
  for (const float share : shares) all += share;
  for (size_t i = 0; i < colors.size(); ++i) {
    // Spain's shares {1, 2, 1} add up to 4, so its stripes are 25, 50 and 25 high.
    const float height = Height * shares[i] / all;
    // The extra 0.1 reaches into the stripe above, which is already drawn, so that rounding leaves
    // no thin gap.
    pen.Rect(colors[i], 0, top - height, Width, height + 0.1f);
    top -= height;
  }
}
// Both outer stripes are `side` wide and the middle one gets the rest, for Canada 150 - 2 * 36 =
// 78. `side` must stay below half of Width.
void Columns(Pen& pen, const Color& left, const Color& middle, const Color& right,
             float side = Width / 3) {
  pen.Rect(left, 0, 0, side, Height);
  pen.Rect(middle, side, 0, Width - 2 * side, Height);
  pen.Rect(right, Width - side, 0, side, Height);
}
void Disc(Pen& pen, const Color& color, Vector2 middle, float radius) {
  // The 20 corners are 18 degrees apart. The turn by half a step puts flat edges, not corners, at
  // the top, bottom and sides.
  pen.Fill(color, Pen::Circle(middle, radius, 20, 9));
}
// Ten corners, 36 degrees apart, lie in turn on the full radius and on radius * waist. `turn` is
// the direction of the first tip in degrees: 90 points up, 180 to the left. A larger waist makes a
// fatter star.
void Star(Pen& pen, const Color& color, Vector2 middle, float radius, float turn = 90,
          float waist = 0.42f) {
  Points star;
  for (int i = 0; i < 10; ++i)
    star.push_back(
        Pen::At(middle, turn + 36 * static_cast<float>(i), i % 2 ? radius * waist : radius));
  pen.Fill(color, star);
}
// The second disc covers part of the first, so `ground` must be the colour behind the crescent,
// and that must be a single colour. The covering disc ends at 0.28 + 0.8 = 1.08 radii, beyond the
// first one, which opens the crescent on the right.
void Crescent(Pen& pen, const Color& color, const Color& ground, Vector2 middle, float radius) {
  Disc(pen, color, middle, radius);
  Disc(pen, ground, middle + Vector2{radius * 0.28f, 0}, radius * 0.8f);
}
void Cross(Pen& pen, const Color& color, Vector2 low, Vector2 size, float width) {
  pen.Rect(color, low.x, low.y + (size.y - width) / 2, size.x, width);
  pen.Rect(color, low.x + (size.x - width) / 2, low.y, width, size.y);
}
void Diagonals(Pen& pen, const Color& color, Vector2 low, Vector2 size, float width) {
  const Vector2 high = low + size;
  // For a box of 3:2 these factors keep the long edges parallel to the diagonal and make the band
  // about `width` wide. The ends follow the corners of the box, so nothing sticks out.
  const float x = width * 0.9f, y = width * 0.6f;
  pen.Fill(color, {low,
                   {low.x + x, low.y},
                   {high.x, high.y - y},
                   high,
                   {high.x - x, high.y},
                   {low.x, low.y + y}});
  pen.Fill(color, {{high.x, low.y},
                   {high.x, low.y + y},
                   {low.x + x, high.y},
                   {low.x, high.y},
                   {low.x, high.y - y},
                   {high.x - x, low.y}});
}
/// Draws the British flag. Other flags, such as Australia's, have it in a corner.
void Union(Pen& pen, Vector2 low, Vector2 size) {
  // The widths below are for a flag 100 high. In Australia's corner, 50 high, they shrink to half.
  const float width = size.y / 100;
  pen.Rect(Navy, low.x, low.y, size.x, size.y);
  Diagonals(pen, White, low, size, 22 * width);
  Diagonals(pen, Red, low, size, 9 * width);
  // The crosses come after the diagonals, and red after white, because each layer must cover the
  // middle of the one before.
  Cross(pen, White, low, size, 34 * width);
  Cross(pen, Red, low, size, 19 * width);
}

// --- the flags

void USA(Pen& pen) {
  Rows(pen, {Red, White, Red, White, Red, White, Red, White, Red});
  // The field covers five of the nine stripes: 5 * 100 / 9 = 55.6, so it starts at 44.4.
  pen.Rect(Navy, 0, 44.4f, 66, 55.6f);
  // Rows of 4, 3 and 4 stars. The middle row moves right by half the distance between stars.
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 4 - row % 2; ++column)
      Star(pen, White,
           {9.5f + 15.7f * static_cast<float>(column) + (row % 2 ? 7.8f : 0),
            87 - 15 * static_cast<float>(row)},
           6);
}

void Brasil(Pen& pen) {
  pen.Rect(Green, 0, 0, Width, Height);
  pen.Fill(Yellow, {{75, 92}, {12, 50}, {75, 8}, {138, 50}});
  Disc(pen, Blue, {75, 50}, 24);
  pen.Fill(White, {{52, 55}, {53, 60}, {76, 56}, {97, 45}, {98, 39}, {75, 49}});
}

void Mexico(Pen& pen) {
  Columns(pen, Color::Hex(0x14694A), White, Red);
  // The angles run past 360 so that the arc goes through the bottom and stays open at the top.
  pen.Fill(Bronze, Pen::Arc({75, 50}, 10, 17, 170, 370, 6));
  pen.Fill(Bronze, {{66, 52}, {72, 66}, {84, 60}, {78, 56}, {80, 46}, {70, 42}});
}

void India(Pen& pen) {
  Rows(pen, {Orange, White, Green});
  // The tips of the eight spokes, at radius 12, end inside the ring from 10.5 to 14 that is drawn
  // next, so they join without a gap.
  for (int i = 0; i < 8; ++i) {
    const float way = 45 * static_cast<float>(i);
    pen.Fill(Blue, {Pen::At({75, 50}, way - 14, 5), Pen::At({75, 50}, way, 12),
                    Pen::At({75, 50}, way + 14, 5)});
  }
  pen.Fill(Blue, Pen::Arc({75, 50}, 10.5f, 14, 0, 180, 10));
  pen.Fill(Blue, Pen::Arc({75, 50}, 10.5f, 14, 180, 360, 10));
}

void SaudiArabia(Pen& pen) {
  pen.Rect(Color::Hex(0x14754A), 0, 0, Width, Height);
  pen.Fill(White, {{38, 62},
                   {112, 62},
                   {112, 71},
                   {104, 71},
                   {100, 78},
                   {92, 71},
                   {80, 71},
                   {76, 80},
                   {70, 71},
                   {58, 71},
                   {54, 78},
                   {48, 71},
                   {38, 71}});
  pen.Fill(White, {{36, 36},
                   {42, 31},
                   {100, 31},
                   {100, 26},
                   {105, 26},
                   {105, 31},
                   {114, 31},
                   {114, 36},
                   {105, 36},
                   {105, 41},
                   {100, 41},
                   {100, 36}});
}

void Canada(Pen& pen) {
  Columns(pen, Red, White, Red, 36);
  Points leaf{{75, 88}, {67, 74}, {59, 78}, {62, 58}, {52, 68}, {50, 61}, {41, 63},
              {45, 52}, {40, 48}, {58, 34}, {56, 27}, {73, 30}, {73, 13}};
  // Adds the right half by mirroring the left one at x = 75, backwards so that the outline runs on
  // around the leaf: {73, 13} gives {77, 13}. Point 0 lies on the axis and is left out, which
  // makes 25 points.
  for (size_t i = leaf.size(); i-- > 1;) leaf.push_back({Width - leaf[i].x, leaf[i].y});
  pen.Fill(Red, leaf);
}

void Turkey(Pen& pen) {
  pen.Rect(Red, 0, 0, Width, Height);
  Crescent(pen, White, Red, {56, 50}, 27);
  // The star comes after the crescent because its left tip, at x = 79, lies inside the red disc
  // that cuts the crescent out.
  Star(pen, White, {93, 50}, 14, 180);
}

void Egypt(Pen& pen) {
  Rows(pen, {Red, White, Black});
  pen.Fill(Bronze, {{75, 66},
                    {71, 62},
                    {72, 58},
                    {59, 64},
                    {61, 44},
                    {70, 46},
                    {66, 36},
                    {84, 36},
                    {80, 46},
                    {89, 44},
                    {91, 64},
                    {78, 58},
                    {79, 62}});
}

void Algeria(Pen& pen) {
  pen.Rect(Green, 0, 0, Width / 2, Height);
  pen.Rect(White, Width / 2, 0, Width / 2, Height);
  // The crescent is partly on the green half and partly on the white one.
  pen.Fill(Red, Pen::Arc({72, 50}, 19, 27, 38, 180, 10));
  // Crescent can't be used here, since its covering disc has only one colour. The two arcs leave
  // 322 to 38 degrees open for the star.
  pen.Fill(Red, Pen::Arc({72, 50}, 19, 27, 180, 322, 10));
  Star(pen, Red, {84, 50}, 13, 180);
}

void Morocco(Pen& pen) {
  pen.Rect(Color::Hex(0xC02A36), 0, 0, Width, Height);
  constexpr Vector2 Middle{75, 49};
  for (int i = 0; i < 5; ++i) {
    // Steps of 144 degrees join every second tip, so five strokes close the star after two full
    // turns.
    const Vector2 from = Pen::At(Middle, 90 + 144 * static_cast<float>(i), 30);
    const Vector2 to = Pen::At(Middle, 90 + 144 * static_cast<float>(i + 1), 30);
    // `way` and `side` are both 2.6 long. Strokes are thus 5.2 wide and reach 2.6 past each tip,
    // which fills the corners where two of them meet.
    const Vector2 way = glm::normalize(to - from) * 2.6f, side{-way.y, way.x};
    pen.Fill(Color::Hex(0x0E7048),
             {from - way + side, to + way + side, to + way - side, from - way - side});
  }
}

void Australia(Pen& pen) {
  pen.Rect(Navy, 0, 0, Width, Height);
  Union(pen, {0, 50}, {75, 50});
  Star(pen, White, {37, 25}, 15);
  // The first element names its type, so the others can be plain pairs.
  for (const Vector2& at : {Vector2{112, 82}, {112, 17}, {92, 52}, {132, 60}})
    Star(pen, White, at, 9);
}

void Malaysia(Pen& pen) {
  Rows(pen, {Red, White, Red, White, Red, White, Red, White, Red, White});
  // Each of the ten stripes is 10 high, so the field covers the upper six. The crescent gets Navy
  // as its ground because it lies on this field.
  pen.Rect(Navy, 0, 40, 78, 60);
  Crescent(pen, Yellow, Navy, {31, 70}, 21);
  Star(pen, Yellow, {55, 70}, 15, 90, 0.5f);
}

void China(Pen& pen) {
  pen.Rect(Red, 0, 0, Width, Height);
  Star(pen, Yellow, {30, 70}, 20);
  for (const Vector2& at : {Vector2{61, 89}, {73, 75}, {73, 58}, {61, 44}})
    Star(pen, Yellow, at, 8);
}

void Mongolia(Pen& pen) {
  Columns(pen, Red, Blue, Red);
  pen.Rect(Yellow, 13, 16, 6, 40);
  pen.Rect(Yellow, 31, 16, 6, 40);
  pen.Rect(Yellow, 21, 16, 8, 6);
  pen.Rect(Yellow, 21, 50, 8, 6);
  Disc(pen, Yellow, {25, 36}, 6);
  Disc(pen, Yellow, {25, 66}, 6.5f);
  pen.Fill(Yellow, {{25, 92}, {18, 80}, {21, 75}, {29, 75}, {32, 80}});
}

void Argentina(Pen& pen) {
  Rows(pen, {Sky, White, Sky});
  for (int i = 0; i < 8; ++i) {
    // The rays are 48 degrees wide at the base but only 45 apart, so neighbours overlap. The disc
    // comes last and covers their bases at radius 8.
    const float way = 45 * static_cast<float>(i) + 22.5f;
    pen.Fill(Orange, {Pen::At({75, 50}, way - 24, 8), Pen::At({75, 50}, way, 15),
                      Pen::At({75, 50}, way + 24, 8)});
  }
  Disc(pen, Yellow, {75, 50}, 9);
}

void Greece(Pen& pen) {
  constexpr Color Sea = Color::Hex(0x2F6FC0);
  Rows(pen, {Sea, White, Sea, White, Sea, White, Sea, White, Sea});
  pen.Rect(Sea, 0, 44.4f, 55.6f, 55.6f);
  // The bars are one stripe wide, and the horizontal one lines up with the third stripe from the
  // top.
  Cross(pen, White, {0, 44.4f}, {55.6f, 55.6f}, 11.1f);
}

struct Flag {
  const char* country;  // name of the country, as in the static data
  void (*draw)(Pen&);
};
// `draw` is a plain function pointer, so the lambdas here must not capture anything.
inline const Flag All[]{
    {"Russia",
     [](Pen& pen) {
       Rows(pen, {White, Blue, Red});
     }},
    {"USA", USA},
    {"Brasil", Brasil},
    {"Ukraine",
     [](Pen& pen) {
       Rows(pen, {Color::Hex(0x3478D0), Yellow});
     }},
    {"Mexico", Mexico},
    {"India", India},
    {"France", [](Pen& pen) { Columns(pen, Blue, White, Red); }},
    {"UnitedKingdom",
     [](Pen& pen) {
       Union(pen, {0, 0}, {Width, Height});
     }},
    {"SaudiArabia", SaudiArabia},
    {"Germany",
     [](Pen& pen) {
       Rows(pen, {Black, Red, Yellow});
     }},
    {"Italy", [](Pen& pen) { Columns(pen, Green, White, Red); }},
    {"Canada", Canada},
    {"Poland",
     [](Pen& pen) {
       Rows(pen, {White, Red});
     }},
    {"Spain",
     [](Pen& pen) {
       Rows(pen, {Red, Yellow, Red}, {1, 2, 1});
     }},
    {"Turkey", Turkey},
    {"Egypt", Egypt},
    {"Algeria", Algeria},
    {"Morocoo", Morocco},
    {"Australia", Australia},
    {"Malaysia", Malaysia},
    {"Thailand",
     [](Pen& pen) {
       Rows(pen, {Red, White, Navy, White, Red}, {1, 1, 2, 1, 1});
     }},
    {"China", China},
    {"Japan",
     [](Pen& pen) {
       pen.Rect(White, 0, 0, Width, Height);
       Disc(pen, Red, {75, 50}, 29);
     }},
    {"Mongolia", Mongolia},
    {"Argentina", Argentina},
    {"Greece", Greece},
};

/// Cuts off the flag's corners, makes its upper part brighter, and adds a dark lower edge, as on
/// buttons.
void Finish(Pen& pen) {
  constexpr float Cut = 10.5f;
  pen.Fill(Color{1, 1, 1, 0.16f}, {{0, 36}, {Width, 60}, {Width, Height}, {0, Height}});
  pen.Fill(Color{0, 0, 0, 0.3f}, {{0, 0}, {Width, 0}, {Width, 2.5f}, {0, 2.5f}});
  for (const bool isRight : {false, true})
    for (const bool isHigh : {false, true}) {
      const float x = isRight ? Width : 0, y = isHigh ? Height : 0;
      // The upper right corner, for example, loses the triangle {150, 100}, {139.5, 100}, {150,
      // 89.5}.
      pen.Erase({{x, y}, {isRight ? x - Cut : Cut, y}, {x, isHigh ? y - Cut : Cut}});
    }
}

}  // namespace flags
