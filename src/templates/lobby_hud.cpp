/*
 * Builds the lobby's screen and the window that presents the first bike. Each part is drawn by its
 * own function, which also adds the component that runs it and stores references in the view.
 * Later parts rely on earlier ones: the lessons point at the upgrade cards and the garage button,
 * and the debug field looks for the button that starts match making. Buttons whose window has no
 * template are left out, so code that uses them has to cope with their absence.
 */
#include "templates/lobby_hud.h"

#include "camera/camera_orbit.h"
#include "data/balance_static_data.h"
#include "data/build_option.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "data/window_static_data.h"
#include "engine/content/content_catalogue.h"
#include "engine/device/input.h"
#include "lobby/debug_level_setter.h"
#include "lobby/first_bike_window.h"
#include "lobby/garage_start_button.h"
#include "lobby/input_player_name.h"
#include "lobby/level_field.h"
#include "lobby/lobby_hud.h"
#include "lobby/progress_options.h"
#include "lobby/screen_analytic.h"
#include "lobby/start_match_making_button.h"
#include "lobby/tap_tutorial.h"
#include "lobby/upgrades_viewer.h"
#include "templates/lesson.h"
#include "templates/opening.h"
#include "ui/button_actions.h"
#include "ui/currency_count_bar.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"
#include "ui/popup_opener.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

// Makes a drawn purse live: one component keeps the amount, another one handles the pieces that
// fly when money is spent, and both work on the parts in `purse`. The particles get `sky` as their
// area, which is the whole HUD and not the small well.
void CountCurrency(const game::PurseParts& purse, game::CurrencyTypeId type, Rectangle& sky) {
  auto& bar = purse.all.object.Add<game::CurrencyCountBar>();
  bar.currency = type;
  bar.countText = purse.amount;
  auto& motion = purse.all.Animate(engine::InRealTime);
  motion.State("CurrencyField_AddLoop").To(purse.coin, {.scale = 1.12f}, 0.3f, Ease::Pulse).Loop();
  // The amount blinks in the danger colour for 0.4 s while the purse shakes: right until 0.08 s,
  // left until 0.16 s and back to its place by 0.24 s. The last step makes the amount white again,
  // so that no warning colour remains.
  motion.State("CurrencyField_Warn")
      .To(purse.amount, {.color = game::Danger}, 0.4f, Ease::Blink3)
      .To(purse.all, {.x = 12}, 0.08f)
      .At(0.08f)
      .To(purse.all, {.x = -12}, 0.08f)
      .At(0.16f)
      .To(purse.all, {.x = 0}, 0.08f)
      .At(0.4f)
      .To(purse.amount, {.color = White}, 0.2f);
  bar.animation = motion;
  auto& spent = purse.all.object.Add<game::CurrencyFieldParticleGenerator>();
  spent.currencyViewer = bar;
  spent.icon = purse.coin;
  spent.sky = sky;
}

void DrawCurrency(Rectangle& hud, game::CurrencyTypeId type, const Box& box) {
  auto& well = game::Well(hud, NameOf(type), box, Hold::Top);
  const auto& staticData = hud.world.Services()->Get<game::StaticDataService>();
  // In a box 116 high, this leaves 20 above and below the icon, the same as the margin on its
  // left.
  constexpr float Side = 76;
  auto& icon = well.Draw(Sprite::Named(staticData.ForCurrencySprite(type).Sprite),
                         {box.x + 20, box.y + (box.height - Side) / 2, Side, Side},
                         type == game::CurrencyTypeId::Money ? Color{} : White);
  auto& tap = well.Put<Button>("Explain", box);
  tap.object.Add<game::PlaySoundButton>();
  // Prestige has no case of its own: what is neither money nor cups is explained as stars.
  tap.object.Add<game::ExplainButton>().info =
      type == game::CurrencyTypeId::Money ? game::InfoType::Money
      : type == game::CurrencyTypeId::Cup ? game::InfoType::Cups
                                          : game::InfoType::Stars;
  // All amounts have letters of one size, small enough for three digits in the smallest box.
  auto& amount = well.Write("0", {box.x + 100, box.y, box.width - 126, box.height},
                            {.size = 72, .align = Align::Right});
  amount.object.name = "Amount";
  CountCurrency({well, icon, amount}, type, hud);
}

