// Picks one rival every few seconds to ride near the player, and decides how this rival rides. The
// other rivals ride on their own. The race loop calls this service. It does nothing if there are
// fewer than two rivals.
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
  int LevelProgress() const;  // percent of the level that is ridden

  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  Race& _race;
  double _lastDecisionTime = 0;  // game time
};

}  // namespace game
