// The cars of one direction of a level, one after another, each a given way behind or before the
// last one. A road wider than two lanes gets a second car of the same kind beside each, driving the
// other way.
#pragma once
#include "traffic/car_enemy_spawner.h"
#include "traffic/traffic_settings_applicator.h"
#include "traffic/traffic_streams.h"

namespace game {

struct StreamPlan {
  Direction direction = Direction::Forward;
  std::vector<SpawnOptions> options;  // in order
  float firstDistance = 300;          // m along the road: here the first car appears
  float speed = 25;                   // m/s
  LineCount lines = LineCount::Two;
  Tailing tailing = Tailing::Cycle;  // after the last option
  TrafficSettingsApplicator stretches;
  bool changesLines = false;  // the options' rules count: two lanes run this way
  /// Of the cars on the far half of a wide road.
  Direction beyond = Direction::Backward;
  float speedBeyond = 25;   // m/s
  bool takesTurns = false;  // the player meets one car after another, whichever way it drives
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

  /// Forgets the last car: the next one comes here, for a player who has to gain speed first.
  void BeginAfterFall(float z);
  void Toggle(const TrafficToggle& toggle);
  /// The world has moved back by one round of the road.
  void MoveBack(float way);
  Direction Way() const { return _plan.direction; }
  /// How often all options were used up.
  int TimesThrough() const { return _timesThrough; }

 private:
  static engine::Task<> Place(std::shared_ptr<TrafficStream> self, SpawnOptions option,
                              engine::Vector3 position, float speed, float speedBeyond);
  /// None: no more cars come.
  const SpawnOptions* Peek() const;
  void Advance();
  /// Leaves out the cars of a closed side.
  void SkipClosed();
  engine::Vector3 NextPosition();
  float InTurn(float z) const;
  bool IsTaken(engine::Vector3 place) const;
  /// On the far half, where the near one belongs to riders alone.
  bool IsShifted() const { return _plan.lines == LineCount::FourAndTrafficLeft; }
  void ForgetWhatDroveOff();
  void StartAnewAt(float z);
  /// Does this option bring a second car on the other side of the road?
  bool HasMirrorCar(const SpawnOptions& option) const;

  engine::Ref<CarEnemySpawner> _spawner;
  StreamPlan _plan;
  size_t _next = 0;
  int _timesThrough = 0;
  bool _isSpawning = false;
  TrafficToggle _toggle;

  // The last car and where it was seen last: it may be back in the pool by now, or on the road
  // again for another stream.
  CarEnemySpawner::Car _lastCar;
  int _lastGeneration = 0;
  std::optional<float> _lastPlace;  // z
  std::optional<float> _lastAhead;  // m by which it was ahead of the player when it came
  float _gap = 0;                   // m behind which the next one follows, at usual density
  float _accumulatedOffset = 0;     // m
  float _late = 0;                  // m by which the next one waits for its turn
  bool _isAfterFall = false;        // the player begins slowly
};

}  // namespace game
