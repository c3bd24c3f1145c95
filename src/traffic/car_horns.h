// The horns of all cars. They belong to the level, not to a car, so that a horn is heard to its end
// even if its car is already back in the pool.
#pragma once
#include "engine/audio/audio_source.h"
#include "engine/scene/scene.h"

namespace game {

class CarEnemy;

class CarHorns : public engine::Component {
 public:
  // Set by the template that builds this object. The number of sources limits how many cars can
  // honk at once.
  std::vector<engine::Ref<engine::AudioSource>> sources;
  std::vector<engine::AudioClip> clips;

  /// Plays the next sound of a horn, deeper for larger cars. Does nothing if all sources are in
  /// use.
  void Honk(CarEnemy& car, float durationFactor);
  /// Ends the horn shortly after the car was hit.
  void Silence(const CarEnemy& car);

 protected:
  void OnUpdate() override;

 private:
  struct Sounding {
    engine::Ref<engine::AudioSource> source;
    engine::Ref<CarEnemy> car;
    int generation;
    engine::Vector3 velocity;  // m/s; keeps the sound moving after the car was removed
    bool isOver = false;
  };

  engine::Routine Sound(engine::Ref<engine::AudioSource> source, float durationFactor);
  engine::Routine StopSoon(engine::Ref<engine::AudioSource> source);
  engine::Routine FadeOut(engine::Ref<engine::AudioSource> source);

  std::vector<Sounding> _sounding;
  size_t _honks = 0;
};

}  // namespace game
