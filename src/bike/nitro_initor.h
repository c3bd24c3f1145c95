// Starts nitro when the player taps twice.
#pragma once
#include "bike/double_tap.h"
#include "bike/nitro.h"

namespace game {

class PlayerNitroInitor : public engine::Component {
 public:
  // Set by the template.
  engine::Ref<DoubleTap> doubleTap;
  engine::Ref<Nitro> nitro;

  /// Reported when the player tapped twice but nitro could not start.
  engine::Event<> NitroEmpty;

  void TryInitNitro();

 protected:
  void OnStart() override;
};

}  // namespace game
