// One sentence after a defeat: what might help next time.
#pragma once
#include <string_view>

#include "classic/rules/game_type.h"

namespace classic {

class PlayedLevel;

namespace defeat_hints {
std::string_view TryAnotherCar();
std::string_view HeistHints(int stage);
std::string_view HowToRide(GameResult result);
std::string_view NobodyRode();
}  // namespace defeat_hints

/// None after a race: there the other one was faster. Whoever has no choice among bikes yet is told
/// how to ride, not to take another one.
std::string_view HintAfter(GameResult result, const PlayedLevel& level, bool hasChoiceOfBikes);

}  // namespace classic
