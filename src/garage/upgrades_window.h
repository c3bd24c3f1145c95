// After a lost race: the bike that was too slow, and what would make it faster. From here the race
// begins anew.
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
