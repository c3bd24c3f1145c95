// Creates bikes that are ready to race. Each bike is created from the template of its type and
// prepared for the player or a rival. Its speed, grip and tank come from the static data.
//
//   const auto bike = co_await _bikes->CreatePlayer({.type = selected, .position = start, …});
//   _race->rivals.push_back(co_await _bikes->CreateOpponent({.type = rival, …}));
//
// Create the player's bike first, because the rivals' bikes need Race::player. The bikes have no
// riders yet: see riders/personage_on_game_moto_spawner.h.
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
  RacerProfile profile;  // name and flag over the rider
  bool withLight = true;
  LineCount lineCount = LineCount::Two;
};

class BikeFactory final {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Making = engine::Task<Object>;

  /// Each bike has three templates: "Moto/Cross" for the player, "RivalMoto/Cross" for rivals, and
  /// "BareMoto/Cross" for use outside of races. These are the prefixes.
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
  /// Creates a rival's bike. Needs the player's bike. Add each rival to Race::rivals before you
  /// create the next one, because the length of this list is the next rival's number.
  Making CreateOpponent(BikeOrder order);
  /// Creates a bike that takes no part in the race. It has no player input, AI, name or rewards.
  Making CreateBare(BikeOrder order);

 private:
  Making CreateBike(BikeOrder order, std::string address, float maxSpeed);
  /// The abilities of a bike.
  struct Ride {
    items::Upgrades points;
    float usualSpeed;     // top speed without upgrades, m/s
    float topSpeed;       // top speed with upgrades, m/s; the engine gets stronger to match it
    float push = 0;       // makes the engine stronger; 0.1 adds 10%
    float startPush = 0;  // makes the engine stronger at the start; 0.1 adds 10%
    float nitroPush = 0;  // makes nitro stronger; 0.1 adds 10%
  };
  Ride RideOf(MotoTypeId type) const;
  Ride RivalRide(float playerSkill) const;
  static void ApplyRide(CarControl& control, const Ride& ride);
  void ChooseLine(engine::SceneObject& moto) const;
  bool IsLookTaken(int seed) const;
  void BeginRivalry(engine::SceneObject& moto) const;
  /// Returns a random difference between a rival's skill and the player's.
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
