// Plays many races as fast as possible. Finds errors in the log, screens that the player cannot
// leave, growing memory, and wrong amounts of money. The player tries everything or follows a plan.
#pragma once
#include <fmt/format.h>

#include <map>

#include "../support/folder.h"
#include "bike/car_control.h"
#include "garage/garage_service.h"
#include "garage/moto_sales.h"
#include "garage/upgrade_service.h"
#include "missions/mission_service.h"
#include "missions/reward_track.h"
#include "money/race_reward_service.h"
#include "race/game_service.h"
#include "save/analytics_data.h"
#include "shop/buy_button.h"
#include "whole_game.h"

namespace game {

class ManyRaces {
 public:
  // The test stops if nothing changes for this time, s:
  static constexpr double LongestWait = 30;    // outside the lobby
  static constexpr double LongestVisit = 300;  // in the lobby

  // Above this speed, players can hardly see what is on the road, m/s.
  static constexpr float Fast = 130;

  /// What the player does. TriesEverything: presses any button, rides well in every second race.
  /// Shops: rides well and buys anything between races. Buys: rides well and buys upgrades in the
  /// garage. Saves: rides well and keeps the first bike.
  enum class Plan { TriesEverything, Shops, Buys, Saves };

  /// What happened on a level, and what the player bought before it.
  struct Level {
    int races = 0, passed = 0, won = 0;
    int endedMission = 0;  // number of races that completed a mission
    float topSpeed = 0;    // top speed, m/s
    double seconds = 0;    // time on this level, s
    double fast = 0;       // time for which the player was faster than `Fast`, s
    int coins = 0, purchases = 0;
    std::string bought;
  };

  struct Result {
    int races = 0, wins = 0, losses = 0, crashes = 0, pauses = 0;
    int purchases = 0, spent = 0;  // number of purchases, and money that they cost
    double seconds = 0;            // duration of all races and visits, in game time, s
    std::string trouble;           // description of the first fault; empty if there was none
    std::map<int, Level> levels;   // results by level; levels count from 0
  };

  explicit ManyRaces(int seed, int level = 0, Plan plan = Plan::TriesEverything,
                     std::function<void(PlayerData&)> player = nullptr)
      : _plan(plan),
        _game({.level = level,
               .hasPilot = true,
               .hasLobby = true,
               .data = _folder.path,
               .player = std::move(player)}) {
    engine::random::Seed(static_cast<uint64_t>(seed));
    _game.race.Began.Add(this, &ManyRaces::CheckResult);
    _game.race.Ended.Add(this, &ManyRaces::EndRace);
  }

  /// Rides `races` more races, but stops at the first fault.
  const Result& Ride(int races) {
    const int goal = _result.races + races;
    while (_result.races < goal && _result.trouble.empty()) {
      _game.Frame();
      _result.seconds += engine::Time::RealDelta();
      ReadLog();
      Watch();
    }
    return _result;
  }
  const PlayerData& Player() { return _game.Player(); }
  /// Returns the number of shipped levels. After the last one they repeat.
  int ShippedLevels() { return _game.Get<StaticDataService>().LevelDescriptorsCount(); }

 private:
  void ReadLog() {
    for (const auto& line : _game.log.lines) {
      const auto count = [&](const char* what, int& number) {
        number += line.text.starts_with(what);
      };
      if (line.text.starts_with("Event: level_started")) BeginRace();
      count("Event: level_completed", _result.wins);
      count("Event: level_failed", _result.losses);
      CountMoney(line.text);
      _recent.push_back(line.text.substr(0, 200));
    }
    const std::string errors = _game.log.Errors();
    _game.log.lines.clear();
    if (_recent.size() > 30) _recent.erase(_recent.begin(), _recent.end() - 30);
    if (!errors.empty()) Stop("an error: " + errors);
    if (_purse && *_purse != _game.Player().Progress.Money)
      Stop(fmt::format("the purse holds {} and not {}", _game.Player().Progress.Money, *_purse));
  }

