// Makes things from their templates. What it makes has its services and stands in the open scene,
// or below the parent given. What belongs to a race is noted there (race/race.h).
//
//   auto hud = co_await _factory.CreateGameHud();
//   hud->GetInChildren<NitroView>()->…
//
// An address without a template, or a type id without static data, is an error of the task. Bikes
// are put together elsewhere (bike/bike_factory.h).
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/type_ids.h"
#include "engine/async/task.h"
#include "engine/math.h"
#include "engine/scene/ref.h"
#include "race/race.h"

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

  explicit IGameFactory(Race& race)
      : Player(race.player),
        Rivals(race.rivals),
        Finish(race.gate),
        EnemySpawner(race.traffic),
        GameHud(race.hud),
        DragRaceHud(race.duelHud) {}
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
  /// Only to look at: see garage/garage_moto_spawner.h.
  virtual Making CreateGarageMoto(MotoTypeId type, Object parent) = 0;
  virtual Making CreateCameraOrbit() = 0;
  virtual Making CreateItemShopPersonage() = 0;

  // --- of the race; the two without a task need a WarmUp before
  virtual Making CreateGameHud() = 0;
  virtual Object CreateDragRaceHud() = 0;
  virtual Object CreateFinish(float finishPosition, Object parent) = 0;
  virtual Making CreateEnemySpawner(Object objectsPool) = 0;
  virtual Making CreateTraffic(TrafficTypeId type, Object population) = 0;
  virtual Making CreatePickable(PickableTypeId type, engine::Vector3 position) = 0;
  Making CreateTrain(engine::Pose pose) { return Create("Train", nullptr, pose); }
  /// Of a level's own scenery.
  Making CreateDecor(std::string address, engine::Pose pose, Object parent) {
    return Create(std::move(address), parent, pose);
  }

  // --- riders
  virtual Making CreatePersonage(Object parent) = 0;
  virtual Making CreateHelmet(HelmetTypeId type, Object parent) = 0;
  virtual Making CreateCloth(ClothTypeID type, Object parent) = 0;

  // --- of the race that runs
  Object& Player;
  std::vector<Object>& Rivals;
  Object& Finish;
  Object& EnemySpawner;
  Object& GameHud;
  Object& DragRaceHud;

  // --- of the lobby: the last of each kind; none if it is gone
  Object LobbyHud;
  Object ShopView;
  Object GarageMotoSpawner;
  Object CameraOrbit;
};

class GameFactory final : public IGameFactory {
 public:
  GameFactory(Race& race, engine::World& world, IAssetProvider& assets,
              IStaticDataService& staticData)
      : IGameFactory(race), _world(world), _assets(assets), _staticData(staticData) {}

  void CleanUp() override;
  engine::Task<> WarmUp() override;
  engine::Task<> WarmUp(MotoTypeId type) override;
  Making Create(std::string address, Object parent, std::optional<engine::Pose> pose) override;

  Making CreateLobbyHud() override { return Keep("LobbyHud", &LobbyHud); }
  Making CreateShop(engine::Vector3 position) override;
  Making CreateGarageMotoSpawner() override;
  Making CreateGarageMoto(MotoTypeId type, Object parent) override;
  Making CreateCameraOrbit() override { return Keep("CameraOrbit", &CameraOrbit); }
  Making CreateItemShopPersonage() override { return Create("ItemShop_Personage", nullptr, {}); }

  Making CreateGameHud() override { return Keep("GameHud", &GameHud); }
  Object CreateDragRaceHud() override;
  Object CreateFinish(float finishPosition, Object parent) override;
  Making CreateEnemySpawner(Object objectsPool) override;
  Making CreateTraffic(TrafficTypeId type, Object population) override;
  Making CreatePickable(PickableTypeId type, engine::Vector3 position) override;

  Making CreatePersonage(Object parent) override;
  Making CreateHelmet(HelmetTypeId type, Object parent) override;
  Making CreateCloth(ClothTypeID type, Object parent) override;

 private:
  /// And notes it there.
  Making Keep(std::string address, Object* place, Object parent = nullptr,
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
