// What the needle has earned at GO: so much more push, or less, and how long it lasts.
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

  /// `boost` is a factor on the push. A start that was neither good nor bad shows nothing.
  void Startup(game::ZoneType zone, float boost, float seconds);

 private:
  engine::Routine RunDown(float seconds);

  engine::Routine _runningDown;
};

}  // namespace classic
