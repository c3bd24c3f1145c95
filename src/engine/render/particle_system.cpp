/*
 * Creates particles, moves them and turns them into specks for the renderer. Each update runs
 * Advance, which ages and moves the living particles, removes expired ones and then lets Emit add
 * new ones. _isPlaying decides whether new particles appear, and _isPaused keeps updates from
 * advancing them. _lastPlace, the object's position at the last step, gives the object's speed and
 * closes gaps in trails. Particles are kept in world coordinates, or in the object's own if
 * look.staysOnObject is set.
 */
#include "engine/render/particle_system.h"

#include <algorithm>

namespace engine {

// --- control

template <class Action>
void ParticleSystem::ForAll(bool withChildren, Action action) {
  if (!withChildren) return action(*this);
  for (const auto& system : object.GetAllInChildren<ParticleSystem>())
    if (system) action(*system);
}

void ParticleSystem::Play(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& system) {
    // A paused system continues in the middle of its round, with its time, owed share and burst
    // kept. A stopped one begins a new round.
    if (system._isPlaying && !system._isPaused) return;
    if (!system._isPaused) {
      system._time = system._owed = 0;
      system._hasBurst = false;
      // Sets the last position, so that the jump to the current position does not count as speed.
      system._lastPlace = system.transform.Position();
    }
    system._isPlaying = true;
    system._isPaused = false;
  });
}

void ParticleSystem::Stop(bool withChildren) {
  ForAll(withChildren,
         [](ParticleSystem& system) { system._isPlaying = system._isPaused = false; });
}

void ParticleSystem::Pause(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& system) { system._isPaused = true; });
}

void ParticleSystem::Clear(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& system) { system._particles.clear(); });
}

void ParticleSystem::Rewind(bool withChildren) {
  ForAll(withChildren, [](ParticleSystem& system) {
    system._particles.clear();
    system._time = system._owed = 0;
    system._hasBurst = false;
  });
}

void ParticleSystem::Simulate(float seconds, bool withChildren) {
  constexpr float Step = 1 / 30.f;  // longest step of the simulation, s
  ForAll(withChildren, [&](ParticleSystem& system) {
    if (!system._isPlaying) system._lastPlace = system.transform.Position();
    system._isPlaying = true;
    // Short steps keep the paths close to those of normal play: 0.05 s becomes 1/30 s and then
    // 1/60 s. If a round that does not loop ends on the way, the remaining steps only move what is
    // left.
    for (float left = seconds; left > 0; left -= Step) system.Advance(std::min(left, Step));
    system._isPaused = true;
  });
}

// --- moving particles

void ParticleSystem::OnEnabled() {
  _lastPlace = transform.Position();
  _chance = GetHandle().slot * 2654435761u + 1;
  // Children are left out, because each has its own playsAtStart.
  if (playsAtStart) Play(false);
}

void ParticleSystem::OnUpdate() {
  // While paused, _lastPlace follows the object, so that resuming does not see a jump. A stopped
  // system still advances until its last particle is gone.
  if (_isPaused)
    _lastPlace = transform.Position();
  else if (_isPlaying || !_particles.empty())
    Advance(Time::Delta());
}

void ParticleSystem::Advance(float seconds) {
  if (seconds <= 0) return;
  const Vector3 place = transform.Position();
  // Afterwards _lastPlace matches the current position, so a carried system has no velocity to
  // pass on to new particles.
  if (look.isCarried) Shift(place - _lastPlace);
  _velocity = (place - _lastPlace) / seconds;
  constexpr float Gravity = 9.81f, Rebound = 0.45f;
  const float ground = place.y + 0.02f;  // a little higher, so that the road hides no particle
  const float fall = look.gravity * Gravity * seconds;
  // The limit at 0 keeps strong drag from reversing the movement: with a drag of 40, a step of
  // 1/30 s would give -0.33.
  const float slow = std::max(0.f, 1 - look.drag * seconds);
  const bool bounces = look.bounces;
  for (Particle& particle : _particles) {
    particle.age += seconds;
    particle.velocity.y -= fall;
    particle.velocity *= slow;
    particle.place += particle.velocity * seconds;
    if (bounces && particle.place.y < ground && particle.velocity.y < 0) {
      particle.place.y = ground;
      particle.velocity.y *= -Rebound;
    }
  }
  std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.life; });
  // Expired particles are already gone and leave room below look.most. Add still needs the old
  // _lastPlace, so that is updated last.
  if (_isPlaying) Emit(seconds);
  _lastPlace = place;
}

