#include "riders/ik_state_optimizer.h"

#include "content/game_factory.h"
#include "riders/personage_ik_visualizer.h"

namespace game {

void IKStateOptimizer::OnUpdate() {
  if (!_isActive || !_factory->Player || !visualizer) return;
  const float ahead = transform.Position().z - _factory->Player->transform.Position().z;
  visualizer->movesLimbs = ahead >= -distanceOffset && ahead <= distanceLimit;
}

}  // namespace game
