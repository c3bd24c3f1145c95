// The lamp of the bomb beside the clock. It blinks faster as time runs out, and its colour shows
// how much time is left. In the last seconds it also ticks, with a rising pitch.
#pragma once
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class RunClock;

/// The lamp's colours for the time left.
struct TimerColorChoicer {
  engine::Color main, alarm, critical;
  float alarmTime = 30, criticalTime = 15;  // time left at which the colour changes, s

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
  float calmTime = 30;  // the lamp starts to blink when this much time is left, s
  float ticksTime = 5;  // the bomb starts to tick when this much time is left, s

  void Constructor(RunClock& clock) { _clock = &clock; }

 protected:
  void OnUpdate() override;

 private:
  void Tick(float left);

  RunClock* _clock = nullptr;
  float _beat = 0;  // progress to the next flash, from 0 to 1
  int _ticksLeft = 0;
};

}  // namespace classic
