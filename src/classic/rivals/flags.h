// Where riders come from. Who rides on the boards has a country; that of somebody else, first of
// all the player's own, is guessed by the script in which he writes his name.
#pragma once
#include <string_view>

#include "data/type_ids.h"
#include "engine/ui/sprite.h"

namespace game {
class StaticDataService;
}

namespace classic {

class Rivals;

/// The same name always has the same country.
game::Country GuessCountry(std::string_view name);

class Flags {
 public:
  Flags(const Rivals& rivals, const game::StaticDataService& staticData)
      : _rivals(rivals), _staticData(staticData) {}

  engine::Sprite Of(std::string_view name) const;

 private:
  const Rivals& _rivals;
  const game::StaticDataService& _staticData;
};

}  // namespace classic
