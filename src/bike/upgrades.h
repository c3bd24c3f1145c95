// Turns a bike's own points (Speed, Handle, Nitro) into factors for its physics and its sound. The
// factory sets them once, when it builds the bike. BikeFactory::RideOf has what bought upgrades do.
#pragma once
#include "bike/boosts.h"
#include "bike/nitro.h"
#include "data/firebase_parameters.h"
#include "data/riding_static_data.h"
#include "engine/scene/scene.h"

namespace game {

class StaticDataService;

class Upgrades : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<Nitro> nitro;

  void Constructor(legacy::FirebaseParameters& parameters, const StaticDataService& staticData);
  void SetPoints(int speed, int handling, int nitro);
  void UpgradeSpeed(int level);
  void UpgradeHandle(int level);
  void UpgradeNitro(int level);

  float engine_power_mul = 1;
  float engine_sound_pitch = 1;
  float engine_sound_volume = 1;
  float tyres_grip_mul = 1;
  float tyres_drift_coeff = 1;  // factor for the power that the bike loses while it slides
  float tyres_skid_snd_mul = 1;
  float brake_mul = 1;
  float suspension_width_mul = 1;
  float suspension_length_mul = 1;
  float suspension_spring_mul = 1;
  float suspension_damping_mul = 1;
  float Health = 100;
  float armour = 1;      // factor of the damage that the bike can take, from bought upgrades
  float start_push = 0;  // makes the engine stronger just after the duel; 0.1 adds 10%

  Boosts boosts;

  /// Returns the armour of upgrades and boosters together.
  float Armour() const { return armour * boosts.armour; }
  /// Returns how hard a blow feels, for the rider and for the parts of the bike. With an armour of
  /// 2, it feels a quarter as hard.
  float Soften(float blow) const { return blow / (Armour() * Armour()); }

 private:
  int LastLevel() const { return static_cast<int>(_table->size()) - 1; }
  const UpgradeRow& RowOf(int level) const;

  legacy::FirebaseParameters* _parameters = nullptr;
  const std::vector<UpgradeRow>* _table = nullptr;
};

}  // namespace game
