// The camera behind the player's bike in a race. With speed, it shows a wider view. Above 100 m/s
// it moves back and zooms in. It tilts against the lean of the bike, and moves a little to show
// rivals close to the player.
//
// The camera stays directly behind the rider and looks straight along the lane, so that players see
// which cars are in their way. If the camera were only 0.1 m to the side, a car 100 m ahead would
// seem to be in another lane.
//
// All smoothing is relative to the bike. At 100 m/s, a camera that follows points on the road would
// shake.
#pragma once
#include <vector>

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

/// Settings of the race camera. In metres, degrees, seconds and m/s. Rates, in 1/s, say how fast a
/// value changes.
struct ChaseSettings {
  // --- position relative to the bike
  float behind = 4.1f;
  float behindWithNitro = 3.9f;  // replaces `behind` during nitro, because nitro widens the view
  float above = 2.1f;
  float leastAbove = 0.2f;
  // Added to `behind` and `above` while the bike tows a trailer.
  float trailerBack = 2.8f, trailerUp = 1;

  // --- delay to the side when the bike changes lane
  float followsAfter = 0.05f;  // the camera is where the bike was this many seconds ago
  // Whatever moves the camera aside, it stays this close to the line behind the bike, m. Farther
  // away, the player's own rider would leave the picture.
  float mostAside = 0.42f;

  // --- direction
  float lookAhead = 16;
  float lookHeight = 0.7f;
  float tilt = 2.5f;     // the camera tilts by up to this angle, against the lean of the bike
  float tiltFullAt = 5;  // speed to the side at which the camera tilts fully, m/s

  // --- field of view
  float fovMin = 57, fovMax = 66;  // field of view at rest and at full speed, degrees
  float fovByNitro = 3;            // the view widens by this if nitro doubles the engine's force
  float fovByAcceleration = 0.2f;  // degrees by which the view widens for each m/s² of acceleration
  float fovByBrake = 3;
  float fovSpeed = 15;  // fastest change of the field of view, degrees per second

  // --- zoom at very high speed, which makes distant cars larger, but not the bike
  float farSpeed = 150;  // speed from which the zoom no longer grows, m/s
  float farZoom = 1.6f;

  // --- room for a rival close behind
  float rivalUp = 0.25f, rivalBack = 0.4f;
  float rivalFrom = 12;  // the camera makes no room for rivals farther behind, m

  // --- room for a rival beside the player, so that both are on the screen when they fight
  // The camera moves `besideAside` metres toward the rival, and `besideBack` metres backward.
  float besideAside = 0.5f, besideBack = 0.9f;
  float besideWithin = 4;  // the camera makes no room for rivals farther away than this, m

  float fullSpeed = 100;  // speed at which the view is widest, m/s
  float sideRate = 9, heightRate = 12, distanceRate = 3, tiltRate = 6;
  // For each metre that the bike rides under a ceiling, the camera sinks by this many metres.
  float stoopSpeed = 0.07f;
};

class CameraScript : public engine::Component,
                     public ICameraViewCalculator,
                     public IFixedUpdateCalculator {
 public:
  // --- set by the template
  ChaseSettings settings;
  RaceRigView rigs;  // other views of a race, such as the one from a crane
  engine::Ref<engine::VignetteEffect> vignetteEffect;
  engine::Ref<CameraIntersect> cameraIntersect;
  engine::Ref<CameraShaker> shaker;

  void Constructor(GameService& game, Race& race, legacy::FirebaseParameters& parameters);

  /// Sets the bike that the camera follows. Follow does the same if its target is a bike.
  void Begin(engine::Ref<engine::SceneObject> bike);
  void Follow(engine::Ref<engine::SceneObject> target) override;
  void TrySetCameraTypeToCarControl() override;
  void FixedCalculate() override;

  // --- the other views, see RaceRig
  int CameraType() const { return _cinematicCameraType % RaceRigs; }
  /// True if this view also shows a fall. False for the view Chase: MotoDeathCamera shows the fall
  /// then.
  bool ShowsTheFallen() const { return CameraType() != static_cast<int>(RaceRig::Chase); }
  void SetCinematicCameraId(int id);
  /// Returns how far the last rider is behind the player, m. Returns 0 if the player is last.
  float Dist2NearestOpponentCar(const std::vector<engine::Ref<engine::SceneObject>>& others) const;

  /// Ends the effects that high speed has at the edges of the screen.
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
  bool _isPlaced = false;  // while false, the camera jumps to its place and does not glide there
  Place _place, _rivalRoom;
  float _height = 0;  // height of the bike, smoothed, m
  float _aside = 0;   // how far the camera is to the side while the bike changes lane, m
  float _tilt = 0;
  float _nitro = 0, _acceleration = 0, _brake = 0;
  float _collisionYOffset = 0;
  float _blurStrength = 0;
};

}  // namespace game