  /// Reads from an analytics event how much money the player earned or spent, and updates `_purse`.
  /// The first event also says how much money the player had before.
  void CountMoney(const std::string& line) {
    int amount = 0, before = 0;
    const bool isIncome =
        std::sscanf(line.c_str(), "Event: soft_income %d %d", &amount, &before) == 2;
    if (!isIncome && std::sscanf(line.c_str(), "Event: soft_outcome %d %d", &amount, &before) != 2)
      return;
    _purse = _purse.value_or(before) + (isIncome ? amount : -amount);
    if (isIncome) return;
    ++_result.purchases;
    _result.spent += amount;
    // After a lost race, the player can buy upgrades before CheckResult compares the money with
    // `_ownedBefore`. So the price must be subtracted there, too.
    if (_ownedBefore) _ownedBefore->money -= amount;
    // The pressed button must have shown this price.
    const auto& words = _game.pilot->LastWords();
    if (_plan == Plan::Shops && std::ranges::count(words, std::to_string(amount)) == 0 &&
        std::ranges::count(words, ShortPrice(amount, engine::Texts())) == 0)
      Stop(fmt::format("{} was taken, but the button said {}", amount, fmt::join(words, " ")));
  }

  void BeginRace() {
    using enum app::Pilot::Manner;
    const bool isWild = ++_result.races % 2 == 1 && _plan == Plan::TriesEverything;
    _game.pilot->manner = _plan == Plan::Shops ? Buyer : isWild ? Wild : Careful;
  }

  // --- rewards that the result window promises

  struct Purse {
    int money = 0, cups = 0, stars = 0;
    bool operator==(const Purse&) const = default;
    std::string ToString() const {
      return fmt::format("{} coins, {} cups and {} stars", money, cups, stars);
    }
  };
  Purse Owned() {
    const auto& own = _game.Player().Progress;
    return {own.Money, own.Cup, own.Prestige};
  }

  void EndRace() {
    Level& level = _result.levels[_game.race.level];
    ++level.races;
    level.passed += _game.race.result != RaceResult::Lost;
    level.won += _game.race.result == RaceResult::Won && _game.race.place == 1;
    const int done = DoneMissions();
    level.endedMission += done > _doneMissions;
    _doneMissions = done;
    _ownedBefore = Owned();
    _promised = {};
  }

  /// Checks that the player has got what the result window promised. Call this before the player
  /// earns or spends anything else.
  void CheckResult() {
    if (!_ownedBefore) return;
    const Purse now = Owned(), before = *std::exchange(_ownedBefore, std::nullopt);
    const Purse got{now.money - before.money, now.cups - before.cups, now.stars - before.stars};
    if (got != _promised)
      Stop(fmt::format("the result said {}, and the purse got {}", _promised.ToString(),
                       got.ToString()));
  }

  // --- missions

  int DoneMissions() {
    const auto active = _game.Get<MissionService>().FillSlots();
    return static_cast<int>(std::ranges::count_if(active, &Mission::IsCompleted));
  }

  void CollectMissions() {
    auto& missions = _game.Get<MissionService>();
    auto& track = _game.Get<CollectedMissionService>();
    const auto check = [&](const char* what, Purse before, Purse promised) {
      const Purse now = Owned();
      if (now.money - before.money != promised.money || now.stars - before.stars != promised.stars)
        Stop(fmt::format("{} said {}, and the purse went from {} to {}", what, promised.ToString(),
                         before.ToString(), now.ToString()));
    };
    for (const Mission& mission : missions.FillSlots()) {
      if (!missions.CanPass(mission)) continue;
      const Purse before = Owned();
      missions.Pass(mission);
      check("a mission", before, {.money = mission.reward});
    }
    for (const RewardSlot* slot : track.Slots()) {
      if (!track.CanCollect(*slot)) continue;
      const bool isStars = slot->CountedReward.Reward == RewardKind::StarReward;
      const int amount = track.AmountOf(slot->CountedReward);
      const Purse before = Owned();
      track.CollectReward(*slot);
      check("the missions' track", before,
            {.money = isStars ? 0 : amount, .stars = isStars ? amount : 0});
    }
    _doneMissions = DoneMissions();
  }

  // --- the garage

