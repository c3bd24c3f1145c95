#include "flow/install.h"

#include "core/state_machine/game_state_machine.h"
#include "engine/container/container.h"
#include "flow/game_service.h"
#include "flow/level_states/death.h"
#include "flow/level_states/end.h"
#include "flow/level_states/garage.h"
#include "flow/level_states/pause.h"
#include "flow/level_states/race_loop.h"
#include "flow/level_states/revive.h"
#include "flow/load_conductor_service.h"
#include "flow/race_results.h"
#include "flow/timer_service.h"

namespace flow {

namespace {

template <class... States>
void Add(core::StateFactory& factory) {
  (factory.Add<States>(), ...);
}

}  // namespace

void Install(engine::Container& services) {
  services.Add<GameService>().As<IGameService>();
  services.Add<TimerService>().As<ITimerService>();
  services.Add<LoadConductorService>().As<ILoadConductorService>();
  services.Add<RaceResults>();

  using namespace LevelStates;
  auto& levelStates = services.Get<core::LevelStateFactory>();
  Add<Garage, GarageDebug, Idle>(levelStates);
  Add<RaceLoop, Death, Revive, End>(levelStates);
  Add<Pause, PauseWithoutGarage, PauseNoInternet, PauseNoInternetWithoutGarage>(levelStates);
}

}  // namespace flow
