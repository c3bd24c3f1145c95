// Counts the damage in dollars that the player does to cars and other things on the road. The
// windows after a run show the sum.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/async/routine.h"
#include "engine/enum_names.h"
#include "engine/physics/physics.h"

namespace game {
class Race;
}

namespace classic {

class Run;

NAMED_ENUM(ValueType, None, Trash, ManmadeCheap, CarsSmall, CarsBig);

/// The value of one object that can be damaged. A car that returns to the road has its full value
/// again.
class CollisionEvents final : public engine::Component {
 public:
  void Constructor(Run& run) { _run = &run; }

  /// Sets the object's value, which depends on its type.
  void Begin(ValueType type);
  /// Counts the damage of a hit. `impulse` is in N s. Hits within 0.05 s belong to the same
  /// crash, of which only the hardest hit counts. A wrecked car loses all of its value.
  engine::Routine Damage(float impulse);
  /// Returns how much the object is still worth, in dollars.
  int Health() const { return _health; }

 protected:
  void OnEnabled() override;

 private:
  void DamageResult(int amount);

  Run* _run = nullptr;
  ValueType _type = ValueType::None;
  int _health = 0;
  float _hardest = 0;
  bool _isFiltering = false;
  bool _isCounted = false;  // true if the object already counts as a wrecked car
};

/// Counts the damage to cars that the player's bike hits.
class PropertyDamage final : public engine::Component, public IRunPart {
 public:
  void Constructor(game::Race& race) { _race = &race; }

  void Begin() override;

 private:
  void Touch(const engine::Collision& collision);

  game::Race* _race = nullptr;
};

}  // namespace classic
