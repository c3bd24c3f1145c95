// Says every few seconds which rival is at the player's wheel, and how he rides there; the others
// ride for themselves. The race loop ticks it. With a single rival there is nothing to decide.
#pragma once

namespace core {
class IGameFactory;
class ILevelDescriptionService;
class IPersistenceProgressService;
class IStaticDataService;
}  // namespace core
namespace engine {
class SceneObject;
}

namespace riders {

class IBattleService {
 public:
  virtual ~IBattleService() = default;
  virtual void Update() = 0;
};

class BattleService final : public IBattleService {
 public:
  BattleService(core::IGameFactory& factory, core::IStaticDataService& staticData,
                core::ILevelDescriptionService& levels, core::IPersistenceProgressService& progress)
      : _factory(factory), _staticData(staticData), _levels(levels), _progress(progress) {}

  void Update() override;

 private:
  void MakeDecision();
  void MakeRivalNearPlayer(engine::SceneObject& rival);
  int LevelProgress() const;  // whole percent

  core::IGameFactory& _factory;
  core::IStaticDataService& _staticData;
  core::ILevelDescriptionService& _levels;
  core::IPersistenceProgressService& _progress;
  double _lastDecisionTime = 0;  // game time
};

}  // namespace riders
