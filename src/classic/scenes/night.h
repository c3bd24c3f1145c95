// Building blocks for the classic game's screens, in the style of a neon night. They extend the
// blocks of the main game. A moon replaces the sun, and the horizon is a neon tube.
//
//   DrawNight(screen, 1440);                            // behind everything, its horizon at y 1440
//   auto sky = Moonrise(page, {720, 1440}, 600);
//   opening.Sun(sky, 600);
#pragma once
#include "classic/widgets/neon.h"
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
  float dim = 0;  // how dark the moon is, from 0 to 1; after a lost run it is darker
  float halo = 1;

 protected:
  void Paint(engine::Brush& brush) const override;
};
class NeonHorizon : public Rectangle {
 protected:
  void Paint(engine::Brush& brush) const override;
};
/// Half a moon above a neon line. Children of the moon rise with it.
struct MoonParts {
  Moon& sun;
  NeonHorizon& line;
};
MoonParts Moonrise(Rectangle& parent, Vector2 middle, float radius, Hold hold = Hold::Bottom);
/// Half the width of the moon on the loading screen of the menu, units.
inline constexpr float LoadingMoonRadius = 250;

/// Where the menu shows notices and the progress of missions: just below the settings button.
inline constexpr Box NoticePlace{72, 1860, 1296, 150};

/// A window over the darkened menu, with a title and a moon. Its animation "Open" first shows the
/// moon. Let your own content appear from 0.4 s on.
struct MoonlitPage {
  Rectangle& page;
  Moon& moon;
  engine::Animator& motion;
};
MoonlitPage AddMoonlitPage(Rectangle& window, float radius, const char* title, const Box& box,
                           const engine::Letters& letters);

using game::Glow;

/// Adds a click sound to a button and returns the button.
game::LabelButton& AddClickSound(game::LabelButton& button);

/// Draws sky, stars and dark ground over the whole screen. Takes all touches, so that nothing
/// behind it reacts.
class NightSky : public Rectangle {
 public:
  float horizon = 1440;  // height above the lower edge of the screen, units

 protected:
  void Paint(engine::Brush& brush) const override;
};
NightSky& DrawNight(Rectangle& screen, float horizon);

/// A group for a whole page of 1440 x 2560 units. It shrinks on shorter screens. On longer screens,
/// objects at the top keep their distance to the upper edge.
class WholeBoard : public Rectangle {
 protected:
  void OnEnabled() override { Refresh(0); }
  void Refresh(float realSeconds) override;
};

/// Makes a panel as in the main game, with neon along its upper edge.
engine::Slab& NightGlass(Rectangle& parent, std::string_view name, const Box& box,
                         Hold hold = Hold::Bottom);

/// Draws tickets and gems in the upper right corner of a page.
void DrawPurse(Rectangle& page);

}  // namespace classic
