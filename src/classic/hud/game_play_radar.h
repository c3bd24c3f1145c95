// A small map of the road around the player. It shows rivals, police and the next gate, and a red
// star for each police bike that chases the player.
#pragma once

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

/// The lanes and houses of the map. They move past as the player rides.
class RadarRoad final : public engine::Rectangle {
 public:
  float way = 0;  // distance ridden by the player, m

 protected:
  void Paint(engine::Brush& brush) const override;
};

class GamePlayRadar final : public engine::Component {
 public:
  static constexpr float Scale = 1.5f;  // one metre of road is this long on the map, units
  // Distances across the road are drawn this many times larger than along it.
  static constexpr float Across = 5;
  // Distance from the lower edge of the map to the player, units.
  static constexpr float PlayerFoot = 130;

  struct Blip {
    engine::Ref<engine::Rectangle> place;
    engine::Ref<engine::Image> shield;  // shown if the bike belongs to the police
  };

  // --- set by the template; may have more marks than there are bikes
  engine::Ref<engine::Rectangle> player, gate;
  engine::Ref<RadarRoad> road;
  std::vector<Blip> rivals, police;
  std::vector<engine::Ref<engine::Image>> stars;
  // Plays when another police bike starts to chase.
  engine::Animation<"RadarEnemy_LoockAt"> animator;
  float hand = 1;  // -1 if the screen is mirrored, else 1

  void Constructor(game::Race& race, Run& run, RunClock& clock, game::WorldLoop& loop);

  /// Returns a bike's place on the map, in units: x to the right of the road's middle, y up from
  /// the player.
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
