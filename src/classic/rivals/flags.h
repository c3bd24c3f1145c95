// Where riders come from. Rivals have a country; that of somebody else on the boards is guessed by
// the script in which he writes his name. The player's is that of his system's region.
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

/// The same name always has the same country.
game::Country GuessCountry(std::string_view name);

class Flags {
 public:
  Flags(const Rivals& rivals, const game::StaticDataService& staticData,
        game::PersistenceProgressService& progress)
      : _rivals(rivals), _staticData(staticData), _progress(progress) {}

  engine::Sprite Of(std::string_view name) const;
  /// None if his region is not known, or has no flag here.
  engine::Sprite OfPlayer() const;

 private:
  const Rivals& _rivals;
  const game::StaticDataService& _staticData;
  game::PersistenceProgressService& _progress;
};

}  // namespace classic
