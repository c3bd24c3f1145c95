// Makes things from their templates. What it makes has its services and stands in the open scene,
// or below the parent given. What belongs to a race is noted there (race/race.h).
//
//   auto hud = co_await _factory.CreateGameHud();
//   hud->GetInChildren<NitroView>()->…
//
// An address without a template, or a type id without static data, is an error of the task. Bikes
// are put together elsewhere (flow/bike_factory.h).
#pragma once
#include <optional>
#include <string>

#include "data/type_ids.h"
#include "engine/async/task.h"
#include "engine/math.h"
#include "engine/scene/ref.h"

namespace engine {
class SceneObject;
class World;
struct Template;
}  // namespace engine
namespace game {

class AssetProviderService;
class PersonageService;
class Race;
class StaticDataService;
enum class TrafficTypeId : int;

class GameFactory {
 public:
  using Object = engine::Ref<engine::SceneObject>;
  using Making = engine::Task<Object>;

  GameFactory(Race& race, engine::World& world, AssetProviderService& assets,
              StaticDataService& staticData, PersonageService& personages)
      : _race(race),
        _world(world),
        _assets(assets),
        _staticData(staticData),
        _personages(personages) {}

  /// Before a level's scene is loaded: lets go of the last level's content, and fetches what a race
  /// needs at once.
  void CleanUp();
  engine::Task<> WarmUp();
  /// A bike that will be needed soon.
  engine::Task<> WarmUp(MotoTypeId type);

  /// Whatever has an address. The pose is the world's.
  Making Create(std::string address, Object parent = nullptr,
                std::optional<engine::Pose> pose = {});

  // --- of the lobby and the garage
  Making CreateLobbyHud() { return Keep("LobbyHud", &LobbyHud); }
  Making CreateShop(engine::Vector3 position);
  Making CreateGarageMotoSpawner();
  /// Only to look at: see garage/garage_moto_spawner.h.
  Making CreateGarageMoto(MotoTypeId type, Object parent);
  Making CreateCameraOrbit() { return Keep("CameraOrbit", &CameraOrbit); }

  // --- of the race; the two without a task need a WarmUp before
  Making CreateGameHud();
  Object CreateDragRaceHud();
  Object CreateFinish(float finishPosition, Object parent);
  Making CreateEnemySpawner(Object objectsPool);
  Making CreateTraffic(TrafficTypeId type, Object population);
  Making CreatePickable(PickableTypeId type, engine::Vector3 position);
  Making CreateTrain(engine::Pose pose) { return Create("Train", nullptr, pose); }

  // --- riders
  Making CreatePersonage(Object parent);
  Making CreateHelmet(HelmetTypeId type, Object parent);
  Making CreateCloth(ClothTypeID type, Object parent);

  // --- of the lobby: the last of each kind; none if it is gone
  Object LobbyHud;
  Object ShopView;
  Object GarageMotoSpawner;
  Object CameraOrbit;

 private:
  /// And notes it there.
  Making Keep(std::string address, Object* place, Object parent = nullptr,
              std::optional<engine::Pose> pose = {});
  Object Build(const engine::Template* content, const char* address, Object parent,
               std::optional<engine::Pose> pose = {});

  Race& _race;
  engine::World& _world;
  AssetProviderService& _assets;
  StaticDataService& _staticData;
  PersonageService& _personages;
  engine::Template* _dragRaceHud = nullptr;  // both are held for the whole run
  engine::Template* _finish = nullptr;
};

}  // namespace game
