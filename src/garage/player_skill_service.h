// How well the player rides: it rises with wins and falls with losses, and rivals follow it. It is
// adjusted once in so many races, by what the balance data say. Not saved here.
#pragma once

namespace game {

class IPersistenceProgressService;
class IStaticDataService;

namespace balance {
struct SkillSettings;
}

class IPlayerSkillService {
 public:
  virtual ~IPlayerSkillService() = default;
  /// 1 is an average rider. Never beyond the limits of the balance data.
  virtual float Value() const = 0;
  virtual void RegisterWin() = 0;
  virtual void RegisterLose() = 0;
};

class PlayerSkillService final : public IPlayerSkillService {
 public:
  PlayerSkillService(IPersistenceProgressService& progress, IStaticDataService& staticData)
      : _progress(progress), _staticData(staticData) {}

  float Value() const override;
  void RegisterWin() override;
  void RegisterLose() override;

 private:
  void Adjust();
  const balance::SkillSettings& Settings() const;

  IPersistenceProgressService& _progress;
  IStaticDataService& _staticData;
};

}  // namespace game
