// From the player's level, which grows without end, to the level that is played.
#pragma once
#include <memory>

namespace game {

class IStaticDataService;
struct ScriptableAccident;

/// The number of a level that ships with none of ours; see SetGuest.
inline constexpr int GuestLevel = 1000;

/// The level that says what a race pays and what follows it. For a guest it is the one that the
/// player has reached.
constexpr int CountsAs(int level, int reached) {
  return level == GuestLevel ? reached : level;
}

class ILevelDescriptionService {
 public:
  virtual ~ILevelDescriptionService() = default;
  /// After the last level the standard and bonus ones from 5 on come round again.
  virtual const ScriptableAccident& ForLevel(int level) const = 0;
  /// Whole percent.
  virtual int GetProgressOnLevel(int level, float passedDistance) const = 0;
  virtual int TotalLevel() const = 0;
  /// From now on this is the level GuestLevel, until the next one.
  virtual void SetGuest(const ScriptableAccident& level) = 0;
};

class LevelDescriptionService final : public ILevelDescriptionService {
 public:
  explicit LevelDescriptionService(IStaticDataService& staticData) : _staticData(staticData) {}
  const ScriptableAccident& ForLevel(int level) const override;
  int GetProgressOnLevel(int level, float passedDistance) const override;
  int TotalLevel() const override;
  void SetGuest(const ScriptableAccident& level) override;

 private:
  IStaticDataService& _staticData;
  std::shared_ptr<const ScriptableAccident> _guest;  // none: the number is like any other
};

}  // namespace game
