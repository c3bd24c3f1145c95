// Switches all sound on or off. Switching off pauses each sound where it is.
#pragma once

namespace game {

class VolumeService {
 public:
  void TurnOn();
  void TurnOff();
};

}  // namespace game
