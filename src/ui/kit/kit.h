// The building blocks of all HUDs and windows. Positions are in units, on a screen of
// 1440 x 2560 units. Each function returns a rectangle. It can be moved and animated, and can
// contain other elements.
//
//   auto& start = game::MainButton(lobby, "START", {332, 400, 1036, 236});
//   start.Clicked.Add(&view, &LobbyHud::Race);
//   auto& panel = game::Glass(window, "Sound", {72, 1070, 636, 470});
//   auto  sky   = game::Sunrise(window, {720, 1990}, 390);
//   motion.State("Open").From(sky.line, {.scale = 0}, 0.2);
#pragma once
#include <array>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/ui/ui.h"
#include "ui/kit/icons.h"
#include "ui/kit/style.h"

namespace game {

using engine::Box;
using engine::Hold;
using engine::Rectangle;
using engine::Sprite;
using engine::Vector2;

/// The whole screen. Use it with Hold::Fill, so that it covers screens of any height.
inline constexpr Box WholeScreen{0, 0, 1440, 2560};

/// The order in which HUDs and windows are drawn. Higher numbers are in front.
inline constexpr int WindowOrder = 100;

// --- buttons

/// A button with an icon and a label in its middle. It looks flat and dark when disabled.
class LabelButton : public engine::Button {
 public:
  engine::Ref<engine::Slab> face;
  engine::Ref<engine::Image> icon;  // optional
  engine::Ref<engine::Text> label;
  engine::Ref<Rectangle> mark;  // a sign after the label; hidden until it is switched on
  Color ink = White;
  bool fadesIn = false;  // if true, the button fades in each time it is switched on

  bool IsDimmed() const { return _normalFace.has_value(); }

 protected:
  void OnEnabled() override { alpha = fadesIn ? 0 : 1; }
  void Refresh(float realSeconds) override;

 private:
  void UpdateFace();
  void SetSideBySide();

  struct FaceLook {
    float bevel, fold;
    std::vector<Color> tones;
  };
  std::optional<FaceLook> _normalFace;  // the normal look, kept while the button is disabled
};

/// Adds the most important button of a screen, in the accent colour. Use only one.
LabelButton& MainButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon = {},
                        float size = 170, Hold hold = Hold::Bottom);
LabelButton& DarkButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon = {},
                        float size = 100, Hold hold = Hold::Bottom);
/// Adds a button without a background, below the main button. Used to leave a screen, for example.
LabelButton& QuietButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon = {},
                         float size = 84, Hold hold = Hold::Bottom);
/// Makes a dark button look like the main button, or changes it back. Used to highlight one of
/// several buttons.
void Emphasize(LabelButton& button, bool isMain);
/// Adds a switch of 260 x 112 units around `middle`. It reacts to taps in the box `touched`, or
/// else only to taps on it.
engine::Toggle& Switch(Rectangle& parent, std::string_view name, Vector2 middle,
                       const std::optional<Box>& touched = {});

// --- panels

/// Adds a panel of dark glass. It blurs the scene behind it, and its upper edge glows.
engine::Slab& Glass(Rectangle& parent, std::string_view name, const Box& box,
                    Hold hold = Hold::Bottom);
/// Adds a dark card with bevelled edges, for example for an upgrade or a bike.
engine::Slab& Card(Rectangle& parent, std::string_view name, const Box& box,
                   Hold hold = Hold::Bottom);
/// Adds a dark background for numbers, on a card or over the scene.
engine::Slab& Well(Rectangle& parent, std::string_view name, const Box& box,
                   Hold hold = Hold::Bottom);
/// Adds a rectangle with square corners. `face` is its colour, or its colours at the bottom and at
/// the top.
engine::Slab& Plain(Rectangle& parent, std::string_view name, const Box& box,
                    std::vector<Color> face, Hold hold = Hold::Bottom);
/// Blurs and darkens the whole scene behind a window. The effect is stronger toward the bottom.
/// Everything behind the window ignores touches.
Rectangle& Dusk(Rectangle& window, float strength = 0.5f);

/// The content of a window. It is made smaller if the screen is too low for it, such as on tablets.
class Page : public Rectangle {
 public:
  float needs = 2560;  // height of the content at full size, units

