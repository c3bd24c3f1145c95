// Chooses a hint for the player after a defeat.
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

/// Returns a hint for the next try. Returns none if the player left the run, or if it was a race
/// against rivals, because then a rival was simply faster. Players with only one bike get hints on
/// riding, not on other bikes.
std::string_view HintAfter(GameResult result, const PlayedLevel& level, bool hasChoiceOfBikes);

}  // namespace classic
