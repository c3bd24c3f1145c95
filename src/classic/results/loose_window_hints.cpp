#include "classic/results/loose_window_hints.h"

#include "classic/levels/played_level.h"
#include "engine/math.h"

namespace classic {

namespace {
constexpr std::string_view HandlingUpgrade = "More HANDLING takes you through narrower gaps";
constexpr std::string_view SpeedUp = "A faster bike, or a step of SPEED, wins seconds";
constexpr std::string_view UpgradeArmor = "More ARMOUR, and a knock costs less";
constexpr std::string_view CopHint = "A faster bike leaves the police behind";
}  // namespace

std::string_view defeat_hints::TryAnotherCar() {
  constexpr std::string_view Hints[]{
      "Another bike may suit this road better", "More ARMOUR, and a knock costs less",
      "More HANDLING takes you through narrower gaps", "A step in the garage lasts for all rides"};
  return Hints[engine::random::Range(0, std::size(Hints))];
}

std::string_view defeat_hints::HeistHints(int stage) {
  constexpr float Rarely = 0.25f;
  return stage == 0 && engine::random::Value() > Rarely
             ? "Small bumps cost nothing: only hard ones spill gems"
             : "CONTINUE takes you back with what is left in the safe";
}

std::string_view defeat_hints::HowToRide(GameResult result) {
  switch (result) {
    case GameResult::Timeout:
      return "Tap twice for nitro: it wins seconds";
    case GameResult::Arrested:
      return "Nitro takes you out of their reach";
    default:
      return "No gap ahead? Let go until one opens";
  }
}

std::string_view defeat_hints::NobodyRode() {
  return "A bike that only rolls earns nothing: hold a finger on the screen";
}

std::string_view HintAfter(GameResult result, const PlayedLevel& level, bool hasChoiceOfBikes) {
  if (level.IsRace()) return {};
  if (level.IsHeist())
    return result == GameResult::Arrested ? defeat_hints::HowToRide(result)
                                          : defeat_hints::HeistHints(level.CurrentJob.number);
  if (!hasChoiceOfBikes) return defeat_hints::HowToRide(result);
  const bool isTooSlow = result == GameResult::Timeout;
  if (level.IsCyber()) return isTooSlow ? SpeedUp : defeat_hints::TryAnotherCar();
  if (!level.IsCampaign()) return defeat_hints::TryAnotherCar();
  if (level.CurrentJob.Type == LevelType::Opposite) return HandlingUpgrade;
  if (level.CurrentJob.Type == LevelType::Time) return isTooSlow ? SpeedUp : UpgradeArmor;
  return level.CurrentJob.HasPolice() ? CopHint : defeat_hints::TryAnotherCar();
}

}  // namespace classic
