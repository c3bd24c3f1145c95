// One sentence after a defeat: what might help next time.
#pragma once
#include <string_view>

#include "classic/rules/game_type.h"

namespace classic {

class PlayedLevel;

namespace defeat_hints {
std::string_view TryAnotherCar();
std::string_view HeistHints(int stage);
}  // namespace defeat_hints

/// None after a race: there the other one was faster.
std::string_view HintAfter(GameResult result, const PlayedLevel& level);

}  // namespace classic
