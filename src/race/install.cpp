/*
 * Registers the services of a race. Race is built from the other two.
 */
#include "engine/container/container.h"
#include "race/game_service.h"
#include "race/race.h"
#include "race/timer_service.h"

namespace game {

void InstallRace(engine::Container& services) {
  services.Add<GameService>();
  services.Add<TimerService>();
  services.Add<Race>();
}

}  // namespace game
