// When the time is up or the bike is wrecked, the bike rolls on without power. The run ends when
// the bike stands still, or after a few seconds, because other vehicles may keep pushing it.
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
  float longest = 7;  // the run ends after this time, even if the bike still rolls, s

  void Constructor(game::Race& race, Run& run);

 protected:
  void OnUpdate() override;

 private:
  game::Race* _race = nullptr;
  Run* _run = nullptr;
  float _rollTime = 0;  // time since the bike lost its power, s
};

}  // namespace classic
