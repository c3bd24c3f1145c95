// Protects the player after a crash or a fall. The bike returns in a lane of the player's direction
// and flickers. For two seconds, the player cannot crash. Rivals have no such protection.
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
class RoadHazards;

class SafeReturn : public engine::Component {
 public:
  static constexpr float Duration = 2;  // how long the player cannot crash, s

  // --- set by the template
  engine::Ref<MotoDeath> death;

  void Constructor(Race& race, LevelDescriptionService& levels, RoadHazards& hazards,
                   engine::Physics& physics);

  /// Removes trains and falling stones near `place`. Then returns a point on the ground near
  /// `place`, in the nearest lane of the player's direction. If an obstacle still closes that lane,
  /// the point is just past the obstacle.
  engine::Vector3 MakeSafePlaceNear(engine::Vector3 place);
  /// Starts the protection and the flickering.
  void Begin();

 protected:
  void OnDisabled() override { Show(); }

 private:
  engine::Routine Flicker();
  void Fade();
  void Show();

  Race* _race = nullptr;
  LevelDescriptionService* _levels = nullptr;
  RoadHazards* _hazards = nullptr;
  engine::Physics* _physics = nullptr;
  engine::Routine _flicker;
  std::vector<engine::Ref<engine::SceneRenderer>> _faint;
};

}  // namespace game
