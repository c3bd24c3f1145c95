// Creates opponents that look like real players. Each opponent has a name, a country and about as
// many cups as the player.
#pragma once
#include <deque>
#include <optional>
#include <utility>
#include <vector>

#include "save/player_data.h"

namespace game {

class NameService;
class PersistenceProgressService;

class IMatchMakingService {
 public:
  virtual ~IMatchMakingService() = default;
  virtual const RacerProfile& GenerateOpponent() = 0;
  /// Returns the opponent that was created last, or none before the first one.
  virtual const std::optional<RacerProfile>& CurrentOpponent() const = 0;

  /// Ends a search and returns `rivals` opponents for the next race: first the one that the search
  /// found, then new ones.
  virtual std::vector<RacerProfile> Challenge(size_t rivals) = 0;
  /// Called when a race that began with a search is restarted. The race then has the same rivals
  /// again.
  virtual void ChallengeAgain() {}
  /// Returns the next rival of the race. First come the rivals from the search, then new ones.
  virtual const RacerProfile& NextRival() = 0;
};

class MatchMakingService final : public IMatchMakingService {
 public:
  static constexpr int CupSpread = 25;

  MatchMakingService(PersistenceProgressService& progress, NameService& names)
      : _progress(progress), _names(names) {}

  const RacerProfile& GenerateOpponent() override;
  const std::optional<RacerProfile>& CurrentOpponent() const override { return _current; }
  std::vector<RacerProfile> Challenge(size_t rivals) override;
  void ChallengeAgain() override { _awaited = std::exchange(_met, {}); }
  const RacerProfile& NextRival() override;

 private:
  RacerProfile MakeOpponent() const;

  PersistenceProgressService& _progress;
  NameService& _names;
  std::optional<RacerProfile> _current;
  // `_met`: rivals that already have a bike in the race. `_awaited`: rivals that will get one next.
  std::deque<RacerProfile> _met, _awaited;
};

}  // namespace game
