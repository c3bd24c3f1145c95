// Draws the menu's pages for the daily tourney and the endless board.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawTourneyPage(engine::Rectangle& page);
void DrawEndlessBoard(engine::Rectangle& page);
/// Draws the plate on the main page that opens the endless board.
void DrawEndlessButton(engine::Rectangle& page);

}  // namespace classic
