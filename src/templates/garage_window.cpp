// Builds the garage window with the clubs, their bikes, and a large picture of one bike.
#include "templates/install.h"

#include "data/static_data_service.h"
#include "engine/content/content_catalogue.h"
#include "engine/render/camera.h"
#include "engine/render/particle_system.h"
#include "garage/buy_promo_moto_button.h"
#include "garage/characteristic_menu.h"
#include "garage/garage_moto_spawner.h"
#include "garage/garage_moto_viewer.h"
#include "garage/garage_service.h"
#include "garage/garage_window.h"
#include "garage/moto_clubs_viewer.h"
#include "garage/moto_fake_values_viewer.h"
#include "garage/moto_preview_service.h"
#include "garage/moto_progression_service.h"
#include "garage/moto_sales.h"
#include "garage/upgrade_service.h"
#include "garage/upgrades_window.h"
#include "lobby/upgrades_viewer.h"
#include "menu/state_buttons.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "templates/lesson.h"
#include "templates/lobby_hud.h"
#include "templates/opening.h"
#include "ui/button_actions.h"
#include "ui/currency_count_bar.h"
#include "ui/kit/kit.h"
#include "ui/spotlight.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;
using Condition = game::ShowConditionType;

namespace {

// --- the scene for the large picture

void DrawStage(SceneObject& stage) {
  constexpr float OutOfSight = -3500;  // height of this scene, far away from all other cameras, m
  stage.transform.SetPosition({0, OutOfSight, 0});
  auto& view = stage.Add<game::MotoPreviewService>();
  SceneObject& turntable = stage.Child("Turntable");
  SceneObject& place = turntable.Child("Moto");
  // The bike's place is a child of the turntable, so whatever is put there turns with it. The
  // spawner and the camera are children of the stage and stay still.
  view.motoPosition = place;
  view.motoSpawner = stage.Child("Spawner").Add<game::GarageMotoSpawner>();

  auto& motion = turntable.Add<Animator>();
  // Starts one full turn back and ends at the normal pose. As -360 degrees looks the same as 0,
  // the bike doesn't jump when the state begins.
  motion.State("Buy").From(turntable, {.turn = {0, -360, 0}}, 1.2f);
  view.turntable = motion;

  SceneObject& burst = stage.Child("Bought");
  burst.transform.SetLocalPose({{0, 0.15f, 0}, FromEuler(-90, 0, 0)});
  auto& sparks = burst.Add<ParticleSystem>();
  ParticleLook& look = sparks.look;
  // With no steady rate, the sparks come only from the burst: 220 at once, which then live between
  // 0.4 and 0.9 s.
  look.rate = 0;
  look.burst = 220;
  look.duration = 0.1f;
  look.life = {0.4f, 0.9f};
  look.speed = {1.5f, 4};
  look.spread = 24;
  look.radius = 0.9f;
  look.size = {0.008f, 0.02f};
  look.color = Color::Hex(0xFFD27A);
  // Reads look.color, so the color must be set before this line. The second list is the opacity:
  // full for the first half of a spark's life, then fading to nothing.
  look.colorOverLife = Gradient{{{0, Color{}}, {1, look.color}}, {{0, 1}, {0.5f, 1}, {1, 0}}};
  look.gravity = 0.15f;
  look.drag = 1.5f;
  look.stretch = 0.05f;
  look.glow = 5;
  view.boughtEffect = sparks;

  // GarageMotoViewer turns this camera to the bike and zooms.
  auto& eye = stage.Child("Eye").Add<Camera>();
  eye.transform.SetLocalPosition({2.9f, 1.17f, 3.1f});
  eye.farthest = 20;
  eye.air = Atmosphere::Showroom();
  view.camera = eye;
}

// --- cards

Color ColorOf(const game::ClubViewContainer& club, size_t place) {
  // Places count from 0, so this is the third bike. The checks below go by rank: in a club of
  // three whose last bike is the next to win, place 2 gets Night3 and not the color of a video
  // bike. Comparing place + 1 with the size avoids size() - 1, which would wrap around for a club
  // without bikes.
  constexpr size_t VideoBikePlace = 2;
  if (club.NextMoto && place + 1 == club.Motos.size()) return game::Night3;
  if (club.IsLegendary) return game::Night5;
  return place == VideoBikePlace ? Color::Hex(0x59627A) : club.CardColor;
}

/// Marks the next bike that the player can win. Its card shows only the outline of the bike, and
/// the progress in percent.
void DrawAsNext(game::MotoCard& card, const Box& box) {
  // The text is written into the group that holds the whole card, so it moves and grows with the
  // card when the card is selected.
  auto& way = card.card->Write("0%", box, {.size = 120});
  way.color = game::Second;
  card.progressText = way;
}

/// Returns where the button of a card is. It is above the bike's picture, because the finger that
/// has opened the garage may still be below.
Box ActionBox(float x) {
  // Centers the box on a card: 22 on the left, 332 wide, and 22 left over of the card's 376. It
  // spans 714 to 846 in height, between the top of the picture at 675 and the top of the card at
  // 872.
  return {x + 22, 714, 332, 132};
}

// Builds the card of one bike and hands its parts to the MotoCard on the button. Boxes use the
// coordinates of the page even inside groups, so x is the left edge on the page and not within the
// column. y grows upward.
game::MotoCard& DrawCard(Rectangle& column, game::MotoTypeId moto, Color color, float x) {
  constexpr float Y = 404, Width = 376, Height = 468;
  const Box box{x, Y, Width, Height};
  auto& button = column.Put<Button>(NameOf(moto), box);
  auto& view = button.object.Add<game::MotoCard>();
  view.motoTypeId = moto;
  view.choseButton = button;
  button.object.Add<game::PlaySoundButton>();
  // All that is visible goes into this group, and the animation below moves only the group. The
  // button around it keeps its place and size while the card rises.
  auto& all = button.Group("All", box);
  view.card = all;
  auto& card = game::Card(all, "Card", box);
  card.face = {Lerp(game::Night, color, 0.35f), Lerp(game::Night, color, 0.85f)};
  card.light = {Lerp(color, White, 0.35f), color, Lerp(game::Night, color, 0.5f)};
  // The negative inset makes the frame 5 larger than the card on each side. Its face is
  // transparent, so that only the rim covers the card, and it stays off until the view turns on
  // the border.
  auto& frame = all.Put<Slab>("Frame", box.Inside(-5));
  frame.cut = 37;
  frame.bevel = 12;
  frame.light = {White, game::Rival, Color::Hex(0xBDB9AE)};
  frame.color = {0, 0, 0, 0};
  frame.object.SetActive(false);
  view.border = frame;
  view.motoIco = all.Draw(Photo{}, {x + 20, Y + 14, 336, 257});
  view.motoIco->keepsShape = true;
  auto& check = all.Draw(Icon::Check, {x + 298, Y + 246, 60, 60}, game::Accent);
  view.equippedIco = check.object;
  // The three buttons lie in the same box, and DrawAsNext writes its percentage there too. Only
  // one of them should be active at a time, or they cover each other.
  const auto draw = [&](const char* name, Sprite icon) -> game::LabelButton& {
    auto& action = game::DarkButton(all, name, ActionBox(x), icon, 84);
    action.face->shadow = 6;
    return action;
  };
  view.equipButton = draw("EQUIP", {});
  view.buyButton = draw("BUY", Icon::Coin);
  view.adsButton = draw("VIDEO", Icon::Film);
  auto& motion = button.Animate(engine::InRealTime);
  motion.State("Viewed").When("Selected", 1).To(all, {.y = 8, .scale = 1.03f}, 0.12f);
  view.animator = motion;
  return view;
}

// Builds one column per club and one card per bike, and records both in the viewer. Columns and
// cards keep the order of the data, and DrawLessons relies on this when it takes the second card
// of the first column.
game::MotoClubsViewer& DrawClubs(Rectangle& page) {
  constexpr float FirstX = 120, CardWidth = 400, ColumnGap = 30;
  auto& area = page.Group("Clubs", {0, 380, 1440, 520});
  area.touch = true;  // lets the player swipe here
  auto& row = area.Group("Row", {0, 380, 1440, 520});
  auto& view = area.object.Add<game::MotoClubsViewer>();
  view.clubsContainer = row;
  // The cards depend on the player's progress at this moment, so the services must exist before
  // the window is built.
  auto& services = *page.world.Services();
  const auto clubs = game::ClubsToView(
      services.Get<game::StaticDataService>(), services.Get<game::MotoProgressionLevelService>(),
      services.Get<game::GarageService>(), services.Get<game::MotoSales>());
  float x = FirstX;
  for (const auto& club : clubs) {
    // A column is as wide as its cards. With three bikes, the first one spans 120 to 1320, and the
    // next column starts at 120 + 1200 + 30 = 1350, so its edge peeks into the page, which is 1440
    // wide.
    const float width = CardWidth * static_cast<float>(club.Motos.size());
    auto& column = row.Group(NameOf(club.ClubTypeId), {x, 380, width, 520});
    // This reference is valid only until the next emplace_back, which may move the columns in
    // memory. Don't keep it beyond this round of the loop.
    auto& added = view.columns.emplace_back();
    added.club = club;
    added.place = column;
    for (size_t place = 0; place < club.Motos.size(); ++place) {
      const float left = x + CardWidth * static_cast<float>(place);
      auto& card = DrawCard(column, club.Motos[place], ColorOf(club, place), left);
      // The same test as in ColorOf decides which card is the next one. Change both together, or
      // the color and the percentage end up on different cards.
      if (club.NextMoto && place + 1 == club.Motos.size()) DrawAsNext(card, ActionBox(left));
      added.cards.push_back(card);
    }
    x += width + ColumnGap;
  }
  return view;
}

// Prepares two looks in the same place: a large name alone, and a group with a smaller name, a
// progress text and a bar. They overlap, so the view has to switch between them, which is why it
// gets the group as `box`.
game::ClubInfoViewer& DrawTitle(Rectangle& page) {
  auto& all = page.Group("Club", {236, 900, 968, 164});
  auto& view = all.object.Add<game::ClubInfoViewer>();
  view.nameLabel = all.Write("", {236, 912, 968, 140}, {.size = 140});
  auto& closed = all.Group("Closed", {260, 912, 920, 150});
  view.box = closed;
  view.nameLabelProgress =
      closed.Write("", {260, 980, 640, 86}, {.size = 92, .align = Align::Left});
  view.progressText = closed.Write("", {880, 980, 300, 86}, {.size = 92, .align = Align::Right});
  view.filler = game::Bar(closed, "Points", {260, 920, 920, 52});
  return view;
}

// --- the large picture

void DrawMoney(Rectangle& page) {
  game::Well(page, "Money", {1016, 2308, 352, 116}, Hold::Top);
  CountCurrency(game::Purse(page, "0", {1036, 2322, 312, 88}, Hold::Top),
                game::CurrencyTypeId::Money, page);
}

void DrawNight(Rectangle& window) {
  auto& night = game::Plain(window, "Night", game::WholeScreen, {game::Night, Color::Hex(0x10173A)},
                            Hold::Fill);
  // Lets the background take the taps that miss the window's controls, so that they don't reach
  // what lies behind it.
  night.touch = true;
}

/// Adds the floor under the bike, with sunlight and the bike's shadow.
Rectangle& DrawFloor(Rectangle& page, Vector2 middle, float radius) {
  constexpr float Depth = 330;
  auto& floor = page.Group("Floor", {middle.x - radius, middle.y - Depth, 2 * radius, Depth});
  // The light below is twice as high as this group and centered on the horizon. Clipping cuts off
  // its upper half: with a horizon of 1443, the light spans 1113 to 1773, but only 1113 to 1443 is
  // visible.
  floor.clips = true;
  const auto lay = [&](const char* name, const Box& place, Color color) {
    floor.Put<game::Glow>(name, place).color = color;
  };
  lay("Light", {middle.x - radius, middle.y - Depth, 2 * radius, 2 * Depth},
      Color::Hex(0xFF7A44).WithAlpha(0.9f));
  // Has to come after the light, because it is drawn over it.
  lay("Shade", {middle.x - 520, middle.y - 330, 1100, 290}, game::Night.WithAlpha(2));
  return floor;
}

/// Adds three bars that show how a bike rides. For a bike that the player does not own, they
/// compare it with the player's.
Rectangle& DrawValues(Rectangle& page, game::GarageMotoViewer& view) {
  // The icons come in the order speed, power, nitro, as DrawUpgradePanel unpacks them. The loop
  // uses one index for icons, limits, bars and comparison, so these must all have the same order
  // and at least as many entries as view.bars.
  const auto icons = CharacteristicIcons(page.world);
  auto& values = page.Group("Values", {72, 1092, 1296, 72});
  // Both groups fill the same box. One shows plain levels, the other a comparison, and they are
  // kept apart so that each can be shown without the other.
  auto& levels = values.Group("Levels", {72, 1092, 1296, 72});
  auto& comparison = values.Group("Comparison", {72, 1092, 1296, 72});
  auto& compared = comparison.object.Add<game::MotoFakeValuesViewer>();
  view.levels = levels;
  view.comparison = compared;
  for (size_t i = 0; i < view.bars.size(); ++i) {
    // Gives 72, 512 and 952. The last bar ends at 952 + 90 + 326 = 1368, which is also the right
    // edge of the group.
    const float x = 72 + 440 * static_cast<float>(i);
    values.Draw(icons[i], {x, 1094, 68, 68}, White);
    const auto draw = [&](Rectangle& group, Color color, Color empty) -> Dashes& {
      auto& bar = group.Put<Dashes>("Bar", {x + 90, 1106, 326, 44});
      bar.count = game::DashesOfBar;
      bar.color = color;
      bar.empty = empty;
      return bar;
    };
    constexpr Color Transparent{0, 0, 0, 0};
    constexpr Color LossColor = Color::Hex(0x8E2F2A), LimitColor = Color::Hex(0x47661F);
    // Later bars cover earlier ones, so the order matters. Only the limit has a visible color for
    // empty dashes; the others leave them transparent, so that the bars below show through. In the
    // comparison, the white bar comes last, and the colors are seen only where they reach beyond
    // it.
    view.limits[i] = draw(levels, game::Night5, game::Night3);
    view.bars[i] = draw(levels, White, Transparent);
    compared.bars[i].limitFiller = draw(comparison, LimitColor, game::Night3);
    compared.bars[i].badFiller = draw(comparison, LossColor, Transparent);
    compared.bars[i].goodFiller = draw(comparison, game::Accent, Transparent);
    compared.bars[i].currentFiller = draw(comparison, White, Transparent);
  }
  return values;
}

// Builds the part that both the garage and the upgrades window share, from back to front: floor,
// sun, picture, then the texts. The viewer sits on the picture's own object, so its Rectangle is
// the picture. DrawGarageWindow uses this to move the picture together with the panel.
game::GarageMotoViewer& DrawMoto(Rectangle& page, Opening& opening) {
  constexpr float Radius = 615, Horizon = 1443;
  opening.Sunlight(DrawFloor(page, {720, Horizon}, Radius));
  opening.Sun(game::Sunrise(page, {720, Horizon}, Radius), Radius);
  constexpr Box Picture{0, 1170, 1440, 1320};
  auto& image = page.Draw(Photo{}, Picture);
  // The rotator on this object turns the bike by dragging, so the picture has to receive touches.
  // Buttons over it must be added later to lie on top.
  image.touch = true;
  auto& view = image.object.Add<game::GarageMotoViewer>();
  view.motoViewImage = image;
  view.rotator = image.object.Add<game::MotoViewRotator>();
  auto& name = page.Write("", {72, 2286, 920, 160},
                          {.size = 160, .outline = 6, .align = Align::Left}, Hold::Top);
  view.motoName = name;
  opening.Row(name);
  view.loading = game::Bar(page, "Loading", {420, 1200, 600, 40});
  opening.Row(DrawValues(page, view));
  return view;
}

// --- the panel with a bike's upgrades

/// Adds a row for one kind of upgrade. Its dashes show how many upgrades the bike has, and how many
/// it can have. The button buys the next one.
void DrawUpgrade(Rectangle& panel, game::CharacteristicBar& bar, const char* name, Sprite icon,
                 float y) {
  // y is the bottom edge of the row, and all other heights are offsets from it. A row is 372 high,
  // so the rows of the panel, at 900, 528 and 156, touch without overlapping.
  auto& row = panel.Group(name, {72, y, 1296, 372});
  row.Draw(icon, {72, y + 222, 92, 92}, White);
  auto& words = row.Group("Words", {188, y + 204, 740, 128});
  // The words stand in a row and are only as wide as their text, so the number and the price move
  // along when the name or the number gets longer.
  words.arrangement = {.way = Arrangement::Way::Row, .spacing = 28, .align = Align::Left};
  const auto write = [&](const char* text, const Box& box, float size, Color color) -> Text& {
    auto& word = words.Write(text, box, {.size = size});
    word.hugs = true;
    word.color = color;
    return word;
  };
  bar.label = write(name, {188, y + 204, 400, 128}, 128, White);
  auto& level = write("0", {600, y + 204, 120, 128}, 128, game::Second);
  bar.level = level;
  bar.offerPrice = write("0", {740, y + 204, 160, 128}, 90, game::TooDear);
  const auto dashes = [&](const char* part, Color color, Color empty) -> Dashes& {
    auto& some = row.Put<Dashes>(part, {72, y + 58, 1296, 60});
    some.count = game::DashesOfBar;
    some.gap = 8;
    some.color = color;
    some.empty = empty;
    return some;
  };
  // The order makes the next upgrade visible. If Next is filled one dash further than Current, the
  // white dashes cover all of it but the last, and just that one shows in the accent color.
  bar.limit = dashes("Limit", game::Night5, game::Night3);
  bar.next = dashes("Next", game::Accent, {0, 0, 0, 0});
  bar.current = dashes("Current", White, {0, 0, 0, 0});
  // Needs the finished `current` bar, and the animation at the end of this function needs the
  // point that is made here.
  bar.newPoint = DrawNewPoint(*bar.current, {72, y + 58, 1296, 60});
  // BUY, FREE and the MAX mark share this box, so only one of them should be active at a time.
  const Box action{948, y + 180, 420, 176};
  bar.buyButton = game::DarkButton(row, "BUY", action, Icon::Coin, 112);
  bar.freeButton = game::DarkButton(row, "FREE", action, Icon::Film, 112);
  auto& most = row.Group("Most", action);
  most.Draw(Icon::Check, {1010, y + 226, 84, 84}, game::Inactive);
  most.Write("MAX", {1110, y + 180, 220, 176},
             {.size = 112, .color = game::Inactive, .align = Align::Left});
  bar.maxMarker = most;
  auto& motion = row.Animate(engine::InRealTime);
  MoveAtNewPoint(motion, *bar.newPoint, words, level);
  bar.animation = motion;
}

// Builds the panel that slides in from below while the picture makes room. It starts inactive, and
// the Hide state switches it off again.
game::CharacteristicMenu& DrawUpgradePanel(Rectangle& page, Rectangle& picture) {
  constexpr float PanelTop = 1360;
  auto& all = page.Group("UpgradePanel", game::WholeScreen, Hold::Fill);
  auto& view = all.object.Add<game::CharacteristicMenu>();
  // Also covers the cards beside the page, which tablets show.
  auto& above = all.Put<Button>("Above", {-720, 0, 2880, 2560}, Hold::Fill);
  above.answersBack = true;
  view.closeButton = above;
  // Starts 40 below the page, so that the lower edge stays out of sight. The upper edge is at
  // 1360, and moving the panel down by PanelTop puts it at 0, just below the visible page.
  auto& panel = game::Glass(all, "Panel", {0, -40, 1440, PanelTop + 40});
  // Without this, a tap between the panel's buttons would fall through to the large button behind
  // it and close the panel.
  panel.touch = true;
  panel.face = {game::Night.WithAlpha(0.98f), Color::Hex(0x10172C, 0.98f)};
  view.panel = panel;
  panel.Put<Slab>("Grip", {640, PanelTop - 44, 160, 16}).color = game::Night5;

  // Unpacking works only as long as there are exactly three icons. The indices of the bars below
  // follow the same order.
  const auto [speed, power, nitro] = CharacteristicIcons(page.world);
  DrawUpgrade(panel, view.bars[0], "SPEED", speed, 900);
  DrawUpgrade(panel, view.bars[1], "POWER", power, 528);
  DrawUpgrade(panel, view.bars[2], "NITRO", nitro, 156);
  auto& motion = all.Animate(engine::InRealTime);
  // Scaled about its middle at 1830, the picture moves to 1894 and keeps a height of 0.8 * 1320 =
  // 1056. Its lower edge is then at 1366, just above the panel's 1360. Change the offset, the
  // scale and PanelTop together.
  motion.State("CharactersticMenu_Open")
      .From(panel, {.y = -PanelTop}, 0.25f)
      .To(picture, {.y = 64, .scale = 0.8f}, 0.25f);  // the picture stays above the panel
  // Deactivate runs at 0.2 s, when both movements have ended. If it came earlier, the panel would
  // vanish on its way down and the picture would not get back to its full size.
  motion.State("CharactersticMenu_Hide")
      .To(panel, {.y = -PanelTop}, 0.2f)
      .To(picture, {.y = 0, .scale = 1}, 0.2f)
      .At(0.2f)
      .Call(view, &game::CharacteristicMenu::Deactivate);
  view.animation = motion;
  all.object.SetActive(false);
  return view;
}

// --- the window

constexpr float PageHeight = 2520;

// Callers name the button's object and decide what a click does. It also answers the back key, so
// the player can leave without touching it.
game::LabelButton& DrawHome(Rectangle& place) {
  auto& home = game::DarkButton(place, "", {72, 140, 236, 190}, Icon::House, 120);
  home.answersBack = true;
  home.object.Add<game::PlaySoundButton>();
  return home;
}

/// Lets the player close the garage during a lesson. Only for lessons that ask for no other tap.
void DrawHomeButton(game::TutorialViewer& lesson, game::GarageWindow& view) {
  // This page has the same height as the window's page, so the button lands exactly on the LOBBY
  // button that DrawWays has placed there.
  auto& page = game::AddPage(*lesson.navigator, "Page", PageHeight);
  auto& home = DrawHome(page);
  home.object.name = "HOME";
  home.Clicked.Add(&view, &game::GarageWindow::CloseWindow);
}

/// Shows where to buy a second bike, as soon as the player has enough money.
void TeachBuying(game::TutorialsList& list, const game::MotoCard& moto,
                 game::MotoClubsViewer& clubs) {
  auto& lesson = DrawLesson(
      list, game::TutorialTypeId::GarageBuyMoto, "YOUR SECOND BIKE", "You can afford it now",
      {Condition::CanBuyFirstMoto, Condition::FirstMotoNotBought, Condition::FirstMotoIsNoWorse});
  auto& part = lesson.object.Add<game::BuyMotoTutorial>();
  part.clubs = clubs;
  part.moto = moto.motoTypeId;
  // Takes the button from the finished card, so the cards must exist before the lessons. The
  // highlight points at the same button that the player is to tap.
  part.button = moto.buyButton;
  part.target = part.button;
  lesson.tutorialParts.push_back(part);
  DrawWayOut(lesson);
}

/// Shows the bikes of a club that has just opened. They may be far away at first, so the highlight
/// waits for them in front.
void TeachNewClub(game::TutorialsList& list, game::GarageWindow& view, Rectangle& clubInFront) {
  auto& services = *list.world.Services();
  const auto opened =
      services.Get<game::PersistenceProgressService>().Player().TutorialsProgress.NotShowedClub;
  const auto& clubs = view.clubsViewer->columns;
  const auto column =
      std::ranges::find(clubs, opened, [](const auto& each) { return each.club.ClubTypeId; });
  // Without a new club, or with one that has no column here, there is nothing to show, and the
  // lesson isn't created at all.
  if (column == clubs.end()) return;
  const auto isBought = [&](game::MotoTypeId moto) {
    return services.Get<game::GarageService>().IsBought(moto);
  };
  if (std::ranges::any_of(column->club.Motos, isBought)) return;  // the player knows this club
  auto& lesson =
      DrawLesson(list, game::TutorialTypeId::ShowFirstCollectedClubInGarage, "A NEW CLUB",
                 "Its bikes are for sale now", {Condition::NeedShowGarage});
  // Only shows the first club if it has a bike that is no worse than the player's. If the player
  // can already afford this bike, the lesson YOUR SECOND BIKE comes instead.
  if (opened == game::ClubTypeId::Rookie)
    lesson.showConditions.insert(lesson.showConditions.end(),
                                 {Condition::CantBuyFirstMoto, Condition::FirstMotoIsNoWorse});
  auto& part = lesson.object.Add<game::ShowClubTutorial>();
  part.clubs = view.clubsViewer;
  part.club = opened;
  part.target = clubInFront;
  lesson.tutorialParts.push_back(part);
  DrawHomeButton(lesson, view);
}

void TeachTurning(game::TutorialsList& list, game::GarageWindow& view) {
  // CantBuyFirstMoto is the opposite of the first condition in TeachBuying, so these two lessons
  // don't compete.
  auto& lesson = DrawLesson(list, game::TutorialTypeId::RotateMotoInGarage, "TURN IT AROUND",
                            "Drag it to see every side",
                            {Condition::CantBuyFirstMoto, Condition::KnowsGarage});
  // The part of the screen that shows the bike. The button for upgrades is outside of it.
  constexpr Box Bike{110, 1180, 1220, 850};
  auto& part = lesson.object.Add<game::TurnMotoTutorial>();
  part.rotator = view.garageMotoViewer->rotator;
  // The area is a child of the picture and moves with it. It ends at 1180 + 850 = 2030, which
  // leaves 50 to the upgrade button at 2080.
  part.target = view.garageMotoViewer->motoViewImage->Group("Bike", Bike);
  lesson.tutorialParts.push_back(part);
  DrawHomeButton(lesson, view);
}

// Call this after DrawMoto, DrawClubs and DrawWays, and after view.horizon is set. The lessons use
// the picture, the cards, the collection button and the horizon, and don't check whether they are
// there.
void DrawLessons(Rectangle& window, game::GarageWindow& view, Rectangle& clubInFront) {
  game::MotoClubsViewer& clubs = *view.clubsViewer;
  // The lesson about buying takes the second card of the first club. With fewer than two cards, no
  // lessons are made, and view.tutorialsList stays unset.
  if (clubs.columns.empty() || clubs.columns.front().cards.size() < 2) return;
  auto& list = window.object.Add<game::TutorialsList>();
  view.tutorialsList = list;
  TeachBuying(list, *clubs.columns.front().cards[1], clubs);
  TeachClick(
      DrawLesson(list, game::TutorialTypeId::ShowFirstCollectionMotoInGarage, "YOUR COLLECTION",
                 "The bikes you win go here", {Condition::NeedShowFirstCollectionMoto}),
      *clubs.legendaryButton);
  TeachNewClub(list, view, clubInFront);
  TeachTurning(list, view);
  // Runs after all lessons have been added. A lesson added below this loop would have neither the
  // horizon nor the delay.
  for (const auto& lesson : list.tutorials) {
    lesson->navigator->line = view.horizon;
    // Waits until the garage has opened and its cards have moved.
    for (const auto& part : lesson->tutorialParts) part->preStartWaitTime = 0.8f;
  }
}

/// Adds the buttons below the bikes.
void DrawWays(Rectangle& page, Opening& opening, game::GarageWindow& view) {
  // Call this after DrawClubs, because two of the buttons are handed to view.clubsViewer. The
  // three buttons have gaps of 24 and fill the row: 72 to 308, 332 to 802, and 826 to 1368.
  auto& below = page.Group("Below", {72, 140, 1296, 190});
  auto& lobby = DrawHome(below);
  lobby.object.name = "LOBBY";
  view.closeButton = lobby;
  view.clubsViewer->goBackButton =
      game::DarkButton(below, "MY BIKE", {332, 140, 470, 190}, Icon::Garage);
  auto& collection = game::DarkButton(below, "COLLECTION", {826, 140, 542, 190}, Icon::Cards);
  view.clubsViewer->legendaryButton = collection;
  // Sticks out of the button's corner, 22 to the right of 1368 and 28 above 330. The viewer gets
  // the object, so that it can show and hide the mark.
  auto& mark = game::AddPlate(collection, "!", {1324, 280, 66, 78}, game::PlateKind::You);
  view.clubsViewer->legendaryButtonIndicator = mark.object;
  opening.Row(below);
}

// Builds the garage from back to front and passes each part to the views. The order isn't free:
// later steps read view.garageMotoViewer, view.clubsViewer and view.horizon, which earlier ones
// have set.
void DrawGarageWindow(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::GarageWindow>();
  Opening opening(window, view);
  opening.FadeIn(window);
  DrawNight(window);
  auto& page = game::AddPage(window, "Page", PageHeight);
  view.garageMotoViewer = DrawMoto(page, opening);
  // Finds the line by its name, and so works only after DrawMoto has added it to the page. If that
  // name changes, this dereferences null.
  view.horizon = page.object.Find("Horizon")->Get<Rectangle>();
  DrawMoney(page);
  auto& title = DrawTitle(page);
  view.clubInfoViewer = title;
  opening.Row(*title.Get<Rectangle>());
  auto& clubs = DrawClubs(page);
  view.clubsViewer = clubs;
  opening.Row(*clubs.Get<Rectangle>());
  // The arrows flank the club's title: they end at 212 and start again at 1228, 24 away from the
  // title's box, which spans 236 to 1204.
  auto& arrows = page.Group("Arrows", {72, 912, 1296, 140});
  clubs.prevButton = game::DarkButton(arrows, "", {72, 912, 140, 140}, Icon::Left);
  clubs.nextButton = game::DarkButton(arrows, "", {1228, 912, 140, 140}, Icon::Right);
  opening.Row(arrows);

  DrawWays(page, opening, view);
  // Comes after the picture, which takes touches itself, so that the button lies on top and gets
  // its taps.
  auto& wrench = game::DarkButton(page, "", {1188, 2080, 180, 180}, Icon::Wrench, 110);
  wrench.object.name = "UPGRADE";
  view.upgradeButton = wrench;
  // Only the garage sets this. The upgrades window uses the same viewer without a wrench.
  view.garageMotoViewer->wrench = wrench;
  view.upgradePanel = DrawUpgradePanel(page, *view.garageMotoViewer->Get<Rectangle>());
  // An empty box where a club of three bikes stands in front: it starts at 120 like the first
  // column and is 3 * 400 wide. Highlights aim at it because the columns themselves move when the
  // player swipes.
  auto& clubInFront = page.Group("ClubInFront", {120, 380, 1200, 520});
  DrawLessons(window, view, clubInFront);
  // Each step has a target, a title, a sentence and, for some, an action. The third step goes from
  // the comparison up to the group "Values", so that the highlight includes the icons. The actions
  // hold a reference to the clubs viewer, so the tour must not outlive this window.
  view.tour = {{title.Get<Rectangle>(), "CLUBS", "Keep racing to unlock them one by one"},
               {clubInFront, "CLUB BIKES", "Two for coins, one for videos"},
               {view.garageMotoViewer->comparison->Get<Rectangle>()->Above()->Get<Rectangle>(),
                "HOW THEY RIDE", "Green: better than yours. Dim green: with upgrades",
                [&clubs] { clubs.ViewNextBetter(); }},
               {wrench, "YOUR OWN BIKE", "Make it faster here", [&clubs] { clubs.ViewRidden(); }}};
  opening.HideLobby();
}

// --- the upgrades window after a lost race

void DrawPromo(Rectangle& page, Opening& opening) {
  constexpr Box Card{1024, 1950, 344, 330}, PriceBox{1046, 1972, 300, 104};
  auto& place = page.Group("Promo", Card);
  // The view sits on the outer group and not on the button, so it can switch off the button
  // without switching off itself.
  auto& view = place.object.Add<game::BuyPromoMotoButton>();
  auto& button = place.Put<Button>("PromoMoto", Card);
  view.all = button;
  view.buyButton = button;
  auto& card = game::Card(button, "Card", Card);
  card.face = {Color::Hex(0x2A1B3C), Color::Hex(0x6A2C4C)};
  view.icoImage = card.Draw(Photo{}, {1044, 2066, 304, 206});
  view.icoImage->keepsShape = true;
  auto& price = game::Well(card, "Price", PriceBox);
  price.Draw(Icon::Film, {1074, 1990, 68, 68}, White);
  view.priceText = price.Write("", {1150, 1972, 180, 104}, {.size = 84, .align = Align::Left});
  auto& motion = button.Animate(engine::InRealTime);
  motion.State("CharacteristicButton_Click")
      .At(0.2f)  // waits until the ad has disappeared
      .To(card, {.scale = 1.08f}, 0.4f, Ease::Pulse)
      .From(*view.priceText, {.scale = 1.15f}, 0.3f);
  view.animation = motion;
  opening.Row(place);
}

// Reuses the picture of the garage, but has no clubs, lessons or upgrade panel; the upgrades lie
// directly on the page. Its order puts it above the garage window, and the tutor, at + 20, comes
// above both.
void DrawUpgradesWindow(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder + 10);
  auto& view = object.Add<game::UpgradesWindow>();
  Opening opening(window, view);
  opening.FadeIn(window);
  DrawNight(window);
  auto& page = game::AddPage(window, "Page", PageHeight);
  view.garageMotoViewer = DrawMoto(page, opening);
  DrawMoney(page);
  DrawPromo(page, opening);
  opening.Row(*DrawUpgrades(page).Get<Rectangle>());

