// The kit by night: what the classic game draws beside the live kit. Where the sun stood there is
// the moon, and the horizon is a neon tube.
//
//   DrawNight(screen, 1440);                            // behind everything, its horizon at y 1440
//   auto sky = Moonrise(page, {720, 1440}, 600);
//   opening.Sun(sky, 600);
#pragma once
#include "classic/widgets/neon.h"
#include "ui/kit/glow.h"
#include "ui/kit/kit.h"

namespace classic {

using engine::Box;
using engine::Hold;
using engine::Rectangle;
using engine::Sprite;
using engine::Vector2;
using game::Color;

inline constexpr Color Gems = Color::Hex(0x8FE6FF);
inline constexpr Sprite ShareSign{"share"};

class Moon : public Rectangle {
 public:
  float dim = 0;  // 1: behind clouds, nothing is won
  float halo = 1;

 protected:
  void Paint(engine::Brush& brush) const override;
};
class NeonHorizon : public Rectangle {
 protected:
  void Paint(engine::Brush& brush) const override;
};
/// A half disc on a neon line. What is put into the moon rises with it.
struct MoonParts {
  Moon& sun;
  NeonHorizon& line;
};
MoonParts Moonrise(Rectangle& parent, Vector2 middle, float radius, Hold hold = Hold::Bottom);

/// A window over the menu, which grows dark: its title, and the moon that rises behind what it has
/// to tell. That comes in with the state "Open", from 0.4 s on.
struct MoonlitPage {
  Rectangle& page;
  Moon& moon;
  engine::Animator& motion;
};
MoonlitPage AddMoonlitPage(Rectangle& window, float radius, const char* title, const Box& box,
                           const engine::Letters& letters);

using game::Glow;

/// Makes a sound whenever the button is pressed.
game::LabelButton& Heard(game::LabelButton& button);

/// Sky, stars and dark ground over the whole screen. It takes every touch.
class NightSky : public Rectangle {
 public:
  float horizon = 1440;  // units from below

 protected:
  void Paint(engine::Brush& brush) const override;
};
NightSky& DrawNight(Rectangle& screen, float horizon);

/// The whole board of 1440 x 2560, however high the screen is: on lower ones it becomes smaller, on
/// higher ones what hangs from above keeps its distance to the edge.
class WholeBoard : public Rectangle {
 protected:
  void OnEnabled() override { Refresh(0); }
  void Refresh(float realSeconds) override;
};

/// The live panel with the neon along its upper edge.
engine::Slab& NightGlass(Rectangle& parent, std::string_view name, const Box& box,
                         Hold hold = Hold::Bottom);

/// Tickets and gems, in the upper right corner of a page.
void DrawPurse(Rectangle& page);

}  // namespace classic
