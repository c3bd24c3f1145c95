// Leads from a run that is over back to the menu.
#pragma once
#include "classic/run/run.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"

namespace game {
class GameStateMachine;
}

namespace classic {

class WayBack final : public engine::Component {
 public:
  float wait = 3;  // s in which the bike rolls out

  void Constructor(Run& run, game::GameStateMachine& machine);

 private:
  void Ended(GameResult) { Leave(); }
  engine::Routine Leave();

  game::GameStateMachine* _machine = nullptr;
};

}  // namespace classic
