// A second tap soon after the first: the player asks for nitro.
#pragma once
#include "engine/scene/scene.h"

namespace engine {
class Input;
}

namespace bike {

class DoubleTap : public engine::Component {
 public:
  // Set by the template.
  float delayBetweenTap = 0.3f;  // s of real time: slow motion does not change it

  engine::Event<> Happend;

  void Constructor(engine::Input& input) { _input = &input; }
  void Activate() { _isActive = true; }
  void Disable() { _isActive = false; }

 protected:
  void OnUpdate() override;

 private:
  engine::Input* _input = nullptr;
  bool _isActive = false;
  double _lastTap = -1;  // real time
};

}  // namespace bike
