#include "classic/run/rolling_out.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "classic/run/run.h"

namespace classic {

void RollingOut::Constructor(game::Race& race, Run& run) {
  _race = &race;
  _run = &run;
}

/// Ends the run when the bike has rolled to a stop after the time ran out or the bike was wrecked.
/// Does nothing while the player lies on the road. Then the number of falls decides whether the run
/// goes on.
void RollingOut::OnUpdate() {
  if (_run->IsOver() || !_race->player) return;
  const auto& bike = *_race->player;
  if (!_run->IsPreGameOver() || bike.Get<game::MotoDeath>()->IsDied()) {
    _rollTime = 0;
    return;
  }
  constexpr float StandingSpeed = 1;  // speed below which the bike counts as standing, m/s
  _rollTime += engine::Time::Delta();
  if (bike.Get<game::CarControl>()->speed < StandingSpeed || _rollTime > longest)
    _run->End(_run->pending.front());
}

}  // namespace classic
