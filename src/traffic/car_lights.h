// The lights of a traffic car: lamps, brake lights, indicators, and headlights that flash at
// oncoming bikes. A wreck goes dark when it comes to rest.
#pragma once
#include "traffic/car_renderer.h"

namespace game {

/// Left and right as the driver sees them.
enum class CarSide { Left = -1, Right = 1 };

class CarLights {
 public:
  explicit CarLights(CarRenderer& car) : _car(car) {}

  /// Switches headlights and tail lights on, and brake lights and indicators off.
  void TurnOn();
  /// Switches all lights off.
  void Darken();
  void SetBraking(bool isBraking);
  /// Blinks eight times with the indicators on one side.
  void Blink(CarSide side);
  /// Blinks with the indicators on both sides until the car drives again.
  void Warn();
  /// Flashes the headlights twelve times, faster and faster. Does nothing while they already flash.
  void FlashHeadlights();

  /// Called once a frame.
  void Update(float deltaTime, float distanceToPlayer);

 private:
  engine::Color LitColor(engine::PaintSlot slot) const;
  void Show(engine::PaintSlot slot, float strength);

  CarRenderer& _car;
  bool _isOn = false, _isBraking = false, _isWarning = false;
  CarSide _side = CarSide::Left;
  float _blinkTime = -1;  // time since the indicators began to blink, s; -1 if they are off
  float _flashTime = -1;  // time since the headlights began to flash, s; -1 if they do not flash
  float _shown[engine::PaintSlots] = {};
};

}  // namespace game
