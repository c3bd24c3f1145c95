// Opponents that look like other players: a name, a country, and about as many cups as the player
// has himself.
#pragma once
#include <optional>

#include "save/player_data.h"

namespace core {
class IPersistenceProgressService;
}
namespace social {
class INameService;
}

namespace modes {

class IMatchMakingService {
 public:
  virtual ~IMatchMakingService() = default;
  virtual const core::RacerProfile& GenerateOpponent() = 0;
  /// The last one made; none before the first.
  virtual const std::optional<core::RacerProfile>& CurrentOpponent() const = 0;
};

class MatchMakingService final : public IMatchMakingService {
 public:
  static constexpr int CupSpread = 25;

  MatchMakingService(core::IPersistenceProgressService& progress, social::INameService& names)
      : _progress(progress), _names(names) {}

  const core::RacerProfile& GenerateOpponent() override;
  const std::optional<core::RacerProfile>& CurrentOpponent() const override { return _current; }

 private:
  core::IPersistenceProgressService& _progress;
  social::INameService& _names;
  std::optional<core::RacerProfile> _current;
};

}  // namespace modes
