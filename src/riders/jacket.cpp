#include "riders/jacket.h"

#include "bike/car_control.h"
#include "riders/loose_cloth.h"
#include "riders/personage_control.h"

namespace game {

void Jacket::OnEnabled() {
  personage->PersonageSpawned.Add(this, &Jacket::InitJacket);
}
void Jacket::OnDisabled() {
  if (personage) personage->PersonageSpawned.Remove(this, &Jacket::InitJacket);
}

void Jacket::InitJacket(engine::Ref<CarControl> carControl) {
  _carControl = carControl;
  Run(static_cast<bool>(carControl));
}

void Jacket::DisableJacket() {
  _carControl = nullptr;
  Run(false);
  Blow(0);
}

void Jacket::Run(bool isRunning) {
  for (const auto& piece : cloth) piece->SetEnabled(isRunning);
}

void Jacket::OnPhysicsStep() {
  if (!_carControl) return;
  Blow(engine::InverseLerp(0, fullSpeed, _carControl->speed));
}

void Jacket::Blow(float share) {
  const auto blow = [&](LooseCloth& piece) {
    piece.externalAcceleration = (externalAcceleration + piece.eddy) * share;
    piece.randomAcceleration = randomAcceleration * share;
  };
  for (const auto& piece : cloth) blow(*piece);
  if (hair) blow(*hair);
}

}  // namespace game
