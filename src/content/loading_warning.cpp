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

/// Hides the warning before the next try. If the next try fails at once, it shows the warning
/// again.
void LoadingWarning::TryAgain() {
  object.SetActive(false);
  if (const auto tryAgain = std::exchange(_tryAgain, nullptr)) tryAgain();
}

}  // namespace game
