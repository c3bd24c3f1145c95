// Many short-lived particles: exhaust, sparks, spray, fireworks. The template describes the
// particles, and the game starts and stops them.
//
//   auto& sparks = bike.Child("Sparks").Add<ParticleSystem>();
//   sparks.look = {.rate = 0, .burst = 120, .life = {0.2f, 0.7f}, .speed = {6, 18}, .spread = 40,
//                  .size = {0.01f, 0.02f}, .color = Color::Hex(0xFFC070), .gravity = 1,
//                  .stretch = 0.02f, .glow = 6};
//   sparks.Play();
#pragma once
#include <vector>

#include "engine/animation/curve.h"
#include "engine/animation/gradient.h"
#include "engine/render/scene_renderer.h"

namespace engine {

/// A random value between two limits, chosen for each particle.
struct Span {
  float from = 0, to = 0;
  Span() = default;
  Span(float value) : from(value), to(value) {}
  Span(float from, float to) : from(from), to(to) {}
};

struct ParticleLook {
  float rate = 10;     // particles per second while playing
  int burst = 0;       // particles that appear at once at the start of each round
  float duration = 1;  // length of a round, s
  bool loops = false;
  int most = 400;  // maximum number of living particles

  Span life = 1;        // time until a particle disappears, s
  Span speed = 1;       // m/s, along the object's forward direction
  float spread = 15;    // degrees to each side; 180 is all directions
  float radius = 0;     // m from the object within which particles start
  float inherited = 0;  // share of the object's speed that particles get at their start

  Span size = 0.1f;  // m, half the width of a particle
  Curve sizeOverLife = Curve::Straight({{0, 1}, {1, 1}});
  Color color;
  Gradient colorOverLife;  // multiplied with `color`; changes nothing if it is empty
  float gravity = 0;       // 1 is normal gravity; with a value below 0, particles rise
  float drag = 0;          // share of the speed lost per second
  float stretch = 0;       // s; stretches a particle by the distance it moves in this time
  /// Velocity of the bike that throws the particles, in metres per second. The camera follows the
  /// bike, so this part of the movement does not stretch the particles.
  Vector3 carrierVelocity{0, 0, 0};
  float softness = 1;          // 1: round, fades out to its edges; near 0: a hard rectangle
  float glow = 0;              // 0: covers like smoke; above 0: adds light of this strength
  /// How fast the particles turn, degrees per second. Above 0, they are flat splinters with sharp
  /// corners.
  float tumbles = 0;
  bool isOnRoad = false;       // true for light that shines on the road below the particles
  bool bounces = false;        // true if particles bounce off the ground, which is at the object
  bool staysOnObject = false;  // true if particles move and turn with the object
  bool isCarried = false;      // true if particles move with the object, but do not turn with it
};

class ParticleSystem : public SceneRenderer {
 public:
  ParticleLook look;
  bool playsAtStart = false;
  /// While false, no new particles appear.
  bool emits = true;

  // --- control. If `withChildren` is true, the functions also control the particle systems of all
  // child objects.
  /// Starts the system. Does nothing if it is already playing.
  void Play(bool withChildren = true);
  /// Stops creating particles. Existing particles stay until their time is over.
  void Stop(bool withChildren = true);
  void Pause(bool withChildren = true);
  /// Removes all particles.
  void Clear(bool withChildren = true);
  /// Removes all particles and goes back to the start of the effect.
  void Rewind(bool withChildren = true);
  /// Moves all particles. Call this when the game moves the whole world, as after each lap of a
  /// ring road.
  void Shift(Vector3 way);
  /// Calculates the next `seconds` of the effect at once, then pauses it.
  void Simulate(float seconds, bool withChildren = true);

  /// True while the system creates particles, or while some still exist.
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
  // State of the particles' own random numbers. They are separate from those of the game, so that
  // effects do not change how a race goes.
  uint32_t _chance = 1;
};

}  // namespace engine
