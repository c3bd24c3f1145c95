// A patient on the player's bike. Every hit costs the patient some health.
#pragma once
#include <algorithm>
#include <stdexcept>

namespace classic {

class Patient {
 public:
  Patient() = default;
  explicit Patient(int health) : _health(health) {}

  /// Returns the patient's health in percent.
  int Health() const { return std::max(0, _health - _damage); }
  bool IsAlive() const { return Health() > 0; }
  bool IsNotDamaged() const { return _damage == 0; }
  /// Takes half of `damage` from the patient's health.
  void Damage(int damage) {
    if (damage < 0) throw std::out_of_range("damage must be non negative");
    _damage += damage / 2;
  }

 private:
  int _health = 100, _damage = 0;
};

}  // namespace classic
