#include "flow/install.h"

#include "engine/container/container.h"
#include "flow/game_service.h"
#include "flow/load_conductor_service.h"
#include "flow/timer_service.h"

namespace flow {

void Install(engine::Container& services) {
  services.Add<GameService>().As<IGameService>();
  services.Add<TimerService>().As<ITimerService>();
  services.Add<LoadConductorService>().As<ILoadConductorService>();
}

}  // namespace flow
