// Starts nitro when the player double taps.
#pragma once
#include "bike/double_tap.h"
#include "bike/nitro.h"

namespace game {

class PlayerNitroInitor : public engine::Component {
 public:
  // Set by the template that builds this object.
  engine::Ref<DoubleTap> doubleTap;
  engine::Ref<Nitro> nitro;

  /// Reported after a double tap that could not start nitro.
  engine::Event<> NitroEmpty;

  void TryInitNitro();

 protected:
  void OnStart() override;
};

}  // namespace game
