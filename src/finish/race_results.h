// What a race that is over means for the player: money, the next level, points for club and bike,
// how good his rivals will be. All of it is saved together, in the frame of the gate:
// whoever stops playing right there finds everything next time.
#pragma once
#include <optional>

#include "garage/progress_processors.h"

namespace game {

class IGarageService;
class IItemProgressService;
class ILevelDescriptionService;
class IMotoProgressionLevelService;
class IPersistenceProgressService;
class IPlayerSkillService;
class IPriceService;
class IRaceRewardService;
class ISaveLoadService;
class ISendAnalyticService;
class Race;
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

  RaceResults(Race& race, IPersistenceProgressService& progress, ISaveLoadService& saving,
              ILevelDescriptionService& levels, IRaceRewardService& reward, IGarageService& garage,
              IClubService& clubs, IMotoProgressionLevelService& motos, IPriceService& prices,
              IPlayerSkillService& skill, IItemProgressService& items,
              ISendAnalyticService& analytics)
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
  IPersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  ILevelDescriptionService& _levels;
  IRaceRewardService& _reward;
  IGarageService& _garage;
  IClubService& _clubs;
  IMotoProgressionLevelService& _motos;
  IPriceService& _prices;
  IPlayerSkillService& _skill;
  IItemProgressService& _items;
  ISendAnalyticService& _analytics;
};

}  // namespace game
