// More views of a race: from high above, from ahead, in the lane and from a crane. CameraScript
// shows these views on request. Testers see them with the camera key.
//
// Units are metres and degrees. Rates are in 1/s.
#pragma once
#include "engine/math.h"

namespace game {

/// The views of a race. Levels and scripts use their numbers, so keep the order.
enum class RaceRig { Normal, FromAhead, Chase, ToBike, Crane, Fixed };
inline constexpr int RaceRigs = 6;

struct RaceRigSettings {
  // --- the Normal view
  float above = 2.4f;
  float leastHeight = 4.7f;
  float behindAtRest = 3.4f, behind = 9;
  float toTheSide = 1.15f;  // factor of the bike's distance from the middle of the road
  float pitch = 16.5f;

  // --- for modes of the classic game
  bool isRace = false;   // if true, starts with a flight from ahead of the bikes to behind them
  bool isHeist = false;  // if true, the camera is closer and lower
  float startDistance = 100;  // m from the start line to where the time starts to count
  float introBegins = 0.5f, introRate = 0.63f;
};

/// The facts about the bike that a view needs.
struct WatchedBike {
  engine::Vector3 place{0, 0, 0};
  float speed = 0;            // m/s
  float brake = 0;            // 0 to 1
  float steersTo = 0;         // x to which the bike steers, m
  float carOnTheRight = 100;  // distance to the next car on the right, m
};

class RaceRigView {
 public:
  RaceRigSettings settings;

  engine::Vector3 position{0, 0, 0};
  engine::Quaternion rotation = engine::NoRotation;
  float fieldOfView = 0;  // 0 keeps the old value

  /// Starts a view at its own position, without a transition.
  void Begin(RaceRig rig, const WatchedBike& bike, double now);
  /// Moves the view. Call it in each physics step.
  void Follow(const WatchedBike& bike, double now);
  /// Shows a fallen rider from above. If `hasRoof` is true, a ceiling hides the rider from above,
  /// so the camera comes closer.
  void FollowTheFallen(engine::Vector3 rider, bool hasRoof);

  /// Returns the progress of the camera's flight at the start of a race, 0 to 1.
  float CameraIntroToDrag(double now) const;

 private:
  void Normal(const WatchedBike& bike);
  void FlyIn(const WatchedBike& bike, double now);
  void FromAhead(const WatchedBike& bike);
  void ToBike(const WatchedBike& bike);
  void Crane(const WatchedBike& bike, double now);
  void Hurry(float& value, float wanted, float rate) const;

  RaceRig _rig = RaceRig::Chase;
  engine::Vector3 _place{0, 0, 0};
  engine::Vector3 _fromFallen{0, 0, 0};
  float _side = 1;
  float _behind = 0;
  double _began = 0;
  bool _isPlaced = false;
};

}  // namespace game
