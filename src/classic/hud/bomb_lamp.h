// The bomb's lamp beside the clock: it blinks ever faster, in a colour that says how much time is
// left. The last seconds are heard, and the very last ones rise.
#pragma once
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class RunClock;

/// Which colour so much time has.
struct TimerColorChoicer {
  engine::Color main, alarm, critical;
  float alarmTime = 30, criticalTime = 15;  // s: from there on

  engine::Color GetColor(float time) const {
    return time <= criticalTime ? critical : time <= alarmTime ? alarm : main;
  }
};

class BombLamp final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Rectangle> lamp, glow;
  engine::Ref<engine::AudioSource> sound;
  engine::AudioClip tick;
  TimerColorChoicer colors;
  float calmTime = 30;  // s: with more left it does not blink
  float ticksTime = 5;  // s: with less left it is heard

  void Constructor(RunClock& clock) { _clock = &clock; }

 protected:
  void OnUpdate() override;

 private:
  void Tick(float left);

  RunClock* _clock = nullptr;
  float _beat = 0;  // 0 to 1, from one flash to the next
  int _ticksLeft = 0;
};

}  // namespace classic
