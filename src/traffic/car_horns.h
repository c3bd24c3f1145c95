// The horns of all cars. They hang on the level, not on a car: a horn is heard to its end although
// its car has long gone by and is back in the pool.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;

class CarHorns : public engine::Component {
 public:
  // Set by the template: as many honk at once.
  std::vector<engine::Ref<engine::AudioSource>> sources;
  std::vector<engine::AudioClip> clips;

  /// The clips take turns; the larger the car, the deeper. With all horns in use it stays silent.
  void Honk(CarEnemy& car, float durationFactor);
  /// It has been hit by whom it honked at: that ends it in a moment.
  void Silence(const CarEnemy& car);

 protected:
  void OnUpdate() override;

 private:
  struct Sounding {
    engine::Ref<engine::AudioSource> source;
    engine::Ref<CarEnemy> car;
    int generation;
    engine::Vector3 velocity;  // m/s: so it goes on without its car
    bool isOver = false;
  };

  engine::Routine Sound(engine::Ref<engine::AudioSource> source, float durationFactor);
  engine::Routine StopSoon(engine::Ref<engine::AudioSource> source);
  engine::Routine FadeOut(engine::Ref<engine::AudioSource> source);

  std::vector<Sounding> _sounding;
  size_t _honks = 0;
};

}  // namespace game
