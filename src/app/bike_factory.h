// Builds the bikes of a race; see bike/bike_factory.h.
#pragma once
#include "bike/bike_factory.h"

namespace game {

class CarControl;
class IGameFactory;
class ILevelDescriptionService;
class ILevelPlayerPathService;
class IPersistenceProgressService;
class IPlayerSkillService;
class IStaticDataService;
class IUpgradeService;
class Race;
struct MotoStaticData;

}  // namespace game

namespace app {

class BikeFactory final : public game::IBikeFactory {
 public:
  BikeFactory(game::IGameFactory& factory, game::IStaticDataService& staticData,
              game::IPersistenceProgressService& progress, game::ILevelDescriptionService& levels,
              game::IUpgradeService& bought, game::ILevelPlayerPathService& lines, game::Race& race,
              game::IPlayerSkillService& skill)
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

  game::IGameFactory& _factory;
  game::IStaticDataService& _staticData;
  game::IPersistenceProgressService& _progress;
  game::ILevelDescriptionService& _levels;
  game::IUpgradeService& _bought;
  game::ILevelPlayerPathService& _lines;
  game::Race& _race;
  game::IPlayerSkillService& _skill;
};

}  // namespace app
