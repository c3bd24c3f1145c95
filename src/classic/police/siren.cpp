#include "classic/police/siren.h"

#include "classic/police/police_mind.h"
#include "classic/run/run.h"
#include "engine/render/camera.h"

namespace classic {

using engine::Time;

void Siren::OnUpdate() {
  constexpr float Dazzles = 0.012f;  // m of lamp size for each metre of distance to the camera
  const bool isRed = std::fmod(Time::Now(), 2. * change) < change;
  red->SetEnabled(isRed);
  blue->SetEnabled(!isRed);
  const auto camera = world.Find<engine::Camera>();
  if (!camera) return;
  const float away = engine::Distance(camera->transform.Position(), transform.Position());
  red->size = blue->size = std::max(size, Dazzles * away);
}

void SirenLight::Constructor(game::Race& race, Run& run) {
  _race = &race;
  _run = &run;
}

/// Returns how close the nearest police bike is behind the player: 1 at the rear wheel, 0 if there
/// is none.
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
  constexpr float Change = 2.5f, Turn = 9;  // change of brightness in 1/s, flashing in rad/s
  if (!_race->player) return;
  _strength = engine::MoveTowards(_strength, Nearest(), Change * Time::Delta());
  const float wave = std::sin(static_cast<float>(Time::Now()) * Turn);
  red->alpha = _strength * std::max(0.f, wave);
  blue->alpha = _strength * std::max(0.f, -wave);
}

}  // namespace classic
