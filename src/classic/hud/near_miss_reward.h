// Shows "+30" beside the rider after a near miss, on the side of the car. Rewards in quick
// succession are added up. Hidden during chases and runs against the clock, where it would
// distract.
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
  void (*drawLabel)(engine::SceneObject&) = nullptr;  // draws the label; set by the template
  float aside = 0.8f;  // distance from the bike to the label beside it, m

  void Constructor(game::Race& race, Run& run, PlayedLevel& played) {
    _race = &race;
    _run = &run;
    _played = &played;
  }

  void ShowRewardOnCar(int reward);

 private:
  bool CanShow() const;
  /// Returns 1 if the nearest car is on the right, -1 if it is on the left.
  float SideOfNearestCar() const;

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  PlayedLevel* _played = nullptr;
  engine::Ref<game::PickCoinsInfoViewer> _label;
};

}  // namespace classic
