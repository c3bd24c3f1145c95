// Builds the windows before, during and after a race. Their addresses are in
// assets/StaticData/WindowsStaticData.json.
#include "templates/install.h"

#include "crash/revive_window.h"
#include "data/window_static_data.h"
#include "engine/content/content_catalogue.h"
#include "finish/lose_game_window.h"
#include "finish/rival_wins_window.h"
#include "menu/drive_hands_buttons.h"
#include "menu/pause_window.h"
#include "menu/quality_setting_button.h"
#include "menu/setting_switches.h"
#include "menu/settings_window.h"
#include "menu/state_buttons.h"
#include "templates/end_game_window.h"
#include "templates/lobby_hud.h"
#include "templates/match_making_window.h"
#include "templates/mission_window.h"
#include "templates/opening.h"
#include "templates/publisher_panels.h"
#include "ui/button_actions.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

namespace {

using Result = game::GameResult;
using OpenedFrom = game::GarageOpenPlaceId;

// --- buttons that several windows share

void LeadsToRestart(game::Rectangle& button) {
  // Reload together with the current level's id starts the same level again, so the button needs
  // no level number of its own. The pause window and both windows of a lost race share this.
  auto& way = button.object.Add<game::LoadConductorButton>();
  way.loadType = game::LoadConductorButton::LoadType::Reload;
  way.levelIndexProvider = game::LevelIndexProvider::CurrentLevelId;
}

// Puts three components on one button: the place the garage is opened from, the interstitial and
// the change of state. `from` keeps the ways into the garage apart: the pause window passes Pause,
// and the window of a lost race passes FailWindow.
void LeadsToGarage(game::Rectangle& button, OpenedFrom from) {
  using Way = game::ChangeGameStateButton;
  button.object.Add<game::GarageOpenPlaceSetter>().place = from;
  button.object.Add<game::ShowInterstitialButton>();
  button.object.Add<Way>().stateType = Way::StateType::CleanUpLevelAndOpenGarage;
}

// Only the buttons of the pause window use this. RESTART and LOBBY in the windows after a lost
// race go without it, so a change here does not affect them.
void Reports(game::Rectangle& button, Result result) {
  button.object.Add<game::SendAnalyticFinishLevelButton>().gameResult = result;
}

/// Makes every button click and vibrate when it is pressed.
void AddSounds(SceneObject& window) {
  // Finds only buttons that exist at this moment, so windows call it as their last step. A button
  // drawn later would stay silent unless it gets its own PlaySoundButton.
  for (const auto& button : window.GetAllInChildren<game::LabelButton>())
    button->object.Add<game::PlaySoundButton>();
}

/// Adds a switch for a setting, with its name and icon. Both are dark while the setting is off.
Toggle& DrawSwitch(game::Rectangle& window, Opening& opening, const char* name, Sprite icon,
                   float x, float y) {
  // `y` is the lower edge of the panel and counts upward. So the switch at y + 95 is at the
  // bottom, the name is above it and the icon at y + 290 is at the top.
  const Box box{x, y, 636, 470};
  auto& panel = game::Glass(window, name, box);
  auto& toggle = game::Switch(panel, std::string(name) + "Switch", {x + 318, y + 95}, box);
  // Draws the icon and the name twice, once into each of the toggle's two groups. Showing the
  // other group then changes their colour, and nothing has to be recoloured.
  for (const auto& [state, color] :
       {std::pair{toggle.whenOn, White}, {toggle.whenOff, game::Inactive}}) {
    auto& group = *state->Get<Rectangle>();
    group.Draw(icon, {x + 258, y + 290, 120, 120}, color);
    group.Write(name, {x, y + 180, 636, 90}, {.size = 84, .color = color});
  }
  opening.Row(panel);
  return toggle;
}

// The two panels fill the page between its margins of 72: the first ends at 72 + 636 = 708, the
// second starts 24 further at 732 and ends at 1368, which is 1440 - 72.
void DrawSwitches(game::Rectangle& page, Opening& opening, float y) {
  auto& switches = page.object.Add<game::SettingSwitches>();
  switches.volume = DrawSwitch(page, opening, "SOUND", Icon::Speaker, 72, y);
  switches.vibration = DrawSwitch(page, opening, "VIBRATION", Icon::Shake, 732, y);
}

// What differs between the pause windows. The defaults describe the usual pause, so callers name
// only what is different. Designated initializers must follow the order of these fields, so
// reordering them breaks callers that set two.
struct PauseKind {
  // When false, LOBBY is left out and RESTART takes the whole width.
  bool hasGarage = true;
  // When false, the icon and title change, a line of text appears above RESUME, and RESUME checks
  // the connection first.
  bool hasInternet = true;
  bool isDebug = false;
};

void LeadsToRideAlone(game::Rectangle& button) {
  auto& way = button.object.Add<game::ChangeGameStateButton>();
  way.stateType = game::ChangeGameStateButton::StateType::LoadDragDebug;
  way.levelIndexProvider = game::LevelIndexProvider::CurrentLevelId;
}

/// Adds the countdown after a pause. The number is in the sky, where it does not hide the road.
/// Other texts of the race fade out meanwhile.
void DrawCountdown(game::Rectangle& window, game::PauseWindow& view) {
  // The countdown is a child of the window and not of the page. So the view can hide the page,
  // which it knows as `menu`, and still show the countdown.
  auto& all = window.Group("Countdown", game::WholeScreen, Hold::Fill);
  all.object.SetActive(false);
  view.countdown = all;
  // The glow and the figure have the same centre: -200 + 1840 / 2 = 720 and 1300 + 736 / 2 = 1668,
  // like 420 + 600 / 2 and 1500 + 336 / 2. Move them together.
  all.Put<game::Glow>("Ground", {-200, 1300, 1840, 736}, Hold::Share).color = game::Night;
  auto& figure = all.Write("3", {420, 1500, 600, 336}, {.size = 470, .outline = 8}, Hold::Share);
  view.figure = figure;
  // Real time keeps the figures moving at the same pace even if the game's clock is stopped or
  // slowed.
  auto& motion = figure.Animate(engine::InRealTime);
  motion.State("Fall").From(figure, {.scale = 1.6f, .alpha = 0}, 0.15f);
  view.figures = motion;
}

/// Adds the buttons that end the race.
void DrawWaysOut(game::Rectangle& page, Opening& opening, PauseKind kind) {
  // Without internet, these buttons move up, to make room for the text below them.
  const float y = kind.hasInternet ? 744 : 792;
  // Both widths end at a right edge of 1368: alone, RESTART spans 72 + 1296, and with a garage
  // LOBBY ends there at 732 + 636.
  auto& restart = game::DarkButton(page, "RESTART", {72, y, kind.hasGarage ? 636.f : 1296.f, 220},
                                   Icon::Restart);
  Reports(restart, Result::Restart);
  LeadsToRestart(restart);
  opening.Row(restart);
  if (kind.hasGarage) {
    auto& lobby = game::DarkButton(page, "LOBBY", {732, y, 636, 220}, Icon::House);
    Reports(lobby, Result::ToGarage);
    LeadsToGarage(lobby, OpenedFrom::Pause);
    opening.Row(lobby);
  }
}

/// Adds the small buttons below RESUME.
void DrawQuietWays(game::Rectangle& page, Opening& opening, PauseKind kind) {
  if (kind.isDebug) {
    auto& alone = game::QuietButton(page, "NO RIVALS", {768, 170, 600, 160}, Icon::Flag);
    LeadsToRideAlone(alone);
    opening.Row(alone);
  }
  // Alone, SETTINGS is centred: 420 + 600 + 420 = 1440. In the debug window it moves left to end
  // at 672, which leaves room for NO RIVALS at 768.
  const float left = kind.isDebug ? 72 : 420;
  auto& settings = game::QuietButton(page, "SETTINGS", {left, 170, 600, 160}, Icon::Gear);
  settings.object.Add<game::OpenWindowButton>().windowTypeId = game::WindowTypeId::Settings;
  opening.Row(settings);
}

// Builds all the pause windows; `kind` selects the parts. The calls to opening.Row follow the page
// from top to bottom, which is why RESUME is created before the offline text but added after it.
void DrawPause(SceneObject& object, PauseKind kind) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::PauseWindow>();
  Opening opening(window, view);
  auto& dusk = game::Dusk(window);
  opening.FadeIn(dusk);
  auto& page = game::AddPage(window, "Page", 2240);
  // The size 330 is given here and again to opening.Sun. Each window here passes the same number
  // to both, so change them together.
  auto sunrise = game::Sunrise(page, {720, 1870}, 330);
  sunrise.sun.Draw(kind.hasInternet ? Icon::Pause : Icon::Offline, {625, 1910, 190, 190}, White);
  opening.Sun(sunrise, 330);
  opening.Row(page.Write(kind.hasInternet ? "PAUSE" : "NO CONNECTION", {72, 1580, 1296, 240},
                         {.size = 240}));
  DrawSwitches(page, opening, 1070);
  DrawCountdown(window, view);
  view.menu = page.object;
  view.dusk = dusk;

