// A train that drives toward the player on a railway (rail_track.h), partly in the player's lane.
// The train adjusts its speed to meet the player in the lane.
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

/// Lists the trains that are driving at the moment.
class TrainService {
 public:
  std::vector<engine::Ref<Train>> ActiveTrains;

  void AddTrain(Train& train) { ActiveTrains.push_back(train); }
  void RemoveTrain(const Train& train);
};

/// A wagon of a train. The first wagon is the engine.
class TrainCar : public engine::Component, public engine::TouchListener {
 public:
  // --- set by the template
  engine::Ref<Train> train;
  engine::Ref<engine::RigidBody> body;
  float middle = 0;         // m from the front of the train to the middle of the wagon
  float halfWheelbase = 4;  // half the distance between the wagon's axles, m

  void OnCollisionEnter(const engine::Collision& collision) override;
};

class Train : public RoadHazard {
 public:
  // --- set by the template
  std::vector<engine::Ref<TrainCar>> cars;
  float length = 0;  // length of the whole train, m
  float speed = 25;  // speed of the train on the straight part of the track, m/s
  engine::Ref<engine::AudioSource> horn;

  void Constructor(RoadHazards& hazards, Race& race, TrainService& trains);

  /// Puts the train on the track and starts it.
  void Depart(const RailTrack& track);
  /// True until the whole train has left the lane.
  bool IsComing() const;

  /// Returns the part of the lane that the train uses or will use soon.
  std::optional<RoadHazards::Blocked> WhereBlocked() const override;
  void MakeWay(float from, float to) override;
  /// Called by a wagon when something hits it.
  void WasHitBy(const engine::SceneObject& other);

 protected:
  void OnPhysicsStep() override;
  void OnDestroyed() override;

 private:
  float TimeToRoad() const;
  float SpeedToRoad() const;
  bool IsNear(float playerZ) const;
  engine::Pose PoseOf(const TrainCar& car) const;
  engine::Routine TurnOffCollisions();

  Race* _race = nullptr;
  TrainService* _trains = nullptr;
  const RailTrack* _track = nullptr;
  float _drivenDistance = 0;  // m from the start of the track to the front of the train
  bool _hasHonked = false;
  // True after the train has hit the player; from then on it hurts nobody.
  bool _isHarmless = false;
};

/// Starts one train in each race when the player comes near.
class TrainSpawner : public engine::Component {
 public:
  float distanceToSpawn = 1400;  // the train starts when the player is this close to its rails, m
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

/// Two lamps that flash in turn. The lamps of a warning sign always flash. Those of a crossing
/// flash only while a train is coming.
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
