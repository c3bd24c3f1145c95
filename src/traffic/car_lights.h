// The lights of a traffic car: lamps that burn while it drives, brake lights, indicators, and the
// headlights that flash at whoever comes head-on. A wreck goes dark when it
// comes to rest.
#pragma once
#include "traffic/car_renderer.h"

namespace game {

/// As the driver sees it.
enum class CarSide { Left = -1, Right = 1 };

class CarLights {
 public:
  explicit CarLights(CarRenderer& car) : _car(car) {}

  /// As new: lamps on, everything else off.
  void TurnOn();
  void Darken();
  void SetBraking(bool isBraking);
  /// Eight times.
  void Blink(CarSide side);
  /// Both sides, as long as it stands there.
  void Warn();
  /// Twelve times, faster and faster. Once at a time.
  void FlashHeadlights();

  /// Once a frame.
  void Update(float deltaTime, float distanceToPlayer);

 private:
  engine::Color LitColor(engine::PaintSlot slot) const;
  void Show(engine::PaintSlot slot, float strength);

  CarRenderer& _car;
  bool _isOn = false, _isBraking = false, _isWarning = false;
  CarSide _side = CarSide::Left;
  float _blinkTime = -1, _flashTime = -1;  // s since it began; below 0: not now
  float _shown[engine::PaintSlots] = {};
};

}  // namespace game
