// Creates the progress of a new player, with the first bike and clothes from the balance data.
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

/// Country of a rider whose region is unknown or has no flag in the game.
inline constexpr Country NoCountry{-1};

class NewPlayer {
 public:
  NewPlayer(StaticDataService& staticData, LocalizationService& localization,
            AppInfoService& appInfo, engine::DeviceFacts& device)
      : _staticData(staticData), _localization(localization), _appInfo(appInfo), _device(device) {}

  PlayerData Create() const;

  // Each function returns a part of the new player's progress. They are also used to replace
  // damaged parts of a saved game.
  CarsProgressData Motos() const;
  HelmetProgressData Helmets() const;
  ClothProgressData Clothes() const;
  /// Returns the country from the settings of the device.
  Country Home() const;

 private:
  StaticDataService& _staticData;
  LocalizationService& _localization;
  AppInfoService& _appInfo;
  engine::DeviceFacts& _device;
};

}  // namespace game
