// Remembers riders who stood near the player on the tourney's board. The player can then meet them
// on the road.
#pragma once
#include "classic/rivals/rivals.h"

namespace classic {

class Archive;

struct TourneyRivalsList {
  static constexpr auto SavedAs = "TourneyRivalsList";
  RECORD(TourneyRivalsList);
  FIELD(std::vector<RaceModeEnemy>, enemy);
};

class TournamentRivalsCollector {
 public:
  static constexpr size_t Most = 30;  // the oldest names are dropped

  TournamentRivalsCollector(Rivals& rivals, Archive& archive);

  /// Adds new names. Skips names that are already known or belong to no rival.
  void TryAddNewRivals(const std::vector<std::string>& names);
  /// Works as Rivals::Pick, but every other race is against one of the remembered riders.
  std::vector<RaceModeEnemy> Pick(int count, const std::vector<std::string>& except) const;

 private:
  const Rivals& _rivals;
  Archive& _archive;
  TourneyRivalsList _met;
};

}  // namespace classic