 protected:
  void OnEnabled() override { Refresh(0); }
  void Refresh(float realSeconds) override;
};
Page& AddPage(Rectangle& window, std::string_view name, float needs);

/// The colours of a plate with a start number.
enum class PlateKind { You, Rival, Night, Bonus, Danger };
class Plate : public engine::Slab {
 public:
  engine::Ref<engine::Text> figure;
  void SetKind(PlateKind kind);
};
Plate& AddPlate(Rectangle& parent, std::string_view figure, const Box& box,
                PlateKind kind = PlateKind::You, Hold hold = Hold::Bottom);

/// Adds a small sign with an icon and a text, for example for the rider behind the player.
LabelButton& Sign(Rectangle& parent, std::string_view text, const Box& box, PlateKind kind,
                  Sprite icon = {}, Hold hold = Hold::Bottom);

// --- bars

/// Adds a bar of dashes on a dark background, for example for charge, points or time left.
engine::Dashes& Bar(Rectangle& parent, std::string_view name, const Box& box, int dashes = 20,
                    Hold hold = Hold::Bottom);
/// Moves `mark` over one dash of a bar. `dash` is the number of the dash, from 0.
void LayOverDash(Rectangle& mark, const engine::Dashes& bar, int dash);
/// Adds a ring around `middle`. `fill` decides how much of the circle is drawn.
engine::Ring& AddRing(Rectangle& parent, std::string_view name, Vector2 middle, float outer,
                      float inner, const Color& color = White, Hold hold = Hold::Bottom);
/// Adds the upper half of a ring. `fill` decides how much of this half is drawn, from the left.
engine::Ring& AddHalfRing(Rectangle& parent, std::string_view name, Vector2 middle, float outer,
                          float inner, const Color& color);

// --- the low sun

class Sun : public Rectangle {
 public:
  // 0: the sun is bright. 1: the sun has set, as in the window after a lost race.
  float dim = 0;
  std::array<Color, 4> shades{Color::Hex(0xFFC07C), Color::Hex(0xFF8F50), Color::Hex(0xC9543F),
                              Color::Hex(0x6A2C4C)};  // colours from the horizon up

 protected:
  void Paint(engine::Brush& brush) const override;
};
class Horizon : public Rectangle {
 public:
  Color glow = Color::Hex(0xFF8A4C), core = Color::Hex(0xFFE2B8);

 protected:
  void Paint(engine::Brush& brush) const override;
};
/// Half of a sun on a glowing horizon. Children of `sun` rise together with it.
struct SunParts {
  Sun& sun;
  Horizon& line;
};
SunParts Sunrise(Rectangle& parent, Vector2 middle, float radius, Hold hold = Hold::Bottom);

// --- small parts

/// A soft round spot without an edge. Used as a light, or as a dark background for numbers.
class Glow : public Rectangle {
 protected:
  void Paint(engine::Brush& brush) const override;
};

/// The elements that Purse() adds. `all` contains the other two.
struct PurseParts {
  Rectangle& all;
  engine::Image& coin;
  engine::Text& amount;
};
/// Adds an amount of money, with the number at the right edge of the box and a coin at the left
/// edge. With `isTight`, the coin is right beside the number.
PurseParts Purse(Rectangle& parent, std::string_view amount, const Box& box,
                 Hold hold = Hold::Bottom, bool isTight = false);

/// Adds an amount beside its icon, centred in a box:
///
///   Ref<Text> amount;
///   DrawSum(page, {360, 1910, 720, 232}, Icon::Coin, 172, {.size = 220}, amount);
Rectangle& DrawSum(Rectangle& parent, const Box& box, Sprite sign, float size,
                   const engine::Letters& letters, engine::Ref<engine::Text>& amount);

/// Shows the player where to touch: a hand, a ring around the place, and a text.
struct TeacherParts {
  Rectangle& all;
  Rectangle& hand;
  engine::Ring& touch;
  engine::Text& text;
};
TeacherParts Teacher(Rectangle& screen, float words, Hold hold);

/// Where the animation of a new element starts: slightly below its place, and invisible.
inline constexpr Rectangle::Away Below{.y = -40, .alpha = 0};

}  // namespace game
