// A map of the road on a loading screen. All levels lie on one long road, and the map shows the
// next part of it. The road lights up as the level loads.
#pragma once

#include "engine/scene/scene.h"
#include "engine/ui/ui.h"
#include "ui/kit/kit.h"

namespace classic {

class HeistManager;
class JobManager;
class PlayedLevel;

class RoadMap final : public engine::Rectangle {
 public:
  int level = 0;  // the map shows the road of this level, counted from 0

  /// Returns a point on the road, in units from the lower left corner. `share` is 0 at the start
  /// and 1 at the finish.
  engine::Vector2 PointAt(float share) const;

 protected:
  void Paint(engine::Brush& brush) const override;
};

/// Puts signs on the map for the start, the finish, and the police between them.
class LoadingStartFinishSetter final : public engine::Component {
 public:
  // --- set by the template; the lower end of each sign touches the road
  engine::Ref<RoadMap> map;
  std::vector<engine::Ref<game::Plate>> plates;  // start and finish, or the stages of a heist
  // Ticks on the plates of a heist's stages. Each tick is shown when its stage is finished.
  std::vector<engine::Ref<engine::Image>> ticks;
  // `you`: an arrow on the first plate, shown if that plate is empty. `gate`: the sign for the
  // finish. `siren`: the sign for the police.
  engine::Ref<engine::Rectangle> you, gate, siren;
  engine::Animation<"Open"> animator;

  void Constructor(PlayedLevel& played, HeistManager& heist, JobManager& jobs) {
    _played = &played;
    _heist = &heist;
    _jobs = &jobs;
  }

  void Set();

 private:
  void Stand(engine::Rectangle& sign, float share) const;
  /// Shows a plate on the road. Leaves out the number if it is below 1.
  void Display(size_t plate, int number, float share, game::PlateKind kind) const;

  PlayedLevel* _played = nullptr;
  HeistManager* _heist = nullptr;
  JobManager* _jobs = nullptr;
};

}  // namespace classic
