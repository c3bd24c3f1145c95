// The main camera, the object "Camera" in every level. It has all views of the game, shows the one
// that other code asks for, and moves smoothly from one view to the next.
//
//   auto camera = world.Find<CameraFollower>();
//   camera->RaceView(bike);                   // behind the bike
//   camera->DeathView(rider.Root(), 0.4f);    // follows the rider who fell
#pragma once
#include <memory>
#include <vector>

#include "camera/camera_view.h"
#include "engine/animation/animation_system.h"
#include "engine/render/camera.h"

namespace game {

class TransitedCameraCalculatorDecorator;
class WorldLoop;

/// What the camera shows.
enum class StateType {
  Unknown,
  Garage,
  DragRace,
  Race,
  Death,  // bike and rider, right after a crash
  Victory,
  Flight  // only the rider, later in a crash
};

class CameraFollower : public engine::PoseSolver {
 public:
  using Target = engine::Ref<engine::SceneObject>;
  using View = engine::Ref<ICameraViewCalculator>;

  // --- set by the template
  engine::Ref<engine::Camera> camera;
  /// Views of the race. A race starts with the first one. NextCamera switches to the next.
  std::vector<View> cameraViews;
  View garageView, dragRaceView, deathView, flightView, victoryView;
  engine::Ref<engine::VignetteEffect> vignetteEffect;

  void Constructor(WorldLoop& loop);
  void GarageView(Target cameraOrbit);
  /// Shows the start line. Destroys `target` when the view ends.
  void DragRaceView(Target target);
  void RaceView(Target target);
  void DeathView(Target target, float transitTime);
  void FlightView(Target target);
  void VictoryView(Target target);
  void NextCamera();

  StateType State() const { return _currentState; }
  bool IsTransition() const { return _transition.IsRunning(); }
  /// This number grows when the camera jumps to another place or view instead of moving there.
  int Cuts() const { return _cuts; }
  /// Returns the present view, even while the camera is still moving to it.
  ICameraViewCalculator* CurrentView() const;

  /// Returns how many seconds the camera takes from one view to the other, or 0 if it jumps.
  static float TransitTime(StateType from, StateType to);

 protected:
  void OnPhysicsStep() override;
  void OnUpdate() override;
  void MoveCamera() override;

 private:
  struct Aim {
    engine::Pose pose;
    float fieldOfView = 0;  // degrees
  };
  void ChangeCalculator(View next, float transitTime = 0);
  void Change(StateType state, View next, Target target, float transitTime);
  void Jump();
  engine::Routine Transit(float time);
  template <class Calculator>
  Calculator* CalculatorOf() const;
  /// Returns where the present view wants the camera. What the view leaves open stays as it is.
  Aim Wanted() const;
  void Show(const Aim& aim);
  void ShowBetweenSteps();
  void SetSpeedEffects(bool areOn, float speedBlur);

  View _current;
  /// Moves the camera smoothly to a new view. Only set during this movement.
  std::unique_ptr<TransitedCameraCalculatorDecorator> _glide;
  engine::Routine _transition;
  StateType _currentState = StateType::Unknown;
  int _cuts = 0;

  // Where a view that follows physics was in the last two steps. Frames in between blend the two,
  // as they do for bikes. Otherwise the bike would shake on the screen.
  Aim _lastStep, _step;
  float _sinceStep = 0;  // time since the last physics step, s
};

/// Moves the camera smoothly from its old position to a new view. When the race begins after the
/// duel, the camera circles the bike and keeps looking at it.
class TransitedCameraCalculatorDecorator {
 public:
  using Target = engine::Ref<engine::SceneObject>;

  TransitedCameraCalculatorDecorator(const engine::Pose& start, float startFieldOfView,
                                     Target around = nullptr);

  /// Sets how much of the way to the new view is done, 0 to 1.
  void Transit(float t) { _sTransit = engine::SmoothStep(0, 1, t); }

  engine::Vector3 Position(const ICameraViewCalculator& view) const;
  engine::Quaternion Rotation(const ICameraViewCalculator& view) const;
  float FieldOfView(const ICameraViewCalculator& view) const;

 private:
  engine::Vector3 RoundTheBike(const engine::Vector3& end) const;

  engine::Pose _start;
  float _startFieldOfView;
  Target _around;
  engine::Vector3 _startOffset{0, 0, 0};  // where the camera started, measured from the bike, m
  float _sTransit = 0;
};

}  // namespace game
