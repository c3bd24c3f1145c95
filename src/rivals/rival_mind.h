// The AI of a rival. It decides on throttle and lane, avoids cars, and never gets far from the
// player.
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
  void Constructor(legacy::FirebaseParameters& parameters, RoadTrafficService& traffic,
                   LevelDescriptionService& levels, Race& race);
  /// `index` is the number of the rival in this race, from 1. With a `skill` of 1, a rival rides as
  /// well as the player.
  void Initialize(int index, float skill, engine::Ref<CarControl> player);

  /// How far from the middle of the lane this rival likes to ride, m. Negative values are to the
  /// left.
  float habit = 0;
  /// The x of each bike beside this rival. The rival keeps away from these bikes. Written by
  /// RivalSpacing.
  std::vector<float> Neighbours;

  /// The x to which a recorded path leads this rival now. If not set, the rival chooses its lane.
  /// Written by FollowThePath.
  std::optional<float> line;

  /// True while a rival who was knocked out falls off the bike. Meanwhile, cars cannot stop the
  /// bike.
  bool isFalling = false;

  /// Returns the highest speed that the rival may ride, m/s. Only the last stretch of a level has a
  /// limit, so that a rival does not rush past the player there.
  float MostSpeed() const;
  /// Returns how many seconds the rival can ride before it hits a car on the way to `x`.
  float FreeTime(float x) const;
  /// True if the road ahead is free for long enough to use nitro.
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
  // Change the rival's speed to keep the rival near the player. `behindPlayer` is how many metres
  // the rival is behind the player.
  void FakeSlowdown(float behindPlayer);
  void FakeCatchUp(float behindPlayer);
  float PresentSkill() const;
  bool IsLastStretch() const;

  // Find a way through the traffic. DaredGap returns the smallest gap between oncoming cars that
  // the rival uses for overtaking, m.
  float DaredGap() const;
  float PlaceInLane() const;
  float Crowding(float x) const;

  legacy::FirebaseParameters* _parameters = nullptr;
  RoadTrafficService* _traffic = nullptr;
  LevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  float _skill = 1;
  float _boostToPlayer = 1;  // factor of the engine's force, which keeps the rival near the player
  float _cautiousness = 1, _cautiousnessNormal = 0.75f, _cautiousnessMax = 1.25f;
  float _gapX = 0;          // x to which the rival last steered to avoid cars
  float _timeSinceFar = 0;  // time since the rival was last far behind the player, s
};

}  // namespace game
