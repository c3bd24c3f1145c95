// The sides of a level's road. A red wall of light marks the left one where the level has it; it
// shines up as a bike comes near, and higher before one that flies there. Behind it, and on the
// right, stand endless walls that nothing passes.
#pragma once
#include <memory>
#include <span>
#include <vector>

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

  /// New walls for the level that was just loaded: `length` m from `startDistance`, and a little
  /// on. They belong to its scene.
  void Build(float startDistance, float length);
  /// Moves them to the left border of a road with so many lanes.
  void Set(LineCount lines);
  // Only the red light; the solid sides stay.
  void Enable() { SetVisible(true); }
  void Disable() { SetVisible(false); }
  /// Of the wall that a rider on the road sees, 0 to 1.
  void SetAlpha(float alpha) { _low.SetAlpha(alpha); }
  /// Of the high one above it.
  void SetBigAlpha(float alpha) { _high.SetAlpha(alpha); }
  /// Where a bike may steer to, at the left, m.
  float LeftBorder() const { return _leftBorder; }

 private:
  struct Band {
    float low, high, strength;  // m above the road, and how bright
  };
  /// In pieces; none is drawn while it does not shine.
  struct Wall {
    std::shared_ptr<engine::Material> light;
    std::vector<engine::Ref<engine::SceneObject>> pieces;
    bool isEnabled = true;

    Wall();
    void SetAlpha(float alpha);
    void Show();
  };

  engine::SceneObject& BuildPiece(const Wall& wall, std::span<const Band> bands, float from,
                                  float to);
  /// They make speed visible, and say which way the road goes on.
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

/// On the player's bike: the wall glows as he comes near.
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
