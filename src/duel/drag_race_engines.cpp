/*
 * Holds the bikes on the line while their engines rev. Initialize() stores each bike's place and
 * brakes it, each physics step puts it back there, and StopDragRace() releases the brakes. The
 * player's revs follow the finger in OnUpdate(), while a coroutine for each rival revs at random.
 * The running flag of each engine ends all of this.
 */
#include "duel/drag_race_engines.h"

#include "bike/finger.h"
#include "bike/mind.h"
#include "engine/audio/engine_sound.h"
#include "race/race.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"

namespace game {

using engine::Time;

void HeldBike::Take(engine::SceneObject& bike, engine::Event<bool>& accelerate) {
  control = bike.Get<CarControl>();
  sound = bike.GetInChildren<engine::EngineSound>();
  place = control->body->Position();
  control->mind->SetBrakes(true);
  const auto spawner = bike.Get<PersonageOnGameMotoSpawner>();
  if (spawner && spawner->Personage()) spawner->Personage()->InitDragRace(accelerate);
}

// Only x and z return to the stored place; the height is the body's own. The speeds are cleared
// too, so that none builds up before GO.
void HeldBike::Hold() const {
  if (!control) return;
  engine::RigidBody& body = *control->body;
  body.velocity = body.angularVelocity = engine::Zero;
  body.SetPose({{place.x, body.Position().y, place.z}, engine::NoRotation});
}

void HeldBike::Sound(float rpm) const {
  if (sound) sound->currentRpm = rpm * sound->maxRpm;
}

void HeldBike::LetGo() const {
  if (control) control->mind->SetBrakes(false);
}

// --- the player

void DragRacePlayerEngine::Constructor(Race& race, Finger& finger) {
  _race = &race;
  _finger = &finger;
}

void DragRacePlayerEngine::Initialize() {
  _bike.Take(*_race->player, Accelerate);
  _bike.control->mind->mayRev = true;
  _isRunning = true;
}

void DragRacePlayerEngine::StopDragRace() {
  _isRunning = false;
  // The control is empty until Initialize() has taken a bike.
  if (_bike.control) _bike.control->mind->mayRev = false;
  _bike.LetGo();
}

void DragRacePlayerEngine::OnPhysicsStep() {
  if (_isRunning) _bike.Hold();
}

void DragRacePlayerEngine::OnUpdate() {
  if (!_isRunning) return;
  const bool isHeld = _finger->IsHeld();
  // HoldEvent reports changes only, while Accelerate below repeats the state in every frame.
  if (isHeld != _isTouched) HoldEvent(isHeld);
  _isTouched = isHeld;
  // With the default speeds, revs rise by 2.5 per second at 0, by 1.875 at 0.5 and by 1.25 from 1
  // upwards, without a limit. They fall by a share of what is left: a frame of 0.02 s takes off
  // 9%.
  if (needle)
    _rpm = needle(_rpm, isHeld);
  else if (isHeld)
    _rpm += (1 + engine::Clamp01(1 - _rpm)) * increaseSpeed * _speedMult * Time::Delta();
  else
    _rpm = engine::Lerp(_rpm, 0, reduceSpeed * Time::Delta());
  _bike.Sound(Rpm());
  Accelerate(isHeld);
}

// --- the rivals

void DragRaceRivalEngine::Initialize() {
  _isRunning = true;
  for (const auto& bike : _race->rivals) {
    if (!bike) continue;
    // Each rival has its own allocation, because Take() is given a reference to its event, and
    // that address must stay the same when the vector grows.
    _rivals.push_back(std::make_unique<Rival>());
    _rivals.back()->bike.Take(*bike, _rivals.back()->accelerate);
    // The index counts the rivals taken here, not those of the race, whose empty entries are
    // skipped.
    Rev(_rivals.size() - 1);
  }
}

void DragRaceRivalEngine::StopDragRace() {
  _isRunning = false;
  for (const auto& rival : _rivals) rival->bike.LetGo();
}

void DragRaceRivalEngine::OnPhysicsStep() {
  if (!_isRunning) return;
  for (const auto& rival : _rivals) rival->bike.Hold();
}

engine::Routine DragRaceRivalEngine::Rev(size_t index) {
  using engine::looks, engine::Seconds;
  co_await Seconds(looks::Range(0.f, 0.5f));
  while (_isRunning) {
    if (looks::Value() > 0.4f) {
      co_await Ramp(index, 1);
      co_await Seconds(looks::Range(1.5f, 4.f));
      co_await Ramp(index, 0);
    }
    co_await Seconds(looks::Range(0.5f, 1.f));
  }
}

engine::Routine DragRaceRivalEngine::Ramp(size_t index, float target) {
  constexpr float Speed = 2.5f;  // how fast the revs change, 1/s; full revs take 0.4 s
  // MoveTowards() lands exactly on the target, so comparing floats ends the loop. A stopped duel
  // ends it too, and leaves the revs where they are.
  while (_isRunning && _rivals[index]->rpm != target) {
    Rival& rival = *_rivals[index];
    rival.rpm = engine::MoveTowards(rival.rpm, target, Speed * Time::Delta());
    rival.bike.Sound(rival.rpm);
    rival.accelerate(target > 0);
    co_await engine::EndOfFrame();
    co_await engine::NextFrame();
  }
}

}  // namespace game
