// The road around the player from above: rivals and police beside him, the next gate, and a star
// for each police bike that chases him. Ten metres ahead are fifteen units.
#pragma once
#include <vector>

#include "engine/async/routine.h"
#include "engine/scene/scene.h"
#include "ui/kit/kit.h"

namespace game {
class Race;
class WorldLoop;
}  // namespace game

namespace classic {

class PoliceMind;
class Run;
class RunClock;

/// Lanes and houses, which pass by.
class RadarRoad final : public engine::Rectangle {
 public:
  float way = 0;  // m that the player has ridden

 protected:
  void Paint(engine::Brush& brush) const override;
};

class GamePlayRadar final : public engine::Component {
 public:
  static constexpr float Scale = 1.5f;      // units a metre, along the road
  static constexpr float Across = 5;        // so much more across it
  static constexpr float PlayerFoot = 130;  // units from the lower edge

  struct Blip {
    engine::Ref<engine::Rectangle> place;
    engine::Ref<engine::Image> shield;  // of the police; none of a rival
  };

  // --- set by the template; there may be more than bikes
  engine::Ref<engine::Rectangle> player, gate;
  engine::Ref<RadarRoad> road;
  std::vector<Blip> rivals, police;
  std::vector<engine::Ref<engine::Image>> stars;
  engine::Animation<"RadarEnemy_LoockAt"> animator;  // somebody begins to chase
  float hand = 1;  // -1: the picture is mirrored, and so is what lies on the road

  void Constructor(game::Race& race, Run& run, RunClock& clock, game::WorldLoop& loop);

  /// Where a bike stands, seen from the player: units to the right and up.
  static engine::Vector2 OffsetOf(engine::Vector3 bike, engine::Vector3 player);

 protected:
  void OnUpdate() override;

 private:
  void Place(const Blip& blip, const engine::Ref<engine::SceneObject>& bike) const;
  void UpdatePoliceStars();

  game::Race* _race = nullptr;
  Run* _run = nullptr;
  RunClock* _clock = nullptr;
  game::WorldLoop* _loop = nullptr;
  int _chasing = 0;
};

}  // namespace classic
