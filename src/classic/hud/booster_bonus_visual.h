// Shows the result of the start duel: how much power the bike gains or loses, and for how long.
#pragma once
#include "duel/tachometer_zones.h"
#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace classic {

class BoosterBonusVisual final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> amount;
  engine::Ref<engine::Image> fire;
  engine::Ref<engine::Dashes> filler;
  engine::Animation<"BoosterUI_show", "BoosterUI_Hide"> motion;

  /// Shows how much power the bike gains or loses, and for how long. Shows nothing after an average
  /// start.
  void Startup(game::ZoneType zone, float boost, float seconds);

 private:
  engine::Routine RunDown(float seconds);

  engine::Routine _runningDown;
};

}  // namespace classic
