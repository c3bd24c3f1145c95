#include "riders/jacket.h"

#include "bike/car_control.h"
#include "riders/loose_cloth.h"
#include "riders/personage_control.h"
#include "riders/ragdoll.h"

namespace game {

void Jacket::OnEnabled() {
  personage->PersonageSpawned.Add(this, &Jacket::InitJacket);
}
void Jacket::OnDisabled() {
  if (personage) personage->PersonageSpawned.Remove(this, &Jacket::InitJacket);
}

void Jacket::InitJacket(engine::Ref<CarControl> carControl) {
  _carControl = carControl;
  Run(true);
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
  if (personage->IsDead())
    TrailScarf();
  else
    Blow(_carControl ? engine::InverseLerp(0, fullSpeed, _carControl->speed) : 0);
}

void Jacket::TrailScarf() {
  if (!scarf || !personage->Ragdoll) return;
  const auto& ragdoll = *personage->Ragdoll;
  const engine::Vector3 way = ragdoll.IsFlying() ? ragdoll.RootHip()->velocity : engine::Zero;
  const float share = std::min(1.f, engine::Length(way) / fullSpeed);
  // Flies up beside the head. Along the body, it would cover the number on the back or the helmet.
  const engine::Vector3 toHead =
      engine::Normalized(scarf->transform.Position() - ragdoll.RootHip()->transform.Position());
  const engine::Vector3 aside = engine::Up - toHead * toHead.y;
  scarf->externalAcceleration = way * (externalAcceleration.z / fullSpeed) +
                                aside * (2 * engine::Length(scarf->eddy) * share);
}

void Jacket::Blow(float share) {
  const auto blow = [&](LooseCloth& piece) {
    piece.externalAcceleration = (externalAcceleration + piece.eddy) * share;
    piece.randomAcceleration = randomAcceleration * share;
  };
  for (const auto& piece : cloth) blow(*piece);
  if (hair) blow(*hair);
  if (!scarf) return;
  blow(*scarf);
  // Without wind, the scarf lies on the rider's back. If it hung straight down, a piece of it would
  // show between chest and tank, like a loose bar.
  scarf->externalAcceleration -= transform.Rotation() * engine::Forward * (backPush * (1 - share));
}

}  // namespace game
