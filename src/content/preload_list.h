// Works through the lists of content that is due from a level on ("StaticData/LevelPreloading",
// "StaticData/AssetPreloading"), in the background, one after the other. What is on the device is
// remembered in the saved tree, so that later launches need not ask again.
#pragma once
#include <string>

#include "engine/async/task.h"

namespace game {

class AppInfoService;
class AssetPreloaderService;
class ISaveLoadService;
class PersistenceProgressService;
class SendAnalyticService;
class StaticDataService;

class PreloadList {
 public:
  PreloadList(StaticDataService& staticData, AssetPreloaderService& preloader,
              PersistenceProgressService& progress, ISaveLoadService& saving,
              AppInfoService& appInfo, SendAnalyticService& analytics)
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

  StaticDataService& _staticData;
  AssetPreloaderService& _preloader;
  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  AppInfoService& _appInfo;
  SendAnalyticService& _analytics;
};

}  // namespace game
