// Reports what players do in the game. No data leaves the device, because each call only writes a
// line to the log. The calls never fail.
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
  /// Reports money that the player got. `total` is the player's money afterwards. `place` is where
  /// in the game the money came from.
  void SoftIncome(int amount, int total, std::string_view place);
  void SoftOutcome(int amount, int total, std::string_view place);
  void HardIncome(int amount, int total, std::string_view place);
  void HardOutcome(int amount, int total, std::string_view place);
  void RewardedOffer(std::string_view place, std::string_view details);
};

}  // namespace engine
