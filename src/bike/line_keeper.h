// Keeps a bike in its lane for the first metres after the start. Until then there is no steering
// and no nitro.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class CarSteer;
class GameService;
class Odometr;
class SteerTargetSetter;

class LineKeeper : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<CarSteer> steer;
  engine::Ref<SteerTargetSetter> target;
  engine::Ref<CarControl> control;
  engine::Ref<Odometr> odometer;

  void Constructor(GameService& game) { _game = &game; }

  /// Holds the lane until the bike's odometer has passed `distance`, m.
  void Keep(float distance);
  void Release();
  bool IsKeeping() const { return _isKeeping; }

  /// The bike may steer for the first time.
  engine::Event<> LineCrossed;

 protected:
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  GameService* _game = nullptr;
  bool _isKeeping = false;
  bool _isLineCrossed = false;
  float _keepDistance = 0;  // m
};

}  // namespace game
