// Race after race, as fast as it goes, by a player who tries everything. What must never happen: an
// error line, a place without a way on, memory that grows, a purse that holds anything but what was
// earned less what was bought.
#pragma once
#include <fmt/format.h>

#include <map>

#include "../support/folder.h"
#include "bike/car_control.h"
#include "garage/garage_service.h"
#include "garage/moto_sales.h"
#include "garage/upgrade_service.h"
#include "race/game_service.h"
#include "save/analytics_data.h"
#include "shop/buy_button.h"
#include "whole_game.h"

namespace game {

class ManyRaces {
 public:
  static constexpr double LongestWait = 30;    // s without anything new
  static constexpr double LongestVisit = 300;  // s between two races: there is much to press

  /// What the lobby saw before a level.
  struct Purse {
    int coins = 0;
    std::string bought;
  };

  struct Result {
    int races = 0, wins = 0, losses = 0, crashes = 0, pauses = 0;
    int purchases = 0, spent = 0;               // money
    double seconds = 0;                         // of game time
    std::string trouble;                        // empty: none
    std::map<int, std::pair<int, int>> levels;  // tries and successes
    std::map<int, Purse> purses;                // of a buyer
  };

  /// Rides each race well, and buys what the garage's bars advise.
  bool isBuyer = false;

  /// Who goes shopping spends all he has in the windows, between races that he rides well. Anybody
  /// else tries everything.
  explicit ManyRaces(int seed, int level = 0, bool goesShopping = false)
      : _goesShopping(goesShopping),
        _game({.level = level, .hasPilot = true, .hasLobby = true, .data = _folder.path}) {
    engine::random::Seed(static_cast<uint64_t>(seed));
  }

  /// So many more, or until something is wrong.
  const Result& Ride(int races) {
    const int goal = _result.races + races;
    while (_result.races < goal && _result.trouble.empty()) {
      _game.Frame();
      _result.seconds += engine::Time::FrameLength;
      ReadLog();
      Watch();
    }
    return _result;
  }

 private:
  void ReadLog() {
    for (const auto& line : _game.log.lines) {
      const auto count = [&](const char* what, int& number) {
        number += line.text.starts_with(what);
      };
      if (line.text.starts_with("Event: level_started")) BeginRace();
      if (line.text.starts_with("Event: level_completed")) {
        ++_result.wins;
        ++_result.levels[_game.Player().Progress.CurrentLevelId].second;
      }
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

  /// From the first movement on, which says what there was.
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
    // Whoever buys reads the price first.
    const auto& words = _game.pilot->LastWords();
    if (_goesShopping && std::ranges::count(words, std::to_string(amount)) == 0 &&
        std::ranges::count(words, ShortPrice(amount)) == 0)
      Stop(fmt::format("{} was taken, but the button said {}", amount, fmt::join(words, " ")));
  }

  /// Every other one he rides well, or he would never see the later levels.
  void BeginRace() {
    ++_result.levels[_game.Player().Progress.CurrentLevelId].first;
    using enum app::Pilot::Manner;
    _game.pilot->manner = ++_result.races % 2 == 0 || isBuyer ? Careful : Wild;
    if (_goesShopping) _game.pilot->manner = Buyer;
  }

  /// The best bike that he can pay, by what it can become; then step after step, the cheapest
  /// first.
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
    Purse& purse = _result.purses[player.Progress.Level];
    purse.coins = std::max(purse.coins, player.Progress.Money);
    for (;;) {
      std::optional<MotoTypeId> best;
      for (const MotoTypeId moto : garage.AllMotoIds())
        if (sales.CanBuy(moto) && bars(moto) > bars(best.value_or(player.Moto.Selected)))
          best = moto;
      if (!best || !sales.Buy(*best)) break;
      purse.bought += fmt::format(" {}", engine::NameOf(*best));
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
      purse.bought += fmt::format(" {}:{}", cheapest->Name(), cheapest->GetUpgradePrice(own));
      cheapest->Upgrade(own);
    }
  }

  /// New is another state, another window, and a bike that gets on.
  void Watch() {
    const std::string state(_game.levelMachine.ActiveStateName());
    if (state != _state) {
      _result.crashes += state == "Death";
      _result.pauses += state.starts_with("Pause");
      if (isBuyer && state == "Garage") Shop();
    }
    const float place = _game.race.player ? _game.race.player->transform.Position().z : 0;
    const auto touchables = _game.Interface().Touchables();
    const std::string window = touchables.empty() ? "" : touchables.front().path;
    _quiet += engine::Time::FrameLength;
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

  bool _goesShopping;
  test::Folder _folder;
  WholeGame _game;
  Result _result;
  std::vector<std::string> _recent;
  std::optional<int> _purse;
  std::string _state, _window;
  float _place = 0;
  double _quiet = 0;
};

}  // namespace game
