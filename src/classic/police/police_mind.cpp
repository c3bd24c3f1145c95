#include "classic/police/police_mind.h"

#include "bike/car_steer.h"
#include "bike/free_way.h"
#include "bike/nitro.h"
#include "classic/levels/played_level.h"
#include "classic/police/police.h"
#include "race/race.h"
#include "road/layers.h"
#include "road/level_road_service.h"

namespace classic {

using engine::Time;
using engine::Vector3;

namespace {

/// Comes and goes, 0 to 1.
float Wave(float frequency) {
  return 0.5f + 0.5f * std::sin(static_cast<float>(Time::Now()) * frequency);
}

}  // namespace

void PoliceMind::Constructor(game::legacy::FirebaseParameters& parameters,
                             game::IRoadTraffic& traffic, game::ILevelRoadService& road,
                             game::Race& race, PlayedLevel& played) {
  _parameters = &parameters;
  _traffic = &traffic;
  _road = &road;
  _race = &race;
  _played = &played;
}

void PoliceMind::Initialize(engine::Ref<Police> police, const PoliceSettings& settings) {
  _police = police;
  _settings = settings;
}

/// Whoever gets up again finds them behind him.
void PoliceMind::OnStart() {
  _race->Revived.Add(this, [this](engine::Ref<engine::SceneObject> bike) {
    constexpr float Behind = 14;  // m
    if (bike != _race->player || !Chases() || control->IsDead()) return;
    PutBehind(Behind + fartherEach * static_cast<float>(_police->aiIndex));
  });
}

engine::Ref<game::CarControl> PoliceMind::PlayerBike() const {
  return _police->player;
}

float PoliceMind::BehindPlayer() const {
  return _police->player->body->Position().z - control->body->Position().z;
}

void PoliceMind::LeavePlayer() {
  constexpr float Brakes = 10;  // s
  _state = State::Leaves;
  _police->ForceBraking(Brakes);
  _police->ScareSignal();
  _end = GoAway();
}

engine::Routine PoliceMind::GoAway() {
  constexpr double Seen = 5;  // s
  co_await engine::Seconds(Seen);
  control->object.Destroy();
}

// --- each physics step

void PoliceMind::BeforeDrive() {
  if (!_police->player) return;
  const float behind = BehindPlayer();
  if (Waits()) return Wait();
  if (control->IsDead()) return;
  Govern(behind);
  if (Chases()) KeepNear(behind);
  constexpr float OutOfTheWay = 10;  // m behind: nobody bumps into him any more
  control->SetLayer(behind > OutOfTheWay ? game::Layer::DamageToPlayer : game::Layer::Vehicle);
}

/// Until the player is nearly there; the others of a group set off a little sooner.
void PoliceMind::Wait() {
  control->body->velocity = control->body->angularVelocity = engine::Zero;
  _pulls = false;
  const float sooner =
      _parameters->PoliceActivateDistanceNext * static_cast<float>(std::min(1, _police->aiIndex));
  if (BehindPlayer() < _parameters->PoliceLevelProperty.police_startup_dist_to_player - sooner)
    return;
  if (!IsRoadFree() && BehindPlayer() < farthest) return;
  _state = State::Chases;
  _police->TakeOff();
}

bool PoliceMind::IsRoadFree() const {
  constexpr float Room = 20;  // m ahead and behind
  const Vector3 own = transform.Position();
  return std::ranges::none_of(_traffic->CarsOnRoad(), [&](const game::CarOnRoad& car) {
    return std::abs(car.position.z - own.z) < Room &&
           game::CarSteer::GetLaneIndex(car.position.x) == 0;
  });
}

/// He may be faster than the player the farther he is behind, and never much. Nitro takes the
/// player away from him.
void PoliceMind::Govern(float behindPlayer) {
  const auto nitro = _police->player->object.Get<game::Nitro>();
  const bool isLeftBehind = nitro && nitro->IsActive();
  if (!isLeftBehind) _pace = _police->player->speed;
  const float faster = isLeftBehind ? 1 : std::max(1.1f, behindPlayer * 0.02f + 1);
  const float most = faster * std::min(_pace, _police->player->speed) *
                     (_police->PoliceBoost() +
                      _parameters->PoliceMultiPowerVariety * static_cast<float>(_police->aiIndex));
  const float speed = control->speed;
  _pulls = Chases() && speed <= most && !_police->HoldsBack() && !_police->DisableThrottle() &&
           !_police->Brakes();
  const bool isTooFast = speed > most * (_police->isAdvanced ? 1.5f : 1.1f);
  SetBrakes(isTooFast || (!_police->isAdvanced && _police->HoldsBack() && behindPlayer > 0) ||
            _police->ForcedBrakes() || _police->Brakes());
}

/// Out of sight behind the player he keeps up, whatever his bike can do.
void PoliceMind::KeepNear(float behindPlayer) {
  const float most = farthest + fartherEach * static_cast<float>(_police->aiIndex);
  if (behindPlayer <= most) return;
  constexpr float Step = 5;  // m: farther, and the road may be another height
  if (behindPlayer > most + Step) return PutBehind(most);
  engine::RigidBody& body = *control->body;
  body.SetPosition(body.Position() + engine::Forward * (behindPlayer - most));
  body.velocity.z = std::max(body.velocity.z, _police->player->speed);
  body.angularVelocity = engine::Zero;
}

void PoliceMind::PutBehind(float metres) {
  engine::RigidBody& body = *control->body;
  const Vector3 player = _police->player->body->Position();
  const Vector3 place{game::CarSteer::LaneCentre(0), player.y, player.z - metres};
  body.Teleport({{place.x, _road->ClosestPointOnRoad(place).y, place.z}, engine::NoRotation});
  body.velocity = engine::Forward * _police->player->speed;
  body.angularVelocity = engine::Zero;
}

float PoliceMind::Power() {
  if (!_pulls) return 0;
  return _settings.Power * _police->PoliceBoost() *
         (_played->IsHeist ? _parameters->HeistPolicePowerCoefficient : 1);
}

/// Whoever has him before the wheel does not brake for a car.
float PoliceMind::Care() {
  return Chases() && BehindPlayer() < 20 ? 0 : 0.75f;
}

// --- place

/// Behind the player he heads for the side with more road; there he pushes. Ahead of him he blocks,
/// and lets him pass when he has had enough of it.
float PoliceMind::Place() {
  constexpr float AtHisSide = 4, Ahead = 5;  // m along the road
  constexpr float Apart = 2, Push = 1;       // m
  if (!_police->player || !Chases()) return transform.Position().x;
  const float behind = BehindPlayer(), x = _police->player->transform.Position().x;
  if (behind < -Ahead && !_police->HoldsBack()) return x;
  const float side = (x > 0 ? -1.f : 1.f) * (_police->aiIndex % 2 == 1 ? -1.f : 1.f);
  const float pushes = std::abs(behind) > AtHisSide || _police->HoldsBack() ? 0
                       : _police->isAdvanced ? Wave(control->speed * 0.025f)
                                             : Wave(1.5f);
  return x + side * (Apart - Push * pushes);
}

float PoliceMind::WayThrough(float wanted) {
  if (!Chases()) return wanted;
  return _wayThrough = game::FreeWay(*control, *_traffic).Find(wanted, _wayThrough);
}

}  // namespace classic
