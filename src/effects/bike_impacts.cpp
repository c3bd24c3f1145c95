#include "effects/bike_impacts.h"

#include "bike/car_control.h"
#include "bike/moto_death.h"
#include "effects/car_sound.h"
#include "effects/collision_sound.h"
#include "effects/fall_sparks.h"
#include "effects/screen.h"
#include "effects/slow_motion.h"

namespace game {

using engine::Collision;
using engine::Length;
using engine::Lerp;
using engine::Vector3;

void BikeImpacts::OnStart() {
  _isSeen = HasScreen(world);
  if (!death) return;
  death->Died.Add(this, &BikeImpacts::ShowFall);
  death->Alive.Add(this, &BikeImpacts::EndSparks);
}

void BikeImpacts::ShowFall() {
  if (slowMotion && control->IsPlayer()) slowMotion->SlomoEffect(SlowMotion::Pulse::Thrown);
  // Removes the sparks of the hit. In slow motion they would hang in the sky like scratches.
  if (burst && IsFalling()) burst->Clear(false);
}

/// Removes the sparks of the sliding bike when it is put back on the road.
void BikeImpacts::EndSparks() {
  _scrapingLeft = 0;
  if (scraping) scraping->emits = false;
  for (const auto& sparks : {burst, scraping})
    if (sparks) sparks->Clear(false);
}

/// True while the sparks of a fall replace all others.
bool BikeImpacts::IsFalling() const {
  return fall && fall->IsEnabled();
}

/// True if this bike plays the sound of a collision. If two bikes touch and one is the player's,
/// only the player's bike plays it.
bool BikeImpacts::IsHeard(const Collision& collision) const {
  if (!sound || control->IsPlayer() || !collision.rigidbody) return bool(sound);
  const auto other = collision.rigidbody->Get<CarControl>();
  return !other || !other->IsPlayer();
}

void BikeImpacts::OnCollisionEnter(const Collision& collision) {
  const float impulse = Length(collision.impulse);
  if (impulse < settings.heardFrom) return Scrape(collision);
  const float strength = engine::Clamp01(impulse / settings.hardest);
  if (IsHeard(collision)) {
    const auto thing = collision.object.Get<CollisionSound>();
    if (thing)
      Hear(*thing);
    else
      sound->HeadOn(Lerp(0.5f, 1.2f, strength), Lerp(1, 0.7f, strength));
  }
  const bool isRidden = !death || !death->IsDied();
  if (slowMotion && isRidden && control->IsPlayer() && impulse > settings.slowMotionFrom)
    slowMotion->SlomoEffect(impulse > settings.strongSlowMotionFrom ? SlowMotion::Pulse::Strong
                                                                    : SlowMotion::Pulse::Light);
  if (!_isSeen || !burst || IsFalling()) return;
  Put(*burst, collision);
  burst->look.burst = static_cast<int>(Lerp(20, 110, strength));
  burst->Stop(false);
  constexpr float LeastFlashStrength = 0.3f;
  burst->Play(strength > LeastFlashStrength);
}

void BikeImpacts::Hear(CollisionSound& thing) {
  if (const float level = thing.Level(); level > 0) sound->Collision(thing.Clip(), level);
}

void BikeImpacts::OnTriggerEnter(engine::Collider& other) {
  const auto thing = other.object.Get<CollisionSound>();
  if (sound && thing) Hear(*thing);
}

void BikeImpacts::Scrape(const Collision& collision) {
  const Vector3 slide =
      collision.contacts.empty()
          ? collision.relativeVelocity
          : engine::ProjectOnPlane(collision.relativeVelocity, collision.contacts.front().normal);
  if (Length(slide) < settings.scrapesFrom) return;
  if (_scrapingLeft <= 0 && IsHeard(collision)) sound->ScratchToggle(true);
  _scrapingLeft = 0.1f;
  if (!_isSeen || !scraping || IsFalling()) return;
  Put(*scraping, collision);
  scraping->emits = true;
  scraping->Play(false);
}

void BikeImpacts::OnCollisionExit(const Collision&) {
  _scrapingLeft = std::min(_scrapingLeft, 0.02f);
}

void BikeImpacts::OnUpdate() {
  if (_scrapingLeft <= 0) return;
  _scrapingLeft -= engine::Time::Delta();
  if (_scrapingLeft <= 0 && scraping) scraping->emits = false;
}

void BikeImpacts::Put(engine::ParticleSystem& sparks, const Collision& collision) const {
  if (collision.contacts.empty()) return;
  constexpr float KeptSpeedShare = 0.85f;  // sparks keep this share of the bike's speed
  // Each spark also gets these speeds, m/s:
  constexpr float UpwardSpeed = 2;
  constexpr float AwaySpeed = 3;    // speed of a spark away from the touched surface, m/s
  constexpr float SpreadSpeed = 6;  // speed of a spark away from the other sparks, m/s
  // Each spark is drawn as a streak. The streak is as long as the spark's flight in this time, s.
  constexpr float StreakTime = 0.012f;
  const auto& contact = collision.contacts.front();
  const Vector3 sparkVelocity = control->body->velocity * KeptSpeedShare +
                                contact.normal * AwaySpeed + engine::Up * UpwardSpeed;
  const float speed = std::max(Length(sparkVelocity), 1.f);
  sparks.transform.SetPose({contact.position, engine::LookRotation(sparkVelocity)});
  sparks.look.speed = {0.8f * speed, 1.05f * speed};
  sparks.look.spread = std::atan(SpreadSpeed / speed) * engine::RadiansToDegrees;
  sparks.look.stretch = StreakTime;
  sparks.look.carrierVelocity = control->body->velocity;
}

}  // namespace game
