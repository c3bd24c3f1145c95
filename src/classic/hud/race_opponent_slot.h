// Shows a rival's name and flag during a race, in the colour of the rival's progress bar. Rivals
// who were knocked out are crossed out.
#pragma once
#include "classic/run/i_run_part.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class Race;
class StaticDataService;
}  // namespace game

namespace classic {

class FoundRivals;

class RaceOpponentSlotUI final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  size_t number = 0;  // index of the rival, from 0
  engine::Ref<engine::Rectangle> all;
  engine::Ref<engine::Text> name;
  engine::Ref<engine::Image> flag, cross;  // `cross` is hidden until the rival is knocked out
  engine::Ref<engine::Rectangle> mark;     // spot in the rival's colour

  void Constructor(game::Race& race, FoundRivals& rivals, game::StaticDataService& staticData);

  void Begin() override;

 protected:
  void OnUpdate() override;

 private:
  game::Race* _race = nullptr;
  FoundRivals* _rivals = nullptr;
  game::StaticDataService* _staticData = nullptr;
  engine::Ref<engine::SceneObject> _bike;
};

}  // namespace classic
