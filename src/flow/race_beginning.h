// What every race begins with, whether a duel comes first or not.
#pragma once

namespace game {

class ILevelDescriptionService;
class IMusicService;
class IPersistenceProgressService;
class IRedWallService;
class ISendAnalyticService;
class ITimerService;

class RaceBeginning {
 public:
  RaceBeginning(IPersistenceProgressService& progress, ILevelDescriptionService& levels,
                ITimerService& timer, IRedWallService& walls, IMusicService& music,
                ISendAnalyticService& analytics)
      : _progress(progress),
        _levels(levels),
        _timer(timer),
        _walls(walls),
        _music(music),
        _analytics(analytics) {}

  /// Counts the race, starts its clock, and lets it be heard and seen.
  void Begin(int level);

 private:
  IPersistenceProgressService& _progress;
  ILevelDescriptionService& _levels;
  ITimerService& _timer;
  IRedWallService& _walls;
  IMusicService& _music;
  ISendAnalyticService& _analytics;
};

}  // namespace game
