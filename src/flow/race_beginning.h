// Does what each race needs at its start, in both games, with or without a duel.
#pragma once

namespace game {

class LevelDescriptionService;
class MusicService;
class PersistenceProgressService;
class Race;
class RedWallService;
class SendAnalyticService;

class RaceBeginning {
 public:
  RaceBeginning(Race& race, PersistenceProgressService& progress, LevelDescriptionService& levels,
                RedWallService& walls, MusicService& music, SendAnalyticService& analytics)
      : _race(race),
        _progress(progress),
        _levels(levels),
        _walls(walls),
        _music(music),
        _analytics(analytics) {}

  /// Counts the race in the saved progress and in analytics, and starts the music. On levels with a
  /// red wall, the wall glows from now on when bikes come near.
  void Begin(int level);
  /// Lets the bikes ride. For the first metres, all bikes keep their lane. The player may use nitro
  /// and hit rivals.
  void LetBikesRide();

 private:
  Race& _race;
  PersistenceProgressService& _progress;
  LevelDescriptionService& _levels;
  RedWallService& _walls;
  MusicService& _music;
  SendAnalyticService& _analytics;
};

}  // namespace game
