#include "bike/moto_wheelie.h"

#include "bike/finger.h"
#include "bike/nitro.h"
#include "engine/render/particle_system.h"

namespace game {

using engine::Time;

void MotoWheelie::Constructor(GameService& game, Finger& finger) {
  _game = &game;
  _finger = &finger;
}

void MotoWheelie::OnStart() {
  _capsuleCenter = capsule->center;
  nitro->UseNitroStarted.Add(this, &MotoWheelie::ActivateBackWheelie);
  nitro->UseNitroStopped.Add(this, &MotoWheelie::DisableBackWheelie);
}

bool MotoWheelie::IsRaised() const {
  return _isActive || (_isDragWheelieActive && _game->IsKeepLine && _finger->IsHeld());
}

void MotoWheelie::OnUpdate() {
  // How fast the bike's collider follows the raised front of the bike up and down, 1/s.
  constexpr float CapsuleSpeed = 10;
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

engine::Routine MotoWheelie::Spray(float seconds) {
  constexpr engine::Vector3 BelowRearWheel{0, 0.1f, -0.75f};
  constexpr float FadeTime = 2;  // time until the last particles of a wheelie are gone, s
  if (!wheelieEffect) co_return;
  const engine::Ref<engine::SceneObject> effect = object.Child("WheelieEffect", wheelieEffect);
  effect->transform.SetLocalPosition(BelowRearWheel);
  const auto spray = effect->Get<engine::ParticleSystem>();
  spray->Play(false);
  co_await engine::Seconds(seconds);
  spray->Stop(false);
  co_await engine::Seconds(FadeTime);
  effect->Destroy();
}

void MotoWheelie::Tilt(float degrees, float speed) {
  // Negative angles raise the front of the bike.
  const auto target = engine::FromEuler(-degrees, 0, 0);
  auto& tilted = rotationPoint->transform;
  tilted.SetLocalRotation(engine::Lerp(tilted.LocalRotation(), target, Time::Delta() * speed));
}

}  // namespace game
