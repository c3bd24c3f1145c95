// Many short-lived specks: exhaust, sparks, spray, fireworks. The template describes them once;
// the game plays and stops them.
//
//   auto& sparks = bike.Child("Sparks").Add<ParticleSystem>();
//   sparks.look = {.rate = 0, .burst = 120, .life = {0.2f, 0.7f}, .speed = {6, 18}, .spread = 40,
//                  .size = {0.01f, 0.02f}, .color = Color::Hex(0xFFC070), .gravity = 1,
//                  .stretch = 0.02f, .glow = 6};
//   sparks.Play();
#pragma once
#include "engine/animation/curve.h"
#include "engine/animation/gradient.h"
#include "engine/render/scene_renderer.h"

namespace engine {

/// Something between two values for each particle.
struct Span {
  float from = 0, to = 0;
  Span() = default;
  Span(float value) : from(value), to(value) {}
  Span(float from, float to) : from(from), to(to) {}
};

struct ParticleLook {
  float rate = 10;     // a second, while it plays
  int burst = 0;       // at once, when a round begins
  float duration = 1;  // s of a round
  bool loops = false;
  int most = 400;  // living at once

  Span life = 1;        // s
  Span speed = 1;       // m/s, along the object's forward direction
  float spread = 15;    // degrees to each side; 180 is all around
  float radius = 0;     // m around the object where they begin
  float inherited = 0;  // share of the object's own velocity

  Span size = 0.1f;  // m, half of a speck's width
  Curve sizeOverLife = Curve::Straight({{0, 1}, {1, 1}});
  Color color;
  Gradient colorOverLife;       // multiplied; white and opaque without keys
  float gravity = 0;            // share of the earth's; below 0 they rise
  float drag = 0;               // share of the speed lost a second
  float stretch = 0;            // s of its own way by which a speck is drawn out
  Vector3 ridesAlong{0, 0, 0};  // m/s that its eye moves too: not drawn out by that
  float glow = 0;               // 0 covers like smoke; above 0 adds light of this strength
  bool bounces = false;         // off the road
  bool staysOnObject = false;   // moves and turns with it
};

class ParticleSystem : public SceneRenderer {
 public:
  ParticleLook look;
  bool playsAtStart = false;
  /// New particles come only while this is on too.
  bool emits = true;

  // All with what hangs below the object.
  /// Nothing happens to one that already plays.
  void Play(bool withChildren = true);
  /// No new particles; the living ones end in their time.
  void Stop(bool withChildren = true);
  void Pause(bool withChildren = true);
  /// Removes the living ones.
  void Clear(bool withChildren = true);
  /// Back to the beginning of the round, without particles.
  void Rewind(bool withChildren = true);
  /// The world is moved this far, and its object with it: those in the air go along.
  void Shift(Vector3 way);
  /// Lets this much time pass at once, then pauses.
  void Simulate(float seconds, bool withChildren = true);

  /// Still sends out new particles, or some are alive.
  bool IsPlaying() const { return _isPlaying || (!_isPaused && !_particles.empty()); }
  int Count() const { return int(_particles.size()); }

  Bounds WorldBounds() const override;
  void Gather(Shot& shot) override;

 protected:
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  struct Particle {
    Vector3 place, velocity;
    float age, life, size;
  };
  template <class Action>
  void ForAll(bool withChildren, Action action);
  void Advance(float seconds);
  void Emit(float seconds);
  void Add();
  float Chance(Span span);

  std::vector<Particle> _particles;
  Vector3 _lastPlace{0, 0, 0}, _velocity{0, 0, 0};
  float _time = 0, _owed = 0;
  bool _isPlaying = false, _isPaused = false, _hasBurst = false;
  uint32_t _chance = 1;  // its own, so that a seeded race does not depend on how it looks
};

}  // namespace engine
