// Watches the player's races for the report of a run.
#pragma once
#include "app/report.h"
#include "engine/scene/scene.h"

namespace bike {
class CarControl;
class Odometr;
}  // namespace bike
namespace core {
class IGameFactory;
class IPersistenceProgressService;
}  // namespace core
namespace flow {
class Finish;
}

namespace app {

class RaceWatch : public engine::Component {
 public:
  void Constructor(core::IGameFactory& factory, core::IPersistenceProgressService& progress,
                   RunReport& report);

 protected:
  void OnUpdate() override;

 private:
  void Meet(engine::SceneObject& player);
  void Died() { ++_report->crashes; }
  void Revived() { ++_report->revives; }
  void Overtook() { ++_report->overtakes; }
  void Finished() { _isFinished = true; }

  core::IGameFactory* _factory = nullptr;
  core::IPersistenceProgressService* _progress = nullptr;
  Report* _report = nullptr;

  engine::Ref<engine::SceneObject> _player;
  engine::Ref<bike::CarControl> _control;
  engine::Ref<bike::Odometr> _odometer;
  engine::Ref<flow::Finish> _finish;
  bool _isFinished = false;
  float _passed = 0;  // m, of this bike, as last seen
};

}  // namespace app
