// Draws the menu's leaderboards: one for the daily tourney, and one for the endless ride.
#include "classic/scenes/scenes.h"

#include "classic/boards/board_list.h"
#include "classic/endless/endless_board.h"
#include "classic/endless/endless_button.h"
#include "classic/menu/menu_pages.h"
#include "classic/menu/mode_button.h"
#include "classic/results/share_button.h"
#include "classic/scenes/night.h"
#include "classic/tourney/debug/tourney_debug.h"
#include "classic/tourney/nick_name_field.h"
#include "classic/tourney/tourney_page.h"
#include "classic/widgets/processing_panel.h"
#include "engine/device/input.h"
#include "ui/button_actions.h"
#include "ui/element_motions.h"

namespace classic {

using engine::Align;
using game::Icon, game::White;

namespace {

// Place of the list of riders. The player's row is 20 units wider on both sides.
constexpr Box ListPlace{52, 656, 1336, 742};
constexpr Box Everything = game::WholeScreen;

// --- the list of riders

/// Draws a row. The player's row is wider and brighter than the rows of other riders.
void DrawRowLook(Rectangle& row, BoardRow& view, bool isPlayer, Sprite icon) {
  // The player's slab runs from 52 to 1388, the full width of the row, and the others from 72 to
  // 1368.
  const float out = isPlayer ? 20 : 0;
  auto& look =
      row.Put<engine::Slab>(isPlayer ? "Player" : "Other", {72 - out, 0, 1296 + 2 * out, 148});
  look.cut = 26;
  if (isPlayer) {
    look.bevel = 12;
    look.light = {Color::Hex(0xE4FF9C), Color::Hex(0x8ADB00), Color::Hex(0x4B7D00)};
    look.face = {game::Accent, Color::Hex(0xB9FF33)};
  } else {
    look.face = {game::Night2.WithAlpha(0.85f), game::Night3.WithAlpha(0.85f)};
  }
  const Color ink = isPlayer ? game::Ink : White;
  // The bool serves as an index: 0 is the look for other riders and 1 the look for the player.
  // Each row gets both looks, so the same row can show any rider.
  view.rows[isPlayer] = look;
  auto& plate = game::AddPlate(look, "", {98, 14, 110, 120},
                               isPlayer ? game::PlateKind::Night : game::PlateKind::Rival);
  plate.figure->letters.size = 68;
  view.ranks[isPlayer] = plate.figure;
  view.flags[isPlayer] = look.Draw(Icon::Flag, {240, 40, 102, 68});
  // Names are free text, so tags are off and a name that contains markup is shown as it was typed.
  view.names[isPlayer] = look.Write("", {370, 0, 650, 148},
                                    {.size = 64,
                                     .color = ink,
                                     .align = Align::Left,
                                     .font = engine::Font::Sentence,
                                     .hasTags = false});
  view.signs[isPlayer] = look.Draw(icon, {1040, 42, 64, 64}, isPlayer ? game::Ink : game::Second);
  view.scores[isPlayer] =
      look.Write("", {1110, 0, 220, 148}, {.size = 104, .color = ink, .align = Align::Right});
  // The other look ends here, because only the player's score gets a CurrencyRenderer.
  if (!isPlayer) return;
  auto& counter = view.scores[true]->object.Add<CurrencyRenderer>();
  counter.currencyText = view.scores[true];
  view.playerScore = counter;
}

BoardList& DrawList(Rectangle& page, const Box& box, Sprite icon) {
  auto& all = page.Group("List", box);
  auto& view = all.object.Add<BoardList>();
  auto& list = all.Put<engine::ScrollList>("Rows", box);
  view.list = list;
  // The cast drops the fraction, which leaves the whole rows that fit in the box. Two more cover
  // the partly visible rows at the top and bottom edges while the list is scrolled. The count
  // depends on the height of the box and not on the number of riders, so rows have to be reused
  // for a longer list.
  const int inSight = static_cast<int>(box.height / BoardList::Spacing) + 2;
  auto& motion = all.Animate(engine::InRealTime);
  view.motion = motion;
  for (int i = 0; i < inSight; ++i) {
    auto& row = list.Content().Group("Row", {52, 0, 1336, BoardList::RowHeight});
    // Replaces the place that Group gave the row. The row now hangs from the top middle of the
    // content, so its offset is measured from the top, however tall the content is. All rows start
    // out at the same spot here.
    row.place = {.anchorLow = {0.5f, 1},
                 .anchorHigh = {0.5f, 1},
                 .pivot = {0.5f, 1},
                 .size = {1336, BoardList::RowHeight}};
    auto& rowView = row.object.Add<BoardRow>();
    for (const bool isPlayer : {false, true}) DrawRowLook(row, rowView, isPlayer, icon);
    view.rows.push_back(rowView);
    // Each pass adds one row to the same state, 0.05 s after the row before. The fourth row, for
    // example, starts at 0.15 s and arrives at 0.35 s.
    motion.State("Show").At(0.05f * static_cast<float>(i)).From(row, game::Below, 0.2f);
  }
  return view;
}

// --- loading and errors

engine::Ref<engine::SceneObject> DrawLoading(Rectangle& page) {
  auto& loading = page.Group("Loading", ListPlace);
  auto& ring = game::AddRing(loading, "Ring", {720, 950}, 110, 78, game::Second);
  // Three quarters of 12 pieces leaves 9 pieces and a gap of 3. Without the gap, the turning of
  // the ring would be hard to see.
  ring.pieces = 12;
  ring.fill = 0.75f;
  ring.object.Add<game::UiRotator>().rotation = -300;
  auto& view = loading.object.Add<ProcessingPanel>();
  view.panel = loading;
  view.label = loading.Write(
      "", {560, 720, 600, 90},
      {.size = 60, .color = game::Second, .align = Align::Left, .font = engine::Font::Sentence});
  return loading.object;
}

// Gives back two things: the button as the result, and the whole group through `part`, so that the
// page can show or hide the message. It uses ListPlace on both boards. The endless list is taller,
// from 434 to 1554, so the message, from 656 to 1398, still lies inside it.
game::LabelButton& DrawNoConnection(Rectangle& page, engine::Ref<engine::SceneObject>& part,
                                    const char* words) {
  auto& all = page.Group("NoConnection", ListPlace);
  part = all.object;
  all.Draw(Icon::Offline, {620, 1130, 200, 200}, game::Second).object.Add<game::ElementPulse>();
  all.Write("NO CONNECTION", {72, 980, 1296, 130}, {.size = 120});
  all.Write(words, {72, 890, 1296, 80},
            {.size = 52, .color = game::Second, .font = engine::Font::Sentence});
  return AddClickSound(game::DarkButton(all, "TRY AGAIN", {402, 670, 636, 190}, Icon::Restart));
}

/// Draws a row with places on the left, such as 1 to 3, and their reward on the right.
LeagueRewardRow& DrawRewardRow(Rectangle& page, float y) {
  auto& row = page.Put<engine::Slab>("Reward", {72, y, 1296, 148});
  row.cut = 26;
  row.face = {game::Night2.WithAlpha(0.85f), game::Night3.WithAlpha(0.85f)};
  auto& view = row.object.Add<LeagueRewardRow>();
  view.places = row.Write("", {120, y, 420, 148}, {.size = 104, .align = Align::Left});
  // Centres the spot in the row's height: (148 - 72) / 2 = 38. The icons below are 88 high, so
  // they use 30 for the same reason.
  const Box spot{540, y + 38, 72, 72};
  auto& colour = row.Put<engine::Button>("Colour", spot);
  colour.object.Add<game::PlaySoundButton>();
  view.colourButton = colour;
  view.colourPrize = colour.Put<engine::Slab>("Spot", spot);
  view.colourPrize->cut = 20;
  row.Draw(Icon::Gem, {640, y + 30, 88, 88});
  view.gems = row.Write("", {750, y, 240, 148}, {.size = 104, .align = Align::Left});
  row.Draw(Icon::Ticket, {1020, y + 30, 88, 88});
  view.tickets = row.Write("", {1130, y, 200, 148}, {.size = 104, .align = Align::Left});
  return view;
}

// The button also answers the back action. It is returned so that a page can adjust it further, as
// the endless board does.
engine::Button& DrawWayOut(Rectangle& page) {
  auto& out = AddClickSound(game::QuietButton(page, "MENU", {420, 170, 600, 160}));
  out.answersBack = true;
  out.object.Add<PageButton>().page = MenuPage::Main;
  return out;
}

// --- cups

struct MedalSize {
  // `disc` is a radius, because it goes to AddRing, but `cup` and `laurel` are the sides of
  // squares. A disc of 157 is therefore 314 wide, and a cup of 196 fits inside it.
  float disc, cup, laurel;
};

TourneyCupImageRenderer& DrawMedal(Rectangle& page, Vector2 middle, const MedalSize& size) {
  const auto square = [&](float side) {
    return Box{middle.x - side / 2, middle.y - side / 2, side, side};
  };
  auto& medal = page.Group("Medal", square(size.laurel));
  auto& view = medal.object.Add<TourneyCupImageRenderer>();
  auto& disc = game::AddRing(medal, "Disc", middle, size.disc, 0, game::Night2);
  disc.gap = -1;
  disc.edge = 8;
  disc.edgeColor = Color::Hex(0x2C3A78);
  medal.Draw(Icon::Laurel, square(size.laurel), Color::Hex(0x3B4EA0));
  view.cup = medal.Draw(Icon::Trophy, square(size.cup));
  // Lies exactly over the current cup and has to be drawn after it, so that it can cover the old
  // cup as it fills.
  auto& next = medal.Draw(Icon::Trophy, square(size.cup));
  next.filling = engine::Filling::Up;
  view.nextCup = next;
  auto& motion = medal.Animate(engine::InRealTime);
  // The next cup fills from empty in 0.8 s and hides the old one. Then the whole medal jumps to
  // 1.12 times its size and settles back, which ends at 1.1 s.
  motion.State("Change").From(next, {.fill = 0}, 0.8f).At(0.8f).From(medal, {.scale = 1.12f}, 0.3f);
  motion.State("Select").From(medal, {.scale = 0.9f}, 0.3f);
  view.motion = motion;
  return view;
}

// `x` is the middle of the button. DrawBoard passes 186 and 1254, which are both 534 away from the
// middle of the page at 720. The parts are stored in the entry that the caller passes in.
void DrawOtherLeague(Rectangle& page, TourneyPage::OtherLeague& view, float x) {
  auto& button = page.Put<engine::Button>("League", {x - 130, 1780, 260, 300});
  button.object.Add<game::PlaySoundButton>();
  view.button = button;
  view.cup = button.Draw(Icon::Trophy, {x - 75, 1915, 150, 150});
  button.Draw(Icon::Gem, {x + 30, 1905, 66, 66});
  view.name = button.Write("", {x - 130, 1772, 260, 80}, {.size = 72, .color = game::Second});
}

// --- the tourney's board and result

/// Adds a line that tells how to reach the next league.
void DrawWayUp(Rectangle& board, TourneyPage& view) {
  // Fills the space between the list, which ends at 1398, and the row with the time, which starts
  // at 1580. Check both when you change its height.
  auto& way = board.Put<engine::Slab>("WayUp", {72, 1424, 1296, 132});
  way.cut = 28;
  way.face = {game::Night.WithAlpha(0.8f), game::Night2.WithAlpha(0.8f)};
  view.wayUpIcon = way.Draw(Icon::Rising, {104, 1450, 80, 80});
  view.wayUp = way.Write("", {204, 1424, 1130, 132}, {.size = 56, .font = engine::Font::Sentence});
  auto& motion = way.Animate(engine::InRealTime);
  motion.State("Show").From(way, {.x = -80, .alpha = 0}, 0.25f);
  view.wayUpMotion = motion;
}

// Draws from back to front: the night and the moon come first, and the cups, the list and the
// buttons go on top of them. It also fills in the references that TourneyPage works with, so a
// part that is added here has to be stored in the view if the page is to control it.
void DrawBoard(Rectangle& board, TourneyPage& view) {
  constexpr Vector2 Middle{720, 1860};
  DrawNight(board, Middle.y);
  Moonrise(board, Middle, 400);
  view.cup = DrawMedal(board, {720, 2068}, {.disc = 157, .cup = 196, .laurel = 532});
  DrawOtherLeague(board, view.others[0], 186);
  DrawOtherLeague(board, view.others[1], 1254);
  // Has no picture of its own apart from the gem. It lies over the medal, which is not a button,
  // so that a tap on the player's cup works like a tap on the other two leagues.
  auto& own = board.Put<engine::Button>("OwnLeague", {500, 1850, 440, 440});
  own.object.Add<game::PlaySoundButton>();
  own.Draw(Icon::Gem, {820, 1900, 84, 84});
  view.ownLeague = own;
  view.title = board.Write("", {330, 1665, 780, 170}, {.size = 160});

  auto& time = board.Group("Time", {72, 1580, 1296, 100});
  time.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 20};
  time.Draw(Icon::Clock, {500, 1592, 76, 76}, game::Second);
  // Aligned left, so that the start of the time stays still while the width of its digits changes.
  auto& timer = time.Write("00:00:00", {600, 1580, 290, 100},
                           {.size = 92, .color = game::Second, .align = Align::Left});
  timer.object.Add<TourneyTimeRenderer>().timer = timer;