  DrawWaysOut(page, opening, kind);
  auto& resume = game::MainButton(page, "RESUME", {72, 400, 1296, 236}, Icon::Play);
  // Back presses RESUME, so it carries the race on instead of leaving it.
  resume.answersBack = true;
  // This component is on the window's object and not on a button, so pressing a button does not
  // trigger it directly. The view uses it through `race`.
  view.race = object.Add<game::ChangeLevelStateButton>();
  if (kind.hasInternet) {
    resume.object.Add<game::ResumeButton>();
  } else {
    // The text covers y 679 to 749. RESUME ends at 636 and the buttons above start at 792, so
    // there is a gap of 43 on both sides. At their usual 744 those buttons would overlap the text.
    opening.Row(page.Write("You're offline. Reconnect to carry on.", {72, 679, 1296, 70},
                           {.size = 52, .font = Font::Sentence}));
    // Here the ResumeButton is on the window's object, and the button itself has only the check
    // for internet, which holds a reference to it. With ResumeButton on the button as well, a
    // press would resume without waiting for the check.
    resume.object.Add<game::ChangeLevelStateIfInternetExistButton>().changeLevelStateButton =
        object.Add<game::ResumeButton>();
  }
  opening.Row(resume);
  DrawQuietWays(page, opening, kind);
  AddSounds(object);
}

