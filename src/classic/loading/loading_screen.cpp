/*
 * Fills a loading screen with texts for the level that is about to start, then animates it.
 * StartLoader reads the level and mode from PlayedLevel, so both must be set before it.
 * ShowProgress only stores a target, and OnUpdate moves the bar towards it. Parts that a template
 * lacks are skipped.
 */
#include "classic/loading/loading_screen.h"

#include "classic/bikes/car_storage.h"
#include "classic/levels/level_progression.h"
#include "classic/levels/played_level.h"
#include "classic/loading/road_map.h"
#include "classic/loading/try_new_car.h"
#include "classic/missions/mission_displays.h"
#include "classic/widgets/currency_renderer.h"
#include "data/firebase_parameters.h"

namespace classic {

namespace {

std::string_view NameOf(const PlayedLevel& played) {
  // Must come first: the first run has an unknown mode and would otherwise be named like a
  // campaign level.
  if (!played.manager) return "FIRST RIDE";
  if (played.IsRace()) return played.GameType == GameType::RaceKnockout ? "KNOCKOUT" : "RACE";
  if (played.IsCyber()) return "CYBER";
  if (played.IsHeist()) return "STAGE {0}";
  return played.IsEndless() ? "ENDLESS" : "LEVEL {0}";
}

}  // namespace

// The words are string literals, so the string_view stays valid after the return.
LevelKind KindOf(GameType mode) {
  using game::Icon;
  switch (mode) {
    case GameType::Race:
      return {Icon::Versus, "First to the finish wins"};
    case GameType::RaceKnockout:
      return {Icon::Knock, "Last one to each gate is out"};
    case GameType::Heist:
      return {Icon::Safe, "Bring the gems home, and mind the bumps"};
    case GameType::Endless:
      return {Icon::Endless, "Each gate adds time. How far can you get?"};
    case GameType::Cyber:
      return {Icon::Chip, "Beat the clock to the finish"};
    default:
      return {Icon::Gate, "Reach the finish"};
  }
}

LevelKind KindOf(const Accident& level) {
  using game::Icon;
  // Police takes precedence over the type, so a Highway level with police shows the police sign.
  if (level.HasPolice()) return {Icon::Police, "The police are waiting"};
  switch (level.Type) {
    case LevelType::Bonus:
      return {Icon::Gem, "No cars, only gems"};
    case LevelType::Highway:
      return {Icon::Rising, "Two lanes go your way"};
    case LevelType::Opposite:
      return {Icon::Falling, "Oncoming traffic only"};
    case LevelType::Time:
      return {Icon::Patient, "Patients on board! Hit the gates, not the cars"};
    default:
      return {Icon::Gate, "Reach the finish"};
  }
}

LevelKind KindOf(const PlayedLevel& played) {
  using game::Icon;
  if (!played.manager) return {Icon::Helmet, "Hold to accelerate. Swipe to change lane"};
  // Campaign levels are described by their own kind, and levels of other modes by the mode alone.
  return played.IsCampaign() ? KindOf(played.CurrentJob) : KindOf(played.GameType);
}

void UILoadingScreen::StartLoader() {
  // Both the target and the visible bar go back to 0, or a screen used again would start with its
  // old bar.
  _progress = 0;
  if (bar) bar->fill = 0;
  // Levels are numbered from 0, so number 0 appears as "LEVEL 1".
  if (levelName) levelName->Say(NameOf(*_played), _played->CurrentJob.number + 1);
  if (kind) {
    const auto [sign, words] = KindOf(*_played);
    kind->Say(words);
    kindSign->sprite = sign;
  }
  if (startFinish) startFinish->Set();
  if (time) {
    const int seconds = SecondsAtStart(_played->CurrentJob, *_parameters);
    // Hides the clock for levels that start without any time.
    time->object.SetActive(seconds > 0);
    time->text = MinutesAndSeconds(seconds);
  }
  if (missions) missions->Startup();
  if (tryNewCar) tryNewCar->Startup();
  ShowHint();
}

// Derived screens can hold up loading through `_canLoad`. An offer of a new bike holds it up as
// well, until the offer ends.
bool UILoadingScreen::CanLoad() const {
  return _canLoad && !(tryNewCar && tryNewCar->IsOffering());
}

/// Shows a random hint. Hints about other bikes only appear if the player owns or can afford
/// another bike. Level 1 always shows how nitro starts, because nothing else tells a new player.
void UILoadingScreen::ShowHint() {
  const bool isFirstLevel = _played->IsCampaign() && _played->CurrentJob.number == 0;
  // A copy, because hints are erased from it and the parameters must keep the full list.
  auto hints = _parameters->GameHints.Fb_Hints_list;
  std::erase_if(hints, [&](const auto& hint) {
    // The first level keeps only hints marked IsFirst. Later levels keep those too, and lose only
    // hints about bikes if there is no choice.
    return isFirstLevel ? !hint.IsFirst : hint.IsAboutBikes && !_cars->HasChoice();
  });
  // If no hint is left, the old text stays, and no random index is drawn from an empty list.
  if (helpText && !hints.empty())
    helpText->Say(hints[static_cast<size_t>(engine::looks::Range(0, int(hints.size())))].GameHint);
  // Starts transparent, and OnUpdate fades it in again.
  if (infoPanel) infoPanel->alpha = 0;
}

void UILoadingScreen::ShowProgress(float progress) {
  _progress = engine::Clamp01(progress);
}

void UILoadingScreen::OnUpdate() {
  constexpr float PanelSpeed = 2;   // how fast the panel appears, 1/s
  constexpr float BarSpeed = 1.8f;  // how fast the bar fills, 1/s
  if (infoPanel)
    infoPanel->alpha = std::min(1.f, infoPanel->alpha + PanelSpeed * engine::Time::Delta());
  // The bar moves at a limited speed, so a jump in progress still looks smooth. From 0 to 1 it
  // takes about 0.56 s, as 1 / 1.8.
  if (bar) bar->fill = engine::MoveTowards(bar->fill, _progress, BarSpeed * engine::Time::Delta());
}

}  // namespace classic