  DrawWayUp(board, view);
  view.list = DrawList(board, ListPlace, Icon::Trophy);
  // The list, this sign, the connection message and the rewards all occupy ListPlace and would
  // overlap. The view gets a reference to each of them, so that it can show one at a time.
  view.loading = DrawLoading(board);
  view.tryAgainButton =
      DrawNoConnection(board, view.noConnection, "Go online to post your points.");
  auto& rewards = board.Group("Rewards", ListPlace);
  view.rewards = rewards.object;
  // The first row reaches up to 1250 + 148 = 1398, the top edge of ListPlace, and the others
  // follow below it with the same spacing as the riders.
  for (size_t i = 0; i < view.rewardRows.size(); ++i)
    view.rewardRows[i] = DrawRewardRow(rewards, 1250 - BoardList::Spacing * static_cast<float>(i));
  auto& race = AddClickSound(game::MainButton(board, "RACE", {72, 400, 1296, 236}));
  auto& mode = race.object.Add<ModeButton>();
  mode.type = GameType::Race;
  mode.open = race;

  DrawWayOut(board);
}

// Draws one prize panel, 636 wide. DrawRewards puts two of them at 72 and 732, which leaves a gap
// of 24 and ends at 1368, the right edge of the page's other wide parts. The returned item is the
// component on the amount, through which the view can set the number.
TourneyResultBonusItem& DrawPrize(Rectangle& page, Sprite icon, float x) {
  auto& panel = NightGlass(page, icon.name, {x, 760, 636, 340});
  panel.Draw(icon, {x + 70, 840, 180, 180});
  auto& amount = panel.Write("", {x + 270, 760, 340, 340}, {.size = 180});
  auto& item = amount.object.Add<TourneyResultBonusItem>();
  item.currencyText = amount;
  return item;
}

/// Draws stars around the cup. They twinkle when the player moves up.
void DrawStars(Rectangle& result, TourneyResultView& view) {
  // `x` is the middle of the star but `y` is its lower edge, as the loop below subtracts half of
  // the side from `x` only.
  struct Star {
    float x, y, side;
  };
  constexpr Star Stars[]{{230, 2050, 84},  {330, 1790, 56},  {300, 2180, 48}, {1130, 2160, 66},
                         {1200, 1960, 92}, {1100, 1760, 50}, {720, 2190, 44}};
  auto& all = result.Group("Stars", {72, 1660, 1296, 560});
  for (const Star& star : Stars) {
    auto& image = all.Draw(Icon::Star, {star.x - star.side / 2, star.y, star.side, star.side},
                           Color::Hex(0xFFF3C8));
    // Each star has an animator of its own, so the stars do not have to twinkle in step.
    auto& motion = image.Animate(engine::InRealTime);
    motion.State("Twinkle")
        .When("Rests", 0)
        .To(image, {.scale = 0.2f, .turn = 60, .alpha = 0}, 2, engine::Ease::Pulse)
        .Loop();
    image.object.Add<game::GlowStar>().animator = motion;
  }
  view.stars = all.object;
}

Rectangle& DrawZone(Rectangle& result, TourneyResultView& view) {
  auto& zone = result.Group("Zone", {72, 1120, 1296, 110});
  zone.arrangement = {.way = engine::Arrangement::Way::Row, .spacing = 24};
  view.zoneIcon = zone.Draw(Icon::Rising, {400, 1135, 80, 80}, Color::Hex(0x64E1FF));
  auto& words = zone.Write("", {500, 1120, 500, 110}, {.size = 92});
  // Makes the box fit its words, so that the row keeps the icon right beside them for short and
  // long texts alike.
  words.hugs = true;
  view.zone = words;
  return zone;
}

Rectangle& DrawRewards(Rectangle& result, TourneyResultView& view) {
  auto& rewards = result.Group("Rewards", {72, 660, 1296, 440});
  view.rewards = rewards.object;
  view.gems = DrawPrize(rewards, Icon::Gem, 72);
  view.tickets = DrawPrize(rewards, Icon::Ticket, 732);
  // Has a group of its own inside the rewards, so that the view can hide this line without hiding
  // the prizes.
  auto& colour = rewards.Group("Colour", {72, 650, 1296, 90});
  colour.Write("There's a new colour in the garage", {72, 650, 1296, 90},
               {.size = 60, .color = game::Accent, .font = engine::Font::Sentence});
  view.colour = colour.object;
  return rewards;
}

void DrawResult(Rectangle& result, TourneyPage& page) {
  constexpr Vector2 Middle{720, 1500};
  auto& view = result.object.Add<TourneyResultView>();
  page.resultView = view;
  DrawNight(result, Middle.y);
  const MoonParts sky = Moonrise(result, Middle, 600);
  view.title = result.Write("", {72, 2200, 1296, 200}, {.size = 190});
  // The same medal as on the board at about 1.54 times the size: 157 becomes 241, 196 becomes 301
  // and 532 becomes 817. Scale all three together to keep its proportions.
  view.cup = DrawMedal(result, {720, 1840}, {.disc = 241, .cup = 301, .laurel = 817});
  DrawStars(result, view);
  auto& plate = game::AddPlate(result, "", {575, 1245, 290, 330});
  view.place = plate.figure;
  view.place->letters.size = 190;  // small enough for three digits

  auto& zone = DrawZone(result, view);
  auto& rewards = DrawRewards(result, view);
  view.collectButton = AddClickSound(game::MainButton(result, "COLLECT", {72, 400, 1296, 236}));
  // There is no MENU button on the result, so the back action does the same as a tap on COLLECT.
  view.collectButton->answersBack = true;

  auto& motion = result.Animate(engine::InRealTime);
  // At sets the start time for the steps that follow it. The title comes in at 0 s, the moon and
  // the cup at 0.1 s, the place at 0.6 s, the league at 1 s and the rewards with the button at 1.5
  // s. Each Call stands at the same time as the part it belongs to, so that the view learns of it
  // just as the part appears. If you move a part, move its Call as well.
  motion.State("Show")
      .From(sky.line, {.scale = 0}, 0.2f)
      .From(*view.title, game::Below, 0.24f)
      .At(0.1f)
      .From(sky.sun, {.y = -600}, 0.4f)
      .From(*view.cup->Get<Rectangle>(), {.scale = 0.6f, .alpha = 0}, 0.35f)
      .At(0.6f)
      .Call(view, &TourneyResultView::PlaceShown)
      .From(plate, {.scale = 2.2f, .alpha = 0}, 0.2f)
      .At(1)
      .Call(view, &TourneyResultView::LeagueShown)
      .From(zone, game::Below, 0.24f)
      .At(1.5f)
      .Call(view, &TourneyResultView::RewardsShown)
      .From(rewards, game::Below, 0.24f)
      .From(*view.collectButton, game::Below, 0.24f);
  view.motion = motion;
}

/// Draws the field for the player's name. It shakes if the name is refused.
void DrawNickName(Rectangle& page) {
  constexpr Box Place{72, 2308, 560, 116};
  auto& field = game::Well(page, "NickName", Place, Hold::Top);
  auto& view = field.object.Add<NickNameField>();
  auto& input = field.Put<engine::InputField>("Name", {108, 2320, 430, 92});
  // Tags are off here as in the rows of the list, so that players see their name just as they
  // typed it.
  input.letters = {
      .size = 68, .align = engine::Align::Left, .font = engine::Font::Sentence, .hasTags = false};
  input.color = White;
  input.reach = 40;
  view.inputField = input;
  field.Draw(Icon::Pencil, {548, 2336, 60, 60}, game::Second);
  auto& motion = field.Animate(engine::InRealTime);
  // Three shakes, at 0, 0.1 and 0.2 s. Each one moves the field 12 to the side in 0.05 s and back
  // in another 0.05 s, so the field is at its old place again after 0.3 s.
  auto& refused = motion.State("Refused");
  for (const float at : {0.f, 0.1f, 0.2f})
    refused.At(at).To(field, {.x = 12}, 0.05f).At(at + 0.05f).To(field, {.x = 0}, 0.05f);
  view.animator = motion;
}

/// Draws the tools for testers over the lower half of the page.
void DrawDebug(Rectangle& board, TourneyPage& view) {
  auto& services = *board.world.Services();
  // Has comes first, so that Get is reached only when there is an input service. Outside debug
  // mode nothing is created at all, and the page has no hidden tools.
  if (!services.Has<engine::Input>() || !services.Get<engine::Input>().isDebugMode) return;
  auto& all = board.Group("Debug", Everything);
  auto& debug = all.object.Add<TourneyDebug>();
  debug.page = view;
  auto& panel = all.Group("Options", Everything);
  int count = 0;
  const auto option = [&](const char* name, void (TourneyDebug::*act)()) {
    // Fills two columns from the top down. Number 0 goes to (72, 2260), number 1 to (732, 2260)
    // and number 2 to (72, 2130). The division is between whole numbers, so both buttons of a pair
    // get the same height.
    const float x = count % 2 == 0 ? 72 : 732, y = 2260 - 130 * static_cast<float>(count / 2);
    game::DarkButton(panel, name, {x, y, 636, 120}, {}, 72).Clicked.Add(&debug, act);
    ++count;
  };
  option("100 points", &TourneyDebug::Add100Points);
  option("A day on", &TourneyDebug::AddDay);
  option("An hour on", &TourneyDebug::AddHour);
  option("An hour back", &TourneyDebug::SubtractHour);
  option("League up", &TourneyDebug::LeagueUp);
  option("League down", &TourneyDebug::LeagueDown);
  option("Made-up riders", &TourneyDebug::ShowFakeBoard);
  option("Board into the log", &TourneyDebug::PrintBoard);
  // Belongs to the outer group and not to the panel that it switches. Otherwise it would disappear
  // together with the options, and they could not be opened again.
  auto& toggle = all.Put<engine::Toggle>("Debug", {1150, 170, 220, 160});
  toggle.Write("DEBUG", {1150, 170, 220, 160}, {.size = 72, .color = game::Inactive});
  toggle.whenOn = panel.object;
}

}  // namespace

