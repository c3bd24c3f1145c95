// What somebody who starts for the first time has: the startup bike and outfit of the balance data.
#pragma once
#include "data/type_ids.h"

namespace engine {
struct DeviceFacts;
}

namespace game {

class AppInfoService;
class LocalizationService;
class StaticDataService;
struct CarsProgressData;
struct ClothProgressData;
struct HelmetProgressData;
struct PlayerData;

/// Of a racer without a flag: his system names no region, or one whose flag the game does not have.
inline constexpr Country NoCountry{-1};

class NewPlayer {
 public:
  NewPlayer(StaticDataService& staticData, LocalizationService& localization,
            AppInfoService& appInfo, engine::DeviceFacts& device)
      : _staticData(staticData), _localization(localization), _appInfo(appInfo), _device(device) {}

  PlayerData Create() const;

  // The parts that a repair replaces.
  CarsProgressData Motos() const;
  HelmetProgressData Helmets() const;
  ClothProgressData Clothes() const;
  /// That of the system's region.
  Country Home() const;

 private:
  StaticDataService& _staticData;
  LocalizationService& _localization;
  AppInfoService& _appInfo;
  engine::DeviceFacts& _device;
};

}  // namespace game
