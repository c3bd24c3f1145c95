// Opponents that look like other players: a name, a country, and about as many cups as the player
// has himself.
#pragma once
#include <optional>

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
};

class MatchMakingService final : public IMatchMakingService {
 public:
  static constexpr int CupSpread = 25;

  MatchMakingService(IPersistenceProgressService& progress, INameService& names)
      : _progress(progress), _names(names) {}

  const RacerProfile& GenerateOpponent() override;
  const std::optional<RacerProfile>& CurrentOpponent() const override { return _current; }

 private:
  IPersistenceProgressService& _progress;
  INameService& _names;
  std::optional<RacerProfile> _current;
};

}  // namespace game