// Begins fully transparent. It can be seen only while the motion from MoveAtNewPoint gives it a
// colour.
Rectangle& DrawNewPoint(Dashes& bar, const Box& box) {
  auto& point = game::Plain(bar, "NewPoint", box, {White.WithAlpha(0)});
  return point;
}

// Adds the motion for a bought upgrade. The point appears at once, large and in the accent colour,
// while the place pulses and the figure shrinks to its normal size. From 0.05 s to 0.3 s the point
// shrinks to its own size, stays until 1 s, and has faded out at 1.3 s, ready for the next
// purchase.
void MoveAtNewPoint(Animator& motion, Rectangle& point, Rectangle& place, Text& figure) {
  motion.State("CharacteristicButton_Click")
      .To(point, {.scale = 1.6f, .color = game::Accent}, 0)
      .To(place, {.scale = 1.05f}, 0.25f, Ease::Pulse)
      .From(figure, {.scale = 1.25f}, 0.16f)
      .At(0.05f)
      .To(point, {.scale = 1}, 0.25f)
      .At(1)
      .To(point, {.color = White.WithAlpha(0)}, 0.3f);
}

namespace {

/// Darkens the top and the bottom of the screen, where there are numbers and buttons.
void DrawShade(Rectangle& hud) {
  game::Plain(hud, "Below", {0, 0, 1440, 1060},
              {game::Night.WithAlpha(0.86f), game::Night.WithAlpha(0)});
  game::Plain(hud, "Above", {0, 1900, 1440, 660},
              {game::Night.WithAlpha(0), game::Night.WithAlpha(0.6f)}, Hold::Top);
}

// --- top: the player's name, money and levels

void DrawName(Rectangle& hud) {
  // The writing ends at x = 428, which leaves a gap of 10 before the pencil at 438.
  constexpr Box Board{72, 2308, 452, 116}, Writing{108, 2320, 320, 92};
  auto& field = game::Well(hud, "Name", Board, Hold::Top);
  auto& frame = field.Put<Slab>("Frame", Board, Hold::Fill);
  frame.cut = 26;
  frame.bevel = 6;
  frame.light = {White, White, White};
  frame.color = game::Night2;
  auto& view = field.object.Add<game::InputPlayerName>();
  view.frame = frame;
  // The player types this text, so tags in it are not treated as formatting. The input field and
  // the animated text share these letters and the same box, so one can replace the other without a
  // jump.
  constexpr Letters Name{
      .size = 68, .align = Align::Left, .font = Font::Sentence, .hasTags = false};
  auto& input = field.Put<InputField>("PlayerName", Writing);
  input.letters = Name;
  input.color = White;
  input.longest = 12;  // a longer name would be too small to read
  input.reach = 72;    // also reacts to taps on the pencil
  view.inputField = input;
  view.animText = field.Write("", Writing, Name);
  // The pencil ends at x = 498. The field's reach of 72 extends its touch area from 428 to 500,
  // just enough to cover it.
  field.Draw(Icon::Pencil, {438, 2336, 60, 60}, game::Second);
  auto& motion = field.Animate(engine::InRealTime);
  auto& error = motion.State("InputName_error");
  // Three shakes of 0.1 s each, half of it to the right and half back. The last one starts at 0.2
  // s and leaves the field in its place at 0.3 s.
  for (int i = 0; i < 3; ++i)
    error.At(0.1f * static_cast<float>(i))
        .To(field, {.x = 12}, 0.05f)
        .At(0.1f * static_cast<float>(i) + 0.05f)
        .To(field, {.x = 0}, 0.05f);
  view.errorAnimation = motion;
}

// Draws one plate with its middle at `x`. The states set fixed positions and sizes instead of
// adding to the current ones, so they can follow each other in any order without the plate
// drifting away.
game::LevelIcoBar& DrawLevel(Rectangle& row, float x) {
  constexpr float Width = 76, Height = 90, Y = 2060, Raised = 56, Larger = 1.84f;
  const Box box{x - Width / 2, Y - Height / 2, Width, Height};
  auto& icon = row.Group("Level", box);
  auto& view = icon.object.Add<game::LevelIcoBar>();
  view.plate = game::AddPlate(icon, "", box, game::PlateKind::Night);
  view.plate->figure->letters.size = 56;
  view.completedObject = icon.Draw(Icon::Check, {x - 24, Y - 20, 48, 48}, game::Accent);
  auto& motion = icon.Animate();
  motion.State("SelectAnimation").To(icon, {.y = Raised, .scale = Larger}, 0.3f);
  // Ends in the same pose as SelectAnimation but takes no time, for a plate that should already be
  // raised when it appears.
  motion.State("Selected").To(icon, {.y = Raised, .scale = Larger}, 0);
  motion.State("CompleteAnimation")
      .To(icon, {.y = Raised, .scale = Larger}, 0)
      .From(*view.completedObject, {.scale = 2}, 0.2f);
  motion.State("DeSelectAnimation").To(icon, {.y = 0, .scale = 1}, 0.25f);
  view.animator = motion;
  return view;
}

void DrawLevels(Rectangle& hud) {
  constexpr int Plates = 13;
  constexpr float FirstX = 220, Step = game::LevelField::PlateStep;
  auto& all = hud.Group("Levels", {0, 1900, 1440, 330}, Hold::Top);
  auto& field = all.object.Add<game::LevelField>();
  auto& row = all.Group("Row", {0, 2015, 1440, 90});
  field.content = row;
  // The line starts 100 before the middle of the first plate and is one step longer than the
  // plates need. With four dashes for each step, 56 in all, the pattern repeats exactly when the
  // row moves by one plate.
  auto& lane = row.Put<Dashes>("Lane", {FirstX - 100, 2055, Step * (Plates + 1), 8});
  lane.count = 4 * (Plates + 1);
  lane.color = game::Second.WithAlpha(0.45f);
  for (int i = 0; i < Plates; ++i) {
    field.levelIcons.push_back(DrawLevel(row, FirstX + Step * static_cast<float>(i)));
    // The last plates fade out. The very last ones are only there for the row to move by one plate.
    constexpr float FadeStep = 0.35f;
    // Counted from 0, plates up to 8 are fully visible, plate 9 has an alpha of 0.7 and plate 10
    // has 0.35. Plate 11 gets 0, and the negative value of plate 12 is clamped to 0.
    field.levelIcons.back()->Get<Rectangle>()->alpha =
        Clamp01(FadeStep * static_cast<float>(Plates - 2 - i));
  }
  auto& name = all.Write("", {72, 1905, 1296, 86}, {.size = 84, .outline = 8});
  field.levelNum = name;
}

// --- bottom: upgrades and the buttons that lead on

/// Shows what the next upgrade costs: money or a video. If there is no next one, shows MAX.
void DrawPrice(Rectangle& card, game::UpgradeCard& view, float x) {
  // All three variants are built in this one box and none is hidden here. The view gets a
  // reference to each, so that it can show the one that fits.
  const Box lower{x + 20, 688, 376, 116};
  auto& well = game::Well(card, "Lower", lower);
  const auto line = [&](const char* part, Sprite sign, const char* words,
                        Color color) -> Rectangle& {
    auto& group = well.Group(part, lower);
    group.arrangement = {.way = Arrangement::Way::Row, .spacing = 16};
    group.Draw(sign, {x + 60, 710, 72, 72}, color);
    auto& text = group.Write(words, {x + 150, 688, 200, 116}, {.size = 96});
    // The price text is found by this name further down, so both places must use the same word.
    text.object.name = "Words";
    text.hugs = true;
    // An unset colour is meant for the coin's picture only; the words beside it are then white.
    text.color = color == Color{} ? White : color;
    return group;
  };
  auto& price = line("Price", Icon::Coin, "0", {});
  view.price = price;
  view.priceText = price.object.Find("Words")->Get<Text>();
  auto& video = well.Group("Video", lower);
  video.arrangement = {.way = Arrangement::Way::Row, .spacing = 12};
  view.offerPrice = video.Write("0", {x + 30, 688, 110, 116}, {.size = 70});
  view.offerPrice->hugs = true;
  view.offerPrice->color = game::TooDear;
  video.Draw(Icon::Film, {x + 150, 718, 56, 56}, White);
  video.Write("FREE", {x + 215, 688, 160, 116}, {.size = 70}).hugs = true;
  view.adsMarker = video;
  view.maxMarker = line("Most", Icon::Check, "MAX", game::Inactive);
}

// `name` is both the name of the button's object and the caption on the card. `x` is the card's
// left edge, and all parts inside are placed relative to it.
game::UpgradeCard& DrawUpgrade(Rectangle& row, const char* name, Sprite icon, float x) {
  const Box box{x, 668, 416, 326};
  auto& button = row.Put<Button>(name, box);
  auto& card = game::Card(button, "Card", box);
  auto& view = button.object.Add<game::UpgradeCard>();
  view.button = button;
  card.Draw(icon, {x + 28, 898, 76, 76}, White);
  card.Write(name, {x + 116, 890, 190, 92}, {.size = 84, .align = Align::Left});
  view.levelText = card.Write("0", {x + 296, 886, 96, 100}, {.size = 112, .align = Align::Right});
  // The bars are 360 wide with 28 on each side, which fills the card's 416.
  const Box bars{x + 28, 836, 360, 28};
  auto& dashes = card.Put<Dashes>("Points", bars);
  dashes.color = White;
  dashes.empty = game::Night5;
  view.bars = dashes;
  view.newPoint = DrawNewPoint(dashes, bars);

  DrawPrice(card, view, x);
  auto& motion = button.Animate(engine::InRealTime);
  // This state is empty on purpose: it can be played by name, but nothing moves.
  motion.State("CharacteristicButton_ClickLow");
  // Needs the new point and the level text, so both must be stored in the view before this call.
  MoveAtNewPoint(motion, *view.newPoint, card, *view.levelText);
  view.animation = motion;
  return view;
}

}  // namespace

