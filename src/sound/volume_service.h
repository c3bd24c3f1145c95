// Switches all sound on or off. Sounds that are switched off pause, and later continue at the same
// place.
#pragma once

namespace game {

class VolumeService {
 public:
  void TurnOn();
  void TurnOff();
};

}  // namespace game
