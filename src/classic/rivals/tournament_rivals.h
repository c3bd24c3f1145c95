// Remembers who stands near the player on the tourney's board, so that he meets them on the road.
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
  static constexpr size_t Most = 30;  // the oldest are forgotten

  TournamentRivalsCollector(Rivals& rivals, Archive& archive);

  /// Whoever is known already, or is nobody's rival, is left out.
  void TryAddNewRivals(const std::vector<std::string>& names);
  /// As Rivals::Pick; every other race is against one of them.
  std::vector<RaceModeEnemy> Pick(int count, const std::vector<std::string>& except) const;

 private:
  const Rivals& _rivals;
  Archive& _archive;
  TourneyRivalsList _met;
};

}  // namespace classic
