// Red and blue in turn, and its howl. It is silent until it is switched on.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/render/ground_glow.h"
#include "engine/scene/scene.h"

namespace classic {

class Siren : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::GroundGlow> red, blue;
  engine::Ref<engine::AudioSource> howl;
  float change = 0.16f;  // s

  void SetHowls(bool howls) { howls ? howl->Play() : howl->Stop(); }

 protected:
  void OnUpdate() override {
    const bool isRed = std::fmod(engine::Time::Now(), 2. * change) < change;
    red->SetEnabled(isRed);
    blue->SetEnabled(!isRed);
  }
};

}  // namespace classic
