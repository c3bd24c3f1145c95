#include "bike/moto_wheelie.h"

#include "bike/finger.h"
#include "bike/nitro.h"

namespace game {

using engine::Time;

void MotoWheelie::Constructor(IGameService& game, Finger& finger) {
  _game = &game;
  _finger = &finger;
}

void MotoWheelie::OnStart() {
  _capsuleCenter = capsule->center;
  nitro->UseNitroStarted.Add(this, &MotoWheelie::ActivateBackWheelie);
  nitro->UseNitroStopped.Add(this, &MotoWheelie::DisableBackWheelie);
}

void MotoWheelie::OnDestroyed() {
  if (!nitro) return;
  nitro->UseNitroStarted.RemoveAll(this);
  nitro->UseNitroStopped.RemoveAll(this);
}

bool MotoWheelie::IsRaised() const {
  return _isActive || (_isDragWheelieActive && _game->IsKeepLine && _finger->IsHeld());
}

void MotoWheelie::OnUpdate() {
  constexpr float CapsuleSpeed = 10;  // share a second
  const bool isRaised = IsRaised();
  if (isRaised || control->wheelGrounded)
    capsule->center =
        engine::Lerp(capsule->center, isRaised ? capsuleCenterWheelie : _capsuleCenter,
                     Time::Delta() * CapsuleSpeed);
  if (isRaised)
    Tilt(wheelieAngle, raiseSpeed);
  else
    Tilt(!control->wheelGrounded && control->accelerate ? flyingAngle : 0, dropSpeed);
}

void MotoWheelie::Tilt(float degrees, float speed) {
  // A raised nose is a negative pitch.
  const auto target = engine::FromEuler(-degrees, 0, 0);
  auto& tilted = rotationPoint->transform;
  tilted.SetLocalRotation(engine::Lerp(tilted.LocalRotation(), target, Time::Delta() * speed));
}

}  // namespace game
