// Shows all buttons, panels, bars and icons of src/ui/kit/ on one page. Look at this page after
// each change there.
#pragma once
#include "ui/kit/kit.h"

// Builds a static sample page on the given scene object, with fixed texts and values in place of
// game data. The rows are set by hand at falling y values, from 2390 for the purse down to 80 for
// the icons, and most keep between x 72 and 1368. Helpers return a reference to the new part,
// which then serves as the parent of further parts or gets its state set directly. Parts inside a
// parent still use page coordinates, so a moved panel needs its contents moved too.
inline void KitBoard(engine::SceneObject& object) {
  using namespace engine;
  using game::Accent, game::Icon, game::PlateKind;
  auto& screen = Screen(object);
  game::Dusk(screen, 0.6f);
  screen.Write("SOUND & SPEED", {72, 2380, 900, 140}, {.size = 140, .align = Align::Left});
  auto& purse = game::Well(screen, "PurseWell", {1016, 2390, 352, 116});
  game::Purse(purse, "8460", {1040, 2400, 304, 96});

  int number = 1;
  for (const PlateKind kind :
       {PlateKind::You, PlateKind::Rival, PlateKind::Night, PlateKind::Bonus, PlateKind::Danger}) {
    // Uses the number before AddPlate raises it: the plates start at 72, 252, 432, 612 and 792.
    // The last ends at 932, clear of the sign at 1000.
    const float x = 72 + 180 * static_cast<float>(number - 1);
    game::AddPlate(screen, std::to_string(number++), {x, 2170, 140, 164}, kind);
  }
  game::Sign(screen, "120 M", {1000, 2200, 260, 96}, PlateKind::Night, Icon::Below);

  for (int side = 0; side < 2; ++side) {
    // Two panels of 636 with a gap of 24 end at 1368. The first shows the switched-on state, the
    // second the inactive one.
    const float x = side ? 732 : 72;
    auto& panel = game::Glass(screen, side ? "Vibration" : "Sound", {x, 1660, 636, 470});
    const Color tint = side ? game::Inactive : game::White;
    panel.Draw(side ? Icon::Shake : Icon::Speaker, {x + 258, 1950, 120, 120}, tint);
    panel.Write(side ? "VIBRATION" : "SOUND", {x, 1840, 636, 90}, {.size = 84, .color = tint});
    game::Switch(panel, "Switch", {x + 318, 1755}).Set(side == 0);
  }

  const char* names[]{"SPEED", "POWER", "NITRO"};
  const Sprite icons[]{Icon::Gauge, Icon::Bolt, Icon::Flame};
  for (int i = 0; i < 3; ++i) {
    // The cards start at 72, 512 and 952, so 416 wide cards leave gaps of 24.
    const float x = 72 + 440 * static_cast<float>(i);
    auto& card = game::Card(screen, names[i], {x, 1290, 416, 326});
    card.Draw(icons[i], {x + 34, 1508, 80, 80}, game::White);
    card.Write(names[i], {x + 130, 1500, 170, 100}, {.size = 86, .align = Align::Left});
    card.Write(std::to_string(4 - i), {x + 300, 1500, 80, 100}, {.size = 112});
    auto& level = card.Put<Dashes>("Level", {x + 32, 1440, 352, 26});
    // Gives 8, 7 and 6 dashes. Half of 7 is 3.5, so the middle card shows a fill that ends within
    // a dash.
    level.count = 8 - i;
    level.fill = 0.5f;
    level.color = game::White;
    auto& price = game::Well(card, "Price", {x + 24, 1312, 368, 104});
    price.Draw(Icon::Coin, {x + 90, 1332, 66, 66});
    price.Write("320", {x + 176, 1312, 160, 104}, {.size = 90, .align = Align::Left});
  }

  game::DarkButton(screen, "", {72, 1010, 236, 236}, Icon::Garage, 120);
  game::MainButton(screen, "START", {332, 1010, 1036, 236});
  game::DarkButton(screen, "RESTART", {72, 780, 636, 190}, Icon::Restart);
  // Switched off to show the disabled look beside the enabled START.
  game::MainButton(screen, "GET IT NOW", {732, 780, 636, 190}, Icon::Film).interactable = false;
  game::QuietButton(screen, "MISSIONS", {300, 640, 400, 120}, Icon::List);
  game::QuietButton(screen, "SETTINGS", {760, 640, 400, 120}, Icon::Gear);

  auto& ring = game::AddRing(screen, "Ring", {240, 440}, 170, 120, Accent);
  ring.edge = 10;
  ring.edgeColor = Color::Hex(0xE4FF9C);
  ring.fill = 0.7f;
  game::Bar(screen, "Bar", {460, 520, 900, 60}).fill = 0.62f;
  auto& name = game::Well(screen, "Name", {460, 380, 452, 116});
  name.Put<InputField>("Field", {500, 380, 300, 116}).text = "Mira Ñandú";
  screen.Write(
      "Watch a video and ride on from here. It will not take longer than <color=#FFC247>half a "
      "minute</color>.",
      {460, 240, 900, 130},
      {.size = 60, .align = Align::Left, .font = Font::Sentence, .wraps = true});

  auto& row = screen.Group("Icons", {40, 80, 1360, 110});
  // The row sets the x of its icons, which is why each is drawn at 0. Thirteen icons of 80 with
  // twelve gaps of 22 take 1304 of the 1360.
  row.arrangement = {.way = Arrangement::Way::Row, .spacing = 22};
  for (const Sprite& icon :
       {Icon::Cup, Icon::Star, Icon::Pencil, Icon::Lock, Icon::Cards, Icon::Clock, Icon::Gift,
        Icon::Crown, Icon::People, Icon::Helmet, Icon::Wrench, Icon::Offline, Icon::Warning})
    row.Draw(icon, {0, 95, 80, 80}, game::Second);
}
