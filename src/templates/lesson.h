// Builds the lessons of the lobby and the garage. See garage/tutorials.h.
//
//   auto& lesson = DrawLesson(list, TutorialTypeId::GarageBuyMoto, "A BIKE", "Buy it here");
//   TeachClick(lesson, buyButton);
#pragma once
#include <string_view>

#include "garage/tutorials.h"

namespace game {
class Spotlight;
}

namespace templates {

/// Darkens the whole screen except for one part. Adds a frame around this part, a hand that points
/// at it, and two texts. The objects of the texts are named "Title" and "Sentence".
game::Spotlight& DrawSpotlight(engine::Rectangle& screen, std::string_view name,
                               std::string_view title, std::string_view sentence);

/// Adds a lesson that each player sees only once, after the other lessons in the list. It starts
/// when all `conditions` are true, and covers everything that was added to the screen before.
game::TutorialViewer& DrawLesson(game::TutorialsList& list, game::TutorialTypeId type,
                                 std::string_view title, std::string_view sentence,
                                 std::initializer_list<game::ShowConditionType> conditions = {});
/// Adds a button with which the player can skip the lesson.
void DrawWayOut(game::TutorialViewer& lesson);
/// Adds a step that lasts until the player presses `button`.
void TeachClick(game::TutorialViewer& lesson, engine::Button& button);

}  // namespace templates
