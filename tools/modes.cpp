// Plays the classic game automatically. Prints for each ride how long it was, how it ended, and
// why:
//
//   build/tool_modes way [SEED]                  plays as a new player: the campaign until every
//                                                mode is open, then thirty rides in any mode
//   build/tool_modes MODE [RIDES [SEED [WON]]]   rides one mode, named as in rules/game_type.h,
//                                                after WON levels of it were won
//
// Add "slow" as the last word for an average player, or "untouched" for one who never touches the
// screen. The tool also checks that the player gets what the map and the result page have promised.
// It ends with an error if anything is wrong.
#include "../tests/flow/whole_game.h"
#include "../tests/support/folder.h"
#include "classic/gates/run_clock.h"
#include "classic/levels/cyber_manager.h"
#include "classic/levels/job_manager.h"
#include "classic/levels/played_level.h"
#include "classic/loading/game_loader.h"
#include "classic/menu/menu_pages.h"
#include "classic/purse/player_stats.h"
#include "classic/purse/run_reward.h"
#include "classic/run/run.h"
#include "race/timer_service.h"

namespace {

using classic::GameType;

class Rider {
 public:
  Rider(int seed, const std::string& manner)
      : _game({.level = {}, .hasPilot = true, .scene = "ClassicSplash", .data = _folder.path}) {
    engine::random::Seed(static_cast<uint64_t>(seed));
    if (manner == "slow") _game.pilot->manner = app::Pilot::Manner::Slow;
    _isUntouched = manner == "untouched";
    auto& run = _game.Get<classic::Run>();
    run.Ended.Add(this, &Rider::Tell);
    run.Ended.Add(this, &Rider::CheckPurse);
    _game.Get<game::Race>().Started.Add(this, &Rider::Promise);
    _game.Get<game::Race>().Crashed.Add(this, [this](engine::Ref<engine::SceneObject> bike) {
      if (bike == _game.race.player) _falls += fmt::format(" {:.0f}", Metres());
    });
  }

  /// Plays the campaign until the player has won this many levels.
  bool Win(int levels) {
    return Until([&] { return _game.Get<classic::JobManager>().Progress() >= levels; });
  }

  /// Starts a ride from the menu, as a player does, and returns to the menu afterwards.
  bool Ride(GameType type) {
    if (!Until([&] { return IsInMenu(); })) return false;
    const int before = _rides;
    constexpr int MostTries = 2000;
    for (int tries = 0; IsInMenu(); ++tries) {
      if (!IsFine()) return false;
      if (tries == MostTries) return GiveUp();
      if (!PressOn(type)) Frame();
    }
    return Until([&] { return _rides > before && IsHome(); });
  }

  /// Starts a ride even if the player has not unlocked this mode.
  bool RideAnyway(GameType type, std::optional<int> won) {
    if (!Until([&] { return IsInMenu(); })) return false;
    _isPastLesson = true;
    auto& loader = _game.Get<classic::GameLoader>();
    loader.customProgress = won;
    loader.Play(type);
    const int before = _rides;
    return Until([&] { return _rides > before && IsHome(); });
  }

  int Rides() const { return _rides; }
  void Sum() const {
    fmt::print("{} rides, {} won, {:.0f} to {:.0f} s, {:.0f} on average\n", _rides, _wins,
               _shortest, _longest, _seconds / std::max(1, _rides));
  }

 private:
  bool IsInMenu() { return _game.game.world.ActiveScene().name == "ClassicMenu"; }

  /// True if the menu is open. On the result page, presses NEXT to get there. The largest button of
  /// that page would start another ride.
  bool IsHome() { return IsInMenu() || (Press("/NEXT") && IsInMenu()); }

  static const char* ButtonOf(GameType type) {
    switch (type) {
      case GameType::Race:
        return "/RACE";
      case GameType::RaceKnockout:
        return "/KNOCKOUT";
      case GameType::Endless:
        return "/ENDLESS";
      case GameType::Heist:
        return "/HEIST";
      case GameType::Cyber:
        return "/CYBER";
      default:
        return "/PLAY";
    }
  }

