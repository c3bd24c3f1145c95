// Puts the player back in a lane in the player's direction after a crash or a fall. For two seconds
// the player cannot crash, and the bike flickers. Rivals continue in the lane in which they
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

  /// Returns a point on the ground in the nearest lane in the player's direction.
  engine::Vector3 SafePlaceNear(engine::Vector3 place) const;
  /// Protects the player from now on, and makes the bike flicker.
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
