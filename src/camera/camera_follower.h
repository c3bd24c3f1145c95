// The main camera: an object "Camera" in every level. It holds the views of the game, makes one of
// them current when a state of the level asks for it, and glides from where it stands to the new
// one.
//
//   auto camera = world.Find<CameraFollower>();
//   camera->RaceView(bike);                   // behind the bike
//   camera->DeathView(rider.Root(), 0.4f);    // along the thrown rider
#pragma once
#include <memory>
#include <vector>

#include "camera/camera_view.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"

namespace engine {
class RigidBody;
}

namespace game {

class TransitedCameraCalculatorDecorator;

/// What the camera was last asked to show.
enum class StateType { Unknown, Garage, DragRace, Race, Death, Victory };

class CameraFollower : public engine::Component {
 public:
  using Target = engine::Ref<engine::SceneObject>;
  using View = engine::Ref<ICameraViewCalculator>;

  // --- set by the template
  engine::Ref<engine::Camera> camera;
  /// The race shows the first; NextCamera goes through them.
  std::vector<View> cameraViews;
  View garageView, dragRaceView, deathView, victoryView;
  engine::Ref<engine::VignetteEffect> vignetteEffect;

  void GarageView(Target cameraOrbit);
  /// The view owns the target from now on: it goes when the view is left.
  void DragRaceView(Target target);
  void RaceView(Target target);
  void DeathView(Target target, float transitTime);
  void VictoryView(Target target);
  void NextCamera();

  StateType State() const { return _currentState; }
  bool IsTransition() const { return _transition.IsRunning(); }
  /// The current one itself, not the glide toward it.
  ICameraViewCalculator* CurrentView() const;

  /// How long the camera glides from one situation to the next, s.
  static float TransitTime(StateType from, StateType to);

 protected:
  void OnPhysicsStep() override;
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  void ChangeCalculator(View next);
  void Change(StateType state, View next, Target target, float transitTime);
  void Cut();
  engine::Routine Transit(float time);
  template <class Calculator>
  Calculator* CalculatorOf() const;
  void SetSpeedEffects(bool areOn, float speedBlur);
  void AddBody();
  void RemoveBody();

  View _current;
  /// While there is one, it stands between the view and the camera.
  std::unique_ptr<TransitedCameraCalculatorDecorator> _glide;
  engine::Routine _transition;
  StateType _currentState = StateType::Unknown;

  engine::Ref<engine::RigidBody> _body;  // only for views that go with physics
  // Physics steps are not frames: the angle is drawn between its last two values, as places are.
  float _lastFieldOfView = 0, _nextFieldOfView = 0;
  float _sinceStep = 0;  // s
};

/// A view as it is seen on the way to it. The turn arrives first, then place and width.
///
/// From the start line the camera goes round the bike instead, and keeps an eye on it.
class TransitedCameraCalculatorDecorator {
 public:
  using Target = engine::Ref<engine::SceneObject>;

  TransitedCameraCalculatorDecorator(const engine::Pose& start, float startFieldOfView,
                                     Target around = nullptr);

  /// t from 0 to 1.
  void Transit(float t) { _sTransit = engine::SmoothStep(0, 1, t); }

  engine::Vector3 Position(const ICameraViewCalculator& view) const;
  engine::Quaternion Rotation(const ICameraViewCalculator& view) const;
  float FieldOfView(const ICameraViewCalculator& view) const;

 private:
  engine::Vector3 RoundTheBike(const engine::Vector3& end) const;

  engine::Pose _start;
  float _startFieldOfView;
  Target _around;
  engine::Vector3 _startOffset{0, 0, 0};  // from the bike
  float _sTransit = 0;
};

}  // namespace game
