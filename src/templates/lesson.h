// How a lesson of lobby or garage looks: see garage/tutorials.h.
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

/// Night, a frame and a hand round one thing, and words about it ("Words/Title", "Words/Sentence").
game::Spotlight& DrawSpotlight(engine::Rectangle& screen, std::string_view name,
                               std::string_view title, std::string_view sentence);

/// Given once. Other conditions come on top. It lies over all that was drawn before it.
game::TutorialViewer& DrawLesson(engine::Rectangle& screen, game::TutorialTypeId type,
                                 std::string_view title, std::string_view sentence);
/// Nobody has to press what a lesson shows: it can be refused.
void DrawWayOut(game::TutorialViewer& lesson);
/// The thing to press.
void TeachClick(game::TutorialViewer& lesson, engine::Button& button);

}  // namespace templates