// The catalogue takes builders whose only parameter is the object, so each kind of pause has its
// own small function. Empty braces keep all defaults of PauseKind.
void Pause(SceneObject& object) {
  DrawPause(object, {});
}
void PauseWithoutGarage(SceneObject& object) {
  DrawPause(object, {.hasGarage = false});
}
void DebugPause(SceneObject& object) {
  DrawPause(object, {.isDebug = true});
}
void PauseNoInternet(SceneObject& object) {
  DrawPause(object, {.hasInternet = false});
}
void PauseNoInternetWithoutGarage(SceneObject& object) {
  DrawPause(object, {.hasGarage = false, .hasInternet = false});
}

/// Adds the choice between fast and beautiful graphics.
void DrawQuality(game::Rectangle& window, Opening& opening, float y) {
  using enum game::QualityController::Quality;
  auto& panel = game::Glass(window, "GRAPHICS", {72, y, 1296, 230});
  panel.Write("GRAPHICS", {112, y + 65, 330, 100}, {.size = 84, .align = Align::Left});
  auto& choice = panel.object.Add<game::QualitySettingButton>();
  float x = 452;
  // The list's type comes from the first entry, so only that one spells out std::pair. The buttons
  // start at 452, 756 and 1060, and the last ends at 1340, inside the panel's right edge of 1368.
  for (const auto& [level, name] : {std::pair{SD, "FAST"}, {Auto, "AUTO"}, {HD, "BEST"}}) {
    auto& button = game::DarkButton(panel, name, {x, y + 35, 280, 160}, {}, 84);
    // Settings does not call AddSounds, so the buttons here, those in DrawHands and HELP get their
    // sounds one by one.
    button.object.Add<game::PlaySoundButton>();
    choice.choices.push_back({level, button});
    x += 304;
  }
  opening.Row(panel);
}

