// Detects a double tap, which starts nitro.
#pragma once
#include "engine/device/input.h"
#include "engine/scene/scene.h"

namespace game {

class Finger;

class DoubleTap : public engine::Component {
 public:
  // Set by the template that builds this object.
  float delayBetweenTap = 0.4f;  // seconds of real time within which the second tap must follow

  engine::Event<> Happend;

  void Constructor(Finger& finger) { _finger = &finger; }
  void Activate() { _isActive = true; }
  void Disable() { _isActive = false; }

 protected:
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  Finger* _finger = nullptr;
  bool _isActive = false;
  double _lastTap = -1;  // real time of the last tap, s
  engine::Input::Finger _lastFinger = 0;
};

}  // namespace game
