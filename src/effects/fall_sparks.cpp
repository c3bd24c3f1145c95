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
  // Where its nose points, over the road; the eye flies along.
  engine::Vector3 away = control->body->Rotation() * engine::Forward;
  away.y = 0.5f;
  sparks->transform.SetRotation(engine::LookRotation(away));
  sparks->look.ridesAlong = control->body->velocity * sparks->look.inherited;
}

}  // namespace game
