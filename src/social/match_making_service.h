// Creates opponents that look like other players. Each has a name, a country and about as many cups
// as the player.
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
  /// Returns the opponent created last, or none before the first.
  virtual const std::optional<RacerProfile>& CurrentOpponent() const = 0;

  /// Ends a search. Returns the rivals of the next race: first the opponent found last, then new
  /// ones, `rivals` in all.
  virtual std::vector<RacerProfile> Challenge(size_t rivals) = 0;
  /// Brings back the same rivals when a race that began with a search is restarted.
  virtual void ChallengeAgain() {}
  /// Returns the next rival of the race. Challenged rivals come first, then new ones.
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
  std::deque<RacerProfile> _met, _awaited;  // rivals already in the race; rivals still to come
};

}  // namespace game
