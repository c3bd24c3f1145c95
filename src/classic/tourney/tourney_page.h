// The menu's page of the daily tourney. First the result of a finished day, if there is one; then
// today's board of the player's league. A touch on a league's cup shows what it pays today.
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

/// "07:41:12", each second a new one, until the day is over everywhere.
class TourneyTimeRenderer : public engine::Component {
 public:
  engine::Ref<engine::Text> timer;  // set by the template
  void Constructor(Tourney& tourney) { _tourney = &tourney; }

 protected:
  void OnUpdate() override;

 private:
  Tourney* _tourney = nullptr;
};

/// A cup in its laurel. It can be filled with another league's colour, from below.
class TourneyCupImageRenderer : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Image> cup, nextCup;
  engine::Animation<"Change", "Select"> motion;

  void DrawCup(LeagueType league);
  void ChangeTo(LeagueType league);
  void Select() { motion.Play("Select"); }
};

/// "+500", "+2K": counted up to.
class TourneyResultBonusItem final : public CurrencyRenderer {
 protected:
  std::string TextOf(int value) const override;
};

/// What a league pays to a range of places.
class LeagueRewardRow : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> places, gems, tickets;
  engine::Ref<engine::Slab> colour;  // a new one for a bike; not always

  void Show(int first, const LeagueReward& reward);
};

class TourneyResultView : public engine::Component {
 public:
  // --- set by the template
  engine::Ref<engine::Text> title, place, zone;
  engine::Ref<TourneyResultBonusItem> gems, tickets;
  engine::Ref<engine::Image> zoneIcon;
  engine::Ref<engine::SceneObject> colour, stars;
  engine::Ref<engine::SceneObject> rewards;  // none for a place that pays nothing
  engine::Ref<TourneyCupImageRenderer> cup;
  engine::Ref<game::LabelButton> collectButton;
  engine::Animation<"Show"> motion;

  void Constructor(game::legacy::UISound& sound) { _sound = &sound; }
  void Show(const TourneyResult& result);

  // --- the template's motion calls them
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
  engine::Ref<engine::SceneObject> board, result;  // one of the two is seen
  engine::Ref<TourneyResultView> resultView;
  engine::Ref<engine::Text> title;
  engine::Ref<TourneyCupImageRenderer> cup;
  engine::Ref<engine::Button> ownLeague;  // the cup: from the board to the rewards, and back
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
  // One of these is seen below.
  engine::Ref<BoardList> list;
  engine::Ref<engine::SceneObject> rewards, loading, noConnection;
  std::array<engine::Ref<LeagueRewardRow>, League::MostRows> rewardRows;
  engine::Ref<game::LabelButton> tryAgainButton;

  void Constructor(Tourney& tourney, Leagues& leagues, engine::SettingsStore& settings,
                   TournamentRivalsCollector& rivals, CarStorage& bikes, PlayerStats& player,
                   game::legacy::FirebaseParameters& parameters);

  /// As if he had just come.
  void Begin();
  /// One of what stands below.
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
  /// The player calls himself otherwise.
  void NameChanged();
  void ShowCups(LeagueType league);
  void SayWayUp(LeagueType league);
  void ShowRewards(LeagueType league);
  void NamesCame(const RecordCollection& records);
  void ShowBoard(const RecordCollection& records, int known = CurrencyRenderer::AtOnce);
  engine::Color ColorOfPlace(int rank) const;

  Tourney* _tourney = nullptr;
  Leagues* _leagues = nullptr;
  engine::SettingsStore* _settings = nullptr;
  TournamentRivalsCollector* _rivals = nullptr;
  CarStorage* _bikes = nullptr;
  PlayerStats* _player = nullptr;
  game::legacy::FirebaseParameters* _parameters = nullptr;
  LeagueType _shown = LeagueType::Bronze;
  const RewardList* _prizes = nullptr;  // what the rewards show
  engine::Routine _opening, _loading;
};

}  // namespace classic
