// Opponents that look like other players: a name, a country, and about as many cups as the player
// has himself.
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
  /// The last one made; none before the first.
  virtual const std::optional<RacerProfile>& CurrentOpponent() const = 0;

  /// A search has ended on the last one: he rides in the next race, and others with him, so many
  /// in all. Here they are, he first.
  virtual std::vector<RacerProfile> Challenge(size_t rivals) = 0;
  /// The race that a search began starts anew: against the same ones.
  virtual void ChallengeAgain() {}
  /// For a rival of the race that begins: whoever was challenged, then others.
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
  RacerProfile Somebody() const;

  PersistenceProgressService& _progress;
  NameService& _names;
  std::optional<RacerProfile> _current;
  std::deque<RacerProfile> _met, _awaited;  // since the last search; who is still to come
};

}  // namespace game
