// Ends the run after the time is up or the bike is wrecked. The bike rolls on without power. The
// run ends when it stands still, or after a few seconds at the latest, because others may push the
// bike on.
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
  float longest = 7;  // s until the run ends in any case

  void Constructor(game::Race& race, Run& run);

 protected:
  void OnUpdate() override;

 private:
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  float _rolls = 0;  // s since the bike lost its power
};

}  // namespace classic
