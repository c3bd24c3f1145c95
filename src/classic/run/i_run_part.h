// Whatever takes part in a run: gates, clock, police, HUD, who counts gems. A part is a component
// of the template "Classic/Run" (scenes/run.cpp), anywhere in it. They begin in the template's
// order.
//
//   class Gate : public engine::Component, public IRunPart { … };
#pragma once
#include "classic/rules/game_type.h"
#include "engine/async/task.h"

namespace classic {

class IRunPart {
 public:
  virtual ~IRunPart() = default;

  /// The bikes stand on the line; nobody sees them yet. Here a part puts its own onto them.
  virtual void Begin() {}
  /// Seen, and held on the line. The start waits until this is done: a shop, a countdown.
  virtual engine::Task<> BeforeStart() { return engine::Task<>::Finished(); }
  /// It is decided. What the run brings is paid right after this, so whoever owes something says so
  /// here. Windows wait for Run::Ended.
  virtual void End(GameResult result) {}
};

}  // namespace classic
