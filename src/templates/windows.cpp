#include "templates/windows.h"

#include "engine/content/content_catalogue.h"
#include "finish/lose_game_window.h"
#include "menu/pause_window.h"
#include "crash/revive_window.h"
#include "finish/rival_wins_window.h"
#include "menu/settings_window.h"
#include "templates/end_game_window.h"
#include "templates/opening.h"
#include "ui/info_popup_window.h"
#include "menu/state_buttons.h"

namespace templates {

using namespace engine;
using ui::Icon, ui::White;

namespace {

constexpr int WindowOrder = 100;

using Result = ads_analytics::GameResult;
using OpenedFrom = ads_analytics::GarageOpenPlaceId;
using Interstitial = ui::ShowInterstitialButton;

// --- ways out that several windows have

void LeadsToRestart(ui::Rectangle& button) {
  auto& way = button.object.Add<ui::LoadConductorButton>();
  way.loadType = ui::LoadConductorButton::LoadType::Reload;
  way.levelIndexProvider = ui::LevelIndexProvider::CurrentLevelId;
}

void LeadsToGarage(ui::Rectangle& button, OpenedFrom from) {
  using Way = ui::ChangeGameStateButton;
  button.object.Add<ui::GarageOpenPlaceSetter>().place = from;
  button.object.Add<Interstitial>().place = Interstitial::Place::LevelLeave;
  button.object.Add<Way>().stateType = Way::StateType::LoadGarage;
}

void Reports(ui::Rectangle& button, Result result) {
  button.object.Add<ui::SendAnalyticFinishLevelButton>().gameResult = result;
}

/// Every button is heard and felt; switches are by what they switch.
void AddSounds(SceneObject& window) {
  for (const auto& button : window.GetAllInChildren<ui::LabelButton>())
    button->object.Add<ui::PlaySoundButton>();
}

/// What is off is written dimmer.
Toggle& DrawSwitch(ui::Rectangle& window, Opening& opening, const char* name, Sprite icon, float x,
                   float y = 1070) {
  constexpr float WholePanel = 180;  // units around the switch that also take the finger
  auto& panel = ui::Glass(window, name, {x, y, 636, 470});
  auto& toggle = ui::Switch(panel, std::string(name) + "Switch", {x + 318, y + 95});
  toggle.reach = WholePanel;
  for (const auto& [state, color] :
       {std::pair{toggle.whenOn, White}, {toggle.whenOff, ui::Inactive}}) {
    auto& group = *state->Get<Rectangle>();
    group.Draw(icon, {x + 258, y + 290, 120, 120}, color);
    group.Write(name, {x, y + 180, 636, 90}, {.size = 84, .color = color});
  }
  opening.Row(panel);
  return toggle;
}

struct PauseKind {
  bool hasGarage = true;
  bool hasInternet = true;
  bool isDebug = false;
};

void LeadsToRideAlone(ui::Rectangle& button) {
  auto& way = button.object.Add<ui::ChangeGameStateButton>();
  way.stateType = ui::ChangeGameStateButton::StateType::LoadDragDebug;
  way.levelIndexProvider = ui::LevelIndexProvider::CurrentLevelId;
}

void DrawPause(SceneObject& object, PauseKind kind) {
  auto& window = Screen(object, WindowOrder);
  auto& view = object.Add<garage_ui::PauseWindow>();
  Opening opening(window, view);
  opening.Dusk(ui::Dusk(window));
  auto& page = ui::AddPage(window, "Page", 2240);
  auto sunrise = ui::Sunrise(page, {720, 1870}, 330);
  sunrise.sun.Draw(kind.hasInternet ? Icon::Pause : Icon::Offline, {625, 1910, 190, 190}, White);
  opening.Sun(sunrise, 330);
  opening.Row(page.Write(kind.hasInternet ? "PAUSE" : "NO CONNECTION", {72, 1580, 1296, 240},
                         {.size = 240}));
  view.toggleVolume = DrawSwitch(page, opening, "SOUND", Icon::Speaker, 72);
  view.toggleVibration = DrawSwitch(page, opening, "VIBRATION", Icon::Shake, 732);

  constexpr Box Right{732, 744, 636, 220};
  const bool hasNeighbour = kind.hasGarage || kind.isDebug;
  auto& restart = ui::DarkButton(page, "RESTART", {72, 744, hasNeighbour ? 636.f : 1296.f, 220},
                                 Icon::Restart);
  Reports(restart, Result::Restart);
  LeadsToRestart(restart);
  opening.Row(restart);
  if (kind.hasGarage) {
    auto& lobby = ui::DarkButton(page, "LOBBY", Right, Icon::House);
    Reports(lobby, Result::ToGarage);
    LeadsToGarage(lobby, OpenedFrom::Pause);
    opening.Row(lobby);
  }
  if (kind.isDebug) {
    auto& alone = ui::DarkButton(page, "NO RIVALS", Right, Icon::Flag);
    LeadsToRideAlone(alone);
    opening.Row(alone);
  }

  auto& resume = ui::MainButton(page, "RESUME", {72, 400, 1296, 236}, Icon::Play);
  resume.answersBack = true;
  if (kind.hasInternet) {
    resume.object.Add<ui::ChangeLevelStateButton>();
  } else {
    opening.Row(page.Write("This race needs the internet. Try again once it is back.",
                           {72, 655, 1296, 70}, {.size = 52, .font = Font::Sentence}));
    resume.object.Add<ui::ChangeLevelStateIfInternetExistButton>().changeLevelStateButton =
        object.Add<ui::ChangeLevelStateButton>();
  }
  opening.Row(resume);
  AddSounds(object);
}

void Pause(SceneObject& object) {
  DrawPause(object, {});
}
void PauseWithoutGarage(SceneObject& object) {
  DrawPause(object, {.hasGarage = false});
}
void DebugPause(SceneObject& object) {
  DrawPause(object, {.hasGarage = false, .isDebug = true});
}
void PauseNoInternet(SceneObject& object) {
  DrawPause(object, {.hasInternet = false});
}
void PauseNoInternetWithoutGarage(SceneObject& object) {
  DrawPause(object, {.hasGarage = false, .hasInternet = false});
}

void Settings(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  auto& view = object.Add<presentation::SettingsWindow>();
  Opening opening(window, view);
  opening.Dusk(ui::Dusk(window));
  auto sunrise = ui::Sunrise(window, {720, 1540}, 330);
  sunrise.sun.Draw(Icon::Gear, {615, 1570, 210, 210}, White);
  opening.Sun(sunrise, 330);
  opening.Row(window.Write("SETTINGS", {72, 1250, 1296, 240}, {.size = 240}));
  view.volume = DrawSwitch(window, opening, "SOUND", Icon::Speaker, 72, 740);
  view.vibration = DrawSwitch(window, opening, "VIBRATION", Icon::Shake, 732, 740);
  auto& below = window.Group("Below", {72, 170, 1296, 160});
  below.arrangement = {.way = Arrangement::Way::Row, .spacing = 24};
  auto& help = ui::QuietButton(below, "HELP", {72, 170, 420, 160});
  help.object.Add<ui::PlaySoundButton>();
  help.object.Add<ui::SupportButton>();
  view.privacyButton = ui::QuietButton(below, "TAKE BACK MY CONSENT", {516, 170, 852, 160});
  auto& done = ui::MainButton(window, "DONE", {72, 400, 1296, 236}, Icon::Check);
  done.answersBack = true;
  view.closeButton = done;
  opening.Row(done);
}

/// The scene stays in sight above the horizon.
Rectangle& Ground(ui::Rectangle& window, Opening& opening, float horizon, float above) {
  auto& scene = window.Put<Slab>("Scene", ui::WholeScreen, Hold::Fill);
  scene.cut = 0;
  scene.color = ui::Night.WithAlpha(above);
  scene.touch = true;
  opening.Dusk(scene);
  auto& ground = window.Put<Slab>("Ground", {0, 0, 1440, horizon});
  ground.cut = 0;
  ground.face = {ui::Night.WithAlpha(0.95f), ui::Night2.WithAlpha(0.9f)};
  opening.Dusk(ground);
  return ground;
}

void Revive(SceneObject& object) {
  constexpr Vector2 Middle{720, 1000};
  auto& window = Screen(object, WindowOrder);
  auto& view = object.Add<garage_ui::ReviveWindow>();
  Opening opening(window, view);
  Ground(window, opening, Middle.y, 0.15f);
  const auto ring = [&](const char* name, Color color) -> Ring& {
    auto& time = ui::AddRing(window, name, Middle, 400, 336, color);
    time.start = 90;
    time.whole = 0.5f;
    time.gap = 8;
    opening.Dusk(time);
    return time;
  };
  ring("TimeGone", ui::Night5.WithAlpha(0.7f));
  view.filler = ring("TimeLeft", White);
  auto sunrise = ui::Sunrise(window, Middle, 310);
  sunrise.sun.Draw(Icon::Restart, {630, 1030, 180, 180}, White);
  opening.Sun(sunrise, 310);
  opening.Row(window.Write("BACK ON THE BIKE?", {72, 783, 1296, 170}, {.size = 170}));
  auto& line = window.Write("Watch a video and ride on from here", {72, 695, 1296, 70},
                            {.size = 60, .font = Font::Sentence});
  line.color = ui::Second;
  opening.Row(line);
  auto& revive = ui::MainButton(window, "REVIVE", {72, 400, 1296, 236}, Icon::Film);
  view.reviveButton = revive;
  opening.Row(revive);
  auto& skip = ui::QuietButton(window, "GIVE UP", {420, 170, 600, 160});
  skip.answersBack = true;
  skip.object.SetActive(false);
  view.skipButton = skip;
  AddSounds(object);
}

void DrawSunset(ui::Rectangle& window, Opening& opening) {
  constexpr Vector2 Middle{720, 1000};
  Ground(window, opening, Middle.y, 0.45f);
  auto sunrise = ui::Sunrise(window, Middle, 310);
  sunrise.sun.dim = 1;
  sunrise.sun.Draw(Icon::Flag, {630, 1030, 180, 180}, {});
  opening.Sun(sunrise, 310);
}
void DrawRestart(ui::Rectangle& window, Opening& opening) {
  auto& restart = ui::MainButton(window, "RESTART", {72, 400, 1296, 236}, Icon::Restart);
  restart.object.Add<Interstitial>().place = Interstitial::Place::LevelRestart;
  LeadsToRestart(restart);
  opening.Row(restart);
}

void LooseGame(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  auto& view = object.Add<garage_ui::LoseGameWindow>();
  Opening opening(window, view);
  DrawSunset(window, opening);
  opening.Row(window.Write("RACE LOST", {72, 750, 1296, 220}, {.size = 240}));
  auto& reason =
      window.Write("", {72, 676, 1296, 70}, {.size = 60, .font = Font::Sentence, .hasTags = false});
  reason.color = ui::Second;
  view.reason = reason;
  opening.Row(reason);
  DrawRestart(window, opening);
  auto& garage = ui::DarkButton(window, "GARAGE", {72, 140, 1296, 190}, Icon::Garage);
  LeadsToGarage(garage, OpenedFrom::FailWindow);
  view.garageButton = garage.object;
  opening.Row(garage);
  AddSounds(object);
}

void RivalWin(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  auto& view = object.Add<garage_ui::RivalWinsWindow>();
  Opening opening(window, view);
  DrawSunset(window, opening);
  auto& name = window.Write("", {72, 780, 1296, 170},
                            {.size = 130, .font = Font::Sentence, .hasTags = false});
  view.label = name;
  opening.Row(name);
  auto& line = window.Write("was first at the gate", {72, 695, 1296, 70},
                            {.size = 60, .font = Font::Sentence});
  line.color = ui::Second;
  opening.Row(line);
  DrawRestart(window, opening);
  AddSounds(object);
}

void PopupInfo(SceneObject& object) {
  using Info = ui::InfoPopupWindow;
  auto& window = Screen(object, WindowOrder + 50);
  auto& view = object.Add<Info>();
  Opening opening(window, view);
  auto& panel = ui::Glass(window, "Popup", {172, 1500, 1096, 240});
  view.icon = panel.Draw(Icon::Warning, {212, 1560, 120, 120}, White);
  view.text =
      panel.Write("", {360, 1520, 870, 200},
                  {.size = 60, .align = Align::Left, .font = Font::Sentence, .wraps = true});
  view.infos = {{ui::InfoType::NoInternetConnection, "There is no connection\nto the internet.",
                 Icon::Offline},
                {ui::InfoType::RewardedVideoNotLoaded, "No video is ready.\nTry again in a moment.",
                 Icon::Film}};
  opening.Row(panel);
}

}  // namespace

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
}

}  // namespace templates
