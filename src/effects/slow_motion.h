// Slows the game down for a moment after a hard hit and after a win. Part of the player's bike.
#pragma once
#include "engine/scene/scene.h"

namespace game {

class GameService;
namespace legacy {
struct FirebaseParameters;
}

class SlowMotion : public engine::Component {
 public:
  enum class Pulse { Light, Strong, Victory, Thrown };

  // --- set by the template
  float blendSpeed = 6.3f;  // 1/s of game time; so the change starts slowly and speeds up

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters) {
    _game = &game;
    _parameters = &parameters;
  }

  /// Starts slow motion. If slow motion is already running, changes from its present speed to the
  /// new one.
  void SlomoEffect(Pulse pulse);
  bool IsRunning() const { return _isActing; }

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  GameService* _game = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  float _target = 1;
  double _from = 0;                 // game time at which slow motion starts
  double _seconds = 0, _until = 0;  // real time
  bool _isActing = false;
};

}  // namespace game
