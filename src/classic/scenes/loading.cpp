// Draws a loading screen for each mode, and the layer that holds them.
#include "classic/scenes/scenes.h"

#include "classic/loading/level_loader.h"
#include "classic/loading/loading_screen.h"
#include "classic/loading/race_loading_screen.h"
#include "classic/loading/road_map.h"
#include "classic/loading/try_new_car.h"
#include "classic/missions/mission_displays.h"
#include "classic/scenes/missions.h"
#include "classic/scenes/night.h"
#include "content/loading_warning.h"
#include "templates/loading_curtain.h"
#include "ui/button_actions.h"

namespace classic {

using game::Icon, game::White;

namespace {

constexpr int OrderAboveAll = 200;

/// Draws the picture behind a loading screen. tools/pictures.cpp makes these pictures in the game.
/// The picture is larger than the screen, so that it also covers long screens, and slowly grows.
/// The picture is nearly black up to the height `words`, and gets clearer above it.
void DrawPicture(Rectangle& screen, const char* name, float words) {
  constexpr float Width = 1755, Height = 3120;
  auto& picture = screen.Draw(engine::Photo{std::string("pictures/loading/") + name + ".jpg"},
                              {720 - Width / 2, 1280 - Height / 2, Width, Height}, {}, Hold::Share);
  auto& motion = picture.Animate(engine::InRealTime);
  motion.State("Near")
      .When("Rests", 0)
      .To(picture, {.scale = 1.08f}, 18, engine::Ease::Pulse)
      .Loop();
  game::Plain(screen, "Ground", {0, 0, 1440, words + 4}, {game::Night.WithAlpha(0.96f)});
  game::Plain(screen, "Below", {0, words, 1440, 1500},
              {game::Night.WithAlpha(0.96f), game::Night.WithAlpha(0)});
  game::Plain(screen, "Above", {0, 2000, 1440, 560},
              {game::Night.WithAlpha(0), game::Night.WithAlpha(0.6f)}, Hold::Top);
}

/// Draws the progress bar of a loading screen as a row of dashes.
engine::Dashes& DrawBar(Rectangle& screen) {
  auto& bar = screen.Put<engine::Dashes>("Progress", {72, 210, 1176, 26});
  bar.count = 40;
  bar.color = game::Accent;
  bar.empty = game::Night4;
  screen.Draw(Icon::Gate, {1270, 176, 98, 98}, White);
  return bar;
}

/// Draws the map of the next road, with signs at its start and finish.
void DrawRoadMap(UILoadingScreen& view) {
  constexpr float Foot = 100;  // y of the signs until they are placed on the road, units
  auto& map = view.Get<Rectangle>()->Put<RoadMap>("RoadMap", {0, 80, 1440, 300});
  view.bar = map;
  auto& signs = map.object.Add<LoadingStartFinishSetter>();
  view.startFinish = signs;
  signs.map = map;
  auto& siren = map.Draw(Icon::Siren, {660, Foot, 110, 110}, game::Danger);
  auto& gate = map.Draw(Icon::Gate, {1250, Foot, 130, 130}, White);
  for (int i = 0; i < 3; ++i) {
    auto& plate = game::AddPlate(map, "", {60, Foot, 118, 138}, game::PlateKind::Night);
    signs.plates.push_back(plate);
    signs.ticks.push_back(plate.Draw(Icon::Check, {87, Foot + 40, 64, 64}, game::Accent));
  }
  signs.you = signs.plates.front()->Draw(Icon::Below, {92, Foot + 50, 54, 54}, game::Ink);
  signs.siren = siren;
  signs.gate = gate;

  constexpr Rectangle::Away Fallen{.y = 90, .scale = 0.4f, .alpha = 0};
  constexpr float FallTime = 0.25f;
  for (Rectangle* sign : std::initializer_list<Rectangle*>{&siren, &gate, &*signs.plates[0],
                                                           &*signs.plates[1], &*signs.plates[2]})
    sign->ChangePivot({0.5f, 0});
  auto& motion = map.Animate(engine::InRealTime);
  motion.State("Open")
      .At(0.1f)
      .From(*signs.plates[0], Fallen, FallTime)
      .At(0.25f)
      .From(siren, Fallen, FallTime)
      .At(0.35f)
      .From(*signs.plates[1], Fallen, FallTime)
      .At(0.5f)
      .From(*signs.plates[2], Fallen, FallTime)
      .From(gate, Fallen, FallTime);
  signs.animator = motion;
}

template <class Screen>
Screen& DrawScreen(Rectangle& curtain, const char* name, const char* picture, float words = 340) {
  auto& screen = curtain.Group(name, game::WholeScreen, Hold::Fill);
  auto& view = screen.object.template Add<Screen>();
  DrawPicture(screen, picture, words);
  auto& info = screen.Group("Info", {72, 340, 1296, 420});
  view.infoPanel = info;
  auto& hint = info.Write(
      "", {72, 360, 1296, 150},
      {.size = 60, .align = engine::Align::Left, .font = engine::Font::Sentence, .wraps = true});
  hint.color = game::Second;
  view.helpText = hint;
  return view;
}

/// Draws the title, with the open missions above it.
void DrawTitle(UILoadingScreen& view, float y = 630) {
  auto& screen = *view.Get<Rectangle>();
  view.missions = DrawLoadingMissions(screen, y + 270);
  view.levelName = screen.Write("", {72, y, 1296, 230},
                                {.size = 260, .outline = 4, .align = engine::Align::Left});
  view.time = screen.Write(
      "", {768, y, 600, 230},
      {.size = 190, .color = game::Accent, .outline = 4, .align = engine::Align::Right});
  view.kindSign = screen.Draw(Icon::Gate, {72, y - 80, 72, 72}, White);
  auto& kind = screen.Write(
      "", {164, y - 90, 1204, 90},
      {.size = 68, .outline = 4, .align = engine::Align::Left, .font = engine::Font::Sentence});
  kind.color = White;
  view.kind = kind;
}

/// Draws the offer to try a bike, above the missions.
void DrawTryNewCar(UILoadingScreen& view) {
  constexpr Box Place{72, 1240, 1296, 620};
  auto& card = game::Card(*view.Get<Rectangle>(), "TryNewCar", Place);
  auto& offer = card.object.Add<TryNewCarRenderer>();
  view.tryNewCar = offer;
  offer.carIco = card.Draw(engine::Photo{}, {96, 1350, 640, 490});
  auto& words = card.Write("Take this bike for a spin", {744, 1750, 592, 80},
                           {.size = 50, .font = engine::Font::Sentence, .wraps = true});
  words.color = game::Second;
  offer.carName = card.Write("", {744, 1600, 592, 150}, {.size = 140});
  auto& ride = game::MainButton(card, "TRY IT", {744, 1390, 592, 180}, {}, 130);
  ride.object.Add<game::PlaySoundButton>();
  offer.tryButton = ride;
  auto& skip = game::QuietButton(card, "NO THANKS", {744, 1275, 592, 100});
  skip.object.name = "SKIP";
  skip.answersBack = true;
  skip.object.Add<game::PlaySoundButton>();
  offer.skipButton = skip;
  auto& time = card.Put<engine::Dashes>("TimeLeft", {112, 1290, 600, 20});
  time.color = White;
  offer.timeLeft = time;
  auto& motion = card.Animate(engine::InRealTime);
  motion.State("TryNewCar_Show").From(card, {.x = -1440, .alpha = 0}, 0.35f);
  offer.animator = motion;
}

/// Draws the screen for races and knockouts, with a row for each name. The player's row has the
/// accent colour.
UILoadingScreen& DrawRace(Rectangle& curtain, const char* name, const char* picture, int riders) {
  constexpr float Step = 148, Height = 132, LowestRow = 300;
  const float top = LowestRow + Step * static_cast<float>(riders);
  auto& view = DrawScreen<UILoadingScreenRace>(curtain, name, picture, top - LowestRow);
  view.helpText->place.position.y -= 325;  // below the bar, because the list of riders is above it
  auto& screen = *view.template Get<Rectangle>();
  view.bar = DrawBar(screen);
  for (int i = 0; i < riders; ++i) {
    const float y = LowestRow + Step * static_cast<float>(riders - 1 - i);
    auto& row = NightGlass(screen, "Rider", {72, y, 1296, Height});
    UILoadingScreenRace::Slot slot;
    slot.name = row.Write("", {300, y, 860, Height},
                          {.size = 68,
                           .align = engine::Align::Left,
                           .font = engine::Font::Sentence,
                           .hasTags = false});
    if (i == 0) {
      row.face = {game::Accent, Color::Hex(0xB9FF33)};
      slot.name->color = game::Ink;
      row.Draw(Icon::Helmet, {136, y + 20, 92, 92}, White);
    } else {
      slot.flag = row.Draw(Icon::Flag, {112, y + 24, 126, 84});
      slot.skill = row.Draw(Icon::Rising, {1230, y + 26, 80, 80}, White);
    }
    view.slots.push_back(slot);
  }
  DrawTitle(view, top + 110);
  return view;
}

UILoadingScreen& DrawMode(Rectangle& curtain, const char* name, const char* picture) {
  auto& view = DrawScreen<UILoadingScreen>(curtain, name, picture);
  DrawRoadMap(view);
  DrawTitle(view);
  return view;
}

/// Draws the plain loading screen. It is shown when no level is loaded, for example on the way back
/// to the menu.
UILoadingScreen& DrawPlain(Rectangle& curtain) {
  auto& screen = curtain.Group("Between", game::WholeScreen, Hold::Fill);
  DrawNight(screen, 1180);
  Moonrise(screen, {720, 1180}, LoadingMoonRadius);
  auto& view = screen.object.Add<UILoadingScreen>();
  auto& bar = screen.Put<engine::Dashes>("Progress", {272, 1010, 896, 20});
  bar.count = 30;
  bar.color = White;
  view.bar = bar;
  return view;
}

void DrawWarning(Rectangle& curtain, LevelLoader& view) {
  auto& warning = curtain.Group("Warning", game::WholeScreen, Hold::Fill);
  DrawNight(warning, 1180);
  view.warning = templates::AddLoadingWarning(warning);
  const auto offline = view.warning->noInternet->Get<Rectangle>();
  offline->Draw(Icon::Offline, {620, 1240, 200, 200}, game::Second);
}

}  // namespace

void DrawLevelLoader(engine::SceneObject& object) {
  auto& screen = engine::Screen(object, OrderAboveAll);
  auto& view = object.Add<LevelLoader>();
  auto& all = screen.Group("All", game::WholeScreen, Hold::Fill);
  all.touch = true;  // takes all touches, so that nothing behind it reacts
  view.all = all;
  auto& campaign = DrawMode(all, "Campaign", "campaign");
  DrawTryNewCar(campaign);
  view.simpleLoader = campaign;
  view.raceLoader = DrawRace(all, "Race", "race", 2);
  view.knockoutLoader = DrawRace(all, "Knockout", "knockout", 4);
  view.cyberLoader = DrawMode(all, "Cyber", "cyber");
  view.heistLoader = DrawMode(all, "Heist", "heist");
  view.endlessLoader = DrawMode(all, "Endless", "endless");
  view.plainLoader = DrawPlain(all);
  DrawWarning(all, view);
}

}  // namespace classic
