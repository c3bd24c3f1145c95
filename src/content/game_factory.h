// Creates objects from their templates and gives them the services that they need. New objects are
// in the open scene, or under the given parent. Objects of a race are also stored in Race
// (race/race.h).
//
//   auto hud = co_await _factory.CreateGameHud();
//   hud->GetInChildren<NitroView>()->…
//
// The task throws if the template or the type does not exist. For bikes use flow/bike_factory.h.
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

  /// Removes the content of the last level. Call it before a level's scene is loaded.
  void CleanUp();
  /// Loads the content that a race needs from its start. Call it after CleanUp.
  engine::Task<> WarmUp();
  /// Loads a bike that will be needed soon.
  engine::Task<> WarmUp(MotoTypeId type);

  /// Creates an object from any address. `pose` is in world coordinates.
  Making Create(std::string address, Object parent = nullptr,
                std::optional<engine::Pose> pose = {});

  // --- lobby and garage
  Making CreateLobbyHud() { return Keep("LobbyHud", &LobbyHud); }
  Making CreateShop(engine::Vector3 position);
  Making CreateGarageMotoSpawner();
  /// Creates a bike for display: see garage/garage_moto_spawner.h.
  Making CreateGarageMoto(MotoTypeId type, Object parent);
  Making CreateCameraOrbit() { return Keep("CameraOrbit", &CameraOrbit); }

  // --- race; call WarmUp before CreateDragRaceHud and CreateFinish
  Making CreateGameHud();
  Object CreateDragRaceHud();
  /// Creates the word GO, which starts a race without a duel.
  Making CreateStartSignal();
  Object CreateFinish(float finishPosition, Object parent);
  Making CreateEnemySpawner(Object objectsPool);
  Making CreateTraffic(TrafficTypeId type, Object population);
  Making CreatePickable(PickableTypeId type, engine::Vector3 position);
  Making CreateTrain(engine::Pose pose) { return Create("Train", nullptr, pose); }

  // --- riders
  Making CreatePersonage(Object parent);
  Making CreateHelmet(HelmetTypeId type, Object parent);
  Making CreateCloth(ClothTypeID type, Object parent);

  // --- the objects of the lobby; empty while there is no lobby
  Object LobbyHud;
  Object ShopView;
  Object GarageMotoSpawner;
  Object CameraOrbit;

 private:
  /// Creates the object with this address and stores it in `place`.
  Making Keep(std::string address, Object* place, Object parent = nullptr,
              std::optional<engine::Pose> pose = {});
  Object Build(const engine::Template* content, const char* address, Object parent,
               std::optional<engine::Pose> pose = {});

  Race& _race;
  engine::World& _world;
  AssetProviderService& _assets;
  StaticDataService& _staticData;
  PersonageService& _personages;
  // Templates that stay loaded until the program ends.
  engine::Template* _dragRaceHud = nullptr;
  engine::Template* _finish = nullptr;
};

}  // namespace game
