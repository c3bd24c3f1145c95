// The safe with gems on the player's bike. Hard hits and damage to the bike cost gems. A few gems
// always remain.
#pragma once
#include "engine/async/event.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace game {
class CollisionObserver;
class Health;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class Safe : public engine::Component {
 public:
  // --- set by the template
  float impulseThreshold = 3000;  // weakest hit that costs gems, N s
  float impulseForLossGem = 500;  // impulse that costs one gem, N s

  void Constructor(game::legacy::FirebaseParameters& parameters) { _parameters = &parameters; }
  void Begin(engine::Ref<game::Health> health, engine::Ref<game::CollisionObserver> touches,
             int filling);

  int TotalGems = 0, CurrentGems = 0;
  int TicketCount() const;

  /// Sent when a hit costs gems: the number of lost gems, and the impulse of the hit in N s.
  engine::Event<int, float> GemsLossed;

 private:
  void Hit(const engine::Collision& collision);
  void Hurt();
  void Lose(float impulse);
  float ImpulseForLossGem() const;

  game::legacy::FirebaseParameters* _parameters = nullptr;
  engine::Ref<game::Health> _health;
  float _knownDamage = 0;  // damage to the bike when it was last checked
};

}  // namespace classic
