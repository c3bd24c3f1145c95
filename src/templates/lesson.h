// Builds the lessons of lobby and garage. See garage/tutorials.h.
//
//   auto& lesson = DrawLesson(hud, TutorialTypeId::GarageBuyMoto, "A BIKE", "Buy it here");
//   TeachClick(lesson, buyButton);
#pragma once
#include <string_view>

#include "garage/tutorials.h"

namespace game {
class Spotlight;
}

namespace templates {

/// Darkens the screen except for one element. Adds a frame, a hand and a text ("Words/Title",
/// "Words/Sentence").
game::Spotlight& DrawSpotlight(engine::Rectangle& screen, std::string_view name,
                               std::string_view title, std::string_view sentence);

/// Adds a lesson that each player sees only once. Callers can add more conditions. The lesson
/// covers all elements that were added before it.
game::TutorialViewer& DrawLesson(engine::Rectangle& screen, game::TutorialTypeId type,
                                 std::string_view title, std::string_view sentence);
/// Adds a button that skips the lesson.
void DrawWayOut(game::TutorialViewer& lesson);
/// Adds a step in which the player must press `button`.
void TeachClick(game::TutorialViewer& lesson, engine::Button& button);

}  // namespace templates
