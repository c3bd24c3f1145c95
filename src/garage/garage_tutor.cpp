/*
 * Runs the tour in two alternating phases: the highlight glides to an element, then rests there
 * until the time is up. `_isMoving` tells `OnUpdate` which phase is on, and `NextHint` starts the
 * next glide, called by either the button or the timer.
 */
#include "garage/garage_tutor.h"

#include "sound/sound_effect_service.h"
#include "ui/spotlight.h"

namespace game {

void GarageTutor::Initialize() {
  nextButton->Clicked.Add(this, &GarageTutor::NextHint);
  NextHint();
}

void GarageTutor::NextHint() {
  if (_isMoving || IsClosing()) return;
  // The index starts at -1, so the first call gives part 0. Parts without an element are skipped.
  do ++_currentHint;
  while (_currentHint < static_cast<int>(tutorialParts.size()) &&
         !tutorialParts[static_cast<size_t>(_currentHint)].target);
  if (_currentHint >= static_cast<int>(tutorialParts.size())) return CloseWindow();
  const TutorialPart& part = tutorialParts[static_cast<size_t>(_currentHint)];
  title->Say(part.title);
  infoText->Say(part.infoText);
  if (part.begin) part.begin();
  _isMoving = true;
  _speed = _shownTime = 0;
  _sounds->Whoosh();
}

void GarageTutor::OnUpdate() {
  // The highlight starts slowly and then gets faster: `_speed` grows by this much each second.
  constexpr float Acceleration = 40;
  if (_currentHint < 0 || IsClosing()) return;
  const float seconds = engine::Time::RealDelta();
  if (!_isMoving) {
    _shownTime += seconds;
    if (_shownTime > holdTime) NextHint();
    return;
  }
  const auto& target = tutorialParts[static_cast<size_t>(_currentHint)].target;
  // Ending the move lets the timer lead on if the element disappears on the way.
  if (!target) {
    _isMoving = false;
    return;
  }
  const engine::Box from = aim->Hole(), to = BoxOf(*target);
  // A share of the remaining gap: 10 × 0.02 s covers 20% of it.
  const float way = engine::Clamp01(_speed * seconds);
  _speed += Acceleration * seconds;
  const auto low = engine::Lerp(from.Low(), to.Low(), way);
  const auto size = engine::Lerp(from.Size(), to.Size(), way);
  const bool isThere = glm::length(low - to.Low()) + glm::length(size - to.Size()) < 2;
  aim->SetHole(isThere ? to : engine::Box{low.x, low.y, size.x, size.y});
  _isMoving = !isThere;
}

}  // namespace game
