// What every race begins with, whether a duel comes first or not.
#pragma once

namespace ads_analytics {
class ISendAnalyticService;
}
namespace core {
class ILevelDescriptionService;
class IPersistenceProgressService;
}  // namespace core
namespace presentation {
class IMusicService;
}
namespace world {
class IRedWallService;
}

namespace flow {

class ITimerService;

class RaceBeginning {
 public:
  RaceBeginning(core::IPersistenceProgressService& progress, core::ILevelDescriptionService& levels,
                ITimerService& timer, world::IRedWallService& walls,
                presentation::IMusicService& music, ads_analytics::ISendAnalyticService& analytics)
      : _progress(progress),
        _levels(levels),
        _timer(timer),
        _walls(walls),
        _music(music),
        _analytics(analytics) {}

  /// Counts the race, starts its clock, and lets it be heard and seen.
  void Begin(int level);

 private:
  core::IPersistenceProgressService& _progress;
  core::ILevelDescriptionService& _levels;
  ITimerService& _timer;
  world::IRedWallService& _walls;
  presentation::IMusicService& _music;
  ads_analytics::ISendAnalyticService& _analytics;
};

}  // namespace flow
