// What a race that is over means for the player's way: the next level, points for club and bike,
// how good his rivals will be. Changed in the saved tree and stored. Money is not its business:
// that is pending until the result window pays it out.
#pragma once
#include <optional>

#include "garage/progress_processors.h"

namespace game {

class IGameFactory;
class ILevelDescriptionService;
class IMotoProgressionLevelService;
class IPersistenceProgressService;
class IPlayerSkillService;
class IPriceService;
class ISaveLoadService;
class ISendAnalyticService;
class IStaticDataService;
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

  RaceResults(IPersistenceProgressService& progress, ISaveLoadService& saving,
              IStaticDataService& staticData, ILevelDescriptionService& levels,
              IGameFactory& factory, IClubService& clubs, IMotoProgressionLevelService& motos,
              IPriceService& prices, IPlayerSkillService& skill, ISendAnalyticService& analytics)
      : _progress(progress),
        _saving(saving),
        _staticData(staticData),
        _levels(levels),
        _factory(factory),
        _clubs(clubs),
        _motos(motos),
        _prices(prices),
        _skill(skill),
        _analytics(analytics) {}

  /// Bonus levels have no cups.
  bool GivesCups() const;

  // `isRecorded`: it counts for the player's skill.
  Reports Won(int place, bool isRecorded);
  /// A rival was first, but the player rode on to the gate.
  Reports LostByANose(int place, bool isRecorded);
  void Lost(bool isRecorded);

 private:
  void Report(GameResult result, int place) const;
  Reports MoveOn(int place, int nextLevel);
  ClubReport AddClubPoints(int points);
  MotoReport AddMotoPoint(const ClubReport& club);

  IPersistenceProgressService& _progress;
  ISaveLoadService& _saving;
  IStaticDataService& _staticData;
  ILevelDescriptionService& _levels;
  IGameFactory& _factory;
  IClubService& _clubs;
  IMotoProgressionLevelService& _motos;
  IPriceService& _prices;
  IPlayerSkillService& _skill;
  ISendAnalyticService& _analytics;
};

}  // namespace game
