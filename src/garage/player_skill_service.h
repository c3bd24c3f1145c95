// How well the player rides: it rises with wins and falls with losses, and rivals follow it. It is
// adjusted once in so many races, by what the balance data say. Not saved here.
#pragma once

namespace game {

class PersistenceProgressService;
class StaticDataService;

namespace balance {
struct SkillSettings;
}

class PlayerSkillService {
 public:
  PlayerSkillService(PersistenceProgressService& progress, StaticDataService& staticData)
      : _progress(progress), _staticData(staticData) {}

  /// 1 is an average rider. Never beyond the limits of the balance data.
  float Value() const;
  void RegisterWin();
  void RegisterLose();

 private:
  void Adjust();
  const balance::SkillSettings& Settings() const;

  PersistenceProgressService& _progress;
  StaticDataService& _staticData;
};

}  // namespace game
