// Works through the lists of content that is due from a level on ("StaticData/LevelPreloading",
// "StaticData/AssetPreloading"), in the background, one after the other. What is on the device is
// remembered in the saved tree, so that later launches need not ask again.
#pragma once
#include <string>

#include "engine/async/task.h"

namespace game {

class IAppInfoService;
class IAssetPreloader;
class IPersistenceProgressService;
class ISaveLoadService;
class ISendAnalyticService;
class IStaticDataService;

class PreloadList {
 public:
  PreloadList(IStaticDataService& staticData, IAssetPreloader& preloader,
              IPersistenceProgressService& progress, ISaveLoadService& saving,
              IAppInfoService& appInfo, ISendAnalyticService& analytics)
      : _staticData(staticData),
        _preloader(preloader),
        _progress(progress),
        _saving(saving),
        _appInfo(appInfo),
        _analytics(analytics) {}

  /// Called by the state that has loaded a level; nobody waits for it.
  engine::Task<> PreloadDependency(int level);

 private:
  engine::Task<> Preload(std::string address);
  bool IsDue(int startAt, const std::string& address, int level) const;

  IStaticDataService& _staticData;
  IAssetPreloader& _preloader;
  IPersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  IAppInfoService& _appInfo;
  ISendAnalyticService& _analytics;
};

}  // namespace game
