// The siren of a police bike, with red and blue lights and a howl. Starts switched off.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/render/ground_glow.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class Race;
}

namespace classic {

class Run;

class Siren : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::GroundGlow> red, blue;
  engine::Ref<engine::AudioSource> howl;
  float change = 0.16f;  // how long each colour shines before the other one does, s
  float size = 0.22f;    // size of a lamp, m; far away, lamps are drawn larger

  void SetHowls(bool howls) { howls ? howl->Play() : howl->Stop(); }

 protected:
  void OnUpdate() override;
};

/// Shows red and blue light at the sides of the screen while police are behind the player. The
/// light grows stronger as the police come closer.
class SirenLight : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> red, blue;
  float reach = 60;  // the light is visible if the police are at most this far behind the player, m

  void Constructor(game::Race& race, Run& run);

 protected:
  void OnUpdate() override;

 private:
  float Nearest() const;

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  float _strength = 0;
};

}  // namespace classic
