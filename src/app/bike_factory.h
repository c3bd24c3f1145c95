// Builds the bikes of a race; see bike/bike_factory.h.
#pragma once
#include "bike/bike_factory.h"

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

}  // namespace game

namespace app {

class BikeFactory final : public game::IBikeFactory {
 public:
  BikeFactory(game::GameFactory& factory, game::StaticDataService& staticData,
              game::PersistenceProgressService& progress, game::LevelDescriptionService& levels,
              game::UpgradeService& bought, game::LevelPlayerPathService& lines, game::Race& race,
              game::PlayerSkillService& skill)
      : _factory(factory),
        _staticData(staticData),
        _progress(progress),
        _levels(levels),
        _bought(bought),
        _lines(lines),
        _race(race),
        _skill(skill) {}

  Making CreatePlayer(game::BikeOrder order) override;
  Making CreateOpponent(game::BikeOrder order) override;
  Making CreateBare(game::BikeOrder order) override;

 private:
  Making CreateCar(game::BikeOrder order, std::string address, float maxSpeed);
  /// What a bike can do.
  struct Ride {
    game::items::Upgrades points;
    float usualSpeed;     // m/s: that its engine was made for
    float topSpeed;       // m/s; a higher one comes with an engine that reaches it
    float push = 0;       // share by which that engine pushes harder
    float startPush = 0;  // share by which it leaves the start line harder
    float nitroPush = 0;  // share by which its nitro pushes harder
  };
  Ride RideOf(game::MotoTypeId type) const;
  Ride RivalRide(float playerSkill) const;
  static void ApplyRide(game::CarControl& control, const Ride& ride);
  void ChooseLine(engine::SceneObject& moto) const;
  bool IsLookTaken(int seed) const;
  void BeginRivalry(engine::SceneObject& moto) const;
  /// By how much one rival rides better or worse than the player.
  float SkillOffset() const;

  game::GameFactory& _factory;
  game::StaticDataService& _staticData;
  game::PersistenceProgressService& _progress;
  game::LevelDescriptionService& _levels;
  game::UpgradeService& _bought;
  game::LevelPlayerPathService& _lines;
  game::Race& _race;
  game::PlayerSkillService& _skill;
};

}  // namespace app
