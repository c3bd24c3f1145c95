// Shows the progress to the next gate. The player's bar has a mark. Below the player's bar, each
// rival has a bar in their own colour. When a rival is knocked out, their bar blinks and
// disappears.
#pragma once
#include <array>

#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {
class Race;
}

namespace classic {

class LevelProgressBar final : public engine::Component {
 public:
  struct Bar {
    engine::Ref<engine::Rectangle> filler, mark;  // `mark` is at the end of `filler`
    engine::Ref<engine::SceneObject> bike;        // the rider's bike; set when the run begins
    bool isDrawn = false;
  };

  // --- set by the template
  std::array<Bar, 4> bars;  // the player's bar, then those of the rivals
  engine::Ref<engine::Rectangle> gate;
  engine::Ref<engine::Rectangle> best;  // mark at the player's best distance
  engine::Ref<engine::Text> bestText;

  void Constructor(game::Race& race) { _race = &race; }

  /// Starts to follow the bikes. Call this after the bikes were created.
  void StartProgressBar();
  /// Sets the stretch of road that a full bar stands for: from the last gate to the next one, in
  /// metres along the road.
  void SetGate(float from, float to);
  /// Sets the player's best distance on this level, in metres from `start`. 0 means none.
  void SetBest(float start, float metres);

 protected:
  void OnUpdate() override;

 private:
  engine::Routine BlinkOut(Bar bar);

  game::Race* _race = nullptr;
  float _from = 0, _to = 1;
  float _best = 0;
};

}  // namespace classic
