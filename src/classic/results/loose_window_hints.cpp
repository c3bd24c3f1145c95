/*
 * Picks a hint by the mode first, then by the result and, in the campaign, by the job. The first
 * match wins, so the order of the checks matters. Some hints are drawn at random, the others are
 * fixed. The returned views refer to string literals and stay valid after the call.
 */
#include "classic/results/loose_window_hints.h"

#include "classic/levels/played_level.h"
#include "engine/math.h"

namespace classic {

namespace {
// The handling and armour texts also appear in `TryAnotherCar`, so a new wording has to be entered
// in both places.
constexpr std::string_view HandlingUpgrade = "More HANDLING gives you stronger brakes";
constexpr std::string_view SpeedUp = "A faster bike or a SPEED upgrade saves seconds";
constexpr std::string_view UpgradeArmor = "More ARMOUR makes hits hurt less";
constexpr std::string_view CopHint = "A faster bike leaves the police behind";
}  // namespace

std::string_view defeat_hints::TryAnotherCar() {
  constexpr std::string_view Hints[]{
      "Another bike may suit this road better", "More ARMOUR makes hits hurt less",
      "More HANDLING gives you stronger brakes", "Upgrades are yours to keep"};
  // The upper bound has to be exclusive: with four hints, the valid indices are 0 to 3.
  return Hints[engine::looks::Range(0, std::size(Hints))];
}

std::string_view defeat_hints::HeistHints(int stage) {
  constexpr float ChanceOfContinueHint = 0.25f;
  // In stage 0, a value of 0.6 gives the hint about bumps, and 0.25 or less the one about
  // continuing. Other stages draw no random value.
  return stage == 0 && engine::looks::Value() > ChanceOfContinueHint
             ? "Only hard hits spill gems. Small bumps are free"
             : "CONTINUE with what's left in the safe";
}

std::string_view defeat_hints::HowToRide(GameResult result) {
  switch (result) {
    case GameResult::Timeout:
      return "Double tap for nitro to save seconds";
    case GameResult::Arrested:
      return "Use nitro to outrun the police";
    default:
      return "No gap ahead? Let go until one opens";
  }
}

std::string_view defeat_hints::NobodyRode() {
  return "Coasting earns nothing. Hold to accelerate";
}

std::string_view HintAfter(GameResult result, const PlayedLevel& level, bool hasChoiceOfBikes) {
  if (level.IsRace()) return {};
  if (level.IsHeist())
    return result == GameResult::Arrested ? defeat_hints::HowToRide(result)
                                          : defeat_hints::HeistHints(level.CurrentJob.number);
  if (result == GameResult::Nothing) return {};
  if (!hasChoiceOfBikes) return defeat_hints::HowToRide(result);
  const bool isTooSlow = result == GameResult::Timeout;
  if (level.IsCyber()) return isTooSlow ? SpeedUp : defeat_hints::TryAnotherCar();
  if (!level.IsCampaign()) return defeat_hints::TryAnotherCar();
  // Comes before the job types that look at `isTooSlow`, so even a timeout gives the handling hint
  // here.
  if (level.CurrentJob.Type == LevelType::Opposite) return HandlingUpgrade;
  if (level.CurrentJob.Type == LevelType::Time) return isTooSlow ? SpeedUp : UpgradeArmor;
  return level.CurrentJob.HasPolice() ? CopHint : defeat_hints::TryAnotherCar();
}

}  // namespace classic
