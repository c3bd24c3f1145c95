// For developers, on the player's bike: with --debug some keys brake, push, hurry time or throw him
// off. `corvanta --help` lists them.
#pragma once
#include "engine/scene/scene.h"

namespace engine {
class Input;
}
namespace game {

class CarControl;
class IGameService;

class DebugKeys : public engine::Component {
 public:
  void Constructor(engine::Input& input, IGameService& game);
  void Initialize(engine::Ref<CarControl> control) { _control = control; }

 protected:
  void OnUpdate() override;

 private:
  /// The same key again gives the usual time back.
  static void SwitchTime(float scale);
  void JumpAhead();

  engine::Input* _input = nullptr;
  IGameService* _game = nullptr;
  engine::Ref<CarControl> _control;
};

}  // namespace game
