// Finds the data of a level. After the last level, the levels repeat.
#pragma once
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Resources;
}

namespace game {

class StaticDataService;
struct ScriptableAccident;

/// Stands for a level that has no number of its own, such as a level of the classic game.
inline constexpr int GuestLevel = 1000;

/// Returns the level by which a race is rewarded. A race in the classic game is rewarded like the
/// level that the player has reached in the main game.
constexpr int CountsAs(int level, int reached) {
  return level == GuestLevel ? reached : level;
}

class LevelDescriptionService {
 public:
  explicit LevelDescriptionService(StaticDataService& staticData) : _staticData(staticData) {}

  /// Returns a level's data. After the last level, the standard and bonus levels from number 5 on
  /// repeat.
  const ScriptableAccident& ForLevel(int level) const;
  /// Returns how much of the level the player has ridden, in percent.
  int GetProgressOnLevel(int level, float passedDistance) const;
  int TotalLevel() const;
  /// Sets the level that ForLevel(GuestLevel) returns. Used for levels without a number of their
  /// own, such as those of the classic game.
  void SetGuest(const ScriptableAccident& level);

 private:
  StaticDataService& _staticData;
  // The level set by SetGuest, if any.
  std::shared_ptr<const ScriptableAccident> _guest;
};

/// Return test levels from assets/levels/trials, which are not part of the game. FindTrial returns
/// null if there is no level with this name.
const ScriptableAccident* FindTrial(const std::string& name, engine::Resources& resources);
std::vector<ScriptableAccident*> LoadTrials(engine::Resources& resources);

}  // namespace game
