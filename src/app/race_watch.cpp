#include "app/race_watch.h"

#include <algorithm>

#include "bike/moto_death.h"
#include "crash/moto_revive.h"
#include "bike/overtake_register.h"
#include "bike/skier.h"
#include "content/game_factory.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"
#include "finish/finish.h"

namespace app {

void RaceWatch::Constructor(core::IGameFactory& factory,
                            core::IPersistenceProgressService& progress, RunReport& report) {
  _factory = &factory;
  _progress = &progress;
  _report = &report.values;
}

void RaceWatch::Meet(engine::SceneObject& player) {
  _player = player;
  _control = player.Get<bike::CarControl>();
  _odometer = player.Get<bike::Odometr>();
  _passed = 0;
  player.Get<bike::MotoDeath>()->Died.Add(this, &RaceWatch::Died);
  player.Get<bike::MotoRevive>()->Revived.Add(this, &RaceWatch::Revived);
  player.Get<bike::OvertakeRegister>()->Overtake.Add(this, &RaceWatch::Overtook);
}

void RaceWatch::OnUpdate() {
  if (!_factory->Player) return;
  if (_factory->Player != _player) Meet(*_factory->Player);
  // A revive takes some of the way back; it was ridden all the same.
  _report->distance += std::max(0.f, _odometer->Distance - _passed);
  _passed = _odometer->Distance;
  _report->topSpeed = std::max<double>(_report->topSpeed, _control->speed);
  _report->money = _progress->Player().Progress.Money;

  const auto gate = _factory->Finish;
  const auto finish = gate ? gate->Get<flow::Finish>() : nullptr;
  if (finish && finish != _finish) {
    _finish = finish;
    _finish->IsFinished.Add(this, &RaceWatch::Finished);
  }
  if (std::exchange(_isFinished, false) && _finish) _report->place = _finish->PlayerPlace();
}

}  // namespace app
