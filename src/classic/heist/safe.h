// The safe on the bike: hard hits spill gems, and so does every wound of the bike. Some always
// stay.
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
  float impulseThreshold = 3000;  // N s: softer hits cost nothing
  float impulseForLossGem = 500;  // N s: each costs some gems

  void Constructor(game::legacy::FirebaseParameters& parameters) { _parameters = &parameters; }
  void Construct(engine::Ref<game::Health> health, engine::Ref<game::CollisionObserver> touches,
                 int filling);

  int TotalGems = 0, CurrentGems = 0;
  int TicketCount() const;

  /// So many gems, by such an impulse.
  engine::Event<int, float> GemsLossed;

 private:
  void Hit(const engine::Collision& collision);
  void Hurt();
  void Lose(float impulse);
  float ImpulseForLossGem() const;

  game::legacy::FirebaseParameters* _parameters = nullptr;
  engine::Ref<game::Health> _health;
  float _taken = 0;  // by the bike, when it was last hurt
};

}  // namespace classic
