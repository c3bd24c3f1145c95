/*
 * Turns a double tap into Nitro::Begin, or reports NitroEmpty whenever CanBegin refuses, even with
 * a full tank.
 */
#include "bike/nitro_initor.h"

namespace game {

void PlayerNitroInitor::OnStart() {
  doubleTap->Happend.Add(this, &PlayerNitroInitor::TryInitNitro);
}

void PlayerNitroInitor::TryInitNitro() {
  if (!nitro->CanBegin()) return NitroEmpty();
  nitro->Begin();
}

}  // namespace game
