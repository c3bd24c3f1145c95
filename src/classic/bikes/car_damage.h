// Damages parts of the player's bike in crashes. Hits from the front damage the engine. Hits from a
// side damage the nearer wheel. Harder hits do more damage. Armour reduces the damage.
//
// A damaged engine has less power and smokes. A damaged wheel wobbles, grips less and grinds. A
// wheel is only lost after hits from both sides. The run ends when the engine is wrecked, a wheel
// is lost or no health is left. Whatever gives the bike some health back also mends its parts a
// little. If the player falls off and may ride on, the whole bike is repaired.
#pragma once
#include <array>

#include "classic/run/i_run_part.h"
#include "engine/async/event.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"

namespace engine {
class ParticleSystem;
struct Collision;
}  // namespace engine
namespace game {
class Race;
class WheelVisual;
}  // namespace game

namespace classic {

class Run;

enum class BikePart { FrontWheel, Engine, RearWheel };

/// The damage to each part of a bike.
class Wear {
 public:
  static constexpr int Wrecked = 5;  // highest stage of damage
  // Highest damage stage of a wheel that was only hit from one side.
  static constexpr int MostOfASide = 4;

  /// Applies a hit. `from` is the direction of the hit, seen from the rider. Returns the damaged
  /// parts.
  std::vector<BikePart> Knock(engine::Vector3 from, float speed);
  /// Lowers the damage of each part by one stage. Returns the parts that were damaged.
  std::vector<BikePart> Mend();
  void Repair() { _sides = {}; }
  int StageOf(BikePart part) const;
  bool IsWrecked() const;

 private:
  struct Sides {
    int left = 0, right = 0;  // damage from hits on each side; an engine only uses `left`
  };
  bool WearDown(BikePart part, int Sides::*side, float speed);
  std::array<Sides, 3> _sides{};
};

class CarDamage final : public engine::Component, public IRunPart {
 public:
  static constexpr int SmokesFrom = 3;  // damage stage at which the engine starts to smoke

  void (*drawSmoke)(engine::SceneObject&) = nullptr;  // draws the smoke; set by the template

  void Constructor(Run& run, game::Race& race);

  void Begin() override;
  /// Repairs the whole bike at once, and the run goes on.
  void Repair();

  engine::Event<BikePart, int> DamageRecived;  // sends the part and its new damage stage
  engine::Event<> Repaired;

 protected:
  void OnUpdate() override;

 private:
  void Touch(const engine::Collision& collision);
  void Hurt(float health);
  void Mend(float health);
  /// Applies the damage to the bike's power, grip and steering.
  void Ride();
  void BendWheel(BikePart part);
  engine::Routine Grind(engine::Ref<game::WheelVisual> wheel, float stage);
  void Revived(engine::Ref<engine::SceneObject> bike);

  Run* _run = nullptr;
  game::Race* _race = nullptr;
  engine::Ref<engine::ParticleSystem> _smoke;
  Wear _wear;
  engine::Vector3 _from{0, 0, 0};   // direction of the last hit
  float _speed = 0;                 // speed of the last hit, m/s
  std::array<float, 4> _springs{};  // stiffness of the undamaged wheels' springs, N/m
  std::array<engine::Routine, 3> _grinding;
};

}  // namespace classic
