// Time stretches for a moment after a hard hit, and when he has won. On the player's bike.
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
  float blendSpeed = 6.3f;  // share a second of game time: slow to begin with, then quick

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters) {
    _game = &game;
    _parameters = &parameters;
  }

  /// Another one in between goes on from there.
  void SlomoEffect(Pulse pulse);
  bool IsRunning() const { return _isActing; }

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  GameService* _game = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  float _target = 1;
  double _from = 0;                 // of the game
  double _seconds = 0, _until = 0;  // real time
  bool _isActing = false;
};

}  // namespace game
