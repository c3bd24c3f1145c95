// Finds the flags of riders. Rivals have a fixed country. For other riders on the boards, the
// country is guessed from the alphabet of their names. The player's country is the region of the
// device.
#pragma once
#include <string_view>

#include "data/type_ids.h"
#include "engine/ui/sprite.h"

namespace game {
class PersistenceProgressService;
class StaticDataService;
}  // namespace game

namespace classic {

class Rivals;

/// Guesses a country from a name. The same name always has the same country.
game::Country GuessCountry(std::string_view name);

class Flags {
 public:
  Flags(const Rivals& rivals, const game::StaticDataService& staticData,
        game::PersistenceProgressService& progress)
      : _rivals(rivals), _staticData(staticData), _progress(progress) {}

  engine::Sprite Of(std::string_view name) const;
  /// Returns the flag of the device's region. Returns none if the region is unknown or has no flag
  /// in the game.
  engine::Sprite OfPlayer() const;

 private:
  const Rivals& _rivals;
  const game::StaticDataService& _staticData;
  game::PersistenceProgressService& _progress;
};

}  // namespace classic
