// Says every few seconds which rival is at the player's wheel, and how he rides there; the others
// ride for themselves. The race loop ticks it. With a single rival there is nothing to decide.
#pragma once

namespace engine {
class SceneObject;
}

namespace game {

class IGameFactory;
class ILevelDescriptionService;
class IStaticDataService;
class Race;

class IBattleService {
 public:
  virtual ~IBattleService() = default;
  virtual void Update() = 0;
};

class BattleService final : public IBattleService {
 public:
  BattleService(IGameFactory& factory, IStaticDataService& staticData,
                ILevelDescriptionService& levels, Race& race)
      : _factory(factory), _staticData(staticData), _levels(levels), _race(race) {}

  void Update() override;

 private:
  void MakeDecision();
  void MakeRivalNearPlayer(engine::SceneObject& rival);
  int LevelProgress() const;  // whole percent

  IGameFactory& _factory;
  IStaticDataService& _staticData;
  ILevelDescriptionService& _levels;
  Race& _race;
  double _lastDecisionTime = 0;  // game time
};

}  // namespace game
