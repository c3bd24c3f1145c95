// Builds the bikes of a race; see bike/bike_factory.h.
#pragma once
#include "bike/bike_factory.h"

namespace core {
class IGameFactory;
class ILevelDescriptionService;
class IPersistenceProgressService;
class IStaticDataService;
struct MotoStaticData;
struct Upgrades;
}  // namespace core
namespace economy {
class IUpgradeService;
}
namespace world {
class ILevelPlayerPathService;
}

namespace app {

class BikeFactory final : public bike::IBikeFactory {
 public:
  BikeFactory(core::IGameFactory& factory, core::IStaticDataService& staticData,
              core::IPersistenceProgressService& progress, core::ILevelDescriptionService& levels,
              economy::IUpgradeService& bought, world::ILevelPlayerPathService& lines)
      : _factory(factory),
        _staticData(staticData),
        _progress(progress),
        _levels(levels),
        _bought(bought),
        _lines(lines) {}

  Making CreatePlayer(bike::BikeOrder order) override;
  Making CreateOpponent(bike::BikeOrder order) override;

 private:
  Making CreateCar(bike::BikeOrder order, float maxSpeed);
  void ChooseLine(engine::SceneObject& moto) const;
  bool IsLookTaken(int seed) const;
  static void DrawName(engine::SceneObject& moto, const core::RacerProfile& profile);
  void DrawRivalry(engine::SceneObject& moto) const;
  /// What a rival's bike can do on this level, for a player of this skill.
  core::Upgrades RivalCharacteristics(float playerSkill) const;
  /// By how much one rival rides better or worse than the player.
  float SkillOffset() const;

  core::IGameFactory& _factory;
  core::IStaticDataService& _staticData;
  core::IPersistenceProgressService& _progress;
  core::ILevelDescriptionService& _levels;
  economy::IUpgradeService& _bought;
  world::ILevelPlayerPathService& _lines;
};

}  // namespace app
