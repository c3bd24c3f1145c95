// What a race changes for the player: money, the next level, points toward clubs and bikes, and the
// skill of later rivals. Everything is saved in the frame of the finish, so the player can close
// the game right after it and loses nothing.
#pragma once
#include <optional>

#include "garage/progress_processors.h"

namespace game {

class GarageService;
class IRaceRewardService;
class ISaveLoadService;
class ItemProgressService;
class LevelDescriptionService;
class MotoProgressionLevelService;
class PersistenceProgressService;
class PlayerSkillService;
class PriceService;
class Race;
class SendAnalyticService;
enum class GameResult : int;

class RaceResults {
 public:
  using ClubReport = std::optional<ClubProgressProcessor::Report>;
  using MotoReport = std::optional<MotoProgressProcessor::Report>;
  /// What the result window shows. A part that has not changed is empty.
  struct Reports {
    ClubReport club;
    MotoReport moto;
  };

  RaceResults(Race& race, PersistenceProgressService& progress, ISaveLoadService& saving,
              LevelDescriptionService& levels, IRaceRewardService& reward, GarageService& garage,
              ClubService& clubs, MotoProgressionLevelService& motos, PriceService& prices,
              PlayerSkillService& skill, ItemProgressService& items, SendAnalyticService& analytics)
      : _race(race),
        _progress(progress),
        _saving(saving),
        _levels(levels),
        _reward(reward),
        _garage(garage),
        _clubs(clubs),
        _motos(motos),
        _prices(prices),
        _skill(skill),
        _items(items),
        _analytics(analytics) {}

  /// Pays the player. Returns the progress toward the next club and the next bike. Call this when
  /// the player reaches the finish, even if a rival was faster.
  Reports ApplyFinish();
  /// Call this when a rival has won. The player gets no money, but later rivals are easier.
  void ApplyLoss();

 private:
  void Report(GameResult result) const;
  int MoneyForPlace() const;
  void CountForRivals(bool isWon);
  Reports AddProgress();
  ClubReport AddClubPoints();
  MotoReport AddMotoPoint(const ClubReport& club);

  Race& _race;
  PersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  LevelDescriptionService& _levels;
  IRaceRewardService& _reward;
  GarageService& _garage;
  ClubService& _clubs;
  MotoProgressionLevelService& _motos;
  PriceService& _prices;
  PlayerSkillService& _skill;
  ItemProgressService& _items;
  SendAnalyticService& _analytics;
};

}  // namespace game
