#include "classic/results/final_window.h"

#include "sound/ui_sound.h"
#include "ui/kit/kit.h"

namespace classic {

void FinalWindow::Initialize() {
  nextButton->object.SetActive(false);
  nextButton->Clicked.Add(this, &FinalWindow::GoOn);
}

void FinalWindow::Whoosh() {
  _sound->Whoosh();
}
void FinalWindow::PointAppeared() {
  _sound->PointAppeared();
}
void FinalWindow::ShowNextButton() {
  nextButton->object.SetActive(true);
}

void FinalWindow::GoOn() {
  if (_isDone) return;
  _isDone = true;
  Next();
  CloseWindow();
}

}  // namespace classic
