/*
 * Compares z positions alone, so distance to the side does not count.
 */
#include "riders/ik_state_optimizer.h"

#include "race/race.h"
#include "riders/personage_ik_visualizer.h"

namespace game {

void IKStateOptimizer::OnUpdate() {
  // After an early return, movesLimbs keeps its last value.
  if (!_isActive || !_race->player || !visualizer) return;
  const float ahead = transform.Position().z - _race->player->transform.Position().z;
  visualizer->movesLimbs = ahead >= -distanceOffset && ahead <= distanceLimit;
}

}  // namespace game