void ParticleSystem::Emit(float seconds) {
  if (!_hasBurst) {
    // Set even if `emits` is false, so a suppressed burst is not made up for later in the round.
    _hasBurst = true;
    for (int i = 0; i < look.burst && emits; ++i) Add();
  }
  _owed += emits ? look.rate * seconds : 0;
  // The fraction stays for the next step: 100 per second over 1/30 s gives 3 particles and leaves
  // 0.33. Particles that Add refuses at the limit are not owed any longer.
  for (; _owed >= 1; --_owed) Add();
  _time += seconds;
  if (_time < look.duration) return;
  _time = 0;
  _hasBurst = false;
  _isPlaying = look.loops;
}

void ParticleSystem::Add() {
  if (int(_particles.size()) >= look.most) return;
  // Spreads the directions evenly within the cone.
  const float up = Lerp(1, std::cos(look.spread * DegreesToRadians), Chance({0, 1}));
  const float flat = std::sqrt(std::max(0.f, 1 - up * up)), turn = Chance({0, 2 * Pi});
  Vector3 way{flat * std::cos(turn), flat * std::sin(turn), up};
  // The root spreads the starts evenly over the disc: a quarter of them lie within half the
  // radius. The shared `turn` puts each particle on the side it flies towards.
  Vector3 place =
      Vector3(std::cos(turn), std::sin(turn), 0) * (look.radius * std::sqrt(Chance({0, 1})));
  Vector3 inherited = Zero;
  if (!look.staysOnObject) {
    way = transform.Rotation() * way;
    // Starts particles anywhere between the last and the current position. Otherwise the particles
    // of fast bikes would have gaps.
    place = transform.Rotation() * place + Lerp(_lastPlace, transform.Position(), Chance({0, 1}));
    inherited = _velocity * look.inherited;
  }
  // The minimum life keeps Gather from dividing by zero.
  _particles.push_back({.place = place,
                        .velocity = way * Chance(look.speed) + inherited,
                        .age = 0,
                        .life = std::max(Chance(look.life), 0.01f),
                        .size = Chance(look.size)});
}

void ParticleSystem::Shift(Vector3 way) {
  // Keeps Advance from taking the jump for speed, provided the object moves by the same amount.
  _lastPlace += way;
  if (look.staysOnObject) return;
  for (Particle& particle : _particles) particle.place += way;
}

float ParticleSystem::Chance(Span span) {
  _chance = _chance * 1664525 + 1013904223;
  // The upper 24 bits, which a float holds exactly, give a share from 0 to just below 1. A state
  // of 1015568748 gives 0.236, which in {6, 18} is 8.84.
  return span.from + (span.to - span.from) * float(_chance >> 8) / float(1 << 24);
}

// --- drawing

Bounds ParticleSystem::WorldBounds() const {
  Bounds bounds = Bounds::Empty();
  for (const Particle& particle : _particles) bounds.Add(particle.place);
  if (bounds.IsEmpty()) return {transform.Position(), transform.Position()};
  return look.staysOnObject ? bounds.Moved(transform.WorldMatrix()) : bounds;
}

void ParticleSystem::Gather(Shot& shot) {
  const Pose& pose = transform.WorldPose();
  const void* whole = WholeOf(object);
  // The picture may show the object aside of its real place. The particles then move along.
  const Vector3 shift = pose.position - _lastPlace;
  for (const Particle& particle : _particles) {
    const float share = particle.age / particle.life;
    const Color over = look.colorOverLife.Evaluate(share);
    Speck speck{.place = look.staysOnObject ? particle.place : particle.place + shift,
                .stretch = (particle.velocity - look.carrierVelocity) * look.stretch,
                .size = particle.size * look.sizeOverLife.Evaluate(share),
                .color = {look.color.r * over.r, look.color.g * over.g, look.color.b * over.b,
                          look.color.a * over.a},
                .glow = look.glow,
                .whole = whole,
                .softness = look.softness,
                .isOnRoad = look.isOnRoad};
    if (look.tumbles > 0) {
      // Splinters begin with different turns, because each has another size.
      constexpr float DifferentTurns = 90000;  // degrees for each metre of size
      // Sizes of 0.010 and 0.012 m begin at 900 and 1080 degrees, half a turn apart.
      const float turned = particle.size * DifferentTurns + particle.age * look.tumbles;
      const Quaternion turn = FromEuler(turned, 0.6f * turned, 0.3f * turned);
      speck.across = turn * Right * (0.6f * speck.size);
      speck.stretch = turn * Up * speck.size;
    }
    if (look.staysOnObject) {
      speck.place = pose.PointToWorld(speck.place);
      speck.stretch = pose.rotation * speck.stretch;
    }
    shot.specks.push_back(speck);
  }
}

}  // namespace engine