/// Adds the choice of the side on which the traffic drives.
void DrawHands(game::Rectangle& window, Opening& opening, float y, engine::Ref<Button> close) {
  auto& panel = game::Glass(window, "DRIVE ON THE", {72, y, 1296, 230});
  panel.Write("DRIVE ON THE", {112, y + 65, 520, 100}, {.size = 84, .align = Align::Left});
  auto& hands = panel.object.Add<game::DriveHandsButtons>();
  // Needs a button that already exists, so Settings creates DONE before it calls this function.
  hands.closeButton = close;
  hands.leftButton = game::DarkButton(panel, "LEFT", {696, y + 35, 304, 160}, {}, 84);
  hands.rightButton = game::DarkButton(panel, "RIGHT", {1024, y + 35, 304, 160}, {}, 84);
  // The list copies both references, so the two buttons must be assigned before this loop.
  for (const auto& button : {hands.leftButton, hands.rightButton})
    button->object.Add<game::PlaySoundButton>();
  opening.Row(panel);
}

void Settings(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::SettingsWindow>();
  Opening opening(window, view);
  opening.FadeIn(game::Dusk(window));
  auto& page = game::AddPage(window, "Page", 2440);
  auto sunrise = game::Sunrise(page, {720, 2048}, 330);
  sunrise.sun.Draw(Icon::Gear, {615, 2078, 210, 210}, White);
  opening.Sun(sunrise, 330);
  opening.Row(page.Write("SETTINGS", {72, 1758, 1296, 240}, {.size = 240}));
  // The panels are stacked with gaps of 24: DRIVE ON THE covers 740 to 970, GRAPHICS 994 to 1224,
  // and the switches start at 1248. A change to one height moves everything above it.
  DrawSwitches(page, opening, 1248);
  DrawQuality(page, opening, 994);
  auto& below = page.Group("Below", {72, 170, 1296, 160});
  // The row's spacing agrees with the given places: HELP ends at 72 + 420 = 492, and 24 further is
  // 516, where the next button starts.
  below.arrangement = {.way = Arrangement::Way::Row, .spacing = 24};
  auto& help = game::QuietButton(below, "HELP", {72, 170, 420, 160});
  help.object.Add<game::PlaySoundButton>();
  help.object.Add<game::SupportButton>();
  view.privacyButton = game::QuietButton(below, "WITHDRAW CONSENT", {516, 170, 852, 160});
  auto& done = game::MainButton(page, "DONE", {72, 400, 1296, 236}, Icon::Check);
  done.answersBack = true;
  view.closeButton = done;
  // DONE already exists here because DrawHands needs it. It still joins the opening after this
  // panel, since it is lower on the page.
  DrawHands(page, opening, 740, done);
  opening.Row(done);
}

/// Covers the scene below the horizon. Above it, players still see the scene, darkened by `above`
/// (0 to 1).
Rectangle& DrawHorizon(game::Rectangle& window, Opening& opening, float horizon, float above) {
  auto& scene =
      game::Plain(window, "Scene", game::WholeScreen, {game::Night.WithAlpha(above)}, Hold::Fill);
  scene.touch = true;
  opening.FadeIn(scene);
  // Lies over the scene's layer, so both darken the part below the horizon. With `above` at 0.15
  // and the ground at 0.95, only 0.85 × 0.05, about 4% of the scene, shows through.
  auto& ground = game::Plain(window, "Ground", {0, 0, 1440, horizon},
                             {game::Night.WithAlpha(0.95f), game::Night2.WithAlpha(0.9f)});
  opening.FadeIn(ground);
  return ground;
}

