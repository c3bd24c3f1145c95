// Rides along the whole road of a level, with walls and traffic, and touches the screen at random.
// Race, crash and revive are the real ones. Only the windows after a crash are left out.
//
//   WholeRoad road(3, seed);
//   EXPECT_EQ(road.Ride(), "");  // returns the fault, or an empty text
#pragma once
#include <fmt/format.h>

#include "bike/double_tap.h"
#include "bike/level_player_path_recorder.h"
#include "bike/moto_death.h"
#include "bike/steer_target_setter.h"
#include "data/level_static_data.h"
#include "data/static_data_service.h"
#include "data/static_data_tables.h"
#include "flow/level_states/race_loop.h"
#include "race_stage.h"
#include "riders/personage_control.h"
#include "riders/ragdoll.h"
#include "road/level_road_service.h"
#include "road/red_wall_service.h"
#include "road/road_layout.h"
#include "traffic/traffic_streams.h"

namespace ride {

/// A finger that presses, drags, lifts and double taps at random.
class WildFinger {
 public:
  explicit WildFinger(Input& input) : _input(input) {}

  void Move() {
    if (_left-- <= 0) Begin();
    if (_drag == 0) return;
    _x = Clamp(_x + _drag, 0, Input::ScreenWidth);
    _input.Drag({_x, 600});
  }

 private:
  void Begin() {
    // Frames until the finger does something else.
    _left = random::Value() < 0.3f ? 4 : random::Range(2, 60);
    _drag = 0;
    if (!_isDown) {
      _x = random::Range(200.f, 1240.f);
      _input.Press(Vector2{_x, 600});
      _isDown = true;
    } else if (random::Value() < 0.25f) {
      _input.Release();
      _isDown = false;
      _left /= 3;
    } else {
      _drag = random::Range(-60.f, 60.f);  // sideways movement of the finger, units a frame
    }
  }

  Input& _input;
  bool _isDown = false;
  int _left = 0;
  float _x = 720, _drag = 0;
};

class WholeRoad : public GameStage {
 public:
  /// `rest` is the time that the rider lies on the road after a crash, s. If it is 0, the ride
  /// continues when the rider has come to a stop.
  WholeRoad(int number, uint64_t seed, float rest = 0,
            const std::function<void(game::ScriptableAccident&)>& change = nullptr)
      : _rest(rest) {
    random::Seed(seed);
    auto& data =
        static_cast<game::StaticDataService&>(game.services.Get<game::StaticDataService>());
    auto& rules = data.Tables().balance->Gameplay;
    rules.FastReviveCount = 1'000'000;
    rules.RagdollFlyTime = rest;
    game::ScriptableAccident level = data.ForLevel(number);
    if (change) change(level);
    Open(level);
    Put();
    Seat();
    moto->Get<game::LevelPlayerPathRecorder>()->Enable();
    moto->Get<game::DoubleTap>()->Activate();
    bike->nitro->Enable();
    _target = moto->Get<game::SteerTargetSetter>();
    _target->SetLeftClamp(level.LineCount);
    bike->steer->lineCount = static_cast<int>(level.LineCount);
    _death = moto->Get<game::MotoDeath>();
    _death->Died.Add(this, &WholeRoad::Crashed);
    _death->Alive.Add(this, &WholeRoad::Revived);
    AddRival(level.LineCount);
    for (const auto& stream : game.services.Get<game::TrafficFactory>().Create(level))
      stream->Initialize().Result();
    game.services.Get<game::LevelStateMachine>().Enter<game::LevelStates::RaceLoop>();
  }

  /// Rides to the end of the road, or until the player has crashed `mostCrashes` times. Returns a
  /// description of the first fault, or an empty text.
  std::string Ride(int mostCrashes = 1'000'000) {
    const int errors = log::ErrorCount();
    while (fault.empty() && distance < _length && revives < mostCrashes) {
      _finger.Move();
      if (frames++ % 600 == 0) bike->nitro->FillMax();
      Pass(1 / 60.);
      Judge();
      if (log::ErrorCount() != errors) fault = "an error was logged";
    }
    return fault;
  }

  int frames = 0, crashes = 0, revives = 0;
  float distance = 0;                 // distance from the start, m
  float topSpeed = 0;                 // highest speed so far, m/s
  float leftmost = 0, rightmost = 0;  // how far the bike was to the left and to the right, m
  float farthestRival = 0;            // longest distance between a rival and the player, m
  int rivalCrashes = 0;
  std::string fault;