  auto& lobby = game::DarkButton(page, "", {72, 400, 236, 236}, Icon::House, 130);
  lobby.object.name = "LOBBY";
  lobby.object.Add<game::PlaySoundButton>();
  // Records that the player comes from the window after a lost race, while the next component
  // loads the garage.
  lobby.object.Add<game::GarageOpenPlaceSetter>().place = game::GarageOpenPlaceId::FailWindow;
  lobby.object.Add<game::ChangeGameStateButton>().stateType =
      game::ChangeGameStateButton::StateType::LoadGarage;
  auto& start = game::MainButton(page, "START", {332, 400, 1036, 236}, {}, 190);
  start.object.Add<game::PlaySoundButton>();
  auto& way = start.object.Add<game::LoadConductorButton>();
  // Loads the current level again, so START repeats the race with the new upgrades.
  way.loadType = game::LoadConductorButton::LoadType::Reload;
  way.levelIndexProvider = game::LevelIndexProvider::CurrentLevelId;
  auto& back = game::QuietButton(page, "BACK", {420, 170, 600, 160});
  // The back key belongs to this button and not to LOBBY, so it closes the window instead of
  // loading the garage.
  back.answersBack = true;
  back.object.Add<game::PlaySoundButton>();
  view.closeButton = back;
}