// Puts the board and the result on the page as two full-size groups. One TourneyPage on the page
// itself holds both, so it can switch between them. The tools for testers are drawn last on the
// board, because they have to lie on top of its other parts.
void DrawTourneyPage(Rectangle& page) {
  auto& view = page.object.Add<TourneyPage>();
  auto& board = page.Group("Board", Everything, Hold::Fill);
  view.board = board.object;
  DrawBoard(board, view);
  DrawNickName(board);
  DrawDebug(board, view);
  auto& result = page.Group("Result", Everything, Hold::Fill);
  view.result = result.object;
  DrawResult(result, view);
}

// --- the endless ride

void DrawEndlessBoard(Rectangle& page) {
  constexpr Vector2 Middle{720, 1860};
  // Taller than ListPlace, because this page has no timer, no way-up line and no RACE button. It
  // starts at 434, above the MENU button, which ends at 330.
  constexpr Box Rows{52, 434, 1336, 1120};
  auto& view = page.object.Add<EndlessBoard>();
  DrawNight(page, Middle.y);
  const MoonParts sky = Moonrise(page, Middle, 400);
  // Drawn as a child of the moon, so that the sign moves along with it.
  sky.sun.Draw(Icon::Endless, {570, 1900, 300, 300}, game::Night3);
  page.Write("ENDLESS", {72, 1610, 1296, 200}, {.size = 190});
  view.list = DrawList(page, Rows, Icon::Endless);
  view.loading = DrawLoading(page);
  view.tryAgainButton =
      DrawNoConnection(page, view.noConnection, "Go online to post your best ride.");
  DrawWayOut(page).invites = true;  // makes this button pulse, so that players notice it
  auto& share = game::DarkButton(page, "", {1208, 2250, 160, 160}, ShareSign, 96, Hold::Top);
  // The button is made without words, so its object gets a name by hand.
  share.object.name = "Share";
  share.object.Add<game::PlaySoundButton>();
  auto& notice = page.Write("", {112, 70, 1216, 100}, {.size = 52, .font = engine::Font::Sentence});
  notice.color = game::Second;
  // The notice starts out empty. The share button gets a reference to it and can write its message
  // there.
  share.object.Add<EndlessWindowShareButton>().notice = notice;
}

