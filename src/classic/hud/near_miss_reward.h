// "+30" beside the rider, on the side where an oncoming car has just gone by. Several soon after
// one another add up. In a chase and against the clock nobody has eyes for it.
#pragma once
#include "engine/scene/scene.h"

namespace game {
class PickCoinsInfoViewer;
class Race;
}  // namespace game

namespace classic {

class PlayedLevel;
class Run;

class NearMissReward_renderer final : public engine::Component {
 public:
  void (*drawLabel)(engine::SceneObject&) = nullptr;  // set by the template
  float aside = 0.8f;                                 // m from the bike's middle

  void Constructor(game::Race& race, Run& run, PlayedLevel& played) {
    _race = &race;
    _run = &run;
    _played = &played;
  }

  void ShowRewardOnCar(int reward);

 private:
  bool CanShow() const;
  /// 1: right, -1: left.
  float SideOfNearestCar() const;

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  engine::Ref<game::PickCoinsInfoViewer> _label;
};

}  // namespace classic
