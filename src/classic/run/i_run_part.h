// A part of a run, such as the gates, the clock, the police or the HUD. Each part is a component of
// the template "Classic/Run" (scenes/run.cpp). Parts start in the order of the template.
//
//   class Gate : public engine::Component, public IRunPart { … };
#pragma once
#include "classic/rules/game_type.h"
#include "engine/async/task.h"

namespace classic {

class IRunPart {
 public:
  virtual ~IRunPart() = default;

  /// Prepares the part. The bikes stand at the start, still hidden by the loading screen, and can
  /// get components here.
  virtual void Begin() {}
  /// Delays the start until the task is done, for example for a shop or a countdown. The bikes are
  /// visible and cannot move yet.
  virtual engine::Task<> BeforeStart() { return engine::Task<>::Finished(); }
  /// The run has ended with `result`. The reward is paid right after this, so a part adds its share
  /// here. Windows must wait for Run::Ended.
  virtual void End(GameResult result) {}
};

}  // namespace classic
