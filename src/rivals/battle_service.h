// Every few seconds, picks one rival who rides near the player, and decides how this rival rides.
// All others ride on their own. A single rival, or the last one in a knockout, always rides near
// the player. The race loop calls it.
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
  /// Lets the rival ride near the player or on its own.
  static void Engage(engine::SceneObject& rival, bool isNearPlayer);
  void MakeRivalNearPlayer(engine::SceneObject& rival);
  int LevelProgress() const;  // how much of the level the player has ridden, in percent

  StaticDataService& _staticData;
  LevelDescriptionService& _levels;
  Race& _race;
  double _lastDecisionTime = 0;  // game time of the last decision, s
};

}  // namespace game