  /// Presses the next button that leads to a ride of this mode. The button CYBER only opens a page,
  /// where RIDE starts the ride.
  bool PressOn(GameType type) {
    if (type == GameType::Cyber && Press("Cyber/RIDE")) return true;
    return Press(ButtonOf(type)) || Press("HOME");
  }

  /// Presses a button. Removes the pilot for this moment, so that it does not press another one.
  bool Press(std::string_view button) {
    const auto place = _game.Find(button);
    if (!place) return false;
    const auto pilot = std::exchange(_game.pilot, std::nullopt);
    _game.input.Press(*place);
    _game.Frame();
    _game.input.Release();
    _game.Run(0.5);
    _game.pilot.emplace(*pilot);
    return true;
  }

  template <class Condition>
  bool Until(Condition condition) {
    constexpr float LongestWait = 600;  // stops if no ride ends within this time, s
    for (_sinceRide = 0; _sinceRide < LongestWait; _sinceRide += engine::Time::RealDelta()) {
      if (condition()) return true;
      if (!IsFine()) return false;
      Frame();
    }
    return GiveUp();
  }

  void Frame() {
    const bool isRide = _game.levelMachine.IsIn<game::LevelStates::RaceLoop>();
    if (!_isUntouched || !_isPastLesson || !isRide) return _game.Frame();
    const auto pilot = std::exchange(_game.pilot, std::nullopt);
    _game.input.Release();
    _game.Frame();
    _game.pilot.emplace(*pilot);
  }

  bool GiveUp() {
    fmt::print("no button leads on from {}\n", _game.Buttons());
    return false;
  }

  bool IsFine() {
    const std::string errors = _game.log.Errors() + std::exchange(_fault, "");
    _game.log.lines.clear();
    if (!errors.empty()) fmt::print("{}\n", errors);
    return errors.empty();
  }

  float Metres() { return _game.Get<classic::Run>().Ridden(); }

  void Tell(classic::GameResult result) {
    const auto& played = _game.Get<classic::PlayedLevel>();
    const auto& race = _game.Get<game::Race>();
    const auto& clock = _game.Get<classic::RunClock>();
    const double seconds = _game.Get<game::TimerService>().RawValue();
    const float at = race.player->transform.Position().z;
    const auto& earned = _game.Get<classic::RunReward>().earned;
    std::string more = std::exchange(_falls, "");
    if (!more.empty()) more = "fell at" + more + ";";
    for (const auto& rival : race.rivals)
      if (rival) more += fmt::format(" {:+.0f} m", rival->transform.Position().z - at);
    if (clock.IsLimited()) more += fmt::format(" {:.0f} s left;", clock.Timer);
    more += fmt::format(" way {}, style {}", earned.distance + earned.rescue,
                        earned.overtakes + earned.nearMisses);
    fmt::print("{:12} {:2}  {:5.1f} s {:6.0f} m  {:16} {}\n", engine::NameOf(played.GameType),
               played.CurrentJob.number + 1, seconds, Metres(), engine::NameOf(result), more);
    ++_rides;
    _sinceRide = 0;
    _wins += result == classic::GameResult::Win;
    _seconds += seconds;
    _shortest = std::min(_shortest, seconds);
    _longest = std::max(_longest, seconds);
  }

  // --- money

  struct Money {
    int gems = 0, tickets = 0;
    Money operator+(Money more) const { return {gems + more.gems, tickets + more.tickets}; }
    Money operator-(Money less) const { return {gems - less.gems, tickets - less.tickets}; }
    bool operator==(const Money&) const = default;
  };
  Money InPurse() {
    const auto& purse = _game.Get<classic::PlayerStats>();
    return {purse.RegularCurrency(), purse.GoldCurrency()};
  }

  /// Returns the reward for completing a map of Cyber, if the next win completes one.
  Money MapBonus() {
    Money bonus;
    if (!_game.Get<classic::PlayedLevel>().IsCyber()) return bonus;
    const auto& cyber = _game.Get<classic::CyberManager>();
    const auto& map = cyber.GetMap();
    if (cyber.IsFullPassed() || cyber.GetCurrentLevelIndex() + 1 < int(map.levels.size()))
      return bonus;
    if (map.winBonus.Type == classic::BonusType::Gem) bonus.gems = map.winBonus.Count;
    if (map.winBonus.Type == classic::BonusType::Ticket) bonus.tickets = map.winBonus.Count;
    return bonus;
  }

