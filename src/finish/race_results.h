// What a race that is over means for the player's way: the next level, points for club and bike,
// how good his rivals will be. Changed in the saved tree and stored. Money is not its business:
// that is pending until the result window pays it out.
#pragma once
#include <optional>

#include "garage/progress_processors.h"

namespace ads_analytics {
class ISendAnalyticService;
enum class GameResult : int;
}  // namespace ads_analytics
namespace core {
class IGameFactory;
class ILevelDescriptionService;
class IPersistenceProgressService;
class ISaveLoadService;
class IStaticDataService;
}  // namespace core
namespace economy {
class IMotoProgressionLevelService;
class IPlayerSkillService;
class IPriceService;
}  // namespace economy

namespace flow {

class RaceResults {
 public:
  using ClubReport = std::optional<economy::ClubProgressProcessor::Report>;
  using MotoReport = std::optional<economy::MotoProgressProcessor::Report>;
  /// For the window that shows them; none where there is nothing to show.
  struct Reports {
    ClubReport club;
    MotoReport moto;
  };

  RaceResults(core::IPersistenceProgressService& progress, core::ISaveLoadService& saving,
              core::IStaticDataService& staticData, core::ILevelDescriptionService& levels,
              core::IGameFactory& factory, economy::IClubService& clubs,
              economy::IMotoProgressionLevelService& motos, economy::IPriceService& prices,
              economy::IPlayerSkillService& skill, ads_analytics::ISendAnalyticService& analytics)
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
  void Report(ads_analytics::GameResult result, int place) const;
  Reports MoveOn(int place, int nextLevel);
  ClubReport AddClubPoints(int points);
  MotoReport AddMotoPoint(const ClubReport& club);

  core::IPersistenceProgressService& _progress;
  core::ISaveLoadService& _saving;
  core::IStaticDataService& _staticData;
  core::ILevelDescriptionService& _levels;
  core::IGameFactory& _factory;
  economy::IClubService& _clubs;
  economy::IMotoProgressionLevelService& _motos;
  economy::IPriceService& _prices;
  economy::IPlayerSkillService& _skill;
  ads_analytics::ISendAnalyticService& _analytics;
};

}  // namespace flow
