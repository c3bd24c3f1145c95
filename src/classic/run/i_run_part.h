// A part of a run, such as the gates, the clock, the police or the HUD. Each part is a component in
// the template "Classic/Run" (scenes/run.cpp). Parts start in the order in which the template lists
// them.
//
//   class Gate : public engine::Component, public IRunPart { … };
#pragma once
#include "classic/rules/game_type.h"
#include "engine/async/task.h"

namespace classic {

class IRunPart {
 public:
  virtual ~IRunPart() = default;

  /// Prepares the part. The bikes are already at the start, still hidden by the loading screen. New
  /// components can be added to the bikes here.
  virtual void Begin() {}
  /// Delays the start until the task is done, for example for a shop or a countdown. The bikes are
  /// visible but cannot move yet.
  virtual engine::Task<> BeforeStart() { return engine::Task<>::Finished(); }
  /// Called when the run has ended. The reward is paid right after this, so add the part's share
  /// here. To open a window, wait for Run::Ended.
  virtual void End(GameResult result) {}
};

}  // namespace classic
