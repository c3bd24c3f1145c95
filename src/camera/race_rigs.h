// Other ways to see a race than from right behind: high above the road, from ahead, along the lane,
// from a crane; and how older races begin and end. CameraScript shows one of them when it is asked
// to. Testers go through them with the camera key.
//
// Each is a place that hurries after the bike; all numbers are m, degrees and shares a second.
#pragma once
#include "engine/math.h"

namespace game {

/// The numbers are those that levels and scripts know.
enum class RaceRig { Normal, FromAhead, Chase, ToBike, Crane, Fixed };
inline constexpr int RaceRigs = 6;

struct RaceRigSettings {
  // --- Normal
  float above = 2.4f;
  float leastHeight = 4.7f;
  float behindAtRest = 3.4f, behind = 9;
  float toTheSide = 1.15f;  // times the bike's way from the middle
  float pitch = 16.5f;

  // --- how older races use it
  bool isRace = false;        // begins with a flight back from the end of the start distance
  bool isHeist = false;       // closer and lower all the way
  float startDistance = 100;  // m from the line to where an older race really begins
  float introBegins = 0.5f, introRate = 0.63f;
};

/// The bike, as a rig sees it.
struct WatchedBike {
  engine::Vector3 place{0, 0, 0};
  float speed = 0;            // m/s
  float brake = 0;            // 0 to 1
  float steersTo = 0;         // x
  float carOnTheRight = 100;  // m to it
};

class RaceRigView {
 public:
  RaceRigSettings settings;

  engine::Vector3 position{0, 0, 0};
  engine::Quaternion rotation = engine::NoRotation;
  float fieldOfView = 0;  // 0: as it is

  /// From now on. It begins where it belongs, without a way there.
  void Begin(RaceRig rig, const WatchedBike& bike, double now);
  /// Once a physics step.
  void Follow(const WatchedBike& bike, double now);
  /// He has lost his bike: from above, away from him and back to him.
  void FollowTheFallen(engine::Vector3 rider, bool hasRoof);

  /// 0 to 1: how much of the flight that begins an older race is over.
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
