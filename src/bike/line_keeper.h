// Keeps a bike in its lane for the first metres after the start. During this time the player can
// neither steer nor use nitro.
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

  /// Holds the bike in its lane until it has ridden `distance` metres.
  void Keep(float distance);
  void Release();
  bool IsKeeping() const { return _isKeeping; }

  /// Reported once, when the bike has passed the first metres and may steer.
  engine::Event<> LineCrossed;

 protected:
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  GameService* _game = nullptr;
  bool _isKeeping = false;
  bool _isLineCrossed = false;
  float _keepDistance = 0;  // distance for which the bike stays in its lane, m
};

}  // namespace game
