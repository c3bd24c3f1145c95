// The sides of a level's road. A red wall of light marks the left one where the level has it; it
// shines up as a bike comes near. Behind it, and on the right, stand endless walls that nothing
// passes.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/material.h"
#include "engine/scene/scene.h"
#include "world/lanes.h"

namespace world {

class ILevelRoadService;

class IRedWallService {
 public:
  virtual ~IRedWallService() = default;

  /// New walls for the level that was just loaded: `length` m from `startDistance`, and a little
  /// on. They belong to its scene.
  virtual void Build(float startDistance, float length) = 0;
  /// Moves them to the left border of a road with so many lanes.
  virtual void Set(traffic::LineCount lines) = 0;
  // Only the red light; the solid sides stay.
  virtual void Enable() = 0;
  virtual void Disable() = 0;
  /// 0 to 1
  virtual void SetAlpha(float alpha) = 0;
  /// Where a bike may steer to, at the left, m.
  virtual float LeftBorder() const = 0;
};

class RedWallService : public IRedWallService {
 public:
  RedWallService(engine::World& world, ILevelRoadService& road);

  void Build(float startDistance, float length) override;
  void Set(traffic::LineCount lines) override;
  void Enable() override { SetVisible(true); }
  void Disable() override { SetVisible(false); }
  void SetAlpha(float alpha) override { _light->tint.a = engine::Clamp01(alpha); }
  float LeftBorder() const override { return _leftBorder; }

 private:
  void BuildPiece(float from, float to);
  void BuildSides();
  void SetVisible(bool isVisible);

  engine::World& _world;
  ILevelRoadService& _road;
  std::shared_ptr<engine::Material> _light;
  std::vector<engine::Ref<engine::SceneObject>> _walls;
  engine::Ref<engine::SceneObject> _leftSide;
  float _leftBorder = -2.85f;
};

/// On the player's bike: the wall glows as he comes near.
class RedWallIntensity : public engine::Component {
 public:
  void Constructor(IRedWallService& walls) { _walls = &walls; }

 protected:
  void OnUpdate() override;
  void OnDisabled() override { _walls->SetAlpha(0); }

 private:
  IRedWallService* _walls = nullptr;
};

}  // namespace world