void Revive(SceneObject& object) {
  // The ground ends at this height, and the rings and the sun are centred on this point. The icon
  // and the texts have fixed places and do not follow if it changes.
  constexpr Vector2 Middle{720, 1000};
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::ReviveWindow>();
  Opening opening(window, view);
  DrawHorizon(window, opening, Middle.y, 0.15f);
  const auto ring = [&](const char* name, Color color) -> Ring& {
    auto& time = game::AddHalfRing(window, name, Middle, 400, 336, color);
    time.gap = 8;
    opening.FadeIn(time);
    return time;
  };
  // Both rings have the same place and size. The dim one is drawn first, so it appears wherever
  // the white one, which the view controls as `filler`, no longer covers it.
  ring("TimeGone", game::Night5.WithAlpha(0.7f));
  view.filler = ring("TimeLeft", White);
  auto sunrise = game::Sunrise(window, Middle, 310);
  sunrise.sun.Draw(Icon::Restart, {630, 1030, 180, 180}, White);
  opening.Sun(sunrise, 310);
  opening.Row(window.Write("BACK ON THE BIKE?", {72, 783, 1296, 170}, {.size = 170}));
  auto& line = window.Write("Watch a video for one more try", {72, 695, 1296, 70},
                            {.size = 60, .font = Font::Sentence});
  line.color = game::Second;
  opening.Row(line);
  auto& revive = game::MainButton(window, "REVIVE", {72, 400, 1296, 236}, Icon::Film);
  view.reviveButton = revive;
  opening.Row(revive);
  auto& skip = game::QuietButton(window, "GIVE UP", {420, 170, 600, 160});
  skip.answersBack = true;
  // GIVE UP starts hidden and is not part of the opening. The view gets a reference to it, through
  // which it can show the button later.
  skip.object.SetActive(false);
  view.skipButton = skip;
  AddSounds(object);
}

// The shared background of the two windows for a lost race. The scene is darker than in Revive,
// 0.45 instead of 0.15, and the sun is dimmed.
void DrawSunset(game::Rectangle& window, Opening& opening) {
  constexpr Vector2 Middle{720, 1000};
  DrawHorizon(window, opening, Middle.y, 0.45f);
  auto sunrise = game::Sunrise(window, Middle, 310);
  sunrise.sun.dim = 1;
  sunrise.sun.Draw(Icon::Flag, {630, 1030, 180, 180}, {});
  opening.Sun(sunrise, 310);
}
void DrawRestart(game::Rectangle& window, Opening& opening) {
  auto& restart = game::MainButton(window, "RESTART", {72, 400, 1296, 236}, Icon::Restart);
  LeadsToRestart(restart);
  opening.Row(restart);
}

void LooseGame(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::LoseGameWindow>();
  Opening opening(window, view);
  DrawSunset(window, opening);
  opening.Row(window.Write("RACE LOST", {72, 750, 1296, 220}, {.size = 240}));
  auto& reason =
      window.Write("", {72, 676, 1296, 70}, {.size = 60, .font = Font::Sentence, .hasTags = false});
  reason.color = game::Second;
  // The text starts empty, and the view fills it in through this reference.
  view.reason = reason;
  opening.Row(reason);
  DrawTrophies(window, opening);
  DrawRestart(window, opening);
  auto& ways = window.Group("Ways", {72, 140, 1296, 190});
  ways.arrangement = {.way = Arrangement::Way::Row, .spacing = 24};
  auto& lobby = game::DarkButton(ways, "LOBBY", {72, 140, 636, 190}, Icon::House);
  lobby.answersBack = true;
  LeadsToGarage(lobby, OpenedFrom::FailWindow);
  auto& upgrades = game::DarkButton(ways, "UPGRADE", {732, 140, 636, 190}, Icon::Wrench);
  upgrades.object.Add<game::OpenWindowButton>().windowTypeId = game::WindowTypeId::Upgrades;
  // This is the whole row and not only LOBBY, so hiding it hides UPGRADE too. `upgradeButton`
  // below controls UPGRADE alone.
  view.garageButton = ways.object;
  view.upgradeButton = upgrades.object;
  opening.Row(ways);
  AddSounds(object);
}

