// What every race begins with, whether a duel comes first or not.
#pragma once

namespace game {

class ILevelDescriptionService;
class IMusicService;
class IPersistenceProgressService;
class IRedWallService;
class ISendAnalyticService;
class Race;

class RaceBeginning {
 public:
  RaceBeginning(Race& race, IPersistenceProgressService& progress, ILevelDescriptionService& levels,
                IRedWallService& walls, IMusicService& music, ISendAnalyticService& analytics)
      : _race(race),
        _progress(progress),
        _levels(levels),
        _walls(walls),
        _music(music),
        _analytics(analytics) {}

  /// Counts the race, and lets it be heard and seen.
  void Begin(int level);

 private:
  Race& _race;
  IPersistenceProgressService& _progress;
  ILevelDescriptionService& _levels;
  IRedWallService& _walls;
  IMusicService& _music;
  ISendAnalyticService& _analytics;
};

}  // namespace game
