#include "classic/police/siren.h"

#include "classic/police/police_mind.h"
#include "classic/run/run.h"
#include "engine/render/camera.h"

namespace classic {

using engine::Time;

void Siren::OnUpdate() {
  // Least size of a lamp, as a share of its distance from the camera. Keeps distant lamps visible.
  constexpr float LampSizePerMetre = 0.012f;
  const bool isRed = std::fmod(Time::Now(), 2. * change) < change;
  red->SetEnabled(isRed);
  blue->SetEnabled(!isRed);
  const auto camera = world.Find<engine::Camera>();
  if (!camera) return;
  const float away = engine::Distance(camera->transform.Position(), transform.Position());
  red->size = blue->size = std::max(size, LampSizePerMetre * away);
}

void SirenLight::Constructor(game::Race& race, Run& run) {
  _race = &race;
  _run = &run;
}

/// Returns how close the police are behind the player. Returns 1 if they are right behind, and 0 if
/// they are farther away than `reach`.
float SirenLight::Nearest() const {
  float nearest = 0;
  for (const auto& bike : _run->police) {
    const auto mind = bike ? bike->Get<PoliceMind>() : nullptr;
    if (!mind || !mind->Chases()) continue;
    const float behind = _race->player->transform.Position().z - bike->transform.Position().z;
    if (behind > 0) nearest = std::max(nearest, 1 - behind / reach);
  }
  return nearest;
}

void SirenLight::OnUpdate() {
  constexpr float FadeSpeed = 2.5f;  // how fast the light grows stronger or weaker, 1/s
  constexpr float FlashSpeed = 9;    // how fast red and blue take turns, rad/s
  if (!_race->player) return;
  _strength = engine::MoveTowards(_strength, Nearest(), FadeSpeed * Time::Delta());
  const float wave = std::sin(static_cast<float>(Time::Now()) * FlashSpeed);
  red->alpha = _strength * std::max(0.f, wave);
  blue->alpha = _strength * std::max(0.f, -wave);
}

}  // namespace classic