// The order is speed, power, nitro, and DrawUpgrades unpacks the icons in this order. The balance
// data chooses between the two sets, so it must be loaded before the HUD is drawn.
std::array<Sprite, 3> CharacteristicIcons(const engine::World& world) {
  const auto& data = world.Services()->Get<game::StaticDataService>();
  if (data.Balance().Defaults.GarageIcoCasualVariant) return {Icon::Tire, Icon::Gear, Icon::Star};
  return {Icon::Gauge, Icon::Bolt, Icon::Flame};
}

game::UpgradesViewer& DrawUpgrades(Rectangle& hud) {
  auto& row = hud.Group("Upgrades", {72, 668, 1296, 326});
  auto& view = row.object.Add<game::UpgradesViewer>();
  const auto [speed, power, nitro] = CharacteristicIcons(hud.world);
  // The cards are 416 wide with gaps of 24, so they start at 72, 512 and 952. The last one ends at
  // 1368, which leaves the same margin of 72 as on the left. The lesson about upgrades uses the
  // first card.
  view.cards = {DrawUpgrade(row, "SPEED", speed, 72), DrawUpgrade(row, "POWER", power, 512),
                DrawUpgrade(row, "NITRO", nitro, 952)};
  return view;
}

namespace {

// Looks up the window's address in the static data and asks the catalogue whether a template has
// been added under it.
template <class Type>
bool Exists(const SceneObject& hud, Type window) {
  auto& services = *hud.world.Services();
  return services.Get<ContentCatalogue>().Has(
      services.Get<game::StaticDataService>().ForWindow(window).AssetReference);
}

void Opens(game::LabelButton& button, game::WindowTypeId window) {
  button.object.Add<game::PlaySoundButton>();
  button.object.Add<game::OpenWindowButton>().windowTypeId = window;
}

/// Adds a mark for a button that leads to something new. It is inside the button, because the
/// button cuts off everything outside.
game::Plate& DrawIndicator(Rectangle& button, const Box& box) {
  // Sits in the upper right corner, 10 from the right edge and 8 from the top. On a button of 236
  // by 236 at 72, 400, the mark is at 246, 566.
  auto& mark = game::AddPlate(
      button, "!", {box.x + box.width - 62, box.y + box.height - 70, 52, 62}, game::PlateKind::You);
  mark.object.SetActive(false);
  return mark;
}

/// Adds a hand that points at START. Only new players see it.
Rectangle& DrawTapHere(Rectangle& start, const Box& box) {
  // The fingertip is beside the word START, and the hand does not cover the row below.
  auto& here = start.Draw(Icon::Hand, {box.x + box.width - 200, box.y - 80, 210, 210}, White);
  // Stays at the right edge of START, however wide the button is.
  here.place.anchorLow.x = here.place.anchorHigh.x = 1;
  // Changing the anchor from the left edge to the right one would push the hand away by the width
  // of START. Subtracting this width keeps it where it was drawn.
  here.place.position.x -= box.width;
  here.object.Add<game::TapTutorial>();
  auto& motion = here.Animate();
  motion.State("TapHere_Anim").When("Rests", 0).To(here, {.y = -24}, 0.9f, Ease::Pulse).Loop();
  return here;
}

// Places the buttons from left to right. `box` moves on only when a button is really added, so a
// missing window leaves no hole.
void DrawMainRow(Rectangle& hud, game::LobbyHud& view) {
  constexpr float Side = 236, StepToNext = Side + game::Gap;
  Box box{72, 400, Side, Side};
  auto& row = hud.Group("Main", {72, 400, 1296, Side});
  row.arrangement = {.way = Arrangement::Way::Row, .spacing = game::Gap, .align = Align::Left};
  view.mainRow = row;
  if (Exists(hud.object, game::WindowTypeId::GarageWindow)) {
    auto& garage = game::DarkButton(row, "", box, Icon::Garage, 130);
    // The button shows only an icon and has no words, so its object gets a name here.
    garage.object.name = "GARAGE";
    Opens(garage, game::WindowTypeId::GarageWindow);
    view.garageButton = garage.object;
    view.garageButtonIndicator = DrawIndicator(garage, box).object;
    box.x += StepToNext;
  }
  if (Exists(hud.object, game::WindowTypeId::Shop)) {
    auto& outfit = game::DarkButton(row, "", box, Icon::Helmet, 130);
    outfit.object.name = "OUTFIT";
    Opens(outfit, game::WindowTypeId::Shop);
    view.outfitButtonIndicator = DrawIndicator(outfit, box).object;
    box.x += StepToNext;
  }
  // START takes all the space that is left up to the right margin. Without the garage and the
  // outfit button, it begins at 72 and is 1296 wide.
  box.width = 1368 - box.x;
  auto& start = game::MainButton(row, "START", box, {}, 190);
  start.object.Add<game::PlaySoundButton>();
  start.object.Add<game::GarageStartButton>();
  view.startButton = start;
  view.tapHere = DrawTapHere(start, box);
}

void DrawQuietRow(Rectangle& hud, Rectangle& rows, game::LobbyHud& view) {
  struct Way {
    const char* words;
    Sprite icon;
    game::WindowTypeId window;
    float width;  // enough for the words, so that none of them shrinks
  };
  // With two gaps of 16, the three widths add up to 1288, which just fits into the row's 1296. A
  // longer caption needs space from another button.
  constexpr Way Ways[] = {{"MISSIONS", Icon::List, game::WindowTypeId::Mission, 390},
                          {"RACE RIVALS", Icon::People, game::WindowTypeId::MatchMaking, 476},
                          {"SETTINGS", Icon::Gear, game::WindowTypeId::Settings, 390}};
  auto& row = rows.Group("Quiet", {72, 160, 1296, 180});
  row.arrangement = {.way = Arrangement::Way::Row, .spacing = 16};
  for (const Way& way : Ways) {
    if (!Exists(hud.object, way.window)) continue;
    // All buttons get the same x, because the row's arrangement puts them side by side.
    const Box place{72, 160, way.width, 180};
    auto& button = game::QuietButton(row, way.words, place, way.icon);
    if (way.window == game::WindowTypeId::Mission) {
      button.mark = DrawIndicator(button, place);
      view.missionsButtonIndicator = button.mark->object;
    }
    // This button does not open its window directly like the others. Its own component starts the
    // match making and needs the object that holds the lobby.
    if (way.window == game::WindowTypeId::MatchMaking) {
      button.object.Add<game::PlaySoundButton>();
      button.object.Add<game::StartMatchMakingButton>().lobby = hud.object;
    } else {
      Opens(button, way.window);
    }
  }
}

void DrawLevelSetter(Rectangle& hud) {
  auto& services = *hud.world.Services();
  // Checks that there is an input service before asking it for the mode, so a world without input
  // simply gets no debug controls.
  if (!services.Has<Input>() || !services.Get<Input>().isDebugMode) return;
  constexpr Box Board{1168, 1780, 200, 100};
  auto& well = game::Well(hud, "LevelField", Board, Hold::Top);
  auto& field = well.Put<InputField>("LevelNumber", Board.Inside(20));
  field.onlyDigits = true;
  field.longest = 4;
  auto& setter = well.object.Add<game::DebugLevelSetter>();
  setter.inputField = field;
  // Must run after DrawQuietRow, which adds this button. If match making has no template, nothing
  // is found and `opponents` stays unset.
  if (const auto search = hud.object.GetInChildren<game::StartMatchMakingButton>())
    setter.opponents = search->object;
  const auto& config = services.Get<game::StaticDataService>().GameConfig();
  // The configuration hides only the number field. The Debug button below it stays in debug mode.
  well.object.SetActive(game::IsOn(config.LevelInputFieldStatus));
  auto& options = game::DarkButton(hud, "Debug", {72, 1780, 240, 100}, {}, 76, Hold::Top);
  options.reach = 40;
  options.object.Add<game::ProgressOptionsButton>();
}

// --- news and lessons

void DrawNews(Rectangle& hud, game::LobbyHud& view) {
  view.popups = hud.object.Add<game::PopupOpener>();
  auto& bike = hud.object.Add<game::OnceShowedPopup>();
  bike.window = game::OnceShowedWindowTypeId::FirstBikeWindow;
  view.firstBike = bike;
}

void DrawLessons(Rectangle& hud, game::LobbyHud& view, game::UpgradesViewer& upgrades) {
  using enum game::TutorialTypeId;
  using Condition = game::ShowConditionType;
  auto& list = hud.object.Add<game::TutorialsList>();
  view.tutorialsList = list;
  auto& upgrade =
      DrawLesson(list, LobbyUpgradeCharacteristic, "MAKE IT FASTER", "Upgrades help in every race");
  auto& card = upgrade.object.Add<game::UpgradeTutorial>();
  card.upgrades = upgrades;
  // The lesson begins at the first card, SPEED, which is both lit up and waited for.
  card.target = card.button = upgrades.cards[0]->button;
  upgrade.tutorialParts.push_back(card);
  // This lesson has a special step instead of one from TeachClick, so it needs its way out added
  // separately.
  DrawWayOut(upgrade);
  // Both remaining lessons point at the garage button. DrawMainRow must have run before, and
  // without a garage there is nothing to teach.
  if (!view.garageButton) return;
  Button& garage = *view.garageButton->Get<Button>();
  TeachClick(DrawLesson(list, LobbyBuyMoto, "A SECOND BIKE", "You can afford it now",
                        {Condition::IsGarageActive, Condition::CanBuyFirstMoto,
                         Condition::FirstMotoNotBought, Condition::FirstMotoIsNoWorse}),
             garage);
  TeachClick(DrawLesson(list, ShowFirstCollectionMotoInLobby, "YOU WON A BIKE",
                        "It's waiting in the garage",
                        {Condition::IsGarageActive, Condition::NeedShowFirstCollectionMoto}),
             garage);
}

}  // namespace

