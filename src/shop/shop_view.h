// The stand in the lobby that shows the selected bike. If the player owns this bike, the rider sits
// on it.
//
//   auto shop = (co_await _factory.CreateShop(place))->Get<ShopView>();
//   co_await shop->Init();
//   co_await shop->Ready();            // wait until bike, rider and clothes are there
#pragma once
#include "engine/animation/animation.h"
#include "garage/garage_moto_spawner.h"
#include "save/player_data.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class ClothService;
class CombinedSkinViewer;
class GarageService;
class HelmetService;
class PersistenceProgressService;
class PersonageControl;
class StaticDataService;
class UpgradeService;
enum class Characteristic : int;

class ShopView : public engine::Component {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Effect = engine::Ref<engine::ParticleSystem>;

  // --- set by the template
  Object motoPosition;  // the bike on the stand is a child of this object
  engine::Animation<"Upgrade"> stand;
  Effect boughtEffect, upSpeedEffect, upPowerEffect, upNitroEffect;

  void Constructor(GarageService& garage, GameFactory& factory,
                   PersistenceProgressService& progress, StaticDataService& staticData,
                   UpgradeService& upgrades, HelmetService& helmets, ClothService& clothes);

  /// Puts the selected bike on the stand. When the player selects another bike, replaces it.
  engine::Task<> Init();
  /// Waits until the selected bike and its dressed rider are visible.
  engine::Task<> Ready();
  engine::Task<GarageMotoSpawner::Moto> GetMotoSafety() { return MotoSpawner->GetMotoSafety(); }

  /// Returns the rider on the bike, or none if the player does not own the bike.
  engine::Ref<PersonageControl> Personage() const { return _personageOnMoto; }

  engine::Ref<GarageMotoSpawner> MotoSpawner;

 protected:
 private:
  void SelectedMotoChanged();
  engine::Task<> ShowMoto(MotoTypeId type);
  engine::Task<> SpawnPersonageOnMoto(GarageMotoSpawner::Moto moto);
  void OutfitChanged() { Dress().Forget(); }
  engine::Task<> Dress();

  void MotoBought(MotoTypeId type);
  void MotoCharacteristicUpgraded(Characteristic characteristic);

  GarageService* _garageService = nullptr;
  GameFactory* _gameFactory = nullptr;
  PersistenceProgressService* _progressService = nullptr;
  StaticDataService* _staticDataService = nullptr;
  UpgradeService* _upgradeService = nullptr;
  HelmetService* _helmetService = nullptr;
  ClothService* _clothService = nullptr;

  engine::Task<> _showing;
  MotoTypeId _shown{};
  bool _isShown = false, _isShownWithRider = false;
  engine::Ref<PersonageControl> _personageOnMoto;
  ClotheSet _worn;  // clothes that the rider wears now; used to load only clothes that change
  HelmetTypeId _wornHelmet{};
};

}  // namespace game
