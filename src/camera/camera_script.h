// The view of the race: behind and above the player's bike, low enough for the sun to stand in the
// road. It keeps its distance at any speed, opens up as the bike gets faster, tips against the lean
// and makes room for a rival close behind.
//
// Everything is smoothed as seen from the bike, never as a place on the road: at 100 m/s a camera
// that hurries after a place shakes.
#pragma once
#include "camera/camera_view.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class IGameFactory;
class SteerTargetSetter;

}  // namespace game
namespace game::legacy {
struct FirebaseParameters;
}
namespace game {

class CameraIntersect;
class IGameService;

/// Metres, degrees, seconds. Rates are shares a second.
struct ChaseSettings {
  // --- where it stands, seen from the bike
  float behind = 4.4f;           // of a bike at rest
  float behindAtSpeed = 4.2f;    // at full speed
  float behindWithNitro = 4.9f;  // the bike rears up, and its flames are long
  float above = 2.1f;
  float aboveWithNitro = 1.95f;
  float leastAbove = 0.2f;

  // --- across the road: toward its middle, never so far that the bike leaves the picture
  float towardMiddle = 0.3f;  // share of the bike's way from the middle
  float mostAside = 0.6f;

  // --- where it looks
  float lookAhead = 16;
  float lookHeight = 1.25f, lookHeightWithNitro = 0.2f;
  float lookTowardMiddle = 0.12f;
  float tilt = 2.5f;     // against the lean
  float tiltFullAt = 5;  // m/s to the side

  // --- how wide it sees
  float fovMin = 57, fovMax = 66;  // at rest, at full speed
  float fovByNitro = 5;            // for each unit of boost
  float fovByAcceleration = 0.2f;  // for each m/s2
  float fovByBrake = 3;
  float fovSpeed = 15;  // degrees a second at most

  // --- room for a rival close behind
  float rivalAside = 0.4f, rivalUp = 0.25f, rivalBack = 1.8f;
  float rivalFrom = 12;  // farther behind he counts no more

  float fullSpeed = 100;  // m/s
  float sideRate = 9, heightRate = 12, distanceRate = 3, tiltRate = 6;
  float stoopSpeed = 0.05f;  // m down for each m ridden below a ceiling
};

class CameraScript : public engine::Component,
                     public ICameraViewCalculator,
                     public IFixedUpdateCalculator {
 public:
  // --- set by the template
  ChaseSettings settings;
  engine::Ref<engine::VignetteEffect> vignetteEffect;
  engine::Ref<CameraIntersect> cameraIntersect;

  void Constructor(IGameService& game, IGameFactory& factory,
                   legacy::FirebaseParameters& parameters);

  /// The bike to watch. Follow does the same, if its target is one.
  void Construct(engine::Ref<engine::SceneObject> bike);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;

 private:
  /// As seen from the bike.
  struct Place {
    float behind = 0, above = 0, aside = 0;
  };

  void FollowBike(const engine::Vector3& bike);
  void AccelerationFOV();
  void SpeedEffects();
  void RefreshCollisionOffset(const engine::Vector3& bike);
  Place RoomForRival(const engine::Vector3& bike);
  float MiddleOfRoad() const;

  IGameService* _game = nullptr;
  IGameFactory* _factory = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;

  engine::Ref<CarControl> _bike;
  engine::Ref<SteerTargetSetter> _steering;
  bool _isPlaced = false;
  Place _place, _rivalRoom;
  float _height = 0;  // of the bike, without its bumps
  float _lookAside = 0;
  float _tilt = 0;
  float _nitro = 0, _acceleration = 0, _brake = 0;
  float _collisionYOffset = 0;
  float _blurStrength = 0;
};

}  // namespace game
