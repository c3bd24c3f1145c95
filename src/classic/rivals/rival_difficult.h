// How good the rivals of a race are. Who wins meets better ones, who loses weaker ones; now and
// then a hard one comes along.
//
//   rival.Skill = difficult.GetDifficult();     // before the race
//   difficult.Win();                            // after it
#pragma once
#include "engine/content/record.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class Archive;

/// The races since the balance last moved.
struct RivalHistory {
  static constexpr auto SavedAs = "RivalHistory";
  RECORD(RivalHistory);
  FIELD_AS(std::vector<int>, Results, "_results");  // 1: won

  int Played() const { return static_cast<int>(Results.size()); }
  float WinRate() const;
};

class RivalDifficult {
 public:
  static constexpr const char* BalanceKey = "CyclesBalance";
  static constexpr float UpgradeWinrate = 0.8f, DowngradeWinrate = 0.4f;
  static constexpr float Least = 0.2f;

  RivalDifficult(game::legacy::FirebaseParameters& parameters, Archive& archive);

  /// A skill for the rivals of one race; 1 rides like a player at the beginning.
  float GetDifficult() const;
  void Win() { Add(true); }
  void Lose() { Add(false); }
  int CyclesBalance() const;

 private:
  void Add(bool isWon);

  const game::legacy::FirebaseParameters& _parameters;
  Archive& _archive;
  RivalHistory _history;
};

}  // namespace classic
