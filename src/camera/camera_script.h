// The view of the race: behind and above the player's bike, low enough for the sun to stand in the
// road. It keeps its distance, opens up as the bike gets faster, tips against the lean and makes
// room for a rival close behind. Beyond 100 m/s it draws back and looks through a longer lens.
//
// It stands right behind the rider and looks along his lane: whatever is in his way is seen before
// him, and whatever is not, beside him. A tenth of a metre to the side already puts a car 100 m
// ahead into the wrong lane.
//
// Everything is smoothed as seen from the bike, never as a place on the road: at 100 m/s a camera
// that hurries after a place shakes.
#pragma once
#include "camera/camera_view.h"
#include "camera/race_rigs.h"
#include "engine/render/camera.h"
#include "engine/scene/scene.h"

namespace game {

class CarControl;
class Race;

}  // namespace game
namespace game::legacy {
struct FirebaseParameters;
}
namespace game {

class CameraIntersect;
class CameraShaker;
class GameService;

/// Metres, degrees, seconds. Rates are shares a second.
struct ChaseSettings {
  // --- where it stands, seen from the bike
  float behind = 4.1f;
  float behindWithNitro = 4.9f;  // the bike rears up, and its flames are long
  float above = 2.1f;
  float aboveWithNitro = 2.5f;
  float leastAbove = 0.2f;
  float trailerBack = 2.8f, trailerUp = 1;  // farther, so that a towed trailer is seen whole

  // --- while he changes lane he leads, and is straight before it again when he rides straight
  float followsAfter = 0.05f;  // s
  float mostAside = 0.4f;

  // --- where it looks
  float lookAhead = 16;
  float lookHeight = 0.7f, lookHeightWithNitro = 0.4f;
  float tilt = 2.5f;     // against the lean
  float tiltFullAt = 5;  // m/s to the side

  // --- how wide it sees
  float fovMin = 57, fovMax = 66;  // at rest, at full speed
  float fovByNitro = 3;            // for each unit of boost
  float fovByAcceleration = 0.2f;  // for each m/s2
  float fovByBrake = 3;
  float fovSpeed = 15;  // degrees a second at most

  // --- beyond full speed: what is far ahead grows, he himself does not
  float farSpeed = 150;  // m/s
  float farZoom = 1.6f;

  // --- room for a rival close behind
  float rivalUp = 0.25f, rivalBack = 0.8f;
  float rivalFrom = 12;  // farther behind he counts no more

  // --- and for one at his side, who is else cut by the picture's edge when they fight
  float besideAside = 0.5f, besideBack = 1.2f;  // toward him, and away from both
  float besideWithin = 4;                       // along the road and across

  float fullSpeed = 100;  // m/s
  float sideRate = 9, heightRate = 12, distanceRate = 3, tiltRate = 6;
  float stoopSpeed = 0.07f;  // m down for each m ridden below a ceiling
};

class CameraScript : public engine::Component,
                     public ICameraViewCalculator,
                     public IFixedUpdateCalculator {
 public:
  // --- set by the template
  ChaseSettings settings;
  RaceRigView rigs;  // the other ways to see a race, and how older races want them
  engine::Ref<engine::VignetteEffect> vignetteEffect;
  engine::Ref<CameraIntersect> cameraIntersect;
  engine::Ref<CameraShaker> shaker;

  void Constructor(GameService& game, Race& race, legacy::FirebaseParameters& parameters);

  /// The bike to watch. Follow does the same, if its target is one.
  void Construct(engine::Ref<engine::SceneObject> bike);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;

  // --- other rigs than that of the chase, see RaceRig
  int CameraType() const { return _cinematicCameraType % RaceRigs; }
  /// These show him also when he has lost his bike; the chase leaves that to another view.
  bool ShowsTheFallen() const { return CameraType() != static_cast<int>(RaceRig::Chase); }
  void SetCinematicCameraId(int id);
  /// m to the last of these who ride behind the player; 0 if nobody does.
  float Dist2NearestOpponentCar(const std::vector<engine::Ref<engine::SceneObject>>& others) const;

  /// Other views have no speed at their edges.
  void OnExit() override;

 private:
  /// As seen from the bike.
  struct Place {
    float behind = 0, above = 0, aside = 0;
  };

  void FollowBike(const engine::Vector3& bike);
  void ShowRig();
  WatchedBike Watched() const;
  void AccelerationFOV();
  void SpeedEffects();
  float FarZoom() const;
  void RefreshCollisionOffset(const engine::Vector3& bike);
  Place RoomForRival() const;
  Place RoomForFight() const;

  GameService* _game = nullptr;
  Race* _race = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;

  engine::Ref<CarControl> _bike;
  int _cinematicCameraType = static_cast<int>(RaceRig::Chase);
  bool _isPlaced = false;
  Place _place, _rivalRoom;
  float _height = 0;  // of the bike, without its bumps
  float _aside = 0;   // of the bike
  float _tilt = 0;
  float _nitro = 0, _acceleration = 0, _brake = 0;
  float _collisionYOffset = 0;
  float _blurStrength = 0;
};

}  // namespace game
