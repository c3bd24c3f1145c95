// The building blocks of every HUD and window. Boxes are written as on the board; what comes back
// is a rectangle that can be moved, animated and written on.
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

/// The board that everything is placed on; with Hold::Fill it goes to the edges of any screen.
inline constexpr Box WholeScreen{0, 0, 1440, 2560};

// --- buttons

/// A button with an icon and words in its middle. When it is not interactable, it is flat and dark.
class LabelButton : public engine::Button {
 public:
  engine::Ref<engine::Slab> face;
  engine::Ref<engine::Image> icon;  // none if it was made without
  engine::Ref<engine::Text> label;
  engine::Ref<Rectangle> mark;  // behind icon and words, while it is switched on
  Color ink = White;
  bool fadesIn = false;  // whenever it is switched on

  bool IsDimmed() const { return _working.has_value(); }

 protected:
  void OnEnabled() override { alpha = fadesIn ? 0 : 1; }
  void Refresh(float realSeconds) override;

 private:
  void ShowWhetherItWorks();
  void SetSideBySide();

  struct FaceLook {
    float bevel, fold;
    std::vector<Color> tones;
  };
  std::optional<FaceLook> _working;  // kept while it does not
};

/// The one big accent button of a screen.
LabelButton& MainButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon = {},
                        float size = 170, Hold hold = Hold::Bottom);
LabelButton& DarkButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon = {},
                        float size = 100, Hold hold = Hold::Bottom);
/// Only words: the way out below the main button.
LabelButton& QuietButton(Rectangle& parent, std::string_view text, const Box& box, Sprite icon = {},
                         float size = 84, Hold hold = Hold::Bottom);
/// Makes a dark button look like the main one, and back: where several stand side by side.
void Emphasize(LabelButton& button, bool isMain);
/// A switch 260 x 112: give it its middle.
engine::Toggle& Switch(Rectangle& parent, std::string_view name, Vector2 middle);

// --- panels

/// Blurred scene behind dark glass, the horizon's glow along its upper edge.
engine::Slab& Glass(Rectangle& parent, std::string_view name, const Box& box,
                    Hold hold = Hold::Bottom);
/// A dark bevelled card: upgrades, bikes.
engine::Slab& Card(Rectangle& parent, std::string_view name, const Box& box,
                   Hold hold = Hold::Bottom);
/// A dark place for figures, on a card or on the scene.
engine::Slab& Well(Rectangle& parent, std::string_view name, const Box& box,
                   Hold hold = Hold::Bottom);
/// Blurs and darkens the whole scene behind a window, more below, and takes every touch.
Rectangle& Dusk(Rectangle& window, float strength = 0.5f);

/// All that a window shows, drawn on the whole board. It needs so much height from below; on lower
/// screens, a tablet's, it becomes smaller as a whole.
class Page : public Rectangle {
 public:
  float needs = 2560;  // units

 protected:
  void OnEnabled() override { Refresh(0); }
  void Refresh(float realSeconds) override;
};
Page& AddPage(Rectangle& window, std::string_view name, float needs);

/// The start-number plate: says which one.
enum class PlateKind { You, Rival, Night, Bonus, Danger };
class Plate : public engine::Slab {
 public:
  engine::Ref<engine::Text> figure;
  void SetKind(PlateKind kind);
};
Plate& AddPlate(Rectangle& parent, std::string_view figure, const Box& box,
                PlateKind kind = PlateKind::You, Hold hold = Hold::Bottom);

/// A small sign with an icon and words, such as the rider behind.
LabelButton& Sign(Rectangle& parent, std::string_view text, const Box& box, PlateKind kind,
                  Sprite icon = {}, Hold hold = Hold::Bottom);

// --- lengths

/// Dashes on a night trough: charge, points, time left.
engine::Dashes& Bar(Rectangle& parent, std::string_view name, const Box& box, int dashes = 20,
                    Hold hold = Hold::Bottom);
/// A mark inside a bar lies over one of its dashes, counted from 0.
void LayOverDash(Rectangle& mark, const engine::Dashes& bar, int dash);
/// Pieces of a circle; give it its middle. `fill` cuts it.
engine::Ring& AddRing(Rectangle& parent, std::string_view name, Vector2 middle, float outer,
                      float inner, const Color& color = White, Hold hold = Hold::Bottom);

// --- the low sun

class Sun : public Rectangle {
 public:
  float dim = 0;  // 1: it has set, nothing is won
  std::array<Color, 4> shades{Color::Hex(0xFFC07C), Color::Hex(0xFF8F50), Color::Hex(0xC9543F),
                              Color::Hex(0x6A2C4C)};  // from the horizon up

 protected:
  void Paint(engine::Brush& brush) const override;
};
class Horizon : public Rectangle {
 public:
  Color glow = Color::Hex(0xFF8A4C), core = Color::Hex(0xFFE2B8);

 protected:
  void Paint(engine::Brush& brush) const override;
};
/// A half disc on a glowing line. What is put into the sun rises with it.
struct SunParts {
  Sun& sun;
  Horizon& line;
};
SunParts Sunrise(Rectangle& parent, Vector2 middle, float radius, Hold hold = Hold::Bottom);

// --- small things

/// A coin and an amount that ends at the right edge.
struct PurseParts {
  Rectangle& all;
  engine::Image& coin;
  engine::Text& amount;
};
/// Tight: the coin stands beside the amount, wherever that begins.
PurseParts Purse(Rectangle& parent, std::string_view amount, const Box& box,
                 Hold hold = Hold::Bottom, bool isTight = false);

/// A hand with a ring below its finger, where the thumb is, and words: shows what to do. `words`
/// says how high they stand.
struct TeacherParts {
  Rectangle& all;
  Rectangle& hand;
  engine::Ring& touch;
  engine::Text& text;
};
TeacherParts Teacher(Rectangle& screen, float words, Hold hold);

/// How rows of a window come in: from below, with a fade.
inline constexpr Rectangle::Away Below{.y = -40, .alpha = 0};

}  // namespace game
