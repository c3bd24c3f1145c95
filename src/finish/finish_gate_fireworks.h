// Fires rockets and confetti at the finish after the player has won or narrowly lost.
#pragma once
#include <vector>

#include "engine/audio/audio_source.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene.h"

namespace game {

class Race;

class FinishGateFireworks : public engine::Component {
 public:
  // --- set by the template
  // The particles of the bursts, one system for each rocket.
  std::vector<engine::Ref<engine::ParticleSystem>> firework;
  engine::Ref<engine::ParticleSystem> confetti;
  std::vector<engine::Ref<engine::AudioSource>> audioSources;
  std::vector<engine::AudioClip> shotSounds;
  engine::AudioClip finishSound;

  float waitForStartTimer = 0.05f;  // seconds until the first salvo
  float shotsTimeDelay = 0.1f;      // seconds between two rockets of a salvo
  float timeDelayToNext = 0.25f;    // seconds between two salvos
  int zalpCount = 6;                // number of salvos
  float height[2] = {22, 44};       // lowest and highest burst, measured from this object, m
  float spread = 9;                 // farthest that a rocket flies to each side, m
  float hearing = 160;              // from this distance on, shots have a quarter of the volume, m

  void Constructor(Race& race) { _race = &race; }

 protected:
  void OnCreated() override;

 private:
  void RaceEnded();
  engine::Routine Fire();
  void PlayShot(engine::ParticleSystem& rocket);
  void Play(const engine::AudioClip& clip, float volume);

  Race* _race = nullptr;
  engine::Routine _firing;
};

}  // namespace game
