// The way to a bike that is ready to race: built from its type's template, wired for its role, with
// the speed, grip and tank that its static data say.
//
//   const auto bike = co_await _bikes->CreatePlayer({.type = selected, .position = start, …});
//   _race->rivals.push_back(co_await _bikes->CreateOpponent({.type = rival, …}));
//
// The player's comes first; Race::player holds it. Nobody sits on them yet: see
// riders/personage_on_game_moto_spawner.h.
#pragma once
#include "data/traffic_settings.h"
#include "engine/async/task.h"
#include "engine/math.h"
#include "engine/scene/ref.h"
#include "save/player_data.h"

namespace engine {
class SceneObject;
}

namespace game {

class CarControl;
class GameFactory;
class LevelDescriptionService;
class LevelPlayerPathService;
class PersistenceProgressService;
class PlayerSkillService;
class Race;
class StaticDataService;
class UpgradeService;
struct MotoStaticData;

struct BikeOrder {
  MotoTypeId type = MotoTypeId::Cross;
  engine::Vector3 position{0, 0, 0};
  RacerProfile profile;  // for the name tag
  bool withLight = true;
  LineCount lineCount = LineCount::Two;
};

class BikeFactory final {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Making = engine::Task<Object>;

  /// Before the address of a type's own template: a rival's, and one for anybody else.
  static constexpr const char *RivalPrefix = "Rival", *BarePrefix = "Bare";

  BikeFactory(GameFactory& factory, StaticDataService& staticData,
              PersistenceProgressService& progress, LevelDescriptionService& levels,
              UpgradeService& bought, LevelPlayerPathService& lines, Race& race,
              PlayerSkillService& skill)
      : _factory(factory),
        _staticData(staticData),
        _progress(progress),
        _levels(levels),
        _bought(bought),
        _lines(lines),
        _race(race),
        _skill(skill) {}

  Making CreatePlayer(BikeOrder order);
  /// Needs the player's bike, and knows its number from those in Race::rivals: add each
  /// before the next is made.
  Making CreateOpponent(BikeOrder order);
  /// Without mind, name and rewards, and no part of the race.
  Making CreateBare(BikeOrder order);

 private:
  Making CreateBike(BikeOrder order, std::string address, float maxSpeed);
  /// What a bike can do.
  struct Ride {
    items::Upgrades points;
    float usualSpeed;     // m/s: that its engine was made for
    float topSpeed;       // m/s; a higher one comes with an engine that reaches it
    float push = 0;       // share by which that engine pushes harder
    float startPush = 0;  // share by which it leaves the start line harder
    float nitroPush = 0;  // share by which its nitro pushes harder
  };
  Ride RideOf(MotoTypeId type) const;
  Ride RivalRide(float playerSkill) const;
  static void ApplyRide(CarControl& control, const Ride& ride);
  void ChooseLine(engine::SceneObject& moto) const;
  bool IsLookTaken(int seed) const;
  void BeginRivalry(engine::SceneObject& moto) const;
  /// By how much one rival rides better or worse than the player.
  float SkillOffset() const;

  GameFactory& _factory;
  StaticDataService& _staticData;
  PersistenceProgressService& _progress;
  LevelDescriptionService& _levels;
  UpgradeService& _bought;
  LevelPlayerPathService& _lines;
  Race& _race;
  PlayerSkillService& _skill;
};

}  // namespace game
