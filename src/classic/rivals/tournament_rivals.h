// Remembers riders who were near the player on the tourney's board. The player can meet them again
// in races.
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
  static constexpr size_t Most = 30;  // the list keeps this many riders and forgets the oldest

  TournamentRivalsCollector(Rivals& rivals, Archive& archive);

  /// Adds new names. Skips names that are already in the list or belong to no rival.
  void TryAddNewRivals(const std::vector<std::string>& names);
  /// Picks rivals in the same way as Rivals::Pick. In half of the races, one of them is a rider
  /// whom the player knows from the tourney's board.
  std::vector<RaceModeEnemy> Pick(int count, const std::vector<std::string>& except) const;

 private:
  const Rivals& _rivals;
  Archive& _archive;
  TourneyRivalsList _met;
};

}  // namespace classic
