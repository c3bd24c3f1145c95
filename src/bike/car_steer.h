// Steers a bike to the place that its Mind wants. Each frame it looks at the traffic, judges
// whether the bike is safe, picks the lane that the rules of the road would have, and sets a point
// a few metres ahead; the front wheels turn toward that point.
//
// Lanes are 4 m wide: lane 0, the own one, lies at x = +2, lane 1 at -2, lane 2 at -6, lane 3 at
// -10.
#pragma once
#include <vector>

#include "bike/car_control.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace game {

class Nitro;

/// Distances in m, angles in degrees.
struct SteeringSettings {
  float safe_distance_default = 12;  // never less
  float safe_distance_mul = 0.7f;    // for each m/s above the speed of traffic
  float safe_distance_opposite = 2;  // times as far on the oncoming side
  float follow_distance_min = 17;
  float followZoneX = 1;  // m to the own side where it follows the car ahead
  float far_danger_dist_max = 200;
  float mid_danger_dist_max = 125;
  float speedOfActionMinimum = 0.01f;
  float speedOfActionSpeedMul = 0.02f;
  float offsetRandomRange = 0.15f;
  float laneDeviationRange = 1;
  float laneDeviationShift = -0.33f;
  float steer_max = 33;
  float mostSideSpeed = 17;   // m/s; a swipe across the whole road would swing past its end
  float align_intensity = 7;  // pull of the heading to straight ahead
  float counterSteerRecoverySpeed = 10;
  engine::Vector3 sensor{0, 0, 1};  // on the bike; the front wheels look from here
};

class CarSteer : public engine::Component {
 public:
  static constexpr float NoObstacleDistance = 500;

  // --- set by the template
  SteeringSettings settings;
  engine::Ref<CarControl> control;
  engine::Ref<Nitro> nitro;

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters,
                   IRoadTraffic& traffic);

  // --- set by the factory
  int lineCount = 2;  // lanes of the level

  /// Where the finger, or a recorded line, wants the bike: x. SteerTargetSetter moves it.
  float TriggerPosition = 0;
  /// To the side, where another rival needs the room. m; RivalSpacing says how far.
  float GiveWay = 0;

  // --- what fights do to it; each cause for itself, and 0 takes it back
  void DrawAside(engine::Component& who, float metres);
  /// To and fro by so many metres, so fast (rad/s).
  void Weave(engine::Component& who, float amplitude, float frequency);
  /// All who draw him aside together, m.
  float SteerOffset() const;
  bool IsWeaving() const;

  /// The start holds every bike where it stands across the road.
  void KeepLine();
  void ReleaseLine();
  bool IsKeepLine() const { return _isKeepLine; }
  float KeptPosition() const { return _keptPosition; }

  /// A blow from the side: whoever rides by the rules of lanes swerves.
  void DestabilizeFromDamage(engine::Vector3 point, float impulse);
  float Swerve() const { return _destabilizingOffset; }  // m

  // --- what it sees and means; read by CarControl and by rivals
  bool safe = true;
  bool follow_zone = false;
  float safe_distance = 15;
  float dist2nearest_r = NoObstacleDistance, dist2nearest_l = NoObstacleDistance;
  /// m to the next car that he would run into where he rides now, and to the road's own hazards.
  float WayAhead() const;
  float speed_of_action = 0;
  int current_rule = 0;  // of those for lanes, the one that counts: DebugToggle shows it
  float lane_target = 2, lane_offset = 0;
  /// On wide roads: he went over to where the player rides.
  bool IsInPlayersLane() const { return _currentLane == _playerLane; }
  float auto_steer_angle = 0, steer_angle = 0;
  engine::Vector3 RawCalculatedPosition{0, 0, 0};  // before fights push it

  engine::Vector3 SteerTarget() const { return _steerTarget; }
  engine::Vector3 MotoSteerTarget() const { return _motoSteerTarget; }

  static int GetLaneIndex(float x);
  static float LaneCentre(int lane) { return 2 - LaneWidth * static_cast<float>(lane); }

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnPhysicsStep() override;

 private:
  void LookAhead();

  // Each frame, in this order.
  void CalculateSafety();
  void Radar();
  void LaneSelector();
  void AutoSteer();

  // Each physics step.
  void LaneAlign();
  void SteerControl();

  float Dist2NearestTrafficCar(const std::vector<const CarOnRoad*>& cars) const;
  struct Dangers;
  Dangers FindDangers() const;
  float ChooseTarget(const Dangers& dangers, float& offset);
  float ChooseSafeLane(const Dangers& dangers, float target);
  float PlayerLaneX() const;

  GameService* _game = nullptr;
  legacy::FirebaseParameters* _parameters = nullptr;
  IRoadTraffic* _traffic = nullptr;

  float _maneuverability = 1;  // light bikes change lanes sooner
  bool _isKeepLine = false;
  float _keptPosition = 0;  // x
  float _offsetSelected = 0;
  bool _isOffsetSet = false;
  float _dist2Lane2 = 0, _dist2Lane3 = 0;
  int _currentLane = 0, _playerLane = 0;

  Causes<float> _aside;              // m
  Causes<engine::Vector2> _weaving;  // m, rad/s
  float _destabilizingOffset = 0;
  float _alignGrow = 0;
  engine::Vector3 _steerTarget{0, 0, 10}, _motoSteerTarget{0, 0, 10};
  std::vector<const CarOnRoad*> _right, _left, _lane2, _lane3;
};

}  // namespace game
