// After a crash or a fall the player goes on in a lane that leads his way. For two seconds nothing
// throws him off again, and he flickers meanwhile. Rivals go on where they rode.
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

  /// On the ground of the nearest lane that leads his way.
  engine::Vector3 Beside(engine::Vector3 place) const;
  /// He sits there.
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
