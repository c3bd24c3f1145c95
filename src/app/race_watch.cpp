#include "app/race_watch.h"

#include <algorithm>

#include "bike/moto_death.h"
#include "bike/overtake_register.h"
#include "bike/skier.h"
#include "content/game_factory.h"
#include "crash/moto_revive.h"
#include "finish/finish.h"
#include "save/i_persistence_progress_service.h"
#include "save/player_data.h"

namespace app {

void RaceWatch::Constructor(game::IGameFactory& factory,
                            game::IPersistenceProgressService& progress, RunReport& report) {
  _factory = &factory;
  _progress = &progress;
  _report = &report.values;
}

void RaceWatch::Meet(engine::SceneObject& player) {
  _player = player;
  _control = player.Get<game::CarControl>();
  _odometer = player.Get<game::Odometr>();
  _passed = 0;
  player.Get<game::MotoDeath>()->Died.Add(this, &RaceWatch::Died);
  player.Get<game::MotoRevive>()->Revived.Add(this, &RaceWatch::Revived);
  player.Get<game::OvertakeRegister>()->Overtake.Add(this, &RaceWatch::Overtook);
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
  const auto finish = gate ? gate->Get<game::Finish>() : nullptr;
  if (finish && finish != _finish) {
    _finish = finish;
    _finish->IsFinished.Add(this, &RaceWatch::Finished);
  }
  if (std::exchange(_isFinished, false) && _finish) _report->place = _finish->PlayerPlace();
}

}  // namespace app