void DrawLobbyHud(SceneObject& object) {
  auto& hud = Screen(object);
  auto& view = object.Add<game::LobbyHud>();
  // Added first, so that it lies behind everything else: buttons get their taps, and touches
  // beside them end up here.
  auto& touches = hud.Group("Touches", game::WholeScreen, Hold::Fill);
  touches.touch = true;
  touches.object.Add<game::TouchHandler>();
  DrawShade(hud);
  DrawName(hud);
  using enum game::CurrencyTypeId;
  // The name board ends at 524. From there, gaps of 24 lead to boxes at 548, 782 and 1016, and the
  // widest one, for money, ends at the right margin at 1368.
  DrawCurrency(hud, Cup, {548, 2308, 210, 116});
  DrawCurrency(hud, Prestige, {782, 2308, 210, 116});
  DrawCurrency(hud, Money, {1016, 2308, 352, 116});
  DrawLevels(hud);
  // The upgrade cards and the buttons below them. On tablets, they are smaller, so that there is
  // room for the bike.
  auto& rows = game::AddPage(hud, "Rows", 2300);
  auto& upgrades = DrawUpgrades(rows);
  DrawMainRow(rows, view);
  DrawQuietRow(hud, rows, view);
  DrawLevelSetter(hud);
  DrawNews(hud, view);
  // Comes after all visible parts, because a lesson covers only what was added before it.
  DrawLessons(hud, view, upgrades);
  object.Add<game::ScreenAnalytic>();
}