  void Promise(bool) {
    const auto& played = _game.Get<classic::PlayedLevel>();
    _before = InPurse();
    _mapBonus = MapBonus();
    _onMap = played.manager && played.IsCampaign()
                 ? _game.Get<classic::JobManager>().GetMaxPossibleReward(played.CurrentJob.number)
                 : 0;
  }

  void CheckPurse(classic::GameResult result) {
    const auto& reward = _game.Get<classic::RunReward>();
    const bool isWon = result == classic::GameResult::Win;
    const Money got = InPurse() - _before;
    Money told{reward.Gems(), reward.Tickets()};
    if (isWon) told = told + _mapBonus;
    if (got != told)
      _fault +=
          fmt::format("the result shows {} gems and {} tickets, but the player got {} and {}\n",
                      told.gems, told.tickets, got.gems, got.tickets);
    if (!isWon || _onMap == 0) return;
    const auto& run = _game.Get<classic::Run>();
    const auto type = _game.Get<classic::PlayedLevel>().CurrentJob.Type;
    const bool isBest = (run.damageTaken == 0 || type == classic::LevelType::Bonus) &&
                        (run.rescued > 0 || type != classic::LevelType::Time);
    const auto& earned = reward.earned;
    const int most = got.gems - earned.gems - earned.overtakes - earned.nearMisses;
    if (isBest ? most != _onMap : most > _onMap)
      _fault += fmt::format("the map promises up to {}, but {} ride paid {}\n", _onMap,
                            isBest ? "the best" : "this", most);
  }

  test::Folder _folder;
  game::WholeGame _game;
  bool _isUntouched = false;
  // True after the first ride. That ride has a lesson, which does not end without touches.
  bool _isPastLesson = false;
  int _rides = 0, _wins = 0;
  float _sinceRide = 0;  // time since the last ride ended, s
  std::string _falls;    // places where the player fell in this ride, m from the start
  std::string _fault;
  Money _before, _mapBonus;
  int _onMap = 0;  // most gems that the level pays, as shown on the map; gems on the road are extra
  double _seconds = 0, _shortest = 1e9, _longest = 0;
};

bool RideTheWay(Rider& rider) {
  constexpr int WinsForAllModes = 20, Rides = 30;
  constexpr GameType Modes[]{GameType::Normal,  GameType::Race,  GameType::RaceKnockout,
                             GameType::Endless, GameType::Cyber, GameType::Heist};
  if (!rider.Win(WinsForAllModes)) return false;
  fmt::print("all modes are open\n");
  const int before = rider.Rides();
  while (rider.Rides() < before + Rides)
    if (!rider.Ride(Modes[engine::random::Range(0, std::size(Modes))])) return false;
  return true;
}

bool RideMode(Rider& rider, const std::string& name, int rides, std::optional<int> won) {
  const auto type = engine::TableOf<GameType>().ValueOf(name);
  if (!type) throw std::invalid_argument("there is no mode " + name);
  while (rider.Rides() < rides)
    if (!rider.RideAnyway(static_cast<GameType>(*type), std::exchange(won, std::nullopt)))
      return false;
  return true;
}

}  // namespace

int main(int count, char** arguments) {
  // Shows each line at once, even if the output goes to a file.
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  std::vector<std::string> words(arguments + 1, arguments + count);
  std::string manner;
  if (!words.empty() && (words.back() == "slow" || words.back() == "untouched")) {
    manner = words.back();
    words.pop_back();
  }
  const auto number = [&](size_t index, int otherwise) {
    return words.size() > index ? std::stoi(words[index]) : otherwise;
  };
  const bool isWay = words.empty() || words[0] == "way";
  Rider rider(isWay ? number(1, 1) : number(2, 1), manner);
  const std::optional<int> won = words.size() > 3 ? std::optional(number(3, 0)) : std::nullopt;
  const bool isFine = isWay ? RideTheWay(rider) : RideMode(rider, words[0], number(1, 10), won);
  rider.Sum();
  return isFine ? 0 : 1;
}
