// Steers a bike to the x that its Mind (player input or AI) wants. Each frame it checks the
// traffic, chooses a lane and sets a point a few metres ahead. The front wheels turn toward this
// point.
//
// Lanes are 4 m wide. The player starts in lane 0, at x = 2. Lanes 1 to 3 are at x = -2, -6 and
// -10.
#pragma once

#include <vector>

#include "bike/car_control.h"
#include "engine/scene/scene.h"
#include "road/lanes.h"

namespace game {

class Nitro;

/// The rules by which a bike chooses its lane. In short: it overtakes on the left while the
/// throttle is open, and keeps right otherwise. With --debug, the rule in use is shown above the
/// bike.
NAMED_ENUM(LaneRule,  //
           Rolls = 0,
           Yields = 3,      // throttle closed, car ahead on the right: go right, behind that car
           Returns = 10,    // throttle closed, oncoming car: go right
           Overtakes = 11,  // throttle open, no car near: go left
           Passes = 21,     // throttle open, car ahead on the right: go left
           Squeezes = 51,   // throttle open, both lanes taken, oncoming car nearer: go left slowly
           Stays = 61,      // throttle open, left lane free, car ahead on the right: stay left
           Dares = 81);     // throttle open, oncoming car near: go left quickly anyway

class CarSteer : public engine::Component {
 public:
  static constexpr float NoObstacleDistance = 500;

  // --- set by the template
  SteeringSettings settings;  // settings shared by all bikes
  engine::Ref<CarControl> control;
  engine::Ref<Nitro> nitro;

  void Constructor(GameService& game, legacy::FirebaseParameters& parameters,
                   RoadTrafficService& traffic);

  // --- set by the factory
  int lineCount = 2;  // number of lanes of the level

  /// X to which the player's finger or a recorded path steers the bike. Written by
  /// SteerTargetSetter.
  float TriggerPosition = 0;
  /// Metres by which a rival moves aside to make room for other bikes. Written by RivalSpacing.
  float GiveWay = 0;

  // --- what fights do to the bike; each component sets its own value, and 0 ends its effect
  void PullAside(engine::Component& who, float metres);
  /// Swings the bike from side to side: `amplitude` in m, `frequency` in rad/s.
  void Weave(engine::Component& who, float amplitude, float frequency);
  /// Returns how far all calls of PullAside together move the bike to the side, m.
  float SteerOffset() const;
  bool IsWeaving() const;

  /// KeepLine holds the bike at its present x during the start. ReleaseLine lets the bike steer
  /// again.
  void KeepLine();
  void ReleaseLine();
  bool IsKeepLine() const { return _isKeepLine; }
  float KeptPosition() const { return _keptPosition; }

  /// Makes the bike swerve after another bike has hit it.
  void DestabilizeFromDamage(engine::Vector3 point, float impulse);
  // Returns how far the bike still swerves to the side after a hit, m.
  float Swerve() const { return _destabilizingOffset; }

  // --- what the bike sees and plans; read by CarControl and by rivals
  bool safe = true;
  bool follow_zone = false;
  float safe_distance = 15;
  float dist2nearest_r = NoObstacleDistance, dist2nearest_l = NoObstacleDistance;
  /// Returns the distance to the next car or obstacle that the bike would hit at its present x, m.
  float DistanceToCarAhead() const;
  float speed_of_action = 0;
  LaneRule current_rule = LaneRule::Rolls;
  float lane_target = 2, lane_offset = 0;
  /// True if this bike is in the player's lane. Only reliable on wide roads, while cars block this
  /// bike's own lane.
  bool IsInPlayersLane() const { return _currentLane == _playerLane; }
  float auto_steer_angle = 0, steer_angle = 0;
  // Where the bike would ride if no fight pushed it aside.
  engine::Vector3 RawCalculatedPosition{0, 0, 0};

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

  // These functions run in each frame, in this order.
  void CalculateSafety();
  void Radar();
  void LaneSelector();
  void AutoSteer();

  // Called each physics step.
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
  RoadTrafficService* _traffic = nullptr;

  // How quickly the bike changes lanes, as a factor. Light bikes are quicker.
  float _maneuverability = 1;
  bool _isKeepLine = false;
  float _keptPosition = 0;  // x that the bike keeps during the start, m
  float _offsetSelected = 0;
  bool _isOffsetSet = false;
  float _dist2Lane2 = 0, _dist2Lane3 = 0;
  int _currentLane = 0, _playerLane = 0;

  // How far each component moves the bike to the side, m.
  Causes<float> _aside;
  // How each component swings the bike from side to side: amplitude in m, frequency in rad/s.
  Causes<engine::Vector2> _weaving;
  float _destabilizingOffset = 0;
  float _alignGrow = 0;
  engine::Vector3 _steerTarget{0, 0, 10}, _motoSteerTarget{0, 0, 10};
  std::vector<const CarOnRoad*> _right, _left, _lane2, _lane3;
};

}  // namespace game
