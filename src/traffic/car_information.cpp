#include "traffic/car_information.h"

#include <fmt/format.h>

#include "traffic/car_enemy.h"
#include "traffic/car_line_switcher.h"

namespace game {

void CarInformation::Initialize(int index, int seed) {
  _name = fmt::format("{}  seed {}", index, seed);
  _car = object.GetInParents<CarEnemy>();
  _switcher = object.GetInParents<CarLineSwitcher>();
}

void CarInformation::OnUpdate() {
  const float seconds = _switcher->TimeToNextRule();
  text->text = seconds > 0 ? fmt::format("{}  {:.0f}m", _name, seconds * _car->Speed()) : _name;
}

}  // namespace game
