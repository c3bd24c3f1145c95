// Places the cars of one direction, each at a given distance from the last one. On roads with more
// than two lanes, each car gets a second car of the same kind. The second car drives the other way
// on the other half.
#pragma once
#include "traffic/car_enemy_spawner.h"
#include "traffic/traffic_settings_applicator.h"
#include "traffic/traffic_streams.h"

namespace game {

/// Which cars take turns, so that the player does not pass two of them at once.
enum class Turns {
  None,
  OppositeCars,  // only cars that drive in opposite directions take turns
  AllCars,
};

struct StreamPlan {
  Direction direction = Direction::Forward;
  std::vector<SpawnOptions> options;  // cars to create, in this order
  float firstDistance = 300;          // where the first car appears, m along the road
  float speed = 25;                   // speed of the cars, m/s
  LineCount lines = LineCount::Two;
  Tailing tailing = Tailing::Cycle;  // says whether the list of cars repeats
  TrafficSettingsApplicator stretches;
  bool changesLines = false;  // true if cars may change lanes; needs two lanes in this direction
  /// Direction of the cars on the other half of the road. The stream places such cars only on wide
  /// roads.
  Direction beyond = Direction::Backward;
  float speedBeyond = 25;  // speed of the cars on the other half of the road, m/s
  Turns turns = Turns::None;
};

class TrafficStream final : public ITraffic, public std::enable_shared_from_this<TrafficStream> {
 public:
  TrafficStream(engine::Ref<CarEnemySpawner> spawner, StreamPlan plan);

  engine::Task<> Initialize() override;
  bool CanSpawn() override;
  void Spawn() override;
  bool IsSpawning() const override { return _isSpawning; }
  void AddOffset(int limit) override;
  engine::Ref<engine::SceneObject> LastSpawnedCar() const override;

  /// Continues to place cars after a crash, the next one at `z`. Takes into account that the player
  /// is slow at first and meets the cars later.
  void BeginAfterFall(float z);
  void Toggle(const TrafficToggle& toggle);
  /// Moves the stream back when a new lap begins (see WorldLoop).
  void MoveBack(float distance);
  Direction Way() const { return _plan.direction; }
  /// Returns how often the stream has reached the end of its list of cars.
  int TimesThrough() const { return _timesThrough; }

 private:
  static engine::Task<> Place(std::shared_ptr<TrafficStream> self, SpawnOptions option,
                              engine::Vector3 position, float speed, float speedBeyond);
  /// Returns the next car, or null if no more cars come.
  const SpawnOptions* Peek() const;
  void Advance();
  /// Leaves out the next cars if their side of the road is closed (see TrafficToggle).
  void SkipClosed();
  void CatchUp(float& space);
  engine::Vector3 NextPosition();
  float PlaceInTurn(float z) const;
  bool IsTaken(engine::Vector3 place) const;
  /// True if cars only use the left half of the road, because bikes have the right half to
  /// themselves.
  bool IsShifted() const { return _plan.lines == LineCount::FourAndTrafficLeft; }
  void ForgetWhatDroveOff();
  void StartAnewAt(float z);
  /// True if a second car is placed on the other half of the road together with this one.
  bool HasMirrorCar(const SpawnOptions& option) const;

  engine::Ref<CarEnemySpawner> _spawner;
  StreamPlan _plan;
  size_t _next = 0;
  int _timesThrough = 0;
  bool _isSpawning = false;
  TrafficToggle _toggle;

  CarEnemySpawner::Car _lastCar;  // the last car that this stream has placed
  // Number of the last car's use when it was placed (see CarEnemy::Generation). If the car has
  // another number now, it was removed and drives somewhere else.
  int _lastGeneration = 0;
  std::optional<float> _lastPlace;  // z of the last car
  std::optional<float> _lastAhead;  // how far ahead of the player the last car appeared, m
  // Planned distance from the last car to the next one, m. The real distance also depends on the
  // density of the traffic and on the player's speed.
  float _gap = 0;
  // m by which the next car was moved farther ahead, because another car was at its place.
  float _accumulatedOffset = 0;
  // m by which the next car was moved farther ahead, so that the player meets no two cars at once.
  float _turnOffset = 0;
  bool _isAfterFall = false;  // true while the player is gaining speed after a crash
};

}  // namespace game
