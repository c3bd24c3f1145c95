// What somebody who starts for the first time has: the startup bike and outfit of the balance data.
#pragma once

namespace game {

class IAppInfoService;
class ILocalization;
class IStaticDataService;
struct CarsProgressData;
struct ClothProgressData;
struct HelmetProgressData;
struct PlayerData;

class NewPlayer {
 public:
  NewPlayer(IStaticDataService& staticData, ILocalization& localization, IAppInfoService& appInfo)
      : _staticData(staticData), _localization(localization), _appInfo(appInfo) {}

  PlayerData Create() const;

  // The parts that a repair replaces.
  CarsProgressData Motos() const;
  HelmetProgressData Helmets() const;
  ClothProgressData Clothes() const;

 private:
  IStaticDataService& _staticData;
  ILocalization& _localization;
  IAppInfoService& _appInfo;
};

}  // namespace game
