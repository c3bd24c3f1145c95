// After the start every bike first rides straight on in its lane: nobody steers, no nitro, until it
// has covered some way.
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

  /// Until the bike has come so far since it was made, m.
  void Keep(float distance);
  void Release();
  bool IsKeeping() const { return _isKeeping; }

  /// The bike was let go for the first time.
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
