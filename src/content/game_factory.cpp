/*
 * Turns an address or a type into an object in two steps: Create waits for the template, then
 * Build makes the object from it. Keep does the same and also stores the object in a slot of the
 * factory or of Race. The drag race HUD and the finish skip the wait, because WarmUp has loaded
 * their templates before.
 */
#include "content/game_factory.h"

#include <fmt/format.h>

#include "content/asset_provider.h"
#include "content/personage_service.h"
#include "data/item_static_data.h"
#include "data/static_data_service.h"
#include "data/template_static_data.h"
#include "data/traffic_settings.h"
#include "engine/content/content_error.h"
#include "engine/scene/scene.h"
#include "race/race.h"

namespace game {

using engine::Pose;
using engine::Template;

namespace {
constexpr const char* DragRaceHudAddress = "DragRaceHud";
constexpr const char* FinishAddress = "Finish";
constexpr float RiderScale = 0.93f;
}  // namespace

void GameFactory::CleanUp() {
  _assets.CleanUp();
}

engine::Task<> GameFactory::WarmUp() {
  // Loaded for the whole run, so CleanUp does not release these two and the pointers stay usable
  // in later levels.
  _dragRaceHud = co_await _assets.LoadPersistence<Template>(DragRaceHudAddress);
  _finish = co_await _assets.LoadPersistence<Template>(FinishAddress);
}

engine::Task<> GameFactory::WarmUp(MotoTypeId type) {
  // The result is not needed here. The asset provider holds the template until CleanUp, so a later
  // Create with this address finds it loaded.
  co_await _assets.Load<Template>(_staticData.ForCar(type).Prefab);
}

GameFactory::Making GameFactory::Create(std::string address, Object parent,
                                        std::optional<Pose> pose) {
  // Must be read before the wait. Afterwards, an empty parent could mean either that none was
  // given or that it was deleted.
  const bool hadParent = static_cast<bool>(parent);
  const Template* content = co_await _assets.Load<Template>(address);
  // The parent may have been deleted while the content was loading.
  if (hadParent && !parent) throw engine::Gone();
  co_return Build(content, address.c_str(), parent, pose);
}

GameFactory::Object GameFactory::Build(const Template* content, const char* address, Object parent,
                                       std::optional<Pose> pose) {
  // `content` is null if the address holds another type of content, or if CreateDragRaceHud or
  // CreateFinish is called before WarmUp.
  if (!content)
    throw engine::ContentError(fmt::format("there is no template '{}' to build from", address));
  return content->Create(_world, parent.Get(), pose);
}

GameFactory::Making GameFactory::Keep(std::string address, Object* place, Object parent,
                                      std::optional<Pose> pose) {
  // `place` is written only after the object exists. It keeps its old value during the wait and
  // also if Create throws, and it must outlive the wait.
  const Object made = co_await Create(std::move(address), parent, pose);
  *place = made;
  co_return made;
}

GameFactory::Making GameFactory::CreateShop(engine::Vector3 position) {
  return Keep("Shop", &ShopView, nullptr, Pose{position});
}
GameFactory::Making GameFactory::CreateGarageMotoSpawner() {
  return Keep("GarageMotoSpawner", &GarageMotoSpawner);
}
GameFactory::Making GameFactory::CreateGarageMoto(MotoTypeId type, Object parent) {
  // The parent is used before any loading starts, so it must not be empty here.
  return Create(fmt::format("GarageMoto/{}", engine::NameOf(type)), parent,
                parent->transform.WorldPose());
}
GameFactory::Making GameFactory::CreateEnemySpawner(Object objectsPool) {
  return Keep("EnemySpawner", &_race.traffic, objectsPool);
}

GameFactory::Making GameFactory::CreateGameHud() {
  return Keep("GameHud", &_race.hud);
}
GameFactory::Object GameFactory::CreateDragRaceHud() {
  return _race.duelHud = Build(_dragRaceHud, DragRaceHudAddress, nullptr);
}
GameFactory::Making GameFactory::CreateStartSignal() {
  // Shares its slot with CreateDragRaceHud, so `duelHud` refers to whichever of the two was stored
  // last.
  return Keep("StartSignal", &_race.duelHud);
}
GameFactory::Object GameFactory::CreateFinish(float finishPosition, Object parent) {
  // The distance is measured along Forward from the origin: 400 gives the point 400 units ahead.
  return _race.gate = Build(_finish, FinishAddress, parent, Pose{engine::Forward * finishPosition});
}

// Like the helmet and cloth methods, this is not a coroutine. The address is looked up during the
// call itself, and only the loading is left to the task.
GameFactory::Making GameFactory::CreateTraffic(TrafficTypeId type, Object population) {
  return Create(_staticData.ForTraffic(type).AssetReference, population, {});
}
GameFactory::Making GameFactory::CreatePickable(PickableTypeId type, engine::Vector3 position) {
  return Create(_staticData.ForPickableItem(type).Prefab, nullptr, Pose{position});
}

GameFactory::Making GameFactory::CreatePersonage(Object parent) {
  const auto& rider = _personages.SelectedPersonageInfo();
  const Object personage =
      co_await Create(rider.AssetReference, parent, Pose{parent->transform.Position()});
  personage->name = fmt::format("Rider_Player_{}", engine::looks::Range(100, 10000));
  personage->transform.SetLocalScale(engine::One * RiderScale);
  co_return personage;
}
GameFactory::Making GameFactory::CreateHelmet(HelmetTypeId type, Object parent) {
  return Create(_staticData.ForHelmet(type).AssetReference, parent, {});
}
GameFactory::Making GameFactory::CreateCloth(ClothTypeID type, Object parent) {
  return Create(_staticData.ForCloth(type).AssetReference, parent, {});
}

}  // namespace game
