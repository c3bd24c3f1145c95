// Measures how well the player rides, so that the rivals can be equally good. The skill changes
// after every few races: it rises if the player has won most of them, and falls if the player has
// lost most. Its settings are in the balance data. This service does not save the skill.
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

  /// Returns the skill within the limits of the balance data. 1 is an average rider.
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
