// What a race that is over means for the player: money, the next level, points for club and bike,
// how good his rivals will be. All of it is saved together, in the frame of the gate:
// whoever stops playing right there finds everything next time.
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
  /// For the window that shows them; none where there is nothing to show.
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

  /// The player has come to the gate: he has won, or lost by a nose.
  Reports Arrived();
  /// A rival was faster. Nothing is paid.
  void Lost();

 private:
  void Report(GameResult result, int place) const;
  int MoneyForPlace() const;
  void CountForRivals(bool isWon);
  Reports MoveOn();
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
