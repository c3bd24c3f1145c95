#include "traffic/kamikaze.h"

#include "race/race.h"
#include "road/lanes.h"

namespace game {

engine::Task<> KamikazeSpawner::Drive() {
  const engine::Vector3 place = transform.Position();
  const auto traffic = _race->traffic->Get<CarEnemySpawner>();
  const auto car = co_await traffic->CreateSmallCar(place, Direction::Backward, speed);
  _generation = car ? car->Generation() : 0;
  _car = car;
}

void KamikazeSpawner::OnUpdate() {
  constexpr float SightDistance = 150;  // other drivers see the car from this far away, m
  // Other drivers move over to this distance from the middle of the road, m.
  constexpr float OtherLaneX = 1.6f;
  if (!_car || _car->Generation() != _generation || !_car->IsCruising()) return;
  _car->Lights().FlashHeadlights();
  const float own = _car->CarPosition().z, line = _car->route.Line();
  for (const auto& other : _race->traffic->Get<CarEnemySpawner>()->ActiveUnits()) {
    const float distance = other->route.DistanceTo(own);
    const bool isInHisWay =
        other->IsCruising() && std::abs(other->route.Line() - line) < LaneWidth / 2;
    if (other != _car && isInHisWay && distance > 0 && distance < SightDistance)
      other->route.ChangeLine(-engine::Sign(line) * OtherLaneX);
  }
}

}  // namespace game
