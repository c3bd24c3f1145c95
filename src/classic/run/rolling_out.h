// A bike without drive rolls out: its time is up, or it is a wreck. As soon as it stands the run is
// over, and in any case after a while: nobody waits for one that is pushed along.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"

namespace game {
class Race;
}

namespace classic {

class Run;

class RollingOut final : public engine::Component, public IRunPart {
 public:
  float longest = 7;  // s

  void Constructor(game::Race& race, Run& run);

 protected:
  void OnUpdate() override;

 private:
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  float _rolls = 0;  // s
};

}  // namespace classic
