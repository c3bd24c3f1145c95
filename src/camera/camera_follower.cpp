#include "camera/camera_follower.h"

#include <algorithm>

#include "road/world_loop.h"

namespace game {

using engine::Lerp;
using engine::Pose;
using engine::Time;

namespace {
// A new view of the camera calculates this many physics steps at once, so that it has settled when
// players see it.
constexpr int WarmUps = 10;
constexpr float RaceSpeedBlur = 1;  // strength of the motion blur in a race
constexpr float DeathSpeedBlur = 0.3f;
}  // namespace

float CameraFollower::TransitTime(StateType from, StateType to) {
  // Time in which the camera moves from the start line to the race. Between all other views it
  // jumps, because on its way it would show an empty road.
  constexpr float FromStartToRace = 1.25f;  // s
  return from == StateType::DragRace && to == StateType::Race ? FromStartToRace : 0;
}

void CameraFollower::Constructor(WorldLoop& loop) {
  loop.Moved.Add(this, [this](float way) {
    _lastStep.pose.position.z -= way;
    _step.pose.position.z -= way;
  });
}

// --- views

void CameraFollower::GarageView(Target cameraOrbit) {
  _currentState = StateType::Garage;
  SetSpeedEffects(false, 0);
  ChangeCalculator(garageView);
  garageView->Follow(cameraOrbit);
}

void CameraFollower::DragRaceView(Target target) {
  SetSpeedEffects(false, 0);
  Change(StateType::DragRace, dragRaceView, target,
         TransitTime(_currentState, StateType::DragRace));
}

void CameraFollower::RaceView(Target target) {
  SetSpeedEffects(true, RaceSpeedBlur);
  Change(StateType::Race, cameraViews.at(0), target, TransitTime(_currentState, StateType::Race));
}

void CameraFollower::DeathView(Target target, float transitTime) {
  SetSpeedEffects(true, DeathSpeedBlur);
  Change(StateType::Death, deathView, target, transitTime);
}

void CameraFollower::FlightView(Target target) {
  SetSpeedEffects(true, DeathSpeedBlur);
  Change(StateType::Flight, flightView, target, 0);
}

void CameraFollower::VictoryView(Target target) {
  SetSpeedEffects(false, DeathSpeedBlur);
  Change(StateType::Victory, victoryView, target, 0);
}

void CameraFollower::NextCamera() {
  const auto now = IsTransition() ? cameraViews.end() : std::ranges::find(cameraViews, _current);
  const size_t next = now == cameraViews.end() ? 0 : size_t(now - cameraViews.begin()) + 1;
  ChangeCalculator(cameraViews.at(next % cameraViews.size()));
}

ICameraViewCalculator* CameraFollower::CurrentView() const {
  return _current.Get();
}

void CameraFollower::SetSpeedEffects(bool areOn, float speedBlur) {
  camera->speedBlur = speedBlur;
  if (vignetteEffect) vignetteEffect->SetEnabled(areOn);
}

// --- changing the view

void CameraFollower::Change(StateType state, View next, Target target, float transitTime) {
  const bool isStart = _currentState == StateType::DragRace && state == StateType::Race;
  _currentState = state;
  const Pose start = transform.WorldPose();
  ChangeCalculator(next, transitTime);
  next->Follow(target);
  _glide = std::make_unique<TransitedCameraCalculatorDecorator>(start, camera->fieldOfView,
                                                                isStart ? target : nullptr);
  _transition = Transit(transitTime);
  if (transitTime == 0) Jump();
}

void CameraFollower::ChangeCalculator(View next, float transitTime) {
  if (transitTime == 0) ++_cuts;
  _transition.Stop();
  _glide.reset();
  if (_current) _current->OnExit();
  _current = next;
  _lastStep = _step = {transform.WorldPose(), camera->fieldOfView};
  if (auto* stepped = CalculatorOf<IFixedUpdateCalculator>()) {
    for (int i = 0; i < WarmUps; ++i) stepped->FixedCalculate();
    stepped->TrySetCameraTypeToCarControl();
  }
  if (auto* late = CalculatorOf<ILateUpdateCalculator>())
    for (int i = 0; i < WarmUps; ++i) late->LateCalculate();
}

/// Puts the camera where the new view is now.
void CameraFollower::Jump() {
  camera->Cut(_current->Speed);
  camera->lens = _current->Lens;
  auto* stepped = CalculatorOf<IFixedUpdateCalculator>();
  if (!stepped) return;
  stepped->FixedCalculate();
  // The view is one physics step ahead.
  const engine::Vector3 way = _current->Speed * CameraStep;
  _lastStep = _step = Wanted();
  _step.pose.position -= way;
  _lastStep.pose.position -= 2.f * way;
  ShowBetweenSteps();
}

engine::Routine CameraFollower::Transit(float time) {
  const bool isStepped = CalculatorOf<IFixedUpdateCalculator>();
  for (float elapsed = 0; elapsed < time;) {
    // Divides by the speed of the game, so that slow motion does not slow the transition down.
    elapsed += isStepped ? Time::PhysicsStep / std::max(Time::Scale(), 0.05f) : Time::Delta();
    _glide->Transit(elapsed / time);
    if (isStepped)
      co_await engine::NextPhysicsStep();
    else
      co_await engine::EndOfFrame();
  }
  _glide->Transit(1);
}

// --- every step and frame

template <class Calculator>
Calculator* CameraFollower::CalculatorOf() const {
  return _current ? dynamic_cast<Calculator*>(_current.Get()) : nullptr;
}

CameraFollower::Aim CameraFollower::Wanted() const {
  Aim aim = _step;
  if (_current->Position != engine::Zero)
    aim.pose.position = _glide ? _glide->Position(*_current) : _current->Position;
  aim.pose.rotation = glm::normalize(_glide ? _glide->Rotation(*_current) : _current->Rotation);
  if (_current->FieldOfView != 0)
    aim.fieldOfView = _glide ? _glide->FieldOfView(*_current) : _current->FieldOfView;
  return aim;
}

void CameraFollower::Show(const Aim& aim) {
  transform.SetPose(aim.pose);
  camera->fieldOfView = aim.fieldOfView;
}

void CameraFollower::OnPhysicsStep() {
  _sinceStep -= Time::PhysicsStep;
  auto* stepped = CalculatorOf<IFixedUpdateCalculator>();
  if (!stepped) return;
  Show(_step);  // the view may look around from there
  stepped->FixedCalculate();
  _lastStep = std::exchange(_step, Wanted());
}

void CameraFollower::OnUpdate() {
  _sinceStep = engine::Clamp(_sinceStep + Time::Delta(), 0, Time::PhysicsStep);
  if (CalculatorOf<IFixedUpdateCalculator>()) ShowBetweenSteps();
}

void CameraFollower::ShowBetweenSteps() {
  const float share = _sinceStep / Time::PhysicsStep;
  Show({{Lerp(_lastStep.pose.position, _step.pose.position, share),
         Lerp(_lastStep.pose.rotation, _step.pose.rotation, share)},
        Lerp(_lastStep.fieldOfView, _step.fieldOfView, share)});
}

void CameraFollower::MoveCamera() {
  constexpr float ZoomRate = 1;  // change of the zoom in one second
  camera->lens =
      engine::MoveTowards(camera->lens, _current ? _current->Lens : 1, ZoomRate * Time::Delta());
  auto* late = CalculatorOf<ILateUpdateCalculator>();
  if (!late) return;
  late->LateCalculate();
  Show(_step = Wanted());
}

// --- the transition to a new view

TransitedCameraCalculatorDecorator::TransitedCameraCalculatorDecorator(const Pose& start,
                                                                       float startFieldOfView,
                                                                       Target around)
    : _start(start), _startFieldOfView(startFieldOfView), _around(around) {
  if (around) _startOffset = start.position - around->transform.Position();
}

engine::Vector3 TransitedCameraCalculatorDecorator::Position(
    const ICameraViewCalculator& view) const {
  return _around ? RoundTheBike(view.Position) : Lerp(_start.position, view.Position, _sTransit);
}

engine::Vector3 TransitedCameraCalculatorDecorator::RoundTheBike(const engine::Vector3& end) const {
  // When the camera circles the bike after the duel, it comes up to this many metres closer on its
  // way. Otherwise it would touch the rail beside the road.
  constexpr float CloserHalfway = 1.5f;
  const engine::Vector3 bike = _around->transform.Position();
  const engine::Vector3 endOffset = end - bike;
  const auto distance = [](const engine::Vector3& offset) {
    return std::hypot(offset.x, offset.z);
  };
  const float startAngle = Heading(_startOffset);
  const float currentAngle =
      (startAngle + engine::DeltaAngle(startAngle, Heading(endOffset)) * _sTransit) *
      engine::DegreesToRadians;
  const float currentDistance = Lerp(distance(_startOffset), distance(endOffset), _sTransit) -
                                CloserHalfway * std::sin(engine::Pi * _sTransit);
  return bike + engine::Vector3(std::sin(currentAngle) * currentDistance,
                                Lerp(_startOffset.y, endOffset.y, _sTransit),
                                std::cos(currentAngle) * currentDistance);
}

engine::Quaternion TransitedCameraCalculatorDecorator::Rotation(
    const ICameraViewCalculator& view) const {
  constexpr float TurnToMoveRatio = 1.15f;  // the camera turns this many times as fast as it moves
  if (!_around) return Lerp(_start.rotation, view.Rotation, _sTransit * TurnToMoveRatio);
  // On its way to a new view, the camera first turns to the rider, until `RiderSeenAt`. From
  // `RiderLeftAt` on, it turns to the new view. Both are shares of the whole way.
  constexpr float RiderSeenAt = 0.2f, RiderLeftAt = 0.74f;
  const engine::Vector3 rider = _around->transform.Position() + engine::Up;
  const engine::Quaternion toRider = engine::LookRotation(rider - Position(view));
  const engine::Quaternion watching =
      Lerp(_start.rotation, toRider, engine::SmoothStep(0, 1, _sTransit / RiderSeenAt));
  return Lerp(watching, view.Rotation,
              engine::SmoothStep(0, 1, (_sTransit - RiderLeftAt) / (1 - RiderLeftAt)));
}

float TransitedCameraCalculatorDecorator::FieldOfView(const ICameraViewCalculator& view) const {
  return Lerp(_startFieldOfView, view.FieldOfView, _sTransit);
}

}  // namespace game
