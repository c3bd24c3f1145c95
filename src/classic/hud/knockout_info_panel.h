// Shows the player's place among the remaining riders of a knockout. Warns players in last place.
#pragma once
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace engine {
class Slab;
}

namespace classic {

class Knockouter;
class Run;

class KnockoutInfoPanel final : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> place;  // player's place, such as "2/4"
  engine::Ref<engine::Slab> panel;
  engine::Animation<"Warn", "GateRide"> animator;

  void Constructor(Run& run) { _run = &run; }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Run* _run = nullptr;
  engine::Ref<Knockouter> _knockouter;
  bool _isLast = false;
};

}  // namespace classic