// Builds a single spotlight that GarageTutor can reuse for each step, by moving the aim and
// changing the two texts.
void DrawTutor(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder + 20);
  auto& view = object.Add<game::GarageTutor>();
  Opening opening(window, view);
  auto& light = DrawSpotlight(window, "Aim", "", "");
  opening.FadeIn(light);
  light.SetLocked(true);
  view.aim = light;
  // Both texts are found by the names that DrawSpotlight gives them. If one is renamed there, the
  // lookup here dereferences null.
  view.title = light.words->object.Find("Title")->Get<Text>();
  view.infoText = light.words->object.Find("Sentence")->Get<Text>();
  // Covers the whole screen and is added after the spotlight, so a tap anywhere, or the back key,
  // counts as Next and doesn't reach the garage below.
  auto& next = window.Put<Button>("Next", game::WholeScreen, Hold::Fill);
  next.answersBack = true;
  view.nextButton = next;
}

}  // namespace

// Only registers the functions under their names; nothing is built here. The scene for the large
// picture has its own entry, because it is not part of a window and both windows with a bike show
// it.
void AddGarage(ContentCatalogue& catalogue) {
  catalogue.Add("Window/GarageWindow", DrawGarageWindow);
  catalogue.Add("Window/GarageTutorial", DrawTutor);
  catalogue.Add("Window/Upgrades", DrawUpgradesWindow);
  catalogue.Add("MotoPreview", DrawStage);
}

}  // namespace templates
