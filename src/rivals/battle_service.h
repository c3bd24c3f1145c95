// Every few seconds, picks one rival who rides near the player, and decides how this rival rides.
// All others ride on their own. Does nothing in races with fewer than two rivals. The race loop
// calls it.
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
  int LevelProgress() const;  // how much of the level the player has ridden, in percent

  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  Race& _race;
  double _lastDecisionTime = 0;  // game time of the last decision, s
};

}  // namespace game
