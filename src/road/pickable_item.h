// Something on the road that the player collects by riding through it: a coin, nitro, a shield.
// What it is worth is the collector's affair; the item flashes and flies into his bike.
#pragma once
#include "data/type_ids.h"
#include "engine/animation/curve.h"
#include "engine/async/event.h"
#include "engine/scene/scene.h"

namespace engine {
class ParticleSystem;
}
namespace game {

class Race;
class SoundEffectService;

/// A part of an item: it flies ahead of the bike that took it, and back into it.
class PickableItemGet : public engine::Component {
 public:
  // --- set by the template
  float flyTime = 0.4f;  // s
  /// m; each at its curve's 1. Low: over his head they would hide helmet and road.
  engine::Vector3 offsetPoser{-0.9f, 0.3f, 4};
  engine::Curve xFlyCurve{{0, 0}, {0.4f, 1}, {1, 0}}, yFlyCurve = xFlyCurve, zFlyCurve = xFlyCurve;
  engine::Curve scaleCurve{{0, 0.7f}, {0.5f, 0.6f}, {1, 0.1f}};
  /// Each its own way: for heaps.
  bool randomizeFly = false;
  /// On this part: what stays on the road is out of sight at once.
  engine::Ref<engine::ParticleSystem> getEffect;

  /// It hangs on the bike from now on, whatever becomes of the item.
  void Play(engine::SceneObject& collectorCar);

 private:
  engine::Routine Fly();
};

/// Far ahead it lies on the road, and rises as the player comes: cars are seen above it.
class PickableItem : public engine::Component {
 public:
  // --- set by the template
  PickableTypeId type = PickableTypeId::Coins;
  engine::Ref<engine::SceneObject> model;
  std::vector<engine::Ref<PickableItemGet>> getParts;
  float turnSpeed = 150;  // degrees/s

  void Constructor(SoundEffectService& sounds, const Race& race) {
    _sounds = &sounds;
    _race = &race;
  }

  engine::Event<engine::SceneObject&> PickableCollected;
  /// By this bike. False if somebody already has it.
  bool Collect(engine::SceneObject& collectorCar);
  /// For a car: out of sight until told otherwise. It can still be collected.
  void MakeWay(bool isInTheWay) { _isInTheWay = isInTheWay; }

 protected:
  void OnUpdate() override;

 private:
  bool IsCurrency() const;
  /// `way`: m ahead of the player.
  void Show(float way);

  SoundEffectService* _sounds = nullptr;
  const Race* _race = nullptr;
  bool _isCollected = false;
  bool _isInTheWay = false;
  float _shown = 1;  // 0: out of sight
};

}  // namespace game
