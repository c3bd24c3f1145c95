// A booster that floats over the road. The less time is left on the clock, the more likely it adds
// time. It rises over cars that drive below it.
#pragma once
#include "classic/boosters/booster_info.h"
#include "engine/physics/touch_listener.h"
#include "engine/render/world_text.h"
#include "engine/scene/scene.h"
#include "road/pickable_item.h"

namespace engine {
class Physics;
}
namespace game {
class LevelRoadService;
class Race;
class SoundEffectService;
class VibrationService;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class BoosterManager;
class RunClock;

/// Picks a random booster, but not the active one. `secondsLeft` is the time on the clock.
BoosterType DrawBooster(float secondsLeft, BoosterType active);

class BoosterBonus final : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<engine::WorldText> icon;
  engine::Ref<game::PickableItemGet> get;  // lets the booster fly into the bike that takes it

  void Constructor(BoosterManager& boosters, RunClock& clock, game::Race& race,
                   game::SoundEffectService& sounds, game::VibrationService& vibration,
                   game::legacy::FirebaseParameters& parameters, engine::Physics& physics,
                   game::LevelRoadService& road);

  void OnTriggerEnter(engine::Collider& other) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Sprite IconOf(BoosterType type) const;
  float RoofBelow() const;
  void Rise();
  void Grant();

  BoosterManager* _boosters = nullptr;
  RunClock* _clock = nullptr;
  game::Race* _race = nullptr;
  game::SoundEffectService* _sounds = nullptr;
  game::VibrationService* _vibration = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  engine::Physics* _physics = nullptr;
  game::LevelRoadService* _road = nullptr;
  BoosterType _type = BoosterType::Nothing;
  float _roof = 0;    // height of the car below, over which the booster rises, m
  float _raised = 0;  // present height of the booster, m above the road
  float _speed = 0;   // speed of rising or sinking, m/s
  double _sinksAt = 0;
};

}  // namespace classic
