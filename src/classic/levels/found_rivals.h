// The rivals of the next race. The loading screen shows them, and the bikes carry their names.
#pragma once
#include "classic/rivals/tournament_rivals.h"
#include "social/match_making_service.h"

namespace game::legacy {
struct FirebaseParameters;
}

namespace classic {

class PlayerStats;
class RivalDifficult;

class FoundRivals final : public game::IMatchMakingService {
 public:
  /// Skill at which a rival in the main game is as good as the player.
  static constexpr float EvenSkill = 0.77f;

  FoundRivals(TournamentRivalsCollector& rivals, RivalDifficult& difficult, PlayerStats& player,
              game::legacy::FirebaseParameters& parameters)
      : _rivals(rivals), _difficult(difficult), _player(player), _parameters(parameters) {}

  /// Picks new rivals, different from those of the last race.
  void Find(int count);
  void Clear() { _found.clear(); }
  const std::vector<RaceModeEnemy>& All() const { return _found; }

  // --- for the main game, which asks for the rivals one by one
  const game::RacerProfile& GenerateOpponent() override { return NextRival(); }
  const std::optional<game::RacerProfile>& CurrentOpponent() const override { return _current; }
  std::vector<game::RacerProfile> Challenge(size_t) override { return {}; }
  const game::RacerProfile& NextRival() override;

 private:
  TournamentRivalsCollector& _rivals;
  RivalDifficult& _difficult;
  PlayerStats& _player;
  const game::legacy::FirebaseParameters& _parameters;

  std::vector<RaceModeEnemy> _found;
  size_t _next = 0;
  std::optional<game::RacerProfile> _current;
};

}  // namespace classic
