// The camera that follows a fall.
#pragma once
#include <array>

#include "bike/car_control.h"
#include "bike/thrown_off.h"
#include "camera/camera_view.h"
#include "engine/scene/scene.h"

namespace engine {
class Camera;
class Physics;
}  // namespace engine

namespace game {

class Race;

/// Shows a fall from behind. At first the camera is low above the road and shows rider and bike
/// together. Then it jumps closer and shows only the rider, with some sky. The camera rises in time
/// to pass over obstacles.
class MotoDeathCamera : public engine::Component,
                        public ICameraViewCalculator,
                        public IFixedUpdateCalculator {
 public:
  // --- set by the template. Units are metres, degrees and seconds. Rates are in 1/s.
  // While the camera shows rider and bike together:
  float together = SeenTogether;
  float behindBoth = 4.6f, aboveRoad = 0.8f, besideBoth = 1.6f;
  // The farther apart rider and bike are, the farther back the camera moves: this many metres for
  // each metre between them. Distance along the road does not count.
  float backForWidth = 0.8f;
  float fieldOfViewOfBoth = 75, leastFieldOfView = 15;
  // The sun is at most this many degrees beside the middle of the screen. It stands between the
  // bike and the car that was hit.
  float farthestSun = 8;
  // The picture is at most this many times as high as rider, bike and car together.
  float edge = 1.4f;
  // Largest and smallest height of the rider, as a share of the screen's height.
  float mostShare = 0.33f, leastShare = 0.22f;

  // While the camera shows only the rider, it is this many metres behind, beside and above the
  // rider.
  float behind = 3.3f, aside = 0.8f, above = 0.75f;
  // Field of view at the distance `behind` from the rider. Farther away it gets narrower, to keep
  // the rider large.
  float fieldOfView = 50;
  // How much the view narrows with distance; at 1, the rider always has the same size.
  float keepsLarge = 0.85f;
  // For each metre that the camera rises over an obstacle, it moves this far back.
  float backForHeight = 0.6f;
  float sky = 0.33f;  // share of the screen's height that should show sky
  // To show the sky, the camera looks up by at most this share of the field of view.
  float mostLift = 0.3f;
  float restPitch = 3;  // the camera looks down by this angle when the rider lies on the road

  // How dark the edges of the picture are. They deepen the sky and lead the eye to the rider.
  float darkEdges = 0.18f;

  float placeRate = 6, turnRate = 20;
  float tilt = 5;  // the camera tilts by this angle while the rider flies

  // Obstacles:
  float clearance = 1;  // the camera keeps this distance from obstacles, m
  // The camera starts to rise this many seconds before it reaches an obstacle.
  float foresees = 0.4f;
  // How fast the camera rises over an obstacle, m/s. In real time, because the game runs in slow
  // motion.
  float riseSpeed = 9;
  float sinkSpeed = 3;  // how fast the camera sinks again, m/s
  // Greatest height of the camera above the road, m. Trucks are lower, signs and bridges are
  // higher.
  float highest = 5.8f;
  float highestInTheOpen = 9.5f;  // replaces `highest` where no sign or bridge is near, m
  // Least and greatest x of the camera. Lamps and walls are farther out.
  float farthestLeft = -11.5f, farthestRight = 3.4f;

  // How the camera avoids objects that fly close to it:
  float leastDistance = 0.65f;  // least distance between the camera and flying objects, m
  float comesBack = 2.5f;       // how fast the camera returns after avoiding an object, m/s

  void Constructor(engine::World& world, engine::Physics& physics, const Race& race);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void FixedCalculate() override;
  void OnExit() override;

 protected:
  void OnStart() override;

 private:
  /// Returns the velocity of the rider's hip, m/s. Uses the median of the last three steps, so that
  /// a single jump of the rider has no effect.
  engine::Vector3 SpeedOf(engine::Vector3 hip);
  void StayBehind(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity, float height,
                  float rate);
  void ChooseSide(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity);
  /// Returns the height above the road at which the camera touches no obstacle, m. `beside` says
  /// how far the camera is to the right of the middle between bike and rider, m.
  float HeightBeside(engine::Vector3 bike, engine::Vector3 hip, engine::Vector3 velocity,
                     float beside) const;
  float Road(engine::Vector3 place) const;
  /// Returns how high above the road the camera must be to stay `margin` metres away from
  /// everything in the next `seconds`, m.
  float HeightToClear(engine::Vector3 place, engine::Vector3 velocity, float seconds,
                      float margin) const;
  float Highest(engine::Vector3 place, float speed) const;
  bool IsHidden(engine::Vector3 hip) const;
  void Look(engine::Vector3 hip);
  /// Returns the direction and the field of view that show rider and bike together, as large as
  /// possible. The field of view is in degrees. If `lastOpening` is the one of the last frame, it
  /// changes smoothly.
  std::pair<engine::Quaternion, float> FrameBoth(engine::Vector3 eye, float lastOpening = 0) const;
  std::array<engine::Vector3, 2> CarBehind(engine::Vector3 bike) const;
  /// Puts the sun between the bike and the car that was hit. `isCut` is true in the first picture.
  void PlaceSun(const engine::Pose& eye, bool isCut);
  engine::Vector3 SunPlace() const;
  /// Keeps the scenery below the rider and the sun.
  void ClearSky(const engine::Pose& eye);
  /// Moves the camera away from objects that are too close. Called in each frame, because the
  /// physics step can only estimate where these objects will be.
  void StepAside();
  /// Pushes the camera away from objects close to `place`.
  void Avoid(engine::Vector3 place);

  engine::World* _world = nullptr;
  engine::Physics* _physics = nullptr;
  const Race* _race = nullptr;
  engine::Ref<engine::SceneObject> _target;
  float _time = 0;                            // time since the fall began, s
  float _behind = 0, _aside = 0, _above = 0;  // where the camera is, measured from the rider, m
  float _risen = 0;   // how much higher than usual the camera is because of an obstacle, m
  float _turn = 1;    // 1 if the falling bike turns to the right, -1 if it turns to the left
  float _beside = 0;  // the camera is this far right of the middle between bike and rider, m
  float _sun = 0;     // direction of the sun, degrees to the right of the road
  float _rest = 0;    // grows from 0 to 1 once the rider lies still
  engine::Vector3 _lastHip{0, 0, 0}, _lastPlace{0, 0, 0};
  std::array<engine::Vector3, 3> _speeds{};  // the rider's speed in the last three steps, m/s
  engine::Ref<engine::Camera> _camera;
  float _opening = 0;   // field of view while the camera shows rider and bike together, degrees
  float _distance = 0;  // how far the rider is ahead of the camera, m
  engine::Vector3 _pushed{0, 0, 0};  // how far objects have pushed the camera away, m
};

}  // namespace game
