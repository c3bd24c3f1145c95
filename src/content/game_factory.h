// Makes things of the race from their templates, and remembers the ones that everybody asks for.
// What it makes has its services and stands in the open scene, or below the parent given.
//
//   auto hud = co_await _factory.CreateGameHud();
//   hud->GetInChildren<NitroView>()->…
//
// An address without a template, or a type id without static data, is an error of the task. Bikes
// are put together elsewhere and then handed over with PlayerIs and Rivals.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/async/event.h"
#include "engine/async/task.h"
#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
struct Template;
class World;
}  // namespace engine
namespace game {

class IAssetProvider;
class IStaticDataService;
enum class TrafficTypeId : int;

class IGameFactory {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Making = engine::Task<Object>;

  virtual ~IGameFactory() = default;

  /// Before a level's scene is loaded: lets go of the last level's content, and fetches what a race
  /// needs at once.
  virtual void CleanUp() = 0;
  virtual engine::Task<> WarmUp() = 0;
  /// A bike that will be needed soon.
  virtual engine::Task<> WarmUp(MotoTypeId type) = 0;

  /// Whatever has an address. The pose is the world's.
  virtual Making Create(std::string address, Object parent = nullptr,
                        std::optional<engine::Pose> pose = {}) = 0;

  // --- of the lobby and the garage
  virtual Making CreateLobbyHud() = 0;
  virtual Making CreateShop(engine::Vector3 position) = 0;
  virtual Making CreateGarageMotoSpawner() = 0;
  virtual Making CreateCameraOrbit() = 0;
  virtual Making CreateItemShopPersonage() = 0;

  // --- of the race; the two without a task need a WarmUp before
  virtual Making CreateGameHud() = 0;
  virtual Object CreateDragRaceHud() = 0;
  virtual Object CreateFinish(float finishPosition, Object parent) = 0;
  virtual Making CreateEnemySpawner(Object objectsPool) = 0;
  virtual Making CreateTraffic(TrafficTypeId type, Object population) = 0;
  virtual Making CreatePickable(PickableTypeId type, engine::Vector3 position) = 0;

  // --- riders
  virtual Making CreatePersonage(Object parent) = 0;
  virtual Making CreateHelmet(HelmetTypeId type, Object parent) = 0;
  virtual Making CreateCloth(ClothTypeID type, Object parent) = 0;

  // --- the last of each kind; none if it is gone
  Object Player;
  std::vector<Object> Rivals;  // filled by whoever builds the race
  Object Finish;
  Object EnemySpawner;
  Object LobbyHud;
  Object GameHud;
  Object DragRaceHud;
  Object ShopView;
  Object GarageMotoSpawner;
  Object CameraOrbit;

  /// The player's bike is complete.
  engine::Event<> PlayerCreated;
  void PlayerIs(Object bike) {
    Player = bike;
    PlayerCreated();
  }
};

class GameFactory final : public IGameFactory {
 public:
  GameFactory(engine::World& world, IAssetProvider& assets, IStaticDataService& staticData)
      : _world(world), _assets(assets), _staticData(staticData) {}

  void CleanUp() override;
  engine::Task<> WarmUp() override;
  engine::Task<> WarmUp(MotoTypeId type) override;
  Making Create(std::string address, Object parent, std::optional<engine::Pose> pose) override;

  Making CreateLobbyHud() override { return Keep("LobbyHud", &IGameFactory::LobbyHud); }
  Making CreateShop(engine::Vector3 position) override;
  Making CreateGarageMotoSpawner() override;
  Making CreateCameraOrbit() override { return Keep("CameraOrbit", &IGameFactory::CameraOrbit); }
  Making CreateItemShopPersonage() override { return Create("ItemShop_Personage", nullptr, {}); }

  Making CreateGameHud() override { return Keep("GameHud", &IGameFactory::GameHud); }
  Object CreateDragRaceHud() override;
  Object CreateFinish(float finishPosition, Object parent) override;
  Making CreateEnemySpawner(Object objectsPool) override;
  Making CreateTraffic(TrafficTypeId type, Object population) override;
  Making CreatePickable(PickableTypeId type, engine::Vector3 position) override;

  Making CreatePersonage(Object parent) override;
  Making CreateHelmet(HelmetTypeId type, Object parent) override;
  Making CreateCloth(ClothTypeID type, Object parent) override;

 private:
  Making Keep(std::string address, Object IGameFactory::*place, Object parent = nullptr,
              std::optional<engine::Pose> pose = {});
  Object Build(const engine::Template* content, const char* address, Object parent,
               std::optional<engine::Pose> pose = {});

  engine::World& _world;
  IAssetProvider& _assets;
  IStaticDataService& _staticData;
  engine::Template* _dragRaceHud = nullptr;  // both are held for the whole run
  engine::Template* _finish = nullptr;
};

}  // namespace game
