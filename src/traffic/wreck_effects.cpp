#include "traffic/wreck_effects.h"

#include "traffic/car_enemy.h"

namespace game {

void WreckEffects::OnCollisionEnter(const engine::Collision& collision) {
  constexpr float BreakingImpulse = 4000;  // least impulse that breaks glass, N·s
  if (!car->IsKilled() || collision.contacts.empty()) return;
  if (engine::Length(collision.impulse) < BreakingImpulse) return Scrape(collision);
  constexpr float SpreadSpeed = 8;  // how fast the splinters spread, m/s
  Aim(*glass, collision, SpreadSpeed);
  glass->Stop();
  glass->Play();
  if (bonnet && !bonnet->object.IsActive()) ThrowBonnet();
}

void WreckEffects::OnEnabled() {
  sparks->emits = false;
  if (bonnet) bonnet->object.SetActive(false);
}

/// Throws the bonnet over the roof, away from the player. Otherwise it would fly before the camera.
void WreckEffects::ThrowBonnet() {
  // Speed of the bonnet to the side, upward, and ahead of the wreck, m/s.
  constexpr float SideSpeed = 4.5f, UpwardSpeed = 6.5f, ForwardSpeed = 3;
  constexpr engine::Vector3 Spin{5, 2, 3};  // rotation of the bonnet, rad/s
  // The bonnet starts `Above` m over the roof. `Ahead` says where: 0 is the middle of the car, 1
  // its front.
  constexpr float Ahead = 0.3f, Above = 0.4f;
  constexpr float Tilt = 55;  // the bonnet starts tilted, so that the player sees it, degrees
  const engine::Bounds& body = car->look->BodyBounds();
  const engine::Pose pose = car->body->GetPose();
  const float side = SideOfCar(pose.position, car->driver.player->position);
  const engine::Vector3 start =
      pose.position + engine::Vector3(side * body.max.x, body.max.y + Above, body.max.z * Ahead);
  paint->Set(engine::PaintSlot::Body, car->look->material.Get(engine::PaintSlot::Body));
  bonnet->object.SetActive(true);
  bonnet->Teleport({start, pose.rotation * engine::FromEuler(-Tilt, 0, 0)});
  bonnet->velocity = {car->body->velocity.x + SideSpeed * side, UpwardSpeed,
                      car->body->velocity.z + ForwardSpeed};
  bonnet->angularVelocity = Spin * side;
  _bonnetAside = 0;
  _bonnetSide = side;
}

/// Makes particles fly along with the car and spread at `spreadSpeed` m/s.
void WreckEffects::Aim(engine::ParticleSystem& specks, const engine::Collision& collision,
                       float spreadSpeed) const {
  constexpr float UpwardSpeed = 2;  // m/s; low, so that nothing flies before the thrown rider
  const engine::Vector3 velocity = car->body->velocity + engine::Up * UpwardSpeed;
  const float speed = engine::Length(velocity);
  specks.transform.SetPose({collision.contacts.front().position, engine::LookRotation(velocity)});
  specks.look.speed = {0.6f * speed, speed};
  specks.look.carrierVelocity = car->body->velocity;
  specks.look.spread = std::atan(spreadSpeed / speed) * engine::RadiansToDegrees;
}

void WreckEffects::Scrape(const engine::Collision& collision) {
  constexpr float LeastSpeed = 10;    // slower wrecks make no sparks, m/s
  constexpr float SparkTime = 0.06f;  // how long sparks fly after the wreck touches the road, s
  constexpr float SpreadSpeed = 4;    // how fast the sparks spread, m/s
  if (!car->IsKilled() || collision.contacts.empty()) return;
  if (engine::Length(car->body->velocity) < LeastSpeed) return;
  Aim(*sparks, collision, SpreadSpeed);
  sparks->emits = true;
  _scrapingLeft = SparkTime;
}

void WreckEffects::OnUpdate() {
  _scrapingLeft -= engine::Time::Delta();
  if (_scrapingLeft <= 0) sparks->emits = false;
  if (!bonnet || !bonnet->object.IsActive()) return;
  // Shows the bonnet farther aside than it is in the physics. Otherwise it would often fly behind
  // the head of the thrown rider, like a flap of the helmet.
  constexpr float Speed = 4, Most = 2;  // m/s and m
  _bonnetAside = engine::MoveTowards(_bonnetAside, Most, Speed * engine::Time::Delta());
  panel->transform.SetPosition(bonnet->transform.Position() +
                               engine::Right * (_bonnetSide * _bonnetAside));
  // Hides the bonnet once the player has passed it. Otherwise it would fly right before the camera.
  panel->SetActive(bonnet->Position().z > car->driver.player->position.z);
}

}  // namespace game
