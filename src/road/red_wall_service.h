// The walls at both sides of a road. The left wall glows red when a bike comes near. If the bike
// jumps there, the glow reaches higher. Invisible solid walls on both sides stop bikes.
#pragma once
#include <memory>
#include <span>

#include "engine/render/material.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace engine {
class MeshBuilder;
}
namespace game {

class LevelRoadService;
class StaticDataService;

class RedWallService {
 public:
  RedWallService(engine::World& world, LevelRoadService& road, StaticDataService& staticData);

  /// Builds the walls of a new level, for a little more than `length` m from `startDistance`. The
  /// walls are deleted together with the level's scene.
  void Build(float startDistance, float length);
  /// Moves the walls on the left to the border of this kind of road.
  void Set(LineCount lines);
  // Show and hide the red light. The solid walls stay.
  void Enable() { SetVisible(true); }
  void Disable() { SetVisible(false); }
  /// Sets the brightness of the lower part of the red wall, 0 to 1.
  void SetAlpha(float alpha) { _low.SetAlpha(alpha); }
  /// Sets the brightness of the upper part of the red wall, 0 to 1. It glows when a bike jumps.
  void SetBigAlpha(float alpha) { _high.SetAlpha(alpha); }
  /// Returns the smallest x to which a bike may steer, m.
  float LeftBorder() const { return _leftBorder; }

 private:
  /// The brightness of a wall at one height. Between two levels, it changes gradually.
  struct Level {
    float height;  // m above the road
    float strength;
  };
  /// A wall of light beside the road, built in pieces. The pieces are hidden while the wall is
  /// dark.
  struct Wall {
    std::shared_ptr<engine::Material> light;
    std::vector<engine::Ref<engine::SceneObject>> pieces;
    bool isEnabled = true;

    Wall();
    void SetAlpha(float alpha);
    void Show();
  };

  engine::SceneObject& BuildPiece(const Wall& wall, std::span<const Level> levels, float from,
                                  float to);
  /// Adds arrows to the wall. The arrows point ahead and make the player's speed visible.
  void AddArrows(engine::MeshBuilder& light, float from, float to) const;
  void BuildSides();
  void SetVisible(bool isVisible);

  engine::World& _world;
  LevelRoadService& _road;
  StaticDataService& _staticData;
  Wall _low, _high;
  engine::Ref<engine::SceneObject> _leftSide;
  float _leftBorder = -2.85f;
};

/// Lights the red wall as the player's bike comes near.
class RedWallIntensity : public engine::Component {
 public:
  void Constructor(RedWallService& walls, LevelRoadService& road) {
    _walls = &walls;
    _road = &road;
  }

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  RedWallService* _walls = nullptr;
  LevelRoadService* _road = nullptr;
};

}  // namespace game
