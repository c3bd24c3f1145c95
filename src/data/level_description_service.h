// From the player's level, which grows without end, to the level that is played.
#pragma once
#include <memory>

namespace game {

class StaticDataService;
struct ScriptableAccident;

/// The number of a level that ships with none of ours; see SetGuest.
inline constexpr int GuestLevel = 1000;

/// The level that says what a race pays and what follows it. For a guest it is the one that the
/// player has reached.
constexpr int CountsAs(int level, int reached) {
  return level == GuestLevel ? reached : level;
}

class LevelDescriptionService {
 public:
  explicit LevelDescriptionService(StaticDataService& staticData) : _staticData(staticData) {}

  /// After the last level the standard and bonus ones from 5 on come round again.
  const ScriptableAccident& ForLevel(int level) const;
  /// Whole percent.
  int GetProgressOnLevel(int level, float passedDistance) const;
  int TotalLevel() const;
  /// From now on this is the level GuestLevel, until the next one.
  void SetGuest(const ScriptableAccident& level);

 private:
  StaticDataService& _staticData;
  std::shared_ptr<const ScriptableAccident> _guest;  // none: the number is like any other
};

}  // namespace game
