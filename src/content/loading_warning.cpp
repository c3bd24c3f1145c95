#include "content/loading_warning.h"

#include "engine/scene/scene.h"
#include "engine/ui/button.h"

namespace game {

void LoadingWarning::OnCreated() {
  retryButton->Clicked.Add(this, &LoadingWarning::TryAgain);
}

void LoadingWarning::Show(LoadingFault fault, std::function<void()> tryAgain) {
  _tryAgain = std::move(tryAgain);
  noInternet->SetActive(fault == LoadingFault::NoInternet);
  brokenLevel->SetActive(fault == LoadingFault::BrokenLevel);
  object.SetActive(true);
}

/// Hides the warning and loads again. Hides it first, because loading can fail at once and then
/// shows the warning again.
void LoadingWarning::TryAgain() {
  object.SetActive(false);
  if (const auto tryAgain = std::exchange(_tryAgain, nullptr)) tryAgain();
}

}  // namespace game
