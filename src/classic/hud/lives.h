// Shows how many falls the run still allows, with a helmet for each. After a fall the lost helmet
// flashes, and a text says how many are left.
#pragma once

#include "classic/run/i_run_part.h"
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class Race;
class StaticDataService;
}  // namespace game

namespace classic {

class LivesView final : public engine::Component, public IRunPart {
 public:
  // --- set by the template
  std::vector<engine::Ref<engine::Image>> helmets;  // the last helmet disappears first
  engine::Ref<engine::Text> words;
  engine::Animation<"Lost"> animator;

  void Constructor(game::Race& race, game::StaticDataService& staticData);

  void Begin() override { Show(); }
  int Left() const;

 private:
  void Revived(engine::Ref<engine::SceneObject> bike);
  void Show();

  game::Race* _race = nullptr;
  game::StaticDataService* _staticData = nullptr;
};

}  // namespace classic
