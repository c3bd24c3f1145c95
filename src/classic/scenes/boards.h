// The menu's pages with boards: the daily tourney and the endless ride.
#pragma once

namespace engine {
class Rectangle;
}

namespace classic {

void DrawTourneyPage(engine::Rectangle& page);
void DrawEndlessBoard(engine::Rectangle& page);
/// The plate on the main page that leads there.
void DrawEndlessButton(engine::Rectangle& page);

}  // namespace classic
