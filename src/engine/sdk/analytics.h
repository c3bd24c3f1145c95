// Reports what players do in the game. Nothing leaves the device: each call only writes a line to
// the log. No call can fail.
#pragma once
#include <string_view>

namespace engine {

class Analytics {
 public:
  void ApplicationLoaded();
  void LevelStarted(std::string_view tag, int level);
  void LevelCompleted(std::string_view tag, int level, int score, std::string_view details);
  void LevelFailed(std::string_view tag, int level, int score);

  /// Reports any other event by name.
  void Tell(std::string_view name, std::string_view details);
  void Tell(std::string_view name, int number, std::string_view text, std::string_view details);
  void Tell(std::string_view name, int first, int second, std::string_view text);

  void Item(std::string_view details);
  /// `total` is the player's balance. `place` is where in the game the money came from.
  void SoftIncome(int amount, int total, std::string_view place);
  void SoftOutcome(int amount, int total, std::string_view place);
  void HardIncome(int amount, int total, std::string_view place);
  void HardOutcome(int amount, int total, std::string_view place);
  void RewardedOffer(std::string_view place, std::string_view details);
};

}  // namespace engine
