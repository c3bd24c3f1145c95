// Draws the menu's main page, with the bike, the modes and PLAY.
#include "classic/scenes/scenes.h"

#include "classic/loading/game_loader.h"
#include "classic/menu/garage_page.h"
#include "classic/menu/main_menu_buttons.h"
#include "classic/menu/menu_bike.h"
#include "classic/menu/menu_pages.h"
#include "classic/menu/mode_button.h"
#include "classic/menu/url_opener.h"
#include "classic/menu/version_container.h"
#include "classic/scenes/missions.h"
#include "classic/scenes/night.h"
#include "data/window_static_data.h"
#include "engine/device/input.h"
#include "engine/ui/input_field.h"
#include "ui/button_actions.h"

namespace classic {

using game::Icon, game::White;

namespace {

// Returns the picture so that DrawMainPage can slide it in from the left. The photo is drawn
// empty, and MenuBike gets a reference to it.
Rectangle& DrawBike(Rectangle& page) {
  constexpr Box Place{-60, 1020, 1452, 1100};
  auto& picture = page.Draw(engine::Photo{}, Place);
  picture.object.name = "Bike";
  // The picture takes touches and spans y 1020 to 2120. It therefore overlaps the upper row of
  // modes, which ends at 1062, and the settings button, which starts at 2028. What is drawn later
  // gets the touches, so the bike has to be drawn before those buttons.
  picture.touch = true;
  auto& bike = picture.object.Add<MenuBike>();
  bike.picture = picture;
  return picture;
}

// x and y are the lower left corner of the button, with y growing upwards. The size is fixed at
// 416 by 188 in DrawMode and DrawClosed.
struct Mode {
  const char* name;
  Sprite icon;
  GameType type;
  float x, y;
};

/// Draws the button of a closed mode, with the number of wins so far and the number that opens it,
/// such as "7/15".
void DrawClosed(Rectangle& page, const Mode& mode, ModeButton& view) {
  const float x = mode.x, y = mode.y;
  auto& button = page.Put<engine::Button>("Closed", {x, y, 416, 188});
  button.object.Add<game::PlaySoundButton>();
  auto& panel = button.Put<engine::Slab>("Glass", {x, y, 416, 188});
  panel.bevel = 5;
  panel.light = {game::Night5.WithAlpha(0.7f), game::Night4, game::Night3};
  panel.face = {game::Night.WithAlpha(0.85f), game::Night2.WithAlpha(0.8f)};
  // The row is packed by hand from the left edge: the icon takes 24 to 108, the name 118 to 274
  // and the wins 284 to 392, which leaves 24 on the right. Widening one part means moving the
  // others.
  panel.Draw(mode.icon, {x + 24, y + 78, 84, 84}, game::Inactive);
  panel.Write(mode.name, {x + 118, y + 72, 156, 96},
              {.size = 76, .color = game::Inactive, .align = engine::Align::Left});
  view.wins = panel.Write("", {x + 284, y + 72, 108, 96},
                          {.size = 62, .color = game::Second, .align = engine::Align::Right});
  auto& progress = panel.Put<engine::Dashes>("Wins", {x + 28, y + 32, 360, 24});
  progress.color = Color::Hex(0xBFD0F8);
  view.progress = progress;
  view.closed = button;
}

// TOURNEY uses this size too, so that its letters match the modes beside it.
constexpr float ModeSize = 84;  // letter size; with a larger one, KNOCKOUT would shrink

// Draws the open and the closed button in the same box, under one group whose ModeButton holds
// both. DrawClosed fills in the rest of the same view.
void DrawMode(Rectangle& page, const Mode& mode) {
  auto& group = page.Group(mode.name, {mode.x, mode.y, 416, 188});
  auto& view = group.object.Add<ModeButton>();
  view.type = mode.type;
  auto& button =
      game::DarkButton(group, mode.name, {mode.x, mode.y, 416, 188}, mode.icon, ModeSize);
  button.object.Add<game::PlaySoundButton>();
  view.open = button;
  DrawClosed(group, mode, view);
}

/// Draws a button for each mode, in two rows.
void DrawModes(Rectangle& page) {
  // The columns are 440 apart and the rows 212, which is the button's size plus a gap of 24. The
  // sixth place, at 952 and 662, stays free for TOURNEY, which DrawMainPage adds.
  constexpr Mode Modes[]{{"RACE", Icon::Versus, GameType::Race, 72, 874},
                         {"KNOCKOUT", Icon::Knock, GameType::RaceKnockout, 512, 874},
                         {"ENDLESS", Icon::Endless, GameType::Endless, 952, 874},
                         {"CYBER", Icon::Chip, GameType::Cyber, 72, 662},
                         {"HEIST", Icon::Safe, GameType::Heist, 512, 662}};
  const auto& loader = page.world.Services()->Get<GameLoader>();
  // Skips a mode without a manager in the GameLoader. The others keep their fixed places, so a gap
  // remains.
  for (const Mode& mode : Modes)
    if (loader.Has(mode.type)) DrawMode(page, mode);
}

void DrawPlay(Rectangle& page) {
  constexpr Box Place{72, 400, 1296, 236};
  auto& play = game::MainButton(page, "PLAY", Place, {}, 190);
  play.object.Add<game::PlaySoundButton>();
  auto& view = play.object.Add<ModeButton>();
  // Only the open button is set here. The type, the closed button, the wins and the progress keep
  // their defaults, unlike in DrawMode.
  view.open = play;
  auto& plate = game::AddPlate(play, "1", {144, 436, 140, 164}, game::PlateKind::Night);
  play.object.Add<PlayPlate>().number = plate.figure;
}

// Draws a button that leads to another page of the menu. The target is kept only in its
// PageButton, so the caller needs the returned button just to add to it or to remember it.
game::LabelButton& DrawWay(Rectangle& page, const char* name, Sprite icon, MenuPage to,
                           const Box& box, float size) {
  auto& button = game::DarkButton(page, name, box, icon, size);
  button.object.Add<game::PlaySoundButton>();
  button.object.Add<PageButton>().page = to;
  return button;
}

/// Draws a button that opens the settings. They are the same as in the pause window.
void DrawSettingsButton(Rectangle& page) {
  auto& button = game::DarkButton(page, "", {72, 2028, 186, 186}, Icon::Gear, 104, Hold::Top);
  button.object.name = "Settings";
  button.object.Add<game::OpenWindowButton>().windowTypeId = game::WindowTypeId::Settings;
  button.object.Add<game::PlaySoundButton>();
}

/// Draws a text field in which testers type a number. The next mode then starts as if the tester
/// had won this many levels.
void DrawProgressField(Rectangle& page) {
  auto& services = *page.world.Services();
  // Has is asked first, so that Get only runs when the service exists.
  if (!services.Has<engine::Input>() || !services.Get<engine::Input>().isDebugMode) return;
  constexpr Box Place{1168, 2180, 200, 100};
  auto& well = game::Well(page, "ProgressField", Place, Hold::Top);
  well.Write("WON", {1040, 2180, 110, 100}, {.size = 60, .color = game::Second});
  auto& field = well.Put<engine::InputField>("Progress", Place.Inside(20));
  // The handler below relies on both limits: with at most four digits, std::stoi gets no more than
  // 9999. It would throw on letters or on a number too large for an int.
  field.onlyDigits = true;
  field.longest = 4;
  auto& loader = services.Get<GameLoader>();
  field.Changed.Add(&field, [&loader](const std::string& text) {
    // Resets first, so that clearing the field means "no custom progress" and not zero. Typing 0
    // does set a value. The check for empty text is needed because std::stoi throws on it.
    loader.customProgress.reset();
    if (!text.empty()) loader.customProgress = std::stoi(text);
  });
}

}  // namespace

void DrawMainPage(Rectangle& page) {
  constexpr Vector2 MoonPlace{720, 1440};
  constexpr float MoonRadius = 600;
  DrawNight(page, MoonPlace.y);
  const MoonParts sky = Moonrise(page, MoonPlace, MoonRadius);
  auto& bike = DrawBike(page);
  DrawMissionButton(page);
  DrawSettingsButton(page);
  DrawProgressField(page);
  DrawPurse(page);
  DrawEndlessButton(page);
  auto& modes = page.Group("Modes", {72, 662, 1296, 400});
  DrawModes(modes);
  auto& play = page.Group("Play", {72, 400, 1296, 236});
  DrawPlay(play);
  // Goes into the group of the modes, not onto the page, so that it moves in together with them.
  // It needs no manager and is drawn in any case.
  DrawWay(modes, "TOURNEY", Icon::Trophy, MenuPage::Tourney, {952, 662, 416, 188}, ModeSize);

  auto& web = game::QuietButton(page, "WEBSITE", {72, 20, 300, 100}, {}, 52);
  web.object.Add<game::PlaySoundButton>();
  web.object.Add<URLOpener>();
  auto& version = page.Write("", {72, 40, 1296, 60},
                             {.size = 40, .color = game::Inactive, .align = engine::Align::Right});
  version.object.Add<VersionContainer>().text = version;

  auto& motion = page.Animate(engine::InRealTime);
  // The sun starts one radius lower, with its centre at 840 and its top edge at 1440. That is the
  // height given to DrawNight, so the sun rises from there. Changing MoonRadius keeps this right.
  motion.State("Open")
      .From(sky.line, {.scale = 0}, 0.25f)
      .From(bike, {.x = -260, .alpha = 0}, 0.45f)
      .At(0.1f)
      .From(sky.sun, {.y = -MoonRadius}, 0.5f)
      .From(modes, game::Below, 0.24f)
      .At(0.25f)
      .From(play, game::Below, 0.24f);
}

void DrawMainMenuButtons(Rectangle& over) {
  auto& foot = over.Group("Foot", {72, 140, 1296, 190});
  auto& view = foot.object.Add<MainMenuButtons>();
  // Has the same box as Foot. The outer group carries the component and the animation, and this
  // inner one is what they act on.
  auto& ways = foot.Group("Ways", {72, 140, 1296, 190});
  view.all = ways;
  // Records each button with its page, so that MainMenuButtons knows which button belongs to which
  // page. The return type is a reference because GARAGE gets its badge on the button itself, not
  // on a copy.
  const auto add = [&](const char* name, Sprite icon, MenuPage page, float x) -> auto& {
    auto& button = DrawWay(ways, name, icon, page, {x, 140, 416, 190}, 96);
    view.ways.push_back({page, button});
    return button;
  };
  auto& garage = add("GARAGE", Icon::Garage, MenuPage::Garage, 72);
  auto& badge = garage.object.Add<GarageBadge>();
  // The button ends at x 488 and y 330, so the plate sticks out of its upper right corner by 18
  // both ways.
  badge.sign = game::AddPlate(garage, "+", {440, 270, 66, 78}, game::PlateKind::You);
  view.badge = badge;
  add("SHOP", Icon::Cart, MenuPage::Shop, 512);
  add("MAP", Icon::Map, MenuPage::Map, 952);
  auto& motion = foot.Animate(engine::InRealTime);
  motion.State("Show").From(ways, {.y = -300, .alpha = 0}, 0.25f);
  view.animator = motion;
}

}  // namespace classic
