// Shows how many trophies the player has won or lost in a race. The code calls trophies "cups",
// too, but they are not the cups that buy outfits. Trophies cannot be spent.
#pragma once
#include "engine/animation/animation.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class PersistenceProgressService;
class PlayerCupService;
class Race;
class TextCountRenderer;

class CupsChangerView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<TextCountRenderer> cupsCountBar;
  engine::Ref<engine::Text> changedValueText;
  engine::Animation<"Change"> animator;

  void Constructor(Race& race, PlayerCupService& cups, PersistenceProgressService& progress);

 protected:
  void OnStart() override;

 private:
  engine::Routine ShowChange();

  Race* _race = nullptr;
  PlayerCupService* _playerCupService = nullptr;
  PersistenceProgressService* _progressService = nullptr;
};

}  // namespace game
