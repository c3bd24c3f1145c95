/*
 * Gives a random numbered name to each opponent whose name equals the player's nickname, ignoring
 * upper and lower case.
 */
#include "social/legacy/opponents_name_validator.h"

#include <fmt/format.h>

#include "engine/math.h"
#include "social/name_generator.h"

namespace game::legacy {

void ValidateOpponentNames(IPlayerInfoStorage& opponents, const std::string& nickname) {
  if (nickname.empty()) return;
  const Letters own = LowerCase(ToLetters(nickname));
  const auto isOwn = [&](const std::string& name) { return LowerCase(ToLetters(name)) == own; };
  const auto names = opponents.PlayerNames();
  for (size_t i = 0; i < names.size(); ++i) {
    if (!isOwn(names[i])) continue;
    std::string other;
    // Draws again while the new name is the player's own, which can happen with a nickname such as
    // Player_1234.
    do {
      other = fmt::format("Player_{}", engine::random::Range(1000, 10000));
    } while (isOwn(other));
    opponents.UpdateName(other, i);
  }
}

}  // namespace game::legacy
