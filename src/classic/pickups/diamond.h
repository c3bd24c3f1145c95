// A gem, a heap of gems or a ticket on the road. The player takes it by riding through it.
#pragma once
#include "engine/physics/touch_listener.h"
#include "engine/scene/scene.h"
#include "road/pickable_item.h"

namespace game {
class Race;
class VibrationService;
}  // namespace game

namespace classic {

class CoinCounter;

class Diamond final : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<game::PickableItemGet> gem;  // animation of a gem that flies into the bike
  int gems = 1;                            // number of gems that the player gets; 0 for a ticket

  void Constructor(CoinCounter& counter, game::Race& race, game::SoundEffectService& sounds,
                   game::VibrationService& vibration);

  void OnTriggerEnter(engine::Collider& other) override;

 protected:
  void OnUpdate() override;

 private:
  CoinCounter* _counter = nullptr;
  game::Race* _race = nullptr;
  game::SoundEffectService* _sounds = nullptr;
  game::VibrationService* _vibration = nullptr;
};

}  // namespace classic
