#include "classic/results/loose_window_hints.h"

#include "classic/levels/played_level.h"
#include "engine/math.h"

namespace classic {

namespace {
constexpr std::string_view HandlingUpgrade =
    "Hard to avoid crash? Maybe you should try another bike?";
constexpr std::string_view SpeedUp = "Very slow! Maybe a faster bike will help you?";
constexpr std::string_view UpgradeArmor = "Try a bike with more powerful armor!";
constexpr std::string_view CopHint = "It looks like this bike isn't good enough";
}  // namespace

std::string_view defeat_hints::TryAnotherCar() {
  constexpr std::string_view Hints[]{
      "Maybe this is a good time to change your bike?",
      "Pay attention to the 'Armor' parameter of your bike!",
      "The 'Handling' option will help you better maneuver in traffic",
      "Change bikes more often to find the best one for yourself!"};
  return Hints[engine::random::Range(0, std::size(Hints))];
}

std::string_view defeat_hints::HeistHints(int stage) {
  constexpr float Rarely = 0.25f;
  return stage == 0 && engine::random::Value() > Rarely
             ? "Try not to panic. The armored bike easily copes with minor impacts"
             : "Click continue button to return to the heist";
}

std::string_view defeat_hints::HowToRide(GameResult result) {
  switch (result) {
    case GameResult::Timeout:
      return "Very slow! Tap twice for nitro";
    case GameResult::Arrested:
      return "Nitro takes you out of their reach";
    default:
      return "No gap ahead? Let go until one opens";
  }
}

std::string_view HintAfter(GameResult result, const PlayedLevel& level, bool hasChoiceOfBikes) {
  if (level.IsRace) return {};
  if (level.IsHeist) return defeat_hints::HeistHints(level.CurrentJob.number);
  if (!hasChoiceOfBikes) return defeat_hints::HowToRide(result);
  const bool isTooSlow = result == GameResult::Timeout;
  if (level.IsCyber) return isTooSlow ? SpeedUp : defeat_hints::TryAnotherCar();
  if (!level.IsCampaign()) return defeat_hints::TryAnotherCar();
  if (level.CurrentJob.Type == LevelType::Opposite) return HandlingUpgrade;
  if (level.CurrentJob.Type == LevelType::Time) return isTooSlow ? SpeedUp : UpgradeArmor;
  return level.CurrentJob.HasPolice() ? CopHint : defeat_hints::TryAnotherCar();
}

}  // namespace classic
