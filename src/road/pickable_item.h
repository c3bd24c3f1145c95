// An item on the road, such as a coin, nitro or a shield. The player collects it by riding through
// it. money/pickable_collector.h decides what it is worth.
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

/// A part of an item that flies ahead of the bike and back into it when the item is collected.
class PickableItemGet : public engine::Component {
 public:
  // --- set by the template
  float flyTime = 0.4f;  // time in which a collected item flies to the bike, s
  /// The farthest point to which a collected item flies, in metres right, up and ahead of its
  /// start. The point is low, so that the item does not hide the helmet and the road.
  engine::Vector3 offsetPoser{-1.5f, -0.1f, 3};
  engine::Curve xFlyCurve{{0, 0}, {0.4f, 1}, {1, 0}}, yFlyCurve = xFlyCurve, zFlyCurve = xFlyCurve;
  engine::Curve scaleCurve{{0, 0.7f}, {0.5f, 0.6f}, {1, 0.1f}};
  /// Lets each part of a collected item fly its own random way. Used for heaps of coins.
  bool randomizeFly = false;
  /// Particles shown when the item is collected. Must be on this part, because the rest of the item
  /// disappears.
  engine::Ref<engine::ParticleSystem> getEffect;

  /// Lets a part of the collected item fly to the bike. From now on this part belongs to the bike,
  /// so the item can be deleted.
  void Play(engine::SceneObject& collectorCar);

 private:
  engine::Routine Fly();
};

/// An item on the road. Far ahead of the player the item lies low, so that it does not hide cars.
/// It rises as the player comes near.
class PickableItem : public engine::Component {
 public:
  // --- set by the template
  PickableTypeId type = PickableTypeId::Coins;
  engine::Ref<engine::SceneObject> model;
  std::vector<engine::Ref<PickableItemGet>> getParts;
  float turnSpeed = 150;  // speed at which the item turns, degrees/s

  void Constructor(SoundEffectService& sounds, const Race& race) {
    _sounds = &sounds;
    _race = &race;
  }

  engine::Event<engine::SceneObject&> PickableCollected;
  /// Gives the item to this bike. Returns false if the item was already taken.
  bool Collect(engine::SceneObject& collectorCar);
  /// Hides the item while a car is close to it. A hidden item can still be collected.
  void MakeWay(bool isInTheWay) { _isInTheWay = isInTheWay; }

 protected:
  void OnUpdate() override;

 private:
  bool IsCurrency() const;
  /// Sets height, angle and size of the item's model. `distance`: m from the player to the item.
  void Show(float distance);

  SoundEffectService* _sounds = nullptr;
  const Race* _race = nullptr;
  bool _isCollected = false;
  bool _isInTheWay = false;
  float _shown = 1;  // size of the item's model; 0 is hidden, 1 is full size
};

}  // namespace game
