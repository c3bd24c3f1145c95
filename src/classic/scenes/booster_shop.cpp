/*
 * Builds the shop that offers boosters before a ride. DrawBoosterShop draws the window and stores
 * handles to its changing parts in a BoosterShop component; the name, description and prices start
 * empty. DrawCard makes one card for the choice of no booster, and one for each booster that the
 * manager says can help. The booster manager and the played level must already be available as
 * services, because both are read while drawing.
 */
#include "classic/boosters/booster_shop.h"

#include "classic/levels/played_level.h"
#include "classic/loading/loading_screen.h"
#include "classic/scenes/night.h"
#include "classic/scenes/scenes.h"
#include "menu/state_buttons.h"
#include "ui/button_actions.h"
#include "ui/kit/kit.h"

namespace classic {

using game::Icon, game::White;

namespace {

// A null info stands for no booster: the card is then named "None", shows a cross and has the type
// Nothing. The card keeps the type and handles to its parts, but not the pointer.
BoosterShop::Card DrawCard(Rectangle& page, const BoosterInfo* info, float x, float y) {
  constexpr float Width = 240, Height = 258;
  const Box box{x, y, Width, Height};
  auto& button = page.Put<engine::Button>(info ? info->BoosterName : "None", box);
  button.object.Add<game::PlaySoundButton>();
  BoosterShop::Card card{.button = button, .type = info ? info->BoosterType : BoosterType::Nothing};
  game::Card(button, "Card", box);
  auto& frame = button.Put<engine::Slab>("Frame", box);
  frame.bevel = 9;
  frame.light = {White, game::Rival, Color::Hex(0xBDB9AE)};
  frame.face = {Color::Hex(0x2A2560), Color::Hex(0x3A3280)};
  card.frame = frame;
  card.icon = button.Draw(info ? Sprite::Named(info->Image) : Icon::Cross,
                          {x + 60, y + 108, 120, 120}, White);
  auto& line = button.Group("Price", {x + 12, y + 18, Width - 24, 76});
  line.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 10};
  card.gem = line.Draw(Icon::Gem, {x + 20, y + 26, 54, 54});
  card.ticket = line.Draw(Icon::Ticket, {x + 20, y + 26, 54, 54});
  card.price = line.Write("", {x + 80, y + 18, 130, 76}, {.size = 66});
  card.price->hugs = true;
  return card;
}

}  // namespace

/// Draws the shop. The bikes at the start stay visible above it.
void DrawBoosterShop(engine::SceneObject& object) {
  constexpr Box StartPlace{332, 400, 1036, 236};
  auto& window = engine::Screen(object, game::WindowOrder);
  auto& view = object.Add<BoosterShop>();
  auto& shade = game::Plain(window, "Shade", {0, 0, 1440, 1720},
                            {game::Night.WithAlpha(0.94f), game::Night.WithAlpha(0)});
  shade.touch = true;
  NightGlass(window, "Panel", {36, 664, 1368, 880});
  DrawPurse(window);
  view.boosterName = window.Write("", {72, 1360, 1296, 150}, {.size = 140});
  view.boosterInfo =
      window.Write("", {72, 1270, 1296, 90}, {.size = 56, .font = engine::Font::Sentence});
  view.boosterInfo->color = game::Second;
  const auto& boosters = object.world.Services()->Get<BoosterManager>();
  std::vector<const BoosterInfo*> offers{nullptr};  // the first card stands for no booster
  // Appends behind the null entry, so that the choice of no booster stays first however many
  // boosters pass the test.
  std::ranges::copy_if(boosters.AllBoosters(), std::back_inserter(offers),
                       [&](const auto* info) { return boosters.CanHelp(info->BoosterType); });
  constexpr int InRow = 5;
  // Fills rows from the left and goes down, as y grows upwards. Card 7 is in column 2 of row 1, at
  // x = 72 + 528 = 600 and y = 972 - 282 = 690. A third row would start at 408, below the panel's
  // foot at 664, so the panel holds ten cards.
  for (int i = 0; i < std::ssize(offers); ++i)
    view.cards.push_back(DrawCard(window, offers[static_cast<size_t>(i)],
                                  72 + 264 * static_cast<float>(i % InRow),
                                  972 - 282 * static_cast<float>(i / InRow)));
  // Shows the kind of level on the button, so that the player can choose a suitable booster.
  const auto& played = object.world.Services()->Get<PlayedLevel>();
  auto& start = game::MainButton(window, "START", StartPlace, KindOf(played).sign);
  view.startButton = start;
  view.startText = start.label;
  // Takes the same place as START, so the two are alternatives, and the view gets a handle to
  // both.
  auto& free = game::MainButton(window, "FREE", StartPlace, Icon::Film);
  free.object.Add<game::PlaySoundButton>();
  view.freeButton = free;
  auto& menu = game::DarkButton(window, "", {72, 400, 236, 236}, Icon::House, 120);
  // The label is empty, so the object gets its name by hand.
  menu.object.name = "MENU";
  menu.answersBack = true;
  menu.object.Add<game::PlaySoundButton>();
  menu.object.Add<game::ChangeGameStateButton>();
  auto& away = game::QuietButton(window, "DON'T SHOW AGAIN", {320, 170, 800, 160});
  away.object.Add<game::PlaySoundButton>();
  view.awayButton = away;

  auto& motion = window.Animate(engine::InRealTime);
  motion.State("Open").From(window, {.y = -60, .alpha = 0}, 0.25f);
  motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  view.motion = motion;
}

}  // namespace classic