  /// Buys the bike with the highest limits for upgrades that the player can pay. Then buys
  /// upgrades, the cheapest first.
  void Shop() {
    auto& garage = _game.Get<GarageService>();
    auto& sales = _game.Get<MotoSales>();
    auto& upgrades = _game.Get<UpgradeService>();
    const auto& player = _game.Player();
    constexpr Characteristic all[] = {Characteristic::Speed, Characteristic::Power,
                                      Characteristic::Nitro};
    const auto bars = [&](MotoTypeId moto) {
      int sum = 0;
      for (const auto kind : all) sum += upgrades.Of(kind).Limit(moto);
      return sum;
    };
    Level& level = _result.levels[player.Progress.Level];
    level.coins = std::max(level.coins, player.Progress.Money);
    // A bike that the player has won may be better than the selected one.
    for (const auto& car : player.Moto.Bought)
      if (bars(car.TypeId) > bars(player.Moto.Selected)) garage.ChooseMoto(car.TypeId);
    for (;;) {
      std::optional<MotoTypeId> best;
      for (const MotoTypeId moto : garage.AllMotoIds())
        if (sales.CanBuy(moto) && bars(moto) > bars(best.value_or(player.Moto.Selected)))
          best = moto;
      if (!best || !sales.Buy(*best)) break;
      ++level.purchases;
      level.bought += fmt::format(" {}", engine::NameOf(*best));
    }
    for (;;) {
      const MotoTypeId own = player.Moto.Selected;
      CharacteristicUpgrade* cheapest = nullptr;
      for (const auto kind : all)
        if (auto& step = upgrades.Of(kind);
            step.CanUpgrade(own) &&
            (!cheapest || step.GetUpgradePrice(own) < cheapest->GetUpgradePrice(own)))
          cheapest = &step;
      if (!cheapest) return;
      ++level.purchases;
      level.bought += fmt::format(" {}:{}", cheapest->Name(), cheapest->GetUpgradePrice(own));
      cheapest->Upgrade(own);
    }
  }

  void VisitLobby() {
    CheckResult();
    if (_plan == Plan::Buys || _plan == Plan::Saves) CollectMissions();
    if (_plan == Plan::Buys) Shop();
    const MotoTypeId first = _game.Player().Moto.Bought.front().TypeId;
    if (_plan == Plan::Saves && _game.Player().Moto.Selected != first)
      _game.Get<GarageService>().ChooseMoto(first);
  }

  void WatchSpeed() {
    if (!_game.race.player) return;
    Level& level = _result.levels[_game.race.level];
    const float speed = _game.race.player->Get<CarControl>()->speed;
    level.topSpeed = std::max(level.topSpeed, speed);
    level.seconds += engine::Time::RealDelta();
    if (speed > Fast) level.fast += engine::Time::RealDelta();
  }

  /// Stops the test if nothing has changed for too long: no new state, no new window, and no moving
  /// bike.
  void Watch() {
    const std::string state(_game.levelMachine.ActiveStateName());
    if (state != _state) {
      _result.crashes += state == "Death";
      _result.pauses += state.starts_with("Pause");
      if (state == "Garage") VisitLobby();
    }
    const auto& reward = _game.Get<IRaceRewardService>();
    if (_ownedBefore && _game.race.result != RaceResult::Lost)
      _promised = {reward.Money(), reward.Cups(), reward.Prestige()};
    if (state == "RaceLoop") WatchSpeed();
    const float place = _game.race.player ? _game.race.player->transform.Position().z : 0;
    const auto touchables = _game.Interface().Touchables();
    const std::string window = touchables.empty() ? "" : touchables.front().path;
    _quiet += engine::Time::RealDelta();
    if (state != _state || window != _window || std::abs(place - _place) > 10) {
      _state = state;
      _window = window;
      _place = place;
      _quiet = 0;
    }
    if (_quiet > (state == "Garage" ? LongestVisit : LongestWait)) Stop("no way on");
  }

  void Stop(const std::string& why) {
    _result.trouble =
        fmt::format("{}\nrace {}, {:.1f} s, in {} with the buttons\n{}the last lines:\n", why,
                    _result.races, _result.seconds, _state, _game.Buttons());
    for (const auto& line : _recent) _result.trouble += "  " + line + "\n";
  }

  Plan _plan;
  test::Folder _folder;
  WholeGame _game;
  Result _result;
  std::vector<std::string> _recent;
  // The coins that the player should have, calculated from the reports to the publisher.
  std::optional<int> _purse;
  // What the player had when the race ended, before its rewards. Only set until CheckResult runs.
  std::optional<Purse> _ownedBefore;
  Purse _promised;
  int _doneMissions = 0;
  std::string _state, _window;
  float _place = 0;
  double _quiet = 0;
};

}  // namespace game
