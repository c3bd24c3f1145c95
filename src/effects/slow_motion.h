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
  float blendSpeed = 6.3f;  // how fast the game changes to slow motion and back, 1/s

  /// If false, the game keeps its speed after a hit, as in some lessons. Crashes and wins are
  /// always shown in slow motion.
  bool followsHits = true;

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters) {
    _game = &game;
    _parameters = &parameters;
  }

  /// Starts slow motion. If the game is already in slow motion, changes smoothly to the speed of
  /// `pulse`.
  void SlomoEffect(Pulse pulse);
  bool IsRunning() const { return _isActing; }

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  GameService* _game = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  float _target = 1;
  float _scale = 1;  // speed of the game that slow motion has set last
  double _from = 0;  // game time when slow motion starts, s
  float _left = 0;   // real time until slow motion ends, s; a pause does not count
  bool _isActing = false;
};

}  // namespace game
