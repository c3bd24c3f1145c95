#include "templates/windows.h"

#include <fmt/format.h>

#include "engine/content/content_catalogue.h"
#include "garage_ui/end_game_window.h"
#include "garage_ui/lose_game_window.h"
#include "garage_ui/pause_window.h"
#include "garage_ui/revive_window.h"
#include "presentation/settings_window.h"
#include "ui/info_popup_window.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;
using ui::Icon, ui::White;

namespace {

constexpr int WindowOrder = 100;

/// How every window comes in: the horizon from its middle, the sun behind it, then the rows from
/// top to bottom. And how it goes: all at once.
class Opening {
 public:
  Opening(ui::Rectangle& window, ui::WindowBase& view) : _motion(window.Animate()) {
    _motion.realTime = true;
    view.motion = _motion;
    _motion.State("Close").To(window, {.alpha = 0}, 0.15f);
  }
  void Sun(ui::SunParts& sunrise, float radius) {
    _motion.State("Open")
        .From(sunrise.line, {.scale = 0}, 0.2f)
        .At(0.2f)
        .From(sunrise.sun, {.y = -radius}, 0.35f);
  }
  void Row(ui::Rectangle& row) {
    _motion.State("Open").At(_next).From(row, ui::Below, 0.24f);
    _next += 0.05f;
  }

