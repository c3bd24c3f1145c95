// Prepares physics, one bike of each family, and riders. For tests and benches.
#pragma once
#include "app/installer.h"
#include "bike/car_control.h"
#include "bike/car_steer.h"
#include "content/asset_provider.h"
#include "content/game_factory.h"
#include "content/personage_service.h"
#include "data/level_description_service.h"
#include "data/static_data_service.h"
#include "engine/content/resources.h"
#include "engine/device/input.h"
#include "engine/device/settings_store.h"
#include "engine/physics/physics.h"
#include "engine/render/graphics.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "race/race.h"
#include "race/timer_service.h"
#include "riders/personage_control.h"
#include "riders/personage_on_game_moto_spawner.h"
#include "road/layers.h"
#include "save/persistence_progress_service.h"
#include "templates/rider.h"
#include "templates/rider_rig.h"
#include "templates/riding_parts.h"
#include "traffic/road_traffic.h"

namespace game {

struct Family {
  const char *name, *model;
};
inline constexpr Family Families[] = {{"Cross", "dunewick"},        {"Cafe", "brasslet"},
                                      {"Choper", "lowtide"},        {"SportMoto", "quickglass"},
                                      {"CustomChoper", "rustmoth"}, {"PoliceChoper", "duskwain"},
                                      {"SiFiMoto", "glasswake"}};

/// Replaces the traffic. There are no cars.
class NoTraffic : public IRoadTraffic {
 public:
  const std::vector<CarOnRoad>& CarsOnRoad() const override { return _none; }
  float TrafficSpeed() const override { return 25; }
  float HandOfTraffic() const override { return 1; }
  bool IsHighway() const override { return false; }
  bool IsWrongWay() const override { return false; }

 private:
  std::vector<CarOnRoad> _none;
};

class Stage {
 public:
  Stage() {
    services.AddInstance(input);
    services.AddInstance(world);
    services.Add<engine::Physics>();
    services.AddInstance(resources);
    services.AddInstance(models);
    services.AddInstance(catalogue);
    services.AddInstance(parameters);
    services.AddInstance(settings);
    services.Add<engine::Graphics>();
    InstallRoad(services);
    game::InstallBike(services);
    services.Add<StaticDataService>();
    services.Add<LevelDescriptionService>();
    services.Add<AssetProviderService>();
    services.Add<PersistenceProgressService>();
    services.Add<PersonageService>();
    services.Add<GameFactory>();
    services.Add<GameService>();
    services.Add<TimerService>().As<ITimerService>();
    services.Add<Race>();
    services.Add<NoTraffic>().As<IRoadTraffic>();
    SetUpLayers(services.Get<engine::Physics>().GetLayers());
    templates::AddRiders(catalogue);
  }

  engine::SceneObject& MakeBike(const Family& family, engine::Vector3 place) {
    return world.Create(
        family.name,
        [&](engine::SceneObject& bike) {
          templates::DrawRidingParts(bike);
          auto material = std::make_shared<engine::Material>();
          material->rim = 1;
          engine::SceneObject& model = bike.Child("Model");
          engine::AddModel(model, *models.Get(std::string("bikes/") + family.model),
                           {.material = material, .shade = engine::Shade::Cast, .isSharp = true});
          templates::DrawRiderRig(bike, model, family.name);
        },
        nullptr, engine::Pose{place});
  }

  /// Puts a rider on the bike, in the clothes of a new player.
  engine::Ref<PersonageControl> Seat(engine::SceneObject& bike, bool isPlayer = true) {
    auto spawner = bike.Get<PersonageOnGameMotoSpawner>();
    spawner
        ->CreatePersonage({ClothTypeID::SpeedTopRedJacket, ClothTypeID::SpeedLegsRedJeans,
                           ClothTypeID::SpeedBootsBlackLong},
                          HelmetTypeId::Nothing, isPlayer)
        .Forget();
    return spawner->Personage();
  }

  engine::Input input;
  engine::Resources resources{engine::Resources::FindFolder()};
  engine::ModelLibrary models{resources.Folder() / "models"};
  engine::ContentCatalogue catalogue;
  legacy::FirebaseParameters parameters{{std::vector<float>(50, 2000), {}}};
  engine::SettingsStore settings;
  engine::Container services;
  engine::World world{&services};
};

}  // namespace game
