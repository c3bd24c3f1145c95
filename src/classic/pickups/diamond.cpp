#include "classic/pickups/diamond.h"

#include "classic/pickups/coin_counter.h"
#include "engine/physics/physics.h"
#include "race/race.h"
#include "sound/sound_effect_service.h"
#include "sound/vibration_service.h"

namespace classic {

void Diamond::Constructor(CoinCounter& counter, game::Race& race, game::SoundEffectService& sounds,
                          game::VibrationService& vibration) {
  _counter = &counter;
  _race = &race;
  _sounds = &sounds;
  _vibration = &vibration;
}

/// Gives the gems or the ticket to the player who touches them. The bike has several colliders, but
/// only the first one to touch them counts.
void Diamond::OnTriggerEnter(engine::Collider& other) {
  const auto body = other.Body();
  if (!gem || !body || engine::Ref(body->object) != _race->player) return;
  for (int i = 0; i < gems; ++i) _counter->Collect();
  if (gems == 0) _counter->CollectTicket();
  _sounds->GetCoin();
  _vibration->TransientHaptic(1);
  gem->Play(body->object);
  gem = nullptr;
  object.Destroy();
}

/// Turns all gems to the same angle, so that a row glitters.
void Diamond::OnUpdate() {
  constexpr float TurnSpeed = 120;  // degrees/s
  const auto angle = static_cast<float>(std::fmod(engine::Time::Now() * TurnSpeed, 360));
  if (gem) gem->transform.SetLocalEuler({0, angle, 0});
}

}  // namespace classic
