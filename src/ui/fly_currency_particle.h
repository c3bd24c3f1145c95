// Icons of a currency that fly from here to where it goes: money into the purse. They swing out to
// one side, grow quicker on the way and shrink as they arrive.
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
  engine::Ref<engine::Rectangle> source;  // they start in its middle
  engine::Ref<engine::Rectangle> target;
  engine::Ref<engine::Rectangle> sky;  // they are drawn in here, above all that is in it
  float size = 110;                    // units
  engine::Vector2 speed{700, 1000};    // units/s: from, to
  engine::Vector2 scale{0.5f, 0.6f};

  void Constructor(StaticDataService& staticData) { _staticData = &staticData; }

  void GenerateParticle(int count);
  bool IsFlying() const;

  /// One has arrived.
  engine::Event<> Arrived;

 protected:
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  struct Particle {
    engine::Ref<engine::Image> image;  // switched off while it waits for its next flight
    float way = 0;                     // units, from where it started
    float speed = 0, scale = 0;
    float side = 0;  // it swings to: -1 or 1
  };
  Particle& Take();
  void Fly(Particle& particle);

  StaticDataService* _staticData = nullptr;
  std::vector<Particle> _particles;
};

}  // namespace game
