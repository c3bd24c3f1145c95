// The countdown before a run. The bikes wait while large numbers appear on a moon: 3, 2, 1. The
// usual moon in the sky is hidden meanwhile.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/async/routine.h"
#include "engine/audio/audio_clip.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class Waiter final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> screen;  // the countdown; hidden at first
  engine::Ref<engine::Text> figure;
  engine::Animation<"Rise", "Fall", "Set"> motion;
  engine::Ref<engine::AudioSource> sound;
  engine::AudioClip tick, start;
  int seconds = 3;

  engine::Task<> BeforeStart() override;

 private:
  void Show(std::string_view text, const engine::AudioClip& clip);
  engine::Routine HideLater();
};

}  // namespace classic