void RivalWin(SceneObject& object) {
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<game::RivalWinsWindow>();
  Opening opening(window, view);
  DrawSunset(window, opening);
  // The name is filled in at run time. Without tags, nothing in a name is taken for formatting.
  auto& name = window.Write("", {72, 780, 1296, 170},
                            {.size = 130, .font = Font::Sentence, .hasTags = false});
  view.label = name;
  opening.Row(name);
  auto& line = window.Write("beat you to the finish", {72, 695, 1296, 70},
                            {.size = 60, .font = Font::Sentence});
  line.color = game::Second;
  opening.Row(line);
  DrawRestart(window, opening);
  auto& next = game::DarkButton(window, "NEXT", {732, 140, 636, 190}, Icon::Right);
  next.answersBack = true;
  // NEXT and NEW RIVAL get no action component here, unlike RESTART. What they do is up to the
  // view, which receives both references.
  view.closeButton = next;
  opening.Row(next);
  auto& others = game::DarkButton(window, "NEW RIVAL", {72, 140, 636, 190}, Icon::Versus);
  view.othersButton = others;
  opening.Row(others);
  AddSounds(object);
}

void PopupInfo(SceneObject& object) {
  using Info = game::InfoPopupWindow;
  // The higher order puts the popup in front of the other windows built here, so it can appear
  // while one of them is open.
  auto& window = Screen(object, game::WindowOrder + 50);
  auto& view = object.Add<Info>();
  Opening opening(window, view);
  auto& panel = game::Glass(window, "Popup", {172, 1500, 1096, 240}, Hold::Share);
  // The icon and the empty text are only a start. The view replaces them with an entry from
  // `infos`, so a new type of message needs an entry there.
  view.icon = panel.Draw(Icon::Warning, {212, 1560, 120, 120}, White);
  view.text =
      panel.Write("", {360, 1520, 870, 200},
                  {.size = 60, .align = Align::Left, .font = Font::Sentence, .wraps = true});
  view.infos = {
      {game::InfoType::NoInternetConnection, "You're offline.\nCheck your connection.",
       Icon::Offline},
      {game::InfoType::RewardedVideoNotLoaded, "No video is ready.\nTry again in a moment.",
       Icon::Film},
      {game::InfoType::Money, "Coins buy bikes, upgrades\nand clothes.", Icon::Coin, 3, false},
      {game::InfoType::Stars, "Collect stars on the road to buy\nhelmets and clothes.", Icon::Star,
       3, false},
      {game::InfoType::Cups, "Win a race to earn a cup.\nCups buy the best outfits.", Icon::Cup, 3,
       false}};
  opening.Row(panel);
}

}  // namespace

// Registers the builders under their addresses. Each name must match the static data letter for
// letter, "LooseGame" included, so renaming one means changing both places.
void AddWindows(ContentCatalogue& catalogue) {
  catalogue.Add("Window/Pause", Pause);
  catalogue.Add("Window/PauseWithoutGarage", PauseWithoutGarage);
  catalogue.Add("Window/PauseNoInternet", PauseNoInternet);
  catalogue.Add("Window/PauseNoInternetWithoutGarage", PauseNoInternetWithoutGarage);
  catalogue.Add("Window/DebugPause", DebugPause);
  catalogue.Add("Window/Settings", Settings);
  catalogue.Add("Window/ReviveWindow", Revive);
  catalogue.Add("Window/LooseGame", LooseGame);
  catalogue.Add("Window/RivalWin", RivalWin);
  catalogue.Add("Window/EndGame", EndGameWindow);
  catalogue.Add("Window/PopupInfo", PopupInfo);
  catalogue.Add("Window/FirstBikeWindow", FirstBikeWindow);
  catalogue.Add("Window/Mission", MissionWindow);
  catalogue.Add("Window/MatchMaking", MatchMakingWindow);
  // Windows that the publisher's SDK opens.
  catalogue.Add("Window/Advertisement", AdPanel);
  catalogue.Add("Window/Rating", RatingQuestion);
  catalogue.Add("Window/Support", SupportPage);
  catalogue.Add("Window/Banner", Banner);
}

}  // namespace templates
