// Puts the player in a lane of the player's own direction after a crash or a fall. For two seconds
// nothing can throw the rider off, and the bike flickers. Rivals go on in the lane where they
// crashed.
#pragma once
#include "engine/physics/physics.h"
#include "engine/scene/scene.h"

namespace engine {
class SceneRenderer;
}

namespace game {

class LevelDescriptionService;
class MotoDeath;
class Race;

class SafeReturn : public engine::Component {
 public:
  static constexpr float Duration = 2;  // s

  // --- set by the template
  engine::Ref<MotoDeath> death;

  void Constructor(Race& race, LevelDescriptionService& levels, engine::Physics& physics);

  /// Point on the ground in the nearest lane of the player's own direction.
  engine::Vector3 SafePlaceNear(engine::Vector3 place) const;
  /// Starts the protection and the flicker.
  void Begin();

 protected:
  void OnDisabled() override { Show(); }

 private:
  engine::Routine Flicker();
  void Fade();
  void Show();

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  engine::Physics* _physics = nullptr;
  engine::Routine _flicker;
  std::vector<engine::Ref<engine::SceneRenderer>> _faint;
};

}  // namespace game
