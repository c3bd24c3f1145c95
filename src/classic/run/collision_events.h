// What a thing on the road is worth, and how much of that the player has smashed. A run adds it up;
// the window after it tells.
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

/// The account of one thing. A car comes back to the road as new, and its account with it.
class CollisionEvents final : public engine::Component {
 public:
  void Constructor(Run& run) { _run = &run; }

  /// It is worth this from now on.
  void Begin(ValueType type);
  /// A hit (N s). What follows within three frames is the same one: only the hardest counts.
  engine::Routine Damage(float impulse);
  /// In dollars.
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
  bool _isCounted = false;  // among the wrecked cars
};

/// Sees what the player's bike runs into.
class PropertyDamage final : public engine::Component, public IRunPart {
 public:
  void Constructor(game::Race& race) { _race = &race; }

  void Begin() override;

 private:
  void Touch(const engine::Collision& collision);

  game::Race* _race = nullptr;
};

}  // namespace classic
