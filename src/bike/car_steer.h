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

/// Why a bike that rides by the rules of two lanes wants the lane it wants: with the throttle held
/// the left one, to pass; else its own on the right. --debug shows it over the bike.
NAMED_ENUM(LaneRule,  //
           Rolls = 0,
           Yields = 3,      // let go beside a car: in behind it, the left is free
           Returns = 10,    // let go, and somebody comes: back to the right
           Overtakes = 11,  // held, and nothing near
           Passes = 21,     // held, and a car ahead in its own lane
           Squeezes = 51,   // held, cars in both lanes, and the oncoming one is nearer
           Stays = 61,      // held, on the left already, and nobody comes for long
           Dares = 81);     // held, on the right, and over at once although somebody comes

class CarSteer : public engine::Component {
 public:
  static constexpr float NoObstacleDistance = 500;

  // --- set by the template
  SteeringSettings settings;  // as above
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
  LaneRule current_rule = LaneRule::Rolls;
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
