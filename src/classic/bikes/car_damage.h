// Knocks wear out the player's bike: from ahead its engine, and everywhere the wheel that is
// nearer, the harder by the more stages. Armour makes a knock count for less. A worn bike rides
// worn: the engine pulls less and smokes; a bent wheel wobbles, holds the road less on a weak
// spring, and grinds. One that was knocked from one side only holds; from both, it is lost. With a
// wrecked engine, a lost wheel or without health the bike rolls out and the run is over. Whoever
// falls and may go on gets up with a sound one.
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

/// How worn the parts are. Knows neither bike nor run.
class Wear {
 public:
  static constexpr int Wrecked = 5;
  static constexpr int MostOfASide = 4;  // of a wheel

  float armor = 1;

  /// `from` is where it came from, seen by the rider. Answers what is worn by it.
  std::vector<BikePart> Knock(engine::Vector3 from, float speed);
  void Repair() { _sides = {}; }
  int StageOf(BikePart part) const;
  bool IsWrecked() const;

 private:
  struct Sides {
    int left = 0, right = 0;  // an engine has only one
  };
  bool Wears(BikePart part, int Sides::*side, float speed);
  std::array<Sides, 3> _sides{};
};

class CarDamage final : public engine::Component, public IRunPart {
 public:
  static constexpr int SmokesFrom = 3;  // stage of the engine

  void (*drawSmoke)(engine::SceneObject&) = nullptr;  // set by the template

  void Constructor(Run& run, game::Race& race);

  void Begin() override;
  /// As good as new, while it rides.
  void Repair();

  engine::Event<BikePart, int> DamageRecived;  // the part's new stage
  engine::Event<> Repaired;

 protected:
  void OnUpdate() override;

 private:
  void Touch(const engine::Collision& collision);
  void Hurt(float health);
  /// How it rides with what is worn.
  void Ride();
  void BendWheel(BikePart part);
  engine::Routine Grind(engine::Ref<game::WheelVisual> wheel, float stage);
  void Revived(engine::Ref<engine::SceneObject> bike);

  Run* _run = nullptr;
  game::Race* _race = nullptr;
  engine::Ref<engine::ParticleSystem> _smoke;
  Wear _wear;
  engine::Vector3 _from{0, 0, 0};   // the last blow
  float _speed = 0;                 // m/s
  std::array<float, 4> _springs{};  // of its wheels, as they were, N/m
  std::array<engine::Routine, 3> _grinding;
};

}  // namespace classic
