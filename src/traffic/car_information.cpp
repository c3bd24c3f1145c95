/*
 * Builds the label anew in each update from the name that Initialize stored and the state of the
 * lane switcher, so Initialize must run first.
 */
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
  text->text = _name;
  if (_switcher->Switches() > 0) text->text += "  " + std::string(_switcher->Switches(), 'S');
  // At 20 m/s, 3 s before the change, this adds "60m".
  if (seconds > 0) text->text += fmt::format("  {:.0f}m", seconds * _car->Speed());
}

}  // namespace game
