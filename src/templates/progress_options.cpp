// Builds the page on which testers can change options and progress.
#include "templates/install.h"

#include "engine/content/content_catalogue.h"
#include "lobby/progress_options.h"
#include "templates/opening.h"
#include "ui/button_looks.h"
#include "ui/kit/kit.h"

namespace templates {

using namespace engine;

namespace {

// Adds no rows to the Opening, so only the dusk gets a fade of its own and the buttons have no
// staggered entrance.
void DrawPage(SceneObject& object) {
  using Page = game::ProgressOptions;
  auto& window = Screen(object, game::WindowOrder);
  auto& view = object.Add<Page>();
  Opening opening(window, view);
  opening.FadeIn(game::Dusk(window, 0.9f));
  auto& page = game::AddPage(window, "Page", 2440);
  int count = 0;
  const auto option = [&](const char* name, void (Page::*act)()) -> game::LabelButton& {
    // Fills two columns from the top down; y grows upward. The remainder of `count` picks the
    // column and its half, rounded down, the row. The tenth button has count 9, so it lands at x
    // 732, y 1900 - 210 * 4 = 1060. Moving a call of `option` therefore moves its button and those
    // after it.
    const float x = count % 2 == 0 ? 72 : 732, y = 1900 - 210 * static_cast<float>(count / 2);
    auto& button = game::DarkButton(page, name, {x, y, 636, 186});
    button.Clicked.Add(&view, act);
    ++count;
    return button;
  };
  option("1000 coins more", &Page::Add1000Coins);
  option("100 coins less", &Page::Remove100Coins);
  option("100 club points", &Page::Add100ClubPoints);
  view.enableAds = option("Ads", &Page::SwitchAds);
  option("Rewarded ad", &Page::ShowRewarded);
  option("Interstitial ad", &Page::ShowInterstitial);
  view.debugLevelField = option("Level field", &Page::SwitchLevelField);
  view.watermarkLevelField = option("Watermark", &Page::SwitchWatermark);
  view.trafficMode = option("Traffic", &Page::SwitchTrafficMode);
  auto& reset = option("Reset progress", &Page::ResetProgress);
  // Takes label, width and text height from the finished button, so this has to follow the call of
  // `option` that places it.
  auto& question = reset.object.Add<game::UIButtonConfirmation>();
  question.text = reset.label;
  question.text_confirmed = "Sure?";
  question.width_confirmed = reset.Width();
  question.text_pos_confirmed = reset.label->place.position.y;
  view.resetQuestion = question;
  auto& done = game::MainButton(page, "DONE", {72, 400, 1296, 236}, game::Icon::Check);
  done.answersBack = true;
  view.closeButton = done;
}

/// Asks the tester to restart the game. This screen cannot be closed.
void DrawRestartBanner(SceneObject& object) {
  // Higher than the 250 that the ad window uses in publisher_panels.cpp.
  constexpr int AboveAll = 300;
  auto& window = Screen(object, AboveAll);
  game::Dusk(window, 1);
  window.Write("Progress is reset", {72, 1300, 1296, 200}, {.size = 170});
  window.Write("Start the game again.", {72, 1180, 1296, 90}, {.size = 60, .font = Font::Sentence});
}

}  // namespace

void AddProgressOptions(ContentCatalogue& catalogue) {
  // Hands over the functions without calling them. The addresses come from the class of the page,
  // so they are spelled in one place.
  catalogue.Add(game::ProgressOptions::Address, DrawPage);
  catalogue.Add(game::ProgressOptions::RestartBannerAddress, DrawRestartBanner);
}

}  // namespace templates
