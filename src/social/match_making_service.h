// Opponents that look like other players: a name, a country, and about as many cups as the player
// has himself.
#pragma once
#include <optional>
#include <utility>

#include "save/player_data.h"

namespace game {

class INameService;
class IPersistenceProgressService;

class IMatchMakingService {
 public:
  virtual ~IMatchMakingService() = default;
  virtual const RacerProfile& GenerateOpponent() = 0;
  /// The last one made; none before the first.
  virtual const std::optional<RacerProfile>& CurrentOpponent() const = 0;

  /// A search has ended on the last one: he rides in the next race.
  virtual void Challenge() = 0;
  /// For a rival of the race that begins: whoever was challenged, then others.
  virtual const RacerProfile& NextRival() = 0;
};

class MatchMakingService final : public IMatchMakingService {
 public:
  static constexpr int CupSpread = 25;

  MatchMakingService(IPersistenceProgressService& progress, INameService& names)
      : _progress(progress), _names(names) {}

  const RacerProfile& GenerateOpponent() override;
  const std::optional<RacerProfile>& CurrentOpponent() const override { return _current; }
  void Challenge() override { _isChallenged = _current.has_value(); }
  const RacerProfile& NextRival() override {
    return std::exchange(_isChallenged, false) ? *_current : GenerateOpponent();
  }

 private:
  IPersistenceProgressService& _progress;
  INameService& _names;
  std::optional<RacerProfile> _current;
  bool _isChallenged = false;
};

}  // namespace game
