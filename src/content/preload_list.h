// Downloads content for later levels in the background, one file after the other. The lists are
// "StaticData/LevelPreloading" and "StaticData/AssetPreloading". The saved progress remembers which
// content is on the device, so that the game does not check it at every start.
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

  /// Starts the downloads for this level. The game does not wait for them.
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
