// Opens when the player presses UPGRADE after a lost race. Shows the player's bike, and the
// upgrades that would make it faster. The player can restart the race from this window.
#pragma once
#include "ui/window_base.h"

namespace game {

class GarageMotoViewer;
class GarageService;

class UpgradesWindow final : public WindowBase {
 public:
  engine::Ref<GarageMotoViewer> garageMotoViewer;  // set by the template

  void Constructor(GarageService& garage) { _garage = &garage; }

 protected:
  void Initialize() override;

 private:
  void AnotherMoto();

  GarageService* _garage = nullptr;
};

}  // namespace game
