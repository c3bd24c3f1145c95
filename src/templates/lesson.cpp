/*
 * Builds lessons that darken the screen around one lit part. DrawSpotlight makes the picture,
 * DrawLesson adds the lesson's logic and puts it at the end of a list, and TeachClick or
 * DrawWayOut then complete that same lesson. The order of calls matters: a lesson lies above what
 * its screen already holds, and the way out needs the spotlight that DrawLesson stored.
 */
#include "templates/lesson.h"

#include "ui/button_actions.h"
#include "ui/kit/kit.h"
#include "ui/spotlight.h"

namespace templates {

using namespace engine;
using game::Icon, game::White;

namespace {

/// Adds a dark band with soft edges behind the lesson's text. It keeps the text readable in front
/// of other texts.
void DrawBand(Rectangle& words, const Box& band) {
  // The soft strip stands directly on the band, and both use the same deep colour where they meet,
  // so no seam shows. For the band from -16 to 250, the strip reaches from 250 to 320.
  constexpr float SoftEdgeHeight = 70;
  const Color deep = game::Night.WithAlpha(0.82f), clear = game::Night.WithAlpha(0);
  const auto draw = [&](const Box& box, Color above, Color below) {
    game::Plain(words, "Band", box, {below, above});
  };
  draw({band.x, band.y + band.height, band.width, SoftEdgeHeight}, clear, deep);
  draw(band, deep, deep);
}

}  // namespace

game::Spotlight& DrawSpotlight(Rectangle& screen, std::string_view name, std::string_view title,
                               std::string_view sentence) {
  constexpr float Darkness = 0.65f;
  auto& light = screen.Put<game::Spotlight>(name, game::WholeScreen, Hold::Fill);
  for (auto& part : light.night) {
    auto& night = game::Plain(light, "Night", game::WholeScreen, {game::Night.WithAlpha(Darkness)});
    // Takes touches, so that a tap on the dark area does not reach a button behind it.
    night.touch = true;
    part = night;
  }
  auto& lid = light.Put<Rectangle>("Lid", game::WholeScreen);
  lid.touch = true;
  light.lid = lid;
  auto& frame = light.Put<Slab>("Frame", game::WholeScreen);
  frame.cut = 42;
  frame.bevel = 10;
  frame.light = {game::Accent, game::Accent, game::Accent};
  frame.color = {0, 0, 0, 0};
  light.frame = frame;

  auto& hand = light.Group("Pointer", {0, 0, 250, 250});
  auto& finger = hand.Draw(Icon::Hand, {0, 0, 250, 250}, White);
  light.hand = hand;
  // The loop moves only the picture. The spotlight holds the group around it, so placing the group
  // does not disturb the dipping.
  auto& motion = finger.Animate(engine::InRealTime);
  motion.State("Dip").When("Rests", 0).To(finger, {.y = -24}, 0.9f, Ease::Pulse).Loop();

  constexpr Box Words{72, 0, 1296, 250};
  auto& words = light.Group("Words", Words);
  DrawBand(words, {0, -16, 1440, 266});
  words.Write(title, {72, 96, 1296, 154}, {.size = 150, .outline = 6, .align = Align::Left})
      .object.name = "Title";
  auto& line = words.Write(sentence, {72, 8, 1296, 84},
                           {.size = 60, .align = Align::Left, .font = Font::Sentence});
  line.object.name = "Sentence";
  line.color = game::Second;
  light.words = words;
  return light;
}

game::TutorialViewer& DrawLesson(game::TutorialsList& list, game::TutorialTypeId type,
                                 std::string_view title, std::string_view sentence,
                                 std::initializer_list<game::ShowConditionType> conditions) {
  auto& light = DrawSpotlight(*list.Get<Rectangle>(), NameOf(type), title, sentence);
  auto& lesson = light.object.Add<game::TutorialViewer>();
  lesson.tutorialTypeId = type;
  lesson.navigator = light;
  // The fixed condition comes first and the caller's are added to it. A lesson with four
  // conditions of its own therefore needs five to be true.
  lesson.showConditions = {game::ShowConditionType::ThisTutorialNotShowedBefore};
  lesson.showConditions.insert(lesson.showConditions.end(), conditions);
  list.tutorials.push_back(lesson);
  light.object.SetActive(false);
  return lesson;
}

void DrawWayOut(game::TutorialViewer& lesson) {
  auto& refuse = game::DarkButton(*lesson.navigator, "NOT NOW", {72, 0, 420, 130}, {}, 84);
  refuse.answersBack = true;
  refuse.object.Add<game::PlaySoundButton>();
  lesson.wayOut = refuse;
  lesson.navigator->wayOut = refuse;
}

// The same button is lit up and awaited. Use this once for each lesson, because every call also
// adds a NOT NOW button.
void TeachClick(game::TutorialViewer& lesson, Button& button) {
  auto& part = lesson.object.Add<game::ClickButtonTutorial>();
  part.button = button;
  part.target = button;
  lesson.tutorialParts.push_back(part);
  DrawWayOut(lesson);
}

}  // namespace templates
