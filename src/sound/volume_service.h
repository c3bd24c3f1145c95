// The sound of the whole game, on or off: off, everything stops where it is.
#pragma once

namespace game {

class VolumeService {
 public:
  void TurnOn();
  void TurnOff();
};

}  // namespace game
