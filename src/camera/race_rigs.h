// Views of a race besides the usual one behind the bike: from high above, from ahead, in the lane
// and from a crane. Only testers see them, with the camera key.
//
// Units are metres and degrees. Rates, in 1/s, say how fast a value changes.
#pragma once
#include "engine/math.h"

namespace game {

/// The views of a race. Levels and scripts use their numbers, so don't change the order.
enum class RaceRig { Normal, FromAhead, Chase, ToBike, Crane, Fixed };
inline constexpr int RaceRigs = 6;

struct RaceRigSettings {
  // --- the Normal view
  float above = 2.4f;
  float leastHeight = 4.7f;
  float behindAtRest = 3.4f, behind = 9;
  float toTheSide = 1.15f;  // the camera moves this many times as far to the side as the bike
  float pitch = 16.5f;

  // --- for modes of the classic game
  bool isRace = false;   // the camera first flies from ahead of the bikes to behind them
  bool isHeist = false;  // the camera stays closer and lower
  // Metres from the start line to the place where the clock of the race starts.
  float startDistance = 100;
  float introBegins = 0.5f, introRate = 0.63f;
};

/// What a view has to know about the bike.
struct WatchedBike {
  engine::Vector3 place{0, 0, 0};
  float speed = 0;            // m/s
  float brake = 0;            // 0 to 1
  float steersTo = 0;         // x to which the bike is steering, m
  float carOnTheRight = 100;  // distance to the next car ahead in the right lane, m
};

class RaceRigView {
 public:
  RaceRigSettings settings;

  engine::Vector3 position{0, 0, 0};
  engine::Quaternion rotation = engine::NoRotation;
  float fieldOfView = 0;  // degrees; 0 keeps the present value

  /// Starts a view of the race. The camera jumps there, without a transition.
  void Begin(RaceRig rig, const WatchedBike& bike, double now);
  /// Moves the camera along with the bike. Call this in each physics step.
  void Follow(const WatchedBike& bike, double now);
  /// Shows a thrown rider from above. With `hasRoof`, a ceiling is in the way, so the camera comes
  /// closer.
  void FollowTheFallen(engine::Vector3 rider, bool hasRoof);

  /// Returns how much of the camera's flight at the start of a race is over, 0 to 1.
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
