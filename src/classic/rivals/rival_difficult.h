// Sets the skill of the rivals in races. After wins the rivals get better, after losses weaker.
// From time to time there is a hard rival.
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

/// The results of the latest races. After a few races, they decide whether the difficulty changes,
/// and the list starts again.
struct RivalHistory {
  static constexpr auto SavedAs = "RivalHistory";
  RECORD(RivalHistory);
  FIELD_AS(std::vector<int>, Results, "_results");  // 1 for a win, 0 for a loss

  int Played() const { return static_cast<int>(Results.size()); }
  float WinRate() const;
};

class RivalDifficult {
 public:
  static constexpr const char* BalanceKey = "CyclesBalance";
  static constexpr float UpgradeWinrate = 0.8f, DowngradeWinrate = 0.4f;
  static constexpr float Least = 0.2f;

  RivalDifficult(game::legacy::FirebaseParameters& parameters, Archive& archive);

  /// Returns how well the rivals in the next race ride. For a new player this is about 1.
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