 private:
  Animator& _motion;
  float _next = 0.35f;
};

Toggle& DrawSwitch(ui::Rectangle& window, Opening& opening, const char* name, Sprite icon, float x,
                   float y = 1070) {
  auto& panel = ui::Glass(window, name, {x, y, 636, 470});
  panel.Draw(icon, {x + 258, y + 290, 120, 120}, White);
  panel.Write(name, {x, y + 180, 636, 90}, {.size = 84});
  opening.Row(panel);
  return ui::Switch(panel, std::string(name) + "Switch", {x + 318, y + 95});
}

void DrawPause(SceneObject& object, bool hasGarage) {
  auto& window = Screen(object, WindowOrder);
  ui::Dusk(window);
  auto& view = object.Add<garage_ui::PauseWindow>();
  Opening opening(window, view);
  auto sunrise = ui::Sunrise(window, {720, 1870}, 330);
  sunrise.sun.Draw(Icon::Pause, {625, 1910, 190, 190}, White);
  opening.Sun(sunrise, 330);
  opening.Row(window.Write("PAUSE", {72, 1580, 1296, 240}, {.size = 240}));
  view.volume = DrawSwitch(window, opening, "SOUND", Icon::Speaker, 72);
  view.vibration = DrawSwitch(window, opening, "VIBRATION", Icon::Shake, 732);
  auto& restart =
      ui::DarkButton(window, "RESTART", {72, 744, hasGarage ? 636.f : 1296.f, 220}, Icon::Restart);
  view.restartButton = restart;
  opening.Row(restart);
  if (hasGarage) {
    auto& lobby = ui::DarkButton(window, "LOBBY", {732, 744, 636, 220}, Icon::House);
    view.lobbyButton = lobby;
    opening.Row(lobby);
  }
  auto& resume = ui::MainButton(window, "RESUME", {72, 400, 1296, 236}, Icon::Play);
  view.resumeButton = resume;
  opening.Row(resume);
}

void Pause(SceneObject& object) {
  DrawPause(object, true);
}
void PauseWithoutGarage(SceneObject& object) {
  DrawPause(object, false);
}

void Settings(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  ui::Dusk(window);
  auto& view = object.Add<presentation::SettingsWindow>();
  Opening opening(window, view);
  auto sunrise = ui::Sunrise(window, {720, 1540}, 330);
  sunrise.sun.Draw(Icon::Gear, {615, 1570, 210, 210}, White);
  opening.Sun(sunrise, 330);
  opening.Row(window.Write("SETTINGS", {72, 1250, 1296, 240}, {.size = 240}));
  view.volume = DrawSwitch(window, opening, "SOUND", Icon::Speaker, 72, 740);
  view.vibration = DrawSwitch(window, opening, "VIBRATION", Icon::Shake, 732, 740);
  view.privacyButton = ui::QuietButton(window, "TAKE BACK MY CONSENT", {270, 170, 900, 160});
  auto& done = ui::MainButton(window, "DONE", {72, 400, 1296, 236}, Icon::Check);
  view.closeButton = done;
  opening.Row(done);
}

void Revive(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  ui::Dusk(window, 0.45f);
  auto& view = object.Add<garage_ui::ReviveWindow>();
  Opening opening(window, view);
  auto& left = ui::AddRing(window, "TimeLeft", {720, 1000}, 400, 336, White);
  left.start = 90;
  left.whole = 0.5f;
  left.gap = 8;
  view.filler = left;
  auto sunrise = ui::Sunrise(window, {720, 1000}, 310);
  sunrise.sun.Draw(Icon::Restart, {630, 1030, 180, 180}, White);
  opening.Sun(sunrise, 310);
  opening.Row(window.Write("BACK ON THE BIKE?", {72, 800, 1296, 170}, {.size = 170}));
  opening.Row(window.Write("Watch a video and ride on from here", {72, 700, 1296, 70},
                           {.size = 60, .font = Font::Sentence}));
  auto& revive = ui::MainButton(window, "REVIVE", {72, 400, 1296, 236}, Icon::Film);
  view.reviveButton = revive;
  opening.Row(revive);
  view.skipButton = ui::QuietButton(window, "GIVE UP", {420, 170, 600, 160});
}

void LooseGame(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  ui::Dusk(window, 0.6f);
  auto& view = object.Add<garage_ui::LoseGameWindow>();
  Opening opening(window, view);
  auto sunrise = ui::Sunrise(window, {720, 1000}, 310);
  sunrise.sun.dim = 1;
  sunrise.sun.Draw(Icon::Flag, {630, 1030, 180, 180}, {});
  opening.Sun(sunrise, 310);
  opening.Row(window.Write("RACE LOST", {72, 720, 1296, 230}, {.size = 240}));
  auto& restart = ui::MainButton(window, "RESTART", {72, 400, 1296, 236}, Icon::Restart);
  view.restartButton = restart;
  opening.Row(restart);
}

/// Three zones over the button, and an arrow that swings across them.
garage_ui::RewardMultiplierViewer& DrawMultiplier(ui::Rectangle& window) {
  constexpr Vector2 Pivot{720, 590};
  constexpr float Widest = 70;  // degrees from upright
  auto& all = window.Group("Multiplier", {70, 640, 1300, 620});
  auto& view = all.object.Add<garage_ui::RewardMultiplierViewer>();
  const Color tones[] = {Color::Hex(0x6B4720), Color::Hex(0xBF7E1C), ui::Money};
  float from = -Widest;
  for (size_t i = 0; i < view.multipliers.size(); ++i) {
    const float to = i < view.zoneEnds.size() ? view.zoneEnds[i] : Widest;
    auto& zone = ui::AddRing(all, "Zone", Pivot, 650, 500, tones[i]);
    zone.start = 90;
    zone.whole = 0.5f;
    zone.pieces = 24;
    zone.gap = 0;
    zone.fill = (to - from) / 180 - 0.006f;
    zone.turn = -(from + 90);
    const float middle = (from + to) / 2 * DegreesToRadians;
    const Vector2 at = Pivot + Vector2(std::sin(middle), std::cos(middle)) * 575.f;
    all.Write(fmt::format("x{}", view.multipliers[i]), {at.x - 100, at.y - 50, 200, 100},
              {.size = 96, .color = White, .outline = 4});
    from = to;
  }
  auto& arrow = all.Group("Arrow", {Pivot.x - 520, Pivot.y - 520, 1040, 1040});
  arrow.Draw(Icon::Needle, {Pivot.x - 60, Pivot.y + 330, 120, 190});
  view.arrow = arrow;
  return view;
}

void EndGame(SceneObject& object) {
  auto& window = Screen(object, WindowOrder);
  ui::Dusk(window);
  auto& view = object.Add<garage_ui::EndGameWindow>();
  Opening opening(window, view);
  auto sunrise = ui::Sunrise(window, {720, 1990}, 390);
  sunrise.sun.Draw(Icon::GoldCup, {570, 2002, 300, 300});
  opening.Sun(sunrise, 390);

  auto& money = window.Group("Money", {300, 1680, 840, 240});
  money.arrangement = {.way = Arrangement::Way::Row, .spacing = 50};
  money.Draw(Icon::Coin, {300, 1705, 190, 190});
  auto& amount = money.Write("0", {540, 1680, 600, 240}, {.size = 340});
  amount.hugs = true;
  view.moneyText = amount;
  opening.Row(money);
  auto& title = window.Write("YOU WIN", {72, 1420, 1296, 160}, {.size = 150});
  view.title = title;
  opening.Row(title);

  auto& multiplier = DrawMultiplier(window);
  view.rewardMultiplier = multiplier;
  auto& get = ui::MainButton(window, "", {72, 400, 1296, 236});
  get.object.name = "Get";
  get.Draw(Icon::Film, {132, 460, 116, 116}, ui::Ink);
  get.Write("GET", {280, 420, 300, 200}, {.size = 150, .color = ui::Ink, .align = Align::Left});
  get.Draw(Icon::Coin, {850, 460, 116, 116});
  multiplier.amountText =
      get.Write("", {980, 420, 330, 200}, {.size = 190, .color = ui::Ink, .align = Align::Left});
  multiplier.getButton = get;
  opening.Row(get);
  view.continueButton = ui::QuietButton(window, "CONTINUE", {420, 170, 600, 160});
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
  view.infos = {{Info::InfoType::NoInternetConnection, "There is no connection to the internet.",
                 Icon::Offline},
                {Info::InfoType::RewardedVideoNotLoaded,
                 "No video is ready. Try again in a moment.", Icon::Film}};
  opening.Row(panel);
}

}  // namespace

void AddWindows(ContentCatalogue& catalogue) {
  catalogue.Add("Window/Pause", Pause);
  catalogue.Add("Window/PauseWithoutGarage", PauseWithoutGarage);
  catalogue.Add("Window/PauseNoInternet", Pause);
  catalogue.Add("Window/PauseNoInternetWithoutGarage", PauseWithoutGarage);
  catalogue.Add("Window/DebugPause", PauseWithoutGarage);
  catalogue.Add("Window/Settings", Settings);
  catalogue.Add("Window/ReviveWindow", Revive);
  catalogue.Add("Window/LooseGame", LooseGame);
  catalogue.Add("Window/EndGame", EndGame);
  catalogue.Add("Window/PopupInfo", PopupInfo);
}

}  // namespace templates
