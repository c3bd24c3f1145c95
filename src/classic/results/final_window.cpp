/*
 * Runs the buttons of a window after a run. The offers come first, then `Initialize` hides the
 * buttons and connects their clicks, and `ShowNextButton` reveals those on offer. Each way out
 * ends in `GoOn`, which takes effect once.
 */
#include "classic/results/final_window.h"

#include "sound/ui_sound.h"
#include "ui/kit/kit.h"

namespace classic {

namespace {

void Relabel(game::LabelButton& button, std::string_view words, engine::Sprite sign) {
  button.object.name = words;
  button.label->Say(words);
  button.icon->sprite = sign;
}

}  // namespace

void FinalWindow::OfferAgain(std::string_view words, engine::Sprite sign, bool isMain) {
  _canRideAgain = true;
  // After the swap, `nextButton` is the small button. `Initialize` connects the clicks through
  // these members, so a later swap would leave each button with the other's action. Both buttons
  // must exist here.
  if (isMain) std::swap(nextButton, againButton);
  Relabel(*nextButton, "NEXT", game::Icon::Right);
  Relabel(*againButton, words, sign);
}

void FinalWindow::OfferMenu() {
  Relabel(*nextButton, "MENU", game::Icon::House);
}

void FinalWindow::OfferOthers(std::string_view words) {
  _canMeetOthers = true;
  othersButton->object.name = words;
  othersButton->label->Say(words);
}

void FinalWindow::Initialize() {
  nextButton->object.SetActive(false);
  nextButton->answersBack = true;
  nextButton->Clicked.Add(this, &FinalWindow::GoOn);
  if (othersButton) {
    othersButton->object.SetActive(false);
    othersButton->Clicked.Add(this, [this] {
      _wantsOthers = true;
      GoOn();
    });
  }
  if (!againButton) return;
  againButton->object.SetActive(false);
  againButton->Clicked.Add(this, &FinalWindow::RideAgain);
}

void FinalWindow::Whoosh() {
  _sound->Whoosh();
}
void FinalWindow::PointAppeared() {
  _sound->PointAppeared();
}
void FinalWindow::ShowNextButton() {
  nextButton->object.SetActive(true);
  if (againButton) againButton->object.SetActive(_canRideAgain);
  if (othersButton) othersButton->object.SetActive(_canMeetOthers);
}

void FinalWindow::GoOn() {
  if (_isDone) return;
  // Set before `Next` is sent, so a listener already sees `IsDone` as true and a second click does
  // nothing.
  _isDone = true;
  Next();
  CloseWindow();
}

void FinalWindow::RideAgain() {
  // Set before `GoOn`, because listeners of `Next` may read `WantsAgain`.
  _wantsAgain = true;
  GoOn();
}

}  // namespace classic
