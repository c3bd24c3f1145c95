// The page of the daily tourney in the menu. It first shows the result of a finished day, then
// today's board of the player's league. Tapping a league's cup shows its rewards.
#pragma once
#include <array>

#include "classic/boards/board_list.h"
#include "classic/tourney/leagues.h"
#include "engine/async/routine.h"

namespace engine {
class SettingsStore;
}
namespace game {
class LabelButton;
class StaticDataService;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class CarStorage;
class PlayerStats;
class TournamentRivalsCollector;
class Tourney;
struct TourneyResult;

/// Shows the time until the day ends, such as "07:41:12".
class TourneyTimeRenderer : public engine::Component {
 public:
  engine::Ref<engine::Text> timer;  // shows the time left; set by the template
  void Constructor(Tourney& tourney) { _tourney = &tourney; }

 protected:
  void OnUpdate() override;

 private:
  Tourney* _tourney = nullptr;
};

/// A cup in a laurel wreath. When the player changes league, the new league's colour fills the cup
/// from below.
class TourneyCupImageRenderer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> cup, nextCup;
  engine::Animation<"Change", "Select"> motion;

  void DrawCup(LeagueType league);
  void ChangeTo(LeagueType league);
  void Select() { motion.Play("Select"); }
};

/// A number that counts up, shown as "+500" or "+2K".
class TourneyResultBonusItem final : public CurrencyRenderer {
 protected:
  std::string TextOf(int value) const override;
};

/// The reward for a range of places in a league.
class LeagueRewardRow : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> places, gems, tickets;
  // Only shown if the reward has a colour. A tap says for which bike it is.
  engine::Ref<engine::Button> colourButton;
  engine::Ref<engine::Slab> colourPrize;

  void Show(int first, const LeagueReward& reward);
};

class TourneyResultView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> title, place, zone;
  engine::Ref<TourneyResultBonusItem> gems, tickets;
  engine::Ref<engine::Image> zoneIcon;
  engine::Ref<engine::SceneObject> colour, stars;
  engine::Ref<engine::SceneObject> rewards;  // hidden if the place pays nothing
  engine::Ref<TourneyCupImageRenderer> cup;
  engine::Ref<game::LabelButton> collectButton;
  engine::Animation<"Show"> motion;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }
  void Show(const TourneyResult& result);

  // --- called by the opening animation
  void PlaceShown();
  void LeagueShown() { _change = ChangeLeague(_league, _newLeague); }
  void RewardsShown();

 private:
  engine::Routine ChangeLeague(LeagueType from, LeagueType to);
  void Write(LeagueType league);

  game::legacy::UISound* _sound = nullptr;
  LeagueType _league{}, _newLeague{};
  int _gems = 0, _tickets = 0;
  engine::Routine _change;
};

class TourneyPage : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::SceneObject> board, result;  // only one of the two is visible
  engine::Ref<TourneyResultView> resultView;
  engine::Ref<engine::Text> title;
  engine::Ref<TourneyCupImageRenderer> cup;
  engine::Ref<engine::Button> ownLeague;  // switches between the board and the rewards
  struct OtherLeague {
    engine::Ref<engine::Button> button;
    engine::Ref<engine::Image> cup;
    engine::Ref<engine::Text> name;
    LeagueType league = LeagueType::Bronze;
  };
  std::array<OtherLeague, 2> others;
  engine::Ref<engine::Text> wayUp;
  engine::Ref<engine::Image> wayUpIcon;
  engine::Animation<"Show"> wayUpMotion;
  // The list of riders, the rewards, and two messages. Only one of them is visible at a time.
  engine::Ref<BoardList> list;
  engine::Ref<engine::SceneObject> rewards, loading, noConnection;
  std::array<engine::Ref<LeagueRewardRow>, League::MostRows> rewardRows;
  engine::Ref<game::LabelButton> tryAgainButton;

  void Constructor(Tourney& tourney, Leagues& leagues, engine::SettingsStore& settings,
                   TournamentRivalsCollector& rivals, CarStorage& bikes, PlayerStats& player,
                   game::legacy::FirebaseParameters& parameters,
                   game::StaticDataService& staticData);

  /// Starts the page again, as if the player had just opened it.
  void Begin();
  /// Shows `part` and hides the other parts of the board.
  void ShowOnly(const engine::Ref<engine::SceneObject>& part);

 protected:
  void OnCreated() override;
  void OnEnabled() override { Begin(); }
  void OnUpdate() override;

 private:
  engine::Routine Open();
  engine::Routine LoadBoard();
  void ShowResult();
  void Collect();
  void ShowLeague(LeagueType league);
  void LookAtOwnLeague();
  /// Updates the board with the player's new name.
  void NameChanged();
  void ShowCups(LeagueType league);
  void SayWayUp(LeagueType league);
  void ShowRewards(LeagueType league);
  void ExplainColour(size_t row);
  void NamesCame(const LoadedBoard& records);
  void ShowBoard(const LoadedBoard& records, int known = CurrencyRenderer::AtOnce);
  engine::Color ColorOfPlace(int rank) const;

  Tourney* _tourney = nullptr;
  Leagues* _leagues = nullptr;
  engine::SettingsStore* _settings = nullptr;
  TournamentRivalsCollector* _rivals = nullptr;
  CarStorage* _bikes = nullptr;
  PlayerStats* _player = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  game::StaticDataService* _staticData = nullptr;
  LeagueType _shown = LeagueType::Bronze;
  const RewardList* _prizes = nullptr;  // rewards that the page shows now
  engine::Routine _opening, _loading;
};

}  // namespace classic
