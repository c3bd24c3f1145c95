// The road from above, on which all levels lie one behind the other. A loading screen shows the
// piece that is ridden next, and as much of it is lit as has been loaded.
#pragma once
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace classic {

class HeistManager;
class JobManager;
class PlayedLevel;

class RoadMap final : public engine::Rectangle {
 public:
  int levels = 0;  // that lie before this piece

  /// A point on the road: 0 is the start, 1 the finish. Units from the lower left corner.
  engine::Vector2 PointAt(float share) const;

 protected:
  void Paint(engine::Brush& brush) const override;
};

/// Puts the signs onto the road: where one starts, where it ends, and what waits between.
class LoadingStartFinishSetter final : public engine::Component {
 public:
  // --- set by the template; they stand on the road with their feet
  engine::Ref<RoadMap> map;
  std::vector<engine::Ref<game::Plate>> plates;     // start, finish; or the stages of a heist
  std::vector<engine::Ref<engine::Image>> ticks;    // one on each: a stage that is done
  engine::Ref<engine::Rectangle> you, gate, siren;  // `you`: on a plate without a number
  engine::Animation<"Open"> animator;

  void Constructor(PlayedLevel& played, HeistManager& heist, JobManager& jobs) {
    _played = &played;
    _heist = &heist;
    _jobs = &jobs;
  }

  void Set();

 private:
  void Stand(engine::Rectangle& sign, float share) const;
  /// A number below 1 is not written.
  void Display(size_t plate, int number, float share, game::PlateKind kind) const;

  PlayedLevel* _played = nullptr;
  HeistManager* _heist = nullptr;
  JobManager* _jobs = nullptr;
};

}  // namespace classic
