/*
 * Shows the reward for a near miss on a label that is a child of the player's bike. A reward is
 * dropped if the police or the kind of level forbid it; otherwise the label moves to the side of
 * the nearest car and the reward is added to it.
 */
#include "classic/hud/near_miss_reward.h"

#include <algorithm>
#include <cmath>

#include "classic/levels/played_level.h"
#include "classic/police/police_mind.h"
#include "classic/run/run.h"
#include "money/pick_coins_info_viewer.h"
#include "traffic/car_enemy_spawner.h"

namespace classic {

bool NearMissReward_renderer::CanShow() const {
  const bool isChased = std::ranges::any_of(_run->police, [](const auto& bike) {
    const auto mind = bike ? bike->template Get<PoliceMind>() : nullptr;
    return mind && mind->Chases();
  });
  return !isChased && _played->CurrentJob.Type != LevelType::Time;
}

float NearMissReward_renderer::SideOfNearestCar() const {
  const engine::Vector3 place = _race->player->transform.Position();
  const auto& cars = _race->traffic->Get<game::CarEnemySpawner>()->ActiveUnits();
  const auto nearest = std::ranges::min_element(cars, {}, [&](const auto& car) {
    return engine::Distance(car->transform.Position(), place);
  });
  // With no cars, `nearest` is the end of the list and must not be read; the label then goes to
  // the left.
  return nearest != cars.end() && (*nearest)->transform.Position().x > place.x ? 1.f : -1.f;
}

void NearMissReward_renderer::ShowRewardOnCar(int reward) {
  if (!CanShow()) return;
  if (!_label)
    _label = _race->player->Child("NearMissReward", drawLabel).Get<game::PickCoinsInfoViewer>();
  _label->startOffset.x = aside * SideOfNearestCar();
  _label->Add(reward);
}

}  // namespace classic
