/*
 * Turns race results into a saved balance, and the balance into a skill for the next rivals. Add()
 * collects results until a cycle is full, moves the balance by at most one step and starts a new
 * cycle. GetDifficult() changes nothing: it reads the balance and adds chance.
 */
#include "classic/rivals/rival_difficult.h"

#include <algorithm>

#include "classic/purse/archive.h"
#include "data/firebase_parameters.h"
#include "engine/log.h"
#include "engine/math.h"

namespace classic {

float RivalHistory::WinRate() const {
  return Results.empty() ? 0.f
                         : static_cast<float>(std::ranges::count(Results, 1)) /
                               static_cast<float>(Results.size());
}

RivalDifficult::RivalDifficult(game::legacy::FirebaseParameters& parameters, Archive& archive)
    : _parameters(parameters), _archive(archive) {
  _archive.TryLoad(_history);
}

int RivalDifficult::CyclesBalance() const {
  return _archive.GetInt(BalanceKey);
}

float RivalDifficult::GetDifficult() const {
  const int balance = CyclesBalance();
  const bool isHard = engine::random::Value() <= _parameters.RaceHardOpponentProbability;
  const float added = isHard ? _parameters.RaceHardDifficultyAdd : 0;
  const float spread = _parameters.RaceDifficultyRandomRange;
  const float chance = engine::random::Range(-spread, spread);
  const float skill = chance + _parameters.RaceDefaultDifficult +
                      _parameters.RaceDifficultStep * static_cast<float>(balance) + added;
  engine::log::Info(
      "RivalDifficult {} increase {} CyclesBalance {} + DifficultModified {} randomFactor {}",
      skill, _parameters.RaceDifficultStep, balance, added, chance);
  // The balance can fall below 0 and has no lower limit, so the skill needs one.
  return std::max(skill, Least);
}

void RivalDifficult::Add(bool isWon) {
  _history.Results.push_back(isWon);
  if (_history.Played() >= _parameters.RaceDifficultCycle) {
    const float rate = _history.WinRate();
    // In a cycle of 5 races, 4 wins (0.8) raise the balance, 2 wins (0.4) lower it, and 3 wins
    // leave it as it is.
    const int step = rate >= UpgradeWinrate ? 1 : rate <= DowngradeWinrate ? -1 : 0;
    _archive.SetInt(BalanceKey, CyclesBalance() + step);
    _history.Results.clear();
  }
  // Saved after each race, so that an unfinished cycle is there again at the next start.
  _archive.Save(_history);
}

}  // namespace classic
