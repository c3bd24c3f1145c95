// Says every few seconds which rival is at the player's wheel, and how he rides there; the others
// ride for themselves. The race loop ticks it. With a single rival there is nothing to decide.
#pragma once

namespace engine {
class SceneObject;
}

namespace game {

class LevelDescriptionService;
class Race;
class StaticDataService;

class BattleService {
 public:
  BattleService(StaticDataService& staticData, LevelDescriptionService& levels, Race& race)
      : _staticData(staticData), _levels(levels), _race(race) {}

  void Update();

 private:
  void MakeDecision();
  void MakeRivalNearPlayer(engine::SceneObject& rival);
  int LevelProgress() const;  // whole percent

  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  Race& _race;
  double _lastDecisionTime = 0;  // game time
};

}  // namespace game
