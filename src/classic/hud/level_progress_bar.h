// The way to the next gate: the player's bar with his plate on it, and below it one for each rival
// in his own colour. Who is out blinks away.
#pragma once
#include <vector>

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
    engine::Ref<engine::Rectangle> filler, mark;  // the mark stands where it ends
  };

  // --- set by the template
  std::vector<Bar> bars;  // the player's first
  engine::Ref<engine::Rectangle> gate;
  engine::Ref<engine::Rectangle> best;  // how far he ever came
  engine::Ref<engine::Text> bestText;

  void Constructor(game::Race& race) { _race = &race; }

  /// The bikes are there: from now on it follows them.
  void StartProgressBar();
  /// From here to the next gate, m along the road.
  void SetGate(float from, float to);
  /// So many metres from `start`; 0: he was never here.
  void SetBest(float start, float metres);

 protected:
  void OnUpdate() override;

 private:
  struct Rider {
    engine::Ref<engine::SceneObject> bike;
    bool isDrawn = true;
  };
  float ProgressOf(const Rider& rider) const;
  void StopDrawCar(size_t number);
  engine::Routine BlinkOut(Bar bar);

  game::Race* _race = nullptr;
  std::vector<Rider> _riders;  // as many as there are bars for
  float _from = 0, _to = 1;
  float _best = 0;
};

}  // namespace classic
