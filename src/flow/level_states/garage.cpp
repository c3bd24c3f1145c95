#include "flow/level_states/garage.h"

#include "ads_analytics/ads_service.h"
#include "camera/camera_follower.h"
#include "camera/camera_orbit.h"
#include "content/i_loading_curtain.h"
#include "data/static_data_service.h"
#include "engine/async/wait.h"
#include "engine/scene/scene.h"
#include "engine/sdk/ads.h"
#include "flow/run_level_service.h"
#include "garage/garage_service.h"
#include "lobby/lobby_hud.h"
#include "road/red_wall_service.h"
#include "road/road_things.h"
#include "save/persistence_progress_service.h"
#include "save/player_data.h"
#include "shop/shop_view.h"
#include "sound/music_service.h"
#include "ui/window_service.h"

namespace game::LevelStates {

namespace {

void Remove(const GameFactory::Object& object) {
  if (object) object->Destroy();
}

}  // namespace

engine::Task<> Garage::EnterAsync(Configuration configuration) {
  const int visit = ++_visit;
  if (_staticData.Balance().Ads.UseBanners) _ads.ShowBanner();
  engine::Time::SetScale(1);
  _garage.Initialize();
  _music.AddListener();
  if (configuration.IsShowShop) _music.PlayTrack(MusicTrack::Lobby);
  if (_panel.Running()) co_await engine::Until([this] { return !_panel.Running(); });
  if (configuration.IsShowShop && visit == _visit) co_await OpenLobby(configuration.Level);
}

void Garage::Exit() {
  ++_visit;
  _windows.CleanUp();
  Remove(_factory.LobbyHud);
  Remove(_factory.CameraOrbit);
}

engine::Task<> Garage::OpenLobby(int level) {
  const int visit = _visit;
  // In the lobby, the bike stands about this far past the start line, m. So the start gate is
  // behind the camera.
  constexpr float Ahead = 37;
  // It also stands a little to the left, m, and where the camera sees no lamp behind the levels.
  constexpr float Left = 0.5f;
  engine::Vector3 bike = _runs.StartPosition(level) + engine::Vector3(-Left, 0, Ahead);
  if (const auto things = _world.Find<RoadThings>())
    bike.z = things->road->PastLamp(bike.z, things->road->Plan().LobbyPastLamp);
  Remove(_factory.ShopView);
  const auto shop = co_await _factory.CreateShop(bike);
  const auto hud = co_await _factory.CreateLobbyHud();
  const auto orbit = co_await _factory.CreateCameraOrbit();
  if (visit != _visit) {  // the player has already left the lobby
    for (const auto& late : {shop, hud, orbit}) Remove(late);
    co_return;
  }
  hud->Get<LobbyHud>()->Initialize();
  HideWalls();
  PlaceCamera(bike);
  SelectDownloadedBike();
  co_await shop->Get<ShopView>()->Init();
  co_await _runs.PickRivals(level);
  co_await shop->Get<ShopView>()->Ready();
  if (visit == _visit) _curtain.Hide();
}

void Garage::SelectDownloadedBike() {
  auto& selected = _progress.Player().Moto.Selected;
  if (_garage.IsLoaded(selected)) return;
  selected = _staticData.Balance().Defaults.StartupMoto;
  _garage.Initialize();
}

void Garage::HideWalls() {
  _walls.SetAlpha(0);
  _walls.SetBigAlpha(0);
  _walls.Disable();
}

void Garage::PlaceCamera(engine::Vector3 bike) {
  constexpr float Height = 0.35f;  // height of the point at which the camera looks, m
  const auto& orbit = _factory.CameraOrbit;
  orbit->transform.SetPosition(bike + engine::Up * Height);
  orbit->Get<OrbitRotator>()->Initialize(_factory.LobbyHud->GetInChildren<TouchHandler>());
  if (const auto camera = _world.Find<CameraFollower>()) camera->GarageView(orbit);
  orbit->Get<CameraOrbit>()->Init();
}

}  // namespace game::LevelStates
