// The camera behind the player's bike in a race. Its view gets wider with speed, and it tilts
// against the bike's lean. The camera moves a little to show rivals close to the player. Above 100
// m/s it moves back and zooms in.
//
// The camera stays directly behind the rider and looks straight along the lane. So the player sees
// which cars are in the way. If the camera were only 0.1 m to the side, a car 100 m ahead would
// seem to be in another lane.
//
// All smoothing is relative to the bike. A camera that follows points on the road would shake at
// 100 m/s.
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

/// Settings of the race camera. Units are metres, degrees and seconds. Rates are in 1/s.
struct ChaseSettings {
  // --- position relative to the bike
  float behind = 4.1f;
  float behindWithNitro = 4.9f;  // larger, because the flames of nitro are long
  float above = 2.1f;
  float aboveWithNitro = 2.5f;
  float leastAbove = 0.2f;
  // Added to `behind` and `above` while the bike tows a trailer.
  float trailerBack = 2.8f, trailerUp = 1;

  // --- delay to the side when the bike changes lane
  float followsAfter = 0.05f;  // s
  float mostAside = 0.4f;

  // --- direction
  float lookAhead = 16;
  float lookHeight = 0.7f, lookHeightWithNitro = 0.4f;
  float tilt = 2.5f;     // degrees, against the lean of the bike
  float tiltFullAt = 5;  // m/s to the side at which the camera tilts fully

  // --- field of view
  float fovMin = 57, fovMax = 66;  // field of view at rest, and at full speed
  float fovByNitro = 3;            // degrees added for each unit of nitro boost
  float fovByAcceleration = 0.2f;  // degrees added for each m/s² of acceleration
  float fovByBrake = 3;
  float fovSpeed = 15;  // fastest change of the field of view, degrees per second

  // --- zoom above full speed; enlarges distant cars, but not the bike
  float farSpeed = 150;  // speed at which the zoom is complete, m/s
  float farZoom = 1.6f;

  // --- room for a rival close behind
  float rivalUp = 0.25f, rivalBack = 0.8f;
  float rivalFrom = 12;  // rivals farther behind are ignored

  // --- room for a rival beside the player, so that both are on the screen when they fight
  // besideAside: toward the rival; besideBack: away from both riders.
  float besideAside = 0.5f, besideBack = 1.2f;
  float besideWithin = 4;  // m in both directions; farther rivals are ignored

  float fullSpeed = 100;  // m/s
  float sideRate = 9, heightRate = 12, distanceRate = 3, tiltRate = 6;
  // How much lower the camera gets for each metre ridden under a ceiling, m.
  float stoopSpeed = 0.07f;
};

class CameraScript : public engine::Component,
                     public ICameraViewCalculator,
                     public IFixedUpdateCalculator {
 public:
  // --- set by the template
  ChaseSettings settings;
  RaceRigView rigs;  // other views of a race
  engine::Ref<engine::VignetteEffect> vignetteEffect;
  engine::Ref<CameraIntersect> cameraIntersect;
  engine::Ref<CameraShaker> shaker;

  void Constructor(GameService& game, Race& race, legacy::FirebaseParameters& parameters);

  /// Sets the bike that the camera follows. Follow does the same if its target is a bike.
  void Construct(engine::Ref<engine::SceneObject> bike);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;

  // --- other views, see RaceRig
  int CameraType() const { return _cinematicCameraType % RaceRigs; }
  /// True if the view also shows a fall. In the normal view, MotoDeathCamera shows the fall
  /// instead.
  bool ShowsTheFallen() const { return CameraType() != static_cast<int>(RaceRig::Chase); }
  void SetCinematicCameraId(int id);
  /// Returns the distance to the rival who is farthest behind the player, m. Returns 0 if no rival
  /// is behind.
  float Dist2NearestOpponentCar(const std::vector<engine::Ref<engine::SceneObject>>& others) const;

  /// Removes the speed effects at the edges of the screen.
  void OnExit() override;

 private:
  /// A position relative to the bike, m.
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
  float _height = 0;  // smoothed height of the bike
  float _aside = 0;   // delay to the side when the bike changes lane, m
  float _tilt = 0;
  float _nitro = 0, _acceleration = 0, _brake = 0;
  float _collisionYOffset = 0;
  float _blurStrength = 0;
};

}  // namespace game
