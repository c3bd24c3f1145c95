// Switches all sound of the game on or off. Sounds pause when it is switched off, and continue from
// there when it is switched on.
#pragma once

namespace game {

class VolumeService {
 public:
  void TurnOn();
  void TurnOff();
};

}  // namespace game
