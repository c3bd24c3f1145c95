/*
 * Paints the night scenery and builds the shared parts of the classic screens. Moonrise joins a
 * half moon and a neon line at one height, and AddMoonlitPage puts both on a darkened window with
 * a title and its opening animation. DrawNight makes the full background; its horizon has to be
 * given the same height as the moon's middle, or ground and neon line come apart. It belongs
 * before the other content, since it fills the screen. DrawPurse adds the two currency counters,
 * whose views get references to their number and animation.
 */
#include "classic/scenes/night.h"

#include "classic/menu/purse_view.h"
#include "ui/button_actions.h"

namespace classic {

using engine::Brush;
using engine::Lerp;

namespace {

constexpr int Pieces = 12;  // number of straight lines that form the curve of a half disc

using HalfDisc = std::array<Vector2, Pieces + 1>;
// Returns the corners from the right end over the top to the left end. There is one corner more
// than there are pieces, because both ends count. For radius 360, corner 6 has the angle Pi / 2
// and lies 360 above `middle`. The polygon closes itself along the flat lower side.
HalfDisc DiscAround(Vector2 middle, float radius) {
  HalfDisc corners;
  for (int i = 0; i <= Pieces; ++i) {
    const float angle = engine::Pi * static_cast<float>(i) / Pieces;
    corners[i] = middle + Vector2{std::cos(angle), std::sin(angle)} * radius;
  }
  return corners;
}

/// A dark spot on the moon: a polygon, measured in radii of the moon.
struct Sea {
  // The spot's centre, from the middle of the moon's flat side.
  Vector2 at;
  float size;
  // At most 8, the size of the array in Moon::Paint.
  int corners;
  float turn;  // how far the polygon is turned, degrees
};
// A spot stays on the half disc if its size is less than its height `at.y`, and its distance from
// the middle plus its size is less than 1. The first one has 0.17 against 0.5, and 0.62 + 0.17 =
// 0.79.
constexpr Sea Seas[]{{{-0.36f, 0.5f}, 0.17f, 7, 10},
                     {{0.3f, 0.62f}, 0.12f, 6, 25},
                     {{0.56f, 0.28f}, 0.15f, 7, 40},
                     {{-0.02f, 0.3f}, 0.09f, 6, 5},
                     {{-0.66f, 0.2f}, 0.08f, 5, 20}};

}  // namespace

game::LabelButton& AddClickSound(game::LabelButton& button) {
  button.object.Add<game::PlaySoundButton>();
  return button;
}

void Moon::Paint(Brush& brush) const {
  // The moon's middle is the middle of the box's lower edge, and the radius comes from the width
  // alone. The box therefore has to be twice as wide as high, as Moonrise makes it. The halo
  // reaches beyond the box.
  const Box box = LocalBox();
  const Vector2 middle{box.Center().x, box.y};
  const float radius = box.width / 2;
  const auto shade = [&](uint32_t color) {
    return Lerp(Color::Hex(color), game::Night3, dim * 0.6f);
  };
  constexpr int Rings = 30;
  constexpr float HaloRadius = 1.55f, HaloStrength = 0.014f;
  // At `dim` 1 nothing shines and the loop is skipped.
  const float shine = halo * (1 - dim);
  // The rings are whole half discs, from the largest to the smallest, so their faint colour adds
  // up towards the moon: one layer at the rim, 30 at the moon's edge. Ring 30 has 1.55 radii, ring
  // 15 about 1.14.
  for (int i = Rings; i > 0 && shine > 0; --i) {
    // Draws the rings of the halo closer together near the moon.
    const float step = static_cast<float>(i) / Rings, share = step * step;
    brush.Polygon(DiscAround(middle, radius * (1 + (HaloRadius - 1) * share)),
                  Color::Hex(0xB8CCFF, HaloStrength * shine));
  }
  const HalfDisc disc = DiscAround(middle, radius);
  brush.Polygon(disc, {{0, shade(0x8A63D8)},
                       {0.2f, shade(0x7E8FDC)},
                       {0.58f, shade(0xBFD0F8)},
                       {1, shade(0xF4F7FF)}});
  // The spots keep their colour when the moon is dim, but at an opacity of 0.26 the darkened disc
  // shows through.
  for (const Sea& sea : Seas) {
    std::array<Vector2, 8> shape;
    for (int i = 0; i < sea.corners; ++i) {
      const float angle =
          (360.f * static_cast<float>(i) / static_cast<float>(sea.corners) + sea.turn) *
          engine::DegreesToRadians;
      shape[i] = middle + (sea.at + Vector2{std::cos(angle), std::sin(angle)} * sea.size) * radius;
    }
    // Passes just the corners that were set; the rest of the array is uninitialized.
    brush.Polygon(std::span(shape.data(), static_cast<size_t>(sea.corners)),
                  Color::Hex(0x6E82C8, 0.26f));
  }
}

void NeonHorizon::Paint(Brush& brush) const {
  const Box box = LocalBox();
  const float y = box.Center().y, right = box.x + box.width;
  // From the widest streak to the narrowest, so that the bright core ends up on top of its glow.
  brush.Streak({box.x, y}, {right, y}, 90, Neon.WithAlpha(0.16f), 1);
  brush.Streak({box.x, y}, {right, y}, 44, Neon.WithAlpha(0.75f), 0.6f);
  brush.Streak({box.x, y}, {right, y}, 9, NeonCore);
}

MoonParts Moonrise(Rectangle& parent, Vector2 middle, float radius, Hold hold) {
  Rectangle& sky = parent.Group("Sky", {0, middle.y, 1440, radius + 40}, hold);
  sky.horizon = true;
  Moon& moon = sky.Put<Moon>("Moon", {middle.x - radius, middle.y, 2 * radius, radius});
  // Goes into `parent` and not into the sky group, so it does not move with the moon, and comes
  // after the group to cover the moon's flat edge.
  NeonHorizon& line = parent.Put<NeonHorizon>("Horizon", {0, middle.y - 50, 1440, 100}, hold);
  return {moon, line};
}

MoonlitPage AddMoonlitPage(Rectangle& window, float radius, const char* title, const Box& box,
                           const engine::Letters& letters) {
  auto& dusk = game::Dusk(window, 0.92f);
  auto& page = game::AddPage(window, "Page", 2440);
  const MoonParts sky = Moonrise(page, {720, 1330}, radius);
  auto& words = page.Write(title, box, letters);
  auto& motion = window.Animate(engine::InRealTime);
  // Background, line and title start at once. The moon starts at 0.2 s from one radius below its
  // place and arrives at 0.6 s. Callers can add steps to this state through the returned `motion`.
  motion.State("Open")
      .From(dusk, {.alpha = 0}, 0.25f)
      .From(sky.line, {.scale = 0}, 0.2f)
      .From(words, {.alpha = 0}, 0.3f)
      .At(0.2f)
      .From(sky.sun, {.y = -radius}, 0.4f);
  motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  return {page, sky.sun, motion};
}

// --- the background

void NightSky::Paint(Brush& brush) const {
  constexpr Color High = Color::Hex(0x0A1024), Middle = Color::Hex(0x151D4A),
                  Low = Color::Hex(0x060A16);
  constexpr int Stars = 95;
  // The sky reaches this far beyond each side of the page, to fill the widest screen, units.
  constexpr float SideMargin = 260;
  const Box page = LocalBox();
  const Box box{page.x - SideMargin, page.y, page.width + 2 * SideMargin, page.height};
  const float line = box.y + horizon;
  const float above = box.y + box.height - line;
  brush.Rect({box.x, line, box.width, above}, {{0, Middle}, {0.45f, High}, {1, Low}});
  brush.Rect({box.x, box.y, box.width, horizon},
             {{0, Low}, {0.5f, Low}, {1, Color::Hex(0x1A1C45)}});
  uint32_t chance = 7;  // fixed random seed, so that the stars are always the same
  const auto next = [&chance] {
    // The unsigned product wraps around at 32 bits, which is intended. The upper 24 bits fit a
    // float exactly, so the result is at least 0 and less than 1.
    chance = chance * 1664525u + 1013904223u;
    return static_cast<float>(chance >> 8) / static_cast<float>(1 << 24);
  };
  for (int i = 0; i < Stars; ++i) {
    // Each star takes four numbers in a fixed order: x, height, size, opacity. One call more or
    // less would move all the stars after it.
    const float x = box.x + next() * box.width, height = 0.06f + 0.94f * next();
    const float size = 3 + 2 * next();
    // Stars in the lower half of the sky fade towards the horizon: at height 0.25 a star has half
    // its opacity.
    brush.Rect({x, line + above * height, size, size},
               Color::Hex(0xDCE6FF, (0.25f + 0.6f * next()) * std::min(1.f, height * 2)));
  }
}

NightSky& DrawNight(Rectangle& screen, float horizon) {
  NightSky& sky = screen.Put<NightSky>("Night", game::WholeScreen, Hold::Fill);
  sky.horizon = horizon;
  sky.touch = true;
  return sky;
}

void WholeBoard::Refresh(float) {
  const float height = Above() ? Above()->Height() : game::WholeScreen.height;
  // On a screen 2048 high, 512 units are missing and the scale is 2048 / 2560 = 0.8. On one 2800
  // high nothing is missing and the scale stays 1. The divisor is at least 2560, so a parent
  // without height gives scale 0 and no division by zero.
  const float missing = std::max(0.f, game::WholeScreen.height - height);
  place.size.y = missing;
  scale = height / (height + missing);
}

// --- panels and numbers

engine::Slab& NightGlass(Rectangle& parent, std::string_view name, const Box& box, Hold hold) {
  engine::Slab& panel = game::Glass(parent, name, box, hold);
  panel.glowColor = Neon;
  return panel;
}

namespace {

void DrawAmount(Rectangle& page, Currency currency, Sprite icon, const Box& box) {
  engine::Slab& well = game::Well(page, icon.name, box, Hold::Top);
  const float side = box.height * 0.68f;
  auto& sum = well.Group("Sum", {box.x + 20, box.y, box.width - 46, box.height});
  // Icon and number stand at the right end of the well, so a longer number pushes the icon to the
  // left.
  sum.arrangement = {
      .way = engine::Arrangement::Way::Row, .spacing = 16, .align = engine::Align::Right};
  engine::Image& sign = sum.Draw(icon, {box.x + 20, box.y + (box.height - side) / 2, side, side});
  engine::Text& text = sum.Write("0", box, {.size = box.height * 0.8f});
  text.hugs = true;
  text.object.name = "Amount";
  auto& counter = text.object.Add<CurrencyRenderer>();
  counter.currencyText = text;
  auto& view = well.object.Add<PurseView>();
  view.currency = currency;
  view.counter = counter;
  auto& motion = well.Animate(engine::InRealTime);
  // Both counters have this state, the one for gems too, despite its name.
  motion.State("TicketRemoveAnimation")
      .To(sign, {.y = -30, .alpha = 0.2f}, 0.25f, engine::Ease::Pulse)
      .From(text, {.scale = 1.2f}, 0.3f);
  view.animator = motion;
}

}  // namespace

void DrawPurse(Rectangle& page) {
  // Currency::Gold is shown as tickets, Currency::Regular as gems. The two wells have a gap of 24
  // and end at x 1368, 72 units from the page's right edge.
  DrawAmount(page, Currency::Gold, game::Icon::Ticket, {700, 2308, 250, 116});
  DrawAmount(page, Currency::Regular, game::Icon::Gem, {974, 2308, 394, 116});
}

}  // namespace classic
