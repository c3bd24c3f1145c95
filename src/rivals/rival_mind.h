// Decides how a rival rides: careful in traffic, and never far from the player.
#pragma once
#include <optional>

#include "bike/mind.h"
#include "data/firebase_parameters.h"
#include "traffic/road_traffic.h"

namespace game {

class LevelDescriptionService;
class Race;

class RivalMind : public Mind {
 public:
  void Constructor(legacy::FirebaseParameters& parameters, IRoadTraffic& traffic,
                   LevelDescriptionService& levels, Race& race);
  /// `index` counts the rivals of a race from 1. A rival with `skill` 1 rides as well as the
  /// player.
  void Initialize(int index, float skill, engine::Ref<CarControl> player);

  /// Usual distance from the middle of a lane, so that rivals do not all ride in the same place.
  float habit = 0;  // m
  /// The x of bikes beside this one, which the rival avoids. Written by RivalSpacing.
  std::vector<float> Neighbours;

  /// The x that a recorded path wants. If there is none, the lane rules count.
  std::optional<float> line;

  /// True while a rival who was knocked out is about to fall. Until the fall, cars do not stop the
  /// bike.
  bool isFalling = false;

  /// Highest speed allowed, m/s. On the last stretch it lets the player keep a lead for a while.
  float MostSpeed() const;
  /// Seconds until the rival would hit a car, riding straight on or over to `x`.
  float FreeTime() const { return FreeTime(transform.Position().x); }
  float FreeTime(float x) const;
  /// True if the road is free for much longer than usual riding needs.
  bool HasRoomForNitro() const;

  float Throttle() override;
  float Place() override;
  float AvoidCars(float wanted) override;
  void BeforeDrive() override;
  float Power() override { return _boostToPlayer; }
  float SafeDistanceFactor() override { return _cautiousness; }

  bool IsPlayer() const override { return false; }
  float Skill() const override { return _skill; }
  engine::Ref<CarControl> PlayerBike() const override { return _player; }

 private:
  // Keep the rival near the player. `behindPlayer` is in m.
  void FakeSlowdown(float behindPlayer);
  void FakeCatchUp(float behindPlayer);
  bool IsLastStretch() const;

  // Find a way through the traffic.
  float DaredGap() const;
  float PlaceInLane() const;
  float Crowding(float x) const;

  legacy::FirebaseParameters* _parameters = nullptr;
  IRoadTraffic* _traffic = nullptr;
  LevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  float _skill = 1;
  float _boostToPlayer = 1;  // factor of the engine's force, to stay near the player
  float _cautiousness = 1, _cautiousnessNormal = 0.75f, _cautiousnessMax = 1.25f;
  float _wayThrough = 0;  // x
  float _nearFor = 0;     // seconds since the rival was last far behind
};

}  // namespace game
