// Watches the player's races for the report of a run.
#pragma once
#include "app/report.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class Finish;
class IGameFactory;
class IPersistenceProgressService;
class Odometr;

}  // namespace game

namespace app {

class RaceWatch : public engine::Component {
 public:
  void Constructor(game::IGameFactory& factory, game::IPersistenceProgressService& progress,
                   RunReport& report);

 protected:
  void OnUpdate() override;

 private:
  void Meet(engine::SceneObject& player);
  void Died() { ++_report->crashes; }
  void Revived() { ++_report->revives; }
  void Overtook() { ++_report->overtakes; }
  void Finished() { _isFinished = true; }

  game::IGameFactory* _factory = nullptr;
  game::IPersistenceProgressService* _progress = nullptr;
  Report* _report = nullptr;

  engine::Ref<engine::SceneObject> _player;
  engine::Ref<game::CarControl> _control;
  engine::Ref<game::Odometr> _odometer;
  engine::Ref<game::Finish> _finish;
  bool _isFinished = false;
  float _passed = 0;  // m, of this bike, as last seen
};

}  // namespace app
