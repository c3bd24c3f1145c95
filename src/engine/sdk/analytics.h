// What the game tells its publisher about a player's way through it. Nothing leaves the device:
// each call is a line in the log, and none can fail.
#pragma once
#include <string_view>

namespace engine {

class Analytics {
 public:
  void ApplicationLoaded();
  void LevelStarted(std::string_view tag, int level);
  void LevelCompleted(std::string_view tag, int level, int score, std::string_view details);
  void LevelFailed(std::string_view tag, int level, int score);

  /// Anything else, by name.
  void Tell(std::string_view name, std::string_view details);
  void Tell(std::string_view name, int number, std::string_view text, std::string_view details);
  void Tell(std::string_view name, int first, int second, std::string_view text);

  void Item(std::string_view details);
  /// `total` is what the player had; `place` is where in the game it happened.
  void SoftIncome(int amount, int total, std::string_view place);
  void SoftOutcome(int amount, int total, std::string_view place);
  void HardIncome(int amount, int total, std::string_view place);
  void HardOutcome(int amount, int total, std::string_view place);
  void RewardedOffer(std::string_view place, std::string_view details);
};

}  // namespace engine
