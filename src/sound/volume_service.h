// The sound of the whole game, on or off: off, everything stops where it is.
#pragma once

namespace game {

class IVolumeService {
 public:
  virtual ~IVolumeService() = default;
  virtual void TurnOn() = 0;
  virtual void TurnOff() = 0;
};

class VolumeService final : public IVolumeService {
 public:
  void TurnOn() override;
  void TurnOff() override;
};

}  // namespace game
