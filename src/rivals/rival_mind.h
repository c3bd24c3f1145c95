// The head of a rival. He rides with care for the traffic, finds his way through it, and is never
// far from the player.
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
  /// `index` counts the rivals of a race from 1. A skill of 1 rides as well as the player.
  void Initialize(int index, float skill, engine::Ref<CarControl> player);

  /// How far from the middle of a lane he likes to ride: so rivals do not end up in one place.
  float habit = 0;  // m
  /// Where others ride beside him, x: he does not steer into them. RivalSpacing tells.
  std::vector<float> Neighbours;

  /// Where a line leads that he was given, x. None, or the player nearby: the rules of lanes say
  /// where he rides.
  std::optional<float> line;

  /// He has been knocked out, and falls where the player sees it: until then no car stops him.
  bool isFalling = false;

  /// How fast he may be, m/s. On the last stretch whoever has earned a lead keeps it for a while.
  float MostSpeed() const;
  /// Until he meets a car if he rides straight on, or over to x; s.
  float FreeTime() const { return FreeTime(transform.Position().x); }
  float FreeTime(float x) const;
  /// The road ahead is free for much longer than a held throttle takes.
  bool HasRoomForNitro() const;

  float Throttle() override;
  float Place() override;
  float WayThrough(float wanted) override;
  void BeforeDrive() override;
  float Power() override { return _boostToPlayer; }
  float Care() override { return _cautiousness; }

  bool IsPlayer() const override { return false; }
  float Skill() const override { return _skill; }
  engine::Ref<CarControl> PlayerBike() const override { return _player; }

 private:
  // Never far from the player. `behindPlayer` in m.
  void FakeSlowdown(float behindPlayer);
  void FakeCatchUp(float behindPlayer);
  bool IsLastStretch() const;

  // Through the traffic.
  float DaredGap() const;
  float PlaceInLane() const;
  float Crowding(float x) const;

  legacy::FirebaseParameters* _parameters = nullptr;
  IRoadTraffic* _traffic = nullptr;
  LevelDescriptionService* _levels = nullptr;
  Race* _race = nullptr;
  engine::Ref<CarControl> _player;
  float _skill = 1;
  float _boostToPlayer = 1;  // rubber band on the driving force
  float _cautiousness = 1, _cautiousnessNormal = 0.75f, _cautiousnessMax = 1.25f;
  float _wayThrough = 0;  // x
  float _nearFor = 0;     // s since he was far behind
};

}  // namespace game
