// Hands a level of the classic game to the race of the main game. That race finds its levels by
// number, but classic levels have no number there.
#pragma once
#include <optional>

#include "data/type_ids.h"

namespace game {
class LevelDescriptionService;
class PersistenceProgressService;
namespace legacy {
struct FirebaseParameters;
}
}  // namespace game

namespace classic {

class FoundRivals;
class PlayedLevel;

class Guest {
 public:
  Guest(PlayedLevel& played, FoundRivals& rivals, game::legacy::FirebaseParameters& parameters,
        game::LevelDescriptionService& levels, game::PersistenceProgressService& progress)
      : _played(played),
        _rivals(rivals),
        _parameters(parameters),
        _levels(levels),
        _progress(progress) {}

  /// Gives the selected classic level to the main game, which then loads it like its own levels.
  /// Call this before each start or restart of the level.
  void Publish();
  /// Selects the player's own bike again after a level that lent another one.
  void GiveBackBike();

 private:
  float Density() const;

  PlayedLevel& _played;
  FoundRivals& _rivals;
  const game::legacy::FirebaseParameters& _parameters;
  game::LevelDescriptionService& _levels;
  game::PersistenceProgressService& _progress;
  // The player's own bike, set while the level lends another one.
  std::optional<game::MotoTypeId> _ownBike;
};

}  // namespace classic