 private:
  void Open(game::ScriptableAccident& level) {
    const game::ScriptableAccident original = level;
    level.StartDistance = 0;
    game.catalogue.Load(level.SceneName).Result<Template>()->Create(scene);
    auto& road = game.services.Get<game::LevelRoadService>();
    road.Initialize(scene.FindAll<game::RoadPath>());
    while (road.CanGetDataAtDistance(_length + 500)) _length += 100;
    // Repeats the level's list of cars, because the road is longer than the level.
    auto& cars = level.NewTrafficSettings.Options;
    for (float way = 0; way < _length;)
      for (const auto& car : original.NewTrafficSettings.Options) {
        cars.push_back(car);
        way += std::max(car.SpaceAfter, 20.f);
      }
    auto& walls = game.services.Get<game::RedWallService>();
    walls.Build(0, _length);
    walls.Set(level.LineCount);
    game.services.Get<game::GameFactory>()
        .CreateEnemySpawner(scene.FindByName("MainScripts"))
        .Result();
  }

  void AddRival(game::LineCount lines) {
    auto& rivals = game.services.Get<game::Race>().rivals;
    _rival = game.services.Get<game::BikeFactory>()
                 .CreateOpponent({.position = {-2, 0.1f, 0}, .lineCount = lines})
                 .Result();
    rivals.push_back(_rival);
    _rival->Get<game::LevelPlayerPathRecorder>()->Enable();
    Seat(*_rival, false);
  }

  void Crashed() {
    ++crashes;
    _crashedAt = Time::Now();
  }
  void Revived() { ++revives; }

  void Blame(std::string what) {
    const Vector3 at = bike->body->Position();
    fault = fmt::format("{} at x {:.1f}, {:.1f} m above the road, frame {}", what, at.x,
                        at.y - RoadHeight(at), frames);
  }
  float RoadHeight(Vector3 place) {
    return game.services.Get<game::LevelRoadService>().ClosestPointOnRoad(place).y;
  }

  void JudgeRival() {
    const auto& body = *_rival->Get<game::CarControl>()->body;
    const Vector3 at = body.Position();
    if (at.z > _length) return;  // the rival has ridden beyond the end of the road
    const bool isDead = _rival->Get<game::MotoDeath>()->IsDied();
    const float above = at.y - RoadHeight(at);
    if (!IsFinite(at) || !IsFinite(body.velocity)) Blame("a rival who is nowhere");
    if (!isDead && (above < -0.5f || above > 40))
      Blame(fmt::format("a rival {:.1f} m above the road", above));
    if (!isDead &&
        (at.x < game::LanesLeft - game::Shoulder || at.x > game::LanesRight + game::Shoulder))
      Blame(fmt::format("a rival off the road at x {:.1f}", at.x));
    farthestRival = std::max(farthestRival, std::abs(at.z - bike->body->Position().z));
    rivalCrashes = _rival->Get<game::MotoDeath>()->DeathCount();
  }

  void Judge() {
    JudgeRival();
    const Vector3 at = bike->body->Position();
    if (!IsFinite(at) || !IsFinite(bike->body->velocity) || !IsFinite(bike->transform.Up()))
      return Blame("a number that is none");
    if (_death->IsDied()) return JudgeThrownRider();
    constexpr float BorderTolerance = 1.9f;  // how far the bike may be beyond the borders, m
    leftmost = std::min(leftmost, at.x);
    rightmost = std::max(rightmost, at.x);
    topSpeed = std::max(topSpeed, Speed());
    if (at.x < _target->clamp.x - BorderTolerance || at.x > _target->clamp.y + BorderTolerance)
      Blame("off the road");
    const float above = at.y - RoadHeight(at);
    if (above < -0.5f) Blame("below the road");
    if (above > 40) Blame("in the sky");
    _tumbling = bike->transform.Up().y < 0.5f ? _tumbling + 1 : 0;
    if (_tumbling > 120) Blame("lies on its side and thinks it rides");
    if (at.z > distance + 1) _movedAt = frames;
    distance = std::max(distance, at.z);
    if (frames - _movedAt > 60 * 30) Blame("goes nowhere");
  }

  void JudgeThrownRider() {
    ++_movedAt;  // the time on the ground does not count as being stuck
    const double since = Time::Now() - _crashedAt;
    if (since > 4 + _rest) return Blame("waits for ever");
    const auto rider = moto->Get<game::PersonageOnGameMotoSpawner>()->Personage();
    for (const auto& bone : rider->Ragdoll->ragDollBones) {
      const Vector3 place = bone.body->WorldCenterOfMass();
      if (!IsFinite(place)) return Blame("a rider who is nowhere");
      // If the bike lies on its side, the falling rider may be half inside the road at first.
      if (place.y < RoadHeight(place) - 0.05f && since > 0.1)
        return Blame("a rider below the road");
      if (since > 6.05 && Length(bone.body->velocity) > 0)
        return Blame("a rider who finds no rest");
    }
  }

  Ref<SceneObject> _rival;
  Ref<game::MotoDeath> _death;
  Ref<game::SteerTargetSetter> _target;
  WildFinger _finger{input};
  float _rest, _length = 0;
  double _crashedAt = 0;
  int _tumbling = 0, _movedAt = 0;
};

}  // namespace ride
