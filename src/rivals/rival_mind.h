// The AI of a rival. It rides carefully in traffic and never gets far from the player.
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
  /// `index` is the number of the rival in the race, from 1. A rival with `skill` 1 rides as well
  /// as the player.
  void Initialize(int index, float skill, engine::Ref<CarControl> player);

  /// Distance from the middle of the lane at which this rival usually rides. Differs between
  /// rivals.
  float habit = 0;  // m
  /// x of the bikes beside this rival, which the rival avoids. Written by RivalSpacing.
  std::vector<float> Neighbours;

  /// x of a recorded path that the rival follows. If not set, the lane rules decide.
  std::optional<float> line;

  /// True while a rival who was knocked out is about to fall. Until the fall, cars cannot stop the
  /// bike.
  bool isFalling = false;

  /// Returns the highest speed allowed, m/s. On the last stretch, this limit lets the player keep a
  /// lead for a while.
  float MostSpeed() const;
  /// Returns the seconds until the rival would hit a car, either at the present x or on the way to
  /// `x`.
  float FreeTime() const { return FreeTime(transform.Position().x); }
  float FreeTime(float x) const;
  /// True if the road is free for much longer than the rival needs without nitro.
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
  // Change the rival's speed, to keep the rival near the player. `behindPlayer` is the distance to
  // the player, m.
  void FakeSlowdown(float behindPlayer);
  void FakeCatchUp(float behindPlayer);
  bool IsLastStretch() const;

  // Help the rival to get through the traffic.
  float DaredGap() const;
  float PlaceInLane() const;
  float Crowding(float x) const;

  legacy::FirebaseParameters* _parameters = nullptr;
  IRoadTraffic* _traffic = nullptr;
  LevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  float _skill = 1;
  float _boostToPlayer = 1;  // factor of the engine's force; keeps the rival near the player
  float _cautiousness = 1, _cautiousnessNormal = 0.75f, _cautiousnessMax = 1.25f;
  float _wayThrough = 0;  // x where the traffic leaves a gap
  float _nearFor = 0;     // seconds since the rival was last far behind the player
};

}  // namespace game
