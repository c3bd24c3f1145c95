// Who lights the nitro: the player by tapping twice, a rival every few seconds.
#pragma once
#include "bike/double_tap.h"
#include "bike/nitro.h"

namespace game {

class PlayerNitroInitor : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<DoubleTap> doubleTap;
  engine::Ref<Nitro> nitro;

  /// He asked in vain.
  engine::Event<> NitroEmpty;

  void TryInitNitro();

 protected:
  void OnStart() override;
  void OnDestroyed() override;
};

/// A rival earns his nitro by overtaking, as the player does.
///
/// Must stand below CarControl on the bike: it ends a nitro that no throttle holds.
class EnemyNitroInitor : public engine::Component {
 public:
  float nitroPerOvertake = 1;  // points

  void Initialize(engine::Ref<Nitro> nitro, engine::Ref<CarControl> control, float minDelay,
                  float maxDelay);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void CollectOvertake();

  engine::Ref<Nitro> _nitro;
  engine::Ref<CarControl> _control;
  float _minDelay = 4, _maxDelay = 10;  // s
  float _left = 0;                      // s until the next one
};

}  // namespace game
