/*
 * Runs the life of a race: Begin resets it, End keeps the first result, and Clear deletes its
 * objects.
 */
#include "race/race.h"

#include <utility>

#include "engine/scene/scene.h"
#include "race/game_service.h"
#include "race/timer_service.h"

namespace game {

void Race::Begin(int ridden) {
  level = ridden;
  result = RaceResult::None;
  place = 0;
  start = ZoneType::Empty;
  _game.Reset();
  _clock.Reset();
  _clock.Play();
  _isRunning = true;
  // Comes last, so that listeners see the reset race.
  Began();
}

void Race::End(RaceResult how, int playerPlace) {
  if (IsOver()) return;
  result = how;
  place = playerPlace;
  _isRunning = false;
  Ended();
}

void Race::Clear() {
  // Not reported after End, nor by a second Clear.
  if (std::exchange(_isRunning, false)) Abandoned();
  for (const auto& rival : rivals)
    if (rival) rival->Destroy();
  for (const auto& object : {traffic, player, gate, hud, duelHud, startMarks})
    if (object) object->Destroy();
  // Only the level number survives. The kind goes back to its defaults.
  static_cast<RaceState&>(*this) = {.level = level};
}

}  // namespace game
