// Switches all sound of the game on or off. When sound is switched off, all sounds pause. When it
// is switched on again, they continue where they stopped.
#pragma once

namespace game {

class VolumeService {
 public:
  void TurnOn();
  void TurnOff();
};

}  // namespace game
