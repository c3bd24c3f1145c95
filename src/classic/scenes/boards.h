// Draws the menu's leaderboards: one for the daily tourney, and one for the endless ride.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawTourneyPage(engine::Rectangle& page);
void DrawEndlessBoard(engine::Rectangle& page);
/// Draws the sign that the player pulls down to open the leaderboard of the endless ride. It hangs
/// on the main page.
void DrawEndlessButton(engine::Rectangle& page);

}  // namespace classic