// Presents the player's bike in a window above the lobby. The name and the picture are empty here
// and are given to the view, since this function does not know which bike it is. The parts are
// passed to the opening from the top of the page down to the button.
void FirstBikeWindow(SceneObject& object) {
  // The sunrise and its opening motion must use the same radius, so both take it from here.
  constexpr float Radius = 648;
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::FirstBikeWindow>();
  Opening opening(window, view);
  opening.FadeIn(game::Dusk(window, 0.9f));
  auto& page = game::AddPage(window, "Page", 2440);
  auto sunrise = game::Sunrise(page, {720, 1250}, Radius);
  opening.Sun(sunrise, Radius);
  auto& title = page.Write("THIS IS YOUR BIKE", {72, 2190, 1296, 150}, {.size = 150});
  title.color = game::Second;
  opening.Row(title);
  auto& name = page.Write("", {72, 1990, 1296, 220}, {.size = 240});
  view.name = name;
  opening.Row(name);
  auto& bike = page.Draw(Photo{}, {0, 830, 1400, 1060});
  view.picture = bike;
  opening.Row(bike);
  auto& take = game::MainButton(page, "GREAT", {72, 400, 1296, 236}, Icon::Check);
  take.answersBack = true;
  take.object.Add<game::PlaySoundButton>();
  view.closeButton = take;
  opening.Row(take);
}

}  // namespace templates
