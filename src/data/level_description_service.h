// From the player's level, which grows without end, to the level that is played.
#pragma once

namespace game {

class IStaticDataService;
struct ScriptableAccident;

class ILevelDescriptionService {
 public:
  virtual ~ILevelDescriptionService() = default;
  /// After the last level the standard and bonus ones from 5 on come round again.
  virtual const ScriptableAccident& ForLevel(int level) const = 0;
  /// Whole percent.
  virtual int GetProgressOnLevel(int level, float passedDistance) const = 0;
  virtual int TotalLevel() const = 0;
};

class LevelDescriptionService final : public ILevelDescriptionService {
 public:
  explicit LevelDescriptionService(IStaticDataService& staticData) : _staticData(staticData) {}
  const ScriptableAccident& ForLevel(int level) const override;
  int GetProgressOnLevel(int level, float passedDistance) const override;
  int TotalLevel() const override;

 private:
  IStaticDataService& _staticData;
};

}  // namespace game
