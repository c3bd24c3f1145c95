// Draws the icons, 100 x 100 units each. The light comes from the upper left. Most icons are white,
// so that the interface can show them in any colour.
#pragma once
#include "pen.h"

namespace icons {

void Coin(Pen& pen) {
  const Vector2 middle{50, 50};
  constexpr float Turn = 22.5f;
  // Both outlines have eight corners and the same turn, so corner i of the face lies right inside
  // corner i of the rim.
  const Points rim = Pen::Circle(middle, 46, 8, Turn), face = Pen::Circle(middle, 32, 8, Turn);
  // The edge of the coin has eight parts. Parts that face the light are brighter.
  constexpr uint32_t Edges[]{0xC9841D, 0xFFE9AE, 0xFFD982, 0xF0A93A,
                             0xC07A18, 0x8F570C, 0xA2640F, 0xB97310};
  // Part i is centred at 45 + 45 * i degrees. Parts 1 and 2, at the top and the upper left, thus
  // get the two brightest colours, and part 5 at the bottom the darkest. The remainder joins the
  // last part to corner 0.
  for (size_t i = 0; i < 8; ++i) {
    const size_t next = (i + 1) % 8;
    pen.Fill(Color::Hex(Edges[i]), {rim[i], rim[next], face[next], face[i]});
  }
  pen.Fill(Color::Hex(0xFFC247), face);
  pen.Fill(Color::Hex(0x8A5510),
           {{55, 68}, {48, 68}, {38, 62}, {38, 54}, {46, 57}, {46, 32}, {55, 32}});
}

// Outlines passed to Halves or Both in these icons stay at x = 50 or less, so they describe the
// left side only. Those that reach the axis start or end at x = 50.
void Skull(Pen& pen) {
  pen.Halves({{50, 95}, {30, 92}, {13, 76}, {11, 50}, {25, 36}, {31, 34}, {31, 24}, {50, 24}});
  pen.Both(Ink, {{20, 58}, {42, 50}, {42, 40}, {24, 42}});
  pen.Fill(Ink, {{50, 38}, {43, 28}, {57, 28}});
  // The teeth are placed by hand on both sides of x = 50. A change on the left, such as 32 to 42,
  // needs its mirror image on the right, 58 to 68.
  pen.Rect(Light, 32, 6, 10, 16);
  pen.Rect(Light, 45, 4, 5, 18);
  pen.Rect(Dark, 50, 4, 5, 18);
  pen.Rect(Dark, 58, 6, 10, 16);
}

void Shield(Pen& pen) {
  pen.Halves({{50, 96}, {10, 84}, {10, 52}, {22, 26}, {50, 4}});
}

// The two sides have different tips, so each is written out in full. They share the line from {50,
// 4} to {50, 97}, and the dark core goes over both.
void Flame(Pen& pen) {
  pen.Fill(Light, {{50, 4}, {30, 10}, {14, 30}, {16, 52}, {28, 70}, {32, 54}, {42, 68}, {50, 97}});
  pen.Fill(Dark, {{50, 4}, {70, 10}, {86, 30}, {84, 50}, {74, 76}, {66, 56}, {60, 70}, {50, 97}});
  pen.Fill(Ink, {{50, 46}, {34, 27}, {50, 10}, {66, 27}});
}

void Gauge(Pen& pen) {
  const Vector2 middle{50, 22};
  // The two arcs meet at the top, at 90 degrees, and end 10 degrees below the horizontal on each
  // side.
  pen.Fill(Light, Pen::Arc(middle, 31, 47, 90, 190, 4));
  pen.Fill(Dark, Pen::Arc(middle, 31, 47, -10, 90, 4));
  pen.Fill(Light, {{40, 26}, {50, 14}, {76, 54}});
}

void Bolt(Pen& pen) {
  // Both pieces share the edge from {48, 42} to {52, 58}, so these two points must change together
  // in both.
  pen.Fill(Light, {{64, 98}, {14, 42}, {48, 42}, {52, 58}});
  pen.Fill(Dark, {{34, 2}, {86, 58}, {52, 58}, {48, 42}});
}

// Draws the handles first, then their inner area in a colour with zero alpha, and the body last.
// The inner area reaches x = 30, while the body begins at about 24 there, so the body has to cover
// it again.
void Cup(Pen& pen, const Color& light, const Color& dark) {
  pen.Halves({{28, 88}, {4, 88}, {6, 62}, {30, 44}}, light, dark);
  pen.Both({0, 0, 0, 0}, {{28, 78}, {14, 78}, {16, 66}, {30, 56}});
  pen.Halves({{50, 95}, {22, 95}, {25, 58}, {43, 38}, {43, 22}, {28, 18}, {24, 5}, {50, 5}}, light,
             dark);
}
// This and GoldCup only choose the colours. They exist because the table at the end takes
// functions whose only parameter is the pen.
void SilverCup(Pen& pen) {
  Cup(pen, Light, Dark);
}
void GoldCup(Pen& pen) {
  Cup(pen, Color::Hex(0xFFC247), Color::Hex(0xB97310));
}

void Star(Pen& pen) {
  // The centre is below 50 because the upper tip is 49 away from it but the lower ones reach only
  // about 40 down. The star thus spans about 7 to 96.
  const Vector2 middle{50, 47};
  for (int i = 0; i < 5; ++i) {
    const float way = 90 + 72 * static_cast<float>(i);
    const Vector2 tip = Pen::At(middle, way, 49);
    // Each arm is split along the line to its tip, with its light side counterclockwise.
    // Neighbouring arms share an inner corner: 90 + 36 and 162 - 36 are both 126 degrees.
    pen.Fill(Light, {middle, tip, Pen::At(middle, way + 36, 21)});
    pen.Fill(Dark, {middle, tip, Pen::At(middle, way - 36, 21)});
  }
}

void Pencil(Pen& pen) {
  // The four pieces share the corners {24, 46}, {34, 36} and {46, 26}, where the shaft meets the
  // tip. Moving one of them in a single piece opens a gap.
  pen.Fill(Light, {{70, 94}, {24, 46}, {34, 36}, {82, 82}});
  pen.Fill(Dark, {{82, 82}, {34, 36}, {46, 26}, {94, 72}});
  pen.Fill(Light, {{24, 46}, {34, 36}, {6, 6}});
  pen.Fill(Dark, {{34, 36}, {46, 26}, {6, 6}});
}

void Check(Pen& pen) {
  // The short and the long arm meet on the line x = 40, between y = 14 and y = 44.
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
  // The door is cut out instead of painted, so it has to come after the walls. It starts at y = 7
  // like the walls and is therefore open at the bottom.
  pen.Erase({{41, 7}, {41, 34}, {59, 34}, {59, 7}});
}

void List(Pen& pen) {
  for (int row = 0; row < 3; ++row) {
    // The rows start at y = 74, 44 and 14, from top to bottom.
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
      // Teeth 0 to 3, up to 157.5 degrees, form the light upper half and teeth 4 to 7 the dark
      // lower one.
      const Color& tone = way < 180 ? Light : Dark;
      // Each piece is a whole sector of 45 degrees that includes the middle, so the eight sectors
      // also make up the body of the gear. This is why the hole is cut only after the loop.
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

/// Draws a film strip. It is on all buttons that play a video.
void Film(Pen& pen) {
  pen.Fill(Light, {{12, 12}, {88, 12}, {97, 21}, {97, 79}, {88, 88}, {12, 88}, {3, 79}, {3, 21}});
  // The play sign is a hole in the strip, so it takes on whatever is behind the icon.
  pen.Erase({{38, 72}, {38, 28}, {70, 50}});
}

void Restart(Pen& pen) {
  const Vector2 middle{48, 46};
  pen.Fill(Light, Pen::Arc(middle, 25, 42, 60, 200, 5));
  pen.Fill(Dark, Pen::Arc(middle, 25, 42, 200, 350, 5));
  // The arrowhead comes last to cover the blunt end of the arc at 60 degrees, around {65, 75}. The
  // arc stops at 350 degrees, which leaves a gap of 70 degrees below the arrowhead.
  pen.Fill(Light, {{56, 96}, {94, 92}, {90, 52}, {60, 66}});
}

void Speaker(Pen& pen) {
  pen.Fill(Light, {{4, 50}, {4, 66}, {20, 66}, {48, 90}, {48, 50}});
  pen.Fill(Dark, {{4, 50}, {4, 34}, {20, 34}, {48, 10}, {48, 50}});
  // The sound waves share a centre slightly inside the horn and span 100 degrees, half above and
  // half below the middle.
  pen.Fill(Light, Pen::Arc({40, 50}, 22, 31, -50, 50, 4));
  pen.Fill(Light, Pen::Arc({40, 50}, 43, 53, -50, 50, 4));
}

void Shake(Pen& pen) {
  pen.Halves({{50, 92}, {34, 92}, {34, 8}, {50, 8}});
  pen.Fill(Ink, {{41, 78}, {59, 78}, {59, 22}, {41, 22}});
  // The bars get shorter towards the outside. Those on the right mirror the left ones: 20 to 28
  // becomes 72 to 80.
  pen.Rect(Light, 20, 22, 8, 56);
  pen.Rect(Light, 7, 34, 8, 32);
  pen.Rect(Dark, 72, 22, 8, 56);
  pen.Rect(Dark, 85, 34, 8, 32);
}

void Left(Pen& pen) {
  pen.Fill(Light, {{62, 92}, {20, 50}, {46, 50}, {78, 78}});
  pen.Fill(Dark, {{62, 8}, {20, 50}, {46, 50}, {78, 22}});
}

// Has the points of Left with x replaced by 100 - x, so change both together. The upper arm is the
// light one in both, as the light comes from above.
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

/// Draws the mark that shows how full the nitro bar must be to start nitro.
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
  // The straight legs continue the bow, which ends at y = 60. They overlap it by 2 units and reach
  // 6 units into the body, so no gaps show.
  pen.Rect(Light, 18, 50, 14, 12);
  pen.Rect(Dark, 68, 50, 14, 12);
  pen.Halves({{50, 56}, {10, 56}, {10, 10}, {16, 5}, {50, 5}});
  pen.Fill(Ink, {{44, 40}, {56, 40}, {54, 18}, {46, 18}});
}

void Cross(Pen& pen) {
  pen.Fill(Light, {{8, 78}, {22, 92}, {92, 22}, {78, 8}});
  // The second bar covers the points around the crossing, so the dark tone remains visible only in
  // the lower right arm.
  pen.Fill(Dark, {{50, 50}, {64, 36}, {92, 22}, {78, 8}, {50, 36}, {36, 50}});
  pen.Fill(Light, {{78, 92}, {92, 78}, {22, 8}, {8, 22}});
}

void Plus(Pen& pen) {
  pen.Rect(Light, 41, 8, 18, 84);
  pen.Rect(Light, 8, 41, 84, 18);
  // Recolours the lower arm. It ends at y = 41, where the horizontal bar begins.
  pen.Rect(Dark, 41, 8, 18, 33);
}

void Cards(Pen& pen) {
  // Only the visible upper and right edges of the back card are drawn. An empty strip 8 units wide
  // separates them from the front card.
  pen.Fill(Dark, {{26, 92}, {96, 92}, {96, 36}, {88, 36}, {88, 84}, {26, 84}});
  pen.Fill(Light, {{4, 76}, {80, 76}, {80, 10}, {4, 10}});
  pen.Fill(Ink, {{12, 68}, {72, 68}, {72, 18}, {12, 18}});
  pen.Fill(Light, {{12, 18}, {32, 48}, {44, 32}, {54, 42}, {72, 18}});
}

void Clock(Pen& pen) {
  const Vector2 middle{50, 50};
  pen.Fill(Light, Pen::Arc(middle, 33, 46, 90, 270, 8));
  // Starts at -90 instead of 270 so that the angle rises through 0 on the right side.
  pen.Fill(Dark, Pen::Arc(middle, 33, 46, -90, 90, 8));
  pen.Fill(Light, {{45, 74}, {55, 74}, {55, 53}, {70, 40}, {63, 33}, {45, 48}});
}

void Gift(Pen& pen) {
  pen.Halves({{50, 66}, {6, 66}, {6, 48}, {12, 48}, {12, 5}, {50, 5}});
  pen.Rect(Ink, 43, 5, 14, 61);
  // The bow starts 4 units above the box, whose top is at y = 66, so the two stay apart.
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
  // The person in the middle comes after the two at the sides, because it overlaps them and must
  // be in front.
  pen.Halves({{50, 92}, {36, 88}, {32, 72}, {38, 58}, {50, 54}});
  pen.Halves({{50, 50}, {30, 46}, {22, 32}, {22, 6}, {50, 6}});
}

void Helmet(Pen& pen) {
  pen.Fill(Light, {{46, 94}, {20, 84}, {6, 58}, {8, 28}, {20, 10}, {46, 8}});
  pen.Fill(Dark, {{46, 94}, {74, 86}, {92, 62}, {94, 32}, {82, 12}, {46, 8}});
  // The visor crosses the line x = 46 between the light and the dark part, so it has to come after
  // both.
  pen.Fill(Ink, {{44, 64}, {88, 60}, {92, 42}, {52, 36}, {40, 48}});
}

void Wrench(Pen& pen) {
  pen.Fill(Light, {{58, 64}, {14, 20}, {6, 10}, {16, 4}, {64, 52}});
  pen.Fill(Dark, {{64, 58}, {16, 4}, {26, 12}, {72, 48}});
  // The head comes last, since it covers the upper ends of both strips of the handle.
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
  // The three arcs are 12 units thick with gaps of 12 between them, and share one centre near the
  // bottom. The stroke across them comes last.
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
  // Shares the edge from {50, 3} to {50, 58} with the light part. The two thin bars that follow
  // separate the fingers.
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

void Badge(Pen& pen) {  // a round badge with a ribbon
  pen.Halves({{50, 40}, {26, 46}, {18, 4}, {34, 12}, {50, 6}});
  // The round part covers the upper end of the ribbon, which reaches up to y = 46, so the ribbon
  // must be drawn first.
  pen.Fill(Light, Pen::Circle({50, 64}, 33, 8, 22.5f));
  pen.Fill(Dark, Pen::Circle({50, 64}, 23, 8, 22.5f));
}

void Warning(Pen& pen) {
  pen.Halves({{50, 95}, {3, 8}, {50, 8}});
  pen.Fill(Ink, {{44, 66}, {56, 66}, {54, 36}, {46, 36}});
  pen.Rect(Ink, 45, 20, 10, 10);
}

// The six facets have no overlap to hide gaps. The corners {36, 62} and {64, 62} each occur in
// four facets and {50, 6} in three, so a moved corner must change in all of them.
void Gem(Pen& pen) {
  pen.Fill(Color::Hex(0xD8F8FF), {{28, 88}, {72, 88}, {64, 62}, {36, 62}});
  pen.Fill(Color::Hex(0x8FE6FF), {{28, 88}, {4, 60}, {36, 62}});
  pen.Fill(Color::Hex(0x5CB8EC), {{72, 88}, {96, 60}, {64, 62}});
  pen.Fill(Color::Hex(0x5CB8EC), {{4, 60}, {36, 62}, {50, 6}});
  pen.Fill(Color::Hex(0x8FE6FF), {{36, 62}, {64, 62}, {50, 6}});
  pen.Fill(Color::Hex(0x2F83C4), {{96, 60}, {64, 62}, {50, 6}});
}

void Ticket(Pen& pen) {
  // The two parts end at x = 62 and x = 66, and the gap between them is the line where the ticket
  // tears. The points at y = 50 make the notches at the sides.
  pen.Fill(Color::Hex(0xFFC247),
           {{4, 26}, {4, 42}, {13, 50}, {4, 58}, {4, 74}, {62, 74}, {62, 26}});
  pen.Fill(Color::Hex(0xB97310),
           {{96, 26}, {96, 42}, {87, 50}, {96, 58}, {96, 74}, {66, 74}, {66, 26}});
  pen.Fill(Color::Hex(0x8A5510), {{34, 66},
                                  {38, 55},
                                  {49, 54},
                                  {40, 47},
                                  {44, 35},
                                  {34, 42},
                                  {24, 35},
                                  {28, 47},
                                  {19, 54},
                                  {30, 55}});
}

void Jacket(Pen& pen) {
  pen.Halves({{50, 90}, {36, 94}, {14, 82}, {3, 36}, {17, 30}, {24, 54}, {24, 6}, {50, 6}});
  pen.Rect(Ink, 47, 6, 6, 82);
}

void Trousers(Pen& pen) {
  pen.Halves({{50, 95}, {21, 95}, {14, 5}, {35, 5}, {48, 68}, {50, 68}});
  pen.Rect(Ink, 21, 79, 58, 6);
}

void Boots(Pen& pen) {
  pen.Fill(Light, {{10, 94}, {44, 94}, {44, 44}, {70, 34}, {92, 28}, {95, 12}, {10, 12}});
  pen.Fill(Dark, {{44, 60}, {44, 44}, {70, 34}, {92, 28}, {95, 12}, {52, 12}, {30, 40}});
  // The sole reaches up to y = 16 and so covers the lower edge of the boot, which is at 12.
  pen.Rect(Ink, 10, 6, 85, 10);
}

void Skip(Pen& pen) {
  pen.Fill(Light, {{8, 90}, {52, 50}, {8, 50}});
  pen.Fill(Dark, {{8, 10}, {52, 50}, {8, 50}});
  // The second arrow starts at x = 44, before the tip of the first one at 52. Its own tip is cut
  // off at x = 84, where the bar begins.
  pen.Fill(Light, {{44, 90}, {84, 54}, {84, 50}, {44, 50}});
  pen.Fill(Dark, {{44, 10}, {84, 46}, {84, 50}, {44, 50}});
  pen.Rect(Light, 84, 50, 12, 40);
  pen.Rect(Dark, 84, 10, 12, 40);
}

void Police(Pen& pen) {
  pen.Halves({{50, 97}, {8, 84}, {14, 40}, {50, 4}});
  pen.Fill(Ink, {{50, 78},
                 {57, 61},
                 {75, 60},
                 {61, 49},
                 {66, 32},
                 {50, 42},
                 {34, 32},
                 {39, 49},
                 {25, 60},
                 {43, 61}});
}

void Siren(Pen& pen) {
  pen.Halves({{50, 80}, {28, 72}, {24, 34}, {50, 34}});
  pen.Rect(Light, 12, 12, 76, 18);
  pen.Rect(Light, 46, 86, 8, 12);
  pen.Halves({{8, 84}, {14, 90}, {24, 80}, {18, 74}});
}

void Safe(Pen& pen) {
  pen.Halves({{6, 92}, {50, 92}, {50, 12}, {6, 12}});
  pen.Fill(Ink, {{28, 24}, {72, 24}, {82, 34}, {82, 70}, {72, 80}, {28, 80}, {18, 70}, {18, 34}});
  // The ring is made of two halves that meet at x = 50, from y = 32 to 41 and from 63 to 72.
  pen.Fill(Light, {{50, 72},
                   {36, 66},
                   {30, 52},
                   {36, 38},
                   {50, 32},
                   {50, 41},
                   {42, 44},
                   {39, 52},
                   {42, 60},
                   {50, 63}});
  pen.Fill(Dark, {{50, 32},
                  {64, 38},
                  {70, 52},
                  {64, 66},
                  {50, 72},
                  {50, 63},
                  {58, 60},
                  {61, 52},
                  {58, 44},
                  {50, 41}});
  // The feet reach y = 14, 2 units into the body, so that they join it.
  pen.Rect(Light, 14, 2, 16, 12);
  pen.Rect(Dark, 70, 2, 16, 12);
}

/// Draws a ribbon in the shape of an 8 that lies on its side. The light half is on top.
void Endless(Pen& pen) {
  // Returns the outline of a band along half of the figure, from the angle `from` to half a turn
  // later. An angle of 0 starts at the right end, {90, 50}, passes the middle at a quarter turn
  // and ends at the left end, {10, 50}.
  const auto strand = [](float from, float halfWidth) {
    constexpr int Pieces = 16;
    constexpr float Wide = 40, High = 62;
    const auto at = [](float turn) {
      const float sine = std::sin(turn), cosine = std::cos(turn), depth = 1 + sine * sine;
      return Vector2{50 + Wide * cosine / depth, 50 + High * sine * cosine / depth};
    };
    Points outer, inner;
    for (int i = 0; i <= Pieces; ++i) {
      const float turn = from + engine::Pi * static_cast<float>(i) / Pieces;
      // The direction of the curve comes from two points close to either side. It is turned by 90
      // degrees to find both edges of the band.
      const Vector2 way = glm::normalize(at(turn + 0.01f) - at(turn - 0.01f));
      const Vector2 aside{-way.y * halfWidth, way.x * halfWidth};
      outer.push_back(at(turn) + aside);
      inner.push_back(at(turn) - aside);
    }
    // One edge is added backwards, so that the 17 + 17 points go once around the band instead of
    // crossing it.
    outer.insert(outer.end(), inner.rbegin(), inner.rend());
    return outer;
  };
  constexpr float Half = 8, Gap = 4;
  pen.Fill(Dark, strand(engine::Pi, Half));
  pen.Erase(strand(0, Half + Gap));
  pen.Fill(Dark, strand(engine::Pi, Half));
  pen.Erase({{36, 40}, {40, 30}, {64, 60}, {60, 70}});
  // Both strands pass through {50, 50}. This one is painted last, so it runs over the dark one
  // there.
  pen.Fill(Light, strand(0, Half));
}

/// Draws an arrow that leaves a box.
void Share(Pen& pen) {
  pen.Fill(Dark, {{12, 44}, {26, 44}, {26, 20}, {74, 20}, {74, 44}, {88, 44}, {88, 6}, {12, 6}});
  pen.Halves({{50, 96}, {26, 68}, {42, 68}, {42, 32}, {50, 32}});
}

void Chip(Pen& pen) {
  pen.Fill(Light, {{30, 22}, {70, 22}, {78, 30}, {78, 70}, {70, 78}, {30, 78}, {22, 70}, {22, 30}});
  // Darkens the lower right part of the body, along a line from {70, 78} through the middle to
  // {30, 22}.
  pen.Fill(Dark, {{78, 30}, {78, 70}, {70, 78}, {50, 50}, {30, 22}, {70, 22}});
  pen.Fill(Ink, {{41, 37}, {59, 37}, {63, 41}, {63, 59}, {59, 63}, {41, 63}, {37, 59}, {37, 41}});
  // Each side has three pins, 14 units apart, with a gap of 4 to the body. Pins at the top and
  // left are light, the others dark.
  pen.Rect(Light, 32, 82, 8, 14);
  pen.Rect(Light, 46, 82, 8, 14);
  pen.Rect(Light, 60, 82, 8, 14);
  pen.Rect(Light, 4, 32, 14, 8);
  pen.Rect(Light, 4, 46, 14, 8);
  pen.Rect(Light, 4, 60, 14, 8);
  pen.Rect(Dark, 32, 4, 8, 14);
  pen.Rect(Dark, 46, 4, 8, 14);
  pen.Rect(Dark, 60, 4, 8, 14);
  pen.Rect(Dark, 82, 32, 14, 8);
  pen.Rect(Dark, 82, 46, 14, 8);
  pen.Rect(Dark, 82, 60, 14, 8);
}

void Versus(Pen& pen) {
  pen.Halves({{4, 88}, {24, 88}, {50, 50}, {24, 12}, {4, 12}, {30, 50}});
}

void Knock(Pen& pen) {
  pen.Halves({{50, 98}, {38, 70}, {10, 82}, {24, 56}, {2, 44}, {30, 36}, {26, 8}, {50, 26}});
  pen.Fill(Ink, {{38, 58},
                 {44, 64},
                 {50, 56},
                 {56, 64},
                 {62, 58},
                 {55, 50},
                 {62, 42},
                 {56, 36},
                 {50, 44},
                 {44, 36},
                 {38, 42},
                 {45, 50}});
}

void Map(Pen& pen) {
  // The three panels share the folds at x = 35 and x = 65. Their tones alternate so that the folds
  // show, and the route comes last because it crosses both.
  pen.Fill(Light, {{4, 80}, {35, 92}, {35, 20}, {4, 8}});
  pen.Fill(Dark, {{35, 92}, {65, 80}, {65, 8}, {35, 20}});
  pen.Fill(Light, {{65, 80}, {96, 92}, {96, 20}, {65, 8}});
  pen.Fill(Ink, {{14, 34},
                 {20, 40},
                 {46, 42},
                 {54, 60},
                 {82, 62},
                 {82, 54},
                 {60, 52},
                 {52, 34},
                 {24, 32},
                 {18, 26}});
}

void Cart(Pen& pen) {
  pen.Fill(Light, {{4, 92}, {20, 92}, {26, 72}, {50, 72}, {50, 34}, {26, 34}, {16, 80}, {4, 82}});
  pen.Fill(Dark, {{50, 72}, {94, 72}, {84, 34}, {50, 34}});
  pen.Fill(Light, {{46, 20}, {40, 26}, {32, 26}, {26, 20}, {26, 12}, {32, 6}, {40, 6}, {46, 12}});
  pen.Fill(Dark, {{84, 20}, {78, 26}, {70, 26}, {64, 20}, {64, 12}, {70, 6}, {78, 6}, {84, 12}});
}

void Trophy(Pen& pen) {
  // Each handle is a single outline that runs along the outside and back along the inside, so
  // nothing has to be cleared. The body has the same points as in Cup.
  pen.Halves({{28, 88}, {4, 88}, {6, 62}, {30, 44}, {30, 56}, {16, 66}, {14, 78}, {28, 78}});
  pen.Halves({{50, 95}, {22, 95}, {25, 58}, {43, 38}, {43, 22}, {28, 18}, {24, 5}, {50, 5}});
}

void Gate(Pen& pen) {
  pen.Halves({{50, 96}, {18, 96}, {2, 78}, {2, 4}, {16, 4}, {16, 72}, {25, 82}, {50, 82}});
}

void Laurel(Pen& pen) {
  pen.Fill(Light, {{45, 9}, {39, 19}, {27, 21}, {33, 11}});
  pen.Fill(Light, {{28, 15}, {27, 27}, {17, 34}, {18, 22}});
  pen.Fill(Light, {{15, 27}, {19, 39}, {13, 49}, {9, 38}});
  pen.Fill(Light, {{9, 44}, {17, 53}, {17, 65}, {8, 56}});
  pen.Fill(Light, {{10, 62}, {21, 66}, {26, 77}, {14, 73}});
  pen.Fill(Light, {{19, 78}, {31, 77}, {40, 85}, {28, 86}});
  pen.Fill(Light, {{34, 88}, {44, 82}, {56, 86}, {45, 92}});
  // The dark leaves mirror the light ones at x = 50, in the same order. The two at the top cross
  // that line and overlap, and the dark one lies over the light one.
  pen.Fill(Dark, {{55, 9}, {61, 19}, {73, 21}, {67, 11}});
  pen.Fill(Dark, {{72, 15}, {73, 27}, {83, 34}, {82, 22}});
  pen.Fill(Dark, {{85, 27}, {81, 39}, {87, 49}, {91, 38}});
  pen.Fill(Dark, {{91, 44}, {83, 53}, {83, 65}, {92, 56}});
  pen.Fill(Dark, {{90, 62}, {79, 66}, {74, 77}, {86, 73}});
  pen.Fill(Dark, {{81, 78}, {69, 77}, {60, 85}, {72, 86}});
  pen.Fill(Dark, {{66, 88}, {56, 82}, {44, 86}, {55, 92}});
}

void Falling(Pen& pen) {
  pen.Halves({{4, 92}, {50, 60}, {50, 40}, {4, 72}});
  pen.Halves({{4, 52}, {50, 20}, {50, 0}, {4, 32}});
}

// Has the points of Falling with y replaced by 100 - y. One tip touches the edge of the drawing,
// at y = 100 here and at 0 there.
void Rising(Pen& pen) {
  pen.Halves({{4, 8}, {50, 40}, {50, 60}, {4, 28}});
  pen.Halves({{4, 48}, {50, 80}, {50, 100}, {4, 68}});
}

void Patient(Pen& pen) {
  pen.Halves({{50, 6}, {6, 48}, {6, 74}, {26, 92}, {50, 78}});
  pen.Fill(Ink, {{43, 68},
                 {57, 68},
                 {57, 55},
                 {70, 55},
                 {70, 41},
                 {57, 41},
                 {57, 28},
                 {43, 28},
                 {43, 41},
                 {30, 41},
                 {30, 55},
                 {43, 55}});
}

void Tire(Pen& pen) {
  const Vector2 middle{50, 50};
  for (int i = 0; i < 12; ++i) {  // the studs
    // The studs are at 15, 45 and so on up to 345 degrees. The six from 105 to 255 are on the left
    // and light, which matches the split of the tyre below.
    const float at = 15 + 30.f * static_cast<float>(i);
    pen.Fill(at > 90 && at < 270 ? Light : Dark,
             {Pen::At(middle, at - 7, 38), Pen::At(middle, at + 7, 38), Pen::At(middle, at, 49)});
  }
  pen.Fill(Light, Pen::Arc(middle, 22, 40, 90, 270, 6));
  pen.Fill(Dark, Pen::Arc(middle, 22, 40, -90, 90, 6));
  pen.Fill(Light, Pen::Circle(middle, 10, 8));
}

/// Draws a chest plate with three bands.
void Armor(Pen& pen) {
  pen.Halves({{50, 84}, {38, 94}, {14, 94}, {6, 74}, {12, 60}, {50, 60}});
  pen.Halves({{50, 54}, {14, 54}, {18, 32}, {50, 32}});
  pen.Halves({{50, 26}, {20, 26}, {24, 10}, {50, 4}});
}

/// Draws the marks that two tyres leave in a lane change.
void Drift(Pen& pen) {
  pen.Fill(Light, {{8, 4}, {22, 4}, {22, 26}, {58, 60}, {58, 96}, {44, 96}, {44, 66}, {8, 32}});
  // The same mark as the light one, moved 34 units to the right.
  pen.Fill(Dark, {{42, 4}, {56, 4}, {56, 26}, {92, 60}, {92, 96}, {78, 96}, {78, 66}, {42, 32}});
}

void Dice(Pen& pen) {
  pen.Fill(Light, {{50, 96}, {8, 76}, {50, 56}, {92, 76}});
  // The left side gets a tone halfway between the light top and the dark right side. Gaps of 6
  // units at x = 50 keep the two sides apart.
  pen.Fill(engine::Lerp(Light, Dark, 0.5f), {{8, 70}, {47, 51}, {47, 4}, {8, 24}});
  pen.Fill(Dark, {{92, 70}, {53, 51}, {53, 4}, {92, 24}});
  pen.Fill(Ink, {{50, 82}, {38, 76}, {50, 70}, {62, 76}});
  for (const Vector2 dot : {Vector2{18, 52}, {36, 24}}) pen.Fill(Ink, Pen::Circle(dot, 6, 6));
  for (const Vector2 dot : {Vector2{64, 44}, {82, 52}, {64, 20}, {82, 29}})
    pen.Fill(Ink, Pen::Circle(dot, 6, 6));
}

// Entries may leave out the last two fields and then get 96 pixels and no outline. An entry with
// an outline must also give the size, even if it is 96. For the coin, 3 of 100 units on 192 pixels
// make an outline of about 5.8 pixels.
struct Icon {
  const char* name;
  void (*draw)(Pen&);
  int size = 96;      // width and height in the finished image, pixels
  float outline = 0;  // width of the dark outline, in the units of the drawing
};

// The names don't always follow the functions: "cup" is SilverCup, "down2" is Falling and "up2" is
// Rising.
inline const Icon All[]{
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
    {"share", Share},
    {"helmet", Helmet, 128},
    {"wrench", Wrench},
    {"offline", Offline, 128},
    {"badge", Badge, 128},
    {"warning", Warning},
    {"gem", Gem, 128},
    {"ticket", Ticket, 128},
    {"jacket", Jacket},
    {"trousers", Trousers},
    {"boots", Boots},
    {"skip", Skip, 128},
    {"police", Police},
    {"siren", Siren},
    {"safe", Safe, 128},
    {"endless", Endless, 128},
    {"chip", Chip},
    {"versus", Versus},
    {"knock", Knock},
    {"map", Map},
    {"cart", Cart},
    {"trophy", Trophy, 200},
    {"gate", Gate},
    {"laurel", Laurel, 300},
    {"down2", Falling},
    {"up2", Rising},
    {"patient", Patient, 128},
    {"tire", Tire, 128},
    {"armor", Armor, 128},
    {"drift", Drift, 128},
    {"dice", Dice, 128},
};

}  // namespace icons
