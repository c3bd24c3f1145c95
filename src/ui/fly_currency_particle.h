// Icons of a currency that fly to a target, for example coins to the counter of the player's money.
// They fly in a curve, speed up, and shrink as they arrive.
//
//   coins.GenerateParticle(8);
//   co_await Until([&] { return !coins.IsFlying(); });
#pragma once
#include <vector>

#include "data/type_ids.h"
#include "engine/scene/scene.h"
#include "engine/ui/ui.h"

namespace game {

class StaticDataService;

class FlyCurrencyParticleGenerator : public engine::Component {
 public:
  // --- set by the template
  CurrencyTypeId currency = CurrencyTypeId::Money;
  engine::Ref<engine::Rectangle> source;  // icons start in the middle of this element
  engine::Ref<engine::Rectangle> target;
  engine::Ref<engine::Rectangle> sky;  // parent of the icons, for example the whole HUD
  float size = 110;                    // width and height of an icon, units
  engine::Vector2 speed{700, 1000};    // lowest and highest speed of an icon, units/s
  engine::Vector2 scale{0.5f, 0.6f};

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  void GenerateParticle(int count);
  bool IsFlying() const;

  /// Reported each time an icon arrives.
  engine::Event<> Arrived;

 protected:
  void OnLateUpdate() override;
  void OnDisabled() override;

 private:
  struct Particle {
    engine::Ref<engine::Image> image;  // switched off while the icon is not flying
    float way = 0;                     // distance from start to target, units
    float speed = 0, scale = 0;
    float side = 0;  // side to which the icon's path curves: -1 or 1
  };
  Particle& Take();
  void Fly(Particle& particle);

  StaticDataService* _staticData = nullptr;
  std::vector<Particle> _particles;
};

}  // namespace game
