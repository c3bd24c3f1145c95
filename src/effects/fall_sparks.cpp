#include "effects/fall_sparks.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "effects/screen.h"
#include "engine/physics/rigid_body.h"

namespace game {

void FallSparks::OnStart() {
  if (HasScreen(world)) death->Died.Add(this, &FallSparks::Fall);
  SetEnabled(false);
}

void FallSparks::Fall() {
  if (!control->IsPlayer()) return;
  _left = lasts;
  SetEnabled(true);
  sparks->Play();
}

void FallSparks::OnUpdate() {
  _left -= engine::Time::Delta();
  if (_left <= 0 || !death->IsDied()) {
    sparks->Stop();
    return SetEnabled(false);
  }
  // Back over the road, however the bike turns; the eye flies along.
  constexpr engine::Vector3 Away{0, 0.45f, -1};
  sparks->transform.SetRotation(engine::LookRotation(Away));
  sparks->look.ridesAlong = control->body->velocity * sparks->look.inherited;
}

}  // namespace game
