// A train that comes toward the player along a railway (rail_track.h), for a stretch in his lane.
// Out there it hurries or takes its time, so that he meets it on the road and nowhere else.
#pragma once
#include "engine/async/routine.h"
#include "engine/audio/audio_source.h"
#include "engine/physics/physics.h"
#include "engine/render/material.h"
#include "engine/render/scene_renderer.h"
#include "road/rail_track.h"
#include "road/road_hazards.h"

namespace game {

class GameFactory;
class Race;
class Train;

/// The trains in play.
class TrainService {
 public:
  std::vector<engine::Ref<Train>> ActiveTrains;

  void AddTrain(Train& train) { ActiveTrains.emplace_back(train); }
  void RemoveTrain(const Train& train);
};

/// One of its wagons; the first is the engine.
class TrainCar : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<Train> train;
  engine::Ref<engine::RigidBody> body;
  float middle = 0;         // m behind the front of the train
  float halfWheelbase = 4;  // m

  void OnCollisionEnter(const engine::Collision& collision) override;
};

class Train : public RoadHazard {
 public:
  // --- set by the template
  std::vector<engine::Ref<TrainCar>> cars;
  float length = 0;  // m
  float speed = 25;  // m/s, on the road
  engine::Ref<engine::AudioSource> horn;

  void Constructor(RoadHazards& hazards, Race& race, TrainService& trains);

  /// Its front is at the beginning of the track.
  void Depart(const RailTrack& track);
  /// Still to come, or on the road: whoever rides in its lane meets it.
  bool IsComing() const;

  /// The lane it has taken or is about to take.
  std::optional<RoadHazards::Blocked> WhereBlocked() const override;
  void MakeWay(float from, float to) override;
  /// Told by its wagons.
  void WasHitBy(const engine::SceneObject& other);

 protected:
  void OnPhysicsStep() override;
  void OnDestroyed() override;

 private:
  float TimeToRoad() const;
  float SpeedToRoad() const;
  bool IsNear(float playerZ) const;
  engine::Pose PoseOf(const TrainCar& car) const;
  engine::Routine LetGo();

  Race* _race = nullptr;
  TrainService* _trains = nullptr;
  const RailTrack* _track = nullptr;
  float _way = 0;  // m, of its front along the track
  bool _hasHonked = false;
  bool _isHarmless = false;  // it has thrown the player off, and only drives on
};

/// Sends one train a race when the player comes near.
class TrainSpawner : public engine::Component {
 public:
  float distanceToSpawn = 1400;  // m before the stretch where he meets it
  RailTrack track;

  void Constructor(GameFactory& factory, Race& race) {
    _factory = &factory;
    _race = &race;
  }

 protected:
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  engine::Task<> Spawn();

  GameFactory* _factory = nullptr;
  Race* _race = nullptr;
  bool _isSpawned = false;
  engine::Ref<engine::SceneObject> _train;
};

/// Two lamps that take turns: of a warning sign always, of a crossing while a train is coming.
class WarningLamps : public engine::Component {
 public:
  // --- set by the template
  std::shared_ptr<engine::Material> lamps;
  engine::Color color = engine::Color::Hex(0xFFA030);
  bool isForTrains = false;

  void Constructor(TrainService& trains) { _trains = &trains; }

 protected:
  void OnUpdate() override;

 private:
  TrainService* _trains = nullptr;
};

}  // namespace game