void DrawEndlessButton(Rectangle& page) {
  constexpr Box Place{300, 2096, 350, 336};
  auto& plate = page.Put<engine::Button>("EndlessPlate", Place, Hold::Top);
  plate.object.Add<game::PlaySoundButton>();
  // The straps start at 2400, but the plate reaches up to 2432, so their lower ends are hidden
  // behind it. For this they have to be drawn before the plate's picture. Each strap is 60 away
  // from its side of the plate.
  for (const float x : {360.f, 550.f})  // draws the two straps that hold the plate
    game::Plain(plate, "Strap", {x, 2400, 40, 900}, {game::Night4, game::Night3});
  game::AddPlate(plate, "", Place, game::PlateKind::Rival);
  plate.Draw(Icon::Endless, {332, 2330, 80, 80}, game::Night4);
  plate.Write("YOU", {322, 2276, 100, 64}, {.size = 60, .color = game::Night4});
  auto& view = plate.object.Add<EndlessButton>();
  view.plate = plate;
  view.playerLabel = plate.Write("", {424, 2270, 206, 140}, {.size = 140, .color = game::Night});
  plate.Draw(Icon::Crown, {332, 2208, 48, 48}, game::Night4);
  view.leaderLabel = plate.Write("", {388, 2196, 222, 72},
                                 {.size = 44,
                                  .color = game::Night4,
                                  .align = Align::Left,
                                  .font = engine::Font::Sentence,
                                  .hasTags = false});
  plate.Draw(Icon::Falling, {443, 2112, 64, 64}, game::Night4);
  // Looks for the MenuPages among the parents, so the page has to be attached below them before
  // this function is called. The pointer is kept in the handler and is also passed as the
  // subscriber.
  auto* const pages = page.object.GetInParents<MenuPages>().Get();
  view.Pulled.Add(pages, [pages] { pages->Open(MenuPage::EndlessBoard); });
}

}  // namespace classic
