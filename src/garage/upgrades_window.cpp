#include "garage/upgrades_window.h"

#include "garage/garage_moto_viewer.h"
#include "garage/garage_service.h"

namespace game {

void UpgradesWindow::Initialize() {
  _garage->Initialize();
  garageMotoViewer->Init(_garage->SelectedMoto());
  _garage->SelectedChanged.Add(this, &UpgradesWindow::AnotherMoto);
}
/// Shows a bike that the player gets while this window is open, for example for a video.
void UpgradesWindow::AnotherMoto() {
  garageMotoViewer->ShowMoto(_garage->SelectedMoto());
  garageMotoViewer->MotoTaken();
}

}  // namespace game
