// Finds the data of the level that the player has reached. Levels repeat after the last one.
#pragma once
#include <memory>

namespace game {

class StaticDataService;
struct ScriptableAccident;

/// The number of a level that is not among the shipped ones. See SetGuest.
inline constexpr int GuestLevel = 1000;

/// Returns the level that decides rewards and progress. For the guest level that is the one that
/// the player has reached.
constexpr int CountsAs(int level, int reached) {
  return level == GuestLevel ? reached : level;
}

class LevelDescriptionService {
 public:
  explicit LevelDescriptionService(StaticDataService& staticData) : _staticData(staticData) {}

  /// Returns a level's data. After the last level, the standard and bonus levels from 5 on repeat.
  const ScriptableAccident& ForLevel(int level) const;
  /// Returns the progress in whole percent.
  int GetProgressOnLevel(int level, float passedDistance) const;
  int TotalLevel() const;
  /// Sets the data of GuestLevel until the next call.
  void SetGuest(const ScriptableAccident& level);

 private:
  StaticDataService& _staticData;
  std::shared_ptr<const ScriptableAccident> _guest;  // if empty, GuestLevel is a normal number
};

}  // namespace game
